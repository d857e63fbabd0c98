/*
 * Prepares the user's next match in a league or cup: the round, the opponent's scouting and kits,
 * squad problems, and the continue button that starts it. ShowMatch rebuilds the view on entering,
 * from MatchFlow's callback and after the squad recovers. It runs ShowLeagueRound or ShowCupRound,
 * which set mRound, have ShowRound store mHomeID and have SetupScouting store mOpponentID. The
 * opponent's team arrives later in mTeam; only then can the kits be shown and the scouting button
 * be used.
 */
#include "ui/competitions/FixtureScreen.h"

#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/FinancesManager.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "ui/club/UISquadIssueEntry.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/MatchFlow.h"
#include "ui/competitions/UICompetitionPrizeEntry.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/UILeagueMatchRewardWidget.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/economy/MatchTicketsDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"
#include "ui/match/ScoutReportScreen.h"
#include "ui/transfers/SuperstarsContractScreen.h"

COMPONENT_TYPE(FixtureScreen)

using GameUtility::SetActive;

bool FixtureScreen::IsLeague() const {
    return mCompetition == Competition::CareerLeague || mCompetition == Competition::StarLeague;
}

// Decides the price on the button, the ticket display and the check in OnContinueButton, so that
// these three agree. Cups don't cost a ticket.
bool FixtureScreen::CostsTicket() const {
    using PlayFabInterfaces::FeatureToggleDesignData;
    return IsLeague() && FeatureToggleDesignData::Instance().IsFeatureActive(
                             FeatureToggleDesignData::Features::MatchTickets);
}

void FixtureScreen::OnEnter() {
    UIScreen::OnEnter();
    mCompetition.MakeCurrent();
    UIMissedResultsDialogBox::TryShow(UIMissedResultsDialogBox::Mode::CareerLeague);
    ShowMatch();
}

// Other screens use the same continue button.
void FixtureScreen::OnExit() {
    UIScreen::OnExit();
    // ShowSquadIssues may have disabled it because of an injury.
    UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(true);
}

// The opponent may leave, and be replaced by a bot.
void FixtureScreen::OnUpdate() {
    UIScreen::OnUpdate();
    MatchFlow::Follow(mCompetition, *this, [this] { ShowMatch(); });
    RecoverSquad();
}

// Footballers whose injury has healed in the meantime may play.
void FixtureScreen::RecoverSquad() {
    BaseGameManager::GetTeam().squadManager.RecoverWhenDue([self = Ref(*this)] {
        // Recovery may finish after the screen has closed or while another is in front; the bottom
        // bar then belongs to that other screen and must not be changed from here.
        if (!self || UIManager::instance->CurrentScreen() != self.Find()) return;
        self->RefreshNotificationWidgets(); // such as UIMatchPreparationWidget
        self->ShowMatch();
    });
}

void FixtureScreen::ShowMatch() {
    SetActive(leagueContainers, IsLeague());
    SetActive(competitionsContainers, !IsLeague());
    if (competitionsData) competitionsData->Setup(mCompetition);
    if (IsLeague())
        ShowLeagueRound();
    else
        ShowCupRound();
    constexpr int32_t playLiveText = 10001392, playText = 10001420;
    // Reads mOpponentID, which SetupScouting stores while the round is shown, so this can't move
    // above the branch.
    bool isLive =
        NetworkManager::IsPlayedLive(NetworkManager::GetNetworkMatchType(mCompetition), mOpponentID);
    UIBottomBar& bar = *UIManager::instance->navigation->bottomBar;
    // The 1 after the sprite is the price in tickets, the same number OnContinueButton asks for.
    bar.SetContinueButtonLabel(Localisation::Localise(isLive ? playLiveText : playText) +
                                   (CostsTicket() ? " <sprite=15>1" : ""),
                               false);
    bar.SetContinueButtonLiveMode(App::instance->networkManager->IsPlayingOnlineMatch());
    SetActive(liveMatchContainer, isLive);
    // Comes after the containers and the prize have been switched on, because it hides them again
    // when there is a problem to show.
    ShowSquadIssues();
    SetActive(matchTicketContainer, CostsTicket());
    if (matchTicketContainer && CostsTicket()) matchTicketContainer->OnEnter();
}

