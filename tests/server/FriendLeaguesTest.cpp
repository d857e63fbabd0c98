// Tournaments among friends, as their members ask for them one after the other.

#include "backend/AzureFunction.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/FriendsFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "competitions/FriendsUserData.h"
#include "economy/FreeRewardUserData.h"
#include "net/online/ReconnectUserData.h"
#include "server/functions/DeveloperFunctions.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;
using InviteState = LeagueInvite::State;

namespace {

// Ann, Bob and Cleo share one server here, and the tournament field holds the group ID of the one
// they are dealing with. The helpers send their requests as whoever logged in last, so the LogIn
// before a helper decides who invites, accepts or leaves. Where a helper returns newEntryIndex, -1
// is a refusal.
class FriendLeaguesTest : public ServerFixture {
protected:
    // Each user gets his save data right after his login, while the calls still go out in his
    // name. Ann is logged in last, so she hosts what a test founds first.
    FriendLeaguesTest() {
        for (const char* phone : {"Ann", "Bob", "Cleo"}) {
            Clock::Pass(60);
            users[phone] = LogIn(phone).playfabID;
            Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        }
        LogIn("Ann");
    }

    SetupNewFriendsLeagueResult Found(TournamentType inType = TournamentType::League,
                                      Invitation inInvitation = Invitation::HostOnly,
                                      const std::string& inName = "Wir <3 Tee & Co") {
        RequestSetupNewFriendsLeague request;
        request.data = std::make_shared<FriendsLeagueSharedData>();
        request.data->name = inName;
        request.data->type = inType;
        request.data->invitation = inInvitation;
        auto answer = Call<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, request);
        // A refusal brings -1, which must not be used as an index. The ID of the earlier
        // tournament then stays in place, and GathersItsMembers relies on this when it goes on
        // after a refused name.
        if (answer.newEntryIndex >= 0)
            tournament = answer.userData->leagues.at(static_cast<size_t>(answer.newEntryIndex))->groupID;
        return answer;
    }
    // The sender stays empty, as he is the caller. A name that isn't in users gives an empty ID,
    // and operator[] also adds that name to the map.
    int32_t Invite(const std::string& inFriend) {
        SendFriendLeagueInviteRequest request;
        request.notification = MakeInvitation("", users[inFriend]);
        return Call<SendFriendLeagueInviteResult>(AzureFunction::InviteFriendToLeague, request).newEntryIndex;
    }
    // Here the target is the caller. The result is the place in his own list of leagues, not in
    // the host's.
    int32_t Accept(const std::string& inSender = "Ann") {
        RequestAcceptFriendsLeagueInvite request;
        request.data = MakeInvitation(users[inSender], "");
        return Call<AcceptFriendsLeagueInviteResult>(AzureFunction::AcceptFriendsLeagueInvite, request)
            .newEntryIndex;
    }
    void Reject() {
        RequestRejectFriendsLeagueInvite request;
        request.data = MakeInvitation(users["Ann"], "");
        Call(AzureFunction::RejectFriendsLeagueInvite, request);
    }
    // For requests that need nothing but the tournament's ID. Request can't be deduced from a
    // default argument, so callers have to name it. Whether the call had an effect is then read
    // from the stored data.
    template <class Request> std::string About(AzureFunction inFunction, Request inRequest = {}) {
        inRequest.tournamentID = tournament;
        return Call(inFunction, inRequest);
    }
    int32_t Start(int32_t inBots) {
        RequestStartLeague request;
        request.tournamentID = tournament;
        request.botCount = inBots;
        return Call<StartLeagueResult>(AzureFunction::StartFriendLeague, request).newEntryIndex;
    }
    // A cup of all three users and a bot.
    int32_t BeginCup() {
        // Three users and one bot make four clubs: two matches in the first round and a final. Two
        // of the users therefore meet in the first round, whatever the draw.
        Found(TournamentType::Cup);
        for (const char* member : {"Bob", "Cleo"}) {
            Invite(member);
            LogIn(member);
            Accept();
            LogIn("Ann");
        }
        return Start(1);
    }
    int32_t Kick(const std::string& inMember) {
        RequestKickPlayer request;
        request.tournamentID = tournament;
        request.targetPlayfabID = users[inMember];
        return Call<KickPlayerResult>(AzureFunction::KickPlayerFromLeague, request).newEntryIndex;
    }
    // Reads what the server has stored, whoever is logged in. Each call parses a new copy, so one
    // that was taken earlier keeps its old state.
    std::shared_ptr<FriendsLeagueSharedData> GetShared() {
        auto text = OpenStore().GetGroupRecord(tournament, FriendsLeagueSharedData::Type().name);
        auto data = FromJsonText<FriendsLeagueSharedData>(text.value(), JsonForm::Plain);
        data->OnParse(users["Ann"]);
        return data;
    }
    // Claims the rewards for all matches of the tournament, and returns for how many Ann was paid.
    int32_t CountPaid(const FriendsLeagueSharedData& inTournament) {
        // All matches are sent, with or without a result and also those between other clubs. What
        // to pay for is left to the server, and the growth of matchPrizeCount tells how many it
        // chose. Ann has to be logged in, as the claim goes out for the caller.
        RequestMatchRewards request;
        auto add = [&](const auto& stage) {
            for (const MatchData& match : stage->matchData)
                request.rewardsData.push_back(
                    {.competition = CompetitionsDatabase::Competition::FriendsCompetition,
                     .matchData = RequestMatchRewards::Data(match)});
        };
        if (inTournament.leagueData) add(inTournament.leagueData);
        if (inTournament.knockoutData) add(inTournament.knockoutData);
        std::ranges::for_each(inTournament.groupStagesData, add);
        int32_t before = GetCareer("Ann").freeRewardUserData->matchPrizeCount;
        return Call<RequestMatchRewardsResult>(AzureFunction::RequestMatchRewards, request)
                   .freeRewardUserData->matchPrizeCount -
               before;
    }
    // The arrows in a table show what its latest round has changed.
    static void ExpectArrows(const LeagueData& inTable) {
        auto before = inTable.BuildStandingsData(inTable.GetLatestRoundWithResults() - 1, {});
        auto after = inTable.BuildStandingsData({}, {});
        // A club has kept its place just when the same ID stands there in both tables. If A and B
        // have swapped places 0 and 1, both IDs differ and both clubs need an arrow.
        for (size_t place = 0; place < after.size(); place++)
            EXPECT_EQ(after[place].positionChange == PositionChange::None,
                      after[place].playfabID == before[place].playfabID);
        EXPECT_NE(after.front().positionChange, PositionChange::Down);
    }
    InviteState GetState(const std::string& inMember) {
        // Has to live until the end of the method, since the invite points into it.
        auto data = GetShared();
        const LeagueInvite* invite = data->GetPlayerInvite(users[inMember]);
        return invite ? invite->state : InviteState::None;
    }

