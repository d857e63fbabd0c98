#include "match/session/MatchStatistics.h"

#include "match/simulation/HighlightFrameData.h"

namespace {

constexpr MatchEventSet shots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};
constexpr MatchEventSet passes = {MatchEvent::Pass,    MatchEvent::LongBall, MatchEvent::Cross,
                                  MatchEvent::ThrowIn, MatchEvent::Corner,   MatchEvent::ThroughtPass};

int32_t GetKey(FootballerHandle inFootballer) { return inFootballer.team * 65536 + inFootballer.id; }

template <class Function> int Sum(MatchEventSet inEvents, Function inFunction) {
    int sum = 0;
    for (int i = 0; i < Number(MatchEvent::Count); i++)
        if (inEvents.Contains(static_cast<MatchEvent>(i))) sum += inFunction(i);
    return sum;
}

}

void MatchStatistics::Update(const SimulatedMatch& inMatch, Fix inTime) {
    int end = inMatch.FindEvent(inTime);
    // An order that came late has changed the match, or the clock was put back.
    if (mCounted > std::min(end, inMatch.events.CountUnchanged(mEvents))) {
        mTeams = {};
        mFootballers.clear();
        mCounted = 0;
    }
    for (; mCounted < end; mCounted++) {
        const SimulationData& event = inMatch.events[mCounted];
        if (event.team >= 0) mTeams.at(event.team).Add(event);
        // An own goal is none of his.
        if (event.footballer && event.footballer.team == event.team)
            mFootballers[GetKey(event.footballer)].Add(event);
    }
    mEvents = inMatch.events;
    FramePtr frame = inMatch.GetFrame(inTime);
    for (int team : {0, 1})
        mPossession[team] = frame ? frame->GetPossession01ForTeam(team) : 0;
}

void MatchStatistics::Counts::Add(const SimulationData& inEvent) {
    all[Number(inEvent.matchEvent)]++;
    successful[Number(inEvent.matchEvent)] += inEvent.intentSuccess;
}

int MatchStatistics::Counts::GetCount(MatchEventSet inEvents) const {
    return Sum(inEvents, [&](int inEvent) { return all[inEvent]; });
}

float MatchStatistics::Counts::GetSuccess01(MatchEventSet inEvents) const {
    int count = GetCount(inEvents);
    int successes = Sum(inEvents, [&](int inEvent) { return successful[inEvent]; });
    return count == 0 ? 1 : static_cast<float>(successes) / static_cast<float>(count);
}

int MatchStatistics::GetCount(FootballerHandle inFootballer, MatchEventSet inEvents) const {
    auto found = mFootballers.find(GetKey(inFootballer));
    return found == mFootballers.end() ? 0 : found->second.GetCount(inEvents);
}

float MatchStatistics::GetPassing01(FootballerHandle inFootballer) const {
    auto found = mFootballers.find(GetKey(inFootballer));
    return found == mFootballers.end() ? 1 : found->second.GetSuccess01(passes);
}

float MatchStatistics::GetStat(int inTeam, MatchStat inStat) const {
    const Counts& counts = mTeams.at(inTeam);
    auto count = [&](MatchEventSet inEvents) { return static_cast<float>(counts.GetCount(inEvents)); };
    switch (inStat) {
    case MatchStat::Possession:
        return mPossession[inTeam];
    case MatchStat::TotalShots:
        return count(shots);
    case MatchStat::OnTarget:
        return count(MatchEvent::ShotOnTarget);
    case MatchStat::OffTarget:
        return count(MatchEvent::Shot);
    case MatchStat::PassingSuccess:
        return counts.GetSuccess01(passes);
    case MatchStat::Corners:
        return count(MatchEvent::Corner);
    case MatchStat::Offsides:
        return count(MatchEvent::Offside);
    case MatchStat::TackleSuccess: {
        // Of several tackles at least one counts.
        float tackles = count(MatchEvent::Tackle), share = counts.GetSuccess01(MatchEvent::Tackle);
        return tackles > 1 ? std::max(share, 1 / tackles) : share;
    }
    case MatchStat::Saves:
        return count(MatchEvent::GoalKeeperSave);
    case MatchStat::YellowCards:
        return count(MatchEvent::YellowCard);
    case MatchStat::RedCards:
        return count(MatchEvent::RedCard);
    case MatchStat::Goals:
        return count(MatchEvent::Goal);
    case MatchStat::ShotAccuracy:
        return count(shots) == 0 ? 0 : count(MatchEvent::ShotOnTarget) / count(shots);
    case MatchStat::Tackles:
        return count(MatchEvent::Tackle);
    case MatchStat::Passes:
        return count({MatchEvent::Pass, MatchEvent::ThroughtPass});
    case MatchStat::ClearCutChances: // not told apart from other shots
    case MatchStat::Count:
        break;
    }
    return 0;
}

std::array<float, Number(MatchStat::Count)> MatchStatistics::GetStats(int inTeam) const {
    std::array<float, Number(MatchStat::Count)> stats;
    for (int i = 0; i < Number(MatchStat::Count); i++)
        stats[i] = GetStat(inTeam, static_cast<MatchStat>(i));
    return stats;
}
