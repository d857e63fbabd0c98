/*
 * Remembers three matches, each with the user's team away, then opens the history screen in the
 * running app and counts what it lists. A match belongs there if either the account or the club's
 * name fits: the first has the account under another name, the second the name under another
 * account, and the third has neither.
 */
#include "ui/match/MatchHistoryScreen.h"

#include "backend/PlayfabAccountManager.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/MatchHistoryEntry.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"

class MatchHistoryScreenTest : public AppFixture {};

TEST_F(MatchHistoryScreenTest, ItShowsTheMatchesOfTheClubUnderWhicheverAccount) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    const std::string account = app->playfabAccountManager->clientPlayfabID,
                      club = BaseGameManager::GetTeam().GetName();
    for (auto [id, name] : {std::pair(account, std::string("Its former name")),
                            {"BROUGHT ALONG", club},
                            {"ANOTHER", "Whoever was signed in before"}}) {
        MatchHistoryEntry match;
        match.homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.awayTeam->isPlayerTeam = true;
        match.awayTeam->playfabID = id;
        match.awayTeam->name = name;
        app->highlightFileManager->Remember(match);
    }
    UIManager::instance->ChangeScreen<MatchHistoryScreen>(true);
    ASSERT_TRUE(RunUntil([&] { return Current() == "MatchHistoryScreen"; }));
    // The next free index is 2 when the entries 0 and 1 are taken.
    EXPECT_EQ(UIManager::instance->GetScreen<MatchHistoryScreen>()->matches->NextIndex(), 2);
}
