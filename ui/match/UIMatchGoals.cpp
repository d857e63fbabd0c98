/*
 * Draws the goals, shots and balance of play of the running match from its history, statistics and
 * simulated events. The goal list is filled anew at each update, while dots are kept and only
 * added or hidden as the counts change. The bar adds up events from the time it last reached, so
 * its state has to survive between updates.
 */
#include "ui/match/UIMatchGoals.h"

#include "club/Team.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/Text.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIPlayerToWatch.h"

COMPONENT_TYPE(UIGoalPitchEntry)
COMPONENT_TYPE(UIMatchGoalsEntry)
COMPONENT_TYPE(UIMatchShotsWidget)
COMPONENT_TYPE(UIMatchScreenActionWidget)

// Goals

void UIGoalPitchEntry::Setup(const MatchHistoryEntry::GoalData& inGoalData) {
    MatchManager& match = CurrentMatch::Get();
    GetObject().SetActive(true);
    mFootballer = match.GetTeamByID(inGoalData.footballerTeamID).GetFootballer(inGoalData.footballerID);
    mTimeStamp = inGoalData.timeStamp;
    GameUtility::SetColor(coloredBackings, match.GetTeamByID(inGoalData.teamIndex).GetTeamColor(false));
    // The pitch stands upright, so the coordinates swap: a goal at x 0.9 and y 0.3 lies 0.3 across
    // and 0.9 up.
    Rectangle::Of(GetObject()).SetAnchors({inGoalData.goalPosition.y, inGoalData.goalPosition.x});
    GameUtility::SetTextOptional(nameLabel, mFootballer ? mFootballer->GetLastName() : "");
    GameUtility::SetTextOptional(timeLabel, GetGoalTimeStamp());
    SetState(State::Inactive);
}

void UIGoalPitchEntry::SetState(State inState) {
    GameUtility::SetActive(stateContainers, true, Number(inState));
}

std::string UIGoalPitchEntry::GetGoalTimeStamp() const {
    return GameUtility::FormatTimeToString(CurrentMatch::GetMinuteForUI(mTimeStamp));
}

void UIMatchGoalsEntry::OnUpdate() {
    auto match = CurrentMatch::Get().GetCurrentMatchHistoryData();
    goalList->HideAllEntries();
    UIGoalPitchEntry* last = nullptr;
    float lastTime = -1;
    for (const auto* goals : {&match->homeFootballerScorers, &match->awayFootballerScorers})
        for (MatchHistoryEntry::GoalData goal : *goals) {
            // Goals after half time are turned round, so that each team keeps its end of the
            // picture: with half time at 45, a goal of minute 60 at (0.1, 0.3) moves to (0.9,
            // 0.7). The loop works on a copy, so the history isn't changed.
            bool haveChangedEnds = match->halfTimeTimeStamp > 0 && goal.timeStamp > match->halfTimeTimeStamp;
            if (haveChangedEnds) goal.goalPosition = Vector2Class(1.0f - goal.goalPosition.ToVector());
            auto* entry = goalList->GetOrCreateNextItem<UIGoalPitchEntry>();
            entry->Setup(goal);
            // Home goals come before all away goals, so the latest has to be searched for: with
            // home 12 and 70 and away 55, the one at 70 stays.
            if (goal.timeStamp < lastTime) continue;
            lastTime = goal.timeStamp;
            last = entry;
        }
    GameUtility::SetActive(lastGoalContainer, last != nullptr);
    if (last) {
        last->SetState(UIGoalPitchEntry::State::Active);
        GameUtility::SetTextOptional(lastGoalTime, last->GetGoalTimeStamp());
        GameUtility::SetTextOptional(lastGoalName,
                                     last->GetFootballer() ? last->GetFootballer()->GetLastName() : "");
    }
    GameUtility::SetActive(emptyContainer, !last);
    if (!last) ShowPlayerToWatch();
}

// Picks the outfield player with the highest Overall among the opponents still in the match. Of
// 0.71, 0.78 and 0.78 the first 0.78 is kept, as only a higher value replaces it.
void UIMatchGoalsEntry::ShowPlayerToWatch() {
    MatchManager& match = CurrentMatch::Get();
    const Team* opponent = match.GetOpponent(match.GetPlayerTeam());
    FramePtr frame = match.GetCurrentFrame();
    if (!frame || !opponent || !playerToWatch) return;
    std::shared_ptr<Footballer> best;
    auto getOverall = [](const Footballer& footballer) {
        return footballer.GetData().stats.GetStat01(FootballerStats::Stat::Overall);
    };
    for (const FootballerController& each :
         frame->footballers.at(static_cast<size_t>(match.GetTeamID(*opponent))))
        if (auto footballer = CurrentMatch::FindFootballer(each.GetHandle());
            footballer && !each.playerData.IsOutOfTheMatch() && !each.IsGoalKeeper() &&
            (!best || getOverall(*footballer) > getOverall(*best)))
            best = footballer;
    if (best) playerToWatch->Setup(*opponent, best->databaseId);
}

