/*
 * Shows the reputation leaderboards by month, week, hall of fame and friends, with countdowns and
 * the last winner. The tables array ties each tab to its data, so SetupTables can fill the panels
 * in one loop. OnEnter shows what is known and may start a fetch, whose end OnUpdate notices by
 * watching the manager. The friends tab goes through a Facebook dialog if the user isn't signed
 * in.
 */
#include "ui/competitions/leaderboards/ReputationScreen.h"

#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "backend/TeamCacheManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/CompetitionData.h"
#include "data/CompetitionsDesignData.h"
#include "data/TimeFormat.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionPrizesDialogBox.h"
#include "ui/competitions/leaderboards/UIFacebookLoginDialogBox.h"
#include "ui/competitions/leaderboards/UILeaderboardPanel.h"
#include "ui/competitions/leaderboards/UILeaderboardRewardDialogBox.h"
#include "ui/competitions/leaderboards/UILeaderboardRewards.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ReputationScreen)

using GameUtility::SetActive;
using Competition = CompetitionsDatabase::Competition;

namespace {

struct Table {
    // Pointers to members name a field without an object. SetupTables applies them to the
    // manager's current tables, so new data is found without changing this list.
    LeaderboardTables::Entries LeaderboardTables::*entries;
    LeaderboardTables::Entry LeaderboardTables::*own;
    LeaderboardManager::LeaderboardType type;
};
using enum LeaderboardManager::LeaderboardType;
// By ReputationTab
constexpr Table tables[] = {
    {&LeaderboardTables::reputationEntries, &LeaderboardTables::playerReputationEntry, XPMonthly},
    {&LeaderboardTables::reputationWeeklyEntries, &LeaderboardTables::playerReputationWeeklyEntry, XPWeekly},
    {&LeaderboardTables::reputationHOFEntries, &LeaderboardTables::playerReputationHOFEntry, HallOfFame},
    {&LeaderboardTables::friendsReputationEntries, &LeaderboardTables::playerFriendsReputationEntry,
     FriendsXP}};

LeaderboardManager& Manager() { return *Game::instance->leaderboardManager; }
bool HasFriends() { return !Game::instance->friendsManager->friends.empty(); }

}

void ReputationScreen::OnStart() {
    UIScreen::OnStart();
    for (auto& panel : panels)
        panel->GetObject().SetActive(false);
    GameUtility::AddOnClickListener(prizeButtons,
                                    [] { UICompetitionPrizesDialogBox::Show(Competition::EliteLeague); });
    for (int tab = 0; tab < std::ssize(toggles); tab++)
        toggles[static_cast<size_t>(tab)]->onChange.ListenAlways(
            [this, tab](bool isOn) { OnToggle(static_cast<ReputationTab>(tab), isOn); });
}

void ReputationScreen::OnEnter() {
    UIScreen::OnEnter();
    // Unlike the friends tab, which may need a sign-in, the monthly table can be shown at once, so
    // a visit starts there.
    mCurrentTab = ReputationTab::Monthly;
    toggles.at(0)->SetValue(true);
    panels.at(0)->GetObject().SetActive(true);
    SetupTables();
    SetupLastWinner();
    const LeaderboardTables& known = Manager().tables;
    // No callback is needed, as OnUpdate sets up the tables when the manager stops running.
    if (!known.playerReputationEntry || !known.playerReputationWeeklyEntry || Manager().LacksFriends())
        Manager().GetLeaderboardsAsync(nullptr);
    if (Manager().IsMonthlyRewardAvailable() || Manager().IsWeeklyRewardAvailable())
        UIManager::instance->dialogBoxManager->GetDialog<UILeaderboardRewardDialogBox>()->Setup(nullptr);
}

