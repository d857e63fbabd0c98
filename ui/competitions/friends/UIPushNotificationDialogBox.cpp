#include "ui/competitions/friends/UIPushNotificationDialogBox.h"

#include "app/App.h"
#include "app/HapticManager.h"
#include "app/UISetters.h"
#include "backend/PushNotificationManager.h"
#include "net/online/NetworkManager.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"

COMPONENT_TYPE(UIPushNotificationDialogBox)

void UIPushNotificationDialogBox::OnStart() {
    UIDialogBox::OnStart();
    for (auto& button : acceptButton)
        GameUtility::AddOnClickListener(button, [this] { OnAcceptButton(); });
    for (auto& button : declineButton)
        GameUtility::AddOnClickListener(button, [this] { OnDeclineButton(); });
}

void UIPushNotificationDialogBox::Show(const Invite& inNotification) {
    mNotification = inNotification;
    descriptionLabel->SetText(inNotification.description);
    for (auto& view : teamData)
        view->Setup(inNotification.senderPlayfabID, true);
    if (competitionsData) competitionsData->Setup(NetworkManager::FindCompetition(inNotification.matchType));
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
    Show();
}

void UIPushNotificationDialogBox::Step() {
    if (IsShown() && mNotification.IsInvalid()) Hide();
}

void UIPushNotificationDialogBox::OnAcceptButton() {
    Hide();
    App::instance->pushNotifications->OnAccept(mNotification);
}

void UIPushNotificationDialogBox::OnDeclineButton() {
    Hide();
    App::instance->pushNotifications->OnReject(mNotification);
}
