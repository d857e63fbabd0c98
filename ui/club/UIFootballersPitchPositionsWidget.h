#pragma once

#include "match/base/Formation.h"
#include "platform/ui/Rectangle.h"

#include <span>

// Lays up to eleven elements out on a drawn pitch as a formation stands, at once or gliding from where they
// are. It lies on the element that holds them.
class UIFootballersPitchPositionsWidget : public Component {
public:
    COMPONENT(UIFootballersPitchPositionsWidget, Component, squadAnimationSpeed, elementHeight,
              wideElementHeight, maxElementWidth, colorFormationDotsToPositionColors, flipPlayersBasedOnWidth,
              isLandscape, useHalfPitchPosition, horizontalPitchGFXOffset, topPitchHeightUsage,
              bottomPitchHeightUsage, topPitchWidthUsage, bottomPitchWidthUsage)

    float squadAnimationSpeed = 1; // the part of the way in a second
    // Cards, 3 wide to 4 high, grow with the pitch: so high as a part of it. 0: they keep their size.
    float elementHeight = 0;
    float wideElementHeight = 0; // the same on a pitch so wide that cards of two lines don't meet
    float maxElementWidth = 190;
    bool colorFormationDotsToPositionColors = false;
    bool flipPlayersBasedOnWidth = false; // the own goal is above
    bool isLandscape = false;             // the own goal is at the left
    // Where the formation screen has them; else as they would stand with the ball in the opponent's half.
    bool useHalfPitchPosition = true;
    float horizontalPitchGFXOffset = 0; // how much a landscape pitch is drawn aslant
    // How much of the pitch is used, at both of its ends
    float topPitchHeightUsage = 1;
    float bottomPitchHeightUsage = 1;
    float topPitchWidthUsage = 1;
    float bottomPitchWidthUsage = 1;

    // The elements by slot. Strategies and mentality only count where they would stand in play: the option
    // for each TeamStrategy, or nothing to leave them out.
    void Setup(const std::vector<Ref<Rectangle>>& inRectangles, bool inInstant, const Formation& inFormation,
               std::span<const int32_t> inStrategies = {}, int32_t inMentalityID = 8);

    static bool ContainsRect(const Rectangle& inRect, const Rectangle& inTargetRect); // a corner of it
    // The movement, as far as it keeps a position so far from the edges.
    static glm::vec2 ClampMovement(glm::vec2 inMovement, glm::vec2 inPosition, float inSize);

protected:
    void Started() override;
    void LateStep() override;

private:
    glm::vec2 GetPosition(const Formation::FootballerData& inSlot, std::span<const int32_t> inStrategies,
                          int32_t inMentalityID) const;
    void PutInstantly();
    float GetElementWidth() const;
    void SizeElements();

    std::vector<Ref<Rectangle>> mFootballerRects;
    std::vector<glm::vec2> mStartingPositions, mTargetPositions; // 0 to 1
    float mNormalizedMovement = 1;
    Subscription mOnResize;
};
