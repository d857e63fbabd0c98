#pragma once
// Receives messages of other users, and shows them one at a time while the user manages the club. What they
// contain and lead to is in ReceivedNotification.

#include "backend/PushNotifications.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Ref.h"
#include "platform/scene/Routine.h"

#include <functional>
#include <memory>
#include <set>
#include <vector>

class ReceivedNotification;
class UIScreen;

class PushNotificationManager {
public:
    static constexpr const char* PREF_PUSHNOTIFICATIONS_HASACCEPTED = "PushNotifications_HasAccepted";
    using NotificationPtr = std::shared_ptr<ReceivedNotification>;

    // Tells the backend how messages reach this device. May be called any number of times.
    void OnStart();
    void OnUpdate();

    // Whether the user still has to agree to messages. False if this device can't receive any.
    bool RequiresPushNotificationSetup() const;
    // The user has agreed. The action is called once the backend knows, or can't be told.
    void RegisterForPushNotifications(std::function<void()> inOnComplete);

    // Calls back with the backend's answer, which is usually empty; also if the message couldn't be sent.
    using OnSent = std::function<void(const std::string& answer)>;
    template <std::derived_from<PushNotificationInterfaces::PushNotificationBase> T>
    static void SendPushNotification(PushType inType, const std::string& inHeader, const T& inNotification,
                                     OnSent inCallback) {
        Send(inType, inHeader, inNotification, ToJsonText(inNotification, JsonForm::Plain),
             std::move(inCallback));
    }
    // If the two become friends, refreshes the list of friends and calls the action.
    static void AddFriend(const std::string& inPlayfabID, std::function<void()> inOnAdded);

    // For messages from any source. Those of high priority are shown before the others.
    void HandleNotification(NotificationPtr inNotification, bool highPriority);
    const std::vector<NotificationPtr>& GetNotifications() const { return mNotifications; }
    void GiveTimeToAnswer();                                  // the shown one closes in a minute
    void ResolveShown();                                      // it is no longer on the screen
    void Resolve(const ReceivedNotification& inNotification); // the user has answered

private:
    static void Send(PushType inType, const std::string& inHeader,
                     const PushNotificationInterfaces::PushNotificationBase& inNotification,
                     std::string inContent, OnSent inCallback);
    void Register(bool isFirstTry);
    void Complete();
    void Receive();
    Routine Process(NotificationPtr inNotification, bool highPriority);
    void Cancel(NotificationPtr inShown);
    void TakeUpMissed();
    void ShowNext();
    static bool IsBlockedByScreen();

    std::string mRegisteredAccount; // for which this device is registered
    bool mIsInitialized = false;    // the backend has confirmed the device
    std::function<void()> mOnComplete;
    std::vector<NotificationPtr> mNotifications; // waiting
    NotificationPtr mShown;
    std::vector<NotificationPtr> mMissed; // not answered in time, perhaps because nobody was there
    Ref<UIScreen> mScreenWhenMissed;
    double mTimeForShownToExpire = 0; // in seconds since the start
    std::set<std::string> mProcessedMessages;
    double mNextLook = 0;
};
