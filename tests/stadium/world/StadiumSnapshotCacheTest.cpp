#include "stadium/world/StadiumSnapshotCache.h"

#include "platform/base/Files.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {

// A new career shows no ground of the former one, even if this run has never loaded its pictures.
TEST(StadiumSnapshotCacheTest, NewCareerDeletesThePicturesOfAllRegions) {
    std::string before = Files::DataFolder(), folder = testing::TempDir() + "snapshots";
    std::filesystem::create_directories(folder);
    Files::SetDataFolder(folder);
    for (const char* name : {"0.png", "12.png", "photo.png", "7.json"})
        ASSERT_TRUE(Files::Replace(folder + "/" + name, {}));
    StadiumSnapshotCache().DeleteAll();
    EXPECT_FALSE(Files::Exists(folder + "/0.png"));
    EXPECT_FALSE(Files::Exists(folder + "/12.png"));
    EXPECT_TRUE(Files::Exists(folder + "/photo.png"));
    EXPECT_TRUE(Files::Exists(folder + "/7.json"));
    Files::SetDataFolder(before);
    std::filesystem::remove_all(folder);
}

}
