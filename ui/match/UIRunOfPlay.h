#pragma once
// How the play has gone so far, and which way it leans now. These widgets go on counting while their page of
// the statistics is closed, so they belong to the match screen.

#include "platform/base/Colour.h"
#include "ui/framework/UIBase.h"

#include <array>
#include <deque>
#include <string>
#include <vector>

class Animator;
class Image;
class Label;
class Slider;
class Team;

// How hard each club presses: shots and goals raise the value, and it sinks as time passes.
class UIMatchScreenSwingOMeterWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenSwingOMeterWidget, UIBase, pinMovementSpeed, teamABackings, teamBBackings,
              attackIconsTeamA, attackIconsTeamB, goalThreatSlider)
    float pinMovementSpeed = 1;                           // values a second
    std::vector<Ref<Image>> teamABackings, teamBBackings; // in the clubs' colours
    std::vector<Ref<Object>> attackIconsTeamA, attackIconsTeamB;
    Ref<Slider> goalThreatSlider; // the home club's share; shows new values one after the other

    void OnEnter() override;
    void OnUpdate() override;
    // The home club's share of the threat of a goal.
    float GetGoalThreatValue() const;
    float GetAttackValue(int inTeam) const { return mTeamData.at(static_cast<size_t>(inTeam)).attack.value; }
    float GetDefenseValue(int inTeam) const {
        return mTeamData.at(static_cast<size_t>(inTeam)).defense.value;
    }

private:
    struct Pin {
        float value = 0; // 0 to 1
        float shown = 0;
        float timer = 0;
        std::deque<float> waiting; // to be shown one after the other

        void Add(float inChange);
        void Move(float inStep);
    };
    struct TeamData {
        float time = 0; // match minutes
        Pin attack, defense;
        std::vector<int> counted; // how many of each kind, by row of eventWeights
    };

    void CountEvents(int inTeam);

    std::array<TeamData, 2> mTeamData;
};

// Five minutes of a match.
class UIPossessionPip : public Component {
public:
    COMPONENT(UIPossessionPip, Component, animator, fill, backingsTeamA, backingsTeamB)
    Required<Animator> animator;
    Required<Image> fill;                                 // in the colour of the club with more chances
    std::vector<Ref<Image>> backingsTeamA, backingsTeamB; // shown if neither club had more

    void ActivateForTeam(const Team* inTeam);

protected:
    void Step() override;

private:
    std::string mState; // of the animation, restored when the page is opened again
};

// Which club had more of the play, in steps of five minutes.
class UIPossessionPipsWidget : public UIBase {
public:
    static constexpr int minutesPerPip = 5;

    COMPONENT(UIPossessionPipsWidget, UIBase, pipPrefab, possessionPips, currentFill)
    Required<Object> pipPrefab;
    std::vector<Ref<UIPossessionPip>> possessionPips;
    Ref<Image> currentFill; // how much of the current five minutes has passed

    void OnEnter() override;
    void OnUpdate() override;

private:
    void AddPip();
    static const Team* FindTeamForPip(int inPip);

    float mCurrentTime = 0;
};

// A third of the pitch: how much of the play was there, and whether it will be more.
class UIMatchBarEntry : public Component {
public:
    CLASS_ENUM(PitchPosition, TeamAArea, Midfield, TeamBArea)

    COMPONENT(UIMatchBarEntry, Component, nameLabel, label, slider, upArrow, downArrow, positiveColor,
              negativeColor)
    Ref<Label> nameLabel, label;
    Ref<Slider> slider;
    Required<Image> upArrow, downArrow;
    Colour positiveColor, negativeColor; // more of it before one's own goal is bad

    void Setup(float inPastPercentage, float inFuturePercentage, PitchPosition inPosition);
    static std::string GetName(PitchPosition inPosition); // as the user sees it

private:
    static bool IsOwnEnd(PitchPosition inPosition);
};
