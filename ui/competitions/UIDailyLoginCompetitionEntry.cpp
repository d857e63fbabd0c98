/*
 * Decides whether a competition gets a row at login, and whether that row offers a match or a
 * result the user hasn't seen yet. Setup takes the league path or the cup path, and both end in
 * Show, which sets visibility and round text together, so no state of an earlier call stays
 * behind.
 */
#include "ui/competitions/UIDailyLoginCompetitionEntry.h"

#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "platform/ui/Label.h"
#include "ui/competitions/UICompetitionsData.h"

COMPONENT_TYPE(UIDailyLoginCompetitionEntry)

void UIDailyLoginCompetitionEntry::Setup() {
    competitionsData->Setup(entryCompetition);
    if (entryCompetition == Competition::CareerLeague)
        SetupLeague();
    else
        SetupCup();
}

// League matches can be played on any day.
void UIDailyLoginCompetitionEntry::SetupLeague() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    // A play-off goes before a normal matchday. With neither of them the row is hidden.
    if (const MatchData* playOff = manager.GetNextPlayOffMatchData())
        return Show(true, false, GetPlayOffText(playOff->r));
    const MatchData* next = manager.GetNextCareerMatchData();
    if (!next) return Show(false, false, "");
    Show(true, false,
         GetMatchdayText(next->r, manager.GetCareerLeagueData()->leagueData->GetMatchCountPerTeam()));
}

void UIDailyLoginCompetitionEntry::SetupCup() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    auto cup = manager.GetCompetition(entryCompetition);
    bool takesPart = cup && cup->IsSetup() && manager.IsInCompetition(entryCompetition);
    if (!takesPart) return Show(false, false, "");
    const MatchData* next = cup->GetNextPlayerMatchData();
    const MatchData* missed = cup->GetUnseenMatchResults().match;
    // An unseen result goes before the next match. With an unseen semi-final and the final today,
    // the row names the semi-final and shows the results side. A next match on a later day doesn't
    // bring up the row by itself.
    const MatchData* shown = missed ? missed : next;
    Show(next && cup->IsNextFixtureToday(), missed != nullptr, shown ? GetRoundText(*cup, *shown) : "");
}

void UIDailyLoginCompetitionEntry::Show(bool inHasMatch, bool inHasResults, const std::string& inRound) {
    GetObject().SetActive(inHasMatch || inHasResults);
    availableContainer->SetActive(!inHasResults);
    resultsContainer->SetActive(inHasResults);
    roundLabel->SetText(inRound);
}
