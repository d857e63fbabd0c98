/*
 * Fetches the user's friends and the record with the tournament slots, and keeps both up to date.
 * The record is part of the team's save data and is replaced by ParseResult; what the members of a
 * tournament share is fetched separately for each one. OnUpdate only marks a refresh as due.
 * RefreshData carries it out, and after its last answer ResolveMatches asks the backend about
 * matches that need a result. Changes by the user go through Change, except for rejecting an
 * invite, and end in ParseResult as well. References from GetLeagues don't outlive the record they
 * came from.
 */
#include "backend/FriendsManager.h"

#include "backend/AzureFunction.h"
#include "backend/DynamicLinkManager.h"
#include "backend/LastLogin.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/FriendsFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Clock.h"
#include "platform/device/Device.h"
#include "platform/kits/backend/BackendKit.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PlayFabInterfaces;
using PushNotificationInterfaces::FriendLeagueInviteNotification;

namespace {

constexpr float refreshInterval = 15; // seconds

// After these errors, the friends made in the game can still be fetched.
bool IsFacebookError(PlayFabErrorCode inCode) {
    using enum PlayFabErrorCode;
    constexpr PlayFabErrorCode ofFacebook[] = {
        InvalidFacebookToken, FacebookAPIError, FacebookInstantGamesIdNotLinked,
        InvalidFacebookInstantGamesSignature, FacebookInstantGamesAuthNotConfiguredForTitle};
    return std::ranges::count(ofFacebook, inCode) > 0;
}

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

}

// Ready at once if the feature is off or tournaments are already known from the save data.
// Otherwise the first answer decides, be it the friends list, which makes the manager ready even
// when it fails, or the record.
void FriendsManager::OnStart() {
    BaseGameManager::OnStart();
    using Features = FeatureToggleDesignData::Features;
    if (!FeatureToggleDesignData::Instance().IsFeatureActive(Features::FriendsSystem)) return SetReady(true);
    RefreshFriendsList();
    if (GetLeagues().empty()) return FetchRecord();
    SetReady(true);
    RefreshData(nullptr);
}

// Only raises the flag; whoever sees ShouldRefresh has to call RefreshData. The timer runs on
// while the flag is up, so if the flag is lowered with SetRefreshFlag after more than 15 seconds,
// it is raised again in the next update. RefreshData sets both back.
void FriendsManager::OnUpdate() {
    mUpdateTimer += Clock::FrameSeconds();
    if (mUpdateTimer <= refreshInterval || mRefreshFlag) return;
    mUpdateTimer = 0;
    mRefreshFlag = true;
}

void FriendsManager::RefreshFriendsList(std::function<void()> inCallback) {
    // Tests and sets the flag in one step. Both answers have to clear it, or the list could never
    // be fetched again.
    if (std::exchange(mIsRefreshingFriends, true)) return;
    BackendKit::Get().GetFriendsList(
        {.includeFacebookFriends = mRetrieveFacebookFriends, .profileConstraints = listedProfile},
        [self = Ref(*this), inCallback](const std::vector<FriendInfo>& list) {
            if (!self) return;
            self->mIsRefreshingFriends = false;
            self->SetReady(true);
            if (!list.empty()) self->friends = list; // nobody loses all friends at once
            self->FetchNames();
            if (inCallback) inCallback();
        },
        [self = Ref(*this), inCallback](const PlayFabError& error) {
            if (!self) return;
            self->mIsRefreshingFriends = false;
            self->SetReady(true);
            // Only a Facebook error in a request that included Facebook friends leads to a second
            // attempt. That one is sent without them, so its failure ends here and there is no
            // endless loop.
            if (!self->mRetrieveFacebookFriends || !IsFacebookError(error.code))
                return PlayfabUtilities::OnErrorCallback(error);
            // Stays false from now on, so later refreshes leave out the Facebook friends too. The
            // running flag has been cleared above; otherwise the repeated call would return at
            // once and the callback would be lost.
            self->mRetrieveFacebookFriends = false;
            self->RefreshFriendsList(inCallback);
        });
}

void FriendsManager::FetchNames() {
    RequestFBNames request;
    std::vector<std::string> ids;
    for (const FriendInfo& each : friends) {
        // try_emplace reserves an empty name, so an id is requested only once, even if the list is
        // refreshed before the names arrive. Friends without a picture address are skipped before
        // that and get another chance with the next list.
        if (!each.profile || each.profile->avatarUrl.empty() ||
            !mFriendsFBName.try_emplace(each.friendPlayfabID).second)
            continue;
        ids.push_back(each.friendPlayfabID);
        request.photoURL.push_back(each.profile->avatarUrl);
    }
    if (ids.empty()) return;
    auto take = [=, this](const FBNamesResult& answer) {
        // Names belong to ids by position, as both lists of the request were filled together. If 3
        // were asked for and 2 came back, the third name stays empty.
        for (size_t i = 0; i < std::min(ids.size(), answer.names.size()); i++)
            mFriendsFBName[ids[i]] = answer.names[i];
    };
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestFBNames, request,
                                      OnAnswer<FBNamesResult>(*this, take));
}

