/*
 * Counts the events of a simulated match up to a given time, for each team and footballer. Update
 * adds the events that are new since its last call, or starts again when earlier ones no longer
 * hold. A shot is entered as off target and moved to on target once a goal or a save ends it. The
 * getters read these counts, so they show the state of the last Update.
 */
#include "match/session/MatchStatistics.h"

#include "match/engine/HighlightFrameData.h"

namespace {

constexpr MatchEventSet shots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};
constexpr MatchEventSet passes = {MatchEvent::Pass,    MatchEvent::LongBall, MatchEvent::Cross,
                                  MatchEvent::ThrowIn, MatchEvent::Corner,   MatchEvent::ThroughtPass};

// Gives different keys as long as IDs stay from 0 to 65535: footballer 7 of team 1 gets 65543.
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
        // Counts can't be taken back singly, so all of them start from zero. With 40 events
        // counted and the clock put back to event 35, the first 35 are counted again.
        mTeams = {};
        mShots = {};
        mFootballers.clear();
        mCounted = 0;
    }
    // Stored after the comparison above, which needs the old events, and before the loop, because
    // EndShot looks up the shooter in them.
    mEvents = inMatch.events;
    for (; mCounted < end; mCounted++)
        Add(mEvents[mCounted], mCounted);
    FramePtr frame = inMatch.GetFrame(inTime);
    // Possession isn't counted from events but read from the frame, and is 0 while there is none.
    for (int team : {0, 1})
        mPossession[team] = frame ? frame->GetPossession01ForTeam(team) : 0;
}

void MatchStatistics::Add(const SimulationData& inEvent, int inPlace) {
    if (inEvent.team < 0) return;
    mTeams.at(inEvent.team).Add(inEvent);
    // A goal belongs to the side it counts for, so the scorer of an own goal is in the other team.
    // The goal enters that side's counts but not the footballer's.
    bool isOwnGoal = inEvent.footballer.team != inEvent.team;
    if (inEvent.footballer && !isOwnGoal) mFootballers[GetKey(inEvent.footballer)].Add(inEvent);
    if (shots.Contains(inEvent.matchEvent)) mShots[inEvent.team].push_back({inPlace});
    if (inEvent.matchEvent == MatchEvent::Goal && !isOwnGoal) EndShot(inEvent.team, inPlace);
    // A save is an event of the goalkeeper's team, so the shot it ends is the opponent's.
    if (inEvent.matchEvent == MatchEvent::GoalKeeperSave) EndShot(1 - inEvent.team, inPlace);
}

void MatchStatistics::EndShot(int inTeam, int inEnd) {
    // Only the latest shot can be ended, and only once. A second goal or save without a new shot
    // changes nothing.
    if (mShots[inTeam].empty() || mShots[inTeam].back().end >= 0) return;
    Shot& shot = mShots[inTeam].back();
    shot.end = inEnd;
    mTeams[inTeam].SetOnTarget();
    if (FootballerHandle shooter = mEvents[shot.event].footballer)
        mFootballers[GetKey(shooter)].SetOnTarget();
}

// A shot first counts as off target, whatever the shooter aimed at.
void MatchStatistics::Counts::Add(const SimulationData& inEvent) {
    MatchEvent kind = shots.Contains(inEvent.matchEvent) ? MatchEvent::Shot : inEvent.matchEvent;
    all[Number(kind)]++;
    successful[Number(kind)] += inEvent.intentSuccess;
}

// Moves one shot and leaves the total alone: 5 off and 0 on target become 4 and 1.
void MatchStatistics::Counts::SetOnTarget() {
    all[Number(MatchEvent::Shot)]--;
    all[Number(MatchEvent::ShotOnTarget)]++;
}

int MatchStatistics::Counts::GetCount(MatchEventSet inEvents) const {
    return Sum(inEvents, [&](int inEvent) { return all[inEvent]; });
}

float MatchStatistics::Counts::GetSuccess01(MatchEventSet inEvents) const {
    int count = GetCount(inEvents);
    int successes = Sum(inEvents, [&](int inEvent) { return successful[inEvent]; });
    // Without any attempt the share is 1, which also avoids dividing by zero.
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
        // Of several tackles at least one counts as won.
        float tackles = count(MatchEvent::Tackle), share = counts.GetSuccess01(MatchEvent::Tackle);
        // Three tackles without success give 1/3, a single lost one gives 0, and no tackle at all
        // gives 1.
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
        // Unlike the success shares, accuracy is 0 without a shot. Two on target out of five give
        // 0.4.
        return count(shots) == 0 ? 0 : count(MatchEvent::ShotOnTarget) / count(shots);
    case MatchStat::Tackles:
        return count(MatchEvent::Tackle);
    case MatchStat::Passes:
        // Narrower than the set behind PassingSuccess, which also takes in long balls, crosses,
        // throw-ins and corners.
        return count({MatchEvent::Pass, MatchEvent::ThroughtPass});
    case MatchStat::ClearCutChances: // not told apart from other shots
    case MatchStat::Count:
        break;
    }
    return 0;
}

std::array<float, Number(MatchStat::Count)> MatchStatistics::GetStats(int inTeam) const {
    std::array<float, Number(MatchStat::Count)> stats;
    // The place in the array is the number of the MatchStat, so readers depend on the order of
    // that enum.
    for (int i = 0; i < Number(MatchStat::Count); i++)
        stats[i] = GetStat(inTeam, static_cast<MatchStat>(i));
    return stats;
}
