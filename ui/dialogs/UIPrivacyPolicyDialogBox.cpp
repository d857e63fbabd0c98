/*
 * Asks the user to accept the privacy notice and records that he has. ShouldShowPrivacyNotice
 * compares the stored version with the current one and keeps the result in shouldShow, which
 * IsReady reads and SetSeenPrivacyNotice clears. Since shouldShow starts as false, IsReady says
 * true until the check has run, so the check has to come first.
 */
#include "ui/dialogs/UIPrivacyPolicyDialogBox.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/UserDataManager.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "platform/ui/Button.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UITextLinkOpener.h"

COMPONENT_TYPE(UIPrivacyPolicyDialogBox)

void UIPrivacyPolicyDialogBox::OnStart() {
    UIDialogBox::OnStart();
    continueButton->onClick.ListenAlways([this] { OnContinueButton(); });
    TermsButton->onClick.ListenAlways(&OnTermsOfServiceButton);
    PolicyButton->onClick.ListenAlways(&OnPrivacyPolicyButton);
}

bool UIPrivacyPolicyDialogBox::ShouldShowPrivacyNotice() {
    auto accepted = App::instance->userDataManager->GetData<NoticeVersionUserData>();
    // With the notice at version 2, a stored 1 or no record at all asks the user, a stored 2
    // doesn't.
    shouldShow = !accepted || accepted->privacyVersion < PRIVACY_NOTICE_VERSION;
    return shouldShow;
}

void UIPrivacyPolicyDialogBox::ShowDialog() {
    UIManager::instance->dialogBoxManager->GetDialog<UIPrivacyPolicyDialogBox>()->Show();
}

void UIPrivacyPolicyDialogBox::OnContinueButton() {
    SetSeenPrivacyNotice();
    Hide();
}

void UIPrivacyPolicyDialogBox::SetSeenPrivacyNotice() {
    UserDataManager& userData = *App::instance->userDataManager;
    auto accepted = userData.GetData<NoticeVersionUserData>();
    // The new record is also kept in accepted, because the lines below fill it in and send it.
    if (!accepted) userData.SetData(accepted = std::make_shared<NoticeVersionUserData>());
    accepted->privacyVersion = PRIVACY_NOTICE_VERSION;
    PlayFabInterfaces::RequestUpdatePrivacyVersion request;
    request.userData = accepted;
    // Has no callback: the consent below and the closing of the dialog don't depend on the reply.
    PlayfabFunctionUtilities::Execute(AzureFunction::UpdatePrivacyVersion, request, nullptr);
    App::instance->analytics->SetConsent(true);
    TrevastManager::OnPrivacyPolicyConsent();
    shouldShow = false;
}

void UIPrivacyPolicyDialogBox::OnPrivacyPolicyButton() { UITextLinkOpener::OpenPrivacyPolicy(); }
void UIPrivacyPolicyDialogBox::OnTermsOfServiceButton() { UITextLinkOpener::OpenTerms(); }
