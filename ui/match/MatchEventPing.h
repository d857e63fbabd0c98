#pragma once
// Shows where something has happened on the pitch: a pulse in the club's colour, with the name of the event
// and the footballer. For shots, goals and long balls a trail also shows the way of the ball.
//
// Pings lie in the world, in metres around the centre spot.

#include "match/base/MatchEvent.h"
#include "platform/base/Colour.h"
#include "platform/base/Event.h"
#include "platform/scene/Object.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

class Animator;
class Footballer;
class HighlightFrameData;
class Image;
class Label;
class Rectangle;
class Team;
class Trail;
struct SimulationData;

// Which pings are shown: each event for a moment, and in some modes also all events of one kind, which stay.
ENUM(MatchEventPingMode, PingsFade, KeepShots, KeepAttacksBroken, None, PingsIntoUIEvents, PingStayAndShots)

class MatchEventPing : public Component {
public:
    CLASS_ENUM(EventType, Ping, Shot, AttackStopped, Offside, GoalKick, LongBall, Goal)

    struct MatchEventPingData {
        MatchEvent matchEvent = MatchEvent::None;
        EventType eventType = EventType::Ping;
        const Team* team = nullptr;
        glm::vec2 pitchPosition01{0}, ballPosition01{0};
        bool isPermanent = false;
        std::shared_ptr<Footballer> footballer;
    };

    COMPONENT(MatchEventPing, Component, pulse, trailRenderer, ballShadowTrailRenderer, canvas, nameRow,
              label, teamColor, offsideContainer, neutralColor, permanentPing, playerDataContainer,
              backingColor, isPlayerTeamContainer, numberLabel, attackStoppedContainer, attackStoppedArrows)
    Ref<Animator> pulse;
    Required<Trail> trailRenderer, ballShadowTrailRenderer; // of the ball, and of its shadow on the ground
    Required<Object> canvas;                                // turns towards the camera
    Required<Rectangle> nameRow;                            // who did what
    Required<Label> label;
    std::vector<Ref<Image>> teamColor;
    Ref<Object> offsideContainer;
    Colour neutralColor{1, 1, 1}; // of an event without a club
    Ref<Object> permanentPing;
    Ref<Object> playerDataContainer;
    Ref<Image> backingColor;
    Ref<Object> isPlayerTeamContainer;
    Ref<Label> numberLabel;
    Ref<Object> attackStoppedContainer;
    std::vector<Ref<Object>> attackStoppedArrows; // home and away

    void Setup(const MatchEventPingData& inData, MatchEventPingMode inMode,
               const HighlightFrameData* inFrame);
    void Setup(const Footballer& inFootballer);
    void SetVisibility(bool inValue);
    void Reset();
    void HideNameOf(const Footballer& inFootballer); // if it is on this ping
    bool IsNaming(const Footballer& inFootballer) const;
    bool IsUsed() const { return mIsUsed; }
    const Team* GetTeam() const { return mTeam; }
    bool IsShot() const { return mMatchEvent == MatchEvent::Shot || mMatchEvent == MatchEvent::ShotOnTarget; }

    static std::string GetName(MatchEvent inEvent); // in the user's language

protected:
    void Step() override;
    void LateStep() override;

private:
    void SetColours(const MatchEventPingData& inData);
    void StartFlight(const MatchEventPingData& inData);
    void Fly();
    void KeepNameOnPitch(const glm::quat& inCamera);
    bool IsFlying() const { return mCurrentPosition != mTrailTargetPosition; }

    const Team* mTeam = nullptr;             // of the running match
    const Footballer* mFootballer = nullptr; // only compared, never dereferenced
    MatchEvent mMatchEvent = MatchEvent::None;
    bool mIsPermanent = false;
    bool mIsUsed = false;
    float mTime = 0;       // seconds left
    float mTrailDelay = 0; // seconds before the ball flies
    float mBallHeight = 0; // metres, in the middle of its flight
    float mTrailSpeed = 0; // pitches a second
    float mTotalDistance = 0;
    glm::vec2 mCurrentPosition{0}, mStartingPosition{0}, mTrailTargetPosition{0}; // of the ball
};

class MatchEventPingManager : public Component {
public:
    using Mode = MatchEventPingMode;
    using MatchEventPingData = MatchEventPing::MatchEventPingData;

    COMPONENT(MatchEventPingManager, Component, prefab)
    Required<MatchEventPing> prefab;
    Event<MatchEventPing&> onPing; // after each new ping

    void OnEnter();
    void SetMode(Mode inMode);
    void OnUpdate();
    void SetPingsVisibility(bool inValue);
    MatchEventPing* PlayPing(const std::optional<MatchEventPingData>& inData);
    // Empty for events that this mode doesn't show.
    std::optional<MatchEventPingData> GetEventData(const SimulationData& inSimData) const;
    // Whether a ping tells what this footballer has just done.
    bool IsNaming(const Footballer& inFootballer) const;

    // On the pitch, in metres; the height is 0.
    static glm::vec3 GetPlace(glm::vec2 inPosition01);

protected:
    void Created() override;

private:
    MatchEventPing& GetEventPing();
    void KeepPings(class MatchEventSet inEvents);
    void ForgetKept();

    std::vector<Ref<MatchEventPing>> mPings; // all that were made
    std::vector<Ref<MatchEventPing>> mKept;
    bool mHaveChangedEnds = false; // when the kept ones were placed
    Mode mMode = Mode::PingsFade;
    int mNextEvent = 0;                 // first event of the match not looked at yet
    float mPreviousUpdateTimeStamp = 0; // up to here the kept ones have been made
};
