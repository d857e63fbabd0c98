#include "app/SplashScreen.h"

#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/Mesh.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "ui/framework/EasingUtility.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

#include <algorithm>

COMPONENT_TYPE(SplashScreen)

namespace {

// The logo stays visible for this long, even if the game loads faster.
constexpr double shortestHold = 0.45; // seconds

// One long frame must not swallow a fade.
float FrameSeconds() { return std::clamp(Clock::SmoothedFrameSeconds(), 0.0f, 1.0f / 15); }

}

bool SplashScreen::IsLegalScreenShown() {
    const UIScreen* screen = UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr;
    return screen && screen == UIManager::instance->GetScreen(UIManager::Screen::LegalScreen);
}

bool SplashScreen::HasCompletedSplashSequence() {
    return mHasCompletedSplashSequence || !World::Get().FindScene(SPLASH_SCENE);
}

Routine SplashScreen::Run() {
    mHasCompletedSplashSequence = false;
    backgroundCanvas->SetOpacity(1);
    logoCanvas->SetOpacity(1);
    const double start = Clock::RealSeconds();
    co_await Seconds(0.05f); // so that the logo is on the screen before the game is loaded
    while (Host::IsWatched() && FirstUse::DrawNext(FirstUse::When::Splash))
        co_await NextFrame();
    // The models of the stadium behind the first screen are large. They are loaded now, and kept until that
    // screen uses them.
    std::vector<std::shared_ptr<Mesh>> ground;
    if (Host::IsWatched())
        for (const char* part : {"PlainStadium", "PlainCountry"}) {
            ground.push_back(Mesh::Get(part));
            co_await NextFrame();
        }
    Ref<Scene> main = World::Get().Load(MAIN_SCENE);
    while (Clock::RealSeconds() < start + shortestHold)
        co_await NextFrame();
    for (float timer = 0; main && main->GetState() == Scene::State::Loading && timer < displayDuration;) {
        timer += FrameSeconds();
        co_await NextFrame();
    }
    while (!IsLegalScreenShown())
        co_await NextFrame();
    co_await Fade(logoCanvas, logoFadeDuration);
    co_await Fade(backgroundCanvas, backgroundFadeDuration);
    mHasCompletedSplashSequence = true;
    World::Get().Unload(GetObject().GetScene());
}

Routine SplashScreen::Fade(Ref<OpacityGroup> inGroup, float inDuration) {
    for (float timer = 0; timer < inDuration;) {
        timer += FrameSeconds();
        inGroup->SetOpacity(
            EasingUtility::EaseByType(EasingUtility::Easing::OutSin, 1, 0, timer / inDuration));
        co_await NextFrame();
    }
}
