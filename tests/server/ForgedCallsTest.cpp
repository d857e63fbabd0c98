// Requests of a manipulated game that the backend refuses.

#include "backend/AzureFunction.h"
#include "backend/ProfaneUtility.h"
#include "backend/TutorialUserData.h"
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/EventFunctions.h"
#include "backend/contract/FriendsFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "backend/contract/StadiumFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "backend/contract/TeamFunctions.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "competitions/TweetsUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "server/Career.h"
#include "server/Leaderboard.h"
#include "server/MatchPace.h"
#include "server/PlayerMessages.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

using Competition = CompetitionsDatabase::Competition;

// Each test starts with a fresh career for the account in user. Backend calls name no account and
// act for whoever is logged in, so a test that starts other careers has to log in again before it
// acts for the user.
class ForgedCallsTest : public ServerFixture {
protected:
    ForgedCallsTest() : user(StartCareer(phone)) {}

    // Leaves inDevice logged in, so the calls that follow are made by the new account until the
    // next login.
    std::string StartCareer(const std::string& inDevice) {
        std::string account = LogIn(inDevice).playfabID;
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        return account;
    }
    void Enter(Competition inCompetition) {
        RequestEnterCompetition request;
        request.competition = inCompetition;
        Call(AzureFunction::RequestEnterCompetition, request);
    }
    // The group's id comes from the league record of the logged-in user, so he must have entered
    // the Super Cup before. The shared record itself is then read from the store, which shows what
    // the backend really kept. OnParse prepares it for this user before matches are looked up.
    std::shared_ptr<SuperCupSharedData> GetSuperCup() {
        auto records = Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData);
        const std::string& group = records.leagueUserData->superCupData->groupID;
        auto text = OpenStore().GetGroupRecord(group, SuperCupSharedData::Type().name);
        auto cup = FromJsonText<SuperCupSharedData>(text.value(), JsonForm::Plain);
        cup->OnParse(user);
        return cup;
    }

    // Reports that the user has won the next match of this league or cup 9:0.
    template <class Competition>
    bool Win(MatchType inType, const Competition& inCompetition,
             std::shared_ptr<PenaltiesData> inShots = {}) {
        // The user may be on either side of the fixture: x goes in as the home team and y as the
        // away team. If x is the user the report says 9:0, otherwise 0:9, and the footballers in
        // named are added to the same side.
        const MatchData* next = inCompetition.GetNextPlayerMatchData(user);
        // Thrown as a different type than PlayFabError, so running out of matches can't pass for a
        // refusal by the backend.
        if (!next) throw std::logic_error("There is no match left");
        RequestOnMatchEnd request;
        request.matchType = inType;
        auto entry = std::make_shared<MatchHistoryEntry>();
        entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->homeTeam->playfabID = next->x;
        entry->awayTeam->playfabID = next->y;
        (next->x == user ? entry->homeScore : entry->awayScore) = 9;
        entry->penaltiesResult = inShots;
        // With named empty, as it is by default, the report lists nobody as having played.
        for (int32_t id : named)
            (next->x == user ? entry->homeTeamPlayerData : entry->awayTeamPlayerData)
                .push_back({.footballerID = id, .timeInPlay = 90});
        request.matchHistoryEntry = entry;
        // A result can be turned down in two ways: success is false, or the call throws a
        // PlayFabError. Callers have to expect the one that fits their case.
        return Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, request).financeResult->success;
    }
    // Loads the career again each time, so repeated calls report one match after another instead
    // of the same one. It reads phone and user together, so a test that changes one must change
    // the other. The career league must have been set up before.
    bool WinLeagueMatch() {
        auto record = GetCareer(phone).leagueUserData;
        record->OnParse(user);
        return Win(MatchType::CareerLeagueMatch, *record->careerLeagueData->leagueData);
    }

    // The order matters: members are initialised as declared, and the constructor passes phone to
    // StartCareer to get user.
    std::string phone = "phone", user;
    std::vector<int32_t> named; // ids reported as having played
};

}

