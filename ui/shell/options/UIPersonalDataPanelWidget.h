#pragma once

#include "ui/shell/options/OptionsPanelWidget.h"

class Button;
class Toggle;

// What the user can find out and decide about their data.
class UIPersonalDataPanelWidget : public OptionsPanelWidget {
public:
    COMPONENT(UIPersonalDataPanelWidget, OptionsPanelWidget, privacyPolicyButton, termsOfServiceButton,
              advertPreferencesButton, requestDataButton, deleteAllDataButton, deletionNotice,
              targetedAdsGameObject, targetedAdsToggle)
    Required<Button> privacyPolicyButton, termsOfServiceButton, advertPreferencesButton;
    Required<Button> requestDataButton, deleteAllDataButton;
    Ref<Object> deletionNotice;        // shown while a deletion is pending
    Ref<Object> targetedAdsGameObject; // hidden, because there are no targeted adverts
    Ref<Toggle> targetedAdsToggle;

    void Setup() override;
    static void OnAdvertPreferencesButton();
    static void OnDeleteAllDataButton();

protected:
    void Step() override;

private:
    static void OnShowInstructionsRevokeTagetedAds();
};
