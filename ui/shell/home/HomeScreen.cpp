/*
 * Fills the home screen of a career and decides which parts of it are visible. OnEnter reads the
 * league, club, stadium and friends data once and then starts the dialogs; OnUpdate only picks the
 * line about what waits for the user and lets the squad recover. The two halves share the likes
 * flag, the sale flag and the time of entry, so these must be set before ShowWhatWaits runs. For
 * the season, GetDue reduces the league's records to one value, from which ShowSeason chooses the
 * containers. Callbacks that can arrive late hold a Ref and test it.
 */
#include "ui/shell/home/HomeScreen.h"

#include "backend/AppNotifications.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/LegendsManager.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/EndedStarSeason.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/NewsManager.h"
#include "competitions/RoundText.h"
#include "competitions/TweetManager.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Clock.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/kits/SocialSignIn.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/UIInjuredFootballerDialogBox.h"
#include "ui/club/UITeamData.h"
#include "ui/club/UITeamStatisticWidget.h"
#include "ui/competitions/FixtureScreen.h"
#include "ui/competitions/NewsScreen.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/competitions/UILeagueMatchRewardWidget.h"
#include "ui/competitions/UILeagueTeamEntry.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/competitions/UIWelcomeToLeagueDialogBox.h"
#include "ui/competitions/events/UIEventClaimPrizesDialogBox.h"
#include "ui/competitions/friends/UIPlayerStatusDialogBox.h"
#include "ui/dialogs/PersonalDataRequestDialogBox.h"
#include "ui/economy/LegendsScreen.h"
#include "ui/economy/PrizeShotScreen.h"
#include "ui/economy/SponsorScreen.h"
#include "ui/economy/UIDailyLoginRewardWidget.h"
#include "ui/economy/UILegendBundleDialogBox.h"
#include "ui/economy/UIMatchPrizePackWidget.h"
#include "ui/economy/UIMatchRewardsDialogBox.h"
#include "ui/economy/UIPacksWidget.h"
#include "ui/economy/UIUnlockRewardDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITopBar.h"
#include "ui/shell/home/HomeScreenWidgets.h"
#include "ui/transfers/ScoutingScreen.h"
#include "ui/transfers/TrainingScreen.h"

COMPONENT_TYPE(HomeScreen)
RECORD_TYPE(HomeScreen::HomeScreenNotificationData)

namespace {

constexpr auto careerLeague = CompetitionsDatabase::Competition::CareerLeague;

const std::string& GetUser() { return BaseGameManager::GetTeam().GetPlayfabID(); }

// What comes next in the league.
enum class Due { Match, LeagueReview, SeasonEndReview, SeasonStart };

// The order of the tests is the priority. With progress at 0.5 and the mid-season review not done,
// the result is LeagueReview even if a match is ready. After that, a pending review or the lack of
// both a career and a play-off match gives SeasonEndReview. SeasonStart needs a progress of
// exactly 0 and at least one league played before.
Due GetDue(const LeagueUserData& inData) {
    const LeagueManager& manager = *Game::instance->leagueManager;
    float progress = manager.GetCurrentLeagueProgress01();
    if (!inData.isMidSeasonReviewDone && progress >= 0.5f) return Due::LeagueReview;
    bool hasMatch = manager.GetNextCareerMatchData() || manager.GetNextPlayOffMatchData();
    if (inData.isSeasonEndReviewPending || !hasMatch) return Due::SeasonEndReview;
    // The first season of a career starts with a match.
    bool isNext = !inData.hasStartedLeague && progress == 0 && inData.leaguesPlayed > 0;
    return isNext ? Due::SeasonStart : Due::Match;
}

// New users play a match first; the tutorial then leads them to the gift.
bool ShowDailyGift() {
    // A missing player record or missing statistics count as no games played. The result of Setup
    // tells OnSessionStart whether the gift takes over this visit.
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    bool isAtHome = player && player->allTimeStats && player->allTimeStats->gamesPlayed > 0 &&
                    Game::instance->tutorialManager->IsOnOrPastTutorialStep(
                        TutorialManager::prizeShotTutorialStep, TutorialManager::mainTutorialFlow);
    return isAtHome && UIManager::instance->dialogBoxManager->GetDialog<UIDailyLoginRewardWidget>()->Setup();
}

// A user who keeps playing past midnight gets the next gift too; otherwise the daily streak would end.
bool HasNextGift() {
    // A time of 0 means that no interaction is recorded; then only the first session start can
    // offer the gift.
    return BaseGameManager::GetTeam().data->freeRewardUserData->dailyLoginInteractionTimeUTC != 0 &&
           Game::instance->freeRewardManager->IsDailyLoginRewardUnlocked();
}

}

