#pragma once
// One download of extra content: each of its groups has a marker, and loading that fetches the group.

#include "platform/kits/ContentKit.h"

#include <vector>

class AddressableDownloadManager {
public:
    using Action = std::function<void()>;
    using OnError = std::function<void(const std::string& inMessage)>;

    // Either of the two is called, once. Content that is there already is a success at once.
    void DownloadAddressables(const std::vector<std::string>& inMarkers, Action inOnComplete,
                              OnError inOnError);
    void ClearDownload(); // what still runs is not answered

    // 0 to 1, and below 1 until everything is there.
    float GetAddressableDownloadProgress(int64_t inTotalBytes) const;
    int64_t GetDownloadedBytes() const;
    void OnBakeComplete(); // the markers themselves are not needed any more

private:
    void OnMarkerLoaded(const ContentKit::Load& inLoad);

    std::vector<std::shared_ptr<ContentKit::Load>> mOperations;
    bool mHasDownloadCompleted = false;
    Action mOnComplete;
    OnError mOnError;
};
