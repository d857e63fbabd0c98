/*
 * These tests play matches against a ServerMatch with neither network nor real clock. Messages go
 * in through match.Read with the side, 0 for Ann and 1 for Bob, and the answers come back through
 * the callbacks into Read, which keeps the last one of each kind whichever side it was meant for.
 * So a test has to provoke an answer, mostly with Play, before it looks at update. Time passes
 * only when a test adds to now. Reports that differ lead to a replay through playAgain, which a
 * test has to set beforehand.
 */
#include "server/game/ServerMatch.h"

#include "net/messages/OrderPayloads.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

// Ann at home against Bob, in a friendly match.
class ServerMatchTest : public testing::Test {
protected:
    LogLines lines;
    // The callbacks of match look this up when they are called, so a test can set it after the
    // match is made. Like all that they use, it is declared before match, so that it outlives it.
    std::function<TrimmedMatchHistory(const RefereedMatch&)> playAgain;
    std::vector<MultiplayerMatchEnd> results;
    MatchResultValidationCheck_Server validation;
    MatchRegularUpdateMessage_Server update; // the last answer
    ReadyCheck ready = ReadyCheck::None;     // also the last one
    ForfeitMatch_Server forfeit;
    std::vector<OrderPayload> orders;
    int32_t rules = -1; // version of the rules that a game was sent with the opponent's club
    // In milliseconds: 30'000 more takes a pause timer from 60 to 30.
    int64_t now = 0;
    bool hasUnlocked = true;
    ServerMatch match{
        {.playfabIDs = {"ann", "bob"},
         .clock = [this] { return now; },
         .isThere = [](int) { return true; },
         .send = [this](int, const MessageView& message) { Read(message); },
         .sendCertainly =
             [this](int, const MessageView& message) {
                 // Whatever is sent this way is taken for the opponent's club without a look at
                 // its id, so another kind of message would have to be told apart here first.
                 rules = ReadRules(*static_cast<const OpponentSaveDataSetup_Server*>(message.message));
             },
         .hasUnlocked = [this](int, const BaseStrategyOrder&) { return hasUnlocked; },
         .playAgain = [this](const RefereedMatch& played) { return playAgain(played); },
         .matchType = MatchType::FriendlyMatch,
         .onResult = [this](const MultiplayerMatchEnd& result, bool) { results.push_back(result); }}};

