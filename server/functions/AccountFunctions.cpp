#include "server/functions/AccountFunctions.h"

#include "app/UserDataManager.h"
#include "backend/ClientVersionUserData.h"

using namespace PlayFabInterfaces;

SetClientVersionResult CloudFunctions::SetClientVersion(Career& ioCareer,
                                                        const RequestSetClientVersion& inRequest) {
    if (inRequest.userData) ioCareer.Change<ClientVersionUserData>()->version = inRequest.userData->version;
    if (!inRequest.languageTag.empty()) ioCareer.account.languageTag = inRequest.languageTag;
    SetClientVersionResult result;
    // Also when a first start was cut short: otherwise the game would look for a career that there isn't.
    result.requiresGameReset = !ioCareer.account.HasCareer();
    return result;
}

void CloudFunctions::UpdateLanguageTag(Career& ioCareer, const RequestSetLanguageTag& inRequest) {
    ioCareer.account.languageTag = inRequest.languageTag;
}

void CloudFunctions::UpdateCountryTag(Career& ioCareer, const RequestSetCountryTag& inRequest) {
    ioCareer.account.countryTag = inRequest.countryTag;
}

void CloudFunctions::UpdatePrivacyVersion(Career& ioCareer, const RequestUpdatePrivacyVersion& inRequest) {
    if (inRequest.userData) *ioCareer.Change<NoticeVersionUserData>() = *inRequest.userData;
}

// These two name an account. Nobody but its owner may speak for it.
void CloudFunctions::RequestFullAvatarURL(Career& ioCareer,
                                          const PlayFabInterfaces::RequestFullAvatarURL& inRequest) {
    if (inRequest.playfabID == ioCareer.account.id) ioCareer.account.avatarUrl = inRequest.photoURL;
}

void CloudFunctions::RequestUserNameUpdate(Career& ioCareer,
                                           const PlayFabInterfaces::RequestUserNameUpdate& inRequest) {
    if (inRequest.playfabID == ioCareer.account.id)
        ioCareer.account.displayName = inRequest.firstName + " " + inRequest.lastName;
}

CanMigrateAccountResult CloudFunctions::CanMigrateAccountAcrossTitles(Career&) { return {}; }

MigrationChoiceProcessedResult CloudFunctions::ProcessMigrationChoice(Career&) { return {}; }

void CloudFunctions::DoNothing(Career&) {}
