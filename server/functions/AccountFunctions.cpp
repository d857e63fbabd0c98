#include "server/functions/AccountFunctions.h"

#include "app/UserDataManager.h"
#include "backend/ClientVersionUserData.h"
#include "net/online/ReconnectUserData.h"
#include "platform/device/Device.h"
#include "server/Inputs.h"

using namespace PlayFabInterfaces;

namespace {

// Whoever asks for this player's language gets the tag as it is.
void SetLanguage(Account& ioAccount, const std::string& inTag) {
    constexpr std::string_view prefix = "Language_";
    if (inTag.starts_with(prefix) && ValueOf<SystemLanguage>(inTag.substr(prefix.size())))
        ioAccount.languageTag = inTag;
}

}

SetClientVersionResult CloudFunctions::SetClientVersion(Career& ioCareer,
                                                        const RequestSetClientVersion& inRequest) {
    if (inRequest.userData) ioCareer.Change<ClientVersionUserData>()->version = inRequest.userData->version;
    SetLanguage(ioCareer.account, inRequest.languageTag);
    SetClientVersionResult result;
    // Also when a first start was cut short: otherwise the game would look for a career that there isn't.
    result.requiresGameReset = !ioCareer.account.HasCareer();
    return result;
}

void CloudFunctions::UpdateLanguageTag(Career& ioCareer, const RequestSetLanguageTag& inRequest) {
    SetLanguage(ioCareer.account, inRequest.languageTag);
}

void CloudFunctions::UpdateCountryTag(Career& ioCareer, const RequestSetCountryTag& inRequest) {
    if (Inputs::IsName(inRequest.countryTag)) ioCareer.account.countryTag = inRequest.countryTag;
}

void CloudFunctions::UpdatePrivacyVersion(Career& ioCareer, const RequestUpdatePrivacyVersion& inRequest) {
    if (inRequest.userData) *ioCareer.Change<NoticeVersionUserData>() = *inRequest.userData;
}

// These two name an account. Nobody but its owner may speak for it.
void CloudFunctions::RequestFullAvatarURL(Career& ioCareer,
                                          const PlayFabInterfaces::RequestFullAvatarURL& inRequest) {
    if (inRequest.playfabID == ioCareer.account.id && Inputs::IsAddress(inRequest.photoURL))
        ioCareer.account.avatarUrl = inRequest.photoURL;
}

void CloudFunctions::RequestUserNameUpdate(Career& ioCareer,
                                           const PlayFabInterfaces::RequestUserNameUpdate& inRequest) {
    if (inRequest.playfabID == ioCareer.account.id && Inputs::IsName(inRequest.firstName) &&
        Inputs::IsName(inRequest.lastName))
        ioCareer.account.displayName = inRequest.firstName + " " + inRequest.lastName;
}

CanMigrateAccountResult CloudFunctions::CanMigrateAccountAcrossTitles(Career&) { return {}; }

MigrationChoiceProcessedResult CloudFunctions::ProcessMigrationChoice(Career&) { return {}; }

void CloudFunctions::ResetReconnectionData(Career& ioCareer) {
    *ioCareer.Change<ReconnectUserData>() = {};
}

void CloudFunctions::DoNothing(Career&) {}