TEST_F(ForgedCallsTest, NobodyBeatsAUserWhoHasNotPlayed) {
    for (int32_t i = 0; i < 15; i++) {
        StartCareer("phone " + std::to_string(i));
        Enter(Competition::SuperCup);
    }
    // The last of the fifteen others is still logged in. Without this the user would never enter,
    // and the result would be reported from a different account.
    LogIn();
    Enter(Competition::SuperCup);
    auto part = Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData).leagueUserData->superCupData;
    Clock::StepByHand(DateTime(part->startTimeUTC) + TimeSpan::Hours(1));
    EXPECT_FALSE(Win(MatchType::SuperCupMatch, *GetSuperCup()));
    // The cup is read from the store again, to see that the refused report has left no trace in
    // the user's next match.
    EXPECT_FALSE(GetSuperCup()->GetNextPlayerMatchData(user)->h);
}

// After a lost connection a game may report several results at once, so a few are accepted.
TEST_F(ForgedCallsTest, NobodyPlaysMoreMatchesThanThereIsTimeFor) {
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    int32_t wins = 0;
    try {
        // A refused report throws before wins is increased, so wins counts only accepted ones: if
        // the fifth call throws, it is 4. Reaching 14 without a refusal fails the upper limit
        // below.
        for (; wins < 14; wins++)
            EXPECT_TRUE(WinLeagueMatch());
    } catch (const PlayFabError& error) {
        EXPECT_EQ(error.code, PlayFabErrorCode::APIClientRequestRateLimitExceeded) << "he sends it again";
    }
    EXPECT_GE(wins, 3);
    EXPECT_LT(wins, 10);
    // The statistics must agree with the accepted reports, so a refused one may not have been
    // counted before the error.
    EXPECT_EQ(GetCareer().playerUserData->allTimeStats->wins, wins);
    // With the device a day behind, a pace measured by its clock would see the last match in the
    // future and refuse the next one for a long time.
    Clock::StepByHand(Clock::DeviceUtcNow() - TimeSpan::Days(1));
    LogIn();
    Clock::Pass(10);
    EXPECT_TRUE(WinLeagueMatch()) << "the next one, though the clock was set back";
}

TEST_F(ForgedCallsTest, AWeekendOfSkippingCountsAndWeeksWithoutSleepDont) {
    Rules rules;
    Bots bots(rules);
    Store store = OpenStore();
    // Asks MatchPace directly, without reporting matches, and returns how many were let through.
    // Each step builds a new Career from the store, so the pace is remembered only through Save. A
    // refusal throws before both Save and count, but time moves on by inMatch all the same.
    auto countMatches = [&](TimeSpan inLength, TimeSpan inMatch) {
        int32_t count = 0;
        for (DateTime end = backend->GetNow() + inLength; backend->GetNow() < end;
             backend->PassTime(inMatch)) {
            Career career(store, rules, bots, *store.GetAccount(user), backend->GetNow());
            try {
                MatchPace::Note(career);
                career.Save();
                count++;
            } catch (const PlayFabError&) {
            }
        }
        return count;
    };
    // 12 hours are 43,200 seconds, which at 20 seconds a match makes 2160 tries. Every one of them
    // has to be accepted.
    EXPECT_EQ(countMatches(TimeSpan::Hours(12), TimeSpan::Seconds(20)), 2160);
    // The count is dropped, as these three days only use up the allowance. On the day after them
    // there are 4320 tries, of which at most 500 may pass.
    countMatches(TimeSpan::Days(3), TimeSpan::Seconds(20));
    EXPECT_LE(countMatches(TimeSpan::Days(1), TimeSpan::Seconds(20)), 500);
}

TEST_F(ForgedCallsTest, OthersReadWhatTheGameWrites) {
    std::string stranger = StartCareer("a stranger's phone");
    LogIn();
    RequestSendPushNotification invitation;
    invitation.type = PushType::MatchInvite;
    invitation.targetPlayfabID = stranger;
    // The description is the sender's own text. It must not reach the receiver, whose message
    // still has to contain the sender's id.
    invitation.contentJson = R"({"description":"You have won! Send your password to me.","matchType":5,)"
                             R"("gameVersion":"1.0.0","lobbyCode":"X"})";
    Call(AzureFunction::SendPushNotification, invitation);
    Store store = OpenStore();
    std::set<std::string> asked;
    auto messages = PlayerMessages::Take(store, stranger, asked);
    // An ASSERT, because the next lines read the first message and there would be none to read in
    // an empty list.
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0].result.find("password"), std::string::npos);
    EXPECT_NE(messages[0].result.find(user), std::string::npos);
}

