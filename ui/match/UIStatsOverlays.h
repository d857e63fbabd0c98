#pragma once
// The parts of a match's statistics besides the rows of figures: where the shots went, and how play went
// lately. They are calculated from the simulated match whenever the clock has moved.

#include "match/base/Fix.h"
#include "match/session/MatchStatistics.h"
#include "platform/scene/Component.h"

#include <array>
#include <vector>

class GridList;
class Image;
class Label;
class Slider;
class UIMatchBarEntry;
class UITeamData;

class UIStatsOverlayBase : public Component {
public:
    COMPONENT(UIStatsOverlayBase, Component, homeTeamBackings, awayTeamBackings)
    std::vector<Ref<Image>> homeTeamBackings, awayTeamBackings; // in the clubs' colours

    virtual void OnEnter();
    virtual void OnUpdate() {}
};

// One figure of both clubs.
class UIStatPair : public Component {
public:
    COMPONENT(UIStatPair, Component, labels, sliders)
    std::vector<Ref<Label>> labels;
    std::vector<Ref<Slider>> sliders;

    void Show(int inHome, int inAway);
};

// This half in figures.
class UIMatchStatsEntry : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchStatsEntry, UIStatsOverlayBase, halfTimeLabel, teamNamesShortHand, shots, shotsOnTarget,
              touchesInOppositionArea, passesIntoBox)
    Ref<Label> halfTimeLabel;
    std::vector<Ref<Label>> teamNamesShortHand; // on the clubs' colours
    Required<UIStatPair> shots, shotsOnTarget, touchesInOppositionArea, passesIntoBox;

    void OnEnter() override;
    void OnUpdate() override;

private:
    MatchStatistics mBefore; // what was counted before this half
};

// Who had the ball in the last minutes.
class UIMatchPossessionEntry : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchPossessionEntry, UIStatsOverlayBase, showForPreviousTimeInMinutes, possessionLabels,
              homeSlider, awaySlider)
    float showForPreviousTimeInMinutes = 15;
    std::vector<Ref<Label>> possessionLabels;
    Ref<Slider> homeSlider, awaySlider;

    void OnUpdate() override;
};

// In which third of the pitch play was, lately, and where it is going.
class UIMatchBarsWidget : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchBarsWidget, UIStatsOverlayBase, minutesIntoThePast, minutesIntoTheFuture,
              momentumMinutesIntoTheFuture, actionLabels, barEntries, teamAMomentumSlider)
    // What counts as lately. Frames are made ahead of the clock, so a scene may look a little forward.
    float minutesIntoThePast = 10, minutesIntoTheFuture = 5;
    float momentumMinutesIntoTheFuture = 10;
    std::vector<Ref<Label>> actionLabels; // from the home team's end in the first half, like the next
    std::vector<Ref<UIMatchBarEntry>> barEntries;
    Ref<Slider> teamAMomentumSlider;

    void OnUpdate() override;
    float GetMomentumValue() const { return mMomentumValue; } // 0.5: nobody is pressing

private:
    using Thirds = std::array<float, 3>;
    static Thirds CountEvents(Fix inMin, Fix inMax);

    float mMomentumValue = 0.5f;
};

// Where the ball was in the last minutes: before the home goal, in the middle, before the other one.
class UIMatchBallAreaEntry : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchBallAreaEntry, UIStatsOverlayBase, showForPreviousTimeInMinutes, nameLabels,
              homeTeamSlider, awayTeamSlider, homeTeamPercentageLabel, neutralAreaPercentageLabel,
              awayTeamPercentageLabel)
    float showForPreviousTimeInMinutes = 15;
    std::vector<Ref<Label>> nameLabels; // of the thirds
    Ref<Slider> homeTeamSlider, awayTeamSlider;
    Ref<Label> homeTeamPercentageLabel, neutralAreaPercentageLabel, awayTeamPercentageLabel;

    void OnUpdate() override;
};

// A shot, seen from in front of the goal.
class UIShotPositioningEntry : public Component {
public:
    COMPONENT(UIShotPositioningEntry, Component, goalContainer, missContainer, saveContainer)
    Required<Object> goalContainer, missContainer, saveContainer;

    void Setup(const MatchStatistics::Shot& inShot);
};

// All shots of one club.
class UIShotPositioningWidget : public Component {
public:
    COMPONENT(UIShotPositioningWidget, Component, teamData, ballGridlist)
    Ref<UITeamData> teamData;
    Required<GridList> ballGridlist; // of UIShotPositioningEntry

    void Setup(int inTeam);
};

// Shows a disc where each shot was taken from. The list holds images, on a pitch drawn in perspective.
void ShowShotsOnPitch(GridList& ioList);

class UIMatchShotsOnTargetEntry : public UIStatsOverlayBase {
public:
    COMPONENT(UIMatchShotsOnTargetEntry, UIStatsOverlayBase, widgets)
    std::vector<Ref<UIShotPositioningWidget>> widgets; // home and away

    void OnUpdate() override;
};
