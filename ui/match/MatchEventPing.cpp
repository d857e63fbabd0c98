/*
 * Marks events on the pitch as the match clock reaches them, with the event's name, the footballer
 * and, for shots and long kicks, a trail that flies to the target. The manager turns each new
 * event into data, or drops it, and sets up a free ping from its pool with it. A ping counts down
 * its own time and then counts as free again. In some modes the manager also plays a second,
 * permanent ping for certain events, which stays until the mode or the ends change.
 */
#include "ui/match/MatchEventPing.h"

#include "club/Footballer.h"
#include "club/Team.h"
#include "match/base/Pitch.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/GameMaths.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Trail.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"
#include "stadium/PitchDrawing.h"
#include "stadium/world/MatchPitchScene.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/HighlightsController.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <numbers>

COMPONENT_TYPE(MatchEventPing)
COMPONENT_TYPE(MatchEventPingManager)

using EventType = MatchEventPing::EventType;

namespace {

// Real seconds, since Step counts them down with the unscaled clock. The trail of a permanent ping
// lasts for secondsStaying too.
constexpr float secondsShown = 2, secondsStaying = 60;

// The variable exists only so that the names are attached before the program's main part runs.
// GetName gives an empty text for an event without a name, and GetEventData relies on that to drop
// quiet events; of those, this table names only Foul, Tackle and Offside.
[[maybe_unused]] const bool named = GameUtility::SetAttributes<MatchEvent, LocalisationIDAttribute>({
    {MatchEvent::AttacksStopped, {"VAV_F_Frontend_10017020"}},
    {MatchEvent::Shot, {"VAV_F_Frontend_10017021"}},
    {MatchEvent::ShotOnTarget, {"VAV_F_Frontend_10017022"}},
    {MatchEvent::Pass, {"VAV_F_Frontend_10017023"}},
    {MatchEvent::ThroughtPass, {"VAV_F_Frontend_10017023"}},
    {MatchEvent::LongBall, {"VAV_F_Frontend_10017024"}},
    {MatchEvent::Cross, {"VAV_F_Frontend_10017025"}},
    {MatchEvent::Dribble, {"VAV_F_Frontend_10017026"}},
    {MatchEvent::Woodwork, {"VAV_F_Frontend_10017027"}},
    {MatchEvent::Injury, {"VAV_F_Frontend_10017028"}},
    {MatchEvent::MinorInjury, {"VAV_F_Frontend_10017028"}},
    {MatchEvent::MajorInjury, {"VAV_F_Frontend_10017028"}},
    {MatchEvent::Rebound, {"VAV_F_Frontend_10017029"}},
    {MatchEvent::YellowCard, {"VAV_F_Frontend_10004455"}},
    {MatchEvent::RedCard, {"VAV_F_Frontend_10004456"}},
    {MatchEvent::Goal, {"VAV_F_Frontend_10004457"}},
    {MatchEvent::Penalty, {"VAV_F_Frontend_10004458"}},
    {MatchEvent::FreeKick, {"VAV_F_Frontend_10017030"}},
    {MatchEvent::GoalKick, {"VAV_F_Frontend_10017031"}},
    {MatchEvent::ThrowIn, {"VAV_F_Frontend_10017032"}},
    {MatchEvent::Corner, {"VAV_F_Frontend_10017033"}},
    {MatchEvent::Substitution, {"VAV_F_Frontend_10017034"}},
    {MatchEvent::SwapPlayer, {"VAV_F_Frontend_10017034"}},
    {MatchEvent::CounterAttack, {"VAV_F_Frontend_10017035"}},
    {MatchEvent::Mistake, {"VAV_F_Frontend_10017036"}},
    {MatchEvent::Foul, {"VAV_F_Frontend_10017037"}},
    {MatchEvent::Offside, {"VAV_F_Frontend_10017038"}},
    {MatchEvent::Tackle, {"VAV_F_Frontend_10017039"}},
});

// Shown in every mode that plays pings, without an event type of their own. An event that is in
// neither set nor in the switch of GetEventData, such as BallKick, gets no ping.
constexpr MatchEventSet plainEvents = {
    MatchEvent::ShotOnTarget, MatchEvent::Pass,         MatchEvent::Cross,         MatchEvent::Dribble,
    MatchEvent::Woodwork,     MatchEvent::Injury,       MatchEvent::Rebound,       MatchEvent::YellowCard,
    MatchEvent::RedCard,      MatchEvent::Penalty,      MatchEvent::FreeKick,      MatchEvent::ThrowIn,
    MatchEvent::Corner,       MatchEvent::Substitution, MatchEvent::CounterAttack, MatchEvent::Mistake,
    MatchEvent::SwapPlayer,   MatchEvent::MinorInjury,  MatchEvent::MajorInjury};

// These are shown elsewhere, if at all, except in the mode PingsIntoUIEvents.
constexpr MatchEventSet quietEvents = {
    MatchEvent::FirstHalfStart,  MatchEvent::FirstHalfEnd,  MatchEvent::SecondHalfStart,
    MatchEvent::SecondHalfEnd,   MatchEvent::ExtraTime,     MatchEvent::Foul,
    MatchEvent::Tackle,          MatchEvent::Offside,       MatchEvent::TacticalChange,
    MatchEvent::HalfTimeAction,  MatchEvent::OutOfPhysical, MatchEvent::DilemmaOption,
    MatchEvent::TacticalPauseEnd};

// What a footballer does with the ball. It is at his feet, while the event only knows where he got it.
constexpr MatchEventSet onBall = {MatchEvent::Shot,     MatchEvent::ShotOnTarget, MatchEvent::Pass,
                                  MatchEvent::LongBall, MatchEvent::Cross,        MatchEvent::Dribble,
                                  MatchEvent::GoalKick, MatchEvent::FreeKick,     MatchEvent::ThrowIn,
                                  MatchEvent::Corner};

glm::vec2 ToPitch(Fix inX, Fix inY) { return {inX.ToFloat(), inY.ToFloat()}; }

}

