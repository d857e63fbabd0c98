#include "ui/competitions/LeagueFixturesScreen.h"

#include "app/UILayout.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureList.h"

COMPONENT_TYPE(LeagueFixturesScreen)

void LeagueFixturesScreen::OnEnter() {
    UIScreen::OnEnter();
    competitionsData->Setup(CompetitionsDatabase::Competition::CareerLeague);
    fixtures->Setup();
    Rectangle::LayOutAll();
    int32_t last = fixtures->ShownCount() - 1;
    GameUtility::CenterScrollOnEntry(*scroll, std::min(fixtures->NextIndex(), last), fixtures->ShownCount(),
                                     GameUtility::Direction::Vertical);
}