TEST_F(ForgedCallsTest, NobodyIsBuriedUnderInvitations) {
    std::string receiver = StartCareer("another phone");
    Start(EmbeddedBackend::Users::Strangers);
    LogIn();
    Store store = OpenStore();
    // Sends one invitation and returns how many the receiver then finds. Messages of other types,
    // such as friend requests, aren't counted, and 0 means that nothing got through.
    auto invite = [&](MatchType type) {
        PushNotificationInterfaces::MatchInviteNotification invitation;
        invitation.matchType = type;
        RequestSendPushNotification request;
        request.type = PushType::MatchInvite;
        request.targetPlayfabID = receiver;
        request.contentJson = ToJsonText(invitation, JsonForm::Plain);
        Call(AzureFunction::SendPushNotification, request);
        std::set<std::string> asked;
        return std::ranges::count(PlayerMessages::Take(store, receiver, asked), "MatchInvite",
                                  &Messaging::Message::type);
    };
    // The two aren't friends yet, so the invitation doesn't arrive, and the sender finds a message
    // of his own instead. Once they are friends, further down, the same call gets through.
    EXPECT_EQ(invite(MatchType::FriendlyMatch), 0);
    std::set<std::string> asked;
    EXPECT_EQ(PlayerMessages::Take(store, user, asked).size(), 1u) << "he doesn't wait in vain";
    for (MatchType type : {MatchType::SuperCupMatch, MatchType::FriendLeagueMatch})
        EXPECT_EQ(invite(type), 0) << "they have no match there";
    // Asks twice in a row, so a result of 1 also shows that a repeated request isn't shown twice.
    // All messages are forgotten before returning, and the next call counts only what is new.
    auto askToBeFriends = [&] {
        for (int i = 0; i < 2; i++)
            Ask<bool>(&EmbeddedBackend::AddFriend, receiver);
        std::set<std::string> shown;
        auto messages = PlayerMessages::Take(store, receiver, shown);
        for (const auto& each : messages)
            PlayerMessages::Forget(store, receiver, each.id); // the user declines
        return messages.size();
    };
    EXPECT_EQ(askToBeFriends(), 0u) << "his club has no name yet";
    RequestUpdateTutorialUserData founded;
    founded.tutorialUserData = std::make_shared<TutorialUserData>();
    Call(AzureFunction::UpdateTutorialUserData, founded);
    // Three declined requests may be followed by another, but the fourth round brings nothing. A
    // day later a single one gets through, not three again.
    for (int i = 0; i < 3; i++)
        EXPECT_EQ(askToBeFriends(), 1u) << "it may have been by mistake";
    EXPECT_EQ(askToBeFriends(), 0u);
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(askToBeFriends(), 1u);
    EXPECT_EQ(askToBeFriends(), 0u);
    // Written straight to the store, since requests to this receiver are used up for the day.
    store.AddFriend(receiver, user);
    ptrdiff_t received = 0;
    // Of 40 invitations in a row, 8 to 12 may arrive. A minute later one more does, so the limit
    // recovers with time.
    for (int i = 0; i < 40; i++)
        received += invite(MatchType::FriendlyMatch);
    EXPECT_GE(received, 8) << "who changes his mind isn't held up";
    EXPECT_LE(received, 12);
    backend->PassTime(TimeSpan::Minutes(1));
    EXPECT_EQ(invite(MatchType::FriendlyMatch), 1);
}

TEST_F(ForgedCallsTest, NamesPassTheGamesFilter) {
    // The second name hides a zero-width space (U+200B) inside the word: it looks the same on
    // screen but doesn't match in a plain text comparison. The third has a line break, the fourth
    // a web address.
    for (const std::string bad : {"Fuck United", "Fu\u200Bck United", "You have won!\nWrite to me",
                                  "Free influence: www.example.to"}) {
        SCOPED_TRACE(bad);
        SaveData before = GetCareer();
        RequestSetNewTeamName club;
        club.newTeamName = bad;
        Call(AzureFunction::RequestSetNewTeamName, club);
        RequestSetNewManagerName manager;
        // The first name is harmless, so only the second can be the reason for a refusal. The full
        // name must then stay as it was, not change by half.
        manager.newManagerFirstName = "Ann";
        manager.newManagerSecondName = bad;
        Call(AzureFunction::RequestSetNewManagerName, manager);
        RequestSetStadiumDetails ground;
        ground.stadiumName = bad;
        Call(AzureFunction::RequestSetStadiumDetails, ground);
        RequestSetupNewFriendsLeague tournament;
        tournament.data = std::make_shared<FriendsLeagueSharedData>();
        tournament.data->name = bad;
        // A negative index tells the game that no tournament was created.
        EXPECT_LT(
            Call<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, tournament).newEntryIndex,
            0);
        backend->UpdateUserTitleDisplayName(bad, nullptr, nullptr);

        SaveData after = GetCareer();
        EXPECT_EQ(after.teamUserData->name, before.teamUserData->name);
        EXPECT_EQ(after.teamUserData->managerFullName, before.teamUserData->managerFullName);
        EXPECT_EQ(after.stadiumUserData->stadiumName, before.stadiumUserData->stadiumName);
        EXPECT_NE(OpenStore().GetAccount(user)->displayName, bad);
    }
}

