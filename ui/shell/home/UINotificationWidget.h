#pragma once

#include "career/NotificationsManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"

class Label;
class OpacityGroup;
class Toggle;

// A badge on a button or tab: how many of the things that it watches wait for the user, and optionally a
// bubble that names the most important one.
class UINotificationWidget : public UIBase {
public:
    using Notification = NotificationsManager::Notification;

    COMPONENT(UINotificationWidget, UIBase, notifications, counterLabel, yellowNotificationContainer,
              gameObjectsToHideCounter, quietWhile, notificationBubble, notificationLabel,
              notificationBubbleCounter)

    std::vector<Notification> notifications;
    Ref<Label> counterLabel;
    Ref<Object> yellowNotificationContainer;           // the plain badge
    std::vector<Ref<Object>> gameObjectsToHideCounter; // the badge is hidden while one of these is shown
    Ref<Toggle> quietWhile;                            // while this is on, the screen itself shows what waits
    Ref<Object> notificationBubble;
    Ref<Label> notificationLabel, notificationBubbleCounter;

    void OnEnter() override;
    void Setup();
    static std::string GetNotificationLabel(Notification inNotification);

protected:
    void Enabled() override;
    void Step() override;

private:
    void ListenToCareer(); // listens to the running career

    Ref<NotificationsManager> mManager;
    Ref<OpacityGroup> mCanvasGroup;
    Subscription mRefresh;
};
