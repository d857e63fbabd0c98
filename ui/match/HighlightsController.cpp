/*
 * Draws a match from the frames of a MatchHighlightManager: markers for both teams, the ball,
 * signs for fouls and offsides, and the name of one footballer. OnNewFrame keeps the frame in
 * mFrame and hands it to Draw. Step sets the camera and the fade for each picture, and draws the
 * kept frame again for a moment when no new one comes. LateStep then turns and shifts what has
 * been placed, so it belongs after Step. SetupManager has to come before frames can arrive, and
 * OnExit lets go of the manager again.
 */
#include "ui/match/HighlightsController.h"

#include "career/Game.h"
#include "club/Footballer.h"
#include "club/NameGenerator.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "stadium/world/MatchPitchScene.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchEventPing.h"
#include "ui/match/PitchBall.h"
#include "ui/match/PitchFoul.h"
#include "ui/match/PitchPlayer.h"
#include "ui/match/PitchPlayer3DController.h"
#include "ui/match/PitchTactics.h"

#include <algorithm>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(HighlightsController)

namespace {

// Here the fade is complete: SetMaterialProperties stops at this value, and Step no longer
// refreshes the mesh for its sake.
constexpr float fadeSliderMaxAmount = 1.1f;

glm::vec2 ToFloat(FixVec2 inPoint) { return {inPoint.x.ToFloat(), inPoint.y.ToFloat()}; }

// The match gives the ball to the taker of a kick-off or a free kick while he is still on his way to it.
bool HasBall(const BallController& inBall, const FootballerController& inFootballer) {
    constexpr Fix reach = 0.05; // pitch widths
    return inBall.IsInPossession(inFootballer) &&
           FixVec2::PitchDistance(inBall.position, inFootballer.position) < reach;
}

// Radians from north, clockwise.
float YawOf(glm::vec3 inDirection) { return std::atan2(inDirection.x, inDirection.z); }

}

void HighlightsController::Created() { nameContainer->GetObject().SetActive(false); }

// The manager is remembered even if the other view is in use, so that OnEnter(false) can begin to
// listen later. The old listener ends first; otherwise a second call would leave this tied to the
// former manager.
void HighlightsController::SetupManager(MatchHighlightManager& inManager, bool inIsOtherUsed) {
    mHighlightManager = inManager;
    mOnNewFrame.End();
    if (inIsOtherUsed) return;
    mOnNewFrame = inManager.OnNewHighlightFrame.Listen(
        [this](const FramePtr& inFrame, bool inIsLastCall) { OnNewFrame(inFrame, inIsLastCall); });
}

// Switches between this view and the other one. Turning it off keeps mHighlightManager, while
// after OnExit SetupManager is needed again.
void HighlightsController::OnEnter(bool inIsOtherUsed) {
    GetObject().SetActive(!inIsOtherUsed);
    player3DController->SetEnabled(!inIsOtherUsed);
    if (inIsOtherUsed) return mOnNewFrame.End();
    if (mHighlightManager) SetupManager(*mHighlightManager, false);
    SetMaterialProperties();
    tactics->OnEnter();
    for (auto* markers : {&teamAPlayers, &teamBPlayers})
        for (auto& marker : *markers)
            marker->ForgetPosition();
    ball->ForgetPosition();
    // Makes ShowWhistles begin at the time of the next frame, so that earlier fouls do not pop up
    // on entering.
    mNextEvent = -1;
    // The colours are kept by the address of the team, so they must not outlive the match they
    // were read for.
    mCache.clear();
}

void HighlightsController::OnExit() {
    mOnNewFrame.End();
    mHighlightManager = nullptr;
    mFrame = {};
}

// Without a kept frame GlideOn draws nothing, so the ball stays hidden until OnNewFrame brings the
// next one.
void HighlightsController::Hide() {
    mFrame = {};
    player3DController->HidePitchPlayers();
    ball->GetObject().SetActive(false);
}

// Frames

void HighlightsController::OnNewFrame(const FramePtr& inFrame, bool inIsLastCall) {
    // An empty frame changes nothing: the last one stays on view, and GlideOn's time runs on.
    if (!inFrame) return;
    mFrame = inFrame;
    mStillSeconds = 0;
    try {
        Draw(*inFrame, inIsLastCall);
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent(exception);
    }
}

// Ball and whistles are handled at every call, but the teams and the name only at the last one, as
// just the final positions are seen.
void HighlightsController::Draw(const HighlightFrameData& inFrame, bool inIsLastCall) {
    player3DController->SetEnabled(is3DMode);
    ball->GetObject().SetActive(true);
    ball->Setup(is3DMode, ToFloat(inFrame.ballController.position));
    ball->SetupBallHeight(-inFrame.ballController.height.ToFloat());
    ShowWhistles(inFrame);
    if (!inIsLastCall) return;

    // DrawTeam sets this again if a footballer has the ball within reach. ShowName, called after
    // both teams, relies on it.
    mPlayerOnBall = nullptr;
    for (int team : {0, 1})
        DrawTeam(inFrame, team);
    ShowName(inFrame);
    if (is3DMode) player3DController->UpdateMesh();
}

