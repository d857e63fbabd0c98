#pragma once
// Small services around the backend that many parts of the game share.

#include "platform/device/Device.h"
#include "platform/kits/backend/BackendKit.h"

namespace PlayfabUtilities {

// Of this build: year, release and patch. Tests play others.
inline std::string appVersion = "2024.1.4";
inline const std::string& GetVersion() { return appVersion; }
// By which the backend knows the app: patches of a release share what it stores for them, but on the
// development branch each has its own. Empty for a version without a patch number.
std::string GetVersionForPlayfab();
inline std::string GetCatalogVersion() { return GetVersionForPlayfab(); }

// The backends of the two branches; the kit is set to one of them.
constexpr std::string_view PLAYFAB_TITLE_ID_DEV_BRANCH = "3A7D1";
constexpr std::string_view PLAYFAB_TITLE_ID_PRODUCTION_BRANCH = "9C6E2";

// A stored file.
class AzureFile {
public:
    AzureFile(std::string inContainerName, std::string inBlobName)
        : mContainerName(std::move(inContainerName)), mBlobName(std::move(inBlobName)) {}
    const std::string& GetContainerName() const { return mContainerName; }
    const std::string& GetBlobName() const { return mBlobName; }

private:
    std::string mContainerName;
    std::string mBlobName;
};

// For answers and errors that nobody else deals with. The player is told of an error.
void OnResultCallback(const ExecuteFunctionResult& inResult);
void OnErrorCallback(const PlayFabError& inError);
// For work that failed because the device can't store anything: tells the player, and keeps the work until he
// has mended that. False for any other error.
bool WaitForStorage(const PlayFabError& inError, std::function<void()> inWork);
void TryStoringAgain();
// Whether it is worth asking again.
bool ErrorCodeToRetry(PlayFabErrorCode inCode);

// What others see of the user.
void UpdateDisplayName(const std::string& inName);
void UpdateAvatarURL(const std::string& inURL);
void SetFullAvatarURL(const std::string& inPlayfabID, const std::string& inPhotoURL);

// Of a user's tags, such as "Language_French"; without one it is English. A tag that names none throws.
SystemLanguage ExtractLanguagueFromTags(const std::vector<std::string>& inTags);

// The address of a player's picture; empty if he has none. For an account that is gone it is a bot's, always
// the same one, and the id is the bot's too. Other failures are told to the player only if `shouldError`.
using AvatarCallback = std::function<void(const std::string& playfabID, const std::string& address)>;
void GetAvatarURL(const std::string& inPlayfabID, AvatarCallback inCallback, bool shouldError);

// The dialogs that the screens provide.
struct Services {
    std::function<void(const PlayFabError&)> showError = [](const PlayFabError&) {};
    std::function<void()> showNoConnectionError = [] {};
    std::function<void(StorageProblem)> showStorageProblem = [](StorageProblem) {};
};
inline Services services;

}
