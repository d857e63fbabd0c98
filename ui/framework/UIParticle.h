#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Curve.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Sprite.h"

#include <functional>
#include <glm/vec2.hpp>
#include <limits>

class Image;
class OpacityGroup;
class UIParticleWidget;

// How a swarm of pictures starts, flies and ends. Distances are in layout units.
struct TriggerInformation {
    static constexpr float never = std::numeric_limits<float>::max();

    Sprite particleSprite;
    Colour spriteColor{1, 1, 1};
    float scale = 1;

    int32_t burstParticleCount = 0; // at once
    int32_t timeParticleCount = 0;  // one after the other
    float particleSpawnRate = 0;    // seconds between two of these

    bool randomInitialDirection = false;
    bool randomInitialSpeed = false;
    float minInitialSpeed = 40;
    float initialSpeed = 150;
    glm::vec2 initialDirection{0};
    float speedLossOverTime = 0.99f; // share a second
    float speedOverTime = 1300;      // the pull towards the target
    float waitTimeForAddingSpeed = 0.7f;
    bool lockOnTarget = false; // turns towards it

    float fadeInTime = 0;
    Curve fadeInSizeOverTime;
    float fadeOutTime = 0;
    Curve fadeOutSizeOverTime;
    float waitTimeForFadingOut = never; // by default it ends on arrival
    float destroyRange = 0;

    Ref<Rectangle> spawnTransform; // by default the widget
    Ref<Rectangle> targetTransform;
    std::function<void()> OnParticleDestroy; // for each

    RECORD(TriggerInformation, particleSprite, spriteColor, scale, burstParticleCount, timeParticleCount,
           particleSpawnRate, randomInitialDirection, randomInitialSpeed, minInitialSpeed, initialSpeed,
           initialDirection, speedLossOverTime, speedOverTime, waitTimeForAddingSpeed, lockOnTarget,
           fadeInTime, fadeInSizeOverTime, fadeOutTime, fadeOutSizeOverTime, waitTimeForFadingOut,
           destroyRange)
};

// One flying picture.
class UIParticle : public Component {
public:
    CLASS_ENUM(State, None, FadeIn, FadeOut)

    COMPONENT(UIParticle, Component, image)
    Required<Image> image;

    void SetWidget(UIParticleWidget& inWidget);
    void Setup(const TriggerInformation& inInfo);
    void OnComplete(); // hides it and calls OnParticleDestroy
    // Counts the starts, because particles are reused for other swarms.
    int32_t Flight() const { return mFlight; }

protected:
    void Step() override;

private:
    static float GetDeltaTime();
    void Move(float inSeconds);
    bool HasArrived() const;
    bool Fade(float inSeconds); // returns true when it is over
    void Show(const Curve* inSizeOverTime, float inTime);

    TriggerInformation mInfo;
    Ref<UIParticleWidget> mParticleWidget;
    State mState = State::None;
    int32_t mFlight = 0;
    float mAlpha = 1;
    glm::vec2 mPlace{0};
    glm::vec2 mSpeed{0};
    float mWaitTimeForAddingSpeed = 0;
    float mWaitTimeForFadeOut = 0;
};