    std::map<std::string, std::string> users; // ids by name
    std::string tournament;

private:
    std::shared_ptr<PushNotificationInterfaces::FriendLeagueInviteNotification>
    MakeInvitation(const std::string& inSender, const std::string& inTarget) {
        auto invitation = std::make_shared<PushNotificationInterfaces::FriendLeagueInviteNotification>();
        invitation->tournamentID = tournament;
        invitation->senderPlayfabID = inSender;
        invitation->targetPlayfabID = inTarget;
        return invitation;
    }
};

}

TEST_F(FriendLeaguesTest, GathersItsMembers) {
    auto founded = Found();
    EXPECT_EQ(founded.newEntryIndex, 0);
    EXPECT_EQ(founded.sharedData->name, "Wir <3 Tee & Co");
    EXPECT_EQ(founded.sharedData->state, TournamentState::InvitingPlayers);
    EXPECT_TRUE(founded.sharedData->GetPlayerInvite(users["Ann"])->isHost);

    // Markup in a name is refused, while the lone angle bracket in the first name is not.
    EXPECT_EQ(Found(TournamentType::League, Invitation::HostOnly, "<b>Sunday").newEntryIndex, -1);

    EXPECT_EQ(Invite("Bob"), 0);
    EXPECT_EQ(Invite("Cleo"), 0);
    EXPECT_EQ(Invite("nobody"), -1);
    LogIn("Bob");
    EXPECT_EQ(Accept(), 0);
    EXPECT_EQ(Accept(), 0); // two taps
    EXPECT_EQ(GetCareer("Bob").friendsUserData->leagues[1], nullptr);
    LogIn("Cleo");
    Reject();
    EXPECT_EQ(GetState("Bob"), InviteState::Accepted);
    EXPECT_EQ(GetState("Cleo"), InviteState::Rejected);
    EXPECT_EQ(Accept(), 0); // she has thought better of it
    LogIn("Ann");
    // Being kicked also voids the invitation, unlike a rejection, which can be taken back. Only a
    // new one lets her in again.
    EXPECT_EQ(Kick("Cleo"), 0);
    LogIn("Cleo");
    EXPECT_EQ(Accept(), -1); // the invitation is still on her screen
    LogIn("Ann");
    Invite("Cleo");
    LogIn("Cleo");
    EXPECT_EQ(Accept(), 0); // again, in the same place as before
}

