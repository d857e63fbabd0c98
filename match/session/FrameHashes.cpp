/*
 * Samples the frames of a simulated match and reduces each to a 32-bit FNV-1a hash of its raw
 * state. FindDifference turns the first unequal place in two such lists back into a frame number,
 * so both lists must have been made with the same frameDistance.
 */
#include "match/session/FrameHashes.h"

#include "match/engine/HighlightFrameData.h"
#include "match/simulation/SimulatedMatch.h"

#include <algorithm>

namespace {

int32_t GetHash(const SimulatedMatch::Frame& inFrame) {
    uint32_t hash = 2166136261;
    // Each value goes in as eight bytes, the lowest first, so neither the width of its type nor
    // the byte order of the machine changes the hash.
    auto add = [&](auto... inValues) {
        for (int64_t value : {static_cast<int64_t>(inValues)...})
            for (int shift = 0; shift < 64; shift += 8)
                hash = (hash ^ (value >> shift & 255)) * 16777619;
    };
    const HighlightFrameData& frame = *inFrame.data;
    const BallController& ball = frame.ballController;
    add(inFrame.randomSampleAmount, frame.playState->playType, ball.position.x.Raw(), ball.position.y.Raw(),
        ball.height.Raw());
    for (const auto& team : frame.footballers)
        for (const FootballerController& footballer : team)
            add(footballer.position.x.Raw(), footballer.position.y.Raw(), footballer.playerData.form.Raw(),
                footballer.playerData.goalsScored);
    return static_cast<int32_t>(hash);
}

}

std::vector<int32_t> FrameHashes::Get(const SimulatedMatch& inMatch) {
    std::vector<int32_t> hashes;
    if (inMatch.frames.IsEmpty()) return hashes;
    Fix end = inMatch.frames.Last().data->halfTimeStamps.secondHalfEnd;
    int last = std::min(SimulatedMatch::GetIndexBefore(end), inMatch.frames.Size() - 1);
    // Stops short of the last frame, which is added below, so that it isn't hashed twice: if last
    // is 650, the list holds frames 0, 300, 600 and 650.
    for (int i = 0; i < last; i += frameDistance)
        hashes.push_back(GetHash(inMatch.frames[i]));
    hashes.push_back(GetHash(inMatch.frames[last]));
    return hashes;
}

int FrameHashes::FindDifference(const std::vector<int32_t>& inFirst, const std::vector<int32_t>& inSecond) {
    // The comparison ends with the shorter list, hence the check of the sizes: three hashes that
    // equal the first three of four give place 3, frame 900.
    auto place = std::ranges::mismatch(inFirst, inSecond).in1 - inFirst.begin();
    bool isSame = inFirst.size() == inSecond.size() && place == std::ssize(inFirst);
    return isSame ? none : static_cast<int>(place) * frameDistance;
}
