#pragma once

#include "economy/RewardDatabases.h"
#include "platform/ui/Theme.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Image;
class Label;
class UIAssistantWidget;

// What the user could do next for the club, with a button that leads there.
class UIToDoListDialogBox : public UIDialogBox {
public:
    COMPONENT(UIToDoListDialogBox, UIDialogBox, toDoGrid, assistant)
    Required<GridList> toDoGrid;
    Required<UIAssistantWidget> assistant; // leads to the assistant's tips

    void OnStart() override;
    void Show() override;
};

class UIToDoListDialogBoxEntry : public Component {
public:
    using Task = ToDoTasksDatabase::ToDoTaskType;

    COMPONENT(UIToDoListDialogBoxEntry, Component, selectButton, nameLabel, descriptionLabel, iconContainers,
              backingImage, normalColour, secureAccountColour)

    Required<Button> selectButton;
    Ref<Label> nameLabel, descriptionLabel;
    std::vector<Ref<Object>> iconContainers; // by Task
    Ref<Image> backingImage;
    Tint normalColour, secureAccountColour;

    // The entry is shown only while its task is open.
    void SetupEntry(const ToDoTasksDatabase::ToDoTaskDatabaseEntry& inEntry);
    void OnSelectButton();

    static bool IsTaskAvailable(Task inTask);
    static bool IsAnyTaskAvailable();

protected:
    void Created() override;

private:
    Task mTask = Task::Count;
};
