#pragma once
// The assistant sums up what the club needs: tasks to do, and tips. The widget shows how many there are, and
// the dialog lists them.

#include "career/NotificationsManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"
#include "ui/framework/UIDialogBox.h"

class Button;
class GridList;
class Label;

class UIAssistantWidget : public UIBase {
public:
    using Notification = NotificationsManager::Notification;
    static const std::vector<Notification> taskList;
    static const std::vector<Notification> suggestionList;

    COMPONENT(UIAssistantWidget, UIBase, taskLabel, suggestionsLabel, viewButton, taskTodoContainers,
              taskDoneContainers)

    Ref<Label> taskLabel, suggestionsLabel;
    Ref<Button> viewButton;
    std::vector<Ref<Object>> taskTodoContainers, taskDoneContainers; // by the place in the list of tasks

    void OnStart() override;
    void OnEnter() override;
    void OnViewButton();
};

class UIAssistantNotificationEntry : public Component {
public:
    using Notification = NotificationsManager::Notification;

    COMPONENT(UIAssistantNotificationEntry, Component, todoDescriptionText, doneDescriptionText, viewButton,
              completeContainer, todoContainer)

    Ref<Label> todoDescriptionText, doneDescriptionText;
    Ref<Button> viewButton;
    Ref<Object> completeContainer, todoContainer;

    void Setup(Notification inNotification, bool isToDo);
    void OnButtonClick();
    static void GoToWarningPage(Notification inNotification); // throws for one without a page

protected:
    void Created() override;

private:
    Notification mNotification = Notification::Count;
};

class UIAssistantDialogBox : public UIDialogBox {
public:
    COMPONENT(UIAssistantDialogBox, UIDialogBox, taskEntries, suggestionEntriesGrid)

    std::vector<Ref<UIAssistantNotificationEntry>> taskEntries;
    Required<GridList> suggestionEntriesGrid;

    void Show() override;
};
