/*
 * Turns the frames of a match into moving 3D figures, a ball, plates, signs and marks on the
 * grass. LateStep calls Draw, which asks the match for the time to show and finds the two frames
 * around it, so a picture may lie between frames. The helpers rely on what Draw sets first: mTime
 * in seconds, mShare between the two frames and mPassed since the last picture. Then events become
 * actions, the footballers are posed, the ball is placed by their hands and feet, and the signs
 * follow. OnEnter empties the footballers' slots, and ShowTeam fills them again from the frame.
 */
#include "ui/match/HighlightsController3D.h"

#include "career/Game.h"
#include "club/Footballer.h"
#include "club/NameGenerator.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "stadium/PitchDrawing.h"
#include "stadium/world/MatchCamera.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UIColors.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/FootballerMarks.h"
#include "ui/match/HighlightsFrames3D.h"
#include "ui/match/PitchTactics.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

COMPONENT_TYPE(HighlightsController3D)

using namespace HighlightsFrames3D;

namespace {

constexpr float ballRadius = 0.19f; // larger than life, or it is lost on a phone

// Some kicks rise above the stands, out of the picture: heights beyond a header's reach are flattened.
float LowerIntoSight(float inHeight) {
    // Up to 4 m nothing changes. An excess x above that becomes x / (1 + x / 6), which begins with
    // the same slope, so the flight gets no kink, and stays below 6 m. A ball at 10 m is drawn at
    // 4 + 6 / 2 = 7 m, one at 22 m at 4 + 18 / 4 = 8.5 m.
    constexpr float asItIs = 4, most = 6; // metres
    float above = std::max(0.0f, inHeight - asItIs);
    return std::min(inHeight, asItIs) + above / (1 + above / most);
}

// The ball is held over the head.
bool IsForThrowIn(const BallController& inBall) {
    return inBall.IsInPossession() && !inBall.isInGoaliesHands &&
           inBall.height == SimDesignData::footballerMaxHeight;
}

// The restart for which the ball was put where it lies, if nobody has touched it since; else None.
MatchEvent FindRestart(const SimulatedMatch& inMatch, int inFrame) {
    // Walks back from inFrame while the ball lies at the very same spot; the first frame on the
    // way that isn't LiveMatch names the restart. If inFrame doesn't exist, the loop doesn't run,
    // so last isn't read while null.
    const HighlightFrameData* last = FindFrame(inMatch, inFrame);
    for (int at = inFrame; const HighlightFrameData* frame = FindFrame(inMatch, at); at--) {
        if (frame->ballController.position != last->ballController.position) break;
        if (frame->playState->playType != MatchEvent::LiveMatch) return frame->playState->playType;
    }
    return MatchEvent::None;
}

// The match also gives the ball to the goalkeeper for a goal kick or a free kick, but then it lies on the
// ground. A ball that a team-mate has played back to him he may not pick up.
bool IsInHands(const BallController& inBall, MatchEvent inRestart) {
    FootballerHandle owner = inBall.footballerInPossession, passer = inBall.assistFootballer;
    // The passer counts only with an assistSimData of 0 or more. A goalkeeper who is named as his
    // own passer hasn't had the ball played back to him.
    bool isPlayedBack = inBall.assistSimData >= 0 && passer.team == owner.team && passer != owner;
    return inBall.isInGoaliesHands && !isPlayedBack && inRestart != MatchEvent::BallOutGoalKick &&
           inRestart != MatchEvent::FreeKick;
}

struct Way {
    glm::vec3 place;
    glm::vec3 velocity; // metres a second
};

// The match corrects footballers' places from frame to frame. The mean over the frames before and after keeps
// them from trembling.
Way FindWay(const SimulatedMatch& inMatch, int inFrame, float inShare, FootballerHandle inFootballer,
            size_t inSlot) {
    constexpr float leap = 0.9f; // metres: whoever moves more within a frame was put there
    constexpr size_t most = 4;   // frames
    // Empty if the frame doesn't exist or somebody else has the slot in it, as around a
    // substitution, so the ways of two footballers don't get mixed.
    auto find = [&](int frame) -> std::optional<glm::vec3> {
        const HighlightFrameData* data = FindFrame(inMatch, frame);
        if (!data) return {};
        const FootballerController& footballer =
            data->footballers[static_cast<size_t>(inFootballer.team)][inSlot];
        if (footballer.GetHandle() != inFootballer) return {};
        return PitchPlayer3D::ToWorld(footballer.position);
    };
    // Neighbouring frames in a row: index 4 is inFrame, 5 the one after it, and up to four more
    // are filled in outwards on both sides.
    std::array<glm::vec3, 2 * most + 2> places{};
    // He must be in the slot at inFrame, for now is read without a test; ShowTeam takes his handle
    // from that very frame. With no next frame, or before a leap, he stays at this frame's place
    // with no velocity.
    auto now = find(inFrame), next = find(inFrame + 1);
    if (!next || glm::distance(*now, *next) > leap) return {*now, glm::vec3(0)};
    places[most] = *now;
    places[most + 1] = *next;
    size_t reach = 0;
    // The window grows on both sides at once and ends at the first gap or leap on either. Being
    // symmetric, it leaves a steady straight run where it was instead of letting it lag behind.
    while (reach < most) {
        const glm::vec3 &first = places[most - reach], &last = places[most + 1 + reach];
        int away = static_cast<int>(reach) + 1;
        auto before = find(inFrame - away), after = find(inFrame + 1 + away);
        if (!before || !after || glm::distance(*before, first) > leap || glm::distance(*after, last) > leap)
            break;
        reach++;
        places[most - reach] = *before;
        places[most + 1 + reach] = *after;
    }
    // The two ends count half, so the weights add up to 2 * reach: with a reach of 1 they are a
    // quarter, a half and a quarter. A reach of 0 would divide by zero, hence the early return.
    auto getMean = [&](size_t middle) {
        if (reach == 0) return places[middle];
        glm::vec3 sum = places[middle] - (places[middle - reach] + places[middle + reach]) / 2.0f;
        for (size_t i = 1; i <= reach; i++)
            sum += places[middle - i] + places[middle + i];
        return sum / (2.0f * static_cast<float>(reach));
    };
    glm::vec3 from = getMean(most), step = getMean(most + 1) - from;
    return {from + step * inShare, step * static_cast<float>(framesPerSecond)};
}

// The animation of the kick; null for events that aren't one.
const char* GetKickClip(MatchEvent inEvent) {
    // PlayActions also takes a null from here as the sign that an event is no kick. Whether the
    // ball really leaves is checked later, in PlayKick.
    switch (inEvent) {
    case MatchEvent::Pass:
    case MatchEvent::ThroughtPass:
        return "pass";
    case MatchEvent::LongBall:
    case MatchEvent::Cross:
    case MatchEvent::Corner:
    case MatchEvent::FreeKick:
    case MatchEvent::GoalKick:
    case MatchEvent::BallCleared:
        return "cross";
    case MatchEvent::Shot:
    case MatchEvent::ShotOnTarget:
        return "shot";
    default:
        return nullptr;
    }
}

}