void HomeScreen::OnStart() {
    UIScreen::OnStart();
    // Both reviews open the same screen, so the two buttons share one handler.
    GameUtility::AddOnClickListener(leagueReviewButton, [this] { OnLeagueReviewButton(); });
    GameUtility::AddOnClickListener(seasonEndReviewButton, [this] { OnLeagueReviewButton(); });
    GameUtility::AddOnClickListener(playLeagueMatchButtons, [this] { OnPlayLeagueMatchButton(); });
    GameUtility::AddOnClickListener(startSeasonButton, [this] { OnStartSeasonButton(); });
    GameUtility::AddOnClickListener(viewLeagueScreenButton, [] { UIManager::instance->GoToLeagueScreen(); });
    if (videoRewardEntry && topRewardEntry)
        videoRewardEntry->onNewCycle.ListenAlways([this] { topRewardEntry->Setup(true); });
    // The inner lambda copies the screen, because it runs long after this function has returned.
    // The service is told before the screen changes, as its name for the hook requires.
    auto leadTo = [](const Ref<Button>& button, UIManager::Screen screen) {
        GameUtility::AddOnClickListener(button, [=] {
            uiServices.beforeTabOpens(screen);
            UIManager::instance->ChangeScreen(screen, true);
        });
    };
    leadTo(vipRewardAvailableButton, UIManager::Screen::StoreScreen);
    leadTo(stadiumCollectionAvailableButton, UIManager::Screen::StadiumUpgradeScreen);
    GameUtility::AddOnClickListener(stadiumJobFinishedButton, &UIHomeScreenStadiumWidget::OnStadiumButton);
    GameUtility::AddOnClickListener(scoutingCompleteButton, &ScoutingScreen::TryEnterScreen);
    GameUtility::AddOnClickListener(trainingCompleteButton, &TrainingScreen::EnterFinished);
    GameUtility::AddOnClickListener(friendsButtons, [] { uiServices.openFriends(); });
    GameUtility::AddOnClickListener(deletionButton, &PersonalDataRequestDialogBox::ShowDeletionBlocker);
    GameUtility::AddOnClickListener(inviteButton, [] {
        Game::instance->freeRewardManager->RequestReferralCode(
            [] { UIManager::instance->RefreshCurrentScreen(true); });
    });
    GameUtility::AddOnClickListener(legendBundleButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<UILegendBundleDialogBox>()->Show();
    });
}

void HomeScreen::OnEnter() {
    UIScreen::OnEnter();
    // Leaves before anything is filled or any dialog is started. The session start is skipped too,
    // so its flag stays as it was and its steps are left for a later visit.
    if (Game::instance->leagueManager->IsStarSeasonOver() || EndedStarSeason::Load())
        return UIManager::instance->ChangeScreen(UIManager::Screen::StarLeagueEndSeasonScreen, false);
    Game::instance->matchMode = Game::MatchMode::Normal;
    ShowSeason();
    ShowClub();
    ShowObjectives();
    ShowFriends();
    if (matchPrizePackWidget)
        matchPrizePackWidget->Setup(Game::instance->gameStateManager->DidComeFromMatchSimulationState());
    if (matchRewardsWidget) matchRewardsWidget->Setup();
    mHasNewLikes = Game::instance->stadiumManager->CheckForStadiumLikes();
    ShowWhatWaits();
    Game::instance->tutorialManager->PerformTutorialSafetyNetCheck();
    Game::instance->stadiumManager->CheckForAutoLike(nullptr);
    // Runs before the offers below, because it asks whether a dialog is showing. A bundle opened
    // earlier could hold back the event prizes.
    OnSessionStart();
    // Offers wait until the next visit if there is urgent news, which they would cover.
    if (!Game::instance->newsManager->HasUrgentNews()) Game::instance->storeManager->PopupStoreBundles();
    CheckInjured();
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIPlayerStatusDialogBox>(
        [](UIPlayerStatusDialogBox* dialog) {
            if (dialog) dialog->Show();
        },
        true);
    App::instance->notifications->AskForPermission();
    // ShowFriends above used the data at hand; this shows the number again once fresh data has
    // arrived, unless the screen is gone by then.
    Game::instance->friendsManager->RefreshData([self = Ref(*this)] {
        if (self) self->ShowFriends();
    });
    if (SocialSignIn::Get().IsFacebookLoggedIn()) PlayfabAccountManager::GetFacebookSignInBonus();
}

