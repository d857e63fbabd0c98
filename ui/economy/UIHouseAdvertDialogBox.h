#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Button;
class Image;
class Label;

// An advert of our own: a still that counts down. Who closes it before has not watched it.
class UIHouseAdvertDialogBox : public UIDialogBox {
public:
    COMPONENT(UIHouseAdvertDialogBox, UIDialogBox, closeButton, countdownLabel, countdownRing, stills)
    Required<Button> closeButton;
    Required<Label> countdownLabel;
    Ref<Image> countdownRing;
    std::vector<Ref<Object>> stills; // one of them, in turn

    using OnClosed = std::function<void(bool wasWatched)>;
    void Show(OnClosed inOnClosed);
    void OnStart() override;
    void OnCloseButton() override;
    using UIDialogBox::Show;

protected:
    void Step() override;

private:
    OnClosed mOnClosed;
    float mSecondsLeft = 0;
    int32_t mNextStill = 0;
};
