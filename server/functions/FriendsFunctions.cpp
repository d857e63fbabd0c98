/*
 * Answers requests about tournaments among friends and about referrals. Tournament requests go to
 * FriendLeagues, and MakeAnswer turns most outcomes into the kind of answer asked for. A referral
 * takes several calls: RequestReferPlayer notes who referred the user, CountReferral credits that
 * person after a match, and RequestClaimReferReward hands out what was earned. Meanwhile a step in
 * referralBonusData goes from closed to earned, then open, then collected, and
 * referralBonusInteractionUTC holds back the next opening.
 */
#include "server/functions/FriendsFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/Person.h"
#include "club/TeamUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "server/FriendLeagues.h"
#include "server/PlayerMessages.h"
#include "server/Rewards.h"

using namespace PlayFabInterfaces;

namespace {

// Fits result types with userData, sharedData and newEntryIndex. A refused request gets such an
// answer too.
template <class Answer> Answer MakeAnswer(const FriendLeagues::Outcome& inOutcome, Career& ioCareer) {
    Answer answer;
    answer.userData = ioCareer.Get<FriendsUserData>();
    answer.sharedData = inOutcome.data;
    answer.newEntryIndex = inOutcome.slot;
    return answer;
}

using BonusState = FreeRewardUserData::ReferralBonusState;
using Step = FreeRewardUserData::ReferralBonusUserData;

// Accounts, and who has referred them. Kept outside the career, so that a new one doesn't forget it.
constexpr const char* referrals = ".Referrals";
// Those of them that haven't played a match since: a mere account, quickly made, doesn't count.
constexpr const char* newcomers = ".Newcomers";

// The first closed step. `inIsEarned` says whether it should be one that a referral has already earned.
Step* FindClosedStep(FreeRewardUserData& ioRewards, bool inIsEarned) {
    // The timer tells closed steps apart: 0 means that no referral has earned the step, a time
    // means that one has and that it waits to be opened.
    for (Step& step : ioRewards.referralBonusData)
        if (step.state == BonusState::Unavailable && (step.cooldownTimerUTC != 0) == inIsEarned) return &step;
    return nullptr;
}

// Resets the ladder only when every step is collected. The whole step is replaced, so its timer is
// cleared along with its state and it can be earned anew.
void StartAgainIfDone(FreeRewardUserData& ioRewards) {
    auto isCollected = [](const Step& step) { return step.state == BonusState::Collected; };
    if (std::ranges::all_of(ioRewards.referralBonusData, isCollected))
        for (Step& step : ioRewards.referralBonusData)
            step = {};
}

// Opens the next earned step, but only one a day: the others have to wait.
void OpenNextStep(FreeRewardUserData& ioRewards, const Career& inCareer) {
    Step* step = FindClosedStep(ioRewards, true);
    // With a pause of 86400 seconds, a step opened at noon sets the time to noon of the next day:
    // a call at 11:59 that day returns here, one at noon sharp opens the next step.
    if (!step || DateTime(ioRewards.referralBonusInteractionUTC) > inCareer.now) return;
    step->state = BonusState::Available;
    auto pause = TimeSpan::Seconds(inCareer.rules.Get<FreeRewardDesignData>().referralBonusCooldownSeconds);
    ioRewards.referralBonusInteractionUTC = (inCareer.now + pause).ticks;
}

void Give(Career& ioCareer, const FreeRewardDesignData::ReferralRewardEntry& inReward) {
    // A type other than FootballerPack is paid as currency, so its rewardId must name a Currency:
    // value() throws if there is none.
    if (inReward.rewardType == FreeRewardDesignData::ReferralRewardType::FootballerPack)
        Rewards::GivePacks(ioCareer, inReward.rewardId, inReward.amount);
    else
        ioCareer.wallet.Earn(ValueOf<Currency>(inReward.rewardId).value(), inReward.amount);
}

}

SetupNewFriendsLeagueResult
CloudFunctions::SetupFriendsLeague(Career& ioCareer, const RequestSetupNewFriendsLeague& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.data) outcome = FriendLeagues::Found(*inRequest.data, ioCareer);
    return MakeAnswer<SetupNewFriendsLeagueResult>(outcome, ioCareer);
}

