/*
 * Defines the requests and results that the game exchanges with cloud functions about the account.
 * A request derives from RequestBase and passes that base to DERIVED_RECORD along with its own
 * fields, while a plain result uses RECORD. A field belongs to the record through the macro's
 * list, so a new one has to be added there as well as to the struct. The structs hold data and
 * defaults; the one method with work to do stamps an analytics log before it is sent.
 */
#pragma once
// The account, its messages, its log, and the version of the app that it is played with.

#include "backend/PushNotifications.h"
#include "backend/RequestBase.h"

// Forward declarations are enough, as the requests below hold these classes only through shared
// pointers. Code that looks inside them includes their headers itself.
struct ClientVersionUserData;
struct NoticeVersionUserData;

namespace PlayFabInterfaces {

struct RequestSetClientVersion : RequestBase {
    std::shared_ptr<ClientVersionUserData> userData;
    std::string languageTag;
    DERIVED_RECORD(RequestSetClientVersion, RequestBase, userData, languageTag)
};

// Unlike the other results in this header, this one derives from RequestBase, so a change to that
// base changes this answer too.
struct SetClientVersionResult : RequestBase {
    // The flags start as false, so a result that nothing has filled in asks for no reset, restart
    // or fetch.
    bool requiresGameReset = false;
    bool requiresGameRestart = false;
    bool refreshFinances = false;
    bool fetchNews = false;
    bool fetchEvents = false;
    bool isStaggingAccount = false;
    DERIVED_RECORD(SetClientVersionResult, RequestBase, requiresGameReset, requiresGameRestart,
                   refreshFinances, fetchNews, fetchEvents, isStaggingAccount)
};

// For UpdateLanguageTag.
struct RequestSetLanguageTag : RequestBase {
    std::string languageTag;
    std::string systemLanguage;
    DERIVED_RECORD(RequestSetLanguageTag, RequestBase, languageTag, systemLanguage)
};

// For UpdateCountryTag.
struct RequestSetCountryTag : RequestBase {
    std::string countryTag;
    DERIVED_RECORD(RequestSetCountryTag, RequestBase, countryTag)
};

struct RequestUpdatePrivacyVersion : RequestBase {
    // Both notice versions travel in one record and start at 0. A sender that raises one has to
    // fill in the other with its current value, or it goes out as 0.
    std::shared_ptr<NoticeVersionUserData> userData;
    DERIVED_RECORD(RequestUpdatePrivacyVersion, RequestBase, userData)
};

struct RequestUserNameUpdate : RequestBase {
    std::string playfabID;
    std::string firstName;
    std::string lastName;
    DERIVED_RECORD(RequestUserNameUpdate, RequestBase, playfabID, firstName, lastName)
};

// The club's badge: its JSON text stands in for the address of the user's picture.
struct URLBadgeData {
    // For emblem 3 and kit 7 the text holds these two numbers and no address, so code that shows a
    // user's picture has to tell the two kinds of text apart before it loads anything.
    int32_t emblemID = 0;
    int32_t kitID = 0;
    RECORD(URLBadgeData, emblemID, kitID)
};

struct RequestFullAvatarURL : RequestBase {
    std::string playfabID;
    std::string photoURL;
    DERIVED_RECORD(RequestFullAvatarURL, RequestBase, playfabID, photoURL)
};

// For GetSignInFacebookBonus.
struct FacebookSignInBonusResult {
    std::shared_ptr<FinanceModifyResult> financeResult;
    RECORD(FacebookSignInBonusResult, financeResult)
};

// For CanMigrateAccountAcrossTitles.
struct RequestCanMigrateAccount : RequestBase {
    std::string customId;
    DERIVED_RECORD(RequestCanMigrateAccount, RequestBase, customId)
};

// For CanMigrateAccountAcrossTitles.
struct CanMigrateAccountResult {
    bool canMigrate = false;
    std::string sourcePlayfabID;
    RECORD(CanMigrateAccountResult, canMigrate, sourcePlayfabID)
};

struct RequestProcessMigrationChoice : RequestBase {
    // A request left at its defaults declines the migration and names no account.
    bool shouldMigrate = false;
    std::string playfabIdToCopy;
    DERIVED_RECORD(RequestProcessMigrationChoice, RequestBase, shouldMigrate, playfabIdToCopy)
};

// For ProcessMigrationChoice.
struct MigrationChoiceProcessedResult {
    bool shouldRestart = false;
    RECORD(MigrationChoiceProcessedResult, shouldRestart)
};

struct SetFirebaseTokenRequest : RequestBase {
    std::string token;
    DERIVED_RECORD(SetFirebaseTokenRequest, RequestBase, token)
};

struct RequestSendPushNotification : RequestBase {
    // The default is the test type, so a sender of a real message has to set it.
    PushType type = PushType::Test;
    std::string header;
    std::string description;
    std::string targetPlayfabID;
    std::string contentJson;
    DERIVED_RECORD(RequestSendPushNotification, RequestBase, type, header, description, targetPlayfabID,
                   contentJson)
};

struct RequestLogAnalytics : RequestBase {
    struct AnalyticsLog {
        std::string category;
        std::string json; // an object
        RECORD(AnalyticsLog, category, json)

        // Adds the time to the object.
        void UpdateTimeStamp();
    };

    // One request can carry several logs. UpdateTimeStamp works on a single log, so each can have
    // a time of its own rather than one for the whole batch.
    std::vector<AnalyticsLog> logs;
    DERIVED_RECORD(RequestLogAnalytics, RequestBase, logs)
};

// The backend knows these too. This version of the game doesn't send or read them.

struct RequestForceMigration : RequestBase {
    std::string sourceAccountID;
    std::string targetAccountID;
    DERIVED_RECORD(RequestForceMigration, RequestBase, sourceAccountID, targetAccountID)
};

struct RequestRetrieveMigrationStatus : RequestBase {
    std::string targetAccountID;
    DERIVED_RECORD(RequestRetrieveMigrationStatus, RequestBase, targetAccountID)
};

struct RetrieveMigrationStatusResult {
    bool migrationCompleted = false;
    std::string sourceAccountID;
    std::string targetAccountID;
    RECORD(RetrieveMigrationStatusResult, migrationCompleted, sourceAccountID, targetAccountID)
};

struct FullAvatarURLResult {
    std::string playfabID;
    std::string avatarURL;
    RECORD(FullAvatarURLResult, playfabID, avatarURL)
};

struct UserNameUpdateResult {
    std::string playfabID;
    RECORD(UserNameUpdateResult, playfabID)
};

using RequestFacebookSignInBonus = RequestBase;

struct RequestSendAnalyticsSessionEnd : RequestBase {
    float sessionLengthInSeconds = 0;
    DERIVED_RECORD(RequestSendAnalyticsSessionEnd, RequestBase, sessionLengthInSeconds)
};

}
