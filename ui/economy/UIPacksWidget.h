#pragma once

#include "platform/scene/Component.h"

#include <string>

class Button;
class Image;
class Label;

// The packs that wait to be opened: the day's, or a better one that the club has.
class UIPacksWidget : public Component {
public:
    COMPONENT(UIPacksWidget, Component, button, packImage, claimContainer, claimLabel)

    Required<Button> button;
    Required<Image> packImage;
    Required<Object> claimContainer;
    Required<Label> claimLabel; // how many there are

    void Setup();

protected:
    void Created() override;

private:
    std::string mFootballerPackID; // empty: the day's
};
