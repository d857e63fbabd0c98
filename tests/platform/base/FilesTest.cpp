/*
 * Checks that files are replaced safely and that preferences and secrets survive a change of
 * folder, a full disk and a damaged file. Replace first writes to a neighbouring file named after
 * the process; the tests plant a link to /dev/full under that name to make the write fail.
 * Changing the data folder and back forces stored values to be read from disk again. The folder is
 * shared state, so tests that change it set it back.
 */
#include "platform/base/Files.h"

#include "platform/base/Preferences.h"
#include "platform/device/SecureStorage.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <unistd.h>

TEST(FilesTest, ReplacesAFileWholeOrNotAtAll) {
    std::string folder = Files::DataFolder() + "/files", path = folder + "/a.sav";
    LogLines warnings;
    EXPECT_FALSE(Files::Replace(path, AsBytes("no folder yet")));
    EXPECT_EQ(Files::Read(path), std::nullopt);
    EXPECT_EQ(warnings.size(), 1u);

    std::filesystem::create_directory(folder);
    EXPECT_TRUE(Files::Replace(path, AsBytes("a long first text")));
    // Shorter than the text before, so leftovers of the old content would show.
    EXPECT_TRUE(Files::Replace(path, AsBytes("short")));
    EXPECT_EQ(AsText(*Files::Read(path)), "short");

    // Writing to /dev/full fails, as on a full disk.
    std::string newPath = path + ".new" + std::to_string(getpid());
    std::filesystem::create_symlink("/dev/full", newPath);
    EXPECT_FALSE(Files::Replace(path, AsBytes("too much")));
    EXPECT_EQ(AsText(*Files::Read(path)), "short");
    // The failed attempt clears its own file away, which also removes the link. A later write
    // therefore succeeds again.
    EXPECT_FALSE(Files::Exists(newPath));

    EXPECT_TRUE(Files::Replace(folder + "/b.sav", AsBytes("1234")));
    // "short" and "1234" make 5 + 4 bytes.
    EXPECT_EQ(Files::FolderSize(folder), 9u);
    Files::Delete(path);
    EXPECT_FALSE(Files::Exists(path));
    // Deleting what is already gone is allowed.
    Files::Delete(path);
}

TEST(FilesTest, PreferencesOutliveTheRun) {
    std::string folder = Files::DataFolder(), other = folder + "/other";
    Preferences::SetInt("LoggedOut", 1);
    Preferences::SetInt("Gone", 1);
    Preferences::SetText("Language", "English");
    Preferences::SetText("Language", "Français");
    Preferences::Delete("Gone");

    // Another folder and back: everything is read again.
    Files::SetDataFolder(other);
    EXPECT_EQ(Preferences::GetInt("LoggedOut", 7), 7);
    Files::SetDataFolder(folder);
    EXPECT_EQ(Preferences::GetInt("LoggedOut"), 1);
    EXPECT_EQ(Preferences::GetText("Language"), "Français");
    // The key exists but holds a number, so the fallback is returned instead of a conversion.
    EXPECT_EQ(Preferences::GetText("LoggedOut", "no text"), "no text");
    EXPECT_TRUE(Preferences::Exists("LoggedOut"));
    EXPECT_FALSE(Preferences::Exists("Gone"));
}

// On a full disk, settings and sign-ins still apply, and are stored later. Signing out works in any case.
TEST(FilesTest, WhatFindsNoRoomIsStoredLater) {
    std::string folder = Files::DataFolder(), other = folder + "/other";
    LogLines warnings;
    // Makes just the next write of the given file fail, since the failed write removes the link.
    auto fill = [&](const std::string& file) {
        std::filesystem::create_symlink("/dev/full", folder + "/" + file + ".new" + std::to_string(getpid()));
    };
    fill("preferences.json");
    Preferences::SetInt("Level", 2);
    EXPECT_EQ(Preferences::GetInt("Level"), 2);
    // The value is the same as in memory but not yet on disk, so it must not be skipped as
    // unchanged. The change of folder below proves that it was stored.
    Preferences::SetInt("Level", 2);
    Files::SetDataFolder(other);
    EXPECT_FALSE(Preferences::Exists("Level"));
    Files::SetDataFolder(folder);
    EXPECT_EQ(Preferences::GetInt("Level"), 2);

    SecureStorage::SetText("Session", "old");
    fill("secrets.json");
    // The reduced file can't be written, so the whole file goes. Otherwise the old session would
    // be back after the next start.
    SecureStorage::Delete("Session");
    EXPECT_EQ(SecureStorage::GetText("Session"), "");
    EXPECT_FALSE(Files::Exists(folder + "/secrets.json"));
    fill("secrets.json");
    SecureStorage::SetText("Session", "new");
    EXPECT_EQ(SecureStorage::GetText("Session"), "new");
    EXPECT_FALSE(Files::Exists(folder + "/secrets.json"));
    // Stores what so far existed only in memory; the link is gone by now.
    SecureStorage::StoreAgain();
    EXPECT_TRUE(Files::Exists(folder + "/secrets.json"));
    EXPECT_EQ(SecureStorage::GetText("Session"), "new");
    SecureStorage::Delete("Session");
    // One for each failed write: the level, the deletion and the new session.
    EXPECT_EQ(warnings.size(), 3u);
}

TEST(FilesTest, DamagedPreferencesStartAnew) {
    std::string folder = Files::DataFolder(), other = folder + "/damaged";
    LogLines warnings;
    std::filesystem::create_directory(other);
    // Cut off after the colon, so it isn't valid JSON.
    EXPECT_TRUE(Files::Replace(other + "/preferences.json", AsBytes("{\"a\":")));
    Files::SetDataFolder(other);
    EXPECT_FALSE(Preferences::Exists("a"));
    EXPECT_EQ(warnings.size(), 1u);
    Files::SetDataFolder(folder);
}
