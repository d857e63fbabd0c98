#pragma once
// A message of another player or of the backend, with what the game does about it. One class for each kind;
// what is in it are the records of PushNotifications.h. The user always answers himself: a message can't
// spend or delete anything.

#include "backend/PushNotifications.h"
#include "platform/scene/Routine.h"

#include <memory>
#include <string>

class ReceivedNotification {
public:
    virtual ~ReceivedNotification() = default;

    // Null for kinds that the game doesn't show. A text that can't be read throws.
    static std::shared_ptr<ReceivedNotification> Read(PushType inType, const std::string& inContent);
    static std::shared_ptr<ReceivedNotification>
    Make(const PushNotificationInterfaces::ChallengeFriendNotification&);
    static std::shared_ptr<ReceivedNotification>
    Make(const PushNotificationInterfaces::MatchInviteNotification&);
    static std::shared_ptr<ReceivedNotification>
    Make(const PushNotificationInterfaces::FriendLeagueInviteNotification&);
    static std::shared_ptr<ReceivedNotification>
    Make(const PushNotificationInterfaces::NewFriendAddedNotification&);
    static std::shared_ptr<ReceivedNotification>
    Make(const PushNotificationInterfaces::UpdateReminderPushNotification&);

    virtual const PushNotificationInterfaces::PushNotificationBase& GetData() const = 0;
    std::string messageID;   // by which the backend is told that it has been answered; may be empty
    bool isFromLink = false; // that the user has opened

    // What it needs before it can be shown
    virtual Routine ProcessNotification();
    // It is of no use any more.
    virtual bool IsInvalid() const { return false; }
    // Deals with it without a question, where it can; also while something else is on the screen.
    virtual bool TryResolve() { return false; }

    // Null for what it isn't.
    virtual const PushNotificationInterfaces::MatchInviteNotification* GetMatchInvite() const {
        return nullptr;
    }
    virtual const PushNotificationInterfaces::FriendLeagueInviteNotification* GetLeagueInvite() const {
        return nullptr;
    }
    virtual bool IsFriendRequest() const { return false; }
    // It is asked again until the user answers. Other questions are soon of no use any more.
    bool WaitsForAnswer() const { return GetLeagueInvite() || IsFriendRequest(); }

    // How it is shown. What asks for nothing is a banner that goes by itself.
    bool IsFullScreen() const { return GetMatchInvite() || GetLeagueInvite() || IsFriendRequest(); }
    virtual std::string GetHeader() const = 0;
    virtual std::string GetDescription() const { return GetData().description; }
    virtual std::string GetAcceptButtonText() const;
    virtual bool ShowDeclineButton() const { return true; }

    virtual void OnAccept() {}
    virtual void OnReject() {}
};
