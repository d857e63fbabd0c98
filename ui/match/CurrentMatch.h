#pragma once
// What the widgets of the match screen need to know about the running match.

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
const SimulatedMatch& GetSimulated(); // valid until the next frame

// The minute that the match clock showed at a time of the match; works after the final whistle, too.
float GetMinuteForUI(float inTime);
float GetMinuteForUI(const SimulationData& inEvent); // when it happened

// Null if there is no such team, or no such footballer in it.
Team* FindTeam(int inTeam);
std::shared_ptr<Footballer> FindFootballer(FootballerHandle inFootballer);

// Whether the footballer on the ball has had it long enough for his photo to be shown.
bool IsLongOnBall(const HighlightFrameData& inFrame);

// Whose name is shown at the ball. A footballer who loses it before his name could be read isn't named; while
// nobody has the ball, the last name stays for a moment.
class NameOnBall {
public:
    FootballerHandle Find(const HighlightFrameData& inFrame, FootballerHandle inOwner);

private:
    FootballerHandle mShown;
    int mLastFrame = 0; // in which the shown footballer had the ball
};

// Whether a chat message is shown: it has to come from one of the two managers, and not from an opponent whom
// the user has muted.
bool IsChatShown(const ChatMessage& inMessage);

}
