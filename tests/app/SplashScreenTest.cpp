/*
 * Follows the splash screen from the logo to its removal: the main scene loads behind it, then the
 * logo fades, then the background, and at last the splash scene is unloaded.
 */
#include "app/SplashScreen.h"

#include "platform/ui/Canvas.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

class SplashScreenTest : public AppFixture {};

TEST_F(SplashScreenTest, FadesOnceTheBootScreenIsThere) {
    auto* splash = world.LoadNow(SplashScreen::SPLASH_SCENE).Ground().FindBelow<SplashScreen>();
    ASSERT_TRUE(splash);
    Ref<OpacityGroup> logo = splash->logoCanvas, background = splash->backgroundCanvas;
    // Long enough for the main scene to load, while the logo must still be fully visible.
    Frame(20);
    EXPECT_TRUE(world.FindScene(SplashScreen::MAIN_SCENE)) << "it is loaded behind the logo";
    EXPECT_EQ(logo->Opacity(), 1);
    EXPECT_FALSE(SplashScreen::HasCompletedSplashSequence());

    ASSERT_TRUE(RunUntil([&] { return logo->Opacity() < 1; }));
    EXPECT_EQ(Current(), "LegalScreen");
    Wait(TimeSpan::Seconds(0.5));
    EXPECT_GT(logo->Opacity(), 0) << "one long frame does not end the fade";
    ASSERT_TRUE(RunUntil([&] { return background->Opacity() < 1; }));
    // The background begins to fade only when the logo is gone.
    EXPECT_EQ(logo->Opacity(), 0);
    ASSERT_TRUE(RunUntil(&SplashScreen::HasCompletedSplashSequence));
    // The scene is removed one frame after the sequence counts as completed.
    Frame();
    EXPECT_FALSE(world.FindScene(SplashScreen::SPLASH_SCENE));
    EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
}