void FixtureScreen::ShowLeagueRound() {
    // Clears a prize that a cup final may have left in the grid.
    ShowPrize(false);
    if (leagueMatchRewardWidget) leagueMatchRewardWidget->Setup(false, false);
    const LeagueManager& manager = *Game::instance->leagueManager;
    const CareerLeagueData* season = manager.GetCareerLeagueData();
    const std::string& user = BaseGameManager::GetTeam().GetPlayfabID();
    if (!season || !season->leagueData) return;
    Standings standings = season->leagueData->BuildStandingsData({}, user);
    // Play-off matches go before the regular matchdays: the next career match is looked up only if
    // there is no play-off to play.
    if (const MatchData* next = manager.GetNextPlayOffMatchData()) {
        GameUtility::SetTextOptional(fixtureRoundLabel, GetPlayOffText(next->r));
        // Play-off rounds are numbered on from the regular season. With 14 matches per team, a
        // play-off with r = 1 gets round 15, so a scouting report for matchday 1 against the same
        // club isn't taken for it.
        mRound = season->leagueData->GetMatchCountPerTeam() + next->r;
        // Passes only the user's own match, which ShowRound leaves out of the list, so the
        // container for other fixtures is hidden.
        ShowRound(*next, {*next}, standings);
        SetupScouting(next->GetOpponentID(user), season->scoutingData.get(), 0);
    } else if (const MatchData* next = manager.GetNextCareerMatchData()) {
        GameUtility::SetTextOptional(fixtureRoundLabel,
                                     GetMatchdayText(next->r, season->leagueData->GetMatchCountPerTeam()));
        mRound = next->r;
        ShowRound(*next, season->leagueData->GetFixtureMatches(next->r), standings);
        SetupScouting(next->GetOpponentID(user), season->scoutingData.get(), 0);
    }
}

void FixtureScreen::ShowCupRound() {
    auto record = Game::instance->leagueManager->GetCompetition(mCompetition);
    const MatchData* next = record ? record->GetNextPlayerMatchData() : nullptr;
    // Without a record or a next match, the round, prize and scouting parts stay as they were.
    if (!next) return;
    GameUtility::SetTextOptional(fixtureRoundLabel, GetRoundText(*record, next->r));
    mRound = next->r;
    // Must come before ShowPrize, whose condition counts the rows filled here. The user's match
    // isn't among them: a round of two matches leaves one row, a final leaves none.
    ShowRound(*next, record->GetAllMatchesForRound(*next), {});
    // A round with a single match is a final, except in a league of two clubs.
    ShowPrize(fixturesGrid->NextIndex() == 0 && !FindFriendsLeague(*record));
    // The start time goes along, so that a report from an earlier run of the same cup isn't taken
    // for this one; leagues pass 0.
    SetupScouting(next->GetOpponentID(record->playerID), record->scoutingData.get(), record->startTimeUTC);
}

void FixtureScreen::ShowRound(const MatchData& inOwn, const std::vector<MatchData>& inMatches,
                              const Standings& inStandings) {
    playerMatchFixture->Setup(&inOwn, inStandings, mCompetition);
    // Kept for ShowKits, which runs later, when the opponent's team has arrived.
    mHomeID = inOwn.x;
    fixturesGrid->HideAllEntries();
    for (const MatchData& match : inMatches)
        if (match.x != inOwn.x || match.y != inOwn.y)
            fixturesGrid->GetOrCreateNextItem<UIFixtureEntry>()->Setup(&match, inStandings, mCompetition);
    SetActive(fixturesContainer, fixturesGrid->NextIndex() > 0);
}

void FixtureScreen::ShowPrize(bool inIsFinal) {
    constexpr auto champion = CompetitionsDatabase::Classification::Champion;
    const auto* cup =
        Databases::Get().competitionsDatabase->GetCompetitionEntry(Number<Competition>(mCompetition));
    prizeGrid->HideAllEntries();
    // Unless this is a final of a competition with an entry in the database, the grid stays empty
    // and the prize containers are hidden below.
    if (inIsFinal && cup)
        for (const auto& item : cup->GetReward(champion).GetSortedData())
            prizeGrid->GetOrCreateNextItem<UICompetitionsRewardsEntry>()->Setup(item.itemType,
                                                                                item.itemString);
    SetActive(prizeContainers, prizeGrid->NextIndex() > 0);
    GameUtility::SetTextOptional(prizeLabel, GetClassificationText(champion, 0));
}

// The button waits for the opponent's team.
void FixtureScreen::SetupScouting(const std::string& inOpponentID, const ScoutingData* inReport,
                                  int64_t inStartTimeUTC) {
    constexpr int32_t scoutText = 10001421;
    // A report counts only if opponent, round and start time fit; one about the same club from
    // another round has to be obtained again.
    bool isScouted = inReport && inReport->IsAbout(inOpponentID, mRound, inStartTimeUTC);
    SetActive(scoutingAvailableContainers, !isScouted);
    SetActive(scoutingDoneContainers, isScouted);
    std::string label = Localisation::Localise(scoutText);
    // An existing report opens directly. Otherwise there are two ways to get one: the first
    // callback pays with money, the second watches an ad.
    if (isScouted)
        scoutOpponent->Setup(label, {}, [this] { LoadScoutReportScreen(); });
    else
        scoutOpponent->Setup(
            label, {.money = PlayFabInterfaces::DesignData::Instance().scoutingOpponentCost},
            [this] { OnScoutOpponentButton(false); }, [this] { OnScoutOpponentButton(true); });
    SetActive(scoutOpponent->priceContainer, !isScouted); // the tick beside it says enough
    scoutOpponent->SetInteractable(false);
    // Drops the previous opponent's team, so that it can't be scouted or shown while the new one
    // is loading. mOpponentID must be set before the request, because the callback compares
    // against it.
    mTeam = nullptr;
    mOpponentID = inOpponentID;
    if (inOpponentID.empty()) return; // not drawn yet
    App::instance->teamCacheManager->RequestTeam(inOpponentID, [self = Ref(*this), inOpponentID](Team&) {
        // Answers can come late. If A was requested and the next match is now against B,
        // mOpponentID is B and the answer for A is ignored.
        if (!self || self->mOpponentID != inOpponentID) return;
        // The callback gives only a reference; the pointer from the cache can be stored and handed
        // on to the scout report.
        self->mTeam = App::instance->teamCacheManager->GetCachedTeam(inOpponentID);
        self->scoutOpponent->SetInteractable(true);
        self->ShowKits();
    });
}

