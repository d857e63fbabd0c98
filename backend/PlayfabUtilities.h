#pragma once
// Small services around the backend that many parts of the game share.

#include "platform/device/Device.h"
#include "platform/kits/backend/BackendKit.h"

namespace PlayfabUtilities {

// The version of this build: year, release and patch. Tests set others.
inline std::string appVersion = "2024.1.4";
inline const std::string& GetVersion() { return appVersion; }
// The version under which the backend stores data for the app. All patches of a release share it, except on
// the development branch. Empty for a version without a patch number.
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

// For answers and errors that nobody else deals with. The user is told of an error.
void OnResultCallback(const ExecuteFunctionResult& inResult);
void OnErrorCallback(const PlayFabError& inError);
// If the device can't store anything: tells the user, keeps the work until that is fixed, and returns true.
// False for any other error.
bool WaitForStorage(const PlayFabError& inError, std::function<void()> inWork);
void TryStoringAgain();
// Whether it is worth asking again.
bool ErrorCodeToRetry(PlayFabErrorCode inCode);

// What others see of the user.
void UpdateDisplayName(const std::string& inName);
void UpdateAvatarURL(const std::string& inURL);
void SetFullAvatarURL(const std::string& inPlayfabID, const std::string& inPhotoURL);

// The language in a user's tags, such as "Language_French"; English if there is none. Throws if the tag names
// no known language.
SystemLanguage ExtractLanguagueFromTags(const std::vector<std::string>& inTags);

// Passes on the address of a user's picture; empty if there is none. For a deleted account, it is the
// picture and id of a bot, always the same one. `shouldError`: also tells the user of other failures.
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