// A ping

std::string MatchEventPing::GetName(MatchEvent inEvent) {
    auto* text = GameUtility::GetAttribute<LocalisationIDAttribute>(inEvent);
    return text ? Localisation::Localise(text->ID) : "";
}

// Pings are used again and again, so this has to set whatever an earlier event may have left
// behind. It also marks the ping as used, which keeps GetEventPing from handing it out a second
// time.
void MatchEventPing::Setup(const MatchEventPingData& inData, MatchEventPingMode inMode,
                           const HighlightFrameData* inFrame) {
    GetObject().SetActive(true);
    mIsUsed = true;
    mIsPermanent = inData.isPermanent;
    mTeam = inData.team;
    mFootballer = inData.footballer.get();
    mMatchEvent = inData.matchEvent;
    mTime = secondsShown;

    // Only in the half that the club attacks
    bool isInverted = inData.team && HighlightsController::IsHalfTime(inFrame) == inData.team->IsHomeTeam();
    // Before the break the home club needs x >= 0.5 and the away club x <= 0.5; afterwards it is
    // the other way round. Exactly 0.5 counts for both, and an event without a team doesn't stay.
    float x = inData.pitchPosition01.x;
    bool isStaying =
        inMode == MatchEventPingMode::PingStayAndShots && inData.team && (isInverted ? x <= 0.5f : x >= 0.5f);
    GameUtility::SetActive(permanentPing, isStaying || mIsPermanent);
    if (isStaying) mTime = secondsStaying;

    GameUtility::SetActive(playerDataContainer, inData.footballer != nullptr);
    if (inData.footballer) Setup(*inData.footballer);
    label->SetText(GetName(inData.matchEvent));
    nameRow->GetObject().SetActive(!mIsPermanent);
    SetColours(inData);

    GetObject().GetTransform().position = MatchEventPingManager::GetPlace(inData.pitchPosition01);
    // With all three the same there is no way to fly. StartFlight moves the target away for the
    // events that have a flight.
    mStartingPosition = mCurrentPosition = mTrailTargetPosition = inData.pitchPosition01;
    GameUtility::SetActive(offsideContainer, inData.eventType == EventType::Offside);
    GameUtility::SetActive(attackStoppedContainer, inData.eventType == EventType::AttackStopped);
    for (size_t i = 0; i < attackStoppedArrows.size(); i++)
        GameUtility::SetActive(attackStoppedArrows[i],
                               inData.team == &CurrentMatch::Get().GetTeamByID(static_cast<int>(i)));
    StartFlight(inData);
    mTrailDelay = inMode == MatchEventPingMode::PingsIntoUIEvents ? 0.5f : 0;
    if (pulse) pulse->PlayAgain();
}

