/*
 * Exercises a cache that keeps pictures in a folder and describes them in metadata.json. A request
 * ends in one of two callbacks, with the sprite or with the wish for a download, and a helper
 * reduces this to a width. A new cache on the same folder stands for the next run of the game, so
 * the runs that store pictures call SaveLocalCache before they end. Between runs the tests delete,
 * damage or write files by hand to see what the next run makes of them.
 */
#include "backend/TextureCache.h"

#include "platform/base/Files.h"
#include "platform/draw/Picture.h"
#include "platform/ui/SpriteUtility.h"
#include "tests/LogLines.h"

#include <filesystem>
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class TextureCacheTest : public testing::Test {
protected:
    // Tests may write files here before they create a cache, so the folder has to exist by then.
    TextureCacheTest() { std::filesystem::create_directories(folder); }
    ~TextureCacheTest() override { std::filesystem::remove_all(folder); }

    // The width tells the pictures apart.
    static Bytes MakePng(int inWidth) {
        return EncodePng({inWidth, 2, std::vector<uint32_t>(static_cast<size_t>(inWidth) * 2, 0xFF204060)});
    }
    static void Store(TextureCache& ioCache, const std::string& inKey, int inWidth) {
        Bytes png = MakePng(inWidth);
        // The sprite is decoded from the same bytes that are stored, so what a later run reads
        // from the file has the same width.
        ioCache.Store(inKey, *SpriteUtility::BytesToSprite(inKey, png), png);
    }
    // Returns the width of the picture, or 0 if it has to be downloaded.
    static int Request(TextureCache& ioCache, const std::string& inKey) {
        // Stays -1 if neither callback runs before RequestSprite returns, and becomes -2 if the
        // download is wanted for another key. Both differ from 0 and from a real width.
        int width = -1;
        ioCache.RequestSprite(
            inKey, [&](const Sprite& sprite) { width = static_cast<int>(sprite.Size().x); },
            [&](const std::string& key, const auto&) { width = key == inKey ? 0 : -2; });
        return width;
    }
    void Write(const std::string& inName, std::string_view inContent) const {
        EXPECT_TRUE(Files::Replace(folder + "/" + inName, AsBytes(inContent)));
    }

    const std::string folder = Files::DataFolder() + "/Photos";
    LogLines log;
};

}

TEST_F(TextureCacheTest, PicturesOutliveTheRunAndDamage) {
    {
        TextureCache cache(folder);
        EXPECT_EQ(Request(cache, "ann"), 0);
        for (int i = 1; i <= 4; i++)
            Store(cache, "face" + std::to_string(i), i * 3);
        // A key that the cache already holds can't be stored again.
        EXPECT_ANY_THROW(Store(cache, "face1", 5));
        Store(cache, "../outside", 7);
        cache.SaveLocalCache();
    }
    // The cache's folder is "Photos" in the data folder, so a key of "../outside" used as a path
    // would have put the file here.
    EXPECT_FALSE(Files::Exists(Files::DataFolder() + "/outside.zip"));
    Files::Delete(folder + "/face2.zip");
    Write("face3.zip", "no picture");
    {
        TextureCache cache(folder);
        EXPECT_EQ(Request(cache, "face1"), 3);
        EXPECT_EQ(Request(cache, "face2"), 0);
        EXPECT_EQ(Request(cache, "face3"), 0);
        // The unreadable file has cost the key its entry. That is why the next line may store
        // "face3" again without the exception seen for "face1".
        EXPECT_FALSE(cache.Contains("face3"));
        Store(cache, "face3", 9);
        EXPECT_EQ(Request(cache, "face4"), 12);
        cache.SaveLocalCache();
    }
    {
        TextureCache cache(folder);
        EXPECT_EQ(Request(cache, "face3"), 9);
    }
    // Empty, cut off, an object instead of a list, and a list of something other than objects:
    // with each the cache starts without pictures instead of throwing.
    for (const char* damaged : {"", "[{\"key\":\"face1\"", "{}", "[1]"}) {
        Write("metadata.json", damaged);
        TextureCache cache(folder);
        EXPECT_EQ(Request(cache, "face1"), 0) << damaged;
    }
}

TEST_F(TextureCacheTest, OneFileMayHoldSeveralPictures) {
    Bytes png = MakePng(30);
    EXPECT_TRUE(Files::Replace(folder + "/all.zip", png));
    // The path names another folder, yet the picture is found: the cache looks for the file's name
    // in its own folder. Doubled braces are how fmt writes a single one.
    auto list = [](const char* key, int x, int width) {
        return fmt::format(
            R"({{"key":"{}","texturePath":"/elsewhere/all.zip","x":{},"y":0,"width":{},"height":2,)"
            R"("pivotX":0.5,"pivotY":0.5,"pixelsPerUnit":100}})",
            key, x, width);
    };
    // Entries before the faulty one are used.
    Write("metadata.json", "[" + list("left", 0, 8) + "," + list("right", 20, 20) + "," +
                               list("wide", 0, 90) + "," + list("left", 0, 9) + "," + list("late", 0, 9) +
                               "]");
    // The faulty entry is the second "left": the first keeps its width of 8, and "late", which
    // follows the fault, has to be downloaded. The second run reads the metadata saved by the
    // first and must come to the same results.
    for (int run = 0; run < 2; run++) {
        TextureCache cache(folder);
        EXPECT_EQ(Request(cache, "left"), 8);
        Files::Delete(folder + "/all.zip");
        EXPECT_EQ(Request(cache, "right"), 20) << "the file is read once";
        // The entry claims a width of 90, but the picture is 30 wide, so the sprite is cut to 30.
        EXPECT_EQ(Request(cache, "wide"), 30);
        EXPECT_EQ(Request(cache, "late"), 0);
        cache.SaveLocalCache();
        // Puts the file back, as the next run has to read it afresh.
        EXPECT_TRUE(Files::Replace(folder + "/all.zip", png));
    }
}

TEST_F(TextureCacheTest, ItKeepsWithinItsSize) {
    constexpr uint64_t largest = 2000;
    // Each run adds one picture, from 10 to 49 wide, so older ones must give way. The picture just
    // stored has to survive the saving even so.
    for (int run = 0; run < 40; run++) {
        TextureCache cache(folder, largest);
        Store(cache, "face" + std::to_string(run), 10 + run);
        cache.SaveLocalCache();
        EXPECT_EQ(Request(cache, "face" + std::to_string(run)), 10 + run);
    }
    // The whole folder is measured, metadata.json included, hence the allowance of 1000 bytes
    // above the limit.
    EXPECT_LE(Files::FolderSize(folder), largest + 1000);
    TextureCache cache(folder, largest);
    EXPECT_EQ(Request(cache, "face39"), 49);
}
