/*
 * Runs the life of an event entry: Setup activates it, notes the event's key and starts the timer,
 * Step counts down, and Close puts it away. Entries either stand side by side in a layout group or
 * lie on one another under a common parent. In the second case the sibling order decides who is on
 * top, and the timer of a covered entry waits.
 */
#include "ui/match/UIMatchEventEntry.h"

#include "club/Team.h"
#include "data/TimeFormat.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/ui/LayoutGroup.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMatchEventEntry)

void UIMatchEventEntry::Setup(const SimulationData& inSimData) {
    GetObject().SetActive(true);
    if (LiesOnOthers()) {
        // Higher siblings cover lower ones, so the new entry goes beneath those above index 1 and
        // has its turn when they close.
        GetObject().SetSiblingIndex(1);
        // Beside a penalty or a goal nobody reads who was hurt or booked in the foul.
        if (inSimData.matchEvent == MatchEvent::Penalty || inSimData.matchEvent == MatchEvent::Goal)
            CloseOthers();
    }
    mSimDataKey = GetDataKey(inSimData);
    mIsActive = true;
    ShowTime(CurrentMatch::GetSimulated().GetTimeForUI(inSimData.timeStamp).ToFloat());
    if (auto footballer = CurrentMatch::FindFootballer(inSimData.footballer); footballer && targetPlayerData)
        targetPlayerData->Setup(footballer);
    ShowTeam(inSimData.team);
    SetTimer();
}

// An event that was simulated again because of an order counts as a new one, unless it came out the same.
std::string UIMatchEventEntry::GetDataKey(const SimulationData& inSimData) {
    return fmt::format("{}:{}:{}", inSimData.timeStamp.Raw(), inSimData.footballer.id,
                       Number(inSimData.matchEvent));
}

bool UIMatchEventEntry::LiesOnOthers() const { return !GetObject().Parent()->Find<LayoutGroup>(); }

bool UIMatchEventEntry::IsCovered() const {
    const Object& parent = *GetObject().Parent();
    // The search starts just above this entry. Inactive siblings and those without an event entry
    // don't cover it, and in a layout group nothing does.
    for (size_t i = GetObject().SiblingIndex() + 1; LiesOnOthers() && i < parent.ChildCount(); i++)
        if (parent.Child(i).IsActive() && parent.Child(i).Find<UIMatchEventEntry>()) return true;
    return false;
}

void UIMatchEventEntry::Step() {
    // Leaving before the countdown saves the entry's full time for when it can be seen.
    if (IsCovered()) return;
    mInternalTimer -= Clock::FrameSeconds();
    if (mInternalTimer <= 0) Close();
}

void UIMatchEventEntry::Close() {
    mSimDataKey.clear();
    mIsActive = false;
    GetObject().SetActive(false);
}

void UIMatchEventEntry::CloseOthers() {
    Object& parent = *GetObject().Parent();
    // Close deactivates the siblings without removing them, so the indices hold throughout the
    // loop.
    for (size_t i = 0; i < parent.ChildCount(); i++)
        if (auto* entry = parent.Child(i).Find<UIMatchEventEntry>(); entry && entry != this) entry->Close();
}

void UIMatchEventEntry::ShowTime(float inMinute) {
    GameUtility::SetTextOptional(timeLabel, GameUtility::FormatTimeToString(inMinute));
}

void UIMatchEventEntry::ShowTeam(int inTeam) {
    Team* team = CurrentMatch::FindTeam(inTeam);
    // An event without a team leaves colours and team view as they are.
    if (!team) return;
    GameUtility::SetColor(teamBackings, team->GetTeamColor(false));
    if (teamData) teamData->Setup(*team);
}
