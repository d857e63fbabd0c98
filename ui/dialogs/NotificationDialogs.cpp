/*
 * Asks the user about notifications and passes their answer on. For push notifications, AskFirst
 * runs the caller's action at once if no setup is needed; otherwise it shows a question whose
 * confirmation leads to Register. That registers under the loading dialog and then runs the
 * action, or offers another attempt. NotificationQuestion holds the two actions for these dialogs,
 * while UIAppNotificationsDialog reports straight to AppNotifications.
 */
#include "ui/dialogs/NotificationDialogs.h"

#include "backend/AppNotifications.h"
#include "backend/PushNotificationManager.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIAppNotificationsDialog)
COMPONENT_TYPE(NotificationQuestion)
COMPONENT_TYPE(UICheckNotificationsDialogBox)
COMPONENT_TYPE(UIPushNotificationsDialogBox)
COMPONENT_TYPE(UIPushNotificationsFriendsDialogBox)
SHOWS(RemindersOffer, inOffer) {
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIAppNotificationsDialog>(
        [](UIAppNotificationsDialog* dialog) {
            // Checked once the dialog has loaded, not when the offer arrives, because the answer
            // may have changed in between.
            if (App::instance->notifications->ShallAsk()) dialog->Show();
        },
        true);
}

void UIAppNotificationsDialog::OnStart() {
    UIDialogBox::OnStart();
    acceptButton->onClick.ListenAlways([this] { OnAccept(); });
}

void UIAppNotificationsDialog::OnAccept() {
    App::instance->notifications->SetNotificationEnabled(
        true, AppNotifications::NotificationEnableSource::DialogBox);
    // Not through OnCloseButton, which would also ask for a reminder later.
    Hide();
}

void UIAppNotificationsDialog::OnCloseButton() {
    Hide();
    App::instance->notifications->RemindMeLater();
}

void NotificationQuestion::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
}

void NotificationQuestion::Setup(Action inConfirmCallback, Action inCancelCallback) {
    OnConfirmClicked = std::move(inConfirmCallback);
    OnCancelClicked = std::move(inCancelCallback);
}

void NotificationQuestion::OnConfirmButton() {
    // Hidden before the action runs, because the action may show the same dialog again, and a
    // later Hide would close it.
    Hide();
    if (Action action = OnConfirmClicked) action(); // a copy: it may set the dialog up again
}

void NotificationQuestion::OnCloseButton() {
    Hide();
    if (Action action = OnCancelClicked) action();
}

bool NotificationQuestion::IsNeeded() {
    return App::instance->pushNotifications->RequiresPushNotificationSetup();
}

// If the registration fails, the user is told, and can continue without notifications.
void NotificationQuestion::Register(Action inThen) {
    constexpr int32_t titleText = 10004504, unreachableText = 10024201;
    UILoadingDialogBox::ShowDialog();
    // The callback holds its own copy of inThen, as it may run after the caller has returned.
    App::instance->pushNotifications->RegisterForPushNotifications([inThen] {
        UILoadingDialogBox::HideDialog();
        // Success is judged by asking whether setup is still required, since the callback gets no
        // result.
        if (!IsNeeded()) return inThen();
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UICheckNotificationsDialogBox>();
        // Confirming calls Register again with the same action, so the user can try as often as
        // they like. Cancelling runs inThen directly.
        dialog->Setup(
            Localisation::Localise(titleText), Localisation::Localise(unreachableText),
            [inThen] { Register(inThen); }, inThen);
        dialog->Show();
    });
}

void UICheckNotificationsDialogBox::Setup(const std::string& inTitleText, const std::string& inContentText,
                                          Action inConfirmCallback, Action inCancelCallback,
                                          bool showActionButtons, bool inShowCancelButton) {
    GameUtility::SetTextOptional(titleText, inTitleText);
    GameUtility::SetTextOptional(contentText, inContentText);
    // The Setup with texts hides the one of the base class, so the call has to name the class.
    NotificationQuestion::Setup(std::move(inConfirmCallback), std::move(inCancelCallback));
    GameUtility::SetActive(closeButtons, inShowCancelButton);
    GameUtility::SetActive(confirmButton, showActionButtons);
}

void UIPushNotificationsDialogBox::AskFirst(CompetitionsDatabase::Competition inCompetition, Action inThen) {
    // With nothing to ask, the action runs before AskFirst returns; otherwise it runs later, from
    // a callback.
    if (!IsNeeded()) return inThen();
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationsDialogBox>();
    dialog->Setup(
        inCompetition, [inThen] { Register(inThen); }, nullptr);
    dialog->Show();
}

void UIPushNotificationsFriendsDialogBox::AskFirst(Action inThen) {
    if (!IsNeeded()) return inThen();
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationsFriendsDialogBox>();
    // There is no cancel action, so closing this question runs nothing; inThen is reached only
    // through Register.
    dialog->Setup([inThen] { Register(inThen); }, nullptr);
    dialog->Show();
}

void UIPushNotificationsDialogBox::Setup(CompetitionsDatabase::Competition inCompetition,
                                         Action inConfirmCallback, Action inCancelCallback) {
    NotificationQuestion::Setup(std::move(inConfirmCallback), std::move(inCancelCallback));
    // The competition panel is optional, and the question works without it.
    if (competitionsData) competitionsData->Setup(inCompetition);
}
