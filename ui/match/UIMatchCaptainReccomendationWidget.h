#pragma once

#include "ui/framework/UIBase.h"

class Button;
class Label;
class UIPlayerData;

// The captain speaks up when another formation would help, and a tap leads to all of them.
class UIMatchCaptainReccomendationWidget : public UIBase {
public:
    COMPONENT(UIMatchCaptainReccomendationWidget, UIBase, contents, captainData, reccomendationLabel,
              formationsButton, closeButton)
    Required<Object> contents;
    Ref<UIPlayerData> captainData;
    Required<Label> reccomendationLabel;
    Required<Button> formationsButton, closeButton;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void Activate(const std::string& inDescription);

private:
    float mCooldown = 0; // seconds until the next look at the match
    float mTimer = 0;    // seconds for which he is still seen
};
