/*
 * Holds what the backend calls have in common: the version they report, how errors are shown,
 * which ones are worth a retry, and the work that waits for the device's storage. Work that fails
 * over storage is kept by WaitForStorage and run again by TryStoringAgain. The rest updates a
 * user's name and picture or looks up an avatar, with a bot standing in for a player who is gone.
 */
#include "backend/PlayfabUtilities.h"

#include "backend/AzureFunction.h"
#include "backend/ClientVersionManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/contract/AccountFunctions.h"
#include "data/BotDesignData.h"
#include "data/DebugUtility.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/SecureStorage.h"

#include <algorithm>

namespace PlayfabUtilities {

std::string GetVersionForPlayfab() {
    if (ClientVersionManager::GetClientBranch() == ClientVersionManager::Branch::Development)
        return appVersion;
    // Outside development the patch number is replaced by 0, so "1.24.3" gives "1.24.0". With
    // fewer than two dots the result is empty; if there is none, `minor + 1` wraps to 0 and the
    // second search fails too.
    size_t minor = appVersion.find('.');
    size_t patch = appVersion.find('.', minor + 1);
    return minor == std::string::npos || patch == std::string::npos ? "" : appVersion.substr(0, patch) + ".0";
}

void OnResultCallback(const ExecuteFunctionResult&) { Log::Info("Success!"); }

void OnErrorCallback(const PlayFabError& inError) {
    std::string text = NameOf(inError.code) + " : " + inError.Report();
    // Tools only log the error; a running game also shows it to the user.
    if (!DebugUtility::isPlaying) {
        Log::Error(inError.Report());
    } else if (inError.code == PlayFabErrorCode::ServiceUnavailable) {
        services.showError(inError);
        Log::Warning(text);
    } else {
        DebugUtility::LogExceptionSilent(text);
        services.showError(inError);
    }
}

namespace {

std::vector<std::function<void()>> waitingForStorage; // in the order in which it was asked for

}

// Returns true if it has taken over the error, in which case the caller must not report it as
// well.
bool WaitForStorage(const PlayFabError& inError, std::function<void()> inWork) {
    if (inError.storage == StorageProblem::None) return false;
    waitingForStorage.push_back(std::move(inWork));
    services.showStorageProblem(inError.storage);
    return true;
}

void TryStoringAgain() {
    SecureStorage::StoreAgain();
    // The list is swapped out first because work that fails again adds itself back. It then waits
    // for the next call instead of changing the list during the loop.
    for (auto& work : std::exchange(waitingForStorage, {}))
        work();
}

bool ErrorCodeToRetry(PlayFabErrorCode inCode) {
    switch (inCode) {
    case PlayFabErrorCode::ServiceUnavailable:
    case PlayFabErrorCode::DownstreamServiceUnavailable:
    case PlayFabErrorCode::InvalidAPIEndpoint:
    case PlayFabErrorCode::ConcurrentEditError:
    case PlayFabErrorCode::APIClientRequestRateLimitExceeded:
    case PlayFabErrorCode::CloudScriptExecutionTimeLimitExceeded:
    case PlayFabErrorCode::OverLimit:
    case PlayFabErrorCode::DataUpdateRateExceeded:
    case PlayFabErrorCode::APIConcurrentRequestLimitExceeded:
        return true;
    default:
        return false;
    }
}

void UpdateDisplayName(const std::string& inName) {
    BackendKit::Get().UpdateUserTitleDisplayName(inName, nullptr, [inName](const PlayFabError& error) {
        if (!WaitForStorage(error, [inName] { UpdateDisplayName(inName); })) OnErrorCallback(error);
    });
}

void UpdateAvatarURL(const std::string& inURL) {
    BackendKit::Get().UpdateAvatarUrl(inURL, nullptr, [inURL](const PlayFabError& error) {
        if (!WaitForStorage(error, [inURL] { UpdateAvatarURL(inURL); })) OnErrorCallback(error);
    });
}

void SetFullAvatarURL(const std::string& inPlayfabID, const std::string& inPhotoURL) {
    PlayFabInterfaces::RequestFullAvatarURL request;
    request.playfabID = inPlayfabID;
    request.photoURL = inPhotoURL;
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestFullAvatarURL, request, nullptr);
}

SystemLanguage ExtractLanguagueFromTags(const std::vector<std::string>& inTags) {
    auto tag = std::ranges::find_if(
        inTags, [](const std::string& text) { return text.find("Language") != text.npos; });
    if (tag == inTags.end()) return SystemLanguage::English;
    // The language is what follows the last underscore, so "Language_German" gives "German".
    // Without an underscore, `rfind` plus one is 0 and the whole tag is tried. An unknown name
    // throws, whereas a missing tag means English.
    auto language = ValueOf<SystemLanguage>(tag->substr(tag->rfind('_') + 1));
    if (!language) throw std::invalid_argument("No language: " + *tag);
    return *language;
}

namespace {

bool IsGone(PlayFabErrorCode inCode) {
    return inCode == PlayFabErrorCode::PlayerNotInGame || inCode == PlayFabErrorCode::InvalidAccount ||
           inCode == PlayFabErrorCode::ProfileDoesNotExist || inCode == PlayFabErrorCode::AccountDeleted;
}

std::string BotInPlaceOf(const std::string& inPlayfabID) {
    // The hash of the player's ID steers the choice, which ties the bot to the player.
    return ExtensionMethodsUtility::GetRandomElement(PlayFabInterfaces::BotDesignData::Instance().botIds,
                                                     Text::Hash(inPlayfabID));
}

}

// The callback gets the ID of the profile that was found, which is the bot's if the player is
// gone. For other errors it isn't called, and the user hears of them only with `shouldError`.
void GetAvatarURL(const std::string& inPlayfabID, AvatarCallback inCallback, bool shouldError) {
    auto request = [=](const std::string& id, auto onGone) {
        PlayfabFunctionUtilities::GetPlayerProfile(
            {.playfabID = id, .profileConstraints = {.avatarUrl = true}},
            [=](const PlayerProfileModel& profile) { inCallback(profile.playfabID, profile.avatarUrl); },
            [=](const PlayFabError& error) {
                // GetPlayerProfile has already used up its retries here, so a player who is gone
                // is replaced only after about 6 seconds of waiting.
                if (IsGone(error.code))
                    onGone();
                else if (shouldError)
                    OnErrorCallback(error);
            });
    };
    // The lambda holds its own copies of `request` and the callback, because the answer can come
    // after this function has returned.
    request(inPlayfabID, [=] {
        std::string bot = BotInPlaceOf(inPlayfabID);
        // If the bot is gone as well, it isn't replaced again.
        request(bot, [=] { inCallback(bot, ""); });
    });
}

}
