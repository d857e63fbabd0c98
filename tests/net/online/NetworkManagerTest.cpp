/*
 * Checks which match NetworkManager picks for the user, which competition that match belongs to,
 * whether it needs a winner and whom matchmaking finds. The fixture gives the club a small league
 * schedule and keeps pointers into it, so a test changes the user's data in place and then calls
 * SetMatchType, which selects the match that the getters report. The matchmaking tests start an
 * event match first, answer the leaderboard request themselves and wait for the callback.
 */
#include "net/online/NetworkManager.h"

#include "competitions/EventsManager.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeagueUserData.h"
#include "competitions/LeaguesDatabase.h"
#include "data/BotDesignData.h"
#include "match/session/MatchSurroundings.h"
#include "tests/club/ClubFixture.h"

namespace {

using Competition = CompetitionsDatabase::Competition;

class NetworkManagerTest : public ClubTest {
protected:
    NetworkManagerTest() {
        // The matchmaking tests reckon with this 200 as the strength of the user's club.
        AddEleven(0, 200);
        auto leagues = std::make_shared<LeaguesDatabase>();
        // Only league 1 is a super star league, which CompetitionsOfMatches uses to turn a career
        // match into a star league match.
        leagues->data = {{.ID = 0}, {.ID = 1, .isSuperStarLeague = true}};
        app.databases->leaguesDatabase.Set(leagues);
        // The club shares this object with the fixture, so what a test later changes in
        // competitions is seen by the network manager too.
        MakeTeam(Eleven(0)).data->leagueUserData = competitions;
        competitions->careerLeagueData = std::make_shared<CareerLeagueData>();
        league = competitions->careerLeagueData->leagueData = std::make_shared<LeagueData>();
        // The user is PLAYER: the first match isn't his, the second is his next one, and the third
        // follows a round later.
        league->matchData = {MakeMatch("ROVERS", "TOWN", 0), MakeMatch("PLAYER", "ROVERS", 0),
                             MakeMatch("TOWN", "PLAYER", 1)};
    }

    static MatchData MakeMatch(std::string inHome, std::string inAway, int32_t inRound) {
        MatchData match;
        // In a match of the schedule x is the home club, y the away club and r the round.
        match.x = std::move(inHome);
        match.y = std::move(inAway);
        match.r = inRound;
        return match;
    }

