/*
 * Turns refusals of queue and lobby calls into the common list of errors. All conversions but one
 * count places: a failure's distance from the first failure of its list is added to the first
 * error of the matching group. The start of a lobby is converted case by case instead.
 */
#include "net/online/ClientError.h"

#include <stdexcept>

namespace {

// The error that comes as far after `inFirst` as the failure comes after `inFirstFailure`.
template <class T> Error InOrder(T inFailure, T inFirstFailure, Error inFirst) {
    // Failed_NullRequest is two places after Failed_APIRequired, so it gives the error two places
    // after JoinQueueStart_Failed_APIRequired, which is JoinQueueStart_Failed_NullRequest.
    int place = Number(inFailure) - Number(inFirstFailure);
    // Success stands right before the first failure in both queue responses, so its place is -1.
    if (place < 0) throw std::logic_error("That is no failure");
    return static_cast<Error>(Number(inFirst) + place);
}

}

Error ErrorUtility::ToError(JoinQueueResponse inResponse) {
    return InOrder(inResponse, JoinQueueResponse::Failed_APIRequired,
                   Error::MatchMakingAPI_JoinQueueStart_Failed_APIRequired);
}
Error ErrorUtility::ToError(RSPJoinQueueStatus inStatus) {
    return InOrder(inStatus, RSPJoinQueueStatus::Failed_InOtherQueue,
                   Error::MatchMakingAPI_JoinQueue_Failed_InOtherQueue);
}
Error ErrorUtility::ToError(LeaveQueueResponse inResponse) {
    return InOrder(inResponse, LeaveQueueResponse::Failed_PlayerNotAuthed,
                   Error::MatchMakingAPI_LeaveQueueStart_Failed_PlayerNotAuthed);
}
Error ErrorUtility::ToError(RSPLeaveQueueStatus inStatus) {
    return InOrder(inStatus, RSPLeaveQueueStatus::Failed_NotInQueue,
                   Error::MatchMakingAPI_LeaveQueue_Failed_NotInQueue);
}
// CreateLobby_TimeOut stands before the first failure in Error, so counting never yields it.
Error ErrorUtility::ToError(RSPCreateLobbyStatus inStatus) {
    return InOrder(inStatus, RSPCreateLobbyStatus::Failed_InLobby,
                   Error::LobbyAPI_CreateLobby_Failed_InLobby);
}
Error ErrorUtility::ToError(LobbyPlayerJoinResponse inResponse) {
    return InOrder(inResponse, LobbyPlayerJoinResponse::Failed_InOtherLobby,
                   Error::LobbyAPI_JoinLobby_Failed_InOtherLobby);
}
Error ErrorUtility::ToError(LobbyPlayerLeaveResponse inResponse) {
    return InOrder(inResponse, LobbyPlayerLeaveResponse::Failed_NotInLobby,
                   Error::LobbyAPI_LeaveLobby_Failed_NotInLobby);
}
Error ErrorUtility::ToError(RSPStartLobbyStatus inStatus) {
    // Matched by name, so the order of the two lists doesn't matter here. A new status needs a
    // case of its own, or it ends in the throw below.
    switch (inStatus) {
    case RSPStartLobbyStatus::Failed_NotInLobby:
        return Error::LobbyAPI_StartLobby_Failed_NotInLobby;
    case RSPStartLobbyStatus::Failed_NotHost:
        return Error::LobbyAPI_StartLobby_Failed_NotHost;
    case RSPStartLobbyStatus::Failed_NotEnoughPlayers:
        return Error::LobbyAPI_StartLobby_Failed_NotEnoughPlayers;
    case RSPStartLobbyStatus::Failed_LobbyStarted:
        return Error::LobbyAPI_StartLobby_Failed_LobbyStarted;
    case RSPStartLobbyStatus::Failed_InvalidArguments:
        return Error::LobbyAPI_StartLobby_Failed_InvalidArguments;
    case RSPStartLobbyStatus::Failed_InternalError:
        return Error::LobbyAPI_StartLobby_Failed_InternalError;
    default:
        throw std::logic_error("That is no failure");
    }
}
