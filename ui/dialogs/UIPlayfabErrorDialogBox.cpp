#include "ui/dialogs/UIPlayfabErrorDialogBox.h"

#include "app/App.h"
#include "app/UISetters.h"
#include "platform/base/Log.h"
#include "platform/kits/backend/BackendError.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIPlayfabErrorDialogBox)

namespace {

constexpr int32_t headerText = 10001368;
constexpr int mostErrors = 20; // one that comes in each frame would fill the memory

}

void UIPlayfabErrorDialogBox::Show(const std::string& inErrorHeader, const std::string& inError) {
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->dialogBoxManager) return;
    ui->dialogBoxManager->LoadDialogAsync<UIPlayfabErrorDialogBox>(
        [=](UIPlayfabErrorDialogBox* dialog) {
            if (dialog) dialog->Setup(inErrorHeader, inError);
        },
        false);
}

void UIPlayfabErrorDialogBox::Show(const PlayFabError& inError) {
    Show(NameOf(inError.code), inError.Report());
}

void UIPlayfabErrorDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(problemsButton, &UIManager::OpenGetInTouch);
    GameUtility::AddOnClickListener(helpCenterButton, &UIManager::OpenHelpCenter);
}

void UIPlayfabErrorDialogBox::Setup(const std::string& inErrorHeader, const std::string& inError) {
    if (!IsShown()) mShownErrors = 0;
    if (mShownErrors == mostErrors) return;
    errorHeaderText->SetText(Localisation::Localise(headerText) + inErrorHeader);
    errorText->SetText(mShownErrors++ > 0 ? errorText->Text() + "\n" + inError : inError);
    GameUtility::SetActive(problemsPanelContainer, true);
    Show();
}

void UIPlayfabErrorDialogBox::OnCloseButton() {
    if (!App::instance->TryReloadGame()) return;
    Log::Info("Error that triggered reload: " + errorText->Text());
    UIDialogBox::OnCloseButton();
}