// Bob has joined but isn't the host, so each of his attempts has to fail while the league stays
// open.
TEST_F(FriendLeaguesTest, OnlyWhoMayChangesIt) {
    Found();
    Invite("Bob");
    LogIn("Bob");
    Accept();
    EXPECT_EQ(Invite("Cleo"), -1);
    EXPECT_EQ(Kick("Ann"), -1);
    EXPECT_EQ(Start(0), -1);
    // The answer isn't looked at here. That the league is still inviting players shows the
    // refusal.
    About<RequestCancelLeague>(AzureFunction::CancelFriendLeague);
    EXPECT_EQ(GetShared()->state, TournamentState::InvitingPlayers);
    LogIn("Cleo");
    EXPECT_EQ(Accept("Bob"), -1); // by a link of somebody who may not invite
    LogIn("Ann");
    // Takes the place of the league in the tournament field. Now the same link works, though Bob
    // has sent Cleo nothing: his ID as the sender is enough.
    Found(TournamentType::Cup, Invitation::AllUsers);
    Invite("Bob");
    LogIn("Bob");
    Accept();
    LogIn("Cleo");
    EXPECT_EQ(Accept("Bob"), 0);
}

TEST_F(FriendLeaguesTest, EndsForAllWhenTheHostLeavesTheLobby) {
    Found();
    Invite("Bob");
    Invite("Cleo");
    LogIn("Bob");
    Accept();
    LogIn("Ann");
    About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
    EXPECT_EQ(GetCareer("Ann").friendsUserData->leagues[0], nullptr);
    EXPECT_EQ(GetShared()->state, TournamentState::Canceled);
    LogIn("Cleo");
    EXPECT_EQ(Accept(), -1);
    LogIn("Bob");
    // Leaving must still work in a canceled league, or it would stay in Bob's list.
    About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
    EXPECT_EQ(GetCareer("Bob").friendsUserData->leagues[0], nullptr);
}

// The same report is sent twice, and only with servesDevelopers may it decide a match between two
// users.
TEST_F(FriendLeaguesTest, OnlyADeveloperDecidesWhatUsersPlay) {
    ASSERT_GE(BeginCup(), 0);
    auto isUser = [&](const std::string& id) {
        return std::ranges::any_of(users, [&](const auto& user) { return user.second == id; });
    };
    auto cup = GetShared();
    // There is such a match in any draw of three users and a bot. The iterator points into cup,
    // which therefore has to stay alive through the loop.
    auto match = std::ranges::find_if(cup->knockoutData->matchData, [&](const MatchData& each) {
        return isUser(each.x) && isUser(each.y);
    });
    RequestOnMultiplayerMatchEnd request;
    request.matchType = MatchType::FriendLeagueMatch;
    request.sharedGroupID = tournament;
    request.matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
    request.matchHistoryEntry->homePlayfabID = match->x;
    request.matchHistoryEntry->awayPlayfabID = match->y;
    request.matchHistoryEntry->homeScore = 1;
    for (bool isDeveloper : {false, true}) {
        // Set for this one call and taken back at once, because it belongs to no single test and
        // would otherwise reach the others.
        CloudFunctions::servesDevelopers = isDeveloper;
        Call(AzureFunction::OnMultiplayerMatchEnd, request);
        CloudFunctions::servesDevelopers = false;
        // A copy, since the data from GetShared is gone after this line. The winner may stand on
        // either side of the final, depending on his half of the draw.
        const MatchData final = GetShared()->knockoutData->matchData.back();
        EXPECT_EQ(final.x == match->x || final.y == match->x, isDeveloper);
    }
}

