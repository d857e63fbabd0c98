#pragma once
// A running list of events at the edge of the pitch, with an entry for each, and counters, to which a spark
// flies from the place of the event.

#include "match/engine/SimulationData.h"
#include "platform/base/Colour.h"
#include "platform/scene/Component.h"

#include <deque>
#include <functional>
#include <glm/vec2.hpp>
#include <vector>

class Animator;
class Image;
class Label;
class Rectangle;
class Team;

class PitchActionEntry : public Component {
public:
    COMPONENT(PitchActionEntry, Component, backingColor, eventName, animator)
    Required<Image> backingColor;
    Required<Label> eventName;
    Required<Animator> animator;

    void Setup(const SimulationData& inData, bool inHasText);
    void OnAnimationFinished(); // called by the animation
    bool IsReady() const { return mIsReady; }

private:
    bool mIsReady = true; // free for another event; else it is still seen
};

class PitchActionManager : public Component {
public:
    CLASS_ENUM(Mode, Text, NoText)

    COMPONENT(PitchActionManager, Component, prefab)
    Required<PitchActionEntry> prefab;

    void Setup(int inTeamIndex = -1); // events from now on, of one club or, with -1, of both
    void SetMode(Mode inMode);
    void OnUpdate();
    void PlayAction(const SimulationData& inData); // as soon as it is its turn

protected:
    void Created() override;

private:
    PitchActionEntry& GetEntry();

    std::vector<Ref<PitchActionEntry>> mEntries;
    std::deque<SimulationData> mDataToPlay;
    Mode mMode = Mode::Text;
    int mTeamIndex = -1;
    float mTime = 0;  // match minutes; up to here events have been taken
    float mTimer = 0; // seconds until the next entry
};

// Flies from one place on the screen to another, with a short tail.
class UIPitchActionParticle : public Component {
public:
    COMPONENT(UIPitchActionParticle, Component, startSpeed, endSpeed, delayForTrail, backings,
              coloredBackings, animator)
    float startSpeed = 150, endSpeed = 300; // layout units a second
    float delayForTrail = 1;                // seconds
    std::vector<Ref<Rectangle>> backings;   // the head, then its tail
    std::vector<Ref<Image>> coloredBackings;
    Ref<Animator> animator;

    void Setup(const Team* inTeam, glm::vec2 inStart, glm::vec2 inTarget, std::function<void()> inOnComplete);
    bool IsReady() const { return mReady; }

protected:
    void Step() override;

private:
    glm::vec2 mTargetPosition{0};
    std::vector<glm::vec2> mCurrentPositions; // by backing
    float mTimer = 0;
    float mDistanceTotal = 0;
    bool mReady = true;
    std::function<void()> mOnCompleteAction;
};

class UIPitchActionParticleWidget : public Component {
public:
    COMPONENT(UIPitchActionParticleWidget, Component, prefab)
    Required<UIPitchActionParticle> prefab;

    // Device pixels from the bottom left.
    void SetupParticle(const Team* inTeam, glm::vec2 inStart, glm::vec2 inTarget,
                       std::function<void()> inOnComplete);

protected:
    void Created() override;

private:
    std::vector<Ref<UIPitchActionParticle>> mParticles;
};

// Counts one kind of event.
class UIPitchActionStatEntry : public Component {
public:
    COMPONENT(UIPitchActionStatEntry, Component, backing, header, statValue, animator)
    Required<Image> backing;
    Required<Label> header, statValue;
    Required<Animator> animator;

    void Setup(MatchEvent inEvent, const Colour& inBackingColor, int inEventCount);
    void IncrementStatValue();

private:
    int mStatValue = 0;
};
