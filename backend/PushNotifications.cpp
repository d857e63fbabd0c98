/*
 * Registers the message records for reading and writing, rejects enumeration values that the game
 * doesn't know, and judges the age of match invitations.
 */
#include "backend/PushNotifications.h"

#include "backend/TimeManager.h"

#include <algorithm>
#include <stdexcept>

namespace PushNotificationInterfaces {

RECORD_TYPE(PushNotificationBase)
RECORD_TYPE(ChallengeFriendNotification)
RECORD_TYPE(FriendRequestNotification)
RECORD_TYPE(NewFriendAddedNotification)
RECORD_TYPE(UpdateReminderPushNotification)
RECORD_TYPE(ZendeskTicketUpdatePushNotification)
RECORD_TYPE(FriendLeagueNotificationBase)
RECORD_TYPE(FriendLeagueRefresh)
RECORD_TYPE(FriendLeagueInviteNotification)
RECORD_TYPE(MatchInviteNotification)
RECORD_TYPE(RejectInviteNotification)

void CheckValues(RecordView inMessage) {
    // A type lists only its own fields, so the walk goes on through its bases.
    for (const RecordType* type = inMessage.type; type; type = type->base)
        for (const Field& field : type->fields) {
            if (field.type->kind != ValueKind::Enum) continue;
            int64_t number = field.type->getNumber(field.In(inMessage.record));
            const auto& values = field.type->enumeration().Positions();
            // An enumeration can hold a number that none of its names has, so the number is looked
            // up.
            if (std::ranges::find(values, number, &EnumType::Value::number) == values.end())
                throw std::invalid_argument(std::string(field.name) + " can't be " + std::to_string(number));
        }
}

PushNotificationBase::PushNotificationBase() : sentTimeTicks(TimeManager::UTCNow().ticks) {}

// At exactly 120 seconds, an invitation still counts; a sending time in the future also passes.
bool MatchInviteNotification::IsInvalid() const {
    return TimeManager::UTCNow() - DateTime(sentTimeTicks) > TimeSpan::Seconds(120);
}

}
