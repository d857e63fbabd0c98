#pragma once

#include "platform/scene/Component.h"

class Footballer;
class Image;
class Label;

// Where a footballer can play: dots on a small pitch.
class UIPitchPositionWidget : public Component {
public:
    COMPONENT(UIPitchPositionWidget, Component, colorDots, setDotAlpha, positions, positionColor,
              preferredPosition, preferredPositionShorthand)

    bool colorDots = true;                 // in the colour of the position that he prefers
    bool setDotAlpha = false;              // the fainter, the worse he plays there
    std::vector<Ref<Image>> positions;     // by FootballerPosition
    std::vector<Ref<Image>> positionColor; // coloured in the same way
    std::vector<Ref<Label>> preferredPosition, preferredPositionShorthand;

    void Setup(const Footballer& inFootballer);
};
