#include "ui/shell/screens/LoadingScreen.h"

#include "career/Game.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/device/Host.h"
#include "platform/draw/FirstUse.h"
#include "platform/scene/World.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"

COMPONENT_TYPE(LoadingScreen)

namespace {

constexpr int32_t loadingText = 10001487;
constexpr int32_t progressText = 10001486;
constexpr float speed = 2; // of the bar, in bar lengths per second

}

void LoadingScreen::OnEnter() {
    UIScreen::OnEnter();
    loadingSlider->SetShare(0);
}

void LoadingScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (Host::IsWatched() && World::Get().HasTime()) FirstUse::DrawNext(FirstUse::When::Loading);
    if (!Game::instance) return loadingLabel->SetText(Localisation::Localise(loadingText));
    // A career that still starts isn't done, even if its screens are there.
    float progress = std::min(UIManager::instance->Loading01(), Game::instance->GetLoadingPercentage01());
    // The progress may drop when more has to be loaded, but the bar never moves back.
    float shown = loadingSlider->Share();
    shown = Maths::MoveTowards(shown, std::max(shown, progress), speed * Clock::UnscaledFrameSeconds());
    loadingSlider->SetShare(shown);
    loadingLabel->SetText(
        Localisation::Localise(progressText, {.stringValue1 = GameUtility::FormatPercent(shown)}));
}
