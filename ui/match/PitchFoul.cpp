#include "ui/match/PitchFoul.h"

#include "app/App.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(PitchFoul)

void PitchFoul::Setup(bool inIsVertical, glm::vec2 inNormalizedPitchPosition) {
    PitchObject::Setup(inIsVertical, inNormalizedPitchPosition);
    container->SetActive(false);
    mShown.Stop();
    // Its own object may be hidden meanwhile.
    mShown = App::instance->StartRoutine(ShowAndHide(*this));
}

Routine PitchFoul::ShowAndHide(Ref<PitchFoul> inMarker) {
    inMarker->container->SetActive(true);
    for (auto& each : inMarker->animator)
        if (each) each->PlayAgain();
    co_await Seconds(inMarker->animationLengthInSeconds);
    if (inMarker) inMarker->container->SetActive(false);
}