// Shows the kits that both clubs will wear: the guests change theirs if it looks like the hosts'.
void FixtureScreen::ShowKits() {
    Team& user = BaseGameManager::GetTeam();
    std::array<Team*, 2> teams{&user, mTeam.get()};
    // The hosts must come first, for CalculateHomeTeam and for the order of teamData. The user
    // starts in front and changes places only if the opponent's ID is mHomeID.
    if (mOpponentID == mHomeID) std::swap(teams[0], teams[1]);
    // Has to run before the loop, which draws both teams as this call leaves them.
    MatchManager::CalculateHomeTeam(*teams[0], *teams[1]);
    for (size_t i = 0; i < teams.size(); i++)
        playerMatchFixture->teamData.at(i)->Setup(*teams[i]);
    // Only after the loop, or a visiting user's kit would be drawn as the home one.
    user.SetIsHomeTeam(true); // in its own colours on all other screens
}

void FixtureScreen::OnScoutOpponentButton(bool inWatchAd) {
    // Nothing can be scouted until the opponent's team has arrived.
    if (!mTeam) return;
    mCompetition.MakeCurrent();
    auto show = [self = Ref(*this)] {
        if (self) self->LoadScoutReportScreen();
    };
    // Sends the same mRound that SetupScouting compares with, so the finished report is recognised
    // when the match is shown again.
    Game::instance->leagueManager->ScoutOpponentTeam(mCompetition, mTeam->GetPlayfabID(), mRound, show,
                                                     inWatchAd);
}

void FixtureScreen::LoadScoutReportScreen() {
    // Copies the pointer, so the new screen doesn't depend on this one keeping mTeam.
    UIManager::instance->ChangeScreen<ScoutReportScreen>(
        true, [team = mTeam](ScoutReportScreen& screen) { screen.SetTeam(team); });
}

void FixtureScreen::ShowSquadIssues() {
    using enum SquadManager::SquadIssueType;
    auto issues = BaseGameManager::GetTeam().squadManager.GetSquadIssues();
    auto has = [&](SquadManager::SquadIssueType type) {
        return std::ranges::any_of(issues, [&](const auto& issue) { return issue.second == type; });
    };
    auto show = [&](GridList& list, SquadManager::SquadIssueType type) {
        list.HideAllEntries();
        for (auto& [footballer, issue] : issues) {
            if (issue != type) continue;
            auto* row = list.GetOrCreateNextItem<UISquadIssueEntry>();
            row->Setup(footballer, issue);
            row->GetObject().SetActive(true);
        }
    };
    // Injuries come first: ending contracts get their box only if nobody is injured. With one of
    // each, only the injury box is shown.
    bool isAnyInjured = has(Injured), isAnyContractEnding = !isAnyInjured && has(ContractEnding);
    // Only an injury blocks the match; ending contracts and footballers out of position don't
    // disable the button.
    UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(!isAnyInjured);
    SetActive(injuredContainer, isAnyInjured);
    SetActive(contractEndingContainer, isAnyContractEnding);
    SetActive(outOfPositionContainer, has(OutOfPosition));
    // Both lists are filled even if their container is hidden, which also clears rows from an
    // earlier call.
    show(*injuredList, Injured);
    show(*contractEndingList, ContractEnding);
    // Footballers out of position aren't reason enough to hide the round; their box appears beside
    // it.
    if (!isAnyInjured && !isAnyContractEnding) return;
    for (const auto* containers : {&leagueContainers, &competitionsContainers, &prizeContainers})
        SetActive(*containers, false);
}

UIManager::NavigationResult FixtureScreen::OnContinueButton() {
    // Only checks that there is a ticket; none is taken here.
    if (CostsTicket() && Game::instance->financesManager->matchTickets < 1) {
        UIManager::instance->dialogBoxManager->GetDialog<MatchTicketsDialogBox>()->Show();
        return UIManager::NavigationResult::HandledByScreen;
    }
    // The callback holds a copy of the competition and not the screen, so it can run after this
    // one has gone.
    SuperstarsContractScreen::BeforeMatch([competition = mCompetition] {
        NetworkManager& network = *App::instance->networkManager;
        competition.MakeCurrent(); // an invitation to another match, which wasn't played, may have changed it
        // The match type must be set before OnFrontendContinue, which takes over from here; that
        // is why the default navigation isn't used.
        network.SetMatchType(NetworkManager::GetNetworkMatchType(competition));
        network.OnFrontendContinue();
    });
    return UIManager::NavigationResult::HandledByScreen;
}
