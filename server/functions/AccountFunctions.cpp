#include "server/functions/AccountFunctions.h"

#include "backend/ClientVersionUserData.h"
#include "backend/UserDataManager.h"
#include "club/Person.h"
#include "club/PlayerUserData.h"
#include "club/TeamUserData.h"
#include "data/DebugUtility.h"
#include "data/FreeRewardDesignData.h"
#include "net/online/ReconnectUserData.h"
#include "platform/device/Device.h"
#include "server/Inputs.h"
#include "server/functions/TeamFunctions.h"

using namespace PlayFabInterfaces;

namespace {

// Checked, because others who ask for this user's language get the tag as it is.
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
    // Also if a first start was cut short: otherwise the game would look for a career that doesn't exist.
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

// The next two requests name an account, which only its owner may change.
void CloudFunctions::RequestFullAvatarURL(Career& ioCareer,
                                          const PlayFabInterfaces::RequestFullAvatarURL& inRequest) {
    if (inRequest.playfabID == ioCareer.account.id)
        ioCareer.account.avatarUrl = Inputs::ReadBadge(inRequest.photoURL);
}

void CloudFunctions::RequestUserNameUpdate(Career& ioCareer,
                                           const PlayFabInterfaces::RequestUserNameUpdate& inRequest) {
    if (inRequest.playfabID != ioCareer.account.id || !Inputs::IsPlainName(inRequest.firstName) ||
        !Inputs::IsPlainName(inRequest.lastName))
        return;
    ioCareer.account.displayName = inRequest.firstName + " " + inRequest.lastName;
    // The manager gets the name for free only if it comes from Facebook.
    auto club = ioCareer.Get<TeamUserData>();
    if (ioCareer.IsLinked("Facebook") && club->manager)
        SetManager(ioCareer, inRequest.firstName, inRequest.lastName, club->manager->GetCountry());
}

// Bringing along a club that was founded in another file on this device. The backend finds out for itself
// which one that is.

namespace {

// Accounts that have been asked, and whether their club came along
constexpr const char* migrations = ".Migrations";

struct FormerCareer {
    std::unique_ptr<Store> file;
    std::string account; // empty if there is none to bring along
};

FormerCareer FindFormerCareer(Career& ioCareer) {
    if (ioCareer.formerBackend.empty() || ioCareer.device.empty() ||
        ioCareer.GetGroupRecord(migrations, ioCareer.account.id))
        return {};
    try {
        auto file = std::make_unique<Store>(ioCareer.formerBackend);
        file->Open();
        auto id = file->FindAccountOfDevice(ioCareer.device);
        auto account = id ? file->GetAccount(*id) : std::nullopt;
        if (account && account->HasCareer()) return {std::move(file), *id};
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("The club from before can't be read", error);
    }
    return {};
}

}

CanMigrateAccountResult CloudFunctions::CanMigrateAccountAcrossTitles(Career& ioCareer) {
    FormerCareer former = FindFormerCareer(ioCareer);
    return {!former.account.empty(), former.account};
}

MigrationChoiceProcessedResult
CloudFunctions::ProcessMigrationChoice(Career& ioCareer, const RequestProcessMigrationChoice& inRequest) {
    FormerCareer former = FindFormerCareer(ioCareer);
    if (former.account.empty() || inRequest.playfabIdToCopy != former.account) return {}; // not this user's
    if (inRequest.shouldMigrate)
        ioCareer.TakeOver(*former.file, former.account);
    else
        ioCareer.wallet.Earn(Currency::Influence,
                             ioCareer.rules.Get<FreeRewardDesignData>().migrationDeniedInfluenceReward);
    ioCareer.SetGroupRecord(migrations, ioCareer.account.id, inRequest.shouldMigrate ? "true" : "false");
    return {.shouldRestart = true};
}

// Given once, for signing in with Facebook.
FacebookSignInBonusResult CloudFunctions::GetSignInFacebookBonus(Career& ioCareer) {
    if (ioCareer.Get<PlayerUserData>()->facebookBonusGained || !ioCareer.IsLinked("Facebook")) return {};
    ioCareer.Change<PlayerUserData>()->facebookBonusGained = true;
    ioCareer.wallet.Earn(Currency::Influence,
                         ioCareer.rules.Get<FreeRewardDesignData>().facebookInfluenceReward);
    return {ioCareer.wallet.GetResult(true)};
}

void CloudFunctions::ResetReconnectionData(Career& ioCareer) { *ioCareer.Change<ReconnectUserData>() = {}; }

void CloudFunctions::DoNothing(Career&) {}