void HighlightsController3D::SetupManager(MatchHighlightManager& inManager, bool inIsOtherUsed) {
    mHighlightManager = inManager;
    // Ends the former subscription first, as no frames may arrive while the other view is used.
    // The frame itself isn't kept: Draw finds its own by the time, and the call merely allows
    // LateStep to begin.
    mOnNewFrame.End();
    if (inIsOtherUsed) return;
    mOnNewFrame = inManager.OnNewHighlightFrame.Listen(
        [this](const FramePtr& inFrame, bool inIsLastCall) { mHasFrame |= inFrame && inIsLastCall; });
}

void HighlightsController3D::OnEnter(bool inIsOtherUsed) {
    GetObject().SetActive(!inIsOtherUsed);
    if (inIsOtherUsed) return mOnNewFrame.End();
    // Subscribes again, since an OnEnter for the other view has ended the subscription. After
    // OnExit there is no manager here until SetupManager gives one.
    if (mHighlightManager) SetupManager(*mHighlightManager, false);
    // One figure for each slot, team after team. ShowTeam writes to team * slots + slot without a
    // check, so the size has to match.
    figures->figures.assign(mPlayers.size() * mPlayers[0].size(), {});
    for (auto& team : mPlayers)
        team.fill({});
    // Forgets whose name is on the plate, so that ShowName writes the text and colours anew even
    // for the same footballer.
    mNamed = {};
    tactics->OnEnter();
    foulIndicator->SetActive(false);
    offsideIndicator->SetActive(false);
    mHasFrame = true; // no frame comes while the clock stands still
}

void HighlightsController3D::OnExit() {
    mOnNewFrame.End();
    mHighlightManager = nullptr;
    GetObject().SetActive(false);
}

void HighlightsController3D::Hide() {
    ball->SetActive(false);
    GetObject().SetActive(false);
}

void HighlightsController3D::SetDetailed(bool inValue) {
    // With a new value the slots are emptied, so ShowTeam sets everybody up again in the other
    // detail. Their running actions are lost with them; PlayActions gives back those that are
    // still within its span of time.
    if (std::exchange(mIsDetailed, inValue) == inValue) return;
    for (auto& team : mPlayers)
        team.fill({});
}

void HighlightsController3D::LateStep() {
    // The order matters: Game::instance is read only after Game::IsActive() has said yes.
    if (!mHasFrame || !Game::IsActive() || !Game::instance->matchManager->IsActive()) return;
    try {
        Draw();
    } catch (const std::exception& exception) {
        // A failure costs one picture: it is logged, and the next picture tries again.
        DebugUtility::LogExceptionSilent(exception);
    }
}

void HighlightsController3D::Draw() {
    const MatchManager& match = *Game::instance->matchManager;
    const SimulatedMatch simulated = match.GetSimulationManager().GetMatch();
    double frame = std::max(
        0.0, ToFrame(Fix::FromFloat(match.matchHighlightManager.GetShownTime(match.GetCurrentTime()))));
    // The whole part of the number picks the frame and the rest becomes mShare: at 120.25 the
    // picture lies a quarter of the way from frame 120 to 121.
    const HighlightFrameData* now = FindFrame(simulated, static_cast<int>(frame));
    const HighlightFrameData* next = FindFrame(simulated, static_cast<int>(frame) + 1);
    // Leaves before any member is changed, so a time without a frame keeps the last picture and
    // its time as they were.
    if (!now) return;
    mShare = next ? static_cast<float>(frame - std::floor(frame)) : 0;
    if (!next) next = now;
    // An event may set the clock back, and the user may skip ahead.
    double time = frame / framesPerSecond;
    constexpr double leap = 1.5;
    // A jump of more than 1.5 s either way isn't played through. With mPassed at 0 HappensNow is
    // true of nothing, so the sounds and goal scenes in the gap are left out. A shorter step back
    // gives 0 as well, not a negative time.
    bool isLeap = std::abs(time - mTime) > leap;
    if (isLeap) matchCamera->Cut();
    mPassed = isLeap ? 0 : std::max(0.0f, static_cast<float>(time - mTime));
    mTime = time;
    // Needs the new mTime, up to which it searches. It makes up for a goal that the leap has
    // passed over.
    if (isLeap) FindLatestGoal(simulated);
    if (now->playState->playType == MatchEvent::Penalty) mPenaltyTime = mTime;
    MeasurePace();
    for (auto& team : mPlayers)
        for (PitchPlayer3D& player : team) {
            if (isLeap) player.ForgetPosition();
            player.ForgetActions(mTime);
        }

    MatchEvent restart = FindRestart(simulated, static_cast<int>(frame));
    // Both flags must be set before ShowTeam and ShowBall, which read them for the pose of whoever
    // has the ball and for the ball's place.
    mIsBallPlaced = restart != MatchEvent::None;
    mIsBallInHands = IsInHands(now->ballController, restart);
    KeepApart();
    PlayActions(simulated);
    // The footballers come before ShowBall, which asks them where their hands and feet are.
    for (int team : {0, 1})
        ShowTeam(simulated, static_cast<int>(frame), team);
    glm::vec3 ballBefore = mBall;
    ShowBall(*now, *next);
    // After an offside the ball is put down far away from where it was.
    constexpr float farAway = 12; // metres
    if (now->playState->playType == MatchEvent::FreeKick && glm::distance(ballBefore, mBall) > farAway)
        matchCamera->Cut();
    PlayBounce(simulated, frame);
    FootballerHandle changed = FindWhoIsChanged(simulated, *now);
    // Cuts whenever the handle becomes another one, so also when it becomes empty again at the
    // end.
    if (std::exchange(mChanged, changed) != changed) matchCamera->Cut();
    ShowName(*now);
    // Comes after ShowName, because PlaceSign moves a sign out of the name plate's way and needs
    // the plate's place in this picture.
    for (auto* sign : {&foulIndicator, &offsideIndicator})
        if ((*sign)->IsActive()) PlaceSign(**sign);
    PointCamera(simulated, frame);
    ShowTactics(*now);
    ShowMarks(*now);
}

