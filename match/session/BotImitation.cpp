/*
 * Lets a team played by the computer pause, disconnect and chat as a person might. The constructor
 * draws the minutes of pauses and disconnections, the chance to chat and a group of messages.
 * OnSimulationUpdate carries out the planned minutes as the match reaches them; match events and
 * the other team's messages go to SendChatMessage, which either drops the line or starts a routine
 * that says it later. These share the cooldown in mLastChatMessage, which OnUpdate counts down.
 */
#include "match/session/BotImitation.h"

#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"

using ExtensionMethodsUtility::GetRandomElement;

namespace {

// Ids in the chat database, named after what they say.
enum Line : int32_t {
    // Marks that nothing is said and is never sent. The ids after it follow from the order, goal 0
    // to hello 11, so a line inserted between them shifts the later ones.
    silence = -1,
    goal,
    nice,
    laugh,
    lucky,
    ohNo,
    thanks,
    goodLuck,
    tooEasy,
    wellPlayed,
    comeOnRef,
    unbelievable,
    hello
};
using Lines = std::vector<int32_t>;

// The lists are static, so the pointer stays valid after the call. Null means that there is no
// list for this message, and the caller then draws from the group chosen at the start.
const Lines* GetAnswers(int32_t inMessageID) {
    static const Lines toFriendly = {nice, thanks, goodLuck, hello},
                       toMocking = {silence, nice, laugh, thanks}, toAngry = {laugh, lucky, ohNo},
                       toPraise = {nice, thanks};
    switch (inMessageID) {
    case goal:
    case nice:
    case thanks:
    case goodLuck:
    case hello:
        return &toFriendly;
    case laugh:
    case lucky:
    case ohNo:
        return &toMocking;
    case tooEasy:
    case comeOnRef:
    case unbelievable:
        return &toAngry;
    case wellPlayed:
        return &toPraise;
    default:
        return nullptr;
    }
}

// An empty list means no remark, as for an injury in the other team.
Lines GetRemarks(MatchEvent inEvent, bool inIsOwn) {
    switch (inEvent) {
    case MatchEvent::Injury:
    case MatchEvent::MinorInjury:
    case MatchEvent::MajorInjury:
        return inIsOwn ? Lines{ohNo, comeOnRef, unbelievable} : Lines{};
    case MatchEvent::YellowCard:
    case MatchEvent::RedCard:
    case MatchEvent::SecondYellow:
        return inIsOwn ? Lines{comeOnRef} : Lines{nice, laugh, unbelievable};
    case MatchEvent::Goal:
    case MatchEvent::Penalty:
        return inIsOwn ? Lines{goal, nice, laugh, tooEasy, wellPlayed} : Lines{lucky, ohNo, unbelievable};
    default:
        return {};
    }
}

// Adds none, one or two times; one is the most likely.
template <class Draw> void AddTimes(std::vector<float>& ioTimes, Draw inDraw) {
    // The limit is drawn anew at each check, which makes the odds uneven: none 3 in 9, one 4 in 9,
    // two 2 in 9.
    for (int i = 0; i < RandomUtility::GetRandomRange(0, 2); i++)
        ioTimes.push_back(inDraw());
}

void LogTimes(const char* inWhat, const std::vector<float>& inTimes) {
    Log::Info(fmt::format("Add Bot {} at: [{}]", inWhat, fmt::join(inTimes, ", ")));
}

// Removes the first time once it has come. After an interruption, times that have long passed don't count as
// due.
bool TakeDue(std::vector<float>& ioTimes, float inTime) {
    constexpr float tooLate = 5; // match minutes
    // Looks at the front only, so the times must be sorted.
    if (ioTimes.empty() || inTime < ioTimes.front()) return false;
    // A time planned for minute 30 is due at 34, but at 36 it is removed without effect. One call
    // removes one time at most.
    bool isDue = inTime < ioTimes.front() + tooLate;
    ioTimes.erase(ioTimes.begin());
    return isDue;
}

// Not during the break.
bool IsChatOpen(MatchManager::MatchState inState) {
    using enum MatchManager::MatchState;
    // The finished match counts as open so that a routine waiting in Say can end; it then drops
    // its message.
    return inState == FirstHalf || inState == SecondHalf || inState == Penalties || inState == MatchFinished;
}

}

BotImitation::BotImitation(MatchManager& inMatch, int inTeam) : mMatch(&inMatch), mTeam(inTeam) {
    // Must run before PlanDisconnections, which keeps clear of these times.
    PlanPauses();
    mChatChance = RandomUtility::GetRandomRange(0.0f, 0.75f);
    Log::Info(fmt::format("Bot Chat Chance: {}", mChatChance));
    PlanDisconnections();
    const ChatMessagesDatabase& messages = *Databases::Get().chatMessagesDatabase;
    // The group is that of a random entry, so larger groups are chosen more often.
    for (const auto& message : messages.GetEntriesOfGroup(GetRandomElement(messages.data).groupID))
        mChatMessages.push_back(message.ID);
    // The listener captures this, so the object must stay where it is while it can be called.
    mOnChat =
        inMatch.OnChatMessageEvent.Listen([this](const ChatMessage& inMessage) { OnChatMessage(inMessage); });
}

