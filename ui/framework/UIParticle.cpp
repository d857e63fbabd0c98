/*
 * Moves, fades and scales one picture until it arrives or has faded away. Setup copies the swarm's
 * settings and resets the flight. Each Step then moves the picture before it tests for the end,
 * and OnComplete hides it, runs the callback and gives it back to the widget's pool. Places and
 * speeds are kept in layout units and become pixels only in Show.
 */
#include "ui/framework/UIParticle.h"

#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "ui/framework/UIParticleWidget.h"

#include <algorithm>
#include <glm/geometric.hpp>

RECORD_TYPE(TriggerInformation)
COMPONENT_TYPE(UIParticle)

namespace {

// A zero vector stays zero instead of being divided by its length, for example when the picture is
// exactly on its target.
glm::vec2 Direction(glm::vec2 inVector) {
    float length = glm::length(inVector);
    return length > 0 ? inVector / length : glm::vec2(0);
}

glm::vec2 PlaceOf(const Ref<Rectangle>& inTransform) {
    return inTransform ? inTransform->Position() / Canvas::PixelsPerUnit() : glm::vec2(0);
}

}

// A slow frame must not throw it past its target.
float UIParticle::GetDeltaTime() { return std::min(Clock::FrameSeconds(), 1 / 30.0f); }

void UIParticle::SetWidget(UIParticleWidget& inWidget) { mParticleWidget = inWidget; }

void UIParticle::Setup(const TriggerInformation& inInfo) {
    // The new number tells a routine of the widget that its earlier swarm no longer owns this
    // particle.
    mFlight++;
    mInfo = inInfo;
    mWaitTimeForAddingSpeed = mInfo.waitTimeForAddingSpeed;
    mWaitTimeForFadeOut = mInfo.waitTimeForFadingOut;
    float speed = mInfo.randomInitialSpeed ? EngineRandom::Range(mInfo.minInitialSpeed, mInfo.initialSpeed)
                                           : mInfo.initialSpeed;
    mSpeed = speed * (mInfo.randomInitialDirection ? Direction(EngineRandom::InsideUnitCircle())
                                                   : mInfo.initialDirection);
    mState = mInfo.fadeInTime > 0 ? State::FadeIn : State::None;
    mAlpha = mInfo.fadeInTime > 0 ? 0 : 1;
    image->SetPicture(mInfo.particleSprite);
    GetObject().SetActive(true);
    if (mInfo.spawnTransform) mPlace = PlaceOf(mInfo.spawnTransform);
    Show(nullptr, 0);
}

void UIParticle::Show(const Curve* inSizeOverTime, float inTime) {
    Colour colour = mInfo.spriteColor;
    colour.a *= Maths::Clamp01(mAlpha);
    image->SetColour(colour);
    Rectangle& rectangle = Rectangle::Of(GetObject());
    bool hasCurve = inSizeOverTime && !inSizeOverTime->keys.empty();
    // Without a curve argument the plain scale is set; with an empty curve the present scale is
    // kept.
    if (hasCurve || !inSizeOverTime)
        rectangle.SetScale(glm::vec2(mInfo.scale * (hasCurve ? inSizeOverTime->At(inTime) : 1)));
    rectangle.SetPosition(mPlace * Canvas::PixelsPerUnit());
}

void UIParticle::Step() {
    float seconds = GetDeltaTime();
    Move(seconds);
    if (Fade(seconds) || HasArrived()) OnComplete();
}

void UIParticle::Move(float inSeconds) {
    // With the default of 0.99 and a frame of 1/30 s, about 3.3 % of the speed is lost.
    mSpeed -= mSpeed * mInfo.speedLossOverTime * inSeconds;
    if (mWaitTimeForAddingSpeed > 0) {
        mWaitTimeForAddingSpeed -= inSeconds;
    } else {
        glm::vec2 way = Direction(PlaceOf(mInfo.targetTransform) - mPlace);
        mSpeed += way * mInfo.speedOverTime * inSeconds;
        // Turns the speed towards the target without making it faster: in a frame of 1/60 s, a
        // thirtieth of the difference is made up.
        if (mInfo.lockOnTarget)
            mSpeed +=
                (way * glm::length(mSpeed) - mSpeed) * Maths::Clamp01(2 * Clock::UnscaledFrameSeconds());
    }
    mPlace += mSpeed * inSeconds;
}

bool UIParticle::HasArrived() const {
    return mInfo.targetTransform &&
           glm::distance(mPlace, PlaceOf(mInfo.targetTransform)) < mInfo.destroyRange;
}

bool UIParticle::Fade(float inSeconds) {
    switch (mState) {
    case State::None:
        Show(nullptr, 0);
        if (mWaitTimeForFadeOut == TriggerInformation::never) return false;
        break;
    case State::FadeOut:
        if (mAlpha <= 0) return true;
        mAlpha -= inSeconds / mInfo.fadeOutTime;
        Show(&mInfo.fadeOutSizeOverTime, 1 - mAlpha);
        return false;
    case State::FadeIn:
        if (mAlpha < 1) {
            mAlpha += inSeconds / mInfo.fadeInTime;
            Show(&mInfo.fadeInSizeOverTime, mAlpha);
        } else {
            Show(&mInfo.fadeInSizeOverTime, 1);
        }
        break;
    }
    // The state stays FadeIn once the picture is opaque, so the wait for the fade-out is counted
    // from here and starts only then.
    if (mAlpha < 1 || mWaitTimeForFadeOut <= 0) return false;
    // Without a fade-out, a particle with a target flies on until HasArrived, and one without a
    // target ends here.
    if (mWaitTimeForFadeOut == TriggerInformation::never) return !mInfo.targetTransform;
    mWaitTimeForFadeOut -= inSeconds;
    if (mWaitTimeForFadeOut < 0) mState = State::FadeOut;
    return false;
}

void UIParticle::OnComplete() {
    GetObject().SetActive(false);
    // It may be started again in the callback.
    auto onDestroy = std::exchange(mInfo.OnParticleDestroy, nullptr);
    if (onDestroy) onDestroy();
    if (mParticleWidget) mParticleWidget->ReturnParticle(*this);
}
