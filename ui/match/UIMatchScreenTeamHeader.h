#pragma once
// One club of a match: its name, score, scorers and cards so far, its manager's orders, its tactics, and the
// time left for changes.

#include "match/base/Fix.h"
#include "platform/base/Event.h"
#include "platform/ui/Gradient.h"
#include "ui/match/UIMatchScreenTeamOrderEntry.h"

#include <array>
#include <map>
#include <set>

class GradientEffect;
class GridList;
class Label;
class Rectangle;
class SimulatedMatch;
class Slider;
class Team;
class UIChatMessageEntry;
class UIHalfTimeOptionEntry;
class UIPostMatchEventEntry;
class UITeamData;
struct ChatMessage;
struct SimulationData;

class UIMatchScreenTeamHeader : public Component {
public:
    COMPONENT(UIMatchScreenTeamHeader, Component, teamData, scoreLabel, matchEventList, eventArea,
              teamOrdersList, offlineContainer, formationLabel, subsRemainingLabel, playstyleName,
              halfTimeOptionEntry, chatEntry, timerContainer, timerLabel, timerSlider, sliderGradient,
              timerNormalColor, timerCriticalColor)

    Required<UITeamData> teamData;
    std::vector<Ref<Label>> scoreLabel;
    Required<GridList> matchEventList; // of UIPostMatchEventEntry
    Ref<Rectangle> eventArea;          // as high as the scorers and those sent off need
    Ref<GridList> teamOrdersList;      // of UIMatchScreenTeamOrderEntry
    Ref<Object> offlineContainer;
    Ref<Label> formationLabel, subsRemainingLabel, playstyleName;
    std::vector<Ref<UIHalfTimeOptionEntry>> halfTimeOptionEntry; // the talk that the team has had
    Ref<UIChatMessageEntry> chatEntry;
    // While the manager makes changes
    Ref<Object> timerContainer;
    Ref<Label> timerLabel;
    Ref<Slider> timerSlider;
    Ref<GradientEffect> sliderGradient;
    Gradient timerNormalColor, timerCriticalColor;

    void OnEnter(Team& inTeam);
    bool IsFor(const Team& inTeam) const;
    void OnUpdateSimData(const SimulatedMatch& inMatch, Fix inCurrentTime, bool inIsMatchEnd);
    UIMatchScreenTeamOrderEntry* GetOrderEntry(const BaseStrategyOrder& inEntry);
    const Gradient& GetTimerColor(float inSeconds) const; // for the time left to make changes
    void OnChatMessage(const ChatMessage& inChatMessage);
    static std::string GetSubsText(int32_t inSubsRemaining);

protected:
    void Step() override;

private:
    using OrderPtr = UIHighlightMatchOrderEntry::OrderPtr;

    bool UpdateCounts(const SimulatedMatch& inMatch, Fix inCurrentTime);
    void ShowMatchEvents(const SimulatedMatch& inMatch, Fix inCurrentTime, bool inIsMatchEnd);
    void FitEventArea();
    void ShowGoal(const SimulatedMatch& inMatch, const SimulationData& inGoal,
                  std::map<int, UIPostMatchEventEntry*>& ioLines);
    void ShowNewOrders();
    std::vector<OrderPtr> TakeNewOrders();
    void ShowTactics();
    void ShowHalfTimeTactic();
    void UpdatePauseTimer();

    Ref<Team> mTeam;
    int mTeamID = -1;
    int mEventCount = -1;         // up to the time shown
    std::array<int, 6> mCounts{}; // of the events that the header shows
    int32_t mPlayStyleID = -1, mFormationID = -1, mSubs = -1;
    std::vector<Ref<UIMatchScreenTeamOrderEntry>> mOrderEntries;
    std::set<OrderPtr> mTriggeredOrders; // announced already
    float mOrdersTime = 0;               // in minutes, when they were last looked at
    Subscription mOnChatMessage;
};
