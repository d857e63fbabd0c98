#pragma once
// Shows the logo while the main scene is loaded behind it, and fades out once the boot screen is showing.

#include "platform/scene/Component.h"

class OpacityGroup;

class SplashScreen : public Component {
public:
    COMPONENT(SplashScreen, Component, backgroundCanvas, logoCanvas, displayDuration, logoFadeDuration,
              backgroundFadeDuration)

    Required<OpacityGroup> backgroundCanvas; // fades out last
    Required<OpacityGroup> logoCanvas;
    // In seconds
    float displayDuration = 2; // the longest wait for the main scene to load
    float logoFadeDuration = 1.5f;
    float backgroundFadeDuration = 0.75f;

    static bool IsLegalScreenShown(); // the boot screen, which is drawn below the splash
    // Also true if the app was started without a splash.
    static bool HasCompletedSplashSequence();

    // The program's first scene, which has the splash, and the one that it loads.
    static constexpr const char* SPLASH_SCENE = "Splash";
    static constexpr const char* MAIN_SCENE = "Game";

protected:
    void Started() override { StartRoutine(Run()); }

private:
    Routine Run();
    static Routine Fade(Ref<OpacityGroup> inGroup, float inDuration);

    static inline bool mHasCompletedSplashSequence = false;
};
