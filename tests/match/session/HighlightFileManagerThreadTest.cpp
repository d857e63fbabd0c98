/*
 * Checks that matches are saved to files, read back and deleted along with the history that names
 * them. The tests often create a second manager: it knows only what is on disk, while the first
 * one may still hold a match in memory. Damaged files, files of another version and unsuitable
 * names must give no match.
 */
#include "match/session/HighlightFileManager.h"

#include "platform/base/Files.h"
#include "tests/club/ClubFixture.h"
#include "tests/match/MatchFixture.h"

#include <gmock/gmock.h>

namespace {

// Prepares a small record with a seed of 3, two clubs and one order, so that a test can recognise
// what it reads back. It works in a data folder of its own.
class HighlightFileManagerThreadTest : public ClubTest {
protected:
    HighlightFileManagerThreadTest() {
        Files::SetDataFolder("build/test-data/HighlightFileManager");
        AddEleven(0, 50);
        record.inputs = MatchFixture::MakeInputs(3);
        for (int i : {0, 1})
            record.SetClub(i, MakeTeam(Eleven(0)));
        order->id = 1;
        order->SetTimeStamp(12.5);
        record.orders.tacticsChanges.push_back(order);
    }

    std::string Save(const std::string& inName) {
        // The manager is a temporary, destroyed at the end of this statement, so the file is
        // complete when the path is returned.
        HighlightFileManager().Save(inName, record); // its destructor waits for the file
        return HighlightFileManager::GetSavePath() + "/" + inName;
    }

    MatchRecord record;
    std::shared_ptr<TacticsChangeOrder> order = std::make_shared<TacticsChangeOrder>();
};

TEST_F(HighlightFileManagerThreadTest, WhatWasSavedIsReadOnce) {
    std::string path = Save("match.sav");
    HighlightFileManager manager;
    auto file = manager.GetHighlight("match.sav");
    ASSERT_TRUE(file);
    EXPECT_EQ(file->saveData.inputs->randomSeed, 3);
    auto orders = file->saveData.MakeSaveData()->strategyOrderController.GetOrders();
    ASSERT_EQ(orders->size(), 1u);
    EXPECT_EQ(orders->front()->GetTimeStamp(), Fix(12.5));
    Files::Delete(path);
    // The file is gone, so the same pointer can only come from the manager's memory. A new manager
    // finds nothing.
    EXPECT_EQ(manager.GetHighlight("match.sav"), file);
    EXPECT_FALSE(HighlightFileManager().GetHighlight("match.sav"));
}

TEST_F(HighlightFileManagerThreadTest, WhatCannotBeReadIsNone) {
    HighlightFileManager manager;
    std::string path = Save("match.sav");
    Bytes bytes = *Files::Read(path);
    // A single flipped bit in the middle has to be noticed. The size stays the same, so that alone
    // can't give it away.
    bytes[bytes.size() / 2] ^= 1;
    ASSERT_TRUE(Files::Replace(path, bytes));
    EXPECT_FALSE(manager.GetHighlight("match.sav"));
    EXPECT_THAT(log.back(), testing::HasSubstr("damaged"));
    bytes.resize(10);
    ASSERT_TRUE(Files::Replace(path, bytes));
    EXPECT_FALSE(manager.GetHighlight("match.sav"));
    // Saves an intact file with a lower version number. The same manager reads it again, so the
    // failures before were not remembered for this name.
    record.version--;
    Save("match.sav");
    EXPECT_FALSE(manager.GetHighlight("match.sav"));
    EXPECT_THAT(log.back(), testing::HasSubstr("another version"));
}

TEST_F(HighlightFileManagerThreadTest, OldMatchesMakeRoomForNewOnes) {
    std::string path = Save("match.sav");
    HighlightFileManager manager;
    MatchHistoryEntry match;
    match.highlightID = "match.sav";
    manager.Remember(match);
    EXPECT_TRUE(manager.HasHighlight("match.sav"));
    match.highlightID = "";
    // These entries have no file of their own. They only fill the history until the first one
    // drops out, which must delete its file too.
    for (int i = 0; i < 100; i++)
        manager.Remember(match);
    EXPECT_FALSE(Files::Exists(path));
    EXPECT_LT(manager.GetHistory().size(), 100u);
}

TEST_F(HighlightFileManagerThreadTest, ResultsStayWithoutTheirMatches) {
    Save("match.sav");
    MatchHistoryEntry match;
    match.highlightID = "match.sav";
    match.homeTeam = match.awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
    // This manager is gone at the end of the line, so the history checked below has to come from
    // disk.
    HighlightFileManager().Remember(match);
    EXPECT_GT(HighlightFileManager::GetSavedBytes(), 0u);
    HighlightFileManager::DeleteSaved();
    EXPECT_EQ(HighlightFileManager::GetSavedBytes(), 0u);
    HighlightFileManager manager;
    EXPECT_EQ(manager.GetHistory().size(), 1u);
    // DeleteSaved removes the matches only: the result is still listed, but can no longer be
    // watched.
    EXPECT_FALSE(manager.HasHighlight("match.sav"));
}

TEST_F(HighlightFileManagerThreadTest, ACareerTakesOnlyItsOwnMatchesAlong) {
    HighlightFileManager manager;
    // Each name serves both as the file's name and as the account of the player's team, so the
    // checks below can tell whose match is left.
    for (const char* account : {"BOB", "ANN"}) {
        Save(account);
        MatchHistoryEntry match;
        match.highlightID = account;
        match.homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.awayTeam->isPlayerTeam = true;
        match.awayTeam->playfabID = account;
        manager.Remember(match);
    }
    // The player's team is the away side here, so its account must be found there and not only at
    // home.
    manager.Forget("ANN");
    EXPECT_EQ(manager.GetHistory()[0]->highlightID, "BOB");
    EXPECT_TRUE(manager.HasHighlight("BOB"));
    EXPECT_FALSE(manager.HasHighlight("ANN"));
    manager.Forget("BOB");
    EXPECT_FALSE(manager.HasHighlight("BOB"));
}

TEST_F(HighlightFileManagerThreadTest, NamesLeadNowhereElse) {
    // Some of the names below contain this file's name, so there is something they could find if
    // they were followed.
    Save("match.sav");
    for (const char* name : {"", ".", "..", "../HighlightSaveFiles/match.sav", "..\\match.sav"})
        EXPECT_FALSE(HighlightFileManager().GetHighlight(name)) << name;
    EXPECT_THAT(HighlightFileManager::MakeName(12345, "Abcd", "Rovers"),
                testing::StartsWith("12345 - 2 V 1 134"));
}

}