// Footballers

PitchPlayer3D* HighlightsController3D::Find(FootballerHandle inFootballer) {
    // An empty handle finds nobody, not even an empty slot.
    if (!inFootballer) return nullptr;
    for (PitchPlayer3D& player : mPlayers[static_cast<size_t>(inFootballer.team)])
        if (player.GetFootballer() == inFootballer) return &player;
    return nullptr;
}

// The match lets footballers run through one another. Here they step aside to make room for their shoulders,
// also while the clock stands still.
void HighlightsController3D::KeepApart() {
    constexpr float room = 0.62f, seconds = 0.08f;
    // The part of the overlap that is closed in this picture, alike at any picture rate: at 1/60 s
    // it is 1 - exp(-0.0167 / 0.08), about 0.19. While the match clock stands, mPassed is 0 and
    // the real time of the picture takes its place.
    float share = 1 - std::exp(-std::max(mPassed, Clock::UnscaledFrameSeconds()) / seconds);
    std::vector<PitchPlayer3D*> seen;
    for (auto& team : mPlayers)
        for (PitchPlayer3D& player : team) {
            if (!player.IsVisible()) continue;
            // Compares only with those visited before, so a pair is met once and nobody is
            // compared with himself.
            for (PitchPlayer3D* other : seen) {
                glm::vec3 way = player.GetPlace() - other->GetPlace();
                float distance = glm::length(way);
                if (distance >= room) continue;
                // Two on the same spot have no direction between them, and dividing by a distance
                // of zero would spoil both places, so they part along z.
                way = distance > 0.01f ? way / distance : glm::vec3(0, 0, 1);
                // Each goes half of what is missing: at 0.42 m apart that is 0.1 m, and with a
                // share of 0.19 about 2 cm in this picture.
                way *= (room - distance) / 2 * share;
                player.StepAside(way);
                other->StepAside(-way);
            }
            seen.push_back(&player);
        }
}

void HighlightsController3D::ShowTeam(const SimulatedMatch& inMatch, int inFrame, int inTeam) {
    // Draw has already found this frame, so it is read without a test.
    const HighlightFrameData& frame = *FindFrame(inMatch, inFrame);
    const Skeleton& skeleton = figures->GetSkeleton();
    auto& players = mPlayers[static_cast<size_t>(inTeam)];
    using MatchState = MatchManager::MatchState;
    MatchState state = Game::instance->matchManager->GetMatchState();
    // When the clock goes on after the break, the last frames of the first half are still shown.
    bool isBreak = (state >= MatchState::HalfTime && state < MatchState::SecondHalf) ||
                   (state == MatchState::SecondHalf && frame.playState->playType == MatchEvent::FirstHalfEnd);
    for (size_t i = 0; i < players.size(); i++) {
        const FootballerController& footballer = frame.footballers[static_cast<size_t>(inTeam)][i];
        PitchPlayer3D& player = players[i];
        // True after a substitution, and after OnEnter or SetDetailed has emptied the slot.
        // PlayActions has already run for this picture, so it finds the newcomer only from the
        // next one on.
        if (player.GetFootballer() != footballer.GetHandle())
            player.SetFootballer(Game::instance->matchManager->GetTeamByID(inTeam), footballer.GetHandle(),
                                 footballer.IsGoalKeeper(), skeleton, mIsDetailed);
        player.Stand(skeleton.GetClip(GetStandingClip(frame, footballer)));
        const AITackledBehaviour& tackled = footballer.aiController.tackled;
        constexpr Fix hard = 0.5;
        if (tackled.isTackled && tackled.tackleDuration >= hard) {
            const Skeleton::Clip& fall = skeleton.GetClip("fall");
            // tackledTime is taken as what is left of tackleDuration: 1.2 s with 0.9 s left puts
            // the start of the fall 0.3 s back. He begins to get up 0.1 s before the fall ends, so
            // that the two clips overlap.
            double start = mTime - (tackled.tackleDuration - tackled.tackledTime).ToFloat();
            player.Play({.clip = &fall, .start = start, .yaw = player.GetYaw()});
            player.Play({.clip = &skeleton.GetClip("get_up"), .start = start + fall.Seconds() - 0.1});
        }
        auto [place, velocity] = FindWay(inMatch, inFrame, mShare, footballer.GetHandle(), i);
        player.Setup({footballer, place, velocity, mTime, mPassed, skeleton});
        auto& figure = figures->figures[static_cast<size_t>(inTeam) * players.size() + i];
        figure = player.Finish(skeleton, mTime);
        // Larger in the view of the whole pitch, where he would be a speck.
        figure.place = glm::scale(figure.place, glm::vec3(1 + 0.6f * matchCamera->GetOverview()));
        // The clock stands still during the break: footballers on their way off would freeze in mid-run.
        constexpr float nearLine = 2;
        // The line lies at z = -pitchSize.y / 2, and whoever is more than 2 m inside it is hidden.
        // If pitchSize.y were 68, that would be everybody with a z above -32.
        if (isBreak && player.GetPosition().z > nearLine - pitchSize.y / 2) figure.isShown = false;
    }
}