    void SetUp() override {
        // Both sides get the same club, with one footballer on the bench and one in reserve. Only
        // these two ids can come on in the tests below.
        SaveDataSetup_Client club;
        club.saveData = std::make_shared<NetworkSaveData>();
        club.saveData->squadUserData.subFootballers.push_back({.id = substitute});
        club.saveData->squadUserData.reserveFootballers.push_back({.id = reserve});
        match.Read(0, club), match.Read(1, club);
    }
    // The id decides which type the pointer is cast to, so the two must belong together. Messages
    // with other ids are dropped.
    void Read(const MessageView& inMessage) {
        if (inMessage.id == Number(LobbyMessageType::MatchResultValidationCheck_Server))
            validation = *static_cast<const MatchResultValidationCheck_Server*>(inMessage.message);
        if (inMessage.id == Number(LobbyMessageType::MatchRegularUpdateMessage_Server))
            update = *static_cast<const MatchRegularUpdateMessage_Server*>(inMessage.message);
        if (inMessage.id == Number(LobbyMessageType::InputUpdateMessage_Server))
            orders = static_cast<const InputUpdateMessage_Server*>(inMessage.message)->orders;
        if (inMessage.id == Number(LobbyMessageType::ForfeitMatch_Server))
            forfeit = *static_cast<const ForfeitMatch_Server*>(inMessage.message);
        if (inMessage.id == Number(LobbyMessageType::ReadyCheck_Server))
            ready = static_cast<const LobbyReadyCheckMessage_Server*>(inMessage.message)->readyFor;
    }
    void Play(int inSide, float inTime, UserMatchState inState = UserMatchState::WatchingMatch) {
        MatchRegularUpdateMessage_Client message;
        message.matchTime = inTime;
        message.matchState = inState;
        match.Read(inSide, message);
    }
    // Both games go in steps of one, because the clock does not follow a game that leaps ahead:
    // 1e9 at kick-off still leaves it at 1.5 or less.
    void PlayToTheEnd() {
        for (float time = 1; time <= 90; time++)
            Play(0, time), Play(1, time);
    }
    void Ask(int inSide, ReadyCheck inCheck) {
        LobbyReadyCheckMessage_Client ask;
        ask.readyFor = inCheck;
        match.Read(inSide, ask);
    }
    // Sends an order, and returns it as the games get it.
    std::shared_ptr<SubstitutionOrder> Substitute(int inSide, Fix inTime, bool inIsHalfTimeOrder = false) {
        Order(inSide, inTime, inIsHalfTimeOrder, substitute);
        // An empty input message makes the match send the orders it has, and the new one is the
        // last of them. Its time stamp and half-time mark may differ from what was asked for.
        match.Read(inSide, InputUpdateMessage_Client());
        return std::dynamic_pointer_cast<SubstitutionOrder>(OrderPayloads::Read(orders.back()));
    }
    void Order(int inSide, Fix inTime, bool inIsHalfTimeOrder, int32_t inComing) {
        SubstitutionOrder change;
        change.teamID = inSide;
        change.newDatabaseID = inComing;
        change.isHalfTimeOrder = inIsHalfTimeOrder;
        change.SetTimeStamp(inTime);
        // Each order takes off another footballer, so no two orders of a test are alike.
        change.targetDatabaseID = ++substitutions;
        NewPlayerInputMessage_Client input;
        input.order = OrderPayloads::Write(change);
        match.Read(inSide, input);
    }
    static constexpr int16_t substitute = 12, reserve = 30;
    int substitutions = 0;
    // Reports the result as that of a cup match, which it isn't.
    void Tell(int inSide, int inHomeScore) {
        MatchCompleteResultMessage_Client told;
        told.resultsRequest = std::make_shared<MultiplayerMatchEnd>();
        told.resultsRequest->matchType = MatchType::SuperCupMatch;
        told.resultsRequest->sharedGroupID = "cup";
        told.resultsRequest->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>(
            TrimmedMatchHistory{.homePlayfabID = "ann", .awayPlayfabID = "bob", .homeScore = inHomeScore});
        match.Read(inSide, told);
    }
    // The server plays the match again on a thread.
    void AwaitValidation() {
        // This relies on a fresh validation being Running, or the loop would not even start. Each
        // round lets the match pick up the replay and then asks for the answer as a game does.
        // After 5000 rounds, at least five seconds, it gives up and leaves the failure to the
        // checks of the test.
        for (int i = 0; i < 5000 && validation.result == MatchResultValidationResult::Running; i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            match.Update();
            match.Read(0, MatchResultValidationCheck_Client());
        }
    }
};

TEST_F(ServerMatchTest, AGameThatKnowsNoRulesIsPlayedByTheOldest) {
    SaveDataSetup_Client club;
    club.saveData = std::make_shared<NetworkSaveData>();
    // Ann's game names version 1, while Bob's club from SetUp names none. Both must play by the
    // same rules, so both get 0.
    club.message = "1";
    match.Read(0, club);
    for (int side : {0, 1}) {
        // Back to -1 for each side, or the answer to the first would hide that the second got
        // none.
        rules = -1;
        Ask(side, ReadyCheck::LobbyReady);
        EXPECT_EQ(rules, 0);
    }
}

TEST_F(ServerMatchTest, TheLobbySaysWhatTheMatchCountsFor) {
    PlayToTheEnd();
    // The reports agree, so there is no replay and playAgain can stay empty. Two reports still
    // make one result.
    Tell(0, 3), Tell(1, 3);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchType, MatchType::FriendlyMatch);
    EXPECT_EQ(results[0].sharedGroupID, "");
}

