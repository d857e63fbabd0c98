/*
 * Picks a row of text ids by form, fills the labels and keeps the caller's two actions until the
 * user answers. Both buttons and the close button lead to Answer, which clears the actions before
 * it closes the dialog, so that one question gets at most one answer. An AdvertNotice opens the
 * dialog in its Android form.
 */
#include "ui/dialogs/GDPRDialogBox.h"

#include "economy/Shown.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include "ui/framework/UISetters.h"

COMPONENT_TYPE(GDPRDialogBox)
SHOWS(AdvertNotice, inNotice) {
    UIManager::instance->dialogBoxManager->GetDialog<GDPRDialogBox>()->Show(
        GDPRDialogBox::Form::Android, inNotice.onAgreed, inNotice.onRefused);
}

namespace {

struct Texts {
    int32_t title, text, confirm, cancel; // 0: no text for the cancel button
};
// In the order of Form, whose number is the index in Show: a new form needs its row at the same
// position.
constexpr Texts texts[] = {
    {10001320, 10001321, 10001319, 0},        {10001324, 10001325, 10001323, 10001322},
    {10001326, 10001327, 10001323, 10001322}, {10001330, 10001325, 10001329, 10001328},
    {10001331, 10001332, 10001188, 0},        {10001334, 10001335, 10001333, 0},
};

}

void GDPRDialogBox::OnStart() {
    UIDialogBox::OnStart();
    ConfirmButton->onClick.ListenAlways([this] { Answer(&GDPRDialogBox::OnConfirm); });
    CancelButton->onClick.ListenAlways([this] { OnCloseButton(); });
}

void GDPRDialogBox::OnCloseButton() {
    if (mCanCancel) Answer(&GDPRDialogBox::OnCancel);
}

void GDPRDialogBox::Show(Form inForm, Action inConfirmAction, Action inCancelAction) {
    const Texts& ids = texts[static_cast<size_t>(Number(inForm))];
    title->SetText(Localisation::Localise(ids.title));
    text->SetText(Localisation::Localise(ids.text));
    confirmLabel->SetText(Localisation::Localise(ids.confirm));
    constexpr int32_t cancelText = 10004406;
    // Android has no cancel text, so it can be cancelled only with a cancel action, and the button
    // then shows cancelText.
    mCanCancel = ids.cancel != 0 || inCancelAction;
    CancelButton->GetObject().SetActive(mCanCancel);
    cancelLabel->SetText(Localisation::Localise(ids.cancel != 0 ? ids.cancel : cancelText));
    OnConfirm = std::move(inConfirmAction);
    OnCancel = std::move(inCancelAction);
    UIDialogBox::Show();
}

void GDPRDialogBox::Answer(Action GDPRDialogBox::*inAction) {
    Action action = this->*inAction;
    // Cleared before the call, because the action may call Show again, whose new actions must
    // survive.
    OnConfirm = OnCancel = nullptr;
    Hide();
    if (action) action();
}
