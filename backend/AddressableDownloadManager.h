#pragma once
// Downloads extra content. Each content group has a marker asset; loading that downloads the whole group.

#include "platform/kits/ContentKit.h"

#include <vector>

class AddressableDownloadManager {
public:
    using Action = std::function<void()>;
    using OnError = std::function<void(const std::string& inMessage)>;

    // Calls one of the two functions, once; `inOnComplete` right away if the content is already there.
    void DownloadAddressables(const std::vector<std::string>& inMarkers, Action inOnComplete,
                              OnError inOnError);
    void ClearDownload(); // running downloads don't call back any more

    // 0 to 1, and below 1 until everything is there.
    float GetAddressableDownloadProgress(int64_t inTotalBytes) const;
    int64_t GetDownloadedBytes() const;
    void OnBakeComplete(); // frees the markers if the download is complete; the content stays

private:
    void OnMarkerLoaded(const ContentKit::Load& inLoad);

    std::vector<std::shared_ptr<ContentKit::Load>> mOperations;
    bool mHasDownloadCompleted = false;
    Action mOnComplete;
    OnError mOnError;
};
