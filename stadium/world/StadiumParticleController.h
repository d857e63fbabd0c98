#pragma once
// The effects for celebrations in the stadium: paper from cannons, fireworks, flares and the flashes of
// cameras in the stands.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "stadium/management/StadiumUserData.h"

#include <glm/vec3.hpp>
#include <vector>

class CrowdController;
class Particles;

class StadiumParticleController : public Component {
public:
    COMPONENT(StadiumParticleController, Component, crowd, confettiCannons, fireworks, crowdFlares,
              level1Flashes, level2Flashes, level3Flashes, minFlareTime, maxFlareTime, minFlareGapTime,
              maxFlareGapTime)

    Required<CrowdController> crowd;
    std::vector<Ref<Particles>> confettiCannons; // alternately in the first and the second colour
    std::vector<Ref<Particles>> fireworks, crowdFlares;
    // Camera flashes by Direction, for stands of that level.
    std::vector<Ref<Particles>> level1Flashes, level2Flashes, level3Flashes;
    float minFlareTime = 1, maxFlareTime = 2, minFlareGapTime = 2, maxFlareGapTime = 5; // seconds

    // Sets up the camera flashes of a well-filled stadium, to suit its stands.
    void Setup(const StadiumUserData::Stands& inStands, float inHomeCrowd);
    void StopMatchParticles();
    void FireConfetti(glm::vec3 inMiddle, const Colour& inFirst, const Colour& inSecond);
    void FireFireworks(glm::vec3 inMiddle); // one after the other, until all is stopped
    // Flares go on and off for this long among one club's fans, near this point.
    void LightFlares(bool inIsHome, glm::vec3 inNear, float inSeconds);
    void ApplyQualitySettings(bool inHasAmbientParticles); // without them there are no flashes

protected:
    void Step() override;

private:
    void StepFlares();
    void StepFireworks();

    std::vector<Ref<Particles>> mFlashes; // those that suit the current stands
    std::vector<double> mFlareTimers;     // when each goes on or off next
    double mFlaresEnd = 0;
    bool mHasAmbientParticles = true;
    bool mIsFirework = false;
    glm::vec3 mFireworks{0};
    double mNextFirework = 0;
    size_t mFirework = 0;
};
