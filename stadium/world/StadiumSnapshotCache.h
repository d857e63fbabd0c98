#pragma once

// Pictures of stadiums, kept on this device. There are none yet.
class StadiumSnapshotCache {
public:
    void DeleteAll() {}
};
