/*
 * Looks for one person who was online recently and shows a pop-up about them. Show starts
 * WaitForMoment, which waits for a quiet moment and collects opponents and friends in
 * mFetchingData. Opponents' profiles come in through callbacks, and OnDataFetched goes on only
 * when every candidate is ready. Choose then picks one, ShowWhenFree waits for other dialogs to
 * close, SetupData fills and opens the pop-up, and Close takes it away again.
 */
#include "ui/competitions/friends/UIPlayerStatusDialogBox.h"

#include "backend/FriendsManager.h"
#include "backend/TeamCacheManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/ui/Animator.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/friends/UIFriendEntry.h"
#include "ui/framework/UIBanner.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

#include <limits>

COMPONENT_TYPE(UIPlayerStatusDialogBox)

using ExtensionMethodsUtility::ContainsElement;

namespace {

// Stands for an unknown last login. It lies far above minutesToTrigger, so such a candidate counts
// as ready but is never chosen.
constexpr double never = std::numeric_limits<double>::max();

LeagueManager& League() { return *Game::instance->leagueManager; }

}

void UIPlayerStatusDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(challengeButton, [this] { OnChallengeButton(); });
}

// ---- The right moment

void UIPlayerStatusDialogBox::Show() { App::instance->StartRoutine(WaitForMoment()); }

// Runs on the app and not on this dialog, so the dialog, the game or the screen can disappear
// during a wait. That is why they are tested again after the waits. The search is dropped if the
// tutorial hasn't got far enough or the user has changed the screen.
Routine UIPlayerStatusDialogBox::WaitForMoment() {
    Ref<UIPlayerStatusDialogBox> self(*this);
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    co_await RealSeconds(0.2f);
    if (!self || !Game::IsActive() ||
        !Game::instance->tutorialManager->IsPastTutorialStep(TutorialManager::cupTutorialStep,
                                                             TutorialManager::mainTutorialFlow))
        co_return;
    while (self && Game::IsActive() &&
           (Game::instance->tutorialManager->IsAnyTutorialShowing() ||
            UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false)))
        co_await NextFrame();
    if (!self || !Game::IsActive() || !screen || UIManager::instance->CurrentScreen() != screen.Find())
        co_return;
    Hide();
    // Drops candidates of an earlier search that never became complete; one that stays unready
    // would block the choice.
    mFetchingData.clear();
    // A callback that comes at once would otherwise reach OnDataFetched while the list is still
    // being built, and the choice would be made among the first few candidates.
    mSettingUp = true;
    for (Competition each :
         {Competition::VIPLeague, Competition::SuperCup, Competition::EliteLeague, Competition::ChampionsCup})
        HasMatchOnlineNow(each);
    FetchFriendsData();
    mSettingUp = false;
    // Needed when no callback follows, for example if the user has friends but no opponent today,
    // or if all callbacks came while mSettingUp was set.
    OnDataFetched();
}

// ---- Who is there

bool UIPlayerStatusDialogBox::IsPriorityCompetition(Competition inCompetition) {
    // FriendlyMatch isn't among these, so in Choose an opponent from a fixture goes before a
    // friend.
    return inCompetition == Competition::SuperCup || inCompetition == Competition::ChampionsCup ||
           inCompetition == Competition::EliteLeague || inCompetition == Competition::VIPLeague;
}

// Adds the opponent of today's fixture as a candidate and requests their team. Whether they were
// online turns out only when the profile arrives. Nothing is added if the competition or its
// shared data are missing, the next fixture isn't today or the opponent isn't known.
void UIPlayerStatusDialogBox::HasMatchOnlineNow(Competition inCompetition) {
    auto competition = League().GetCompetition(inCompetition);
    if (!competition || !League().GetCompetitionSharedData(inCompetition) ||
        !competition->IsNextFixtureToday())
        return;
    const MatchData* match = competition->GetNextPlayerMatchData();
    std::string opponent = match ? match->GetOpponentID(competition->playerID) : "";
    if (opponent.empty()) return;
    // Added before the request, because OnOpponentProfileReceived only marks entries that are
    // already in the list. Until then the unready entry holds back the choice.
    mFetchingData.push_back({opponent, inCompetition});
    App::instance->teamCacheManager->RequestTeam(
        opponent,
        [self = Ref(*this)](Team& team) {
            if (self) self->OnOpponentTeamReceived(team);
        },
        true);
}

void UIPlayerStatusDialogBox::OnOpponentTeamReceived(Team& inTeam) {
    inTeam.GetProfile(
        [self = Ref(*this), team = Ref(inTeam)] {
            if (!self || !team) return;
            // The profile has to be entered first, or OnDataFetched would still find this
            // candidate unready.
            self->OnOpponentProfileReceived(team->GetPlayfabProfile(), team->GetPlayfabID());
            self->OnDataFetched();
        },
        false);
}

// Friends' profiles are taken from data that the game already has, so each friend is ready at
// once, even one without a profile. The competition keeps its default, FriendlyMatch, which marks
// the entry as a friend.
void UIPlayerStatusDialogBox::FetchFriendsData() {
    for (const FriendInfo& each : Game::instance->friendsManager->friends) {
        mFetchingData.push_back({each.friendPlayfabID});
        OnOpponentProfileReceived(Team::TryGetProfileFromGameData(each.friendPlayfabID),
                                  each.friendPlayfabID);
    }
}

