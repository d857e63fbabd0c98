#pragma once
// What celebrates in the stadium: paper from cannons, fireworks, flares and the flashes of cameras in the
// stands.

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
    std::vector<Ref<Particles>> confettiCannons; // by turns in the first and the second colour
    std::vector<Ref<Particles>> fireworks, crowdFlares;
    std::vector<Ref<Particles>> level1Flashes, level2Flashes, level3Flashes; // by Direction, in such a stand
    float minFlareTime = 1, maxFlareTime = 2, minFlareGapTime = 2, maxFlareGapTime = 5; // seconds

    // The flashes of a well filled stadium, as its stands are built.
    void Setup(const StadiumUserData::Stands& inStands, float inHomeCrowd);
    void StopMatchParticles();
    void FireConfetti(glm::vec3 inMiddle, const Colour& inFirst, const Colour& inSecond);
    void FireFireworks(glm::vec3 inMiddle); // one after the other, until all is stopped
    // Go on and off for so long among the fans of one club, next to this point.
    void LightFlares(bool inIsHome, glm::vec3 inNear, float inSeconds);
    void ApplyQualitySettings(bool inHasAmbientParticles); // or there are no flashes

protected:
    void Step() override;

private:
    void StepFlares();
    void StepFireworks();

    std::vector<Ref<Particles>> mFlashes; // of the stands as they are
    std::vector<double> mFlareTimers;     // when each goes on or off next
    double mFlaresEnd = 0;
    bool mHasAmbientParticles = true;
    bool mIsFirework = false;
    glm::vec3 mFireworks{0};
    double mNextFirework = 0;
    size_t mFirework = 0;
};
