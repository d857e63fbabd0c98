#pragma once
// Content that the app's package doesn't hold: further countries for stadiums, and looks that were added
// later. It is fetched once the user is past the tutorial, and asked for again when something needs it.

#include "backend/AddressableDownloadManager.h"
#include "platform/scene/Routine.h"

class AddressableManager {
public:
    using Action = std::function<void()>;

    static inline std::string AddressableVersion; // such as 2.1.0r3

    void Initialize();            // when the user is logged in
    void InitializeAddressable(); // once the tutorial is over
    bool IsReady() const { return mIsReady; }

    // The action is called at the end, also after a failure: ask AreAddressablesDownloaded.
    void DownloadAddressables(Action inOnComplete, bool inShowProgress = false);
    void ClearDownload();
    bool IsDownloadingAddressables() const { return mIsDownloading; }
    bool AreAddressablesDownloaded() const { return mIsDownloaded; }

    float BundleDownloadPercentage() const;
    int64_t DownloadedBytes() const { return mDownloads.GetDownloadedBytes(); }
    int64_t TotalBytes() const { return mTotalBytes; }
    void OnBakeComplete() { mDownloads.OnBakeComplete(); }

private:
    Routine Download(bool inShowProgress);
    void StartDownload();
    void OnDownloadComplete();
    void OnDownloadError(const std::string& inMessage);
    void AnswerAll();

    AddressableDownloadManager mDownloads;
    std::vector<Action> mOnComplete;
    int64_t mTotalBytes = 0;
    bool mIsReady = false;
    bool mIsDownloading = false;
    bool mIsDownloaded = false;
};