const char* HighlightsController3D::GetStandingClip(const HighlightFrameData& inFrame,
                                                    const FootballerController& inFootballer) const {
    const BallController& ball = inFrame.ballController;
    int id = inFootballer.playerData.footballerDatabaseID;
    // The first rule that fits wins: the state of play, then having the ball, then being the
    // goalkeeper. So at a kick-off even the taker stands "alert", whatever the ball does.
    switch (inFrame.playState->playType) {
    case MatchEvent::GoalCelebration: {
        // The id decides, so he keeps the same joy from picture to picture: id 6 gives 6 % 4 = 2,
        // "celebrate_jump", which is in the list twice and so comes up more often.
        constexpr const char* joys[] = {"celebrate_jump", "celebrate_fist", "celebrate_jump", "clap"};
        return inFrame.playState->HasPossession(inFootballer.team) ? joys[id % 4] : "disappointed";
    }
    case MatchEvent::MatchStart:
    case MatchEvent::FirstHalfStart:
    case MatchEvent::SecondHalfStart:
        return "alert";
    case MatchEvent::SecondHalfEnd:
        return "clap";
    default:
        break;
    }
    if (ball.IsInPossession(inFootballer)) {
        if (mIsBallInHands) return "kick_out";
        if (IsForThrowIn(ball)) return "throw_in";
    }
    // A goalkeeper with the ball at his feet isn't caught here and is treated like anybody else
    // near the ball.
    if (inFootballer.IsGoalKeeper() && !ball.IsInPossession(inFootballer)) {
        float distance = inFrame.GetDataCache(inFootballer).distanceToBall.ToFloat();
        return distance < 0.55f ? "keeper_ready" : "idle";
    }
    bool isNear = FixVec2::PitchDistance(ball.position, inFootballer.position) < Fix(0.3);
    return isNear ? "alert" : "idle";
}

// Animates what is about to happen, is happening, or has just happened.
void HighlightsController3D::PlayActions(const SimulatedMatch& inMatch) {
    // Seconds around mTime. Looking ahead is needed because a clip starts before its event: a kick
    // at 61.0 s whose clip meets the ball after 0.4 s starts at 60.6 s. An event is met again in
    // picture after picture, so whatever may happen only once has to ask HappensNow.
    constexpr double before = 1.2, after = 0.9;
    // Seconds times framesPerSecond are frames, and times the raw stamp of frame 1 they are a raw
    // time stamp. A time before the start counts as 0.
    auto toTime = [](double second) {
        return Fix::FromRaw(static_cast<int32_t>(std::max(0.0, second) * framesPerSecond *
                                                 SimulatedMatch::GetTimeStamp(1).Raw()));
    };
    const Skeleton& skeleton = figures->GetSkeleton();
    int end = inMatch.FindEvent(toTime(mTime + after));
    for (int i = inMatch.FindEvent(toTime(mTime - before)); i < end; i++) {
        const SimulationData& event = inMatch.events[i];
        if (event.matchEvent == MatchEvent::Foul || event.matchEvent == MatchEvent::Offside)
            ShowWhistle(event);
        if (event.matchEvent == MatchEvent::SecondHalfEnd && HappensNow(event))
            GetObject().FindAbove<StadiumScene>()->OnFinalWhistle(*Game::instance->matchManager);
        // The whistles above are handled before this search, so they don't depend on the
        // footballer still being in a slot.
        PitchPlayer3D* player = Find(event.footballer);
        if (!player) continue;
        if (GetKickClip(event.matchEvent)) {
            PlayKick(inMatch, i);
        } else if (event.matchEvent == MatchEvent::GoalKeeperSave) {
            PlaySave(inMatch, event, *player);
        } else if (event.matchEvent == MatchEvent::Goal) {
            if (HappensNow(event)) {
                GetObject().FindAbove<StadiumScene>()->TriggerGoalAnimations(event.team == 0);
                RememberGoal(event);
            }
            // The goalkeeper who didn't save it.
            for (PitchPlayer3D& keeper : mPlayers[static_cast<size_t>(1 - event.team)])
                if (const auto* frame = FindFrame(inMatch, static_cast<int>(ToFrame(event.timeStamp))))
                    if (const auto* goalkeeper = frame->GetGoalkeeper(1 - event.team);
                        goalkeeper && goalkeeper->GetHandle() == keeper.GetFootballer())
                        PlaySave(inMatch, event, keeper);
        } else if (event.matchEvent == MatchEvent::Tackle) {
            // How long the tackle lasts is read one frame after the event. Without that frame, or
            // without him in it, the standing tackle is played.
            const auto* frame = FindFrame(inMatch, static_cast<int>(ToFrame(event.timeStamp)) + 1);
            const auto* tackler = frame ? frame->GetFootballer(event.footballer) : nullptr;
            bool isLong = tackler && tackler->aiController.tackle.tackleDuration > Fix(0.6);
            player->Play({.clip = &skeleton.GetClip(isLong ? "tackle_slide" : "tackle_stand"),
                          .start = ToSecond(event.timeStamp) - 0.05});
        } else if (event.matchEvent == MatchEvent::Deflection) {
            const Skeleton::Clip& clip = skeleton.GetClip("control");
            player->Play({.clip = &clip, .start = ToSecond(event.timeStamp) - clip.contact});
        }
    }
}

void HighlightsController3D::RememberGoal(const SimulationData& inGoal) {
    // The event's team is the one that gets the goal. If the footballer belongs to the other, it
    // is an own goal and mScorer is left empty.
    mScorer = inGoal.footballer.team == inGoal.team ? inGoal.footballer : FootballerHandle();
    mGoalTime = ToSecond(inGoal.timeStamp);
}

