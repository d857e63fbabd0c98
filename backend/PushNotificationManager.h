#pragma once
// Messages of other users, shown one at a time while the user looks after his club. What they are and what
// they lead to is in ReceivedNotification.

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

    // Tells the backend where messages reach this device. Any number of times.
    void OnStart();
    void OnUpdate();

    // The user hasn't said yet that he wants them. False where there are none to be had.
    bool RequiresPushNotificationSetup() const;
    // He has. The action follows once the backend knows, or can't be told.
    void RegisterForPushNotifications(std::function<void()> inOnComplete);

    // Calls back with what the backend says to it, which is mostly nothing; also if it could not be sent.
    using OnSent = std::function<void(const std::string& answer)>;
    template <std::derived_from<PushNotificationInterfaces::PushNotificationBase> T>
    static void SendPushNotification(PushType inType, const std::string& inHeader, const T& inNotification,
                                     OnSent inCallback) {
        Send(inType, inHeader, inNotification, ToJsonText(inNotification, JsonForm::Plain),
             std::move(inCallback));
    }
    // Where both are friends after that, the list is new and the action follows.
    static void AddFriend(const std::string& inPlayfabID, std::function<void()> inOnAdded);

    // From wherever it comes. Of high priority: before the others.
    void HandleNotification(NotificationPtr inNotification, bool highPriority);
    const std::vector<NotificationPtr>& GetNotifications() const { return mNotifications; }
    void ResolveShown();                                      // it is shown no more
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

    std::string mRegisteredAccount; // has been told how this device is reached
    bool mIsInitialized = false;    // the backend has confirmed the device
    std::function<void()> mOnComplete;
    std::vector<NotificationPtr> mNotifications; // waiting
    NotificationPtr mShown;
    std::vector<NotificationPtr> mMissed; // shown to nobody, it seems
    Ref<UIScreen> mScreenWhenMissed;
    double mTimeForShownToExpire = 0; // in seconds since the start
    std::set<std::string> mProcessedMessages;
    double mNextLook = 0;
};