// Includes those of frames that were skipped since the last one.
void HighlightsController::ShowWhistles(const HighlightFrameData& inFrame) {
    const SimulatedMatch& match = Game::instance->matchManager->GetSimulationManager().GetMatch();
    int end = match.FindEvent(inFrame.timeStamp);
    constexpr Fix leap = 1; // minutes; after more the user has moved along a replay's time line
    // Stores the new time and yields the step from the old one. From 30.0 to 30.02 the events in
    // between are shown; from 30 to 55 the step of 25 exceeds the leap, and they are passed over.
    // After a small step back, end is not above mNextEvent, so the loop waits until the clock has
    // caught up.
    Fix passed = inFrame.timeStamp - std::exchange(mTime, inFrame.timeStamp);
    if (mNextEvent < 0 || FixMath::Abs(passed) > leap) mNextEvent = end;
    // Each is shown once, even if the clock is set back.
    for (; mNextEvent < end; mNextEvent++) {
        const SimulationData& event = match.events[mNextEvent];
        if (event.matchEvent == MatchEvent::Foul && foulIndicator)
            foulIndicator->Setup(is3DMode, ToFloat(event.footballerPosition));
        if (event.matchEvent == MatchEvent::Offside && offsideIndicator)
            offsideIndicator->Setup(is3DMode, ToFloat(event.footballerPosition));
    }
}

void HighlightsController::DrawTeam(const HighlightFrameData& inFrame, int inTeam) {
    Team& team = Game::instance->matchManager->GetTeamByID(inTeam);
    if (team.isPlayerTeam) {
        tactics->Show(*inFrame.teamData[inTeam]);
        // The arrow turns round with the change of ends: for the home team this is true before the
        // change and false after it, for the away team the reverse.
        tactics->UpdateMentalityArrowDirection(team.IsHomeTeam() != IsHalfTime(nullptr));
    }
    auto& markers = inTeam == 0 ? teamAPlayers : teamBPlayers;
    for (size_t i = 0; i < markers.size(); i++) {
        const FootballerController& footballer = inFrame.footballers[inTeam].at(i);
        PitchPlayer& marker = *markers[i];
        bool hasPossession = HasBall(inFrame.ballController, footballer);
        // Set up in 3D as well, although the flat marker is then switched off: ShowName takes the
        // footballer's ID, visibility and position from it.
        marker.Setup(is3DMode, footballer, team, hasPossession);
        marker.GetObject().SetActive(!is3DMode && marker.IsVisible());
        if (hasPossession) mPlayerOnBall = marker;
    }
}

void HighlightsController::ShowName(const HighlightFrameData& inFrame) {
    // An empty handle is passed while the taker is still on his way to the ball, though the frame
    // already names him as its owner.
    FootballerHandle named = mNameOnBall.Find(
        inFrame, mPlayerOnBall ? inFrame.ballController.footballerInPossession : FootballerHandle());
    mNamedPlayer = nullptr;
    // A ping that tells what he has just done takes the place of his name.
    auto footballer = CurrentMatch::FindFootballer(named);
    if (footballer && !GetPitchScene().eventPings->IsNaming(*footballer))
        for (auto& marker : named.team == 0 ? teamAPlayers : teamBPlayers)
            if (marker->GetFootballerID() == named.id && marker->IsVisible()) mNamedPlayer = marker;
    nameContainer->GetObject().SetActive(static_cast<bool>(mNamedPlayer));
    if (!mNamedPlayer) return;
    // The place is set at every call, as the footballer moves; text, colours and photo only when
    // another one is named.
    nameContainer->SetAnchors(mNamedPlayer->GetNormalizedPosition());
    if (std::exchange(mCurrentUIFootballer, named.id) == named.id) return;
    const Colour& colour = GetTeamColor(Game::instance->matchManager->GetTeamByID(named.team));
    for (auto& image : teamColor)
        image->SetColour(colour);
    for (auto& label : nameLabel) {
        // The footballer exists here, since mNamedPlayer is set only after he has been found.
        label->SetText(footballer->GetLastName());
        label->SetColour(UIColors::GetLightOrDarkColor(colour));
    }
    bool isPhotoShown = photoContainer && !NameGenerator::IsUsed() && CurrentMatch::IsLongOnBall(inFrame);
    GameUtility::SetActive(photoContainer, isPhotoShown);
    // The callback holds its own list of pictures instead of this controller, so it can run later,
    // and it skips those that are gone.
    if (isPhotoShown)
        footballer->LoadPortrait([pictures = portrait](const Sprite& inPicture) {
            for (auto& picture : pictures)
                if (picture) picture->SetPicture(inPicture);
        });
}

