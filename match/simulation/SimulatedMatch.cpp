/*
 * Answers questions about a match from its list of frames and its list of events. Frames are
 * evenly spaced, so a time leads straight to an index; events are searched by their time stamps
 * and have to be in that order. Half times and extra time are read from the newest frame,
 * whichever time is asked about, so that frame must still have its data.
 */
#include "match/simulation/SimulatedMatch.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

constexpr int32_t rawStep = SimDesignData::perUpdateMinutePlayed.Raw();
constexpr Fix halfTime = 45, fullTime = 90;

}

Fix SimulatedMatch::GetTimeStamp(int inFrame) { return Fix::FromRaw(inFrame * rawStep); }
// Subtracting 1 excludes a frame at exactly this time: the time of frame 3 gives 2, and anything
// just above it gives 3.
int SimulatedMatch::GetIndexBefore(Fix inTime) { return inTime <= 0 ? -1 : (inTime.Raw() - 1) / rawStep; }

FramePtr SimulatedMatch::GetFrame(Fix inTime) const {
    if (frames.IsEmpty()) return {};
    int newest = frames.Size() - 1;
    if (GetTimeStamp(newest) < inTime) return frames[newest].data;
    // Searches backwards from a tenth of a minute ahead, passing over released frames, so the
    // latest one available wins. If none is left after the given time, the first frame is the
    // fallback.
    for (int i = std::min(GetIndexBefore(inTime + 0.1), newest); i > 0 && GetTimeStamp(i) > inTime; i--)
        if (frames[i].data) return frames[i].data;
    return frames[0].data;
}

SimulatedMatch::Frame SimulatedMatch::GetNextFrame(const FramePtr& inCurrent, Fix inTime) const {
    if (frames.IsEmpty()) return {};
    int last = frames.Size() - 1;
    // The first frame at or after the time, or the newest one if the simulation has not come that
    // far.
    int atClock = std::min(GetIndexBefore(inTime) + 1, last);
    int first = inCurrent ? std::min(inCurrent->frameCount, last) : atClock;
    // An event has set the clock back. A search from here on would find nothing, and the newest frame would
    // be shown.
    if (GetTimeStamp(first) >= inTime + 0.1) first = atClock;
    // The mark is read from the list, as the frame's own data does not carry it. Within a
    // highlight, only the time decides what comes next.
    bool isInHighlight = inCurrent && frames[first].isHighlight;
    for (int i = first; i < last; i++) {
        Fix timeStamp = GetTimeStamp(i);
        // Whichever comes first wins. As the search starts at the current frame, a highlight that
        // the clock has just run past is still found.
        if ((timeStamp > inTime && timeStamp < inTime + 0.1) || (!isInHighlight && frames[i].isHighlight))
            return frames[i];
    }
    return frames[last];
}

int SimulatedMatch::CountFramesInPossession(const HighlightFrameData& inFrame,
                                            FootballerHandle inFootballer) const {
    int count = 0;
    // Also stops at a released frame and at the newest one, so the count covers only what is
    // simulated and still in memory. It is 0 if someone else has the ball in the given frame.
    for (int i = inFrame.frameCount; i < frames.Size() && frames[i].data; i++, count++)
        if (frames[i].data->ballController.footballerInPossession != inFootballer) break;
    return count;
}

Fix SimulatedMatch::GetTimeForUI(Fix inTime) const {
    if (frames.IsEmpty()) return 0;
    const auto& halves = frames.Last().data->halfTimeStamps;
    // If the second half starts at 48, time 50 is shown as minute 47. The later limits are tested
    // first, as a time in the second half is past all of them.
    if (inTime >= halves.secondHalfStart) return halfTime + inTime - halves.secondHalfStart;
    if (inTime >= halves.firstHalfEnd) return halfTime;
    return FixMath::Max(0, inTime - halves.firstHalfStart);
}

bool SimulatedMatch::IsInInjuryTime(Fix inTime) const {
    Fix minute = GetTimeForUI(inTime);
    // Minutes 45 to 90 alone are ambiguous, since 46 can be first half extra time or early second
    // half, so the real time decides. Without frames the minute is 0, and Last is not reached.
    return minute > fullTime ||
           (minute > halfTime && inTime < frames.Last().data->halfTimeStamps.firstHalfEnd);
}

SimulatedMatch::InjuryTime SimulatedMatch::GetInjuryTime(Fix inTime) const {
    Fix minute = GetTimeForUI(inTime);
    // Meant for times at which IsInInjuryTime holds. Minute 47 gives 2 minutes of the first half's
    // extra time, but minute 60 would give 15, and a minute before 45 a negative time.
    if (minute < fullTime) return {minute - halfTime, GetFirstHalfExtraTime()};
    return {minute - fullTime, GetSecondHalfExtraTime()};
}

Fix SimulatedMatch::GetFirstHalfExtraTime() const {
    return frames.IsEmpty() ? 0 : frames.Last().data->GetExtraTime(0);
}
Fix SimulatedMatch::GetSecondHalfExtraTime() const {
    return frames.IsEmpty() ? 0 : frames.Last().data->GetExtraTime(1);
}

// A binary search for the first event that is not earlier than the time. The result is the size of
// the list if all events are earlier.
int SimulatedMatch::FindEvent(Fix inTime) const {
    int first = 0, end = events.Size();
    while (first < end) {
        int middle = (first + end) / 2;
        if (events[middle].timeStamp < inTime)
            first = middle + 1;
        else
            end = middle;
    }
    return first;
}

int SimulatedMatch::GetMatchEventCount(int inTeam, Fix inMin, Fix inMax, MatchEventSet inEvents) const {
    int count = 0;
    // The upper end is left out, so ranges that follow each other count no event twice.
    for (int i = FindEvent(inMin); i < events.Size() && events[i].timeStamp < inMax; i++)
        count += events[i].team == inTeam && inEvents.Contains(events[i].matchEvent);
    return count;
}

std::vector<SimulationData> SimulatedMatch::GetMatchEvents(int inTeam, Fix inTime,
                                                           MatchEventSet inEvents) const {
    std::vector<SimulationData> result;
    for (int i = 0; i < events.Size() && events[i].timeStamp < inTime; i++)
        if (events[i].team == inTeam && inEvents.Contains(events[i].matchEvent)) result.push_back(events[i]);
    return result;
}

std::optional<SimulationData> SimulatedMatch::GetSimulationData(Fix inTime) const {
    // Goes from the newest event backwards, passing over those still ahead. For time 30 it finds
    // the last one after 29.9 and up to 30.
    for (int i = events.Size() - 1; i >= 0 && events[i].timeStamp > inTime - 0.1; i--)
        if (events[i].timeStamp <= inTime) return events[i];
    return {};
}
