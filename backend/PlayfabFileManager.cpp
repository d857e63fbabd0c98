/*
 * Gets portraits from the texture cache or, failing that, from the backend in two steps: a call
 * for the download address, then the download itself. Requests wait in mActiveRequests under their
 * content key until the address arrives, and are then handed to the download. Address calls beyond
 * the limit put their key into mRequestQueue, which a timer routine empties in batches. OnStart
 * must run first, as it creates the cache.
 */
#include "backend/PlayfabFileManager.h"

#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "data/DebugUtility.h"
#include "platform/base/FileUtility.h"
#include "platform/base/Http.h"
#include "platform/base/Log.h"
#include "platform/scene/Component.h"
#include "platform/ui/SpriteUtility.h"

#include <filesystem>

namespace {

constexpr const char* texturePath = "Photos";
constexpr float waitCallTime = 60; // seconds

}

void PlayfabFileManager::OnStart() {
    mCallCount = 0;
    std::string folder = Files::DataFolder() + "/" + texturePath;
    std::error_code error;
    // This overload reports failure through `error` instead of throwing, so the cache is created
    // even if the folder can't be.
    std::filesystem::create_directories(folder, error);
    if (error) DebugUtility::LogExceptionSilent("There is no folder for pictures: " + error.message());
    textureCache = std::make_unique<TextureCache>(folder);
}

void PlayfabFileManager::OnReload() {
    // An address that arrives after this finds no entry in Download and is ignored. Downloads
    // under way hold their own list and still call back.
    mActiveRequests.clear();
    mRequestQueue.clear();
}

void PlayfabFileManager::OnApplicationQuit() {
    if (textureCache) textureCache->SaveLocalCache();
}

std::string PlayfabFileManager::ImageNameToApiKey(const std::string& inFileName) {
    return fmt::format("{}/Footballers/{}.png.zip", texturePath, inFileName);
}

void PlayfabFileManager::RetrieveImage(const std::string& inFileName, TextureCache::OnSprite inCallback) {
    if (inFileName.empty()) return Log::Warning("File name is not valid.");
    textureCache->RequestSprite(inFileName, inCallback,
                                [this](const std::string& name, const TextureCache::OnSprite& callback) {
                                    RequestSpriteFromCDN(name, callback);
                                });
}

void PlayfabFileManager::LoadCachedImage(const std::string& inFileName) {
    // Names that aren't cached are skipped, as no function for fetching them is passed on.
    if (textureCache->Contains(inFileName)) textureCache->RequestSprite(inFileName, nullptr, nullptr);
}

void PlayfabFileManager::RequestSpriteFromCDN(const std::string& inFileName,
                                              TextureCache::OnSprite inCallback) {
    std::string key = ImageNameToApiKey(inFileName);
    std::vector<Waiting>& waiting = mActiveRequests[key];
    waiting.push_back({inFileName, std::move(inCallback)});
    if (!mRequestRoutine.IsRunning())
        mRequestRoutine = PlayfabFunctionUtilities::services.host->StartRoutine(RequestTimerRoutine());
    // Only the first request for a key asks for the address. Later ones just join the list and are
    // served by the same download.
    if (waiting.size() == 1) RetrieveObject(key);
}

void PlayfabFileManager::RetrieveObject(const std::string& inKey) {
    if (mCallCount >= mApiCallLimit) return mRequestQueue.push_back(inKey);
    mCallCount++;
    BackendKit::Get().GetContentDownloadUrl(
        {.key = inKey, .thruCDN = true}, [=, this](const std::string& address) { Download(inKey, address); },
        [=, this](const PlayFabError& error) {
            // This drops the waiting requests without calling them back. If the entry stayed, the
            // list would never have size 1 again and the key would not be asked for anymore.
            mActiveRequests.erase(inKey); // the next request tries again
            PlayfabUtilities::OnErrorCallback(error);
        });
}

void PlayfabFileManager::Download(const std::string& inKey, const std::string& inAddress) {
    // Taking the list out marks the key as idle, so a request made during the download starts a
    // new one.
    auto waiting = mActiveRequests.extract(inKey);
    if (!waiting) return;
    Http::Send({.address = inAddress},
               [this, list = std::move(waiting.mapped()), inAddress](const Http::Answer& answer) {
                   bool isMissing = answer.status == 403 || answer.status == 503;
                   if (isMissing)
                       return Log::Warning(answer.error.empty() ? "Missing: " + inAddress : answer.error);
                   if (!answer.error.empty() || answer.status != 200)
                       return DebugUtility::LogExceptionSilent("Url: " + inAddress + " " + answer.error);
                   for (const Waiting& each : list)
                       OnDownloaded(each, answer.body);
               });
}

void PlayfabFileManager::OnDownloaded(const Waiting& inWaiting, ByteView inArchive) {
    try {
        auto png = FileUtility::DecompressBytes(inArchive);
        auto sprite = png ? SpriteUtility::BytesToSprite(inWaiting.fileName, *png) : std::nullopt;
        if (!sprite) throw std::runtime_error("it holds no picture");
        // Several requests in the list can be for the same picture, which needs storing just once.
        if (!textureCache->Contains(inWaiting.fileName))
            textureCache->Store(inWaiting.fileName, *sprite, *png);
        if (inWaiting.callback) inWaiting.callback(*sprite);
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("A picture can't be used: " + inWaiting.fileName, error);
    }
}

// Ends after the first minute that leaves no requests waiting.
Routine PlayfabFileManager::RequestTimerRoutine() {
    while (true) {
        co_await Seconds(waitCallTime);
        if (mRequestQueue.empty()) co_return;
        mCallCount = 0;
        Log::Info("On Timer Elapsed");
        // The count was just reset, so RetrieveObject can't put keys back into the queue within
        // this loop. If 250 portraits are requested at once, 100 go out immediately, 100 after the
        // first minute and 50 after the second; the third wait finds the queue empty and ends the
        // routine.
        for (int32_t i = 0; i < mApiCallLimit && !mRequestQueue.empty(); i++) {
            std::string key = mRequestQueue.front();
            mRequestQueue.pop_front();
            RetrieveObject(key);
        }
    }
}