TEST_F(ServerMatchTest, AFriendlyMatchPlayedAgainHasAWinner) {
    bool requiresPenalties = false;
    playAgain = [&](const RefereedMatch& played) {
        requiresPenalties = played.requiresPenalties;
        return TrimmedMatchHistory{.homePlayfabID = "ann", .awayPlayfabID = "bob", .homeScore = 1};
    };
    PlayToTheEnd();
    // Ann says 3 and Bob says 0, so the match is played again. The 1 of the replay counts, and
    // neither of the scores that were told.
    Tell(0, 3), Tell(1, 0);
    AwaitValidation();
    EXPECT_TRUE(requiresPenalties) << "though neither game has told of any";
    EXPECT_TRUE(validation.hasWon);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchHistoryEntry->homeScore, 1);
}

TEST_F(ServerMatchTest, WhatCannotBeCheckedIsNoResult) {
    // An exception that left the replay's thread would end the whole process. It has to arrive as
    // an Error instead, with no winner and no result, even though two reports are there.
    playAgain = [](const RefereedMatch&) -> TrimmedMatchHistory { throw std::runtime_error("No such club"); };
    PlayToTheEnd();
    Tell(0, 3), Tell(1, 0);
    AwaitValidation();
    EXPECT_EQ(validation.result, MatchResultValidationResult::Error);
    EXPECT_FALSE(validation.hasWon);
    EXPECT_TRUE(results.empty());
}

// With clubs and seed, a manipulated game could work out how the match goes on, and end it while it leads.
TEST_F(ServerMatchTest, NobodyEndsItBeforeItsEnd) {
    // A replay would make Ann the winner, so one that started too early would show in the answer.
    playAgain = [](const RefereedMatch&) { return TrimmedMatchHistory{.homeScore = 1}; };
    Play(0, 1), Play(1, 1);
    // Ann reports a lead after the first step, and Bob stays silent for a minute. That is not
    // enough for a verdict while the clock is far from 90.
    Tell(0, 1);
    now += 60'000;
    match.Update();
    match.Read(0, MatchResultValidationCheck_Client());
    EXPECT_EQ(validation.result, MatchResultValidationResult::Running);
    PlayToTheEnd();
    // The early report has not stuck: both now say 2, and that becomes the result.
    Tell(0, 2), Tell(1, 2);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchHistoryEntry->homeScore, 2);
}

// This is the same whether the opponent is there or not.
TEST_F(ServerMatchTest, TheSecondHalfHasItsOwnTimeForChanges) {
    for (float time = 1; time < 47; time++)
        Play(0, time), Play(1, time);
    // Ann opens her menus and stays for 61 seconds, one more than a half allows, so her timer ends
    // at 0 and not below.
    Play(0, 46, UserMatchState::InMenus);
    now += 61'000; // Bob is gone meanwhile
    Play(0, 46);
    EXPECT_EQ(update.playersPauseTimer.at(0), 0);
    // Bob has been silent for so long that Ann needn't wait for him, and gets her answer at once.
    Ask(0, ReadyCheck::HalfTimeStart), Ask(0, ReadyCheck::HalfTimeReady);
    ASSERT_EQ(ready, ReadyCheck::HalfTimeReady);
    Play(0, 46);
    EXPECT_EQ(update.playersPauseTimer.at(0), 60);

    // Ann's talk arrives after she has been let go into the second half.
    HalfTimeTacticOrder talk;
    NewPlayerInputMessage_Client input;
    input.order = OrderPayloads::Write(talk);
    match.Read(0, input);
    Play(0, 46, UserMatchState::InMenus);
    EXPECT_EQ(update.playerInputCount, 1);

    // These 30 seconds in the menus come off the 60 of the second half. Bob's return must leave
    // the other 30 as they are.
    now += 30'000;
    Play(0, 46);
    Ask(1, ReadyCheck::HalfTimeReady);
    Play(0, 46);
    EXPECT_EQ(update.playersPauseTimer.at(0), 30) << "Bob is back, which gives nobody new time";
}

