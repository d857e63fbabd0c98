#pragma once
// The screen on which the user watches and manages his match. It moves nothing itself: the MatchManager has
// the clock, the state and the frames. It shows one panel at a time, by the state of the match and by what
// the user presses, and holds the clock while he makes changes.
//
// Its parts lie in files of their own below content/scenes/parts/, Match….xml. A part is stepped if it is a
// UIBase and names the field `widgets`.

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

    // The answer to what the match asks the user; None once it has been taken.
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
    std::vector<Ref<Object>> hiddenByGoal; // on the edge of the pitch, where they would look out behind it
    Required<UIMatchScreenInjuryWidget> injuryWidget;
    Required<UIMatchScreenStatsOverlayWidget> statsOverlay;
    Required<Toggle> statisticsToggle; // opens it
    Required<UIMatchScreenSwingOMeterWidget> swingOMeter;
    Required<UIMatchOverviewWidget> matchStatsData;    // on the panel Match
    Required<Object> momentum;                         // above them
    std::vector<Ref<Object>> matchStatsCovers;         // cards in its place; the stadium makes room for them
    Ref<UIPicOnPicWidget> matchPicture;                // while it stands still behind something else
    Required<UIMatchOverviewWidget> matchStatsDataSim; // on the panel SkipMatch
    Required<Slider> simulatingMatchSlider;
    Required<Object> skipBackdrop;        // unless the stadium is behind it
    std::vector<Ref<Object>> skipGrounds; // around its room on a tall phone, which the stadium has
    Required<Rectangle> skipArea;
    std::vector<Ref<Object>> panelContainers; // by Panel
    Required<Rectangle> pitchArea;            // where the pitch is seen
    Required<OpacityGroup> matchContents;     // what the statistics cover
    // While the opponent of a live match makes changes: for how long he still may.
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
    // What the opponent is told.
    UserMatchState GetUserMatchState() const;
    // Asks him, if it waits for his answer.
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
    MatchManager::MatchState mMatchState = MatchManager::MatchState::None; // as it was last told
    Ref<MatchPitchScene> mPitchScene;                                      // one of the two
    Ref<StadiumScene> mStadium;
    const Rectangle* mStadiumArea = nullptr;   // where it was seen in the last picture; only compared
    bool mIsShootOutSeen = false;              // in the last picture
    float mCoveredHeight = 0;                  // a card stands where the figures would
    UserInput mCurrentInput = UserInput::None; // as it was last seen
    int mMatchTimerEvent = 0;                  // the minute after which it is tracked again
    Subscription mOnStateChanged;
};
