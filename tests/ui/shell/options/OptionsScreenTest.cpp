#include "platform/base/Preferences.h"
#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "tests/app/AppFixture.h"
#include "ui/shell/options/SettingsPanelWidgets.h"

namespace {

class OptionsScreenTest : public AppFixture {
protected:
    OptionsScreenTest() {
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        UIManager::instance->ChangeScreen(UIManager::Screen::OptionsScreen, true);
        EXPECT_TRUE(RunTo(UIManager::Screen::OptionsScreen));
    }
    template <class Panel> Panel& Find() {
        return *UIManager::instance->CurrentScreen()->GetObject().FindBelow<Panel>();
    }
};

TEST_F(OptionsScreenTest, GraphicsChangeAtOnceAndStaySo) {
    using Quality = GraphicsQualityManager::GraphicsQualitySetting;
    auto& panel = Find<UIGraphicsPanelWidget>();
    auto stored = [] { return Preferences::GetInt(GraphicsQualityManager::QUALITY_SETTING_PREF, -1); };
    for (auto& [toggle, quality] : {std::pair(0u, Quality::VeryLow), std::pair(2u, Quality::VeryHigh)}) {
        panel.qualityToggles.at(toggle)->SetValue(true);
        ASSERT_TRUE(RunUntil([&] { return stored() == Number(quality); }));
        EXPECT_EQ(app->qualityManager->CurrentQuality(), quality);
    }
    panel.Setup(); // as after a change of language
    Frame(60);
    EXPECT_TRUE(panel.qualityToggles.at(2)->Value());
    EXPECT_EQ(stored(), Number(Quality::VeryHigh));
}

}