void MatchEventPing::Setup(const Footballer& inFootballer) {
    const Team* team = inFootballer.GetTeam();
    if (backingColor && team) {
        backingColor->SetColour(team->GetTeamColor(false));
        GameUtility::SetColor(numberLabel, UIColors::GetLightOrDarkColor(team->GetTeamColor(false)));
    }
    GameUtility::SetTextOptional(numberLabel, std::to_string(inFootballer.GetUserData()->shirt));
    GameUtility::SetActive(isPlayerTeamContainer, team && team->isPlayerTeam);
}

void MatchEventPing::SetColours(const MatchEventPingData& inData) {
    constexpr float missOpacity = 0.35f;
    Colour colour = inData.team ? inData.team->GetTeamColor(false) : neutralColor;
    GameUtility::SetColor(teamColor, colour);
    label->SetColour(UIColors::GetLightOrDarkColor(colour));
    // Changed only after the badge and the label have their colours, so that just the trail of a
    // missed shot is faint. Shots on target and goals keep the full opacity.
    if (inData.matchEvent == MatchEvent::Shot) colour.a = missOpacity;
    for (Trail* trail : {trailRenderer.Find(), ballShadowTrailRenderer.Find()}) {
        // Removes what the previous flight drew. Both trails then start at the ping's own place,
        // as their positions are relative to it.
        trail->Clear();
        trail->seconds = mIsPermanent ? secondsStaying : 0.5f;
        trail->GetObject().GetTransform().position = glm::vec3(0);
    }
    // The same colour at both ends, so the trail doesn't change colour along its length.
    trailRenderer->newest = trailRenderer->oldest = colour;
}

void MatchEventPing::StartFlight(const MatchEventPingData& inData) {
    bool isShot = inData.eventType == EventType::Shot || inData.eventType == EventType::Goal;
    bool isFar = inData.eventType == EventType::GoalKick || inData.eventType == EventType::LongBall;
    // The target stays at the starting place for other events, so they get no flight.
    if (!isShot && !isFar) return;
    mBallHeight = isShot ? EngineRandom::Range(1.0f, 15.0f) : EngineRandom::Range(15.0f, 30.0f);
    // Shares of the pitch per second, since positions run from 0 to 1: a shot over 0.5 at speed 2
    // takes a quarter of a second.
    mTrailSpeed = isShot ? EngineRandom::Range(1.0f, 3.0f) : EngineRandom::Range(2.0f, 4.0f);
    // For the kicks in onBall this is where the ball is going; for a goal it is where the ball was
    // at the event, seen from the footballer's place.
    mTrailTargetPosition = inData.ballPosition01;
    mTotalDistance = glm::distance(mStartingPosition, mTrailTargetPosition);
}

void MatchEventPing::Step() {
    float passed = Clock::UnscaledFrameSeconds();
    mTime -= passed;
    // A flight is always finished first, even if the time is up before that. Permanent pings don't
    // run out at all; they go with Reset.
    if (IsFlying())
        Fly();
    else if (!mIsPermanent && mTime <= 0)
        mIsUsed = false;
    // This also hides a ping that Reset has freed since the last step.
    if (!mIsUsed) GetObject().SetActive(false);
}