void UIPlayerStatusDialogBox::OnOpponentProfileReceived(const std::optional<PlayerProfileModel>& inProfile,
                                                        const std::string& inID) {
    bool isKnown = inProfile && inProfile->lastLogin;
    double minutes = isKnown ? (TimeManager::UTCNow() - *inProfile->lastLogin).TotalMinutes() : never;
    // The loop goes on after a hit, since the same person can be in the list several times, as an
    // opponent in two competitions or as a friend too, and each entry has to become ready.
    for (FecthingData& each : mFetchingData)
        if (each.playfabID == inID) {
            each.lastOnlineInMinutes = minutes;
            each.ready = true;
        }
}

const UIPlayerStatusDialogBox::FecthingData*
UIPlayerStatusDialogBox::Choose(const std::vector<FecthingData>& inCandidates,
                                const std::vector<std::string>& inSeen) {
    const FecthingData* best = nullptr;
    for (const FecthingData& each : inCandidates) {
        if (!each.ready) return nullptr;
        // Exactly 60 minutes is already too long ago, while 59 still counts.
        if (each.lastOnlineInMinutes >= minutesToTrigger || ContainsElement(inSeen, each.playfabID)) continue;
        bool isPriority = IsPriorityCompetition(each.competition);
        bool isBestPriority = best && IsPriorityCompetition(best->competition);
        // Priority goes before time: an opponent seen 50 minutes ago beats a friend seen 5 minutes
        // ago. Within the same kind the more recent one wins, and at equal times the earlier entry
        // stays.
        if (!best || (isPriority && !isBestPriority) ||
            (isPriority == isBestPriority && each.lastOnlineInMinutes < best->lastOnlineInMinutes))
            best = &each;
    }
    return best;
}

void UIPlayerStatusDialogBox::OnDataFetched() {
    bool isAnyoneMissing = std::ranges::any_of(mFetchingData, [](const auto& each) { return !each.ready; });
    // Called after each profile and once after the collecting, so most calls can end here. An
    // empty list gets through, but Choose then returns null and nothing is shown.
    if (mSettingUp || isAnyoneMissing) return;
    const FecthingData* best = Choose(mFetchingData, mCachedUsers);
    if (best) {
        // The other candidates of the same kind, opponents or friends, aren't shown later either.
        bool isFriend = best->competition == Competition::FriendlyMatch;
        for (const FecthingData& each : mFetchingData)
            if ((each.competition == Competition::FriendlyMatch) == isFriend &&
                each.lastOnlineInMinutes <= minutesToTrigger &&
                !ContainsElement(mCachedUsers, each.playfabID))
                mCachedUsers.push_back(each.playfabID);
        // A copy, because best points into mFetchingData, which is cleared below.
        mSelectedData = *best;
        App::instance->StartRoutine(ShowWhenFree());
    }
    mFetchingData.clear();
}

// ---- The pop-up

// Waits until no other dialog is open.
Routine UIPlayerStatusDialogBox::ShowWhenFree() {
    // This routine runs on the app as well, so self is tested after the waits.
    Ref<UIPlayerStatusDialogBox> self(*this);
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    co_await Seconds(0.5f);
    while (self && Game::IsActive() && UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false))
        co_await NextFrame();
    if (!self) co_return;
    // The pop-up belongs to the screen on which the choice was made. If the user has left it, only
    // the chosen person is taken off the list of those already shown; the others passed over stay
    // on it.
    if (screen && UIManager::instance->CurrentScreen() == screen.Find())
        SetupData();
    else
        std::erase(mCachedUsers, mSelectedData.playfabID); // can be shown another time
}

void UIPlayerStatusDialogBox::SetupData() {
    if (!Game::IsActive() || !UIManager::instance->IsReady()) return;
    const std::string& id = mSelectedData.playfabID;
    if (competitionsData) competitionsData->Setup(mSelectedData.competition);
    if (teamData) teamData->Setup(id, true);
    const FriendInfo* friendInfo = mSelectedData.competition == Competition::FriendlyMatch
                                       ? Game::instance->friendsManager->GetFriendData(id)
                                       : nullptr;
    // For an opponent, or a friend who is no longer found, an empty FriendInfo replaces what the
    // entry showed last time.
    if (friendsData) friendsData->Setup(friendInfo ? *friendInfo : FriendInfo());
    // The base class is named because this class's own Show would start a new search instead of
    // opening the dialog.
    UIDialogBox::Show();
    StartRoutine(Close());
}

// Lets the opening animation run to its end, plays the closing one and then hides the dialog. A
// change of screen ends both waits, so the dialog is hidden without the rest of the animation.
Routine UIPlayerStatusDialogBox::Close() {
    Ref<UIScreen> screen = UIManager::instance->CurrentScreen();
    auto isStill = [this, screen] { return screen && UIManager::instance->CurrentScreen() == screen.Find(); };
    while (isStill() && animator->Time() < 1)
        co_await NextFrame();
    // If the animator is already in the closing state, it isn't started again from the beginning.
    if (isStill() && !animator->IsIn(UIBanner::outState)) animator->Play(UIBanner::outState);
    while (isStill() && animator->Time() < 1)
        co_await NextFrame();
    Hide();
}

void UIPlayerStatusDialogBox::OnChallengeButton() {
    Hide();
    // The kind of match follows from where the person was found: an opponent is invited for that
    // competition, a friend for a FriendlyMatch. Hiding the dialog leaves mSelectedData as it was.
    MatchType type = NetworkManager::GetNetworkMatchType(mSelectedData.competition);
    if (!mSelectedData.playfabID.empty())
        App::instance->networkManager->InvitePlayerToMatch(type, mSelectedData.playfabID);
}
