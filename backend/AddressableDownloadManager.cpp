/*
 * Fetches a set of markers through ContentKit and answers once for the whole set. Each load
 * reports to OnMarkerLoaded, which fails the set at the first error or finishes it when the last
 * load is in. The list of loads and the completed flag carry the state between calls, and the
 * progress is worked out from both.
 */
#include "backend/AddressableDownloadManager.h"

#include "platform/base/Log.h"

#include <algorithm>

using State = ContentKit::Load::State;

void AddressableDownloadManager::DownloadAddressables(const std::vector<std::string>& inMarkers,
                                                      Action inOnComplete, OnError inOnError) {
    Log::Info("Started downloading addressables");
    if (mHasDownloadCompleted) {
        Log::Info("Addressables are already downloaded");
        return inOnComplete();
    }
    ClearDownload();
    mOnComplete = std::move(inOnComplete);
    mOnError = std::move(inOnError);
    for (const std::string& marker : inMarkers)
        mOperations.push_back(
            ContentKit::Get().Fetch(marker, [this](const ContentKit::Load& load) { OnMarkerLoaded(load); }));
}

// One group that failed makes the whole download fail.
void AddressableDownloadManager::OnMarkerLoaded(const ContentKit::Load& inLoad) {
    if (inLoad.state == State::Failed) {
        // Copied first, because inLoad may belong to the list that ClearDownload empties. The
        // handler is taken out too, as ClearDownload resets it.
        std::string error = inLoad.error;
        OnError onError = std::exchange(mOnError, nullptr);
        ClearDownload();
        return onError(error);
    }
    Log::Info("Download bundle " + inLoad.address + " completed");
    if (!std::ranges::all_of(mOperations, [](auto& load) { return load->state == State::Loaded; })) return;
    mHasDownloadCompleted = true;
    Log::Info(fmt::format("Download bundles completed. Number of files downloaded:{}", mOperations.size()));
    std::exchange(mOnComplete, nullptr)();
}

void AddressableDownloadManager::ClearDownload() {
    // A load is shared and may outlive this list, so its callback is cut before the list lets go
    // of it.
    for (auto& load : mOperations)
        load->onDone = nullptr;
    mOperations.clear();
    mHasDownloadCompleted = false;
    mOnComplete = nullptr;
    mOnError = nullptr;
}

void AddressableDownloadManager::OnBakeComplete() {
    // The flag stays set, so progress remains 1 and a further request is answered at once.
    if (mHasDownloadCompleted) mOperations.clear();
}

float AddressableDownloadManager::GetAddressableDownloadProgress(int64_t inTotalBytes) const {
    constexpr float beforeTheEnd = 0.99f;
    if (mHasDownloadCompleted) return 1;
    if (mOperations.empty()) return 0;
    // With 50 of 200 bytes the share is 0.25 and the result 0.2475. A total of 0 counts as a full
    // share and gives 0.99.
    double share =
        inTotalBytes > 0 ? static_cast<double>(GetDownloadedBytes()) / static_cast<double>(inTotalBytes) : 1;
    return beforeTheEnd * static_cast<float>(std::clamp(share, 0.0, 1.0));
}

int64_t AddressableDownloadManager::GetDownloadedBytes() const {
    int64_t bytes = 0;
    for (auto& load : mOperations)
        bytes += load->downloadedBytes;
    return bytes;
}
