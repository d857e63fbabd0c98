#include "ui/competitions/friends/UIPushNotificationDialogBox.h"

#include "app/App.h"
#include "app/HapticManager.h"
#include "app/UISetters.h"
#include "backend/PushNotificationManager.h"
#include "backend/ReceivedNotification.h"
#include "ui/club/UITeamData.h"

COMPONENT_TYPE(UIPushNotificationDialogBox)

void UIPushNotificationDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(acceptButton, [this] { Answer(true); });
    GameUtility::AddOnClickListener(declineButton, [this] { Answer(false); });
}

void UIPushNotificationDialogBox::Show(std::shared_ptr<ReceivedNotification> inNotification) {
    mNotification = std::move(inNotification);
    titleText->SetText(mNotification->GetHeader());
    descriptionLabel->SetText(mNotification->GetDescription());
    GameUtility::SetTextOptional(acceptLabel, mNotification->GetAcceptButtonText());
    GameUtility::SetActive(declineButton, mNotification->ShowDeclineButton());
    const std::string& sender = mNotification->GetData().senderPlayfabID;
    GameUtility::SetActive(teamData, !sender.empty());
    if (!sender.empty())
        for (auto& view : teamData)
            view->Setup(sender, true);
    HapticManager::Vibrate(HapticManager::MMVibration::Medium);
    Show();
}

void UIPushNotificationDialogBox::Answer(bool isAccepted) {
    Hide();
    App::instance->pushNotifications->ResolveShown();
    if (auto notification = std::exchange(mNotification, nullptr))
        isAccepted ? notification->OnAccept() : notification->OnReject();
}
