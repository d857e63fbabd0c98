#pragma once
// Questions whether the user wants to receive notifications.

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;
class UICompetitionsData;

// For notifications that the phone creates itself: finished work, cups that begin. A user who declines is
// asked again after a week.
class UIAppNotificationsDialog : public UIDialogBox {
public:
    COMPONENT(UIAppNotificationsDialog, UIDialogBox, acceptButton)
    Required<Button> acceptButton;

    void OnStart() override;
    void OnCloseButton() override;

private:
    void OnAccept();
};

// A question with two answers, whose actions are set by the caller.
class NotificationQuestion : public UIDialogBox {
public:
    COMPONENT(NotificationQuestion, UIDialogBox, confirmButton)
    Ref<Button> confirmButton;

    using Action = std::function<void()>;
    void Setup(Action inConfirmCallback, Action inCancelCallback);
    void OnStart() override;
    void OnConfirmButton();
    void OnCloseButton() override;

protected:
    // IsNeeded tells whether the user has to be asked. Register then registers for notifications and calls
    // the action.
    static bool IsNeeded();
    static void Register(Action inThen);

private:
    Action OnConfirmClicked, OnCancelClicked;
};

// For any other question, with texts of the caller.
class UICheckNotificationsDialogBox : public NotificationQuestion {
public:
    COMPONENT(UICheckNotificationsDialogBox, NotificationQuestion, titleText, contentText)
    Ref<Label> titleText, contentText;

    void Setup(const std::string& inTitleText, const std::string& inContentText, Action inConfirmCallback,
               Action inCancelCallback, bool showActionButtons = true, bool inShowCancelButton = true);
};

// Messages of opponents, before a competition against other users begins
class UIPushNotificationsDialogBox : public NotificationQuestion {
public:
    COMPONENT(UIPushNotificationsDialogBox, NotificationQuestion, competitionsData)
    Ref<UICompetitionsData> competitionsData;

    void Setup(CompetitionsDatabase::Competition inCompetition, Action inConfirmCallback,
               Action inCancelCallback);
    static void AskFirst(CompetitionsDatabase::Competition inCompetition, Action inThen);
};

// Messages of friends
class UIPushNotificationsFriendsDialogBox : public NotificationQuestion {
public:
    COMPONENT(UIPushNotificationsFriendsDialogBox, NotificationQuestion)
    static void AskFirst(Action inThen);
};
