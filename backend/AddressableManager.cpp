/*
 * Decides when extra content is downloaded and tells everybody who waits for it. A request queues
 * its action, waits in a routine for the login and then reaches StartDownload, which lets one
 * download run at a time. Success and failure both end in AnswerAll, so callers read the outcome
 * from the flags. Initialize has to put the providers into ContentKit before InitializeAddressable
 * starts it.
 */
#include "backend/AddressableManager.h"

#include "backend/PlayFabStorageProviders.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/Shown.h"
#include "backend/TitleDataManager.h"
#include "backend/TutorialUserData.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "career/TutorialManager.h"
#include "data/DebugUtility.h"
#include "data/VersionData.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "stadium/world/BenchmarkManager.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIManager.h"

namespace {

constexpr const char* extraBiomes = "Assets/Art/Bundles/AddressableExtraBiomeDummy.prefab";
constexpr const char* extraCosmetics = "AddressableExtraCosmeticsDummy";
constexpr const char* hasExtraBiomes = "PreloadBundlesPref"; // preference: 1 once they are on the device

bool IsPastTutorial() {
    auto record = App::instance->userDataManager->GetData<TutorialUserData>();
    return record && std::ranges::count(record->completedBranchIDs, TutorialManager::mainTutorialFlow);
}

}

void AddressableManager::Initialize() {
    Log::Info("------------------------Initializing Addressables------------------------");
    const std::string& version = PlayfabUtilities::GetVersion();
    // Without title data or an entry for this version, AddressableVersion keeps its earlier value.
    // Version 2.1.0 with content version 3 gives 2.1.0r3.
    if (auto versions = App::instance->titleDataManager->GetData<PlayFabInterfaces::VersionData>())
        if (auto entry = versions->data.find(version); entry != versions->data.end())
            AddressableVersion = fmt::format("{}r{}", version, entry->second.addressableVersion);
    ContentKit& kit = ContentKit::Get();
    kit.catalogues = std::make_unique<PlayFabStorageJsonAssetProvider>();
    kit.hashes = std::make_unique<PlayFabStorageHashProvider>();
    kit.bundles = std::make_unique<PlayFabStorageAssetBundleProvider>();
    bool isMeasured = Preferences::GetInt(BenchmarkManager::HAS_BENCHMARKED_PREF) == 1;
    // Both conditions are needed. Otherwise the manager reports ready without having fetched
    // anything, and InitializeAddressable has to be called later.
    if (isMeasured && IsPastTutorial()) return InitializeAddressable();
    Log::Info("Still in tutorial. Do not download addressables to reduce cost.");
    mIsReady = true;
}

void AddressableManager::InitializeAddressable() {
    ContentKit::Get().Initialise([this](const ContentProvider::Answer& answer) {
        // Set before the answer is checked, so a failure also ends the wait of those who poll
        // IsReady.
        mIsReady = true;
        if (!answer.isProvided) return OnDownloadError(answer.error);
        Log::Info("Addressables Initalize Completed");
        DownloadAddressables(nullptr);
    });
}

void AddressableManager::DownloadAddressables(Action inOnComplete, bool inShowProgress) {
    // Queued even while a download is running; the action is then answered when that download
    // ends.
    if (inOnComplete) mOnComplete.push_back(std::move(inOnComplete));
    App::instance->StartRoutine(Download(inShowProgress));
}

Routine AddressableManager::Download(bool inShowProgress) {
    co_await Until([] { return App::instance->playfabAccountManager->IsLoggedIn(); });
    if (inShowProgress) {
        co_await Until([] { return UIManager::instance && UIManager::instance->IsReady(); });
        Show(DownloadProgress());
    }
    StartDownload();
}

void AddressableManager::StartDownload() {
    // Several routines can get here, but only the first starts a download. The flag is set before
    // the fetch, because mDownloads may answer within the call if its content is already there.
    if (std::exchange(mIsDownloading, true)) return;
    int32_t areBiomesThere = Preferences::GetInt(hasExtraBiomes);
    Log::Info(fmt::format("DOWNLOAD_EXTRA_BIOME_PREF:{}", areBiomesThere));
    std::vector<std::string> markers;
    // The biomes are skipped once the stored preference says they are on the device, while the
    // cosmetics are asked for in each download.
    if (!areBiomesThere) markers.emplace_back(extraBiomes);
    markers.emplace_back(extraCosmetics);
    mTotalBytes = 0;
    for (const std::string& marker : markers)
        ContentKit::Get().GetDownloadSize(marker, [this](int64_t bytes) {
            Log::Info(fmt::format("Current Addressable Object download size: {}", bytes));
            // The sizes arrive one by one and add up: 300 and 200 bytes make a total of 500.
            mTotalBytes += bytes;
        });
    mDownloads.DownloadAddressables(
        markers, [this] { OnDownloadComplete(); },
        [this](const std::string& message) { OnDownloadError(message); });
}

void AddressableManager::OnDownloadComplete() {
    Log::Info("Download Addressable complete");
    Preferences::SetInt(hasExtraBiomes, 1);
    // The flags must be right before AnswerAll, since the actions ask them how the download went.
    mIsDownloading = false;
    mIsDownloaded = true;
    AnswerAll();
}

void AddressableManager::OnDownloadError(const std::string& inMessage) {
    DebugUtility::LogExceptionSilent("Addressable Download Error. " + inMessage);
    ClearDownload();
    AnswerAll();
}

// Empties the list first, because an action may ask for another download.
void AddressableManager::AnswerAll() {
    for (const Action& action : std::exchange(mOnComplete, {}))
        action();
}

void AddressableManager::ClearDownload() {
    ContentKit::Get().ClearCache();
    // The cache is emptied above, so the preference has to go back to 0, or the next download
    // would leave out the biomes.
    Preferences::SetInt(hasExtraBiomes, 0);
    mIsDownloading = mIsDownloaded = false;
    mDownloads.ClearDownload();
}

// Despite the name this is a fraction from 0 to 1.
float AddressableManager::BundleDownloadPercentage() const {
    return mDownloads.GetAddressableDownloadProgress(mTotalBytes);
}
