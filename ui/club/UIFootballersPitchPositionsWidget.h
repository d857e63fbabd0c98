#pragma once

#include "match/base/Formation.h"
#include "platform/ui/Rectangle.h"

#include <span>

// Places up to eleven elements on a drawn pitch in the positions of a formation, at once or gliding from
// where they are. It is on the element that holds them.
class UIFootballersPitchPositionsWidget : public Component {
public:
    COMPONENT(UIFootballersPitchPositionsWidget, Component, squadAnimationSpeed, elementHeight,
              wideElementHeight, maxElementWidth, colorFormationDotsToPositionColors, flipPlayersBasedOnWidth,
              isLandscape, useHalfPitchPosition, horizontalPitchGFXOffset, topPitchHeightUsage,
              bottomPitchHeightUsage, topPitchWidthUsage, bottomPitchWidthUsage)

    float squadAnimationSpeed = 1; // share of the way that they glide in a second
    // Height of a card as a share of the pitch's; its width is 3/4 of that. 0: cards keep their own size.
    float elementHeight = 0;
    float wideElementHeight = 0; // the same on a wide pitch, which has room for larger ones
    float maxElementWidth = 190;
    bool colorFormationDotsToPositionColors = false;
    bool flipPlayersBasedOnWidth = false; // the own goal is above
    bool isLandscape = false;             // the own goal is at the left
    // True: the positions of the formation screen. False: those during play, with the ball in the opponent's
    // half.
    bool useHalfPitchPosition = true;
    float horizontalPitchGFXOffset = 0; // how much a landscape pitch is drawn aslant
    // How much of the pitch is used, at both of its ends
    float topPitchHeightUsage = 1;
    float bottomPitchHeightUsage = 1;
    float topPitchWidthUsage = 1;
    float bottomPitchWidthUsage = 1;

    // `inRectangles`: the elements, by slot. `inStrategies`: the option for each TeamStrategy, or nothing to
    // leave them out. Strategies and mentality only count without `useHalfPitchPosition`.
    void Setup(const std::vector<Ref<Rectangle>>& inRectangles, bool inInstant, const Formation& inFormation,
               std::span<const int32_t> inStrategies = {}, int32_t inMentalityID = 8);

    static bool ContainsRect(const Rectangle& inRect, const Rectangle& inTargetRect); // one corner is enough
    // Shortens a movement so that the position stays `inSize` away from the edges of a field from 0 to 1.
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