// The talk before kick-off counts at once. The half-time talk waits, or the other game would skip its break.
TEST_F(ServerMatchTest, TalksComeWhenTheirHalfDoes) {
    // Gives a talk and returns how many orders count by then. The number comes only with a regular
    // update, hence the Play.
    auto talk = [&](bool inIsFirstHalfPick, int32_t inID) {
        HalfTimeTacticOrder order;
        order.id = inID;
        order.isFirstHalfPick = inIsFirstHalfPick;
        NewPlayerInputMessage_Client input;
        input.order = OrderPayloads::Write(order);
        match.Read(0, input);
        Play(0, 0);
        return update.playerInputCount;
    };
    hasUnlocked = false;
    EXPECT_EQ(talk(true, 1), 0) << "his club has to earn it";
    hasUnlocked = true;
    EXPECT_EQ(talk(true, 0), 1);
    // The count stays at 1, since the half-time talk is held back. It becomes 2 once both sides
    // have asked for the break.
    EXPECT_EQ(talk(false, 0), 1);
    Ask(0, ReadyCheck::HalfTimeStart), Ask(1, ReadyCheck::HalfTimeStart);
    Play(0, 0);
    EXPECT_EQ(update.playerInputCount, 2);
}

TEST_F(ServerMatchTest, NobodyOrdersForTheOtherSide) {
    // Ann sends the order in each case, whatever team it names. The extra bytes go behind a
    // complete order, where a check that reads from the end would find another team than the games
    // do.
    auto order = [&](int inTeam, const Bytes& inMore) {
        TacticsChangeOrder change;
        change.teamID = inTeam;
        NewPlayerInputMessage_Client input;
        input.order = OrderPayloads::Write(change);
        input.order->payload.insert(input.order->payload.end(), inMore.begin(), inMore.end());
        match.Read(0, input);
        Play(0, 0);
        return update.playerInputCount;
    };
    EXPECT_EQ(order(1, {}), 0);
    EXPECT_EQ(order(1, Bytes(12)), 0) << "games read the first team, not the last";
    EXPECT_EQ(order(0, {}), 1);
}

TEST_F(ServerMatchTest, NobodyUsesUpTheOrdersOfBoth) {
    // More than one side may give, so some are turned away. The limit holds for each side by
    // itself: Bob's first order still counts after Ann has used up hers.
    for (int i = 0; i < 1100; i++)
        Order(0, 10, false, substitute);
    Play(0, 0);
    int32_t before = update.playerInputCount;
    EXPECT_LT(before, 1100);
    Order(1, 10, false, substitute);
    Play(0, 0);
    EXPECT_EQ(update.playerInputCount, before + 1);
}

TEST_F(ServerMatchTest, OnlyWhoSitsOutComesOn) {
    constexpr int32_t stranger = 99;
    Order(0, 10, false, stranger);
    Play(0, 0);
    EXPECT_EQ(update.playerInputCount, 0);
    Order(0, 10, false, substitute);
    Order(0, 10, false, reserve);
    Play(0, 0);
    EXPECT_EQ(update.playerInputCount, 2);
}