// Dots

void UIMatchShotsWidget::Created() {
    UIBase::Created();
    shotPrefab->GetObject().SetActive(false);
}

void UIMatchShotsWidget::OnUpdate() {
    UIBase::OnUpdate();
    MatchManager& match = CurrentMatch::Get();
    // Dots missed while a highlight runs or the widget is hidden are made up for later, as AddDots
    // works from the total count.
    if (match.matchHighlightManager.IsActive() || !GetObject().IsActiveWithParents()) return;
    // Only just shown, it has no size yet, and all dots would lie on one point.
    if (Rectangle::Of(GetObject()).Own().Size().x <= 0) return;
    const Team& team = match.GetTeamByID(teamIndex);
    // Shots and goals draw from this one sequence, so swapping the AddDots calls would move dots.
    // The mask keeps the seed from being negative.
    if (!mRandom) {
        int32_t seed = match.GetSimulationManager().GetSaveData().inputs->randomSeed;
        mRandom.emplace((seed ^ Text::Hash(team.GetName())) & INT32_MAX);
    }
    const MatchStatistics& statistics = match.GetStatistics();
    // ShotOnTarget isn't counted, or a goal would have two dots.
    AddDots(mShots, statistics.GetCount(teamIndex, MatchEvent::Shot), Rectangle::Of(GetObject()),
            regularColor);
    AddDots(mGoals, statistics.GetCount(teamIndex, MatchEvent::Goal), *goalRectTransform, goalColor);
}

// Dots are hidden rather than removed: if the count falls from 5 to 4, the fifth goes dark, and it
// returns at the same place when the count is 5 again.
void UIMatchShotsWidget::AddDots(std::vector<Ref<Image>>& ioDots, int inCount, const Rectangle& inArea,
                                 const Colour& inColour) {
    while (std::ssize(ioDots) < inCount) {
        Object& copy = shotPrefab->GetObject().CopyTo(*shotPrefab->GetObject().Parent());
        auto x = static_cast<float>(mRandom->NextDouble()), y = static_cast<float>(mRandom->NextDouble());
        Area area = inArea.Own();
        // Goes through world coordinates because the copy hangs under the prefab's parent, not
        // under inArea.
        Rectangle::Of(copy).SetPosition(inArea.PointToWorld(area.min + glm::vec2(x, y) * area.Size()));
        auto& dot = copy.Get<Image>();
        dot.SetColour(inColour);
        ioDots.emplace_back(dot);
    }
    // There may be fewer than before: a shot counts as a miss until it goes in or is saved.
    for (int i = 0; i < std::ssize(ioDots); i++)
        ioDots[static_cast<size_t>(i)]->GetObject().SetActive(i < inCount);
}

// The drifting bar

void UIMatchScreenActionWidget::OnUpdate() {
    constexpr float step = 0.05f;
    UIBase::OnUpdate();
    float now = CurrentMatch::Get().GetCurrentTime();
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    // Once per new minute the bar moves at most one step towards the real possession: from 0.60
    // with a possession of 0.52 it goes to 0.55. Without a frame the minute isn't marked as done.
    if (int minute = static_cast<int>(now); frame && std::exchange(mTimeMinute, minute) != minute)
        mTeamBPossession = Maths::MoveTowards(mTeamBPossession, frame->GetPossession01ForTeam(1), step);
    if (now > mTime) {
        const SimulatedMatch& match = CurrentMatch::GetSimulated();
        Fix start = Fix::FromFloat(std::exchange(mTime, now)), end = Fix::FromFloat(now);
        // Takes events from the last time up to, but not including, now, so none counts twice. Two
        // for team 1 and one for team 0 move 0.5 to 0.55; events without a team are skipped.
        for (int i = match.FindEvent(start); i < match.events.Size() && match.events[i].timeStamp < end; i++)
            if (match.events[i].team >= 0) mTeamBPossession += match.events[i].team == 1 ? step : -step;
    }
    UpdateBar();
}

void UIMatchScreenActionWidget::UpdateBar() {
    mTeamBPossession = std::clamp(mTeamBPossession, 0.0f, 1.0f);
    // The visible bar follows by at most its full width per second, so by 0.02 in a frame of 20
    // ms.
    teamBSlider->SetShare(
        Maths::MoveTowards(teamBSlider->Share(), mTeamBPossession, Clock::UnscaledFrameSeconds()));
}