// Each picture

void HighlightsController::Step() {
    if (!mHighlightManager) return;
    // Acts only when the state changes, so a camera chosen elsewhere in the meantime is not
    // overridden at every picture.
    if (State state = mHighlightManager->GetState(); std::exchange(mState, state) != state) {
        using Camera = MatchPitchScene::CameraType;
        switch (state) {
        case State::HighlightPenalty:
        case State::PlayingPenalty:
            GetPitchScene().SetCamera(Camera::PenaltyCamera);
            break;
        case State::PlayingReplay:
            GetPitchScene().SetCamera(Camera::ReplayCamera);
            break;
        case State::None:
            GetPitchScene().SetCamera(Camera::MatchCamera);
            break;
        // These keep the camera they find: after a replay, its camera stays through the outro
        // until the state is None.
        case State::PlayingHighlight:
        case State::ReplayIntro:
        case State::ReplayOutro:
            break;
        }
    }
    // Read before the fade moves on, so that the picture in which it reaches its end still
    // refreshes the mesh.
    bool isComing = mFadeLineSliderAmount < fadeSliderMaxAmount;
    SetMaterialProperties();
    // No frames come while the match stands still.
    if (isComing && player3DController->IsEnabled()) player3DController->UpdateMesh();
    GlideOn();
}

// When the match is held, as for the kick-off or a goal, markers that are still on their way get there.
void HighlightsController::GlideOn() {
    constexpr float longestWay = 1.5f; // seconds
    // Takes the value before this picture's time is added. The first Step after a frame thus gets
    // 0 and does not draw it twice; the next ones draw it again until 1.5 seconds have passed.
    // ShowWhistles adds nothing then, as the time stamp is the same.
    float seconds = std::exchange(mStillSeconds, mStillSeconds + Clock::UnscaledFrameSeconds());
    if (mFrame && seconds > 0 && seconds < longestWay) Draw(*mFrame, true);
}

void HighlightsController::SetVisible() {
    mFadeLineSliderAmount = fadeSliderMaxAmount;
    SetMaterialProperties();
}

// Moves the fade on by one picture and hands it to pitch, markers and ball, so that all show the
// same stage. At a speed of 2 and 0.02 seconds a picture it grows by 0.04.
void HighlightsController::SetMaterialProperties() {
    mFadeLineSliderAmount =
        std::min(fadeSliderMaxAmount, mFadeLineSliderAmount + fadeLineSliderSpeed * Clock::FrameSeconds());
    GetPitchScene().pitch->fadeLine = mFadeLineSliderAmount;
    UpdateVisibility();
}

void HighlightsController::UpdateVisibility() {
    for (auto* markers : {&teamAPlayers, &teamBPlayers})
        for (auto& marker : *markers)
            if (marker) marker->UpdateVisibility(mFadeLineSliderAmount);
    ball->UpdateVisibility(mFadeLineSliderAmount);
}

void HighlightsController::LateStep() {
    // Depends on the active camera, which Step may just have changed.
    float upright = GetUpright();
    bool isPenalty = mState == State::HighlightPenalty || mState == State::PlayingPenalty;
    nameContainer->SetAngle(upright);
    nameContainer->SetScale(glm::vec2(isPenalty ? 0.75f : 1));
    for (auto& marker : {foulIndicator, offsideIndicator})
        if (marker && marker->billBoardContainer) marker->billBoardContainer->SetAngle(upright);
    for (auto* markers : {&teamAPlayers, &teamBPlayers})
        for (auto& marker : *markers)
            marker->SmoothUpdate(upright);
    // This and the next call read the rotation and position of markers, so they come after
    // SmoothUpdate.
    KeepBallBesidePlayer();
    KeepNameInSight(upright);
}

