#pragma once

#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

#include <array>
#include <memory>

class HighlightFrameData;
class MatchHighlightSaveData;
class Team;

// The match that the user plays or watches.
class MatchManager : public Referable {
public:
    CLASS_ENUM(MatchState, None, FirstHalf, HalfTime, HalfTimeOver, SecondHalfReveal, SecondHalf, Penalties,
               MatchFinished)

    bool IsActive() const { return matchState != MatchState::None; }
    // The team's place in the match; -1 if it doesn't play.
    int GetTeamID(const Team& inTeam) const;

    MatchState matchState = MatchState::None;
    std::array<std::shared_ptr<Team>, 2> teams;             // the home team first
    std::shared_ptr<const HighlightFrameData> currentFrame; // at the shown time; null before the first
    std::shared_ptr<MatchHighlightSaveData> saveData;
};
