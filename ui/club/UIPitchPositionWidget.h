#pragma once

#include "platform/scene/Component.h"

class Footballer;
class Image;
class Label;

// Where a footballer can play: dots on a small pitch.
class UIPitchPositionWidget : public Component {
public:
    COMPONENT(UIPitchPositionWidget, Component, positions, preferredPosition, preferredPositionShorthand)

    std::vector<Ref<Image>> positions; // by FootballerPosition, coloured by how well he plays there
    std::vector<Ref<Label>> preferredPosition, preferredPositionShorthand;

    void Setup(const Footballer& inFootballer);
};
