#pragma once
// Lets a bot that stands in for an online opponent in an event behave like a person: it pauses the match,
// loses its connection and chats.

#include "match/base/MatchEvent.h"
#include "match/session/OnlineMatch.h"
#include "platform/base/Event.h"
#include "platform/scene/Routine.h"

class MatchManager;

class BotImitation {
public:
    BotImitation(MatchManager& inMatch, int inTeam);

    void OnSimulationUpdate();
    void OnUpdate();
    void OnMatchEvent(MatchEvent inEvent, bool inIsOwn);

private:
    using Times = std::vector<float>; // match minutes, the earliest first

    void PlanPauses();
    void PlanDisconnections();
    void OnChatMessage(const ChatMessage& inMessage);
    void SendChatMessage(int32_t inMessageID, MatchEvent inEvent);
    static Routine Say(Ref<MatchManager> inMatch, ChatMessage inMessage, float inDelay);

    Ref<MatchManager> mMatch;
    int mTeam;
    Times mPauseTimes;
    Times mDisconnectTimes;
    float mChatChance = 0;              // 0 to 0.75
    float mLastChatMessage = 0;         // seconds until the bot may say something again
    std::vector<int32_t> mChatMessages; // what the bot likes to say
    Subscription mOnChat;
};
