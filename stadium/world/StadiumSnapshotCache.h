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

    // In place of the region's earlier one. The file is written meanwhile.
    void Store(int32_t inRegion, const Picture& inPicture);
    // At once if it was seen in this run, else as soon as the file is read. Without one nothing is called.
    void RequestSprite(int32_t inRegion, const Callback& inCallback);
    void DeleteAll();

private:
    void Keep(std::future<void> inJob);
    void OnRead(int32_t inRegion, const std::optional<Picture>& inPicture);

    std::map<int32_t, Sprite> mSprites;
    std::map<int32_t, std::vector<Callback>> mWaiting; // for a file
    std::vector<std::future<void>> mJobs;              // who ends waits for them
};