void HomeScreen::OnUpdate() {
    if (!Game::IsActive()) return; // the career has ended in this frame
    UIScreen::OnUpdate();
    ShowWhatWaits();
    // The preparation widget was filled on entry, so it has to be set up again when footballers
    // recover while the screen stays open.
    BaseGameManager::GetTeam().squadManager.RecoverWhenDue([self = Ref(*this)] {
        if (self && self->matchPreparationWidget) self->matchPreparationWidget->Setup();
    });
}

// Shows at most one line, and runs every frame because what waits can change while the user looks
// on. A deletion in progress makes isQuiet false from the start, which hides all other lines and
// the pastime. Until the badges branch is completed, the lines stay hidden but don't use up the
// quiet, so the pastime can still appear.
void HomeScreen::ShowWhatWaits() {
    const Game& game = *Game::instance;
    bool mayTell = game.tutorialManager->IsBranchCompleted(TutorialManager::badgesBranch);
    bool isQuiet = PlayfabAccountManager::GetDeletion() == PlayfabAccountManager::Deletion::None;
    GameUtility::SetActive(deletionButton, !isQuiet);
    // The first line that is shown clears isQuiet, and each later call then turns its container
    // off. The order of the calls is therefore the priority: if the first and third notifications
    // apply, only the first is shown. Two notifications must not share a container, or the later
    // one would hide it again.
    auto offer = [&](const Ref<Object>& line, bool isWaiting) {
        bool isShown = mayTell && isQuiet && isWaiting;
        GameUtility::SetActive(line, isShown);
        isQuiet &= !isShown;
    };
    const auto& friends = game.friendsManager->GetLeagues();
    offer(friendsLeaguePlayNowContainer,
          std::ranges::any_of(friends, [](const auto& each) { return each && each->IsNextFixtureToday(); }));
    for (const HomeScreenNotificationData& each : notifications)
        offer(each.container, game.notificationsManager->HasNotification(each.notification));
    offer(friendsLeagueCompleteContainer,
          std::ranges::any_of(friends, [](const auto& each) { return each && each->IsFinished(); }));
    offer(stadiumLikesContainer, mHasNewLikes);
    ShowPastime(isQuiet);
}

void HomeScreen::ShowPastime(bool inIsShown) {
    constexpr double secondsToRead = 8;
    std::vector<Object*> lines;
    // Turns off a line that has nothing to show, and collects the others so that the loop at the
    // end can choose among them. It must be called for each line even when inIsShown is false, or
    // a line from an earlier frame would stay visible.
    auto add = [&](const auto& line, bool hasNews) {
        if (inIsShown && line && hasNews)
            lines.push_back(&line->GetObject());
        else
            GameUtility::SetActive(line, false);
    };
    bool isBuilding = stadiumWidget && stadiumWidget->IsBuilding();
    add(stadiumWidget, true);
    // While the stadium is being built, the post and the store give up their turns, so the
    // building work is seen more often. The invitation keeps its turn.
    add(inboxWidget, !isBuilding && Game::instance->tweetManager->HasPost());
    add(storeButton, !isBuilding && mHasFootballersOnSale);
    // New users don't know the game well enough yet to invite others.
    using Toggles = PlayFabInterfaces::FeatureToggleDesignData;
    add(inviteButton, Toggles::Instance().IsFeatureActive(Toggles::Features::FriendsSystem) &&
                          Game::instance->tutorialManager->IsBranchCompleted(TutorialManager::badgesBranch));
    // Each line gets eight seconds, counted from entry. With three lines, 20 seconds give turn 2
    // and so the third line; at 24 seconds, turn 3 brings back the first. With no lines the loop
    // doesn't run, so the remainder is never taken with a divisor of zero.
    auto turn = static_cast<size_t>((Clock::GameSeconds() - mEnterTime) / secondsToRead);
    for (size_t i = 0; i < lines.size(); i++)
        lines[i]->SetActive(i == turn % lines.size());
}

