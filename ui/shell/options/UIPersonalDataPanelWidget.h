#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Toggle;

// What the user can know and decide about his data.
class UIPersonalDataPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIPersonalDataPanelWidget, OptionsPanelWidget, privacyPolicyButton, termsOfServiceButton,
              advertPreferencesButton, requestDataButton, deleteAllDataButton, deletionNotice,
              targetedAdsGameObject, targetedAdsToggle)
    Required<Button> privacyPolicyButton, termsOfServiceButton, advertPreferencesButton;
    Required<Button> requestDataButton, deleteAllDataButton;
    Ref<Object> deletionNotice;        // while a deletion waits
    Ref<Object> targetedAdsGameObject; // not while no advert is chosen for the user
    Ref<Toggle> targetedAdsToggle;

    void Setup() override;
    static void OnAdvertPreferencesButton();
    static void OnDeleteAllDataButton();

protected:
    void Step() override;

private:
    static void OnShowInstructionsRevokeTagetedAds();
};
