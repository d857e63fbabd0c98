#pragma once

#include "platform/draw/Picture.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Rectangle;
class StadiumUpgradeScreen;

// Takes a photo of the stadium, with the game's badge on it, and lets the user share it.
class UIStadiumUpgradeCameraPanel : public Component {
public:
    CLASS_ENUM(State, Capture, Share)

    COMPONENT(UIStadiumUpgradeCameraPanel, Component, stateContainers, captureButton, retakeButton,
              shareButton, closeButtons, capturedPhoto, photoArea, frame)

    std::vector<Ref<Object>> stateContainers; // the buttons, by State
    Required<Button> captureButton, retakeButton, shareButton;
    std::vector<Ref<Button>> closeButtons;
    Required<Image> capturedPhoto;
    Required<Rectangle> photoArea; // what is seen here is on the photo
    Ref<Object> frame;             // around photoArea

    void OnOpen(StadiumUpgradeScreen& inScreen);
    void OnClose();

protected:
    void Created() override;

private:
    void SetState(State inState);
    void OnCaptureButton();
    void OnShareButton();

    Ref<StadiumUpgradeScreen> mScreen;
    Picture mPhoto;
    int32_t mPhotoCount = 0;
};
