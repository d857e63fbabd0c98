#pragma once
// The user's end of an online match: their orders go to the game server, and those of both users come back to
// both games in the same sequence.
//
//     manager.SendClub(club, [] { ... });
//     manager.AwaitOpponent([](const auto& setup) { ... });        // their club, and the seed
//     manager.AskReady(ReadyCheck::MatchIntroReady, [] { ... });   // kick-off
//     manager.StartUpdates();
//     match.settings.online = manager;

#include "net/framework/PacketAPI.h"
#include "net/messages/MatchMessages.h"

#include <deque>
#include <list>
#include <set>

class MatchNetworkManager : public OnlineMatch {
public:
    // What the match that is played tells the server, and is told by it.
    struct Match {
        std::function<float()> getTime = [] { return 0.0f; }; // match minutes
        std::function<UserMatchState()> getMatchState = [] { return UserMatchState::WatchingMatch; };
        std::function<void(std::shared_ptr<BaseStrategyOrder>)> addOrder = [](auto) {};
        std::function<void(const ForfeitMatch_Server&)> onForfeit = [](const auto&) {}; // repeatedly
        std::function<void()> onHalfTimeStart = [] {};
        std::function<void()> onHalfTimeReady = [] {};
        std::function<void(const ChatMessage&)> sendChatMessage = [](const ChatMessage&) {};
        std::function<void()> onLobbyNotFound = [] {}; // there is no such match any more
    };

    explicit MatchNetworkManager(PacketAPI& inPackets, Match inMatch);

    void SendClub(std::shared_ptr<NetworkSaveData> inClub, std::function<void()> inOnSent);
    void AwaitOpponent(std::function<void(const OpponentSaveDataSetup_Server&)> inOnOpponent);
    // Asks until the server lets both go on.
    void AskReady(ReadyCheck inCheck, std::function<void()> inOnReady);
    void StartUpdates();
    void PostResult(const MatchCompleteResultMessage_Client& inResult, std::function<void()> inOnPosted);
    // In an event: whether this player has won. Empty if the server can't tell.
    void CheckResult(std::function<void(std::optional<bool>)> inOnResult);
    void Stop() { mLoops.clear(); }

    int32_t GetRules() const override { return mRules; }
    float GetMatchTime() const override { return mUpdate.matchTime; }
    float GetAllowedMaxSimulationTime() const override;
    void SendOrder(std::shared_ptr<BaseStrategyOrder> inOrder) override;
    void SendForfeit(int32_t inGoals) override;
    void SendChatMessage(const ChatMessage& inMessage) override { mMatch.sendChatMessage(inMessage); }
    void OnHalfTimeStart() override { mMatch.onHalfTimeStart(); }
    void OnHalfTimeReady() override { mMatch.onHalfTimeReady(); }
    UserMatchState GetOpponentMatchState() const override { return mUpdate.opponentMatchState; }
    PlayerConnectionStatus GetStatus(int inTeam) const override;
    float GetPlayerPauseTimer(int inTeam) const override;

private:
    // Sends again and again until `inRead` returns true for an answer.
    template <class Answer>
    void Ask(int64_t inIntervalMS, std::function<void()> inSend, std::function<bool(const Answer&)> inRead);
    void Read(const MatchRegularUpdateMessage_Server& inUpdate);
    void FetchOrders();
    void FollowClock();
    void SendNextOrder();
    void AddOrder(const OrderPayload& inPayload);

    PacketAPI& mPackets;
    const Match mMatch;
    int32_t mRules = 0;
    MatchRegularUpdateMessage_Server mUpdate; // the last one
    struct Clock {
        float time; // match minutes
        int32_t orders;
    };
    std::deque<Clock> mAhead; // times from the server for which some orders haven't arrived yet
    float mKnownTime = 0;
    std::set<Bytes> mTaken; // orders that have come back
    int32_t mInputID = 0;   // of the next order of this player
    std::deque<NewPlayerInputMessage_Client> mToSend;
    bool mIsFetching = false;
    std::list<PacketLoop> mLoops;
    Subscription mOnLobbyNotFound, mOnForfeit;
};