// Leaves its result in a static flag, so it needs no screen to exist. CheckInjured reads and
// clears the flag on the next visit that gets that far. The limit is inclusive: with a warning
// value of 3, a superstar at 3 counts and one at 4 doesn't.
void HomeScreen::CheckExpiredContracts() {
    const int32_t warning = PlayFabInterfaces::DesignData::Instance().superstarContractMatchesWarning;
    showExpiredContracts = std::ranges::any_of(
        BaseGameManager::GetTeam().squadManager.GetFootballers(), [=](const auto& footballer) {
            return footballer->IsSuperstar() && footballer->GetUserData()->rContract <= warning;
        });
}

void HomeScreen::CheckInjured() {
    // Clears the flag and leaves this visit to the contracts. Nothing is added to
    // mInjuredFootballers here, so the injuries still count as new at the next call.
    if (std::exchange(showExpiredContracts, false)) return;
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    SquadManager::Footballers injured = squad.GetInjuredFootballers();
    // Forget footballers who have recovered, so that a new injury is reported again.
    std::erase_if(mInjuredFootballers, [&](const auto& footballer) {
        return !ExtensionMethodsUtility::ContainsElement(injured, footballer);
    });
    bool isNews = false;
    for (const auto& footballer : injured) {
        // Only an injured starter who isn't in the list yet is news. An injured substitute isn't
        // recorded, so he still counts as new if he is in the eleven at a later check.
        if (!ExtensionMethodsUtility::ContainsElement(squad.GetStartingEleven(), footballer) ||
            ExtensionMethodsUtility::ContainsElement(mInjuredFootballers, footballer))
            continue;
        mInjuredFootballers.push_back(footballer);
        isNews = true;
    }
    if (!isNews || !Game::instance->gameStateManager->DidComeFromMatchSimulationState()) return;
    // The lambda takes a copy of the list, because the dialog may finish loading after the member
    // has changed or the screen has gone.
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIInjuredFootballerDialogBox>(
        [footballers = mInjuredFootballers](UIInjuredFootballerDialogBox* dialog) {
            if (dialog) dialog->Show(footballers);
        },
        true);
}

// Reports a match that the user left and that was finished without them. If the result arrives later, this
// screen is entered again. Matches among friends are reported on their own screen.
void HomeScreen::ShowLeftMatch() {
    using Mode = UIMissedResultsDialogBox::Mode;
    const auto& left = Game::instance->reconnectionManager->genResult;
    if (!left || left->competition == CompetitionsDatabase::Competition::FriendsCompetition) return;
    Mode mode = left->competition == careerLeague ? Mode::CareerLeague : Mode::Competitions;
    // The mode is worked out now and captured by value, since the stored result may have changed
    // by the time the dialog has loaded.
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIMissedResultsDialogBox>(
        [mode](UIMissedResultsDialogBox*) { UIMissedResultsDialogBox::TryShow(mode); }, true);
}

void HomeScreen::OnSessionStart() {
    ShowLeftMatch();
    // A dialog that is already open holds back the event prizes, but neither the gift nor the
    // urgent news.
    bool isFree = !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(true);
    // The exchange reads the flag and sets it in one step. On later visits HasNextGift must agree
    // before ShowDailyGift is called, so the gift dialog isn't set up on every visit.
    bool isFirst = !std::exchange(Game::instance->hasDoneSessionStart, true);
    if ((isFirst || HasNextGift()) && ShowDailyGift()) return; // its continue button enters this screen again
    if (isFree) UIEventClaimPrizesDialogBox::ShowIfNeeded();   // an event may have ended meanwhile
    if (isFirst) UINewsDialogBox::ShowUrgent();
}

