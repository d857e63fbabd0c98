/*
 * Gathers the failures of the resolvers, the login, the lobby and the queues in one list, so that
 * a single error callback can serve them all. The narrower answers of single calls stay separate
 * types, and the ToError overloads lead from those to the common list. Most of them rely on the
 * order of the entries, so the lists can't be edited independently.
 */
#pragma once
// Why something online didn't work. Users are shown the names; the numbers are stored and compared.

#include "net/messages/LobbyMessages.h"
#include "net/messages/MatchmakingMessages.h"

// The position of an entry matters twice. An entry put in the middle shifts the numbers of all
// that follow, and the conversions by place need each group to run in the order of its own failure
// list. A failure added to one of those lists without an entry here would take the error that
// follows its group. The AuthAPI entries are found by their names instead, so there the spelling
// has to match.
ENUM(Error, ResolverAPI_NoAvailableEndPoints, ResolverAPI_Timeout_ClusterCodeNotFound,
     ResolverAPI_Timeout_PlayfabDataNotAvailable, AuthAPI_InvalidSessionID, AuthAPI_InternalServerError,
     AuthAPI_ServiceUnavailable, AuthAPI_InvalidServerVerificationCode, AuthAPI_TimedOut,
     AuthAPI_LoginInProgress, LobbyAPI_CreateLobby_TimeOut, LobbyAPI_CreateLobby_Failed_InLobby,
     LobbyAPI_CreateLobby_Failed_ResourcesUnavailable, LobbyAPI_CreateLobby_Failed_MaxLobbiesLimit,
     LobbyAPI_CreateLobby_Failed_InvalidArguments, LobbyAPI_CreateLobby_Failed_InternalError,
     LobbyAPI_CreateLobby_Failed_FailedToEnterLobby, LobbyAPI_JoinLobby_TimeOut,
     LobbyAPI_JoinLobby_Failed_InOtherLobby, LobbyAPI_JoinLobby_Failed_LobbyNotFound,
     LobbyAPI_JoinLobby_Failed_InvalidArguments, LobbyAPI_JoinLobby_Failed_LobbyFull,
     LobbyAPI_JoinLobby_Failed_LobbyInProgress, LobbyAPI_JoinLobby_Failed_LobbyFinished,
     LobbyAPI_JoinLobby_Failed_AlreadyInLobby, LobbyAPI_JoinLobby_Failed_Kicked,
     LobbyAPI_JoinLobby_Failed_Banned, LobbyAPI_JoinLobby_Failed_InternalError,
     LobbyAPI_JoinLobby_Failed_Timeout, LobbyAPI_LeaveLobby_TimeOut, LobbyAPI_LeaveLobby_Failed_NotInLobby,
     LobbyAPI_LeaveLobby_Failed_InvalidArguments, LobbyAPI_LeaveLobby_Failed_LobbyInProgress,
     LobbyAPI_LeaveLobby_Failed_PlayerNotFound, LobbyAPI_LeaveLobby_Failed_InternalError,
     LobbyAPI_GetLobby_TimeOut, LobbyAPI_GetLobby_Failed_InternalError, LobbyAPI_GetLobby_Failed_NotInLobby,
     LobbyAPI_GetLobby_Failed_InvalidArguments, LobbyAPI_StartLobby_TimeOut,
     LobbyAPI_StartLobby_Failed_InvalidArguments, LobbyAPI_StartLobby_Failed_NotInLobby,
     LobbyAPI_StartLobby_Failed_NotHost, LobbyAPI_StartLobby_Failed_NotEnoughPlayers,
     LobbyAPI_StartLobby_Failed_LobbyStarted, LobbyAPI_StartLobby_Failed_InternalError,
     LobbyAPI_StartLobby_Failed_LobbyFailToStart, LobbyAPI_Ping_TimeOut, LobbyAPI_PostChat_TimeOut,
     LobbyAPI_GetChat_TimeOut, LobbyAPI_SetParameter_TimeOut, LobbyAPI_GetParameter_TimeOut,
     LobbyAPI_KickPlayer_TimeOut, LobbyAPI_BanPlayer_TimeOut, LobbyAPI_GetPlayers_TimeOut,
     MatchMakingAPI_JoinQueueStart_Failed_APIRequired, MatchMakingAPI_JoinQueueStart_Failed_PlayerNotAuthed,
     MatchMakingAPI_JoinQueueStart_Failed_NullRequest, MatchMakingAPI_JoinQueueStart_Failed_InvalidRequest,
     MatchMakingAPI_JoinQueueStart_Failed_InQueue, MatchMakingAPI_JoinQueue_TimeOut,
     MatchMakingAPI_JoinQueue_Failed_InOtherQueue, MatchMakingAPI_JoinQueue_Failed_InLobby,
     MatchMakingAPI_JoinQueue_Failed_QueueNotFound, MatchMakingAPI_JoinQueue_Failed_Cooldown,
     MatchMakingAPI_JoinQueue_Failed_InvalidPlayerData, MatchMakingAPI_JoinQueue_Failed_InvalidGameMode,
     MatchMakingAPI_JoinQueue_Failed_InvalidGameQueue, MatchMakingAPI_JoinQueue_Failed_NotAllowed,
     MatchMakingAPI_JoinQueue_Failed_QueueDisabled, MatchMakingAPI_JoinQueue_Failed_InvalidArguments,
     MatchMakingAPI_JoinQueue_Failed_InternalError, MatchMakingAPI_JoinQueue_Failed_Timeout_NotEnoughPlayers,
     MatchMakingAPI_LeaveQueueStart_Failed_PlayerNotAuthed, MatchMakingAPI_LeaveQueueStart_Failed_NullRequest,
     MatchMakingAPI_LeaveQueueStart_Failed_InvalidRequest, MatchMakingAPI_LeaveQueueStart_Failed_NotInQueue,
     MatchMakingAPI_LeaveQueue_TimeOut, MatchMakingAPI_LeaveQueue_Failed_NotInQueue,
     MatchMakingAPI_LeaveQueue_Failed_InLobby, MatchMakingAPI_LeaveQueue_Failed_InternalError,
     MatchMakingAPI_Queue_Failed_PlayerIddle, MatchMakingAPI_Queue_Failed_LobbyAPI_SyncLobby,
     MatchMakingAPI_Ping_TimeOut)

