#pragma once

#include "platform/draw/Picture.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class StadiumUpgradeScreen;

// Takes a photo of the ground, with the club's badge on it, and hands it on.
class UIStadiumUpgradeCameraPanel : public Component {
public:
    CLASS_ENUM(State, Capture, Share)

    COMPONENT(UIStadiumUpgradeCameraPanel, Component, stateContainers, captureButton, retakeButton, shareButton,
              closeButtons, capturedPhoto)

    std::vector<Ref<Object>> stateContainers;
    Required<Button> captureButton, retakeButton, shareButton;
    std::vector<Ref<Button>> closeButtons;
    Required<Image> capturedPhoto;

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
