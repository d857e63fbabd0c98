#pragma once
// What two games compare to know that they have played the same match, to the bit.

#include <cstdint>
#include <vector>

class SimulatedMatch;

namespace FrameHashes {

constexpr int frameDistance = 300;

// The hashes of every 300th frame up to the final whistle, and of the frame at the whistle. That is enough,
// as each frame depends on all before it.
std::vector<int32_t> Get(const SimulatedMatch& inMatch);

// The first of these frames that differs; `none` if all are the same.
int FindDifference(const std::vector<int32_t>& inFirst, const std::vector<int32_t>& inSecond);
constexpr int none = -1;

}
