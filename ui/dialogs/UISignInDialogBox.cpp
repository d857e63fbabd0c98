/*
 * Asks whether to sign in with a service and passes the answer to the action given to Show. The
 * button and the closing of the dialog both end in Answer.
 */
#include "ui/dialogs/UISignInDialogBox.h"

#include "data/Localisation.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UISignInDialogBox)

void UISignInDialogBox::OnStart() {
    UIDialogBox::OnStart();
    confirmButton->onClick.ListenAlways([this] { Answer(true); });
}

void UISignInDialogBox::Show(const std::string& inService, const std::string& inUser, OnAnswer inOnAnswer) {
    constexpr int32_t explanationText = 10023214, continueText = 10023215;
    titleText->SetText(inService);
    contentText->SetText(
        Localisation::Localise(explanationText, {.stringValue1 = inService, .stringValue2 = inUser}));
    confirmLabel->SetText(Localisation::Localise(continueText, {.stringValue2 = inUser}));
    mOnAnswer = std::move(inOnAnswer);
    UIDialogBox::Show();
}

void UISignInDialogBox::Answer(bool isAgreed) {
    Hide();
    // Taken out before the call, so a question is answered once and the action may ask another.
    if (auto onAnswer = std::exchange(mOnAnswer, nullptr)) onAnswer(isAgreed);
}