void MatchEventPing::Fly() {
    if (mTrailDelay > 0) {
        // The delay runs on the scaled clock and the flight on the unscaled one. The ping can't
        // run out while it waits, because it still has its way to go.
        mTrailDelay -= Clock::FrameSeconds();
        return;
    }
    constexpr float shadowHeight = 0.05f;
    float step = mTrailSpeed * Clock::UnscaledFrameSeconds();
    float left = glm::distance(mCurrentPosition, mTrailTargetPosition);
    // With 0.3 left and a step of 0.1 it goes a third of the way. The first case keeps it from
    // overshooting, and from dividing by zero once it has arrived.
    mCurrentPosition =
        left <= step ? mTrailTargetPosition : glm::mix(mCurrentPosition, mTrailTargetPosition, step / left);
    left = glm::distance(mCurrentPosition, mTrailTargetPosition);
    // Relative to the ping, which stays at the starting place while only its trails move.
    glm::vec3 ground =
        MatchEventPingManager::GetPlace(mCurrentPosition) - GetObject().GetTransform().position;
    // An arc that is 0 at both ends and highest halfway: for a height of 10 it reaches 10 with
    // half the way left, and about 7.1 with a quarter left. A way of length 0 stays flat, as it
    // can't be divided by.
    float height =
        mTotalDistance > 0 ? std::sin(std::numbers::pi_v<float> * left / mTotalDistance) * mBallHeight : 0;
    trailRenderer->GetObject().GetTransform().position = ground + glm::vec3(0, height, 0);
    ballShadowTrailRenderer->GetObject().GetTransform().position = ground + glm::vec3(0, shadowHeight, 0);
}

void MatchEventPing::LateStep() {
    auto* scene = GetObject().FindAbove<MatchPitchScene>();
    // Outside a pitch scene there is no camera to turn to, and the name stays where it is.
    if (!scene) return;
    auto camera = scene->activeCamera->GetObject().GetTransform().WorldRotation();
    canvas->GetTransform().SetWorldRotation(camera);
    KeepNameOnPitch(camera);
}

// The view ends just beyond the pitch: at its upper edge the name moves below the ping.
void MatchEventPing::KeepNameOnPitch(const glm::quat& inCamera) {
    // The shift of the name is in units of the canvas, ten to a metre, while places on the pitch
    // are in metres. So toBelow moves the name down by 11 metres.
    constexpr float unitsPerMetre = 10, reach = 7.5f, toBelow = -110;
    auto getPlace = [&](glm::vec3 inAxis) {
        glm::vec3 axis = inCamera * inAxis;
        // Half the extent of the pitch along this axis of the camera, with the centre of the pitch
        // at the origin. For a camera whose axis points along x it is half of pitchSize.x; turned
        // by 90 degrees, half of pitchSize.y.
        float half = (std::abs(axis.x) * pitchSize.x + std::abs(axis.z) * pitchSize.y) / 2;
        return std::pair(glm::dot(GetObject().GetTransform().position, axis), half);
    };
    auto [up, top] = getPlace({0, 1, 0});
    auto [across, side] = getPlace({1, 0, 0});
    // How far from the middle the centre of the name may be. A name 200 units wide needs 10 metres
    // on either side, so a ping 4 metres from the edge has its name moved inwards by 6 metres, or
    // 60 units. The name has to be narrower than the pitch, as clamp needs bounds in order.
    float most = side - nameRow->Width() / 2 / unitsPerMetre;
    nameRow->SetShift(
        {(std::clamp(across, -most, most) - across) * unitsPerMetre, up + reach > top ? toBelow : 0});
}

void MatchEventPing::HideNameOf(const Footballer& inFootballer) {
    if (mFootballer == &inFootballer) nameRow->GetObject().SetActive(false);
}

bool MatchEventPing::IsNaming(const Footballer& inFootballer) const {
    // The second condition is needed because a ping keeps its footballer after it is freed, and
    // because its name may have been hidden for a newer one.
    return mFootballer == &inFootballer && nameRow->GetObject().IsActiveWithParents();
}

// Showing brings back only pings in use; the free ones stay hidden until Setup.
void MatchEventPing::SetVisibility(bool inValue) { GetObject().SetActive(inValue && mIsUsed); }

void MatchEventPing::Reset() {
    mTime = 0;
    mIsPermanent = mIsUsed = false;
    // Ends a flight as well, or Step would go on with it. The object itself is hidden by the
    // caller or by the next Step.
    mCurrentPosition = mTrailTargetPosition;
}

// The manager