// A match that was broken off may go on in the midst of a celebration.
void HighlightsController3D::FindLatestGoal(const SimulatedMatch& inMatch) {
    if (mHighlightManager && mHighlightManager->IsPlayingReplay()) return; // of the remembered goal
    // Goes backwards, so the first goal that isn't later than mTime is the latest one; goals that
    // the match already holds but hasn't shown yet are passed over.
    for (int i = inMatch.events.Size() - 1; i >= 0; i--) {
        const SimulationData& event = inMatch.events[i];
        if (event.matchEvent == MatchEvent::Goal && ToSecond(event.timeStamp) <= mTime)
            return RememberGoal(event);
    }
}

void HighlightsController3D::ShowWhistle(const SimulationData& inEvent) {
    if (!HappensNow(inEvent)) return;
    Required<Object>& sign = inEvent.matchEvent == MatchEvent::Foul ? foulIndicator : offsideIndicator;
    // Both go off first, so that a foul soon after an offside doesn't leave two signs standing.
    foulIndicator->SetActive(false);
    offsideIndicator->SetActive(false);
    // Remembered because the footballer runs on while the sign stays: PlaceSign starts from this
    // place in each picture.
    mWhistled = PitchPlayer3D::ToWorld(inEvent.footballerPosition, 2.6f);
    mSign.Stop(); // or the previous sign's routine would hide this one
    mSign = StartRoutine(ShowSign(*sign));
}

bool HighlightsController3D::HappensNow(const SimulationData& inEvent) const {
    double time = ToSecond(inEvent.timeStamp);
    // The start is left out and the end counts, so the spans of successive pictures join without
    // overlap. With pictures at 60.00 and 60.02 s, an event at 60.00 belongs to the first and one
    // at 60.01 to the second. With mPassed at 0 the span is empty.
    return time <= mTime && time > mTime - mPassed;
}

void HighlightsController3D::PlayKick(const SimulatedMatch& inMatch, int inEvent) {
    const SimulationData& event = inMatch.events[inEvent];
    // Only if the ball leaves with this event.
    bool isKick = false, isHeader = false;
    // Events with the same time stamp belong together. Those that follow tell what became of the
    // ball: BallKick that it left, Header that the head sent it. Without a BallKick nothing is
    // played.
    for (int i = inEvent + 1; i < inMatch.events.Size() && inMatch.events[i].timeStamp == event.timeStamp;
         i++) {
        isKick |= inMatch.events[i].matchEvent == MatchEvent::BallKick;
        isHeader |= inMatch.events[i].matchEvent == MatchEvent::Header;
    }
    int frameNumber = static_cast<int>(std::lround(ToFrame(event.timeStamp)));
    const HighlightFrameData* frame = FindFrame(inMatch, frameNumber);
    const HighlightFrameData* before = FindFrame(inMatch, frameNumber - 1);
    if (!isKick || !frame || !before) return;
    const char* name = isHeader ? "header" : GetKickClip(event.matchEvent);
    // Searched from the frame before the kick: once the ball has moved, the spot where it lay no
    // longer matches and the restart would be missed.
    MatchEvent restart = FindRestart(inMatch, frameNumber - 1);
    // From here on a later choice overrides an earlier one: the throw-in beats the penalty, which
    // beats the kick from the hands and the event's own clip.
    if (IsInHands(before->ballController, restart) && !isHeader) name = "kick_out";
    if (frame->ballController.isPenalty) name = "penalty_kick";
    bool isThrown = IsForThrowIn(before->ballController);
    if (isThrown) name = "throw_in";
    using Sound = AudioManager::Sound;
    bool isShot = event.matchEvent == MatchEvent::Shot || event.matchEvent == MatchEvent::ShotOnTarget;
    if (HappensNow(event) && !isHeader && !isThrown)
        AudioManager::Get().Play(frame->ballController.isPenalty ? Sound::PenaltyBallKick
                                 : isShot                        ? Sound::ShotBallKick
                                                                 : Sound::BallKick);
    const Skeleton::Clip& clip = figures->GetSkeleton().GetClip(name);
    FixVec2 way = frame->ballController.GetDirection();
    // A yaw of 0 looks along +z, and the pitch's y runs against the world's z: the direction (0,
    // -1) gives 0, and (1, 0) gives a quarter turn, towards +x.
    float yaw = std::atan2(way.x.ToFloat(), -way.y.ToFloat());
    std::optional<glm::vec3> place;
    // At a restart the ball lies still, so the kicker is put where the clip meets it: a ball at
    // (10, 0, 5), a yaw of 0 and a clip.ball of (0.1, 0.1, 0.5) give (9.9, 0, 4.5). In open play
    // he keeps his own way, and WhereItIsTouched brings the ball to him.
    if (!isThrown && restart != MatchEvent::None)
        place = (BallIn(*before) - glm::angleAxis(yaw, glm::vec3(0, 1, 0)) * clip.ball) * glm::vec3(1, 0, 1);
    // He is there: PlayActions has just found the same footballer before calling.
    Find(event.footballer)
        ->Play(
            {.clip = &clip, .start = ToSecond(event.timeStamp) - clip.contact, .yaw = yaw, .place = place});
}

