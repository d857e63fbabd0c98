#pragma once
// What has been simulated of a match so far, for whoever shows it: the frames and the events. It never
// changes, so any thread may read it while the match goes on. Times are match minutes.

#include "match/base/SharedList.h"
#include "match/engine/SimulationData.h"
#include "match/simulation/FramePool.h"

#include <optional>
#include <vector>

// Kinds of events: { MatchEvent::Shot, MatchEvent::ShotOnTarget }, or one kind alone.
class MatchEventSet {
public:
    constexpr MatchEventSet(MatchEvent inEvent) : MatchEventSet({inEvent}) {}
    constexpr MatchEventSet(std::initializer_list<MatchEvent> inEvents) {
        for (MatchEvent event : inEvents)
            mBits |= uint64_t{1} << Number(event);
    }
    constexpr bool Contains(MatchEvent inEvent) const {
        return inEvent != MatchEvent::None && mBits >> Number(inEvent) & 1;
    }

private:
    uint64_t mBits = 0;
};

class SimulatedMatch {
public:
    struct Frame {
        FramePtr data; // null once its memory was released
        int64_t randomSampleAmount = 0;
        // For statistics that look far back: where along the pitch the ball was in live play, and which team
        // had it.
        Fix ball = -1;
        int8_t possession = -1;
        bool isHighlight = false;
    };
    struct InjuryTime {
        Fix time;
        Fix givenExtraTime;
    };

    SharedList<Frame> frames; // from the kick-off on, one every SimDesignData::perUpdateMinutePlayed
    SharedList<SimulationData> events;

    static Fix GetTimeStamp(int inFrame);
    // The last frame before this time; below 0 if there is none.
    static int GetIndexBefore(Fix inTime);

    // The frame to show: the newest one if it is older than this time, else one of the next tenth of a
    // minute. If the newest frame is exactly at this time, the result is the first frame. Null without
    // frames.
    FramePtr GetFrame(Fix inTime) const;
    // The frame to show after the current one, which may be a highlight ahead of its time. The newest one if
    // there is none.
    Frame GetNextFrame(const FramePtr& inCurrent, Fix inTime) const;
    // For how many frames, starting with this one, the footballer has the ball.
    int CountFramesInPossession(const HighlightFrameData& inFrame, FootballerHandle inFootballer) const;

    // The minute that the clock shows: 45 during the break, and on from there in the second half.
    Fix GetTimeForUI(Fix inTime) const;
    bool IsInInjuryTime(Fix inTime) const;
    InjuryTime GetInjuryTime(Fix inTime) const;
    Fix GetFirstHalfExtraTime() const;
    Fix GetSecondHalfExtraTime() const;

    // The place of the first event at or after this time.
    int FindEvent(Fix inTime) const;
    // Events of a team, or with -1 those of no team, from inMin up to, but not including, inMax.
    int GetMatchEventCount(int inTeam, Fix inMin, Fix inMax, MatchEventSet inEvents) const;
    int GetMatchEventCount(int inTeam, Fix inTime, MatchEventSet inEvents) const {
        return GetMatchEventCount(inTeam, 0, inTime, inEvents);
    }
    std::vector<SimulationData> GetMatchEvents(int inTeam, Fix inTime, MatchEventSet inEvents) const;
    // The last event within the last tenth of a minute.
    std::optional<SimulationData> GetSimulationData(Fix inTime) const;
};