std::string FriendsManager::GetFacebookName(const std::string& inPlayfabID) const {
    // Searches instead of using the index operator, which would add an empty entry and make
    // FetchNames believe that the name has already been requested.
    auto found = mFriendsFBName.find(inPlayfabID);
    return found == mFriendsFBName.end() ? "" : found->second;
}

// The pointer leads into `friends`, so it is valid only until the next list arrives.
const FriendInfo* FriendsManager::GetFriendData(std::string_view inPlayfabID) const {
    auto found = std::ranges::find(friends, inPlayfabID, &FriendInfo::friendPlayfabID);
    return found == friends.end() ? nullptr : &*found;
}

std::vector<FriendInfo> FriendsManager::GetFriendsByLogin() const {
    std::vector<FriendInfo> sorted = friends;
    // Friends without a profile or a known login count as 0 and come last. The sort is stable, so
    // they keep the backend's order among themselves: logins of 5, none, 9, none become 9, 5,
    // none, none.
    std::ranges::stable_sort(sorted, std::ranges::greater(), [](const FriendInfo& each) {
        return each.profile && each.profile->lastLogin ? each.profile->lastLogin->ticks : 0;
    });
    return sorted;
}

int32_t FriendsManager::GetAmountOfOnlineFriends() const {
    return static_cast<int32_t>(std::ranges::count_if(
        friends, [](const FriendInfo& each) { return each.profile && IsOnline(*each.profile); }));
}

void FriendsManager::ChallengeFriendToMatch(const std::string& inPlayfabID) {
    App::instance->networkManager->InvitePlayerToMatch(MatchType::FriendlyMatch, inPlayfabID);
}

void FriendsManager::RemindFriendToUpdate() {
    constexpr int32_t subjectText = 10001214, reminderText = 10001215;
    DynamicLinkInterfaces::UpdateReminderLink message;
    message.PF_id = App::instance->playfabAccountManager->clientPlayfabID;
    // The share dialog opens only when the link is finished. If another link is being made, this
    // call does nothing.
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::UpdateReminder, message, [](const std::string& link) {
            Device::Share({.subject = Localisation::Localise(subjectText),
                           .text = Localisation::Localise(reminderText) + link},
                          [](Device::ShareResult, const std::string&) {});
        });
}

// ---- Tournaments

const std::vector<std::shared_ptr<FriendsLeagueData>>& FriendsManager::GetLeagues() const {
    // Gives callers a valid reference to an empty list while the team has no record yet.
    static const std::vector<std::shared_ptr<FriendsLeagueData>> none;
    const auto& record = GetTeam().data->friendsUserData;
    return record ? record->leagues : none;
}

int32_t FriendsManager::GetEmptyTournamentSlotCount() const {
    return static_cast<int32_t>(std::ranges::count(GetLeagues(), nullptr));
}

std::shared_ptr<FriendsLeagueData> FriendsManager::GetTournamentData(std::string_view inGroupID) const {
    auto found = std::ranges::find_if(GetLeagues(),
                                      [&](const auto& each) { return each && each->groupID == inGroupID; });
    return found == GetLeagues().end() ? nullptr : *found;
}

bool FriendsManager::IsUserInAnyCompetition(std::string_view inPlayfabID) const {
    return !inPlayfabID.empty() && inPlayfabID != GetUser() &&
           std::ranges::any_of(GetLeagues(), [&](const auto& each) {
               // Tournaments whose shared data haven't arrived yet can't be searched, so the
               // answer may change from false to true after a refresh.
               return each && each->sharedData && each->sharedData->GetPlayerInvite(inPlayfabID);
           });
}

std::shared_ptr<FriendsLeagueData> FriendsManager::GetCurrentFriendsCompetitionData() const {
    // The index -1 for "none" becomes the largest size_t and fails the range check, so one
    // comparison covers both ends.
    auto slot = static_cast<size_t>(mActiveCompetitionIndex);
    return slot < GetLeagues().size() ? GetLeagues()[slot] : nullptr;
}

void FriendsManager::SetActiveCompetition(std::string_view inGroupID) {
    auto league = GetTournamentData(inGroupID);
    // An unknown id leaves no tournament active, unlike the overload below, which then keeps the
    // previous one.
    mActiveCompetitionIndex = -1;
    if (league) SetActiveCompetition(*league);
}

