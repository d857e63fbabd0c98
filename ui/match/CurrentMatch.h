#pragma once
// What the widgets of the match screen ask of the match that is being played.

#include "match/base/FootballerHandle.h"

#include <memory>

class Footballer;
class MatchManager;
class SimulatedMatch;
class Team;
struct ChatMessage;
struct HighlightFrameData;
struct SimulationData;

namespace CurrentMatch {

bool IsActive(); // there is a career, and its match has begun
MatchManager& Get();
const SimulatedMatch& GetSimulated(); // as it is now: the next frame has another one

// What the match clock showed at a time of the match, also after the final whistle.
float GetMinuteForUI(float inTime);
float GetMinuteForUI(const SimulationData& inEvent); // at which it happened

// Null for no team, and for somebody whom the club doesn't have.
Team* FindTeam(int inTeam);
std::shared_ptr<Footballer> FindFootballer(FootballerHandle inFootballer);

// Whether somebody has the ball for long enough that his photo is seen.
bool IsLongOnBall(const HighlightFrameData& inFrame);

// Whose name stands by the ball: his who has it, and for a moment had it, if nobody else gets it before that
// can be read.
class NameOnBall {
public:
    FootballerHandle Find(const HighlightFrameData& inFrame, FootballerHandle inOwner);

private:
    FootballerHandle mShown;
    int mLastFrame = 0; // with the ball
};

// Whether the screen shows what a manager says: one of the two, and not an opponent whom the user has muted.
bool IsChatShown(const ChatMessage& inMessage);

}
