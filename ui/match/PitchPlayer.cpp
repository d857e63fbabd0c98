/*
 * Shows a footballer as a disc with his number and a pointer for his direction. Setup takes over
 * the state of the simulation, touches most parts only when their value has changed, and leaves
 * the movement to PitchObject. It sets just the target of the rotation; SmoothUpdate turns the
 * pointer towards it bit by bit.
 */
#include "ui/match/PitchPlayer.h"

#include "club/Footballer.h"
#include "club/Team.h"
#include "match/engine/FootballerController.h"
#include "platform/base/Clock.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "ui/framework/UIColors.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(PitchPlayer)

void PitchPlayer::Setup(bool inIsVertical, const FootballerController& inController, Team& inTeam,
                        bool inHasPossession) {
    const PlayerData& data = inController.playerData;
    if (mFootballerID != data.footballerDatabaseID) SetFootballer(data.footballerDatabaseID, inTeam);
    // Footballers who come out of the tunnel or off the bench don't glide there from their last place.
    if (!std::exchange(mIsVisible, data.IsVisible()) && mIsVisible) ForgetPosition();
    mIsGoalkeeper = inController.IsGoalKeeper();
    // The exchange returns the former value, so the container is switched only when it differs.
    if (std::exchange(mIsCaptain, data.isCaptain) != data.isCaptain) captainContainer->SetActive(mIsCaptain);
    if (std::exchange(mHasPossession, inHasPossession) != inHasPossession)
        for (auto& container : possessionContainer)
            container->SetActive(mHasPossession);

    auto forward = glm::vec2(inController.forward.x.ToFloat(), inController.forward.y.ToFloat());
    // Without a direction there is no angle, so the last target stays.
    if (forward != glm::vec2(0)) {
        glm::vec2 direction =
            inIsVertical ? glm::vec2(forward.y, forward.x) : glm::vec2(forward.x, -forward.y);
        // The pointer's zero is upwards: a direction of (0, 1) has an angle of 90 and gives 0,
        // while (1, 0) gives -90.
        mTargetRotation = Angle(direction, {1, 0}) - 90;
    }
    // The taker of a throw-in stands beside the pitch, where his disc should still be seen whole.
    constexpr float beside = 0.01f;
    glm::vec2 position(inController.position.x.ToFloat(), inController.position.y.ToFloat());
    // Has to come after ForgetPosition above, which works on the next placing. A position of 1.05
    // is drawn at 1.01.
    Setup(inIsVertical, glm::clamp(position, -beside, 1 + beside));
}

void PitchPlayer::SetFootballer(int32_t inID, Team& inTeam) {
    mFootballerID = inID;
    SetColours(inTeam.GetTeamColor(false), inTeam.isPlayerTeam);
    auto footballer = inTeam.GetFootballer(inID);
    // If the footballer or his data isn't found, the former number stays.
    if (footballer && footballer->GetUserData()) SetShirtNumber(footballer->GetUserData()->shirt);
}

void PitchPlayer::SetColours(const Colour& inColour, bool inIsPlayerTeam) {
    Colour contrast = UIColors::GetLightOrDarkColor(inColour);
    backingColor->SetColour(inColour);
    numberLabel->SetColour(contrast);
    // Other teams get a transparent outline and a pointer in the colour of the disc.
    outline->SetColour(inIsPlayerTeam ? contrast : Colour{0, 0, 0, 0});
    directionIndicator->SetColour(inIsPlayerTeam ? contrast : inColour);
}

void PitchPlayer::SetShirtNumber(int inShirtNumber) {
    if (std::exchange(mShirtNumber, inShirtNumber) != inShirtNumber)
        numberLabel->SetText(std::to_string(inShirtNumber));
}

float PitchPlayer::Angle(glm::vec2 inA, glm::vec2 inB) {
    // The signed angle from inB to inA, counter-clockwise positive, from the cross and the dot
    // product. Neither needs to have length 1.
    return glm::degrees(std::atan2(inA.y * inB.x - inA.x * inB.y, inA.x * inB.x + inA.y * inB.y));
}

void PitchPlayer::SmoothUpdate(float inUpright) {
    constexpr float rotationSpeed = 720; // degrees a second
    float most = rotationSpeed * Clock::UnscaledFrameSeconds();
    // At most 12 degrees in a frame of 1/60 s. This goes on while the marker is inactive, so its
    // rotation is up to date when it is seen again.
    mCurrentRotation += std::clamp(mTargetRotation - mCurrentRotation, -most, most);
    if (!GetObject().IsActive()) return;
    directionIndicator->GetRectangle().SetAngle(mCurrentRotation);
    // The number gets its own angle, so it doesn't turn with the footballer.
    numberLabel->GetRectangle().SetAngle(inUpright);
}