void HighlightsController3D::PlaySave(const SimulatedMatch& inMatch, const SimulationData& inEvent,
                                      PitchPlayer3D& ioKeeper) {
    constexpr int lead = 14; // frames
    int frameNumber = static_cast<int>(std::lround(ToFrame(inEvent.timeStamp)));
    const HighlightFrameData* frame = FindFrame(inMatch, frameNumber);
    const HighlightFrameData* before = FindFrame(inMatch, frameNumber - lead);
    const FootballerController* keeper = frame ? frame->GetFootballer(ioKeeper.GetFootballer()) : nullptr;
    const FootballerController* earlier = before ? before->GetFootballer(ioKeeper.GetFootballer()) : nullptr;
    if (!keeper || !earlier) return;
    glm::vec3 target = BallIn(*frame), place = PitchPlayer3D::ToWorld(keeper->position);
    // He faces the point where the ball was 14 frames earlier, and his move is measured from where
    // he stood then. Measured from his place at the save itself, the side could come out near
    // zero, as he has already moved.
    glm::vec3 from = PitchPlayer3D::ToWorld(earlier->position), origin = BallIn(*before);
    float yaw = std::atan2(origin.x - place.x, origin.z - place.z);
    glm::vec3 right(std::cos(yaw), 0, -std::sin(yaw));

    // The side to which he has to move for the ball.
    float side = glm::dot(target - from, right);
    constexpr float armsReach = 0.55f, high = 1.1f;
    // A ball 1.4 m to the negative side at a height of 0.5 gives "save_left_low"; one 0.3 m to the
    // side at 1.8 gives "save_punch".
    std::string name = std::abs(side) < armsReach ? (target.y > 1.6f ? "save_punch" : "save_catch")
                                                  : std::string(side < 0 ? "save_left" : "save_right") +
                                                        (target.y > high ? "_high" : "_low");
    const Skeleton::Clip& clip = figures->GetSkeleton().GetClip(name);
    // Where the clip alone would bring his hands. The reach is what is still missing along the
    // ground, cut to 1.8 m: a gap of 3 m is multiplied by 0.6.
    glm::vec3 hands = place + right * clip.ball.x + glm::vec3(std::sin(yaw), 0, std::cos(yaw)) * clip.ball.z;
    glm::vec3 reach = (target - hands) * glm::vec3(1, 0, 1);
    constexpr float farthest = 1.8f;
    if (float length = glm::length(reach); length > farthest) reach *= farthest / length;
    ioKeeper.Play(
        {.clip = &clip, .start = ToSecond(inEvent.timeStamp) - clip.contact, .yaw = yaw, .reach = reach});
}

// The ball

void HighlightsController3D::ShowBall(const HighlightFrameData& inNow, const HighlightFrameData& inNext) {
    constexpr float leap = 4; // metres in a frame: it was placed there
    glm::vec3 from = BallIn(inNow), to = BallIn(inNext);
    // Before a leap the ball waits at the first place until the frame changes, instead of flying
    // across the pitch.
    glm::vec3 place = glm::distance(from, to) > leap ? from : glm::mix(from, to, mShare);
    place.y = LowerIntoSight(place.y) + ballRadius;
    // The touch is applied to the owner's result, so around a kick the foot or the hand has the
    // last word. mBall still holds the last picture's place here, from which WithItsOwner and the
    // rolling below start.
    place = WhereItIsTouched(WithItsOwner(inNow.ballController, place));

    // It rolls by the distance that it covers.
    glm::vec3 way = (place - mBall) * glm::vec3(1, 0, 1);
    ball->SetActive(true);
    Transform& transform = ball->GetTransform();
    // The axis lies flat, across the way, and the angle is the way divided by the radius: 0.38 m
    // turns it by 2 radians. Very short ways are left out, as the division by length would fail at
    // zero, and so are leaps.
    if (float length = glm::length(way); length > 0.001f && length < leap)
        transform.rotation = glm::normalize(
            glm::angleAxis(length / ballRadius, glm::vec3(way.z, 0, -way.x) / length) * transform.rotation);
    mBall = place;
    float radius = ballRadius * (1 + 2 * matchCamera->GetOverview()); // larger when seen from afar
    // An enlarged ball is lifted by what its radius has gained, so it still rests on the grass. At
    // an overview of 1 the radius is three times as large and the lift is 0.38 m.
    transform.position = place + glm::vec3(0, radius - ballRadius, 0);
    transform.scale = glm::vec3(radius);
    ballShadow->GetTransform().position = {place.x, 0.03f, place.z};
}

// The ball's place while somebody has it: in his hands, or at his feet.
glm::vec3 HighlightsController3D::WithItsOwner(const BallController& inBall, glm::vec3 inPlace) {
    bool isForThrowIn = IsForThrowIn(inBall);
    // Grows from 0 to 1 in 0.35 s of match time, so the ball rises into the thrower's hands
    // instead of jumping there. It is reset in any other situation, also when nobody has the ball,
    // and so has to come before the early return.
    mHeld = isForThrowIn ? std::min(1.0f, mHeld + mPassed / 0.35f) : 0;
    PitchPlayer3D* owner = Find(inBall.footballerInPossession);
    if (!owner) return inPlace;
    const Skeleton& skeleton = figures->GetSkeleton();
    if (mIsBallInHands) return owner->FromHim(skeleton.GetPose(skeleton.GetClip("kick_out"), 0).ball);
    if (isForThrowIn)
        return glm::mix(mBall, owner->FromHim(skeleton.GetPose(skeleton.GetClip("throw_in"), 0).ball), mHeld);
    // A ball put down for a restart stays on its spot, even though the match already counts it as
    // the taker's.
    if (mIsBallPlaced) return inPlace;
    // The match has it a step ahead of him: here it is closer to his feet.
    glm::vec3 away = (inPlace - owner->GetPosition()) * glm::vec3(1, 0, 1);
    // A ball 1 m before him is drawn at 0.65 m. From 2 m on it isn't moved, for it isn't at his
    // feet.
    return glm::length(away) < 2 ? inPlace - away * 0.35f : inPlace;
}

