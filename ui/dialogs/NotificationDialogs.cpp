#include "ui/dialogs/NotificationDialogs.h"

#include "app/App.h"
#include "app/UISetters.h"
#include "backend/AppNotifications.h"
#include "backend/PushNotificationManager.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/dialogs/UILoadingDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIAppNotificationsDialog)
COMPONENT_TYPE(NotificationQuestion)
COMPONENT_TYPE(UIPushNotificationsDialogBox)
COMPONENT_TYPE(UIPushNotificationsFriendsDialogBox)

void UIAppNotificationsDialog::OnStart() {
    UIDialogBox::OnStart();
    acceptButton->onClick.ListenAlways([this] { OnAccept(); });
}

void UIAppNotificationsDialog::OnAccept() {
    App::instance->notifications->SetNotificationEnabled(
        true, AppNotifications::NotificationEnableSource::DialogBox);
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

NotificationQuestion::Action NotificationQuestion::Register(Action inThen) {
    return [inThen] {
        UILoadingDialogBox::ShowDialog();
        App::instance->pushNotifications->RegisterForPushNotifications([inThen] {
            UILoadingDialogBox::HideDialog();
            inThen();
        });
    };
}

void UIPushNotificationsDialogBox::AskFirst(CompetitionsDatabase::Competition inCompetition, Action inThen) {
    if (!IsNeeded()) return inThen();
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationsDialogBox>();
    dialog->Setup(inCompetition, Register(std::move(inThen)), nullptr);
    dialog->Show();
}

void UIPushNotificationsFriendsDialogBox::AskFirst(Action inThen) {
    if (!IsNeeded()) return inThen();
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPushNotificationsFriendsDialogBox>();
    dialog->Setup(Register(std::move(inThen)), nullptr);
    dialog->Show();
}

void UIPushNotificationsDialogBox::Setup(CompetitionsDatabase::Competition inCompetition,
                                         Action inConfirmCallback, Action inCancelCallback) {
    NotificationQuestion::Setup(std::move(inConfirmCallback), std::move(inCancelCallback));
    if (competitionsData) competitionsData->Setup(inCompetition);
}
