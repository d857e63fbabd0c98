#pragma once
// A message from another user or the backend, and what the game does about it. There is one class for each
// kind; its data are the records of PushNotifications.h. The user always has to answer: a message by itself
// can't spend or delete anything.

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
    bool isFromLink = false; // the user has opened a link

    // Fetches what is needed before it can be shown
    virtual Routine ProcessNotification();
    // There is no point in showing it any more.
    virtual bool IsInvalid() const { return false; }
    // It waits in the queue, which outlives a restart of the career after a long absence.
    virtual bool IsTooEarly() const { return false; }
    // Handles it without asking the user, if possible; also while something else is on the screen.
    virtual bool TryResolve() { return false; }

    // Null for other kinds.
    virtual const PushNotificationInterfaces::MatchInviteNotification* GetMatchInvite() const {
        return nullptr;
    }
    virtual const PushNotificationInterfaces::FriendLeagueInviteNotification* GetLeagueInvite() const {
        return nullptr;
    }
    virtual bool IsFriendRequest() const { return false; }
    // It is shown again until the user answers. Other messages soon become pointless.
    bool WaitsForAnswer() const { return GetLeagueInvite() || IsFriendRequest(); }

    // How it is shown: on the full screen, or else as a banner that disappears by itself.
    bool IsFullScreen() const { return GetMatchInvite() || GetLeagueInvite() || IsFriendRequest(); }
    virtual std::string GetHeader() const = 0;
    virtual std::string GetDescription() const { return GetData().description; }
    virtual std::string GetAcceptButtonText() const;
    virtual bool ShowDeclineButton() const { return true; }

    virtual void OnAccept() {}
    virtual void OnReject() {}
};
