#pragma once
// The screen on which the user watches and manages their match. It drives nothing itself: the MatchManager
// has the clock, the state and the frames. It shows one panel at a time, by the state of the match and by
// what the user presses, and holds the clock while they make changes.
//
// Its parts are in files of their own, content/scenes/parts/Match*.xml. A part that is a UIBase is updated in
// each frame if its `field` in the scene includes `widgets`.

#include "match/session/MatchManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/match/UIMatchScreenPlayerChoiceWidget.h"

class GradientEffect;
class Label;
class MatchPitchScene;
class OpacityGroup;
class Slider;
class StadiumScene;
class Toggle;
class UIChatMessageWidget;
class UIMatchEventEntryFullTime;
class UIMatchMentalitySlimWidget;
class UIMatchMenuWidget;
class UIMatchOverviewWidget;
class UIMatchScreenHalftimeWidget;
class UIMatchScreenInjuryWidget;
class UIMatchScreenNavigationWidget;
class UIMatchScreenPenaltyPanel;
class UIMatchScreenPlayingStyleWidget;
class UIMatchScreenSquadWidget;
class UIMatchScreenStatsOverlayWidget;
class UIMatchScreenSwingOMeterWidget;
class UIMatchScreenTacticalPauseWidget;
class UIMatchScreenTopBarWidget;
class UIMatchScreenTransitionGoal;
class UIPicOnPicWidget;
class UITeamData;

class MatchScreen : public UIScreen {
public:
    CLASS_ENUM(Panel, None = -1, Match, Squad, HalfTime, FullTime, Penalties, PlayingStyle, SkipMatch)

    COMPONENT(MatchScreen, UIScreen, topBarWidget, menuWidget, navigationWidget, mentalitySlimDropdown,
              halfTimeWidget, fullTimeWidget, squadWidget, playingStyleWidget, penaltyPanel, transitionGoal,
              hiddenByGoal, injuryWidget, statsOverlay, statisticsToggle, swingOMeter, matchStatsData,
              momentum, matchStatsCovers, matchPicture, timeOut, matchStatsDataSim, simulatingMatchSlider,
              skipBackdrop, skipGrounds, skipArea, panelContainers, pitchArea, matchContents,
              opponentMakingChangesContainers, opponentTeamData, timerLabel, timerSlider, sliderGradient,
              chatWidget, playerChoiceWidget)

    // The user's answer to a question of the match; None once it has been used.
    static inline UserInput userInput = UserInput::None;

    // What the scene sets
    Required<UIMatchScreenTopBarWidget> topBarWidget;
    Required<UIMatchMenuWidget> menuWidget;
    Required<UIMatchScreenNavigationWidget> navigationWidget;
    Required<UIMatchMentalitySlimWidget> mentalitySlimDropdown;
    Required<UIMatchScreenHalftimeWidget> halfTimeWidget;
    Required<UIMatchEventEntryFullTime> fullTimeWidget;
    Required<UIMatchScreenSquadWidget> squadWidget;
    Required<UIMatchScreenPlayingStyleWidget> playingStyleWidget;
    Required<UIMatchScreenPenaltyPanel> penaltyPanel;
    Required<UIMatchScreenTransitionGoal> transitionGoal;
    std::vector<Ref<Object>> hiddenByGoal; // at the edge of the pitch, where they would stick out behind it
    Required<UIMatchScreenInjuryWidget> injuryWidget;
    Required<UIMatchScreenStatsOverlayWidget> statsOverlay;
    Required<Toggle> statisticsToggle; // opens it
    Required<UIMatchScreenSwingOMeterWidget> swingOMeter;
    Required<UIMatchOverviewWidget> matchStatsData;    // on the panel Match
    Required<Object> momentum;                         // above them
    std::vector<Ref<Object>> matchStatsCovers;         // cards over the figures; the stadium leaves room
    Ref<UIPicOnPicWidget> matchPicture;                // the match in small, while something else covers it
    Required<UIMatchOverviewWidget> matchStatsDataSim; // on the panel SkipMatch
    Required<Slider> simulatingMatchSlider;
    Required<Object> skipBackdrop;        // shown unless the stadium is behind the panel
    std::vector<Ref<Object>> skipGrounds; // around the area that the stadium takes on a tall phone
    Required<Rectangle> skipArea;
    std::vector<Ref<Object>> panelContainers; // by Panel
    Required<Rectangle> pitchArea;            // where the pitch is seen
    Required<OpacityGroup> matchContents;     // what the statistics cover
    // While the opponent of a live match makes changes: how much time is left for them.
    std::vector<Ref<Object>> opponentMakingChangesContainers;
    Required<Label> timerLabel;
    Required<Slider> timerSlider;
    Ref<GradientEffect> sliderGradient;
    Ref<UITeamData> opponentTeamData;
    Required<UIChatMessageWidget> chatWidget;
    Required<UIMatchScreenPlayerChoiceWidget> playerChoiceWidget;
    Required<UIMatchScreenTacticalPauseWidget> timeOut;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    bool GetLiveStatus() const override;
    // Closes what lies over the match.
    UIManager::NavigationResult OnBackButton() override;

    void SetPanel(Panel inPanel);
    // In the stadium, or flat and from above: as the user has chosen.
    void ShowPitch();
    void GoToMatchPanel(); // unless changes wait to be confirmed
    Panel ActivePanel() const { return mPanel; }
    // What the opponent is told about the user.
    UserMatchState GetUserMatchState() const;
    // Asks the user, if the match waits for an answer.
    void SetInputState(UserInput inInput);

private:
    void FitScreen();
    void LeavePitch();
    const Rectangle* FindOtherArea() const;
    bool HasSkipArea() const;
    void ShowStadiumIn(const Rectangle* inArea);
    void ShowOpponentMakingChanges();
    void UpdateChat();
    void TrackFirstMatch();
    void OnMatchStateChanged(MatchManager::MatchState inState);

    Panel mPanel = Panel::None;
    MatchManager::MatchState mMatchState = MatchManager::MatchState::None; // as last reported
    Ref<MatchPitchScene> mPitchScene;                                      // one of these two is set
    Ref<StadiumScene> mStadium;
    const Rectangle* mStadiumArea = nullptr;   // where it was seen in the last picture; never dereferenced
    bool mIsShootOutSeen = false;              // in the last picture
    float mCoveredHeight = 0;                  // by a card in place of the figures
    UserInput mCurrentInput = UserInput::None; // as it was last seen
    int mMatchTimerEvent = 0;                  // the minute after which the first match is tracked again
    Subscription mOnStateChanged;
};
