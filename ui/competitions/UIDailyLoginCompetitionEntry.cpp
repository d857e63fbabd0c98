#include "ui/competitions/UIDailyLoginCompetitionEntry.h"

#include "app/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "platform/ui/Label.h"
#include "ui/competitions/UICompetitionsData.h"

COMPONENT_TYPE(UIDailyLoginCompetitionEntry)

void UIDailyLoginCompetitionEntry::Setup() {
    competitionsData->Setup(entryCompetition);
    entryCompetition == Competition::CareerLeague ? SetupLeague() : SetupCup();
}

// A match of it can be played every day.
void UIDailyLoginCompetitionEntry::SetupLeague() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    if (const MatchData* playOff = manager.GetNextPlayOffMatchData())
        return Show(Waits::Match, GetPlayOffText(playOff->r));
    const MatchData* next = manager.GetNextCareerMatchData();
    if (!next) return Show(Waits::Nothing, "");
    Show(Waits::Match,
         GetMatchdayText(next->r, manager.GetCareerLeagueData()->leagueData->GetMatchCountPerTeam()));
}

void UIDailyLoginCompetitionEntry::SetupCup() {
    const LeagueManager& manager = *Game::instance->leagueManager;
    auto cup = manager.GetCompetition(entryCompetition);
    bool takesPart = cup && cup->IsSetup() && manager.IsInCompetition(entryCompetition);
    if (!takesPart) return Show(Waits::Nothing, "");
    const MatchData* next = cup->GetNextPlayerMatchData();
    const MatchData* missed = cup->GetUnseenMatchResults().match;
    if (missed) return Show(Waits::Result, GetRoundText(*cup, *missed));
    if (!next || !cup->IsNextFixtureToday()) return Show(Waits::Nothing, "");
    Show(Waits::Match, GetRoundText(*cup, *next));
}

void UIDailyLoginCompetitionEntry::Show(Waits inWaits, const std::string& inRound) {
    GetObject().SetActive(inWaits != Waits::Nothing);
    availableContainer->SetActive(inWaits == Waits::Match);
    resultsContainer->SetActive(inWaits == Waits::Result);
    roundLabel->SetText(inRound);
}
