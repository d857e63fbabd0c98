#include "ui/dialogs/NotificationDialogs.h"

#include "app/App.h"
#include "app/UISetters.h"
#include "backend/AppNotifications.h"
#include "ui/competitions/UICompetitionsData.h"

COMPONENT_TYPE(UIAppNotificationsDialog)
COMPONENT_TYPE(NotificationQuestion)
COMPONENT_TYPE(UIPushNotificationsDialogBox)
COMPONENT_TYPE(UIPushNotificationsFriendsDialogBox)

void UIAppNotificationsDialog::OnStart() {
    UIDialogBox::OnStart();
    acceptButton->onClick.ListenAlways([this] { OnAccept(); });
}

void UIAppNotificationsDialog::OnAccept() {
    App::instance->notifications->SetNotificationEnabled(true, AppNotifications::NotificationEnableSource::DialogBox);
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

void UIPushNotificationsDialogBox::Setup(CompetitionsDatabase::Competition inCompetition, Action inConfirmCallback,
                                         Action inCancelCallback) {
    NotificationQuestion::Setup(std::move(inConfirmCallback), std::move(inCancelCallback));
    if (competitionsData) competitionsData->Setup(inCompetition);
}
