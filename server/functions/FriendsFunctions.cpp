#include "server/functions/FriendsFunctions.h"

#include "server/FriendLeagues.h"
#include "server/PlayerMessages.h"

using namespace PlayFabInterfaces;

namespace {

template <class Answer> Answer MakeAnswer(const FriendLeagues::Outcome& inOutcome, Career& ioCareer) {
    Answer answer;
    answer.userData = ioCareer.Get<FriendsUserData>();
    answer.sharedData = inOutcome.data;
    answer.newEntryIndex = inOutcome.slot;
    return answer;
}

}

SetupNewFriendsLeagueResult CloudFunctions::SetupFriendsLeague(Career& ioCareer,
                                                               const RequestSetupNewFriendsLeague& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.data) outcome = FriendLeagues::Found(*inRequest.data, ioCareer);
    return MakeAnswer<SetupNewFriendsLeagueResult>(outcome, ioCareer);
}

SendFriendLeagueInviteResult
CloudFunctions::InviteFriendToLeague(Career& ioCareer, const SendFriendLeagueInviteRequest& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.notification) {
        auto invitation = *inRequest.notification;
        outcome = FriendLeagues::Invite(invitation.tournamentID, invitation.targetPlayfabID, ioCareer);
        if (outcome.data) {
            // What it is an invitation to is known here.
            invitation.name = outcome.data->name;
            invitation.type = outcome.data->type;
            invitation.cupFormat = outcome.data->cupFormat;
            invitation.leagueFormat = outcome.data->leagueFormat;
            PlayerMessages::SendInvitation(ioCareer, invitation);
        }
    }
    auto answer = MakeAnswer<SendFriendLeagueInviteResult>(outcome, ioCareer);
    if (!outcome.data) answer.error = "Nobody can be invited";
    return answer;
}

AcceptFriendsLeagueInviteResult
CloudFunctions::AcceptFriendsLeagueInvite(Career& ioCareer, const RequestAcceptFriendsLeagueInvite& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.data)
        outcome = FriendLeagues::Accept(inRequest.data->tournamentID, inRequest.data->senderPlayfabID, ioCareer);
    return MakeAnswer<AcceptFriendsLeagueInviteResult>(outcome, ioCareer);
}

void CloudFunctions::RejectFriendsLeagueInvite(Career& ioCareer, const RequestRejectFriendsLeagueInvite& inRequest) {
    if (inRequest.data) FriendLeagues::Reject(inRequest.data->tournamentID, ioCareer);
}

KickPlayerResult CloudFunctions::KickPlayerFromLeague(Career& ioCareer, const RequestKickPlayer& inRequest) {
    return MakeAnswer<KickPlayerResult>(
        FriendLeagues::Remove(inRequest.tournamentID, inRequest.targetPlayfabID, ioCareer), ioCareer);
}

StartLeagueResult CloudFunctions::StartFriendLeague(Career& ioCareer, const RequestStartLeague& inRequest) {
    return MakeAnswer<StartLeagueResult>(FriendLeagues::Start(inRequest.tournamentID, inRequest.botCount, ioCareer),
                                         ioCareer);
}

LeaveLeagueResult CloudFunctions::LeaveFriendLeague(Career& ioCareer, const RequestLeaveLeague& inRequest) {
    FriendLeagues::Leave(inRequest.tournamentID, ioCareer);
    return {ioCareer.Get<FriendsUserData>()};
}

CancelLeagueResult CloudFunctions::CancelFriendLeague(Career& ioCareer, const RequestCancelLeague& inRequest) {
    FriendLeagues::Cancel(inRequest.tournamentID, ioCareer);
    return {ioCareer.Get<FriendsUserData>()};
}

ResolveFriendMatchesResults CloudFunctions::ResolveFriendMatches(Career& ioCareer) {
    FriendLeagues::ResolveDueMatches(ioCareer);
    ResolveFriendMatchesResults answer;
    answer.userData = ioCareer.Get<FriendsUserData>();
    return answer;
}
