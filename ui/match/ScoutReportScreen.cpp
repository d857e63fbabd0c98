/*
 * Shows the team that SetTeam has handed over; without one OnEnter sets nothing up, and OnExit
 * drops the team so that the next visit needs a new one.
 */
#include "ui/match/ScoutReportScreen.h"

#include "club/Team.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/match/UIMatchScreenFootballerEntry.h"

COMPONENT_TYPE(ScoutReportScreen)

void ScoutReportScreen::OnEnter() {
    UIScreen::OnEnter();
    if (!mTeam) return;
    teamData->Setup(*mTeam);
    UIMatchScreenFootballerEntry::ShowEleven(*mTeam, pitchPositionsWidget, footballerRectTransforms,
                                             footballerEntries);
}

void ScoutReportScreen::OnExit() {
    UIScreen::OnExit();
    mTeam = nullptr;
}
