#include "ui/match/PitchFoul.h"

#include "career/App.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"

#include <glm/common.hpp>

COMPONENT_TYPE(PitchFoul)

void PitchFoul::Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) {
    // Keeps the sign whole at the touchline.
    constexpr glm::vec2 margin(0.03f, 0.05f);
    PitchObject::Setup(inIsVertical, glm::clamp(inNormalizedPitchPosition, margin, 1.0f - margin));
    container->SetActive(false);
    mShown.Stop();
    // Runs on the App, as this object may be hidden meanwhile.
    mShown = App::instance->StartRoutine(ShowAndHide(*this));
}

Routine PitchFoul::ShowAndHide(Ref<PitchFoul> inMarker) {
    inMarker->container->SetActive(true);
    for (auto& each : inMarker->animator)
        if (each) each->PlayAgain();
    co_await Seconds(inMarker->animationLengthInSeconds);
    if (inMarker) inMarker->container->SetActive(false);
}