void HomeScreen::ShowSeason() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    // Without league data the season's part of the screen stays as it is. The helpers called below
    // rely on this test and use the data without their own.
    if (!season || !season->leagueData) return;
    Due due = GetDue(*manager.GetLeagueData());
    const auto* league = manager.GetCurrentLeagueDatabaseEntry();
    // A league without a database entry is treated as a regular one.
    bool isStar = league && league->isSuperStarLeague, isPlayOff = manager.IsInPlayoffs();
    // Before a match, the play-off and star flags pick one of four cases: a play-off in the star
    // league shows playStarLeaguePlayoffContainer and hides the other three. If something else is
    // due, all four are hidden and one of the containers further down is shown. The reviews make
    // no difference between the leagues, but the start of a season does.
    bool isMatch = due == Due::Match;
    GameUtility::SetActive(currentFixture, isMatch);
    GameUtility::SetActive(regularLeagueContainers, isMatch && !isPlayOff && !isStar);
    GameUtility::SetActive(endLeagueContainer, isMatch && !isPlayOff && isStar);
    GameUtility::SetActive(playLeaguePlayoffContainer, isMatch && isPlayOff && !isStar);
    GameUtility::SetActive(playStarLeaguePlayoffContainer, isMatch && isPlayOff && isStar);
    GameUtility::ForEach(leagueRewardsWidget,
                         [](UILeagueMatchRewardWidget& track) { track.Setup(true, false); });
    GameUtility::SetActive(leagueReviewContainer, due == Due::LeagueReview);
    GameUtility::SetActive(seasonEndReviewContainer, due == Due::SeasonEndReview);
    GameUtility::SetActive(startSeasonContainer, due == Due::SeasonStart && !isStar);
    GameUtility::SetActive(startStarSeasonContainer, due == Due::SeasonStart && isStar);

    // The table, the next match and the last result all use this one calculation, so their places
    // agree.
    Standings standings = season->leagueData->BuildStandingsData({}, GetUser());
    ShowTable(standings);
    const MatchData* playOff = manager.GetNextPlayOffMatchData();
    // A play-off match goes first. Without one the career match can be dereferenced, because
    // GetDue returns Match only if at least one of the two exists.
    if (isMatch) ShowNextMatch(playOff ? *playOff : *manager.GetNextCareerMatchData(), standings);
    ShowPreviousMatch(standings);
}

void HomeScreen::ShowTable(const Standings& inStandings) {
    auto user = std::ranges::find(inStandings, GetUser(), &LeagueStandingsEntry::playfabID);
    auto rows = std::ssize(leagueTeamEntries);
    // With fewer clubs than rows, the upper limit of the clamp below would be negative and the
    // loop would read past the standings.
    if (user == inStandings.end() || std::ssize(inStandings) < rows) return;
    // Starts one place above the user, so that he is in the middle, and shifts the window at both
    // ends of the table. With three rows and ten clubs, index 5 starts at 4; index 0 would start
    // at -1 and is raised to 0; index 9 would start at 8 and is lowered to 7. The arithmetic is
    // signed because of that -1.
    auto start =
        std::clamp<std::ptrdiff_t>(user - inStandings.begin() - 1, 0, std::ssize(inStandings) - rows);
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    for (std::ptrdiff_t i = 0; i < rows; i++)
        leagueTeamEntries[static_cast<size_t>(i)]->Setup(inStandings[static_cast<size_t>(start + i)],
                                                         static_cast<int32_t>(start + i), league);
}

void HomeScreen::ShowNextMatch(const MatchData& inMatch, const Standings& inStandings) {
    GameUtility::ForEach(currentFixture,
                         [&](UIFixtureEntry& entry) { entry.Setup(&inMatch, inStandings, careerLeague); });
    const LeagueManager& manager = *Game::instance->leagueManager;
    int32_t rounds = manager.GetCareerLeagueData()->leagueData->GetMatchCountPerTeam();
    // A play-off round has its own text; a matchday is also told the number of rounds in the
    // season.
    GameUtility::SetTextOptional(fixtureRoundLabel, manager.IsInPlayoffs()
                                                        ? GetPlayOffText(inMatch.r)
                                                        : GetMatchdayText(inMatch.r, rounds));
    GameUtility::SetTextOptional(fixturePlaceLabel, GetGroundText(careerLeague, inMatch.x == GetUser()));
    // The first widget takes one club of the match and the second the other. If a club isn't in
    // the standings, its widget keeps what it showed before.
    for (size_t i = 0; i < fixtureForm.size(); i++) {
        auto club =
            std::ranges::find(inStandings, i == 0 ? inMatch.x : inMatch.y, &LeagueStandingsEntry::playfabID);
        if (club != inStandings.end()) fixtureForm[i]->Setup(club->resultsList);
    }
}