    // Initialised before the constructor's body runs, which already hands it to the club.
    std::shared_ptr<LeagueUserData> competitions = std::make_shared<LeagueUserData>();
    std::shared_ptr<LeagueData> league;
    NetworkManager network;
};

TEST_F(NetworkManagerTest, TheNextMatch) {
    network.SetMatchType(MatchType::CareerLeagueMatch);
    ASSERT_TRUE(network.GetMatchData());
    EXPECT_EQ(network.GetMatchData()->GetOpponentID("PLAYER"), "ROVERS");
    // A history marks the match as played. GetMatchData keeps to the match chosen by SetMatchType,
    // while GetNextMatchData looks again and skips it.
    league->matchData[1].h = std::make_shared<MatchHistory>();
    EXPECT_EQ(network.GetMatchData()->y, "ROVERS") << "the one that is played, until another is set";
    EXPECT_EQ(network.GetNextMatchData()->x, "TOWN");
    EXPECT_FALSE(network.RequiresPenalties());

    // Once there are play-offs, the matches left in the league no longer count, and these
    // play-offs are empty.
    competitions->careerLeagueData->playOffsData = std::make_shared<KnockoutData>();
    network.SetMatchType(MatchType::CareerLeagueMatch);
    EXPECT_FALSE(network.GetMatchData()) << "the user is not among those who play on";

    // A friendly is in no schedule: it is made up from the user at home and the opponent given
    // here.
    network.SetMatchType(MatchType::FriendlyMatch, "FRIEND");
    EXPECT_EQ(network.GetMatchData()->x, "PLAYER");
    EXPECT_EQ(network.GetMatchData()->y, "FRIEND");
    EXPECT_TRUE(network.GetMatchSettings().requiresPenalties);
}

// In the groups, a match may end in a draw.
TEST_F(NetworkManagerTest, AKnockoutNeedsAWinner) {
    competitions->superCupData = std::make_shared<SuperCupData>();
    auto cup = competitions->superCupData->sharedData = std::make_shared<MixedCompetitionData>();
    // The user has an open match in both stages. Without an opponent the one in the group is
    // chosen; naming TOWN picks the knockout match.
    cup->groupStagesData = {std::make_shared<LeagueData>()};
    cup->groupStagesData[0]->matchData = {MakeMatch("PLAYER", "ROVERS", 0)};
    cup->knockoutData = std::make_shared<KnockoutData>();
    cup->knockoutData->matchData = {MakeMatch("PLAYER", "TOWN", 0)};
    network.SetMatchType(MatchType::SuperCupMatch);
    EXPECT_EQ(network.GetMatchData()->y, "ROVERS");
    EXPECT_FALSE(network.RequiresPenalties());
    network.SetMatchType(MatchType::SuperCupMatch, "TOWN");
    EXPECT_TRUE(network.RequiresPenalties());
}

// Nobody waits for a bot, of whatever kind: all of them play in the elite league.
TEST_F(NetworkManagerTest, OnlyUsersArePlayedLive) {
    const PlayFabInterfaces::BotDesignData bots;
    // One bot from each of the three lists in the design data.
    for (const std::string& bot :
         {bots.botIds[0], bots.teamOVRPlayfabID[0], bots.superLeagueCupBotData[0].playfabId})
        EXPECT_FALSE(NetworkManager::IsPlayedLive(MatchType::EliteLeagueMatch, bot));
    EXPECT_TRUE(NetworkManager::IsPlayedLive(MatchType::EliteLeagueMatch, "FRIEND"));
}

TEST_F(NetworkManagerTest, CompetitionsOfMatches) {
    for (const auto& value : EnumTypeOf<MatchType>().Values()) {
        auto type = static_cast<MatchType>(value.number);
        SCOPED_TRACE(NameOf(type));
        network.SetMatchType(type);
        // The way from match type to competition and back must end where it began, except that a
        // tutorial match comes back as a career league match.
        EXPECT_EQ(NetworkManager::GetNetworkMatchType(network.GetCompetition()),
                  type == MatchType::TutorialMatch ? MatchType::CareerLeagueMatch : type);
    }
    competitions->careerLeagueData->leagueID = 1;
    network.SetMatchType(MatchType::CareerLeagueMatch);
    EXPECT_EQ(network.GetCompetition(), Competition::StarLeague);
    EXPECT_EQ(NetworkManager::GetNetworkMatchType(Competition::Count), MatchType::TutorialMatch);
}

TEST_F(NetworkManagerTest, TheLastChanceInAnEventIsAgainstAWeakerClub) {
    auto events = game.player->team->data->eventsUserData = std::make_shared<EventsUserData>();
    EventUserData& run = events->activeEvents.emplace_back();
    run.uniqueID = "cup";
    // One token left makes this the last chance in the event.
    run.remainingTokens = 1;
    game.eventsManager->StartEventMatch("cup");
    int32_t weakest = 1;
    // Each club's ID is its rating, so findOpponent can read the strength from the ID. The loop
    // refers to weakest, so raising it later changes the next answer.
    backend.onGetLeaderboard = [&](const GetLeaderboardRequest&) {
        GetLeaderboardResult clubs;
        for (int32_t overall = 300; overall >= weakest; overall--)
            clubs.leaderboard.push_back({.playfabID = std::to_string(overall), .statValue = overall});
        return clubs;
    };
    auto findOpponent = [&] {
        std::string opponent;
        network.StartMatchmaking(MatchType::TournamentEventMatch,
                                 [&](const auto& id, bool) { opponent = id; });
        // The opponent arrives through the callback while time passes. If none does, the 0
        // returned fails the lower bound.
        Wait(10);
        return opponent.empty() ? 0 : std::stoi(opponent);
    };
    int32_t opponent = findOpponent();
    // These are integer divisions, 27 and 9, so the opponent must be rated 173 to 191, below the
    // user's 200.
    EXPECT_GE(opponent, 200 - 300 / 11);
    EXPECT_LE(opponent, 200 - 100 / 11);
    // Now the clubs go from 300 down to 210 and none is in the wanted range, so one of the
    // weakest, 210 to 214, has to do.
    weakest = 210;
    opponent = findOpponent();
    EXPECT_GE(opponent, weakest);
    EXPECT_LT(opponent, weakest + 5) << "nobody is weaker";
}

// In the first star league. The only bots left in the design data play in the super league cup, far too
// strong for a newcomer.
TEST_F(NetworkManagerTest, InALeagueWithoutBotsTheNearestClubIsTheOpponent) {
    competitions->careerLeagueData->leagueID = 6;
    auto events = game.player->team->data->eventsUserData = std::make_shared<EventsUserData>();
    EventUserData& run = events->activeEvents.emplace_back();
    run.uniqueID = "cup";
    run.remainingTokens = 1;
    game.eventsManager->StartEventMatch("cup");
    // An empty leaderboard leaves only the bots to choose from.
    backend.onGetLeaderboard = [](const GetLeaderboardRequest&) { return GetLeaderboardResult(); };
    std::string opponent;
    network.StartMatchmaking(MatchType::TournamentEventMatch, [&](const auto& id, bool) { opponent = id; });
    Wait(10);
    const PlayFabInterfaces::BotDesignData bots;
    auto found = std::ranges::find(bots.teamOVRPlayfabID, opponent);
    ASSERT_NE(found, bots.teamOVRPlayfabID.end());
    // The lists of IDs and ratings run in parallel, so the place of the ID gives the rating.
    int32_t overall = bots.teamOVRValue.at(static_cast<size_t>(found - bots.teamOVRPlayfabID.begin()));
    // The same range as with real clubs, 173 to 191, widened by 8 on both sides to 165 to 199,
    // since the nearest bot may lie a little outside it.
    EXPECT_GE(overall, 200 - 300 / 11 - 8);
    EXPECT_LE(overall, 200 - 100 / 11 + 8);
}

}
