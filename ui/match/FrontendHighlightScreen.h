#pragma once

#include "match/engine/SimulationData.h"
#include "match/session/HighlightFileManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class Label;
class MatchPitchScene;
class ReplaySimulationManager;
class Slider;
class StadiumScene;
class Toggle;
class UIMatchScreenTopBarWidget;

// A goal or a card on the time line of a replay. A tap leads to the minute before it.
class UIReplayEventEntry : public Component {
public:
    COMPONENT(UIReplayEventEntry, Component, button, icon)
    Required<Button> button;
    Required<Image> icon;

    void Setup(const SimulationData& inEvent, float inPlace); // 0 to 1

protected:
    void Created() override;

private:
    float mTime = 0;
};

// An event of the match in words. A tap leads there, too.
class UITeamMatchEventHistoryEntry : public Component {
public:
    COMPONENT(UITeamMatchEventHistoryEntry, Component, button, icon, teamBacking, timeStamp, header,
              description)
    Required<Button> button;
    Required<Image> icon, teamBacking; // the second one is hidden for events of both teams
    Required<Label> timeStamp, header, description;

    void Setup(const SimulationData& inData);
    float GetTime() const { return mTime; }

protected:
    void Created() override;

private:
    float mTime = 0;
};

// The replay of a past match, which this device simulates again. Meanwhile the career's MatchManager holds
// it, so that every widget for the running match shows this one.
class FrontendHighlightScreen : public UIScreen {
public:
    CLASS_ENUM(State, Loading, Pause, Play)
    CLASS_ENUM(SpeedState, X05, X1, X2, X3, X4, Count)
    using FilePtr = std::shared_ptr<const HighlightFileManager::HighlightFileData>;
    using EntryPtr = std::shared_ptr<const MatchHistoryEntry>;

    COMPONENT(FrontendHighlightScreen, UIScreen, topBarWidget, pitchArea, playPauseToggle, speedButton,
              speedStateContainers, speedStateLabel, bufferingSlider, timeLineSlider, commentaryContainer,
              commentaryBacking, commentaryDescription, loadingMatchContainer, closeButton, goalGridList,
              otherEventsGridList, eventHistoryList, teamOrdersList, penaltiesResultContainer,
              penaltiesResultLabel)
    Required<UIMatchScreenTopBarWidget> topBarWidget;
    Required<Rectangle> pitchArea;
    Required<Toggle> playPauseToggle;
    Required<Button> speedButton, closeButton;
    std::vector<Ref<Object>> speedStateContainers; // the faster it plays, the more are shown
    Ref<Label> speedStateLabel;
    Ref<Slider> bufferingSlider; // how much of the match has been simulated
    Required<Slider> timeLineSlider;
    Ref<Object> commentaryContainer;
    Ref<Image> commentaryBacking;
    Ref<Label> commentaryDescription;
    Ref<Object> loadingMatchContainer;
    Ref<GridList> goalGridList, otherEventsGridList; // of UIReplayEventEntry
    Ref<GridList> eventHistoryList;                  // of UITeamMatchEventHistoryEntry, the last one first
    std::vector<Ref<GridList>> teamOrdersList;       // of UIHighlightMatchOrderEntry, home first
    Ref<Object> penaltiesResultContainer;            // after the final whistle, if there was a shoot-out
    Ref<Label> penaltiesResultLabel;

    void Setup(FilePtr inSaveData, EntryPtr inMatchHistory); // before it is entered
    void SetCurrentTime(float inTime);                       // in match minutes

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnExit() override;

private:
    ReplaySimulationManager& Replay() const;
    void Prepare();
    void BeginToPlay();
    void ShowPitch();
    float GetKickOff() const;
    void ShowEventsOnTimeLine();
    void ListEvents();
    void SetState(State inState);
    void SetSpeed(SpeedState inSpeed);
    void OnTimeLineValueChanged(float inValue);
    void ShowTime();
    void Comment(float inFrom, float inTo);
    void ShowOrders();

    FilePtr mFileData;
    EntryPtr mMatchHistoryEntry;
    Ref<StadiumScene> mStadium;       // null if the match is seen from above
    Ref<MatchPitchScene> mPitchScene; // null if it is seen in the stadium
    State mState = State::Loading;
    SpeedState mSpeedState = SpeedState::X1;
    float mTimer = 0;        // in match minutes, like the next ones
    float mPreviousTime = 0; // commented on up to here
    float mOrderUpdateTime = 0;
    float mCommentaryTimer = 0; // seconds for which the line of commentary stays
};
