#pragma once
// What a match against another user needs of the client that talks to the game server. The server owns the
// clock and the order list.

#include "net/framework/PlayerConnectionStatus.h"
#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

#include <memory>

class BaseStrategyOrder;

ENUM(UserMatchState, WatchingMatch, InMenus)

// A quick-chat line.
struct ChatMessage {
    int32_t teamID = 0;    // who says it
    int32_t messageID = 0; // in the chat database
};

class OnlineMatch : public Referable {
public:
    virtual int32_t GetRules() const = 0;   // the newest MatchInputs::rules that both games know
    virtual float GetMatchTime() const = 0; // match minutes; 0 until the server has started
    virtual float GetAllowedMaxSimulationTime() const = 0; // no order can come for an earlier time

    // Comes back by MatchManager::OnServerOrder, once the server has added it to the common list.
    virtual void SendOrder(std::shared_ptr<BaseStrategyOrder> inOrder) = 0;
    // Both games then get MatchManager::OnForfeit.
    virtual void SendForfeit(int32_t inGoals) = 0;
    virtual void SendChatMessage(const ChatMessage& inMessage) = 0;

    // This side has reached the break, and later it is ready to go on.
    virtual void OnHalfTimeStart() = 0;
    virtual void OnHalfTimeReady() = 0;

    virtual UserMatchState GetOpponentMatchState() const = 0;
    virtual PlayerConnectionStatus GetStatus(int inTeam) const = 0;
    virtual float GetPlayerPauseTimer(int inTeam) const = 0; // seconds left for making changes
};