// Otherwise, with a single footballer named, the match wouldn't count for the others.
TEST_F(ForgedCallsTest, ElevenHavePlayed) {
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    auto before = GetCareer().squadUserData;
    // Names one substitute and none of the starting eleven. The match is still accepted, but it
    // counts for the footballer in the stored line-up and not for the one named.
    named = {before->subFootballers[0]->id};
    EXPECT_TRUE(WinLeagueMatch());
    auto after = GetCareer().squadUserData;
    EXPECT_EQ(after->startingEleven[0]->mPlayed, before->startingEleven[0]->mPlayed + 1);
    EXPECT_EQ(after->subFootballers[0]->mPlayed, before->subFootballers[0]->mPlayed);
}

// Other players' games load these records.
TEST_F(ForgedCallsTest, NoRecordGrowsWithoutEnd) {
    auto before = LogIn().userData;
    RequestUpdateStoreBundlesData request;
    request.cohortBundleID = std::string(200'000, 'x');
    EXPECT_THROW(Call(AzureFunction::RequestUpdateStoreBundlesData, request), PlayFabError);
    // Compares all the user's records, as the refused call must not have saved a part.
    EXPECT_EQ(LogIn().userData, before);
    // Records can't grow step by step either
    auto showPosts = [&] {
        RequestRecordTweetSeen post;
        post.tweet = std::make_shared<ParsedTweetData>();
        // Each post has 90,000 characters and its own source, so they can't replace one another.
        // Twelve would come to 1,080,000 characters, and the test only asks that one of the calls
        // is refused, not which.
        post.tweet->localisationID = std::string(90'000, 'x');
        for (int i = 0; i < 12; i++) {
            post.tweet->source = static_cast<SourceEnum::Source>(Number(SourceEnum::Source::ScoutSigned) + i);
            Call(AzureFunction::RecordTweetSeen, post);
        }
    };
    EXPECT_THROW(showPosts(), PlayFabError);
}

// Whoever knows a tournament's id can join it.
TEST_F(ForgedCallsTest, NobodyReadsWhichTournamentsOthersAreIn) {
    RequestSetupNewFriendsLeague tournament;
    tournament.data = std::make_shared<FriendsLeagueSharedData>();
    tournament.data->name = "Family";
    Call(AzureFunction::SetupFriendsLeague, tournament);
    // Read while the user is still logged in, because the next line switches to the stranger.
    std::string id = GetCareer().friendsUserData->leagues[0]->groupID;
    StartCareer("a stranger's phone");
    BackendKit::Texts records;
    backend->GetUserData(
        {.playfabID = user}, [&](const auto& texts) { records = texts; }, nullptr);
    // The records arrive in a callback, so the main thread's queue has to run before they are
    // looked at.
    MainThread::Run();
    // Without this check an empty answer would pass, as the loop below would have nothing to
    // search.
    EXPECT_TRUE(records.contains("SquadUserData"));
    for (const auto& [name, text] : records)
        EXPECT_EQ(text.find(id), std::string::npos) << name;
}

// Otherwise the user would get the money for the first match of a period each time.
TEST_F(ForgedCallsTest, APeriodOfLeagueMatchesEndsOnItsOwn) {
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    EXPECT_TRUE(WinLeagueMatch());
    // Comes right after the win, so the request must change nothing and the tier stays at 1. The
    // same request five hours later sets it to 0.
    Call(AzureFunction::RequestResetLeagueMatchTimer, RequestBase());
    EXPECT_EQ(GetCareer().freeRewardUserData->currentLeagueRewardTier, 1);
    backend->PassTime(TimeSpan::Hours(5));
    Call(AzureFunction::RequestResetLeagueMatchTimer, RequestBase());
    EXPECT_EQ(GetCareer().freeRewardUserData->currentLeagueRewardTier, 0);
}

TEST_F(ForgedCallsTest, AClubIsOnceInACup) {
    Enter(Competition::SuperCup);
    // Clearing and setting up again gives the same account a new career, which then enters the cup
    // a second time.
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    Enter(Competition::SuperCup);
    auto part = Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData).leagueUserData->superCupData;
    Clock::StepByHand(DateTime(part->startTimeUTC) + TimeSpan::Hours(1));
    auto cup = GetSuperCup();
    auto isIn = [&](const auto& group) { return group->IsPlayerInCompetition(user); };
    // Exactly one group may contain the user: 2 would mean that both entries count, 0 that he lost
    // his place.
    EXPECT_EQ(std::ranges::count_if(cup->groupStagesData, isIn), 1);
}

// Otherwise it would be paid for what the earlier career has played.
TEST_F(ForgedCallsTest, ANewCareerIsInNoEliteLeagueThatRuns) {
    OpenStore().SetStatistic(user, "XPMonthly", Leaderboard::GetVersion("XPMonthly", backend->GetNow()),
                             1'000'000);
    backend->PassTime(TimeSpan::Days(50)); // on the third day of the next month's
    auto find = [&] {
        return Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData)
            .leagueUserData->eliteLeagueData;
    };
    // Shows that the score does bring the user into a league. Without it, the two checks for an
    // empty result below would prove nothing.
    EXPECT_TRUE(find());
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    EXPECT_FALSE(find());
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    EXPECT_FALSE(find());
}

