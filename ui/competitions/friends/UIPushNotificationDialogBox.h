#pragma once

#include "ui/framework/UIDialogBox.h"

#include <memory>

class Label;
class ReceivedNotification;
class UITeamData;

// Another user asks something: to play, to be friends.
class UIPushNotificationDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPushNotificationDialogBox, UIDialogBox, titleText, acceptButton, declineButton, acceptLabel,
              descriptionLabel, teamData)

    Required<Label> titleText;
    std::vector<Ref<Button>> acceptButton, declineButton;
    Ref<Label> acceptLabel;
    Required<Label> descriptionLabel;
    std::vector<Ref<UITeamData>> teamData; // of who asks

    void OnStart() override;
    void Show(std::shared_ptr<ReceivedNotification> inNotification);
    void OnCloseButton() override { Answer(false); }

private:
    using UIDialogBox::Show;
    void Answer(bool isAccepted);

    std::shared_ptr<ReceivedNotification> mNotification;
};
