#pragma once

#include "ui/framework/UIBase.h"

class Button;
class Label;
class UIPlayerData;
struct Formation;

// The captain speaks up when another formation would help. A tap shows the squad in it, ready to be
// confirmed.
class UIMatchCaptainReccomendationWidget : public UIBase {
public:
    COMPONENT(UIMatchCaptainReccomendationWidget, UIBase, contents, captainData, reccomendationLabel,
              formationsButton, formationLabel, closeButton)
    Required<Object> contents;
    Ref<UIPlayerData> captainData;
    Required<Label> reccomendationLabel, formationLabel;
    Required<Button> formationsButton, closeButton;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void Activate(const std::string& inDescription, const Formation& inFormation);

private:
    float mCooldown = 0; // seconds until the next look at the match
    float mTimer = 0;    // seconds for which the captain is still seen
    int32_t mFormationID = 0;
};
