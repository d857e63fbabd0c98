#pragma once

#include "backend/PushNotifications.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class UICompetitionsData;
class UITeamData;

// Another user invites to a match.
class UIPushNotificationDialogBox : public UIDialogBox {
public:
    using Invite = PushNotificationInterfaces::MatchInviteNotification;
    COMPONENT(UIPushNotificationDialogBox, UIDialogBox, acceptButton, declineButton, descriptionLabel, teamData,
              competitionsData)

    std::vector<Ref<Button>> acceptButton, declineButton;
    Required<Label> descriptionLabel;
    std::vector<Ref<UITeamData>> teamData;
    Ref<UICompetitionsData> competitionsData;

    void OnStart() override;
    void Show(const Invite& inNotification);
    void OnCloseButton() override { OnDeclineButton(); }

protected:
    void Step() override; // nobody waits for ever

private:
    using UIDialogBox::Show;
    void OnAcceptButton();
    void OnDeclineButton();

    Invite mNotification;
};