glm::vec3 MatchEventPingManager::GetPlace(glm::vec2 inPosition01) {
    return GameUtility::GetPointInsideBounds(inPosition01, pitchStart, pitchEnd);
}

// It is only the pattern for the copies in GetEventPing; Setup switches each copy on when it is
// needed.
void MatchEventPingManager::Created() { prefab->GetObject().SetActive(false); }

void MatchEventPingManager::OnEnter() {
    SetPingsVisibility(false);
    // This doesn't replay the whole match, since OnUpdate goes back no more than 0.1 minutes.
    mNextEvent = 0;
}

void MatchEventPingManager::SetMode(Mode inMode) {
    for (auto& ping : mPings)
        ping->Reset();
    // exchange returns the former mode. After a change the kept pings go, because another mode may
    // keep other events.
    if (std::exchange(mMode, inMode) != inMode) ForgetKept();
}

void MatchEventPingManager::ForgetKept() {
    for (auto& ping : mKept) {
        // mKept only refers to pings of the pool, so they are freed here for later events and not
        // destroyed.
        ping->Reset();
        ping->GetObject().SetActive(false);
    }
    mKept.clear();
    // The next KeepPings then goes through the match from its start and builds the kept pings
    // anew.
    mPreviousUpdateTimeStamp = 0;
}

void MatchEventPingManager::OnUpdate() {
    // mNextEvent stands still meanwhile. What happened during the highlights is mostly skipped
    // afterwards by the limit of 0.1 minutes below.
    if (mMode == Mode::None || CurrentMatch::Get().matchHighlightManager.IsActive()) return;
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    // Events of the same moment belong together, such as a kick and the pass that it was.
    Fix now = Fix::FromFloat(CurrentMatch::Get().GetCurrentTime());
    // One smallest step of Fix later, so that events at exactly this moment are included.
    int end = match.FindEvent(now + Fix::FromRaw(1));
    for (int i = std::max(mNextEvent, match.FindEvent(now - 0.1)); i < end; i++)
        PlayPing(GetEventData(match.events[i]));
    mNextEvent = end;
    // Comes on top of the loop above: a shot gets a passing ping with its name and a permanent one
    // without.
    if (mMode == Mode::KeepShots || mMode == Mode::PingStayAndShots)
        KeepPings({MatchEvent::Shot, MatchEvent::ShotOnTarget, MatchEvent::Goal});
    if (mMode == Mode::KeepAttacksBroken) KeepPings(MatchEvent::AttacksStopped);
}

void MatchEventPingManager::KeepPings(MatchEventSet inEvents) {
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    // After the break the clubs have changed ends, and the pings that stay change sides with them.
    bool haveChangedEnds = HighlightsController::IsHalfTime(nullptr);
    // Has to come before the loop: the time goes back to 0, so the loop plays the events of the
    // first half again, this time mirrored.
    if (std::exchange(mHaveChangedEnds, haveChangedEnds) != haveChangedEnds) ForgetKept();
    float now = CurrentMatch::Get().GetCurrentTime();
    int end = match.FindEvent(Fix::FromFloat(now));
    // Each update begins where the previous one ended, so while the clock runs forward no event is
    // kept twice or left out. One at exactly the present time waits for the next update.
    for (int i = match.FindEvent(Fix::FromFloat(std::exchange(mPreviousUpdateTimeStamp, now))); i < end;
         i++) {
        if (!inEvents.Contains(match.events[i].matchEvent)) continue;
        auto data = GetEventData(match.events[i]);
        // Used without a check, so inEvents may only hold events for which GetEventData has data
        // in every mode, as it does for shots, goals and stopped attacks.
        data->isPermanent = true;
        if (haveChangedEnds &&
            match.events[i].timeStamp <= match.frames.Last().data->halfTimeStamps.firstHalfEnd) {
            // Mirrors both coordinates: (0.9, 0.3) becomes (0.1, 0.7). The target of the flight
            // has to turn too, or the trail would lead to the wrong end.
            data->pitchPosition01 = 1.0f - data->pitchPosition01;
            data->ballPosition01 = 1.0f - data->ballPosition01;
        }
        mKept.emplace_back(*PlayPing(data));
    }
}

