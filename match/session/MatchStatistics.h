#pragma once
// What has been counted in a match up to the minute shown, for both clubs and each footballer.

#include "match/simulation/SimulatedMatch.h"

#include <map>

// What the match screens list. Possession, the successes and the accuracy are shares, 0 to 1.
ENUM(MatchStat, Possession, TotalShots, OnTarget, OffTarget, PassingSuccess, ClearCutChances, Corners,
     Offsides, TackleSuccess, Saves, YellowCards, RedCards, Goals, ShotAccuracy, Tackles, Passes, Count)

class MatchStatistics {
public:
    // A shot is on target if it went in or was saved, which is only known once it has ended. Until then it
    // counts as off target, like one that was blocked or went past.
    struct Shot {
        int event;    // its index among the events of the match
        int end = -1; // the index of the goal or of the save; -1 for neither
    };

    // Screens call this in every frame, so it goes on counting where it stopped the last time.
    void Update(const SimulatedMatch& inMatch, Fix inTime);

    float GetStat(int inTeam, MatchStat inStat) const;
    std::array<float, Number(MatchStat::Count)> GetStats(int inTeam) const;

    int GetCount(int inTeam, MatchEventSet inEvents) const { return mTeams.at(inTeam).GetCount(inEvents); }
    const std::vector<Shot>& GetShots(int inTeam) const { return mShots.at(inTeam); }
    int GetCount(FootballerHandle inFootballer, MatchEventSet inEvents) const;
    float GetPassing01(FootballerHandle inFootballer) const; // 1 before his first pass

private:
    // By kind of event.
    struct Counts {
        std::array<int16_t, Number(MatchEvent::Count)> all{};
        std::array<int16_t, Number(MatchEvent::Count)> successful{};

        void Add(const SimulationData& inEvent);
        void SetOnTarget();
        int GetCount(MatchEventSet inEvents) const;
        float GetSuccess01(MatchEventSet inEvents) const;
    };

    void Add(const SimulationData& inEvent, int inPlace);
    void EndShot(int inTeam, int inEnd);

    std::array<Counts, 2> mTeams;
    std::array<std::vector<Shot>, 2> mShots;
    std::map<int32_t, Counts> mFootballers; // by team and id
    std::array<float, 2> mPossession{};
    int mCounted = 0;
    SharedList<SimulationData> mEvents; // as they were when they were counted
};
