/*
 * Chooses graphics qualities on the options screen and checks when they take effect:
 * OnContinueButton() stores and applies a choice, while the toggle alone does neither. The tests
 * compare the stored preference with the quality in use, and make sure that no dialog is left open
 * afterwards.
 */
#include "app/AppStateManager.h"
#include "platform/base/Preferences.h"
#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/shell/options/SettingsPanelWidgets.h"

namespace {

using Quality = GraphicsQualityManager::GraphicsQualitySetting;

class OptionsScreenTest : public AppFixture {
protected:
    // A fatal failure in Open() ends just Open() itself. ASSERT_NO_FATAL_FAILURE notices it and
    // stops here too.
    void SetUp() override {
        Start();
        ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        ASSERT_NO_FATAL_FAILURE(Open());
    }
    void Open() {
        UIManager::instance->ChangeScreen(UIManager::Screen::OptionsScreen, true);
        ASSERT_TRUE(RunTo(UIManager::Screen::OptionsScreen));
    }
    template <class Panel> Panel& Find() {
        return *UIManager::instance->CurrentScreen()->GetObject().FindBelow<Panel>();
    }
    void ChooseGraphics(size_t inToggle) {
        Find<UIGraphicsPanelWidget>().qualityToggles.at(inToggle)->SetValue(true);
    }
    // -1 is the answer when no quality has been stored yet.
    static int32_t Stored() { return Preferences::GetInt(GraphicsQualityManager::QUALITY_SETTING_PREF, -1); }
};

TEST_F(OptionsScreenTest, GraphicsChangeOnceThePlayerContinues) {
    int32_t before = Stored();
    ChooseGraphics(1);
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true); // without "Done"
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_EQ(Stored(), before);

    // The two qualities differ, so in the second round the store still holds VeryHigh, and
    // EXPECT_NE can tell if VeryLow is written too early.
    for (auto& [toggle, quality] : {std::pair(2u, Quality::VeryHigh), std::pair(0u, Quality::VeryLow)}) {
        ASSERT_NO_FATAL_FAILURE(Open());
        ChooseGraphics(toggle);
        // The choice has to outlast the refresh: it isn't stored in the frames that follow, yet
        // the button then applies it.
        UIManager::instance->RefreshCurrentScreen(true); // as a change of language does
        Frame(60);
        EXPECT_NE(Stored(), Number(quality));
        app->appStateManager->OnContinueButton();
        ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        EXPECT_EQ(Stored(), Number(quality));
        EXPECT_EQ(app->qualityManager->CurrentQuality(), quality);
        EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
    }

    // The user leaves while the graphics change: the loading dialog must still close.
    ASSERT_NO_FATAL_FAILURE(Open());
    ChooseGraphics(1);
    app->appStateManager->OnContinueButton();
    // Just a few frames, so that the screen is left soon after the change was asked for.
    Frame(5);
    UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, false);
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Frame(60);
    EXPECT_FALSE(UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false));
}

}
