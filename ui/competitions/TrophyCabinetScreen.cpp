/*
 * Shows one chosen trophy large, with its name and number of wins, above the tiles. SetupLeague
 * takes the choice and stores it in mScrollTarget, which ShowWins and OnViewButton read later. For
 * the career leagues below the top one it also shows a row of tabs, and from then on ShowLeague
 * fills the page whenever a tab is switched on. The position of a tab is the ID of its league
 * throughout.
 */
#include "ui/competitions/TrophyCabinetScreen.h"

#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/OnlineCups.h"
#include "data/Databases.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/competitions/UITrophyEntry.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(TrophyCabinetScreen)

using enum CompetitionsDatabase::Competition;

void TrophyCabinetScreen::OnStart() {
    UIScreen::OnStart();
    viewNowButton->onClick.ListenAlways([this] { OnViewButton(); });
    for (size_t i = 0; i < leagueToggles.size(); i++)
        leagueToggles[i]->onChange.ListenAlways([this, id = static_cast<int32_t>(i)](bool isOn) {
            // The tab that is switched off reports a change too, which is ignored.
            if (isOn) ShowLeague(id);
        });
}

void TrophyCabinetScreen::OnEnter() {
    UIScreen::OnEnter();
    for (const auto& trophy : trophies) {
        trophy->Setup(BaseGameManager::GetTeam());
        trophy->GetObject().SetActive(IsOpen(trophy->competition));
    }
    // The wins are read after the loop above has set up the tiles for the present team.
    if (!trophies.empty())
        SetupLeague(trophies[0]->competition, trophies[0]->isTopLeague, trophies[0]->GetWins());
}

void TrophyCabinetScreen::OnExit() {
    trophyController->OnExit();
    UIScreen::OnExit();
}

void TrophyCabinetScreen::SetupLeague(Competition inCompetition, bool isTopLeague, int32_t inWins) {
    // Has to be set before ShowWins, which uses it to choose between its containers.
    mScrollTarget = inCompetition;
    bool isLeague = inCompetition == CareerLeague;
    // Two tiles may stand for CareerLeague, one of them for the top league, so both values are
    // compared. The toggles are set silently so that their listeners don't react.
    for (const auto& trophy : trophies)
        if (trophy->toggle)
            trophy->toggle->SetValueSilently(trophy->competition == inCompetition &&
                                             trophy->isTopLeague == isTopLeague);
    competitionsData->Setup(inCompetition);
    // The trophies of all events count together, so this isn't the name of the current event.
    if (inCompetition == TournamentEvent)
        GameUtility::SetName(
            competitionsData->nameLabels,
            Databases::Get().competitionsDatabase->GetCompetitionEntry(inCompetition)->GetName());
    bool showsLeagues = isLeague && !isTopLeague;
    GameUtility::SetActive(leagueTogglesContainer, showsLeagues);
    GameUtility::SetActive(headingContainer, !showsLeagues);
    GameUtility::SetActive(viewNowButtonContainer, !isLeague && inCompetition != TournamentEvent);
    // For leagues on tabs this is provisional: ShowLeague replaces it with the wins of the chosen
    // tab.
    ShowWins(inWins);
    if (!isLeague) return trophyController->Setup(inCompetition);
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    if (isTopLeague) {
        competitionsData->Setup(leagues.GetTopBasicLeague());
        return trophyController->Setup(CareerLeague, false, leagues.GetTopBasicLeague().ID);
    }
    // The tabs get their trophies here, and ShowLeague reads the wins from them.
    RefreshToggles();
    const auto* current = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    int32_t id = current ? current->ID : 0;
    // The top basic league is shown through isTopLeague instead, and a high star league may have
    // no tab. With 30 tabs, an ID of 30 or more falls back to the league below the top one.
    if (id == leagues.GetTopBasicLeague().ID || id >= std::ssize(leagueToggles))
        id = leagues.GetPenultimateBasicLeague().ID;
    Toggle& tab = *leagueToggles.at(static_cast<size_t>(id));
    tab.SetValue(true);
    // Called directly as well, so that the page is filled even if the tab was already on.
    ShowLeague(id);
    ScrollTo(tab);
}

// The first of the tabs lies at one end, the last at the other.
void TrophyCabinetScreen::ScrollTo(const Toggle& inTab) const {
    // RefreshToggles may just have shown or hidden tabs, so the corners are right only after a new
    // layout.
    Rectangle::Of(*leagueTogglesContainer).LayOut();
    auto tab = Rectangle::Of(inTab.GetObject()).Corners(), all = leagueScroll->Content().Corners();
    // The way is the width of the content less that of the tab. With content from 0 to 1000 and a
    // tab from 400 to 600 it is 800, which gives the position 0.5. If one tab fills the content,
    // there is nothing to divide by.
    float way = (all[2].x - all[0].x) - (tab[2].x - tab[0].x);
    if (way > 0) leagueScroll->SetPosition({(tab[0].x - all[0].x) / way, 1});
}

// There are many star leagues: each only gets a tab once the user is in it or has won it.
void TrophyCabinetScreen::RefreshToggles() {
    const auto* current = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    for (size_t i = 0; i < leagueToggles.size(); i++) {
        const auto* league = Databases::Get().leaguesDatabase->GetLeague(static_cast<int32_t>(i));
        Object& tab = leagueToggles[i]->GetObject();
        auto& trophy = tab.Get<UITrophyEntry>();
        // The trophy is set up even if the tab ends up hidden, because its wins help to decide
        // that.
        if (league) trophy.SetupLeagueTierTrophy(league->ID, BaseGameManager::GetTeam());
        tab.SetActive(league && (!league->isSuperStarLeague || league == current || trophy.GetWins() > 0));
    }
}

void TrophyCabinetScreen::ShowLeague(int32_t inLeagueID) {
    if (const auto* league = Databases::Get().leaguesDatabase->GetLeague(inLeagueID))
        competitionsData->Setup(*league);
    trophyController->Setup(CareerLeague, false, inLeagueID);
    // The ID must be that of an existing tab, or at() throws.
    ShowWins(leagueToggles.at(static_cast<size_t>(inLeagueID))->GetObject().Get<UITrophyEntry>().GetWins());
}

void TrophyCabinetScreen::ShowWins(int32_t inWins) {
    constexpr int32_t wonText = 10011032;
    winLabel->SetText(Localisation::Localise(wonText, {.intValue1 = inWins}));
    GameUtility::SetActive(wonContainers, inWins > 0);
    // Users who don't know the cups yet aren't told that they have won none.
    bool knowsCups = Game::instance->tutorialManager->IsPastTutorialStep(TutorialManager::cupTutorialStep,
                                                                         TutorialManager::mainTutorialFlow);
    // Before the cup step of the tutorial, a cup without wins shows neither set of containers.
    // Career leagues show the locked ones regardless.
    GameUtility::SetActive(lockedContainers, inWins <= 0 && (mScrollTarget == CareerLeague || knowsCups));
}

// Missed results come first. Their dialog leads to the same screen.
void TrophyCabinetScreen::OnViewButton() const {
    if (UIMissedResultsDialogBox::TryShow(UIMissedResultsDialogBox::Mode::Competitions)) return;
    // The target is copied into the callback, which doesn't need this screen any more.
    UIManager::instance->ChangeScreen<CompetitionScreen>(
        true, nullptr, [kind = mScrollTarget](CompetitionScreen& hub) { hub.ScrollToCompetition(kind); });
}
