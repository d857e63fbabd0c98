#pragma once

#include "platform/scene/Component.h"

#include <string>

class Button;
class Image;
class Label;
class UIRewardItem;

// The packs that wait to be opened: the day's, or a better one that the club has.
class UIPacksWidget : public Component {
public:
    COMPONENT(UIPacksWidget, Component, button, packImage, claimContainer, claimLabel, packData,
              packEndContainer)

    Required<Button> button;
    Required<Image> packImage;
    Required<Object> claimContainer;
    Required<Label> claimLabel;              // how many there are of the one that is shown
    std::vector<Ref<UIRewardItem>> packData; // those that come after it
    Ref<Object> packEndContainer;            // there are still others

    void Setup();

protected:
    void Created() override;

private:
    void ShowAmounts(bool inHasDailyPack, const char* inDailyPack) const;

    std::string mFootballerPackID; // empty: the day's
};
