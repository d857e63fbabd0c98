#pragma once

#include "ui/framework/UIDialogBox.h"

// What becomes of the user's data. He reads it before he plays, and again when it has changed; until then
// nothing is told to the makers.
class UIPrivacyPolicyDialogBox : public UIDialogBox {
public:
    static constexpr int32_t PRIVACY_NOTICE_VERSION = 2; // whoever raises it asks everybody anew

    COMPONENT(UIPrivacyPolicyDialogBox, UIDialogBox, continueButton, TermsButton, PolicyButton)
    Required<Button> continueButton, TermsButton, PolicyButton;

    static bool ShouldShowPrivacyNotice();
    static void ShowDialog();
    static bool IsReady() { return !shouldShow; }
    static void SetSeenPrivacyNotice();

    static void OnPrivacyPolicyButton();
    static void OnTermsOfServiceButton();

    void OnStart() override;
    void OnContinueButton();
    void OnCloseButton() override {} // the back key is no answer

private:
    static inline bool shouldShow = false;
};
