/*
 * Checks that a new team talk is marked in its row until the row has been shown and hidden.
 * TeamManager holds the talk that counts as new, so the test sets it there, sets the row up, hides
 * it and sets it up once more.
 */
#include "ui/match/UITeamTalkSelectionEntry.h"

#include "club/TeamManager.h"
#include "data/Databases.h"
#include "match/base/Tactics.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/SceneFile.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

class UITeamTalkSelectionEntryTest : public AppFixture {};

TEST_F(UITeamTalkSelectionEntryTest, ANewTalkIsMarkedUntilItWasSeen) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    TeamManager& teams = *Game::instance->teamManager;
    const HalfTimeTacticEntry& talk = Databases::Get().halfTimeTacticsDatabase->data.front();
    teams.SetNewTeamTalk(talk.id);
    auto& row = SceneFile::Create("TalkRow", UIManager::instance->CurrentScreen()->GetObject())
                    .Get<UITeamTalkSelectionEntry>();
    row.Setup(talk, nullptr);
    EXPECT_TRUE(row.newContainer->IsActive());
    row.GetObject().SetActive(false);
    EXPECT_FALSE(teams.HasNewTeamTalk());
    // The same row and talk again, so a mark left over from the first Setup() would be noticed.
    row.Setup(talk, nullptr);
    EXPECT_FALSE(row.newContainer->IsActive());
}