// Around the moment of a kick or a catch the ball moves to the foot or the hands.
glm::vec3 HighlightsController3D::WhereItIsTouched(glm::vec3 inPlace) const {
    for (auto& team : mPlayers)
        for (const PitchPlayer3D& player : team)
            for (const PitchPlayer3D::Action& action : player.GetActions()) {
                const Skeleton::Clip& clip = *action.clip;
                if (clip.contact < 0 || clip.name.starts_with("tackle")) continue;
                // Seconds since the contact, negative before it.
                auto way = static_cast<float>(mTime - action.Contact());
                bool isHeld = clip.name == "throw_in" || clip.name == "kick_out";
                float lead = isHeld ? clip.contact : 0.2f;
                // For a kick the pull begins 0.2 s before the contact, is half at 0.14 s, full
                // from 0.08 s, and fades within 0.14 s afterwards. A ball held in the hands
                // follows them from the start of the clip.
                float share = way < 0 ? glm::smoothstep(-lead, -lead * 0.4f, way)
                                      : 1 - glm::smoothstep(0.0f, 0.14f, way);
                if (share <= 0) continue;
                glm::vec3 touch = clip.ball;
                // Until it is let go the ball follows the hands through the clip; afterwards the
                // point of contact serves, from which it flies off.
                if (isHeld && way < 0)
                    touch =
                        figures->GetSkeleton().GetPose(clip, static_cast<float>(mTime - action.start)).ball;
                glm::vec3 at = player.FromHim(touch);
                at.y = std::max(at.y, ballRadius);
                // A ball too far away isn't drawn to him, as when a goalkeeper dives for a shot
                // out of his reach. A held ball is moved whatever the distance.
                if (isHeld || glm::distance(at, inPlace) < 3.5f) inPlace = glm::mix(inPlace, at, share);
            }
    return inPlace;
}

// Plays a sound if the ball has come down hard since the last picture.
void HighlightsController3D::PlayBounce(const SimulatedMatch& inMatch, double inFrame) const {
    constexpr float low = 0.4f, loudFall = 2.5f / framesPerSecond;
    auto height = [&](int at) {
        const HighlightFrameData* frame = FindFrame(inMatch, at);
        return frame ? frame->ballController.height.ToFloat() : 0;
    };
    // Looks at the frames begun since the last picture: from 100.2 to 102.6 these are 101 and 102.
    // A bounce is low, comes after a fall faster than 2.5 a second, and isn't followed by a
    // further fall. The first one ends the search, so a picture has one such sound at most.
    for (int i = static_cast<int>(inFrame - mPassed * framesPerSecond) + 1; i <= static_cast<int>(inFrame);
         i++)
        if (height(i) < low && height(i - 1) - height(i) > loudFall && height(i + 1) >= height(i))
            return AudioManager::Get().Play(AudioManager::Sound::BallBounce);
}

// Signs above the pitch
void HighlightsController3D::ShowName(const HighlightFrameData& inFrame) {
    // At a kick-off the ball belongs to the taker while he is still on his way: he isn't named yet.
    constexpr float reach = 4; // metres
    FootballerHandle owner = inFrame.ballController.footballerInPossession;
    if (const PitchPlayer3D* player = Find(owner);
        player && glm::distance(player->GetPosition(), mBall) > reach)
        owner = {};
    owner = mNameOnBall.Find(inFrame, owner);
    // A substitution goes before the ball: while it is shown, the plate names that footballer.
    if (mChanged) owner = mChanged;
    const PitchPlayer3D* player = Find(owner);
    // A name alone at the picture's edge would tell nothing, and at a penalty it would hide the goalkeeper.
    bool isSeen = player && player->IsVisible() && !IsPenalty(inFrame) &&
                  IsInPicture(player->GetPlace() + glm::vec3(0, 0.4f, 0));
    namePlate->SetActive(isSeen);
    if (!isSeen) return;
    float overHead = 2.3f + 2 * matchCamera->GetOverview(); // metres
    FaceCamera(*namePlate, player->GetPlace() + glm::vec3(0, overHead, 0));
    // The plate is moved in each picture, but its contents are renewed only when the name changes.
    // While it is hidden, mNamed stays, so the same footballer's name is still right when it
    // returns.
    if (std::exchange(mNamed, owner) == owner) return;
    const Team& team = Game::instance->matchManager->GetTeamByID(owner.team);
    auto footballer = team.GetFootballer(owner.id);
    if (!footballer) return;
    Colour colour = team.GetTeamColor(false);
    for (auto& image : teamColor)
        image->SetColour(colour);
    for (auto& label : nameLabel) {
        label->SetText(footballer->GetLastName());
        label->SetColour(UIColors::GetLightOrDarkColor(colour));
    }
    bool isPhotoShown = !NameGenerator::IsUsed() && (mChanged || CurrentMatch::IsLongOnBall(inFrame));
    photoContainer->SetActive(isPhotoShown);
    if (isPhotoShown)
        footballer->LoadPortrait([picture = portrait](const Sprite& inPicture) {
            // The callback keeps its own references and tests them, as the plate may be gone by
            // the time the portrait is there.
            if (picture) picture->SetPicture(inPicture);
        });
}

bool HighlightsController3D::IsInPicture(glm::vec3 inPlace) const {
    const Camera& camera = *matchCamera->camera;
    glm::vec4 place = camera.ProjectionMatrix() * camera.ViewMatrix() * glm::vec4(inPlace, 1);
    // Compares before the division by w. For a place behind the camera w is negative, so the test
    // fails there, whereas after a division such a place could seem to be in the picture.
    return std::max(std::abs(place.x), std::abs(place.y)) < place.w;
}

// Pixels from the middle of the view to the upper edge of its picture
float HighlightsController3D::GetTop() const {
    // With a view 1000 pixels high and a shift of 0.1 this is 500 * 0.8 = 400.
    return matchCamera->GetShape().y / 2 * (1 - 2 * matchCamera->camera->lensShift.y);
}