ENUM(JoinQueueResponse, Success, Failed_APIRequired, Failed_PlayerNotAuthed, Failed_NullRequest,
     Failed_InvalidRequest, Failed_InQueue)
ENUM(LeaveQueueResponse, Success, Failed_PlayerNotAuthed, Failed_NullRequest, Failed_InvalidRequest,
     Failed_NotInQueue)

namespace ErrorUtility {

// Only for failures. The lists have to keep the same order as each other, except for the start of a lobby.
Error ToError(JoinQueueResponse inResponse);
// Leads to the JoinQueue_Failed errors, while the overload above leads to those of JoinQueueStart.
Error ToError(RSPJoinQueueStatus inStatus);
// Failed_NotInQueue is three places after Failed_PlayerNotAuthed, and so is its error.
Error ToError(LeaveQueueResponse inResponse);
// Being in no queue gives another error here than in the overload above, without "Start" in its
// name.
Error ToError(RSPLeaveQueueStatus inStatus);
// The group has six entries, from Failed_InLobby to Failed_FailedToEnterLobby.
Error ToError(RSPCreateLobbyStatus inStatus);
// The group ends with JoinLobby_Failed_Timeout, which is not the JoinLobby_TimeOut that stands
// before it.
Error ToError(LobbyPlayerJoinResponse inResponse);
Error ToError(LobbyPlayerLeaveResponse inResponse);
// Throws for any status it has no case for, not just for success.
Error ToError(RSPStartLobbyStatus inStatus);

}