// At the upper edge the name hangs below his disc, and behind the goals it moves towards the pitch.
void HighlightsController::KeepNameInSight(float inUpright) {
    constexpr float room = 70, below = 148, behindGoal = 34;
    if (!mNamedPlayer) return;
    float angle = glm::radians(inUpright);
    // The directions up and right on the screen, expressed on the markers' plane: (0, 1) and (1,
    // 0) at 0 degrees, (-1, 0) and (0, 1) at 90.
    glm::vec2 up(-std::sin(angle), std::cos(angle)), right(up.y, -up.x);
    glm::vec2 pitch = GetPitchScene().markers->Size();
    glm::vec2 place = (mNamedPlayer->GetNormalizedPosition() - 0.5f) * pitch;
    // The first product is the height of his place above the centre, the second half the pitch's
    // extent in that direction. With a half of 300, the name changes sides above 230.
    bool isAtEdge = glm::dot(place, up) > glm::dot(pitch / 2.0f, glm::abs(up)) - room;
    float plate = teamColor.empty() ? 0 : Rectangle::Of(teamColor.front()->GetObject()).Width();
    float across = glm::dot(place, right);
    // How far the middle of the name may be from the centre. With half a pitch of 500 and a plate
    // of 200 it is 434, so a footballer at 480 has his name moved back by 46. It must not be
    // negative, or the clamp below has no valid range.
    float most = glm::dot(pitch / 2.0f, glm::abs(right)) + behindGoal - plate / 2;
    nameContainer->SetShift((isAtEdge ? -up * below : glm::vec2(0)) +
                            right * (std::clamp(across, -most, most) - across));
}

void HighlightsController::KeepBallBesidePlayer() {
    constexpr float away = 36; // from the middle of his disc to its rim
    glm::vec2 shift(0);
    if (mPlayerOnBall) {
        // A rotation of 0 puts the ball at (0, 36), one of 90 degrees at (-36, 0). If nobody has
        // the ball, the shift stays zero.
        float angle = glm::radians(mPlayerOnBall->GetRotation());
        shift = glm::vec2(-std::sin(angle), std::cos(angle)) * away;
    }
    ball->SetBeside(shift);
}

// True from the interval on and also during the second half, despite the name. Without a frame it
// takes the current one of the match; without that, too, it is false.
bool HighlightsController::IsHalfTime(const HighlightFrameData* inFrame) {
    // Keeps the current frame alive while inFrame points to it.
    FramePtr shown;
    if (Game::IsActive() && Game::instance->matchManager->IsActive()) {
        const MatchManager& match = *Game::instance->matchManager;
        MatchManager::MatchState state = match.GetMatchState();
        if (state >= MatchManager::MatchState::HalfTime && state <= MatchManager::MatchState::SecondHalf)
            return true;
        if (!inFrame) shown = match.GetCurrentFrame();
        if (shown) inFrame = &*shown;
    }
    if (!inFrame) return false;
    auto& halves = inFrame->halfTimeStamps;
    // Tells the halves apart by the middle between their ends: with 45 and 90 it is true from 67.5
    // on.
    return inFrame->timeStamp >= halves.firstHalfEnd + (halves.secondHalfEnd - halves.firstHalfEnd) / 2;
}

// The reference leads into mCache and is valid only until OnEnter clears it.
const Colour& HighlightsController::GetTeamColor(const Team& inTeam) {
    auto [found, isNew] = mCache.try_emplace(&inTeam);
    if (isNew) found->second = inTeam.GetTeamColor(false);
    return found->second;
}

// Places in the world

MatchPitchScene& HighlightsController::GetPitchScene() const {
    // Needs a MatchPitchScene above this component in the scene.
    return *GetObject().FindAbove<MatchPitchScene>();
}

glm::vec3 HighlightsController::GetWorldPosition(const PitchObject& inMarker) const {
    const Rectangle& markers = *GetPitchScene().markers;
    return Transform::WorldMatrix(markers.GetObject()) *
           glm::vec4(Rectangle::Of(inMarker.GetObject()).Position(), 0, 1);
}

float HighlightsController::GetWorldYaw(const PitchPlayer& inPlayer) const {
    float angle = glm::radians(inPlayer.GetRotation());
    // The last 0 marks a direction, so the plane's own place does not count, unlike in
    // GetWorldPosition, where it is 1.
    return YawOf(Transform::WorldMatrix(GetPitchScene().markers->GetObject()) *
                 glm::vec4(-std::sin(angle), std::cos(angle), 0, 0));
}

float HighlightsController::GetCameraYaw() const {
    const Transform& camera = GetPitchScene().activeCamera->GetObject().GetTransform();
    glm::vec3 forward = camera.Forward();
    // Seen from straight above, forward has almost no horizontal part and its yaw would be
    // arbitrary. The camera's up then tells where the top of the picture points.
    bool looksDown = glm::length(glm::vec2(forward.x, forward.z)) < 0.01f;
    return YawOf(looksDown ? camera.Up() : forward);
}

// The angle at which texts on the markers' plane are upright.
float HighlightsController::GetUpright() const {
    glm::vec3 up = Transform::WorldMatrix(GetPitchScene().markers->GetObject()) * glm::vec4(0, 1, 0, 0);
    // In degrees, and not brought into a range: yaws of 170 and -170 give 340, which turns a text
    // just as -20 does.
    return glm::degrees(YawOf(up) - GetCameraYaw());
}