void ReputationScreen::SetupTables() {
    const LeaderboardTables& known = Manager().tables;
    for (size_t i = 0; i < std::size(tables); i++) {
        panels.at(i)->Setup(known.*tables[i].entries, known.*tables[i].own, tables[i].type);
        // Hidden objects are included because the panels of the other tabs are inactive at this
        // point.
        auto* rewards = panels[i]->GetObject().FindBelow<UILeaderboardRewards>(Hidden::Include);
        // Rewards are set up only if the user has an entry in this table.
        if (rewards && known.*tables[i].own) rewards->Setup();
    }
    SetActive(toggles.at(Number(ReputationTab::Friends)), HasFriends());
    SetActive(friendsReferralContainer, !HasFriends());

    // Positions count from 0: with 10 places, position 9 would qualify and 10 would not. Without
    // an entry the user doesn't qualify.
    bool qualifies = known.playerReputationEntry &&
                     known.playerReputationEntry->position < UILeaderBoardEntry::GetQualifyingPlaces();
    SetActive(qualifyingContainer, qualifies);
    SetActive(notQualifyingContainer, !qualifies);

    DateTime now = TimeManager::UTCNow();
    // Worked out again with each setup, so the countdowns move on to the next month and week when
    // new tables arrive.
    mMonthlyEndTime = GameUtility::GetNextMonth(now);
    // The midnight at which the next week of the competitions begins.
    auto startingDay = PlayFabInterfaces::CompetitionsDesignData::Instance().competitionStartingDay;
    // Starting from tomorrow makes the result lie in the future even on the starting day itself.
    // If that is Monday, a Wednesday gives Thursday and four more steps to Monday, while a Monday
    // gives Tuesday and six more steps.
    mWeeklyEndTime = now.Date() + TimeSpan::Days(1);
    while (mWeeklyEndTime.Weekday() != startingDay)
        mWeeklyEndTime = mWeeklyEndTime + TimeSpan::Days(1);
    ShowCountdowns();
}

void ReputationScreen::SetupLastWinner() {
    const std::string& id = PlayFabInterfaces::EliteLeagueDesignData::Instance().lastWinnerID;
    SetActive(lastWinnerContainer, !id.empty());
    if (id.empty()) return;
    App::instance->teamCacheManager->RequestTeam(id, [self = Ref(*this)](Team& inTeam) {
        // The squad is generated before the view is set up with the team. The screen may have
        // closed by the time the team arrives.
        inTeam.squadManager.GenerateFootballers();
        if (self && self->lastWinner) self->lastWinner->Setup(inTeam);
    });
}

void ReputationScreen::OnUpdate() {
    // exchange returns the old value and stores the new one, so this holds only in the update
    // where a fetch has just ended: true before, false now. The check for an active game comes
    // first because Manager() needs one.
    UIScreen::OnUpdate();
    // New tables are also fetched when a week or a month ends while the screen is open.
    if (Game::IsActive() && std::exchange(mIsFetching, Manager().IsRunning()) && !mIsFetching) SetupTables();
    int second = (mWeeklyEndTime - TimeManager::UTCNow()).Seconds();
    // The labels are written again only when the second has changed, not on each update. The
    // weekly time serves as the clock for all of them.
    if (std::exchange(mLastSecond, second) != second) ShowCountdowns();
}

void ReputationScreen::ShowCountdowns() {
    DateTime now = TimeManager::UTCNow();
    auto show = [](const Ref<Label>& label, TimeSpan left) {
        GameUtility::SetTextOptional(label, GameUtility::GetShortTimeSpanString(left));
    };
    show(weeklyCountdown, mWeeklyEndTime - now);
    show(monthlyCountdown, mMonthlyEndTime - now);
    // The time to the cup is left alone while no game is active.
    if (Game::IsActive()) show(eliteCupCountdown, UILeaderBoardEntry::GetTimeToQualifiedStart());
}

void ReputationScreen::OnToggle(ReputationTab inTab, bool inIsOn) {
    bool isFriends = inTab == ReputationTab::Friends;
    // The friends tab is not remembered, so there is a tab to return to if its table is refused.
    // Coming from the weekly tab, the user lands there again.
    if (!isFriends) mCurrentTab = inTab;
    // Returning here leaves the panel hidden until the dialog has closed and
    // OnFacebookDialogBoxClosed decides.
    if (isFriends && inIsOn && !SocialSignIn::Get().IsFacebookLoggedIn())
        return UIManager::instance->dialogBoxManager->GetDialog<UIFacebookLoginDialogBox>()->Show(
            [self = Ref(*this)] {
                if (self) self->OnFacebookDialogBoxClosed();
            });
    panels.at(static_cast<size_t>(Number(inTab)))->GetObject().SetActive(inIsOn);
}

// Friends from the game count even without signing in, so the table is only refused to users without any.
void ReputationScreen::OnFacebookDialogBoxClosed() {
    constexpr auto friends = static_cast<size_t>(ReputationTab::Friends);
    if (!SocialSignIn::Get().IsFacebookLoggedIn() && !HasFriends())
        return toggles.at(static_cast<size_t>(Number(mCurrentTab)))->SetValue(true);
    UILoadingDialogBox::ShowDialog();
    Manager().GetLeaderboardsAsync([self = Ref(*this)](bool) {
        // The loading dialog must go even if the screen no longer exists, so it is hidden before
        // that check.
        UILoadingDialogBox::HideDialog();
        if (!self) return;
        self->SetupTables();
        // Only if the friends tab is still chosen, or two panels would be visible at once.
        if (self->toggles.at(friends)->Value()) self->panels.at(friends)->GetObject().SetActive(true);
    });
}