// The others don't wait for a member who has left, in whichever way.
TEST_F(FriendLeaguesTest, ABotPlaysOnForWhoLeaves) {
    // Four cases, with Bob leaving the tournament or clearing his career. No bots are added at the
    // start, so one that turns up later has come for Bob.
    for (TournamentType type : {TournamentType::League, TournamentType::Cup})
        for (bool beginsAnew : {false, true}) {
            SCOPED_TRACE(NameOf(type) + (beginsAnew ? ", with a new career" : ""));
            LogIn("Ann");
            Found(type);
            Invite("Bob");
            LogIn("Bob");
            ASSERT_GE(Accept(), 0);
            LogIn("Ann");
            ASSERT_GE(Start(0), 0);
            LogIn("Bob");
            if (beginsAnew)
                Call(AzureFunction::ClearPlayerUserData, RequestBase());
            else
                About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
            LogIn("Ann");
            auto shared = GetShared();
            // This points into shared, so the IDs have to be copied into the request before shared
            // is loaded again below.
            const MatchData* next = shared->leagueData
                                        ? shared->leagueData->GetNextPlayerMatchData(users["Ann"])
                                        : shared->GetNextPlayerMatchData(users["Ann"]);
            std::string bot = next->GetOpponentID(users["Ann"]);
            EXPECT_NE(bot, users["Bob"]);
            EXPECT_TRUE(shared->GetPlayerInvite(bot)->isBot);
            // A result against a bot counts without the test setting servesDevelopers, unlike one
            // between two users.
            RequestOnMultiplayerMatchEnd request;
            request.matchType = MatchType::FriendLeagueMatch;
            request.sharedGroupID = tournament;
            request.matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
            request.matchHistoryEntry->homePlayfabID = next->x;
            request.matchHistoryEntry->awayPlayfabID = next->y;
            request.matchHistoryEntry->homeScore = 1;
            Call(AzureFunction::OnMultiplayerMatchEnd, request);
            shared = GetShared();
            const auto& matches =
                shared->leagueData ? shared->leagueData->matchData : shared->knockoutData->matchData;
            EXPECT_TRUE(matches[0].IsMatchComplete());
            About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
        }
}

// A member who was knocked out keeps his place in the draw, and his defeat, even after leaving.
TEST_F(FriendLeaguesTest, ClearingACupAwayAfterADefeatChangesNothingForTheOthers) {
    ASSERT_GE(BeginCup(), 0);
    Clock::Pass(86400);
    Call(AzureFunction::ResolveFriendMatches, RequestBase());
    // Two users meet in the first round, so one of them is out after it. IsFinished with an ID
    // asks about that user alone, while the final is still to come.
    auto out =
        std::ranges::find_if(users, [cup = GetShared()](auto& user) { return cup->IsFinished(user.second); });
    ASSERT_NE(out, users.end());
    LogIn(out->first);
    About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
    EXPECT_TRUE(GetShared()->GetPlayerInvite(out->second));
}

// The list of missed matches was loaded before the opponent left.
TEST_F(FriendLeaguesTest, PaysForAMatchAgainstWhoHasLeftSince) {
    // Found has no parameter for the format. Two legs make two matches, so the league is still
    // going on when Bob leaves after the first day.
    RequestSetupNewFriendsLeague request;
    request.data = std::make_shared<FriendsLeagueSharedData>();
    request.data->name = "Sunday";
    request.data->leagueFormat = LeagueFormat::TwoLegs;
    auto founded = Call<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, request);
    tournament = founded.userData->leagues.at(0)->groupID;
    Invite("Bob");
    LogIn("Bob");
    Accept();
    LogIn("Ann");
    ASSERT_GE(Start(0), 0);
    Clock::Pass(86400);
    Call(AzureFunction::ResolveFriendMatches, RequestBase());
    // Taken before Bob leaves, so it still names him as the opponent. It holds both legs, but only
    // the first has been played, and so one match is paid.
    auto missed = GetShared();
    LogIn("Bob");
    About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
    LogIn("Ann");
    EXPECT_EQ(CountPaid(*missed), 1);
    EXPECT_EQ(CountPaid(*missed), 0) << "paid twice";
}

// Members who are there can play at once; the others have the whole next day.
TEST_F(FriendLeaguesTest, WhatBeginsLateInTheEveningLastsThroughTheNextDay) {
    Clock::Pass(TimeSpan::Hours(13.5).TotalSeconds()); // to 23:30
    LogIn("Ann");
    Found();
    ASSERT_GE(Start(1), 0);
    auto isPlayed = [&] { return GetShared()->leagueData->matchData[0].IsMatchComplete(); };
    // After one hour it is about 0:33, and the match stays open although midnight has passed.
    // After 24 more the whole next day is over, and it is played without her.
    for (int32_t hours : {1, 24}) {
        Clock::Pass(TimeSpan::Hours(hours).TotalSeconds());
        LogIn("Ann");
        Call(AzureFunction::ResolveFriendMatches, RequestBase());
        EXPECT_EQ(isPlayed(), hours == 24) << "without her";
    }
    // It is about 23:33 again. This time the result is reported right after the start, and it
    // counts at once.
    Clock::Pass(TimeSpan::Hours(23).TotalSeconds());
    LogIn("Ann");
    Found();
    ASSERT_GE(Start(1), 0);
    RequestOnMultiplayerMatchEnd request;
    request.matchType = MatchType::FriendLeagueMatch;
    request.sharedGroupID = tournament;
    request.matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
    request.matchHistoryEntry->homePlayfabID = GetShared()->leagueData->matchData[0].x;
    request.matchHistoryEntry->awayPlayfabID = GetShared()->leagueData->matchData[0].y;
    Call(AzureFunction::OnMultiplayerMatchEnd, request);
    EXPECT_TRUE(isPlayed());
}

