#pragma once

#include "ui/framework/UIDialogBox.h"

// Explains how the user's data are handled. It is shown before the first game, and again when it has changed;
// no analytics are sent before it is first accepted.
class UIPrivacyPolicyDialogBox : public UIDialogBox {
public:
    static constexpr int32_t PRIVACY_NOTICE_VERSION = 2; // raise it to show the notice to everybody again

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