void BotImitation::PlanPauses() {
    AddTimes(mPauseTimes, [] { return RandomUtility::GetRandomRange(10.0f, 45.0f); });
    AddTimes(mPauseTimes, [] { return RandomUtility::GetRandomRange(50.0f, 80.0f); });
    std::ranges::sort(mPauseTimes);
    LogTimes("Pause", mPauseTimes);
}

void BotImitation::PlanDisconnections() {
    // A pause at 20 rules out the minutes between 20 and 30.
    auto isAfterPause = [&](float inTime) {
        return std::ranges::any_of(mPauseTimes,
                                   [&](float inPause) { return inPause < inTime && inTime < inPause + 10; });
    };
    auto draw = [&](float inFirst, float inLast) {
        float time;
        // Drawing again comes to an end: the pauses block at most 20 of the 40 minutes from 5 to
        // 45, and at most 25 of the 35 from 50 to 85.
        do
            time = RandomUtility::GetRandomRange(inFirst, inLast);
        while (isAfterPause(time));
        return time;
    };
    AddTimes(mDisconnectTimes, [&] { return draw(5, 45); });
    AddTimes(mDisconnectTimes, [&] { return draw(50, 85); });
    std::ranges::sort(mDisconnectTimes);
    LogTimes("Disconnects", mDisconnectTimes);
}

void BotImitation::OnSimulationUpdate() {
    if (TakeDue(mPauseTimes, mMatch->GetCurrentTime())) mMatch->DoBotPause(nullptr);
    if (TakeDue(mDisconnectTimes, mMatch->GetCurrentTime())) mMatch->DoBotDisconnection();
}

void BotImitation::OnUpdate() { mLastChatMessage = std::max(0.0f, mLastChatMessage - Clock::FrameSeconds()); }

void BotImitation::OnMatchEvent(MatchEvent inEvent, bool inIsOwn) {
    // An event lifts the cooldown, so a remark can follow right after another message. The chance
    // to chat still applies.
    mLastChatMessage = 0;
    Lines remarks = GetRemarks(inEvent, inIsOwn);
    if (!remarks.empty()) SendChatMessage(GetRandomElement(remarks), inEvent);
}

void BotImitation::OnChatMessage(const ChatMessage& inMessage) {
    // Keeps the bot from answering its own team's messages.
    if (inMessage.teamID == mTeam) return;
    const Lines* answers = GetAnswers(inMessage.messageID);
    int32_t answer = GetRandomElement(answers ? *answers : mChatMessages);
    if (answer != silence) SendChatMessage(answer, MatchEvent::None);
}

void BotImitation::SendChatMessage(int32_t inMessageID, MatchEvent inEvent) {
    float drawn = RandomUtility::GetRandom01();
    // With a chance of 0.5, about half of the attempts outside the cooldown get through.
    if (mLastChatMessage > 0 || drawn > mChatChance)
        return Log::Info(
            fmt::format("Did not send chat message on event ({}). In cooldown time left: {}. Rolled "
                        "Chance: {} ({})",
                        NameOf(inEvent), mLastChatMessage, drawn, mChatChance));
    Log::Info(fmt::format("SendChatMessage: {} on event ({})", inMessageID, NameOf(inEvent)));
    float delay = EngineRandom::Range(2.5f, 5.0f);
    // Say speaks one second after the delay, so the cooldown outlasts the message by about a
    // second: a delay of 3 means speaking at 4 and a cooldown of 5.
    mLastChatMessage = delay + 2;
    mMatch->StartRoutine(Say(mMatch, {mTeam, inMessageID}, delay));
}

// Takes its parameters by value, because a coroutine outlives the call that starts it. It uses no
// member of the bot.
Routine BotImitation::Say(Ref<MatchManager> inMatch, ChatMessage inMessage, float inDelay) {
    co_await Seconds(inDelay);
    // Not written into the co_await: GCC 12 destroys what a lambda there has captured twice.
    auto isOpen = [inMatch] { return IsChatOpen(inMatch->GetMatchState()); };
    // A message that falls into the break is held back until play goes on.
    if (!isOpen()) co_await Until(isOpen);
    co_await Seconds(1);
    // Checked after the last wait, as the match may have ended meanwhile; the message is then
    // dropped.
    if (inMatch->GetMatchState() != MatchManager::MatchState::MatchFinished)
        inMatch->OnChatMessage(inMessage);
}