// Every format is played to its end, even if nobody comes.
TEST_F(FriendLeaguesTest, IsPlayedDayByDay) {
    struct Case {
        TournamentType type;
        CupFormat format;
        int32_t bots, days;
    };
    // The bots join Ann and Bob. The league has four clubs, and each meets the three others, one a
    // day. The knockout goes from eight clubs to four and then two, which makes three rounds.
    for (const Case& each : {Case{TournamentType::League, CupFormat::Knockout, 2, 3},
                             Case{TournamentType::Cup, CupFormat::Knockout, 6, 3},
                             Case{TournamentType::Cup, CupFormat::GroupStage, 2, 4}}) {
        SCOPED_TRACE(NameOf(each.type) + NameOf(each.format));
        LogIn("Ann");
        RequestSetupNewFriendsLeague request;
        request.data = std::make_shared<FriendsLeagueSharedData>();
        request.data->name = "Sunday";
        request.data->type = each.type;
        request.data->cupFormat = each.format;
        auto founded = Call<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, request);
        ASSERT_GE(founded.newEntryIndex, 0);
        tournament = founded.userData->leagues.at(static_cast<size_t>(founded.newEntryIndex))->groupID;
        Invite("Bob");
        LogIn("Bob");
        ASSERT_GE(Accept(), 0);
        LogIn("Ann");
        // One bot too many would make five or nine clubs. The refusal must leave the tournament as
        // it was, since the next line starts it.
        EXPECT_EQ(Start(each.bots + 1), -1);
        EXPECT_GE(Start(each.bots), 0);
        LogIn("Cleo");
        EXPECT_EQ(Accept(), -1);

        LogIn("Ann");
        // With three days, this is 60 hours after ten o'clock, so 22:00 on the third day: two
        // midnights have passed and the last round is open. A day later that is over too. One call
        // has to catch up on all rounds that are due.
        Clock::Pass(each.days * 86400.0 - 43200);
        Call(AzureFunction::ResolveFriendMatches, RequestBase());
        EXPECT_FALSE(GetShared()->IsFinished());
        Clock::Pass(86400);
        Call(AzureFunction::ResolveFriendMatches, RequestBase());
        auto shared = GetShared();
        EXPECT_TRUE(shared->IsFinished());
        EXPECT_EQ(shared->state, TournamentState::Finished);
        if (shared->leagueData) ExpectArrows(*shared->leagueData);
        for (const auto& group : shared->groupStagesData)
            ExpectArrows(*group);
        LogIn("Ann");
        // Ann gets prizes for matches that were played without her, but for the same list only
        // once.
        EXPECT_GT(CountPaid(*shared), 0);
        EXPECT_EQ(CountPaid(*shared), 0) << "paid twice";
        About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
        LogIn("Bob");
        About<RequestLeaveLeague>(AzureFunction::LeaveFriendLeague);
        Clock::Pass(43200); // so that the next tournament also begins at ten
    }
}

// A match that two members play over midnight gets no made-up result, unless it never ends.
TEST_F(FriendLeaguesTest, WaitsForAMatchThatIsUnderWay) {
    for (TournamentType type : {TournamentType::League, TournamentType::Cup}) {
        SCOPED_TRACE(NameOf(type));
        Found(type);
        Invite("Bob");
        LogIn("Bob");
        Accept();
        LogIn("Ann");
        Start(0);
        // Stands for a match that Bob is in the middle of. It is written straight into the store,
        // and on his side only.
        ReconnectUserData way;
        way.opponentID = users["Ann"];
        OpenStore().SetRecord(users["Bob"], ReconnectUserData::Type().name,
                              ToJsonText(way, JsonForm::Stored));
        // Now it is about 0:03 on the next day, and the match is left open. An hour later it is
        // decided all the same. Two members have a single match, so IsFinished tells whether it
        // has a result.
        Clock::Pass(14 * 3600);
        Call(AzureFunction::ResolveFriendMatches, RequestBase());
        EXPECT_FALSE(GetShared()->IsFinished());
        Clock::Pass(3600);
        Call(AzureFunction::ResolveFriendMatches, RequestBase());
        EXPECT_TRUE(GetShared()->IsFinished());
        Clock::Pass(9 * 3600); // so that the next tournament also begins at ten
    }
}
