/*
 * Simulates a chain of points and copies it onto the scene's joints. Started builds the
 * RibbonInstance, which settles by itself in its constructor; from then on Step passes the frame's
 * wind and gravity, already multiplied by its seconds, to Simulate and Show through Update. The
 * instance keeps its own positions and rotations, and reads those of the joints only once, at the
 * start.
 */
#include "ui/club/trophies/Ribbon.h"

#include "platform/base/Clock.h"
#include "platform/scene/Transform.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(Ribbon)

namespace {

constexpr glm::vec3 up(0, 1, 0);
constexpr float warmUpFrame = 1.0f / 30;
constexpr int warmUpFrames = 120;

// The models of joints lie along their x axis.
glm::quat GetModelTurn() {
    float quarter = glm::radians(90.0f);
    return glm::angleAxis(quarter, up) * glm::angleAxis(quarter, glm::vec3(1, 0, 0));
}

// Straight up or down, any side may be the upper one.
glm::quat LookAlong(glm::vec3 inWay) {
    glm::vec3 way = glm::normalize(inWay);
    // With the way parallel to up, no sideways axis could be derived. A ribbon at rest hangs
    // straight down, so that is a common case.
    bool isUpright = std::abs(way.y) > 0.9999f;
    return glm::quatLookAt(way, isUpright ? glm::vec3(0, 0, 1) : up);
}

}

RibbonInstance::RibbonInstance(std::vector<Ref<Object>> inJoints, std::vector<float> inWeights,
                               Object& inParent, glm::vec3 inWind, glm::vec3 inGravity)
    : joints(std::move(inJoints)), weights(std::move(inWeights)) {
    for (auto& joint : joints) {
        Transform& place = joint->GetTransform();
        mPositions.push_back(place.WorldPosition());
        mRotations.push_back(place.WorldRotation());
        joint->SetParent(inParent);
    }
    // The initial spacing becomes the greatest length of each link: n joints give n - 1 lengths.
    for (size_t i = 0; i + 1 < mPositions.size(); i++)
        mLengths.push_back(glm::distance(mPositions[i], mPositions[i + 1]));
    // 120 steps of 1/30 second make 4 seconds, all with the same wind.
    for (int i = 0; i < warmUpFrames; i++)
        Simulate(inWind, inGravity);
    Show();
}

void RibbonInstance::Update(glm::vec3 inWind, glm::vec3 inGravity) {
    Simulate(inWind, inGravity);
    Show();
}

void RibbonInstance::Simulate(glm::vec3 inWind, glm::vec3 inGravity) {
    // Joint 0 is left out and so stays the fixed end. There must be at least one joint, or size()
    // - 1 wraps around; Started asks for two.
    for (size_t i = mPositions.size() - 1; i > 0; i--)
        mPositions[i] += inGravity + inWind * weights[i];
    // Goes from the fixed end outwards, so each joint is pulled towards one that has its final
    // place. A link of 0.1 stretched to 0.125 is scaled by 0.8; a shorter one stays slack.
    for (size_t i = 0; i < mLengths.size(); i++) {
        glm::vec3 way = mPositions[i + 1] - mPositions[i];
        float length = glm::length(way);
        if (length > mLengths[i]) mPositions[i + 1] = mPositions[i] + way * (mLengths[i] / length);
        // Two joints in one spot give no direction, so the last rotation is kept.
        if (length > 0) mRotations[i] = LookAlong(way) * GetModelTurn();
    }
    if (mRotations.size() > 1) mRotations.back() = mRotations[mRotations.size() - 2];
}

void RibbonInstance::Show() const {
    for (size_t i = 0; i < joints.size(); i++) {
        if (!joints[i]) continue;
        joints[i]->GetTransform().SetWorldRotation(mRotations[i]);
        joints[i]->GetTransform().SetWorldPosition(mPositions[i]);
    }
}

// It comes in gusts.
glm::vec3 Ribbon::GetWind(float inSeconds) const {
    glm::vec3 way =
        windDirection ? windDirection->GetTransform().Forward() : glm::normalize(glm::vec3(1, 0, 1));
    // Moves the sine from -1..1 to 0..1: the wind dies down but never turns round.
    float gust = (std::sin(static_cast<float>(Clock::GameSeconds())) + 1) / 2;
    return way * gust * windStrength * inSeconds;
}

void Ribbon::Started() {
    // Simulate indexes the weights by joint, so both lists must have the same length.
    if (weights.size() != jointsA.size()) weights.assign(jointsA.size(), 1.0f);
    if (jointsA.size() > 1)
        mRibbonInstance.emplace(jointsA, weights, GetObject(), GetWind(warmUpFrame),
                                -up * gravityAmount * warmUpFrame);
}

void Ribbon::Step() {
    float seconds = Clock::FrameSeconds();
    if (mRibbonInstance) mRibbonInstance->Update(GetWind(seconds), -up * gravityAmount * seconds);
}
