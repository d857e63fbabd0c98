#pragma once
// Shots and goals as pictures: where the goals were scored from, and a dot for each shot.

#include "match/session/MatchHistoryEntry.h"
#include "platform/base/Colour.h"
#include "platform/base/SeededRandom.h"
#include "ui/framework/UIBase.h"
#include "ui/match/UIStatsOverlays.h"

#include <optional>

class Footballer;
class Rectangle;
class UIPlayerToWatch;

// Where a goal was scored from, on a pitch that has its goals at the top and the bottom.
class UIGoalPitchEntry : public Component {
public:
    CLASS_ENUM(State, Active, Inactive)

    COMPONENT(UIGoalPitchEntry, Component, coloredBackings, stateContainers, nameLabel, timeLabel)
    std::vector<Ref<Image>> coloredBackings;
    std::vector<Ref<Object>> stateContainers; // by State
    Ref<Label> nameLabel, timeLabel;

    void Setup(const MatchHistoryEntry::GoalData& inGoalData);
    void SetState(State inState);
    std::string GetGoalTimeStamp() const;
    const std::shared_ptr<Footballer>& GetFootballer() const { return mFootballer; }

private:
    std::shared_ptr<Footballer> mFootballer;
    float mTimeStamp = 0; // match minutes
};

// All goals of the running match. The home club attacks upwards.
class UIMatchGoalsEntry : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchGoalsEntry, UIStatsOverlayBase, goalList, lastGoalContainer, lastGoalTime, lastGoalName,
              emptyContainer, playerToWatch)
    Required<GridList> goalList; // of UIGoalPitchEntry
    Ref<Object> lastGoalContainer;
    Ref<Label> lastGoalTime, lastGoalName;
    Ref<Object> emptyContainer; // shown before the first goal, with the opponent's best footballer
    Ref<UIPlayerToWatch> playerToWatch;

    void OnUpdate() override;

private:
    void ShowPlayerToWatch();
};

// A dot for each shot of a club, and one in the net for each goal: a match that is played in seconds leaves
// no time for more.
class UIMatchShotsWidget : public UIBase {
public:
    COMPONENT(UIMatchShotsWidget, UIBase, teamIndex, goalRectTransform, goalColor, regularColor, shotPrefab)
    int32_t teamIndex = 0;
    Required<Rectangle> goalRectTransform;
    Colour goalColor{1, 1, 1}, regularColor{1, 1, 1};
    Required<Image> shotPrefab;

    void OnUpdate() override;

protected:
    void Created() override;

private:
    void AddDots(std::vector<Ref<Image>>& ioDots, int inCount, const Rectangle& inArea,
                 const Colour& inColour);

    std::vector<Ref<Image>> mShots, mGoals;
    std::optional<SeededRandom> mRandom; // the same places each time
};

// A bar that drifts towards the club with more events.
class UIMatchScreenActionWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenActionWidget, UIBase, teamBSlider)
    Required<Slider> teamBSlider;

    void OnUpdate() override;

private:
    void UpdateBar();

    int mTimeMinute = 0;
    float mTime = 0; // match minutes; up to here events have been counted
    float mTeamBPossession = 0.5f;
};
