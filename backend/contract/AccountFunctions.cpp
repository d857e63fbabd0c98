/*
 * Holds the out-of-line parts of the account messages: a RECORD_TYPE line for each record of the
 * header, and the step that puts the time into an analytics log. The header only forward-declares
 * the two user data classes, so their definitions are included here.
 */
#include "backend/contract/AccountFunctions.h"

#include "backend/ClientVersionUserData.h"
#include "backend/UserDataManager.h"
#include "platform/base/Clock.h"

namespace PlayFabInterfaces {

RECORD_TYPE(RequestSetClientVersion)
RECORD_TYPE(SetClientVersionResult)
RECORD_TYPE(RequestSetLanguageTag)
RECORD_TYPE(RequestSetCountryTag)
RECORD_TYPE(RequestUpdatePrivacyVersion)
RECORD_TYPE(RequestUserNameUpdate)
RECORD_TYPE(URLBadgeData)
RECORD_TYPE(RequestFullAvatarURL)
RECORD_TYPE(FacebookSignInBonusResult)
RECORD_TYPE(RequestCanMigrateAccount)
RECORD_TYPE(CanMigrateAccountResult)
RECORD_TYPE(RequestProcessMigrationChoice)
RECORD_TYPE(MigrationChoiceProcessedResult)
RECORD_TYPE(SetFirebaseTokenRequest)
RECORD_TYPE(RequestSendPushNotification)
RECORD_TYPE(RequestLogAnalytics::AnalyticsLog)
RECORD_TYPE(RequestLogAnalytics)
RECORD_TYPE(RequestForceMigration)
RECORD_TYPE(RequestRetrieveMigrationStatus)
RECORD_TYPE(RetrieveMigrationStatusResult)
RECORD_TYPE(FullAvatarURLResult)
RECORD_TYPE(UserNameUpdateResult)
RECORD_TYPE(RequestSendAnalyticsSessionEnd)

void RequestLogAnalytics::AnalyticsLog::UpdateTimeStamp() {
    // The last brace closes the outermost object, so {"a":{"b":1}} becomes
    // {"a":{"b":1},"Timestamp":N}. The inserted text starts with a comma, so the object must
    // already have a member, and a second call would add a second Timestamp. Text without a
    // closing brace stays as it is.
    size_t end = json.rfind('}');
    if (end != std::string::npos)
        json.insert(end, ",\"Timestamp\":" + std::to_string(Clock::DeviceUtcNow().ticks));
}

}
