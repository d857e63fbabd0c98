#pragma once
// The home crowd in the view from above: a row of bars behind the touchline. Their height shows how much
// reason the crowd has to shout, and they jump where a burst of excitement begins.

#include "platform/base/Colour.h"
#include "platform/base/SeededRandom.h"
#include "platform/draw/MeshRenderer.h"

class DiagramCrowdController : public MeshRenderer {
public:
    COMPONENT(DiagramCrowdController, MeshRenderer, excitementTime, excitementAmplitude, barSpeed)

    float excitementTime = 1;         // seconds that a burst lasts
    float excitementAmplitude = 0.6f; // of their height, at its beginning
    float barSpeed = 1;               // heights a second, for the quickest

    void Setup(const Colour& inTeamColour);
    void SetValue(float inValue); // 0 to 1; more than before excites them

protected:
    void Created() override;
    void Step() override;

private:
    struct Bar {
        float speed;
        float height = 0;
    };
    SeededRandom mRandom{0};
    std::vector<Bar> mBars;
    float mDestinationValue = 0;
    float mExcitement = 0; // 1 at the beginning of a burst
    size_t mExcitedBar = 0;
};
