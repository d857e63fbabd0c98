#include "ui/competitions/CompetitionScreen.h"

#include "data/FeatureToggleDesignData.h"
#include "platform/ui/PageCarousel.h"
#include "tests/app/AppFixture.h"
#include "ui/competitions/UILeagueWidgetBase.h"
#include "ui/framework/Screens.h"

namespace {

using PlayFabInterfaces::FeatureToggleDesignData;

class CompetitionScreenTest : public AppFixture {
protected:
    ~CompetitionScreenTest() override { Switch() = true; }

    static bool& Switch() {
        auto& switches = const_cast<FeatureToggleDesignData&>(FeatureToggleDesignData::Instance());
        return switches.featureToggle["OnlineCompetitions"];
    }
};

TEST_F(CompetitionScreenTest, ClosedCupsLeaveTheOthersTheirTabs) {
    using enum CompetitionsDatabase::Competition;
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Switch() = false;
    UIManager::instance->ChangeScreen(UIManager::Screen::CompetitionScreen, true);
    ASSERT_TRUE(RunTo(UIManager::Screen::CompetitionScreen));
    auto& hub = *UIManager::instance->GetScreen<CompetitionScreen>();
    ASSERT_EQ(hub.scrollRect->PageCount(), 2);
    hub.ScrollToCompetition(SuperLeagueCup);
    EXPECT_EQ(hub.scrollRect->Page(), 1);
    hub.ScrollToCompetition(ChampionsCup); // an old link
    EXPECT_EQ(hub.scrollRect->Page(), 1);
}

}
