#pragma once
// Plays a match between two users again from what both games have sent, if they don't agree how it ended or
// one of them is gone.

#include "net/messages/MatchMessages.h"

#include <array>

struct RefereedMatch {
    std::array<std::string, 2> playfabIDs; // home first
    std::array<std::shared_ptr<const NetworkSaveData>, 2> clubs;
    int32_t seed = 0;
    int32_t rules = 0;                // of MatchInputs
    std::vector<OrderPayload> orders; // in the order in which both games have them
    bool requiresPenalties = false;   // it can't end in a draw
};

namespace MatchReferee {

// About half a second's work. Any thread may call it: one match is played after the other.
TrimmedMatchHistory PlayAgain(const RefereedMatch& inMatch);

}
