/*
 * Answers the questions of the match widgets by going through Game::instance to its match manager
 * and the simulated match behind it, so Get() and whatever builds on it need a career to exist.
 * The free functions keep nothing between calls. NameOnBall does remember whom it showed and in
 * which frame, so the same object has to be asked frame after frame.
 */
#include "ui/match/CurrentMatch.h"

#include "career/Game.h"
#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Clock.h"
#include "ui/match/UIMatchMenuWidget.h"

namespace CurrentMatch {

bool IsActive() { return Game::IsActive() && Get().IsActive(); }

MatchManager& Get() { return *Game::instance->matchManager; }

const SimulatedMatch& GetSimulated() { return Get().GetSimulationManager().GetMatch(); }

float GetMinuteForUI(float inTime) { return GetSimulated().GetTimeForUI(Fix::FromFloat(inTime)).ToFloat(); }

// The half-time whistle sets the clock back to 45 minutes, but itself belongs to the stoppage time before.
float GetMinuteForUI(const SimulationData& inEvent) {
    constexpr Fix moment = 0.01;
    Fix time = inEvent.timeStamp - (inEvent.matchEvent == MatchEvent::FirstHalfEnd ? moment : 0);
    return GetSimulated().GetTimeForUI(time).ToFloat();
}

Team* FindTeam(int inTeam) {
    return inTeam == 0 || inTeam == 1 ? Get().GetTeams()[static_cast<size_t>(inTeam)].get() : nullptr;
}

std::shared_ptr<Footballer> FindFootballer(FootballerHandle inFootballer) {
    const Team* team = inFootballer ? FindTeam(inFootballer.team) : nullptr;
    return team && team->squadManager.HasFootballer(inFootballer.id) ? team->GetFootballer(inFootballer.id)
                                                                     : nullptr;
}

bool IsLongOnBall(const HighlightFrameData& inFrame) {
    const MatchManager& match = Get();
    // The pace of the match clock against real time sets the threshold, so a faster match needs
    // more simulated frames of possession: at a ratio of 1, more than 5 in a replay and more than
    // 23 otherwise.
    float speed = match.gameTimer.GetDeltaTime() / Clock::FrameSeconds();
    bool isReplay = match.matchHighlightManager.GetState() == MatchHighlightManager::State::PlayingReplay;
    long frames = std::lrint((isReplay ? 2 : 20) * speed + 3);
    return GetSimulated().CountFramesInPossession(inFrame, inFrame.ballController.footballerInPossession) >
           frames;
}

FootballerHandle NameOnBall::Find(const HighlightFrameData& inFrame, FootballerHandle inOwner) {
    constexpr float secondsToRead = 0.7f;
    float passed = Clock::FrameSeconds();
    if (passed <= 0) return mShown;
    // Turns 0.7 real seconds into a number of match frames at the present pace. The return above
    // keeps a picture of no length from dividing by zero.
    float minutes = secondsToRead * Get().gameTimer.GetDeltaTime() / passed;
    auto count = static_cast<int>(minutes / SimulatedMatch::GetTimeStamp(1).ToFloat());
    // Looks ahead in the simulated frames: moments without an owner are allowed, but another owner
    // or a frame without data means no.
    auto isReadable = [&] {
        const auto& frames = GetSimulated().frames;
        for (int i = inFrame.frameCount; i < inFrame.frameCount + count; i++) {
            if (i >= frames.Size() || !frames[i].data) return false;
            FootballerHandle next = frames[i].data->ballController.footballerInPossession;
            if (next && next != inOwner) return false;
        }
        return true;
    };
    // The distance counts both ways, so a jump back in time ends an old name, too.
    bool isOver = std::abs(inFrame.frameCount - mLastFrame) > count;
    if (inOwner && (inOwner == mShown || isReadable())) {
        mShown = inOwner;
        mLastFrame = inFrame.frameCount;
    } else if (inOwner || isOver) {
        mShown = {};
    }
    return mShown;
}

bool IsChatShown(const ChatMessage& inMessage) {
    const Team* team = FindTeam(inMessage.teamID);
    return team && (team->isPlayerTeam || !UIMatchMenuWidget::opponentMuted);
}

}
