/*
 * Declares what the backend does for requests about an account: language and country, name and
 * picture, a club from another file, the Facebook bonus. Each function is given the Career of the
 * caller.
 */
#pragma once

#include "backend/contract/AccountFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::SetClientVersionResult
SetClientVersion(Career& ioCareer, const PlayFabInterfaces::RequestSetClientVersion& inRequest);
void UpdateLanguageTag(Career& ioCareer, const PlayFabInterfaces::RequestSetLanguageTag& inRequest);
void UpdateCountryTag(Career& ioCareer, const PlayFabInterfaces::RequestSetCountryTag& inRequest);
void UpdatePrivacyVersion(Career& ioCareer, const PlayFabInterfaces::RequestUpdatePrivacyVersion& inRequest);
void RequestFullAvatarURL(Career& ioCareer, const PlayFabInterfaces::RequestFullAvatarURL& inRequest);
void RequestUserNameUpdate(Career& ioCareer, const PlayFabInterfaces::RequestUserNameUpdate& inRequest);
PlayFabInterfaces::CanMigrateAccountResult CanMigrateAccountAcrossTitles(Career& ioCareer);
// Looks for the former club again and does nothing unless the request names its account. Either
// choice is recorded, after which CanMigrateAccountAcrossTitles no longer offers one.
PlayFabInterfaces::MigrationChoiceProcessedResult
ProcessMigrationChoice(Career& ioCareer, const PlayFabInterfaces::RequestProcessMigrationChoice& inRequest);
PlayFabInterfaces::FacebookSignInBonusResult GetSignInFacebookBonus(Career& ioCareer);
void ResetReconnectionData(Career& ioCareer);

// For requests that need nothing done here, such as those about notifications on phones.
void DoNothing(Career& ioCareer);

}