void MatchEventPingManager::SetPingsVisibility(bool inValue) {
    for (auto& ping : mPings)
        ping->SetVisibility(inValue);
}

bool MatchEventPingManager::IsNaming(const Footballer& inFootballer) const {
    return std::ranges::any_of(mPings, [&](auto& ping) { return ping->IsNaming(inFootballer); });
}

MatchEventPing* MatchEventPingManager::PlayPing(const std::optional<MatchEventPingData>& inData) {
    if (!inData) return nullptr;
    // Two names in one place, as for a foul and its card or a throw-in and its pass, couldn't be read: the
    // older one goes. Pings that stay have no name.
    if (inData->footballer && !inData->isPermanent)
        for (auto& each : mPings)
            each->HideNameOf(*inData->footballer);
    // Taken after the older names are hidden; the other way round, a new ping could lose its own
    // name.
    MatchEventPing& ping = GetEventPing();
    ping.Setup(*inData, mMode, nullptr);
    // Only after Setup, so that listeners get a ping that is complete. They hear of permanent
    // pings too.
    onPing(ping);
    return &ping;
}

MatchEventPing& MatchEventPingManager::GetEventPing() {
    // The ping still counts as free when it is returned, so Setup has to follow before the next
    // call. The pool grows when all are in use, and permanent pings occupy their place until they
    // are reset.
    for (auto& ping : mPings)
        if (!ping->IsUsed()) return *ping;
    Object& copy = prefab->GetObject().CopyTo(GetObject());
    return *mPings.emplace_back(copy.Get<MatchEventPing>());
}

std::optional<MatchEventPing::MatchEventPingData>
MatchEventPingManager::GetEventData(const SimulationData& inSimData) const {
    MatchEventPingData data{.matchEvent = inSimData.matchEvent,
                            .team = CurrentMatch::FindTeam(inSimData.team),
                            .pitchPosition01 =
                                ToPitch(inSimData.footballerPosition.x, inSimData.footballerPosition.y),
                            .ballPosition01 = ToPitch(inSimData.ballPosition.x, inSimData.ballPosition.z),
                            .footballer = CurrentMatch::FindFootballer(inSimData.footballer)};
    if (onBall.Contains(inSimData.matchEvent)) {
        // Has to come before ballPosition01 is replaced by the target below, or the ping would
        // appear where the ball is going.
        data.pitchPosition01 = data.ballPosition01;
        // Where it goes is known by the kick that follows.
        const auto& events = CurrentMatch::GetSimulated().events;
        // Relies on index being the event's place in the list. If event 41 is a long ball and 42
        // its kick, the trail flies to the target of 42; without a kick, start and target are the
        // same and nothing flies.
        int next = inSimData.index + 1;
        if (next < events.Size() && events[next].matchEvent == MatchEvent::BallKick)
            data.ballPosition01 =
                ToPitch(events[next].ballTargetPosition.x, events[next].ballTargetPosition.z);
    }
    // The type decides in Setup what is shown besides the name: a flight for shots, goals and long
    // kicks, or the arrows for a stopped attack.
    switch (inSimData.matchEvent) {
    case MatchEvent::AttacksStopped:
        data.eventType = EventType::AttackStopped;
        return data;
    case MatchEvent::Shot:
        data.eventType = EventType::Shot;
        return data;
    case MatchEvent::Goal:
        data.eventType = EventType::Goal;
        return data;
    case MatchEvent::LongBall:
        data.eventType = EventType::LongBall;
        return data;
    case MatchEvent::GoalKick:
        data.eventType = EventType::GoalKick;
        return data;
    default:
        break;
    }
    if (plainEvents.Contains(inSimData.matchEvent)) return data;
    bool hasName = !MatchEventPing::GetName(inSimData.matchEvent).empty();
    // So a foul appears in this mode only, and the start of a half, which has no name in the
    // table, gets no ping here either.
    if (quietEvents.Contains(inSimData.matchEvent) && hasName && mMode == Mode::PingsIntoUIEvents)
        return data;
    return std::nullopt;
}
