#pragma once
// The break: the first half in figures, then the squad, then the user's team talk. The other manager's talk
// is shown before play goes on.

#include "platform/base/Enum.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

class GridList;
class HalfTimeTacticOrder;
class Label;
class Rectangle;
class UIHalfTimeOptionEntry;
class UIMatchOverviewWidget;
class UIPlayerData;
class UITeamData;

class UIMatchScreenHalftimeWidget : public Component {
public:
    CLASS_ENUM(State, None = -1, HalfTimeAction, Regular, HalfTimeReveal, SquadPanel)
    COMPONENT(UIMatchScreenHalftimeWidget, Component, stateContainers, overviewWidget, playerTeam,
              opponentTeam, scoreLabel, teamTalkGrid, noSekectionContainer, activeSekectionContainer,
              activeSekectionLabel, activeSekectionCount, playerImpactGrid, noPlayerBoostContainer,
              playerPickEntry, opponentPickEntry, noPickContainer, stadiumArea, noStadiumContainer,
              remarkFootballers, remarkLabels)

    std::vector<Ref<Object>> stateContainers; // by State
    Required<UIMatchOverviewWidget> overviewWidget;
    Required<Rectangle> stadiumArea; // above them, if the match is seen in the stadium
    Ref<Object> noStadiumContainer;  // if not
    // The best of the user's team so far, and the weakest
    std::vector<Ref<UIPlayerData>> remarkFootballers;
    std::vector<Ref<Label>> remarkLabels;
    std::vector<Ref<UITeamData>> playerTeam, opponentTeam;
    std::vector<Ref<Label>> scoreLabel; // home, away
    Required<GridList> teamTalkGrid;    // of UITeamTalkSelectionEntry
    std::vector<Ref<Object>> noSekectionContainer, activeSekectionContainer;
    Ref<Label> activeSekectionLabel, activeSekectionCount; // the talk, and how many it lifts
    Ref<GridList> playerImpactGrid;                        // of UIPlayerData
    Ref<Object> noPlayerBoostContainer;
    std::vector<Ref<UIHalfTimeOptionEntry>> playerPickEntry, opponentPickEntry;
    Ref<Object> noPickContainer; // until the other manager has picked

    void OnEnter();
    void OnEnterHalftime();
    void OnUpdate();
    void OnReadyButton();
    void OnBackButton();
    void OnEditTacticButton() { SetState(State::HalfTimeAction); } // from the summary, without the squad

    void SetState(State inState);
    State GetState() const { return mState; }

private:
    void ShowRemarks();
    void SetupTalks();
    void OnHalfTimeTacticSelected(int32_t inID);
    bool HasPicked() const;
    void SetupTeamTalkUI();
    void EndExplanation();
    void GiveTalk();
    void ReportReady();
    void LeaveSquadPanel();
    static std::shared_ptr<HalfTimeTacticOrder> FindPick(bool inIsOwn); // null before it is given

    State mState = State::None;
    int32_t mSelectedHalftimeOption = 0;
    bool mHasShownPicks = false;
};