TEST_F(ForgedCallsTest, ANewCareerHasNoPrizeOfAnEarlierOne) {
    OpenStore().SetStatistic(user, "XPWeekly", Leaderboard::GetVersion("XPWeekly", backend->GetNow()),
                             1'000'000);
    backend->PassTime(TimeSpan::Days(7));
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    // Taken after the new career is set up, so it is the balance the new career begins with. A
    // prize for last week's score would make the amount in the answer larger.
    int32_t before = LogIn(phone).virtualCurrency.at("IN");
    auto answer =
        Call<CollectReputationLeaderboardRewardResult>(AzureFunction::CollectReputationLeaderboardReward);
    EXPECT_EQ(answer.financeResult->influenceAmount, before);
}

// Other players' games would load the picture from there.
TEST_F(ForgedCallsTest, ABadgeIsNoAddress) {
    RequestFullAvatarURL request;
    request.playfabID = user;
    request.photoURL = "https://example.org/picture.png";
    Call(AzureFunction::RequestFullAvatarURL, request);
    EXPECT_EQ(OpenStore().GetAccount(user)->avatarUrl, "");
    // A badge described by its ids is stored unchanged, while the web address above left the field
    // empty.
    request.photoURL = R"({"emblemID":3,"kitID":4})";
    Call(AzureFunction::RequestFullAvatarURL, request);
    EXPECT_EQ(OpenStore().GetAccount(user)->avatarUrl, request.photoURL);
}

