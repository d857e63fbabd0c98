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

// Something that has happened in it, in words. A tap leads there, too.
class UITeamMatchEventHistoryEntry : public Component {
public:
    COMPONENT(UITeamMatchEventHistoryEntry, Component, button, icon, teamBacking, timeStamp, header,
              description)
    Required<Button> button;
    Required<Image> icon, teamBacking; // the second one hidden for what concerns both teams
    Required<Label> timeStamp, header, description;

    void Setup(const SimulationData& inData);
    float GetTime() const { return mTime; }

protected:
    void Created() override;

private:
    float mTime = 0;
};

// A match of the past, simulated anew on this device. It is the career's MatchManager that holds it
// meanwhile, so that all that shows a match shows this one.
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
    std::vector<Ref<Object>> speedStateContainers; // as many as it is fast
    Ref<Label> speedStateLabel;
    Ref<Slider> bufferingSlider; // how much of the match there is
    Required<Slider> timeLineSlider;
    Ref<Object> commentaryContainer;
    Ref<Image> commentaryBacking;
    Ref<Label> commentaryDescription;
    Ref<Object> loadingMatchContainer;
    Ref<GridList> goalGridList, otherEventsGridList; // of UIReplayEventEntry
    Ref<GridList> eventHistoryList;                  // of UITeamMatchEventHistoryEntry, the last one first
    std::vector<Ref<GridList>> teamOrdersList;       // of UIHighlightMatchOrderEntry, home first
    Ref<Object> penaltiesResultContainer;            // after the final whistle, where there were some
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
    Ref<StadiumScene> mStadium;       // in which it is seen, or else
    Ref<MatchPitchScene> mPitchScene; // from above
    State mState = State::Loading;
    SpeedState mSpeedState = SpeedState::X1;
    float mTimer = 0;        // in match minutes, as the next ones
    float mPreviousTime = 0; // up to which there is a comment
    float mOrderUpdateTime = 0;
    float mCommentaryTimer = 0; // seconds for which the line still stands
};
