#pragma once

#include "ui/framework/UIBase.h"

class Button;
class MatchCamera;

// In the stadium: changes between the camera that follows the play and the one that sees the whole pitch.
class UIMatchScreenCameraWidget : public UIBase {
public:
    CLASS_ENUM(CameraState, Orbital, Static)
    COMPONENT(UIMatchScreenCameraWidget, UIBase, cameraButton, iconStates)

    Required<Button> cameraButton;
    std::vector<Ref<Object>> iconStates; // by CameraState

    void OnStart() override;
    static MatchCamera* FindCamera(); // null while the match is seen flat

protected:
    void Step() override;
};