// Where the foul or offside was, but a name there stays readable: the taker of the free kick soon arrives.
void HighlightsController3D::PlaceSign(Object& ioSign) const {
    FaceCamera(ioSign, mWhistled);
    if (!namePlate->IsActive()) return;
    constexpr glm::vec2 soft(60, 30); // units of the layout
    const glm::vec2 room(160, photoContainer->IsActive() ? 90 : 66);
    const Transform& camera = matchCamera->camera->GetObject().GetTransform();
    Transform& sign = ioSign.GetTransform();
    // Turned into the camera's axes and divided by the plate's own scale, an offset is in units of
    // the layout, so plates at different distances can be compared. FaceCamera must have set the
    // sign's rotation and scale before.
    auto onScreen = [&](const Transform& plate) {
        return glm::vec2(glm::inverse(sign.rotation) * (plate.position - camera.WorldPosition())) /
               plate.scale.x;
    };
    glm::vec2 way = onScreen(sign) - onScreen(namePlate->GetTransform());
    // Is 1 where the two would overlap and fades over the soft margin: sideways from 100 to 160
    // units, downwards over 30 units once the sign is far enough below. So the sign glides away
    // instead of jumping.
    float nearness = (1 - glm::smoothstep(room.x - soft.x, room.x, std::abs(way.x))) *
                     glm::smoothstep(-room.y - soft.y, -room.y, way.y);
    // Lifts the sign until it is room.y above the name: 10 units above it, with no photo and a
    // nearness of 1, it rises by 56 to 66.
    float lift = std::max(0.0f, room.y - way.y) * nearness;
    // If there is no room for it above the name, it goes beside it, towards the middle.
    constexpr float halfSign = 38;
    float top = GetTop() / Canvas::PixelsPerUnit() - halfSign - onScreen(sign).y;
    float aside = glm::smoothstep(0.0f, soft.y, lift - top) * nearness;
    float side = onScreen(namePlate->GetTransform()).x > 0 ? -1.0f : 1.0f;
    // With aside at 1 the sign ends 160 units beside the name, wherever it was before. The lift
    // stops at the upper edge, and the scale turns layout units back into metres.
    glm::vec3 move(aside * (room.x * side - way.x), std::min(lift, top), 0);
    sign.position += sign.rotation * move * sign.scale.x;
}

// A plate keeps its size on the screen, and is fully visible as long as the footballer below it can be seen.
void HighlightsController3D::FaceCamera(Object& ioPlate, glm::vec3 inPlace) const {
    const Transform& camera = matchCamera->camera->GetObject().GetTransform();
    Transform& plate = ioPlate.GetTransform();
    plate.rotation = camera.WorldRotation();
    glm::vec3 seen = glm::inverse(plate.rotation) * (inPlace - camera.WorldPosition());
    constexpr float halfPlate = 125;
    float pixel = matchCamera->GetUnitAt(seen.z), edge = matchCamera->GetShape().x / 2 * pixel;
    float farthest = std::max(0.0f, edge - halfPlate * Canvas::PixelsPerUnit() * pixel);
    // Within reach of the edge the plate is held inside the picture; farther out it is left alone
    // and goes out of sight with its footballer. With 500 pixels to the edge and a half plate of
    // 250, one at 400 gets his plate at 250, and one at 800 keeps it at 800.
    if (std::abs(seen.x) < edge + halfPlate * pixel) seen.x = glm::clamp(seen.x, -farthest, farthest);
    constexpr float plateHeight = 60;
    seen.y = std::min(seen.y, (GetTop() - plateHeight * Canvas::PixelsPerUnit()) * pixel);
    plate.position = camera.WorldPosition() + plate.rotation * seen;
    // Scaled by its distance from the camera, so that it looks equally large near and far.
    plate.scale = glm::vec3(matchCamera->GetUnitAt(glm::length(seen)) * Canvas::PixelsPerUnit());
}

void HighlightsController3D::ShowTactics(const HighlightFrameData& inFrame) {
    const MatchManager& match = *Game::instance->matchManager;
    const Team& team = match.GetPlayerTeam();
    tactics->Show(*inFrame.teamData[match.GetTeamID(team)]);
    tactics->UpdateMentalityArrowDirection(!team.IsInvertedPitchPosition(&inFrame));
    tactics->SetMentalityActive(matchCamera->IsInPlay());

    // The banner hangs before the camera, in the upper left corner of its picture.
    constexpr float away = 6; // metres
    float pixel = matchCamera->GetUnitAt(away);
    // The lens shift moves the middle of the picture, so the corner moves against it by twice the
    // shift, as in GetTop.
    glm::vec2 corner = glm::vec2(-1, 1) - 2.0f * matchCamera->camera->lensShift;
    Transform& banner = playstyleBanner->GetTransform();
    banner.position = glm::vec3(matchCamera->GetShape() / 2.0f * pixel * corner, away);
    // Out of play a scale of 0 makes the banner vanish without switching the object off.
    banner.scale = glm::vec3(matchCamera->IsInPlay() ? pixel * Canvas::PixelsPerUnit() : 0);
}

void HighlightsController3D::ShowMarks(const HighlightFrameData& inFrame) {
    // The marks are built anew for each picture. Clearing them before the test also removes them
    // once play is interrupted.
    marks->Clear();
    if (!matchCamera->IsInPlay()) return;
    int own = Game::instance->matchManager->GetTeamID(Game::instance->matchManager->GetPlayerTeam());
    for (int team : {0, 1}) {
        const Team& club = Game::instance->matchManager->GetTeamByID(team);
        auto& players = mPlayers[static_cast<size_t>(team)];
        for (size_t i = 0; i < players.size(); i++) {
            const PitchPlayer3D& player = players[i];
            if (!player.IsVisible()) continue;
            // The slot in mPlayers is the slot in the frame, because ShowTeam has filled both from
            // the same index.
            bool isKeeper = inFrame.footballers[static_cast<size_t>(team)][i].IsGoalKeeper();
            marks->Add({.place = player.GetPlace(),
                        .yaw = player.GetYaw(),
                        .isOwn = team == own,
                        .hasBall = player.GetFootballer() == inFrame.ballController.footballerInPossession,
                        .shirt = isKeeper ? club.GetGKTeamColor() : club.GetTeamColor(false),
                        .overview = matchCamera->GetOverview()});
        }
    }
    marks->AddBall(mBall, matchCamera->GetOverview());
}

Routine HighlightsController3D::ShowSign(Ref<Object> inSign) {
    constexpr float seconds = 2.6f;
    inSign->SetActive(true);
    co_await Seconds(seconds);
    // The sign may have been destroyed during the wait, so the reference is tested again.
    if (inSign) inSign->SetActive(false);
}