void FriendsManager::SetActiveCompetition(const FriendsLeagueData& inLeague) {
    // Compares addresses, not group ids: a tournament object from a record that has since been
    // replaced isn't found.
    auto found = std::ranges::find(GetLeagues(), &inLeague, [](const auto& each) { return each.get(); });
    if (found != GetLeagues().end())
        mActiveCompetitionIndex = static_cast<int32_t>(found - GetLeagues().begin());
}

bool FriendsManager::RefreshData(Action inOnComplete) {
    if (mIsRefreshing) return false;
    mRefreshFlag = false;
    mUpdateTimer = 0;
    // Counts the filled slots before the first request goes out, so that an early answer can't end
    // the round. With 5 slots of which 3 are empty, 2 answers are awaited. The flag and timer have
    // been reset even if there are none, which puts off the next attempt by a whole interval.
    mRefreshingCount = static_cast<int32_t>(GetLeagues().size()) - GetEmptyTournamentSlotCount();
    if (mRefreshingCount == 0) return false;
    mIsRefreshing = true;
    auto onAnswer = [this, onComplete = std::move(inOnComplete)] {
        // Only the last answer gets past this line. The running flag is cleared before the
        // callback, which may therefore start another refresh.
        if (--mRefreshingCount > 0) return;
        mIsRefreshing = false;
        mUpdateTimer = 0;
        ResolveMatches();
        if (onComplete) onComplete();
    };
    for (const auto& each : GetLeagues())
        if (each) each->UpdateSharedData(onAnswer);
    return true;
}

// Makes the given record the current one. A missing record changes nothing, so answers without one
// can be passed in too. Shared data that came with the record are kept; for the other tournaments
// they are fetched.
void FriendsManager::ParseResult(const std::shared_ptr<FriendsUserData>& inRecord) {
    if (!inRecord) return;
    SaveData& data = *GetTeam().data;
    // `previous` keeps the old record alive while its shared data are handed over below.
    auto previous = std::exchange(data.friendsUserData, inRecord);
    App::instance->userDataManager->SetData(inRecord);
    for (const auto& each : inRecord->leagues) {
        if (!each || each->sharedData) continue;
        // The screens keep showing the old data until the new ones arrive.
        if (previous)
            for (const auto& old : previous->leagues)
                if (old && old->groupID == each->groupID && old->sharedData) {
                    // Tournaments are matched by group, as they may have moved to another slot.
                    each->sharedData = old->sharedData;
                    each->playerID = old->playerID;
                }
        each->UpdateSharedData(nullptr);
    }
}

void FriendsManager::FetchRecord() {
    PlayfabFunctionUtilities::Execute(AzureFunction::GetFriendsUserData,
                                      OnAnswer<FriendsUserDataResult>(*this, [this](const auto& answer) {
                                          ParseResult(answer.friendsUserData);
                                          SetReady(true);
                                      }));
}

// The slots themselves may have changed, so the whole record is fetched again.
void FriendsManager::OnSharedDataNull() { FetchRecord(); }

// Runs after each completed refresh. While the user has an unfinished match to return to, nothing
// counts as due and the backend isn't asked.
void FriendsManager::ResolveMatches() {
    auto isDue = [](const auto& each) { return each && each->AnyMatchNeedsSim(); };
    // If it was due before, two users may still be playing it, and the usual interval is soon enough.
    bool wasDue = std::exchange(mIsMatchDue, std::ranges::any_of(GetLeagues(), isDue) &&
                                                 !Game::instance->reconnectionManager->HasUnfinishedMatch());
    if (!mIsMatchDue) return;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::ResolveFriendMatches,
        OnAnswer<ResolveFriendMatchesResults>(*this, [=, this](const auto& answer) {
            constexpr float untilItIsRead = 2; // seconds
            ParseResult(answer.userData);
            // Sets the timer to 15 - 2 = 13, so OnUpdate raises the flag about 2 seconds later. If
            // the match is still due after that refresh, `wasDue` is true and the full 15 seconds
            // pass. Once nothing is due, the next match gets the short wait again.
            if (!wasDue) mUpdateTimer = refreshInterval - untilItIsRead; // the results are seen soon
        }));
}

// The text to show when the backend refuses; 0 for none.
static int32_t GetRefusalText(AzureFunction inFunction) {
    constexpr int32_t tooLateText = 10001212, noFriendText = 10024407;
    if (inFunction == AzureFunction::AcceptFriendsLeagueInvite) return tooLateText;
    return inFunction == AzureFunction::InviteFriendToLeague ? noFriendText : 0;
}

