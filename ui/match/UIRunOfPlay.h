#pragma once
// How the play has gone so far and where it leans now. These go on counting while the page of the statistics
// on which they are seen is closed, so they are widgets of the match screen.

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

// How hard each club presses: shots and goals raise it, and the minutes let it sink.
class UIMatchScreenSwingOMeterWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenSwingOMeterWidget, UIBase, pinMovementSpeed, teamABackings, teamBBackings,
              attackIconsTeamA, attackIconsTeamB, goalThreatSlider)
    float pinMovementSpeed = 1;                           // values a second
    std::vector<Ref<Image>> teamABackings, teamBBackings; // in the clubs' colours
    std::vector<Ref<Object>> attackIconsTeamA, attackIconsTeamB;
    Ref<Slider> goalThreatSlider; // the home club's share; it follows value by value

    void OnEnter() override;
    void OnUpdate() override;
    // The home club's share of what looks like a goal.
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
        std::vector<int> counted; // by row of the events that count
    };

    void CountEvents(int inTeam);

    std::array<TeamData, 2> mTeamData;
};

// Five minutes of a match.
class UIPossessionPip : public Component {
public:
    COMPONENT(UIPossessionPip, Component, animator, fill, backingsTeamA, backingsTeamB)
    Required<Animator> animator;
    Required<Image> fill;                                 // in the colour of who had more of them
    std::vector<Ref<Image>> backingsTeamA, backingsTeamB; // where nobody had

    void ActivateForTeam(const Team* inTeam);

protected:
    void Step() override;

private:
    std::string mState; // to come back to when its page is opened
};

// Who had more of the play, five minutes by five minutes.
class UIPossessionPipsWidget : public UIBase {
public:
    static constexpr int minutesPerPip = 5;

    COMPONENT(UIPossessionPipsWidget, UIBase, pipPrefab, possessionPips, currentFill)
    Required<Object> pipPrefab;
    std::vector<Ref<UIPossessionPip>> possessionPips;
    Ref<Image> currentFill; // how much of the present five has gone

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
