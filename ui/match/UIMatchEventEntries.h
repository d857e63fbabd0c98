/*
 * Each type names one kind of event through GetMatchEvent and inherits showing, timing and closing
 * from UIMatchEventEntry. Some need nothing more; the others extend Setup to fill their own views.
 * Two go further: the kick-off entry ties the match clock to its own visibility, and the minor
 * injury entry moves through stages from its Step.
 */
#pragma once
// The entries for the different kinds of events in a match.

#include "match/base/Fix.h"
#include "match/base/FootballerHandle.h"
#include "ui/match/UIMatchEventEntry.h"

class Team;
class UIMatchScreenMinorInjuryEntry;

// Holds the clock for as long as it is shown, a little before the kick-off.
class UIMatchEventEntryKickOff : public UIMatchEventEntry {
public:
    static constexpr Fix lead = 0.25; // minutes before the kick-off, where the clock waits

    COMPONENT(UIMatchEventEntryKickOff, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::FirstHalfStart; }
    // Pauses the clock under the input source that Disabled releases; the two must use the same
    // one, or the match stays paused.
    void Setup(const SimulationData& inSimData) override;

protected:
    void Disabled() override;
};

// Belongs to the end of the first half, not to HalfTimePlayersReady.
class UIMatchEventEntryHalfTime : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryHalfTime, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::FirstHalfEnd; }
};

// For the general injury event; minor and major injuries that come as events of their own have
// separate entries below.
class UIMatchEventEntryInjury : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryInjury, UIMatchEventEntry, minorInjuryContainer, majorInjuryContainer)
    Ref<Object> minorInjuryContainer, majorInjuryContainer;

    MatchEvent GetMatchEvent() const override { return MatchEvent::Injury; }
    // Judges by the frame that is current at the call. Both containers are hidden if the
    // footballer isn't in it or has neither kind of injury.
    void Setup(const SimulationData& inSimData) override;
};

class UIMatchEventEntryYellowCard : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryYellowCard, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::YellowCard; }
};

// The two containers exclude each other: exactly two yellow cards select the first, everything
// else the second.
class UIMatchEventEntryRedCard : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryRedCard, UIMatchEventEntry, twoYellowsContainer, straightRedContainer)
    Ref<Object> twoYellowsContainer, straightRedContainer;

    MatchEvent GetMatchEvent() const override { return MatchEvent::RedCard; }
    void Setup(const SimulationData& inSimData) override;
};

// Where entries lie on one another, the base Setup closes the others for a goal, as it does for a
// penalty.
class UIMatchEventEntryGoal : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryGoal, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::Goal; }
};

class UIMatchEventEntryPenalty : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryPenalty, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::Penalty; }
};

// The view of the footballer who goes off comes from the base, which fills it from the event; the
// order's target then replaces that.
class UIMatchEventEntrySubstituition : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntrySubstituition, UIMatchEventEntry, newPlayerData)
    Ref<UIPlayerData> newPlayerData; // comes on; the target goes off

    MatchEvent GetMatchEvent() const override { return MatchEvent::Substitution; }
    void Setup(const SimulationData& inSimData) override;
};

class UIMatchEventEntryPlayingStyleChange : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryPlayingStyleChange, UIMatchEventEntry, playingStyleLabel)
    Ref<Label> playingStyleLabel;

    MatchEvent GetMatchEvent() const override { return MatchEvent::TacticalChange; }
    void Setup(const SimulationData& inSimData) override; // other tactics are not shown
};

class UIMatchEventEntryTacticalPauseFinished : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryTacticalPauseFinished, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::TacticalPauseEnd; }
};

// Stays until it is clear how bad the injury is, or until the footballer is to be substituted.
class UIMatchEventEntryMinorInjury : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryMinorInjury, UIMatchEventEntry, injuryEntry, potentialInjuryContainer,
              injuredContainer, fitContainer, animationTimeWhenClosing)
    Ref<UIMatchScreenMinorInjuryEntry> injuryEntry;
    Ref<Object> potentialInjuryContainer, injuredContainer, fitContainer;
    // Must stay below the waiting time that Setup gives, or the entry of a footballer who has left
    // the pitch isn't closed early.
    float animationTimeWhenClosing = 2; // seconds

    MatchEvent GetMatchEvent() const override { return MatchEvent::MinorInjury; }
    void Setup(const SimulationData& inSimData) override;

protected:
    void Step() override;

private:
    // Potential leads to one of the other three, and only the next Setup leads back. Leaving has
    // no container of its own.
    enum class Stage { Potential, Injured, Fit, Leaving };
    void SetStage(Stage inStage);
    // Overwrites turnOffTimer, which is why Setup puts the long wait back for each new injury.
    void CloseIn(float inSeconds);
    // False for the opponents, whose orders aren't looked at.
    bool IsToBeSubstituted() const;
    // A substitution order is checked before the injury, so it closes the entry even if the
    // outcome is known in the same step.
    void FollowFootballer();

    // A handle, since the player data belongs to a single frame and is looked up again on each
    // step.
    FootballerHandle mFootballer;
    Stage mStage = Stage::Potential;
};

class UIMatchEventEntryMajorInjury : public UIMatchEventEntry {
public:
    COMPONENT(UIMatchEventEntryMajorInjury, UIMatchEventEntry)
    MatchEvent GetMatchEvent() const override { return MatchEvent::MajorInjury; }
};
