#pragma once
// Questions whether the player wants to be told of things while he is away.

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;
class UICompetitionsData;

// Of what the phone itself knows: work that gets done, cups that begin. Who says no is asked again after a
// week.
class UIAppNotificationsDialog : public UIDialogBox {
public:
    COMPONENT(UIAppNotificationsDialog, UIDialogBox, acceptButton)
    Required<Button> acceptButton;

    void OnStart() override;
    void OnCloseButton() override;

private:
    void OnAccept();
};

// A question with a way on and a way back, each of which its asker names.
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
    // Goes on at once where nothing has to be asked; else once the user has agreed.
    static bool IsNeeded();
    static void Register(Action inThen);

private:
    Action OnConfirmClicked, OnCancelClicked;
};

// For any other question: what it is about, in the asker's words.
class UICheckNotificationsDialogBox : public NotificationQuestion {
public:
    COMPONENT(UICheckNotificationsDialogBox, NotificationQuestion, titleText, contentText)
    Ref<Label> titleText, contentText;

    void Setup(const std::string& inTitleText, const std::string& inContentText, Action inConfirmCallback,
               Action inCancelCallback, bool showActionButtons = true, bool inShowCancelButton = true);
};

// Messages of opponents, before a competition against other players begins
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