void HomeScreen::ShowPreviousMatch(const Standings& inStandings) {
    if (!previousFixture) return;
    const CareerLeagueData& season = *Game::instance->leagueManager->GetCareerLeagueData();
    const MatchData* match = season.GetPreviousMatch(GetUser());
    // Before the first result there is no match, and the entry is hidden. Setup is still called
    // with the null pointer, so it has to accept one.
    GameUtility::SetActive(previousFixture, match != nullptr);
    previousFixture->Setup(match, inStandings, careerLeague);
}

void HomeScreen::ShowClub() {
    Team& team = BaseGameManager::GetTeam();
    // The index is the statistic. An empty slot is skipped but keeps its number, so with slot 1
    // empty, slot 2 still shows statistic 2.
    for (size_t i = 0; i < teamStatisticsWidgets.size(); i++)
        if (teamStatisticsWidgets[i])
            teamStatisticsWidgets[i]->Setup(team, static_cast<TeamStatisticsHelper::Statistic>(i));
    teamData->Setup(team);
}

void HomeScreen::ShowObjectives() {
    if (packsWidget) packsWidget->Setup();
    if (prizeShotWidget) prizeShotWidget->Setup();
    if (sponsorWidget) sponsorWidget->Setup();
    using Switches = PlayFabInterfaces::FeatureToggleDesignData;
    bool hasCups = Switches::Instance().IsFeatureActive(Switches::Features::OnlineCompetitions);
    GameUtility::SetActive(competitionFeaturesContainers, hasCups);
    if (competitionButton && hasCups) competitionButton->Setup();
    if (eventsWidget) eventsWidget->Setup();
    if (stadiumWidget) stadiumWidget->Setup();
    // The result is kept for ShowPastime, which gives the store a turn only if this is true.
    // Without a store button it is false.
    mHasFootballersOnSale = storeButton && storeButton->Setup();
    // Restarts the turns of ShowPastime, so that each visit begins with the first line.
    mEnterTime = Clock::GameSeconds();
    if (matchPreparationWidget) matchPreparationWidget->Setup();
    if (videoRewardEntry) videoRewardEntry->Setup(false);
    if (topRewardEntry) topRewardEntry->Setup(true);
    GameUtility::SetActive(legendBundleButton, Game::instance->legendsManager->IsBundleActive());
    Game::instance->legendsManager->SetBundleTimer(legendBundleTimerLabel);
    // Anything added below this return would be skipped on a layout without the legends widget.
    if (!legendsWidget) return;
    legendsWidget->Setup();
    // The widget is set up at once from the data at hand and again after the refresh. The callback
    // holds the widget and not the screen, and tests it because it may be gone by then.
    LegendsScreen::RefreshData([widget = legendsWidget] {
        if (widget) widget->Setup();
    });
}

// The number is shown on the friends button in the top bar.
void HomeScreen::ShowFriends() {
    UIManager::instance->navigation->topBar->ShowOnlineFriends(
        Game::instance->friendsManager->GetAmountOfOnlineFriends());
}

void HomeScreen::OnLeagueReviewButton() {
    UIManager::instance->ChangeScreen(UIManager::Screen::MidandPostSeasonScreen, true);
}

void HomeScreen::OnPlayLeagueMatchButton() {
    // Set before the branch, so that play-offs are also played as matches of the career league.
    App::instance->networkManager->SetMatchType(MatchType::CareerLeagueMatch);
    if (Game::instance->leagueManager->IsInPlayoffs())
        return UIManager::instance->ChangeScreen(UIManager::Screen::PlayoffsScreen, true);
    UIManager::instance->ChangeScreen<FixtureScreen>(
        true, [](FixtureScreen& screen) { screen.SetupCompetition(careerLeague); });
}

void HomeScreen::OnStartSeasonButton() {
    // The league screen is requested first, so that the welcome belongs to it and not to the
    // screen being left.
    UIManager::instance->GoToLeagueScreen();
    UIWelcomeToLeagueDialogBox::Show(true);
}
