#pragma once
// Pictures of the club's stadiums, one for each region, kept on this device.

#include "platform/draw/Picture.h"
#include "platform/ui/Sprite.h"

#include <functional>
#include <future>
#include <map>

class StadiumSnapshotCache {
public:
    using Callback = std::function<void(const Sprite&)>;

    // Replaces the region's earlier picture. The file is written in the background.
    void Store(int32_t inRegion, const Picture& inPicture);
    // Calls back at once if the picture is known in this run, otherwise as soon as its file has been read.
    // Without a file it never does.
    void RequestSprite(int32_t inRegion, const Callback& inCallback);
    void DeleteAll();

private:
    void Keep(std::future<void> inJob);
    void OnRead(int32_t inRegion, const std::optional<Picture>& inPicture);

    std::map<int32_t, Sprite> mSprites;
    std::map<int32_t, std::vector<Callback>> mWaiting; // for a file
    std::vector<std::future<void>> mJobs;              // waited for at the end
};
