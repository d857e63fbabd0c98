#pragma once

#include "platform/kits/AdvertKit.h"
#include "ui/framework/UIDialogBox.h"

class Button;
class Image;
class Label;

// An advert of our own: a still picture with a countdown. If the user closes it before the end, it doesn't
// count as watched.
class UIHouseAdvertDialogBox : public UIDialogBox {
public:
    COMPONENT(UIHouseAdvertDialogBox, UIDialogBox, closeButton, stillButton, countdownLabel, countdownRing,
              stills)
    Required<Button> closeButton, stillButton;
    Required<Label> countdownLabel;
    Ref<Image> countdownRing;
    std::vector<Ref<Object>> stills; // one of them, in turn

    void Show(AdvertKit::Viewer inViewer);
    void OnStart() override;
    void OnCloseButton() override;
    using UIDialogBox::Show;

protected:
    void Step() override;

private:
    AdvertKit::Viewer mViewer;
    float mSecondsLeft = 0;
    int32_t mNextStill = 0;
};
