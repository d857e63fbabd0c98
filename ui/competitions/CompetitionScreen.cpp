#include "ui/competitions/CompetitionScreen.h"

#include "app/UISetters.h"
#include "ui/competitions/UIFixtureList.h"
#include "ui/competitions/UILeagueStandingsWIdget.h"

COMPONENT_TYPE(CompetitionScreen)

void CompetitionScreen::OnEnter() {
    UIScreen::OnEnter();
    leagueStandingsWidget->Setup();
    nextFixtures->Setup();
    GameUtility::SetActive(nextFixturesContainer, nextFixtures->ShownCount() > 0);
}