// An order changes only what is still to come, whether it is on time or late.
TEST_F(ServerMatchTest, NobodyChangesWhatHasBeenSeen) {
    for (float time : {1.0f, 2.0f, 3.0f})
        Play(0, time), Play(1, time);
    // A game may already have shown this much beyond the clock. With the clock at 3 that makes
    // 4.5, so an order for 4.5 keeps its time, and one for 1.5 is moved to 4.5.
    float farthest = update.matchTime + 1.5f;
    EXPECT_EQ(Substitute(0, 4.5)->GetTimeStamp(), Fix(4.5));
    auto late = Substitute(1, 1.5);
    EXPECT_EQ(late->GetTimeStamp(), Fix::FromFloat(farthest));
    EXPECT_NE(late->orderID, Substitute(1, 1.5)->orderID) << "games tell orders apart by it";
    EXPECT_FALSE(Substitute(0, 10, true)->isHalfTimeOrder) << "he could take the ball with him";

    // Bob is cut off in the break, and gives his orders when Ann has gone on alone.
    for (float time = 4; time < 47; time++)
        Play(0, time), Play(1, time);
    Ask(0, ReadyCheck::HalfTimeStart), Ask(1, ReadyCheck::HalfTimeStart);
    Play(0, 47), Play(1, 47), Play(0, 47);
    // In the break this is less than 1.5 ahead of the clock, yet it keeps its time and its mark,
    // because nobody has seen anything of the second half.
    auto inBreak = Substitute(0, 47.75, true);
    EXPECT_EQ(inBreak->GetTimeStamp(), Fix(47.75));
    EXPECT_TRUE(inBreak->isHalfTimeOrder);
    EXPECT_FALSE(Substitute(0, 60, true)->isHalfTimeOrder) << "by then they play again";
    // After six seconds of silence Bob no longer holds up the break, and Ann goes on alone to 59.
    now += 6000;
    Play(0, 47);
    Ask(0, ReadyCheck::HalfTimeReady);
    ASSERT_EQ(ready, ReadyCheck::HalfTimeReady);
    for (float time = 48; time < 60; time++)
        Play(0, time);
    // The same order that was fine in the break is now too late. It moves beyond what Ann may have
    // seen and loses its half-time mark.
    auto afterBreak = Substitute(1, 47.75, true);
    EXPECT_EQ(afterBreak->GetTimeStamp(), Fix::FromFloat(update.matchTime + 1.5f));
    EXPECT_FALSE(afterBreak->isHalfTimeOrder) << "he waits for a stoppage";
}

TEST_F(ServerMatchTest, WhoComesBackAfterTheEndChangesNothing) {
    // This hides the member of the same name. It is how many orders the replay was given, and is
    // read only after AwaitValidation.
    size_t orders = 0;
    playAgain = [&](const RefereedMatch& played) {
        orders = played.orders.size();
        return TrimmedMatchHistory{.homePlayfabID = "ann", .awayPlayfabID = "bob", .homeScore = 3};
    };
    auto order = [&] {
        TacticsChangeOrder change;
        change.teamID = 1;
        // The first order gets 0 and the later one 200000, so the second can't be turned away as a
        // mere repetition of the first.
        change.orderID = static_cast<int32_t>(now);
        NewPlayerInputMessage_Client input;
        input.order = OrderPayloads::Write(change);
        match.Read(1, input);
    };
    order();
    Play(1, 1); // and then Bob is gone
    // Ann asks for as much as she may each second. At 1.5 a step 60 rounds would do, and the rest
    // makes up for the wait until Bob counts as gone.
    for (int i = 0; i < 200; i++, now += 1000)
        Play(0, std::min(update.matchTime + 1.5f, 90.0f));
    Tell(0, 3);
    order();
    Play(0, 90);
    EXPECT_EQ(update.playerInputCount, 1);
    // Bob never reports. Once he has had his time, Ann's report alone is enough for a replay,
    // which gets his first order but not the one after the end.
    now += 40'000;
    AwaitValidation();
    EXPECT_EQ(orders, 1u);
    EXPECT_TRUE(validation.hasWon);
}

