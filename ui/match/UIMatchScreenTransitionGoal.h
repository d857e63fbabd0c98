#pragma once
// The moment of a goal: first the word "goal", while the scorer is celebrated; then the match stands still,
// and the new score falls into place. It disappears by itself, or with a touch.

#include "platform/base/Event.h"
#include "platform/scene/Routine.h"
#include "ui/framework/UIBase.h"

class Animator;
class Button;
class CanvasParticles;
class Image;
class Label;
class UIPlayerData;
class UITeamData;
struct SimulationData;

class UIMatchScreenTransitionGoal : public UIBase {
public:
    COMPONENT(UIMatchScreenTransitionGoal, UIBase, word, contents, closeButtons, ownContainers,
              opponentContainers, playerData, goalDescription, timeLabel, ownGoalContainer, penaltyContainer,
              assistData, homeTeamWidgets, awayTeamWidgets, oldScoreLabels, newScoreLabels,
              goalScoreAnimators, confetti, replayContainer, scoringTeamData, wipe, wipeTeamData, wipeColour)

    Required<Object> word;
    std::vector<Ref<Object>> contents; // what comes below it
    std::vector<Ref<Button>> closeButtons;
    std::vector<Ref<Object>> ownContainers, opponentContainers; // for the user's goal, or the opponent's
    Required<UIPlayerData> playerData;
    Required<Label> goalDescription, timeLabel;
    Ref<Object> ownGoalContainer, penaltyContainer;
    Ref<UIPlayerData> assistData;
    std::vector<Ref<UITeamData>> homeTeamWidgets, awayTeamWidgets;
    // Home and away
    std::vector<Ref<Label>> oldScoreLabels, newScoreLabels;
    std::vector<Ref<Animator>> goalScoreAnimators;
    Ref<CanvasParticles> confetti;
    // Shown during the replay of the goal
    Ref<Object> replayContainer;
    Ref<UITeamData> scoringTeamData; // with the kit that it wears
    Ref<Animator> wipe;              // hides the cuts to the replay and back
    Ref<UITeamData> wipeTeamData;
    Ref<Image> wipeColour;

    void OnEnter() override;
    void OnExit() override;

    void Setup(const SimulationData& inGoal);
    void Close();
    bool IsShown() const;

protected:
    void Created() override;
    void Disabled() override;

private:
    Routine Celebrate();
    void ShowWord();
    Routine Wipe();
    Routine PlayAgain();
    Routine PassCelebration();
    bool HasTimeForReplay() const;
    void EndReplay();
    void ShowScore(int inScoringTeam);
    void ShowAssist(const SimulationData& inGoal);

    bool mIsOwn = false; // the user's club has scored
    bool mHoldsClock = false;
    int mScoringTeam = 0;
    float mGoalTime = 0; // match minutes
    RoutineHandle mCelebration;
    Subscription mOnPause;
};