SendFriendLeagueInviteResult
CloudFunctions::InviteFriendToLeague(Career& ioCareer, const SendFriendLeagueInviteRequest& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.notification) {
        // A copy, because the request is const and some details are overwritten before sending.
        auto invitation = *inRequest.notification;
        outcome = FriendLeagues::Invite(invitation.tournamentID, invitation.targetPlayfabID, ioCareer);
        // An outcome without data means that the invitation was refused, and then no message is
        // sent.
        if (outcome.data) {
            // The tournament's details are the backend's, not the request's.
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
CloudFunctions::AcceptFriendsLeagueInvite(Career& ioCareer,
                                          const RequestAcceptFriendsLeagueInvite& inRequest) {
    FriendLeagues::Outcome outcome;
    if (inRequest.data)
        outcome =
            FriendLeagues::Accept(inRequest.data->tournamentID, inRequest.data->senderPlayfabID, ioCareer);
    return MakeAnswer<AcceptFriendsLeagueInviteResult>(outcome, ioCareer);
}

void CloudFunctions::RejectFriendsLeagueInvite(Career& ioCareer,
                                               const RequestRejectFriendsLeagueInvite& inRequest) {
    if (inRequest.data) FriendLeagues::Reject(inRequest.data->tournamentID, ioCareer);
}

KickPlayerResult CloudFunctions::KickPlayerFromLeague(Career& ioCareer, const RequestKickPlayer& inRequest) {
    return MakeAnswer<KickPlayerResult>(
        FriendLeagues::Remove(inRequest.tournamentID, inRequest.targetPlayfabID, ioCareer), ioCareer);
}

StartLeagueResult CloudFunctions::StartFriendLeague(Career& ioCareer, const RequestStartLeague& inRequest) {
    return MakeAnswer<StartLeagueResult>(
        FriendLeagues::Start(inRequest.tournamentID, inRequest.botCount, ioCareer), ioCareer);
}

LeaveLeagueResult CloudFunctions::LeaveFriendLeague(Career& ioCareer, const RequestLeaveLeague& inRequest) {
    FriendLeagues::Leave(inRequest.tournamentID, ioCareer);
    return {ioCareer.Get<FriendsUserData>()};
}

CancelLeagueResult CloudFunctions::CancelFriendLeague(Career& ioCareer,
                                                      const RequestCancelLeague& inRequest) {
    FriendLeagues::Cancel(inRequest.tournamentID, ioCareer);
    return {ioCareer.Get<FriendsUserData>()};
}

ResolveFriendMatchesResults CloudFunctions::ResolveFriendMatches(Career& ioCareer) {
    FriendLeagues::ResolveDueMatches(ioCareer);
    ResolveFriendMatchesResults answer;
    answer.userData = ioCareer.Get<FriendsUserData>();
    return answer;
}

// Only friends learn each other's names, which are looked up by picture. Clubs may have the same badge as
// their picture: then it is unclear whose name is meant, and none is given.
FBNamesResult CloudFunctions::RequestFBNames(Career& ioCareer,
                                             const PlayFabInterfaces::RequestFBNames& inRequest) {
    std::map<std::string, std::vector<std::string>> namesByPicture;
    for (const std::string& id : ioCareer.GetFriends())
        if (auto other = ioCareer.GetOther(id)) {
            // The manager has the user's own name since they linked Facebook.
            const auto& manager = other->Get<TeamUserData>()->manager;
            // A friend who isn't linked, or has no manager, is entered with an empty name rather
            // than left out. If they share a picture with a linked friend, the list then has two
            // entries, and the linked friend's name isn't given for a picture that may be the
            // other's.
            namesByPicture[other->account.avatarUrl].push_back(
                other->IsLinked("Facebook") && manager ? manager->GetFullName() : "");
        }
    FBNamesResult answer;
    // Gives one name for each picture, in the order asked, so that the two lists match by
    // position.
    for (const std::string& picture : inRequest.photoURL) {
        auto found = namesByPicture.find(picture);
        bool isClear = found != namesByPicture.end() && found->second.size() == 1;
        answer.names.push_back(isClear ? found->second.front() : "");
    }
    return answer;
}

ReferPlayerResult CloudFunctions::RequestReferPlayer(Career& ioCareer,
                                                     const PlayFabInterfaces::RequestReferPlayer& inRequest) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    auto referrer = ioCareer.GetOther(inRequest.referrerId);
    const std::string& id = ioCareer.account.id;
    // Refused if the user was referred before, even in an earlier career, or if the referrer is
    // unknown or not older. Equal creation times are refused too, which rules out referring
    // oneself.
    if (rewards->referred || ioCareer.GetGroupRecord(referrals, id) || !referrer ||
        referrer->account.created >= ioCareer.account.created)
        return {rewards};
    rewards->referred = true;
    // The first record stays and bars a second referral; the other is a mark that CountReferral
    // removes. Both hold the referrer's id.
    ioCareer.SetGroupRecord(referrals, id, referrer->account.id);
    ioCareer.SetGroupRecord(newcomers, id, referrer->account.id);
    return {rewards};
}

void CloudFunctions::CountReferral(Career& ioCareer) {
    const std::string& id = ioCareer.account.id;
    auto referrerID = ioCareer.GetGroupRecord(newcomers, id);
    if (!referrerID) return;
    // Deleted before the referrer is looked up, so that a referral counts at most once and a
    // referrer who is gone isn't looked for after each match.
    ioCareer.DeleteGroupRecord(newcomers, id);
    auto referrer = ioCareer.GetOther(*referrerID);
    if (!referrer) return;
    auto others = referrer->Change<FreeRewardUserData>();
    others->unclaimedReferralCount++;
    // A finished ladder is reset first, so that this referral finds a step to earn. If step 0 is
    // collected, step 1 earned and step 2 not, step 2 gets the time now, and OpenNextStep opens
    // step 1 if the pause is over. With no unearned step left, unclaimedReferralCount has still
    // gone up.
    StartAgainIfDone(*others);
    if (Step* step = FindClosedStep(*others, false)) step->cooldownTimerUTC = ioCareer.now.ticks;
    OpenNextStep(*others, ioCareer);
    // The change is in the referrer's career, not the user's, so it is saved here.
    referrer->Save();
}

std::shared_ptr<FreeRewardUserData> CloudFunctions::RequestAddReferralLink(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    rewards->hasSharedLinkOnce = rewards->hasExistingLink = true;
    return rewards;
}

ClaimReferRewardResult
CloudFunctions::RequestClaimReferReward(Career& ioCareer,
                                        const PlayFabInterfaces::RequestClaimReferReward& inRequest) {
    const auto& design = ioCareer.rules.Get<FreeRewardDesignData>();
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    auto slot = static_cast<size_t>(inRequest.slotIndex);
    bool isGiven = false;
    // A negative index claims the reward for each counted referral: a count of 3 gives it three
    // times and ends at 0. That is why isGiven is set before the loop.
    if (inRequest.slotIndex < 0) {
        isGiven = rewards->unclaimedReferralCount > 0;
        for (; rewards->unclaimedReferralCount > 0; rewards->unclaimedReferralCount--)
            Give(ioCareer, design.referralReward);
    } else if (slot < std::min(rewards->referralBonusData.size(), design.referralBonuses.size()) &&
               rewards->referralBonusData[slot].state == BonusState::Available) {
        // A second claim of the same slot finds it no longer Available and gives nothing.
        rewards->referralBonusData[slot].state = BonusState::Collected;
        Give(ioCareer, design.referralBonuses[slot]);
        isGiven = true;
    }
    ClaimReferRewardResult answer;
    answer.freeRewardUserData = rewards;
    answer.footballerPackUserData = ioCareer.Get<FootballerPackUserData>();
    answer.financeResult = ioCareer.wallet.GetResult(isGiven);
    return answer;
}

ResetReferStatusResult CloudFunctions::RequestRefreshReferralBonus(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    if (DateTime(rewards->referralBonusInteractionUTC) > ioCareer.now) return {rewards};
    // The pause is over here. If an earned step waits, OpenNextStep sets a new time; otherwise
    // this stays 0, and the next referral can open its step at once.
    rewards->referralBonusInteractionUTC = 0;
    StartAgainIfDone(*rewards);
    OpenNextStep(*rewards, ioCareer);
    return {rewards};
}

std::shared_ptr<FreeRewardUserData> CloudFunctions::RequestUpdateReferralPopupState(Career& ioCareer) {
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    using State = FreeRewardUserData::ReferralPopupState;
    rewards->referralPopupLastInteractionUTC = ioCareer.now.ticks;
    // Goes one state further with each call and stops at Completed, which relies on the values of
    // the states following one another.
    if (rewards->referralPopupState != State::Completed)
        rewards->referralPopupState = static_cast<State>(Number(rewards->referralPopupState) + 1);
    return rewards;
}