TEST_F(ServerMatchTest, NobodyIsHeldUpForEver) {
    // Bob vanishes while he makes changes.
    Play(1, 1, UserMatchState::InMenus), Play(0, 1);
    EXPECT_EQ(update.opponentMatchState, UserMatchState::InMenus);
    // Six seconds without a word are enough: Bob is shown as watching again, and the clock leaves
    // him behind.
    now += 6000;
    Play(0, 1.2f);
    EXPECT_EQ(update.opponentMatchState, UserMatchState::WatchingMatch);
    EXPECT_GT(update.matchTime, 0.6f);

    // He is back with a manipulated game: he never stops making changes, and then his clock stands still.
    for (int i = 0; i < 70; i++, now += 1000)
        Play(1, 1, UserMatchState::InMenus);
    // This time Bob keeps sending, so silence can't be what frees Ann. His 70 seconds in the menus
    // are more than the 60 he has.
    Play(0, 1.2f);
    EXPECT_EQ(update.opponentMatchState, UserMatchState::WatchingMatch);
    // Bob reports the same time again and again. The clock may wait for him for a while, but has
    // to pass 30 within these 200 seconds.
    for (int i = 0; i < 200; i++, now += 1000)
        Play(1, 1), Play(0, update.matchTime + 1);
    EXPECT_GT(update.matchTime, 30);

    // He goes on, but hardly at all.
    float before = update.matchTime;
    // Bob moves by 0.6 in 600 seconds, so a check for a clock that stands still would not notice
    // him. The match has to gain 30 all the same.
    for (int i = 0; i < 600; i++, now += 1000)
        Play(1, before + static_cast<float>(i) * 0.001f), Play(0, update.matchTime + 1);
    EXPECT_GT(update.matchTime, before + 30);

    // In the break he is never ready.
    LobbyReadyCheckMessage_Client ask;
    ask.readyFor = ReadyCheck::HalfTimeReady;
    // Bob's updates keep coming, so he isn't gone, only never ready. Ann asks each second and must
    // be let go within 100.
    for (int i = 0; i < 100; i++, now += 1000)
        Play(1, 1), match.Read(0, ask);
    EXPECT_EQ(ready, ReadyCheck::HalfTimeReady);
}

TEST_F(ServerMatchTest, NoGamePutsTheClockForward) {
    LobbyReadyCheckMessage_Client ask;
    ask.readyFor = ReadyCheck::HalfTimeStart;
    match.Read(1, ask);
    Play(1, 1e9f), Play(0, 0.5f);
    EXPECT_LE(update.matchTime, 1.5f);
}

TEST_F(ServerMatchTest, WhoGivesUpHasLost) {
    ForfeitMatch_Client giveUp;
    match.Read(1, giveUp);
    EXPECT_TRUE(results.empty()) << "there is no match yet";
    Play(0, 20), Play(1, 20);
    // A number below zero is not taken over: the match ends 3:0, and the second message adds no
    // other result.
    giveUp.goals = -7;
    match.Read(1, giveUp);
    match.Read(1, giveUp); // sent again, as if the answer was lost
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchHistoryEntry->homeScore, 3);
    EXPECT_EQ(results[0].matchHistoryEntry->awayScore, 0);
    // Emptied first, so that the check sees what Ann's next update brings and not an earlier
    // answer.
    forfeit = {};
    Play(0, 21);
    EXPECT_EQ(forfeit.side, 1) << "the other one hears of it";
    // Now Ann gives up as well and both report 0, but the match is already decided for her.
    giveUp.goals = 9;
    match.Read(0, giveUp);
    Tell(1, 0), Tell(0, 0);
    match.Read(0, MatchResultValidationCheck_Client());
    EXPECT_TRUE(validation.hasWon) << "nothing that is told later counts";
    EXPECT_EQ(results.size(), 1u);
}

TEST_F(ServerMatchTest, NobodyGivesAwayAGoalDifference) {
    Play(0, 20), Play(1, 20);
    ForfeitMatch_Client giveUp;
    // The goals that the loser offers are cut to ten, so 99 gives 10:0.
    giveUp.goals = 99;
    match.Read(1, giveUp);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchHistoryEntry->homeScore, 10);
}

}
