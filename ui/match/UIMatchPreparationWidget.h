#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"
#include "ui/framework/UIManager.h"
#include "ui/shell/home/NotificationsManager.h"

class Button;
class Image;
class Label;
class Slider;
class Team;

// How well the club is prepared for its next match, and the way to what would help most.
class UIMatchPreparationWidget : public UIBase {
public:
    using Notification = NotificationsManager::Notification;
    struct Issue {
        Notification notification = Notification::Count;
        UIManager::Screen screen = UIManager::Screen::SquadScreen; // where something can be done about it
        RECORD(Issue, notification, screen)
    };

    COMPONENT(UIMatchPreparationWidget, UIBase, classificationLabel, slider, backing, notificationQueue,
              issuesContainer, nextIssueLabel, nextIssueButton)
    Required<Label> classificationLabel;
    Required<Slider> slider;
    std::vector<Ref<Image>> backing; // from red to green
    std::vector<Issue> notificationQueue; // the worst first
    Ref<Object> issuesContainer;
    Ref<Label> nextIssueLabel;
    Ref<Button> nextIssueButton;

    void OnStart() override;
    void OnEnter() override;
    static int32_t GetClassificationText(float inPreparation);

private:
    const Issue* FindNextIssue() const; // null if there is none
};
