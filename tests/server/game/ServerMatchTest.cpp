#include "server/game/ServerMatch.h"

#include "net/messages/OrderPayloads.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

// Ann at home against Bob, in a friendly match.
class ServerMatchTest : public testing::Test {
protected:
    LogLines lines;
    std::function<TrimmedMatchHistory(const RefereedMatch&)> playAgain;
    std::vector<MultiplayerMatchEnd> results;
    MatchResultValidationCheck_Server validation;
    int32_t ordersCount = 0;
    ServerMatch match{{.playfabIDs = {"ann", "bob"},
                       .clock = [] { return 0; },
                       .isThere = [](int) { return true; },
                       .send = [this](int, const MessageView& message) { Read(message); },
                       .sendCertainly = [](int, const MessageView&) {},
                       .playAgain = [this](const RefereedMatch& played) { return playAgain(played); },
                       .matchType = MatchType::FriendlyMatch,
                       .onResult = [this](const MultiplayerMatchEnd& result, bool) { results.push_back(result); }}};

    void SetUp() override {
        SaveDataSetup_Client club;
        club.saveData = std::make_shared<NetworkSaveData>();
        match.Read(0, club), match.Read(1, club);
    }
    void Read(const MessageView& inMessage) {
        if (inMessage.id == Number(LobbyMessageType::MatchResultValidationCheck_Server))
            validation = *static_cast<const MatchResultValidationCheck_Server*>(inMessage.message);
        if (inMessage.id == Number(LobbyMessageType::MatchRegularUpdateMessage_Server))
            ordersCount = static_cast<const MatchRegularUpdateMessage_Server*>(inMessage.message)->playerInputCount;
    }
    // As a cup's match, which it isn't.
    void Tell(int inSide, int inHomeScore) {
        MatchCompleteResultMessage_Client told;
        told.resultsRequest = std::make_shared<MultiplayerMatchEnd>();
        told.resultsRequest->matchType = MatchType::SuperCupMatch;
        told.resultsRequest->sharedGroupID = "cup";
        told.resultsRequest->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>(
            TrimmedMatchHistory{.homePlayfabID = "ann", .awayPlayfabID = "bob", .homeScore = inHomeScore});
        match.Read(inSide, told);
    }
    // The match is played again on a thread.
    void AwaitValidation() {
        for (int i = 0; i < 5000 && validation.result == MatchResultValidationResult::Running; i++) {
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
            match.Update();
            match.Read(0, MatchResultValidationCheck_Client());
        }
    }
};

TEST_F(ServerMatchTest, TheLobbySaysWhatTheMatchCountsFor) {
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
    Tell(0, 3), Tell(1, 0);
    AwaitValidation();
    EXPECT_TRUE(requiresPenalties) << "though neither game has told of any";
    EXPECT_TRUE(validation.hasWon);
    ASSERT_EQ(results.size(), 1u);
    EXPECT_EQ(results[0].matchHistoryEntry->homeScore, 1);
}

TEST_F(ServerMatchTest, WhatCannotBeCheckedIsNoResult) {
    playAgain = [](const RefereedMatch&) -> TrimmedMatchHistory { throw std::runtime_error("No such club"); };
    Tell(0, 3), Tell(1, 0);
    AwaitValidation();
    EXPECT_EQ(validation.result, MatchResultValidationResult::Error);
    EXPECT_FALSE(validation.hasWon);
    EXPECT_TRUE(results.empty());
}

TEST_F(ServerMatchTest, NobodyOrdersForTheOtherSide) {
    auto order = [&](int inTeam, const Bytes& inMore) {
        TacticsChangeOrder change;
        change.teamID = inTeam;
        NewPlayerInputMessage_Client input;
        input.order = OrderPayloads::Write(change);
        input.order->payload.insert(input.order->payload.end(), inMore.begin(), inMore.end());
        match.Read(0, input);
        match.Read(0, MatchRegularUpdateMessage_Client());
        return ordersCount;
    };
    EXPECT_EQ(order(1, {}), 0);
    EXPECT_EQ(order(1, Bytes(12)), 0) << "games read the first team, not the last";
    EXPECT_EQ(order(0, {}), 1);
}

}