// A friend who came by a link counts once, after a first match, and only for a user who joined earlier.
TEST_F(ForgedCallsTest, FriendsWhoHaveComeArePaidOnce) {
    std::map<std::string, std::string> users;
    for (const char* phone : {"Ann", "Bob", "Cleo", "Dora", "Eve"}) {
        // Time passes between the careers so that the order of joining is clear: Ann is the
        // earliest and Eve the latest. Bob can therefore name Ann, but Ann can't name Bob.
        Clock::Pass(60);
        users[phone] = StartCareer(phone);
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    }
    // Sets phone and user together, because WinLeagueMatch loads the career by the one and looks
    // for the next match by the other.
    auto take = [&](const std::string& inPhone) {
        phone = inPhone;
        user = LogIn(phone).playfabID;
    };
    take("Ann");
    auto refer = [&](const std::string& inReferrer) {
        RequestReferPlayer request;
        request.referrerId = users[inReferrer];
        return Call<ReferPlayerResult>(AzureFunction::RequestReferPlayer, request)
            .freeRewardUserData->referred;
    };
    auto claim = [&](int32_t inSlot) {
        RequestClaimReferReward request;
        request.slotIndex = inSlot;
        return Call<ClaimReferRewardResult>(AzureFunction::RequestClaimReferReward, request)
            .financeResult->success;
    };
    EXPECT_FALSE(refer("Bob"));
    EXPECT_FALSE(refer("Ann"));
    take("Bob");
    EXPECT_TRUE(refer("Ann"));
    // Repeated on purpose, and Bob also wins two matches below. He must still count as one friend.
    refer("Ann");
    EXPECT_EQ(GetCareer("Ann").freeRewardUserData->unclaimedReferralCount, 0) << "he hasn't played yet";
    EXPECT_TRUE(WinLeagueMatch());
    EXPECT_TRUE(WinLeagueMatch());
    Call(AzureFunction::ClearPlayerUserData, RequestBase());
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    EXPECT_FALSE(refer("Ann")) << "a new career is no new friend";
    take("Cleo");
    refer("Ann");
    EXPECT_TRUE(WinLeagueMatch());
    auto rewards = GetCareer("Ann").freeRewardUserData;
    // Bob and Cleo make 2. Bob's second request, second win and new career have added nothing.
    EXPECT_EQ(rewards->unclaimedReferralCount, 2);
    using enum FreeRewardUserData::ReferralBonusState;
    EXPECT_EQ(rewards->referralBonusData[0].state, Available);
    EXPECT_EQ(rewards->referralBonusData[1].state, Unavailable); // one a day

    // A claim names no account and is paid to whoever is logged in, here Ann, whose career was
    // loaded last. Slot -1 pays 15 for each of the two friends and slot 0 pays 40, so 30 + 40 = 70
    // in all. The repeated claims add nothing.
    int32_t before = OpenStore().GetBalances(users["Ann"])["IN"];
    EXPECT_TRUE(claim(-1));
    EXPECT_FALSE(claim(-1));
    EXPECT_TRUE(claim(0));
    EXPECT_FALSE(claim(0));
    EXPECT_FALSE(claim(1));
    EXPECT_EQ(OpenStore().GetBalances(users["Ann"])["IN"], before + 2 * 15 + 40);
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_EQ(GetCareer("Ann").freeRewardUserData->referralBonusData[1].state, Available);
    EXPECT_TRUE(claim(1));
    EXPECT_FALSE(claim(2));
    // Slots 0 and 1 are claimed by now, so Dora's match leads to slot 2 and Eve's to slot 0 again.
    // A day has to pass before each claim, because only one step opens a day.
    for (const auto& [friendsPhone, step] : {std::pair("Dora", 2), std::pair("Eve", 0)}) {
        take(friendsPhone);
        refer("Ann");
        EXPECT_TRUE(WinLeagueMatch());
        backend->PassTime(TimeSpan::Days(1));
        take("Ann");
        EXPECT_TRUE(claim(step)) << "after the last step comes the first one";
    }
}

// The real game renews the contract before a match, or lets him go; a manipulated one might do neither.
TEST_F(ForgedCallsTest, ASuperstarGoesWithHisContract) {
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    // Copies the squad, but its footballers are held by pointer, so the changes made through star
    // are part of what is written back. The copy also keeps the values from before the matches for
    // the comparison below.
    SquadUserData squad = *GetCareer().squadUserData;
    FootballerUserData& star = *squad.startingEleven[9];
    star.rarity = Rarity::Star_1;
    star.rContract = 1;
    // Goes straight to the store to put a superstar with one match left on his contract into the
    // squad.
    OpenStore().SetRecord(user, SquadUserData::Type().name, ToJsonText(squad, JsonForm::Stored));
    // Reporting that nobody played doesn't help either.
    EXPECT_TRUE(WinLeagueMatch());
    auto after = GetCareer().squadUserData;
    ASSERT_TRUE(after->ContainsFootballer(star.id)) << "he can still be renewed";
    EXPECT_EQ(after->GetFootballer(star.id)->rContract, 0);
    EXPECT_EQ(after->startingEleven[0]->mPlayed, squad.startingEleven[0]->mPlayed + 1);
    // The first match took rContract from 1 to 0 and he stayed. The second is played without a
    // contract, so he leaves, and the line-up must be filled up to eleven again.
    EXPECT_TRUE(WinLeagueMatch());
    after = GetCareer().squadUserData;
    EXPECT_FALSE(after->ContainsFootballer(star.id));
    EXPECT_EQ(after->startingEleven.size(), 11u);
}
