/*
 * Runs the celebrations from timers that Step checks in each frame: LightFlares and FireFireworks
 * only set up state, while confetti is fired at once. Setup picks the camera flashes that suit the
 * stands and first stops whatever the last match has left. StopMatchParticles is the way back to
 * rest for all effects. Times are in game seconds.
 */
#include "stadium/world/StadiumParticleController.h"

#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/draw/Particles.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "stadium/world/CrowdController.h"
#include "ui/framework/AudioManager.h"

COMPONENT_TYPE(StadiumParticleController)

void StadiumParticleController::Setup(const StadiumUserData::Stands& inStands, float inHomeCrowd) {
    constexpr float wellFilled = 0.5f;
    StopMatchParticles();
    for (size_t side = 0; side < std::min(inStands.size(), level1Flashes.size()); side++) {
        const StadiumStandUserData& stand = inStands[side];
        // Flashes need a home crowd above 0.5 and a finished stand of level 1 or more.
        if (inHomeCrowd <= wellFilled || stand.buildJob || stand.level < 1) continue;
        // Levels from 3 upwards share one list. The loop is bounded by the first list, so the
        // other two must be as long, or `at` throws.
        auto& flashes = stand.level == 1 ? level1Flashes : stand.level == 2 ? level2Flashes : level3Flashes;
        mFlashes.push_back(flashes.at(side));
    }
    // Applies the last known setting to the flashes just chosen.
    ApplyQualitySettings(mHasAmbientParticles);
}

void StadiumParticleController::ApplyQualitySettings(bool inHasAmbientParticles) {
    mHasAmbientParticles = inHasAmbientParticles;
    for (auto& flashes : mFlashes)
        flashes->GetObject().SetActive(inHasAmbientParticles);
}

void StadiumParticleController::StopMatchParticles() {
    // Switched off before the list is cleared, since afterwards nothing here would know which of
    // them were on.
    for (auto& flashes : mFlashes)
        flashes->GetObject().SetActive(false);
    mFlashes.clear();
    for (auto* all : {&confettiCannons, &fireworks, &crowdFlares})
        for (auto& particles : *all) {
            particles->Stop();
            particles->Clear();
        }
    mFlareTimers.clear();
    mIsFirework = false;
}

void StadiumParticleController::FireConfetti(glm::vec3 inMiddle, const Colour& inFirst,
                                             const Colour& inSecond) {
    constexpr float apart = 7; // metres to both sides
    for (size_t i = 0; i < confettiCannons.size(); i++) {
        // The first half goes to the left and the rest to the right. Of four cannons, 0 and 1
        // stand at -7 and 2 and 3 at 7, so both sides have both colours.
        float side = 2 * i < confettiCannons.size() ? -apart : apart;
        confettiCannons[i]->GetObject().GetTransform().position = inMiddle + glm::vec3(side, 0, 0);
        confettiCannons[i]->newest = confettiCannons[i]->oldest = i % 2 ? inSecond : inFirst;
        confettiCannons[i]->Play();
    }
    AudioManager::Get().Play(AudioManager::Sound::ConfettiCannon);
}

void StadiumParticleController::FireFireworks(glm::vec3 inMiddle) {
    mIsFirework = true;
    mFireworks = inMiddle;
    // Zero lets the first one go up in the next step.
    mNextFirework = 0;
}

void StadiumParticleController::LightFlares(bool inIsHome, glm::vec3 inNear, float inSeconds) {
    mFlareTimers.clear();
    for (auto& flare : crowdFlares)
        flare->Stop();
    mFlaresEnd = Clock::GameSeconds() + inSeconds;
    for (auto& flare : crowdFlares) {
        auto seat = crowd->FindSeat(inIsHome, inNear);
        // Flares that find no seat get no timer, and so stay off; those placed before still burn.
        if (!seat) return;
        constexpr float overHead = 1.9f;
        flare->GetObject().GetTransform().position = *seat + glm::vec3(0, overHead, 0);
        // Timer i belongs to flare i. The random start keeps them from lighting up together.
        mFlareTimers.push_back(Clock::GameSeconds() + EngineRandom::Range(0.0f, minFlareGapTime));
    }
}

void StadiumParticleController::Step() {
    StepFlares();
    if (mIsFirework) StepFireworks();
}

void StadiumParticleController::StepFlares() {
    double now = Clock::GameSeconds();
    for (size_t i = 0; i < mFlareTimers.size(); i++) {
        Particles& flare = *crowdFlares[i];
        // At the end all flares that have a timer are stopped once more, and then the timers are
        // dropped, so later steps have nothing to do.
        if (now > mFlaresEnd) flare.Stop();
        if (now < mFlareTimers[i] || now > mFlaresEnd) continue;
        bool isLit = flare.IsEmitting();
        isLit ? flare.Stop() : flare.Play();
        // With the default values a flare burns for 1 to 3 seconds and rests for 2 to 5.
        mFlareTimers[i] = now + (isLit ? EngineRandom::Range(minFlareGapTime, maxFlareGapTime)
                                       : minFlareTime + EngineRandom::Range(0.0f, maxFlareTime));
    }
    if (now > mFlaresEnd) mFlareTimers.clear();
}

void StadiumParticleController::StepFireworks() {
    // The check for an empty list also protects the remainder below from a division by zero.
    if (Clock::GameSeconds() < mNextFirework || fireworks.empty()) return;
    constexpr float shortest = 0.2f, longest = 0.65f; // seconds
    constexpr glm::vec3 around{7, 6, 3};              // metres
    mNextFirework = Clock::GameSeconds() + EngineRandom::Range(shortest, longest);
    // They take turns, so one that is still burning isn't moved before the others have had theirs.
    Particles& next = *fireworks[mFirework++ % fireworks.size()];
    auto any = [](float half) { return EngineRandom::Range(-half, half); };
    next.GetObject().GetTransform().position =
        mFireworks + glm::vec3(any(around.x), any(around.y), any(around.z));
    next.Play();
}
