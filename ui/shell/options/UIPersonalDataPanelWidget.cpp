/*
 * Lets the user read the legal texts, change the consent to analytics, request their data and ask
 * for its deletion. Setup gives each button a single action, and most of these end in a dialog
 * that comes from the shared dialog box manager. The handlers are static and read the consent or
 * the deletion state afresh at each click. Step keeps the notice about a pending deletion up to
 * date.
 */
#include "ui/shell/options/UIPersonalDataPanelWidget.h"

#include "analytics/AnalyticsManager.h"
#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "ui/dialogs/GDPRDialogBox.h"
#include "ui/dialogs/PersonalDataRequestDialogBox.h"
#include "ui/dialogs/UIPrivacyPolicyDialogBox.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UIPersonalDataPanelWidget)

using Icon = UIConfirmDialogBox::Icon;

namespace {

// Returns a reference, so it is for dialogs that the manager is sure to have.
template <class Dialog> Dialog& GetDialog() {
    return *UIManager::instance->dialogBoxManager->GetDialog<Dialog>();
}

void Request(PersonalDataRequestDialogBox::Mode inMode) {
    GetDialog<PersonalDataRequestDialogBox>().Show(inMode);
}

// Fills the shared confirmation dialog for one question and shows it. The callbacks are moved into
// the dialog, and without inOnCancel a "no" does nothing more. The dialog is complete before Show,
// with inDeed as the text number for the deed.
void Ask(Icon inIcon, int32_t inTitle, int32_t inQuestion, int32_t inDeed,
         UIConfirmDialogBox::Answer inOnConfirm, UIConfirmDialogBox::Answer inOnCancel = nullptr) {
    auto& dialog = GetDialog<UIConfirmDialogBox>();
    dialog.Setup(inIcon, Localisation::Localise(inTitle), Localisation::Localise(inQuestion),
                 std::move(inOnConfirm), std::move(inOnCancel));
    dialog.NameDeed(inDeed);
    dialog.Show();
}
}

void UIPersonalDataPanelWidget::Setup() {
    OptionsPanelWidget::Setup();
    // Replaces whatever the button did before, so running Setup again doesn't make one click act
    // twice.
    auto set = [](const Required<Button>& button, const std::function<void()>& action) {
        GameUtility::RemoveAllOnClickListeners(button);
        GameUtility::AddOnClickListener(button, action);
    };
    using enum PersonalDataRequestDialogBox::Mode;
    set(privacyPolicyButton, &UIPrivacyPolicyDialogBox::OnPrivacyPolicyButton);
    set(termsOfServiceButton, &UIPrivacyPolicyDialogBox::OnTermsOfServiceButton);
    set(advertPreferencesButton, &OnAdvertPreferencesButton);
    set(requestDataButton, [] { Request(DataRequest); });
    set(deleteAllDataButton, &OnDeleteAllDataButton);
    GameUtility::SetActive(targetedAdsGameObject, false);
}

void UIPersonalDataPanelWidget::Step() {
    // Checked at every step, because a deletion can be requested or cancelled while the panel is
    // open.
    GameUtility::SetActive(deletionNotice,
                           PlayfabAccountManager::GetDeletion() != PlayfabAccountManager::Deletion::None);
}

// The only data collected are the analytics. The user can stop that, and allow it again.
void UIPersonalDataPanelWidget::OnAdvertPreferencesButton() {
    constexpr int32_t titleText = 10023204, stopQuestion = 10023208, allowQuestion = 10023209,
                      stopText = 10039005, allowText = 10001323;
    bool isOn = AnalyticsManager::HasConsent();
    // The answer applies to the state that the question was about, which is why isOn is captured
    // and not read again. With consent given, the user sees stopQuestion, and confirming calls
    // SetConsent(false) and shows stoppedText.
    Ask(Icon::None, titleText, isOn ? stopQuestion : allowQuestion, isOn ? stopText : allowText, [isOn] {
        constexpr int32_t stoppedText = 10023216, allowedText = 10023217;
        App::instance->analytics->SetConsent(!isOn);
        UISmallInfoDialogBox::Show(Localisation::Localise(isOn ? stoppedText : allowedText));
    });
}

// A user who has requested the deletion can cancel it here. Another phone of theirs doesn't know about the
// request, so answering the first question with "no" cancels it too.
void UIPersonalDataPanelWidget::OnDeleteAllDataButton() {
    constexpr int32_t titleText = 10001684, goneForGoodText = 10001689, deleteText = 10019511;
    // Any state but None leads to the blocker, so a second request can't be started from here.
    if (PlayfabAccountManager::GetDeletion() != PlayfabAccountManager::Deletion::None)
        return PersonalDataRequestDialogBox::ShowDeletionBlocker();
    // Confirming doesn't delete anything yet. It opens the request dialog in its deletion mode.
    Ask(
        Icon::DeleteAccount, titleText, goneForGoodText, deleteText,
        [] { Request(PersonalDataRequestDialogBox::Mode::DeleteAllData); },
        [] {
            // Sent on every "no", although this phone knows of no request at this point. The
            // result isn't used.
            PlayfabFunctionUtilities::Execute(AzureFunction::GDPR_RemoveDeletionRequest,
                                              [](const ExecuteFunctionResult&) {});
        });
}

void UIPersonalDataPanelWidget::OnShowInstructionsRevokeTagetedAds() {
    GetDialog<GDPRDialogBox>().Show(GDPRDialogBox::Form::OSRevoke, nullptr, nullptr);
}
