#pragma once
// Messages of other users, shown one at a time while the user looks after his club. Of all kinds there are
// match invitations and their refusals.

#include "backend/PushNotifications.h"
#include "platform/base/RecordJson.h"

#include <functional>
#include <memory>
#include <vector>

class PushNotificationManager {
public:
    using Invite = PushNotificationInterfaces::MatchInviteNotification;

    void OnStart() {}
    void OnUpdate();

    // Calls back with what the backend says to it, which is mostly nothing; also if it could not be sent.
    using OnSent = std::function<void(const std::string& answer)>;
    template <std::derived_from<PushNotificationInterfaces::PushNotificationBase> T>
    static void SendPushNotification(PushType inType, const std::string& inHeader, const T& inNotification,
                                     OnSent inCallback) {
        Send(inType, inHeader, inNotification, ToJsonText(inNotification, JsonForm::Plain),
             std::move(inCallback));
    }

    // An invitation that has come in another way.
    void HandleNotification(const Invite& inInvite) { OnMatchInvite(inInvite); }
    void OnAccept(const Invite& inInvite);
    void OnReject(const Invite& inInvite);

private:
    static void Send(PushType inType, const std::string& inHeader,
                     const PushNotificationInterfaces::PushNotificationBase& inNotification,
                     std::string inContent, OnSent inCallback);
    void Receive();
    void OnMatchInvite(const Invite& inInvite);
    static void OnRejectInvite(const PushNotificationInterfaces::RejectInviteNotification& inAnswer);
    void ShowNext();
    static bool IsBlockedByScreen();

    std::vector<Invite> mNotifications; // the newest first
    double mNextLook = 0;               // in seconds since the start
};