// For changes by the user. If the answer names a slot, it contains that tournament, which becomes current.
template <class Answer, class Request>
void FriendsManager::Change(AzureFunction inFunction, const Request& inRequest, Action inCallback) {
    // The request is sent through CallOnce with `mRunning`, which all changes share.
    CallOnce<Answer>(*this, mRunning, inFunction, inRequest, Loading::Shown,
                     [=, this, callback = std::move(inCallback)](const Answer& answer) {
                         // Answers without this field skip the block at compile time and only
                         // deliver a record.
                         if constexpr (requires { answer.newEntryIndex; }) {
                             // A negative index becomes a huge number here and counts as a refusal
                             // in the range check below.
                             auto slot = static_cast<size_t>(answer.newEntryIndex);
                             bool isChanged = answer.userData && slot < answer.userData->leagues.size() &&
                                              answer.userData->leagues[slot] && answer.sharedData;
                             if (isChanged) {
                                 // Has to come before ParseResult, which requests shared data for
                                 // each tournament that still lacks them.
                                 answer.userData->leagues[slot]->OnResult(answer.sharedData);
                                 mActiveCompetitionIndex = answer.newEntryIndex;
                             } else if (int32_t reason = GetRefusalText(inFunction)) {
                                 UISmallInfoDialogBox::Show(Localisation::Localise(reason));
                             }
                         }
                         ParseResult(answer.userData);
                         // Also called after a refusal, and last, so that the callback already
                         // sees the new record.
                         if (callback) callback();
                     });
}

void FriendsManager::SetupLeague(const FriendsLeagueSharedData& inLeague, Action inCallback) {
    RequestSetupNewFriendsLeague request;
    // The request holds a pointer, so it gets its own copy and doesn't depend on the caller's
    // object.
    request.data = std::make_shared<FriendsLeagueSharedData>(inLeague);
    Change<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, request, std::move(inCallback));
}

void FriendsManager::AcceptLeagueInvite(const FriendLeagueInviteNotification& inInvite, Action inCallback) {
    RequestAcceptFriendsLeagueInvite request;
    request.data = std::make_shared<FriendLeagueInviteNotification>(inInvite);
    Change<AcceptFriendsLeagueInviteResult>(AzureFunction::AcceptFriendsLeagueInvite, request,
                                            std::move(inCallback));
}

void FriendsManager::RejectLeagueInvite(const FriendLeagueInviteNotification& inInvite) {
    RequestRejectFriendsLeagueInvite request;
    request.data = std::make_shared<FriendLeagueInviteNotification>(inInvite);
    // The answer is ignored: neither the record nor the active tournament changes here, and no
    // callback tells when it is done.
    PlayfabFunctionUtilities::Execute(AzureFunction::RejectFriendsLeagueInvite, request,
                                      [](const ExecuteFunctionResult&) {});
}

void FriendsManager::InviteFriendToLeague(const FriendsLeagueData& inLeague, const std::string& inPlayfabID,
                                          Action inCallback) {
    // The invite carries the tournament's name, which is part of the shared data. Without them
    // nothing is sent and the callback isn't called.
    if (!inLeague.sharedData) return;
    SendFriendLeagueInviteRequest request;
    request.notification = std::make_shared<FriendLeagueInviteNotification>();
    request.notification->tournamentID = inLeague.groupID;
    request.notification->senderPlayfabID = GetUser();
    request.notification->targetPlayfabID = inPlayfabID;
    request.notification->name = inLeague.sharedData->name;
    Change<SendFriendLeagueInviteResult>(AzureFunction::InviteFriendToLeague, request, std::move(inCallback));
}

void FriendsManager::KickPlayerFromLeague(const std::string& inTournament, const std::string& inPlayfabID,
                                          Action inCallback) {
    RequestKickPlayer request;
    request.tournamentID = inTournament;
    request.targetPlayfabID = inPlayfabID;
    Change<KickPlayerResult>(AzureFunction::KickPlayerFromLeague, request, std::move(inCallback));
}

void FriendsManager::OnStartLeague(const std::string& inTournament, int32_t inBotCount, Action inCallback) {
    RequestStartLeague request;
    request.tournamentID = inTournament;
    request.botCount = inBotCount;
    Change<StartLeagueResult>(AzureFunction::StartFriendLeague, request, std::move(inCallback));
}

void FriendsManager::OnLeaveLeague(const std::string& inTournament, Action inCallback) {
    RequestLeaveLeague request;
    request.tournamentID = inTournament;
    // ParseResult doesn't touch the active index. If the slot is null in the new record,
    // GetCurrentFriendsCompetitionData returns null from then on.
    Change<LeaveLeagueResult>(AzureFunction::LeaveFriendLeague, request, std::move(inCallback));
}

void FriendsManager::OnCancelLeague(const std::string& inTournament, Action inCallback) {
    RequestCancelLeague request;
    request.tournamentID = inTournament;
    Change<CancelLeagueResult>(AzureFunction::CancelFriendLeague, request, std::move(inCallback));
}
