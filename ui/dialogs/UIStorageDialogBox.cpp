/*
 * Explains a problem with stored data and then runs the matching remedy. The public methods each
 * choose a message, a closing button and an action for the private Show, which fills the dialog.
 * OnCloseButton hides it and runs the action.
 */
#include "ui/dialogs/UIStorageDialogBox.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UIStorageDialogBox)

struct UIStorageDialogBox::Message {
    int32_t title, content;
};

void UIStorageDialogBox::OnStart() {
    UIDialogBox::OnStart();
    updateButton->onClick.ListenAlways(&App::OpenAppStore);
}

void UIStorageDialogBox::Show(StorageProblem inProblem) {
    // The number of the problem is the index: 1 gives the title 10005000 and the content 10005001.
    // The empty entry keeps the place of 0.
    constexpr Message messages[] = {{}, {10005000, 10005001}, {10005002, 10005003}, {10005004, 10005005}};
    Show(messages[Number(inProblem)], *tryAgainButton, &PlayfabUtilities::TryStoringAgain);
    // Must follow Show, which hides this button for all messages.
    updateButton->GetObject().SetActive(inProblem == StorageProblem::NewerVersion);
}

void UIStorageDialogBox::Show(BackendKit::Damage inDamage) {
    constexpr Message messages[] = {{}, {10005006, 10005007}, {10005008, 10005009}};
    Show(messages[Number(inDamage)], *continueButton, [] {
        // A running career still shows the old values, so it is reloaded.
        bool isOutdated = BackendKit::Get().HasDamageSinceLogin();
        // If a reload is needed but refused, the damage isn't forgotten.
        if (!isOutdated || App::instance->TryReloadGame()) BackendKit::Get().ForgetDamage();
        PlayfabAccountManager::ForgetMissingCareer();
    });
}

void UIStorageDialogBox::ShowMissingCareer() {
    Show({10005008, 10007004}, *continueButton, &PlayfabAccountManager::ForgetMissingCareer);
}

void UIStorageDialogBox::Show(const Message& inMessage, Object& inButton, std::function<void()> inOnClose) {
    titleText->SetText(Localisation::Localise(inMessage.title));
    contentText->SetText(Localisation::Localise(inMessage.content));
    for (Object* button : {tryAgainButton.Find(), continueButton.Find()})
        button->SetActive(button == &inButton);
    updateButton->GetObject().SetActive(false);
    mOnClose = std::move(inOnClose);
    UIDialogBox::Show();
}

void UIStorageDialogBox::OnCloseButton() {
    Hide();
    // Taken out before it runs, so that if the action shows another message, that one keeps its
    // own action.
    if (auto onClose = std::exchange(mOnClose, nullptr)) onClose();
}
