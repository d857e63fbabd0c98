/*
 * Draws the weekly and daily objectives of a career, tests them against the user's statistics and
 * pays for them. Both periods run through the same code, which finds the right fields through the
 * member pointers in `sets`. Refresh draws a set and starts its statistics afresh; Claim pays for
 * a single objective of that set. When the set ends, Refresh first claims what was reached and
 * only then replaces everything.
 */
#include "server/Objectives.h"

#include "Code/Criteria/LogicExpressionData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "economy/FreeRewardUserData.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Numbers.h"
#include "server/Career.h"
#include "server/Rewards.h"

namespace {

using Objectives::Period;
using Entry = ObjectiveCriteriaDatabaseEntry;

constexpr size_t objectiveCount = 3;

// The fields of the records in which a period's set is stored.
struct Set {
    std::string_view name; // in the keys of its objectives
    int64_t FreeRewardUserData::*start;
    int64_t FreeRewardUserData::*next;
    std::vector<int32_t> FreeRewardUserData::*objectives;
    std::vector<int32_t> FreeRewardUserData::*collected;
    int32_t FreeRewardUserData::*counter;
    std::shared_ptr<PlayerStats> PlayerUserData::*statistics;
};
// The order has to follow Period, since GetSet takes its number as the index: Week is 0, Day is 1.
constexpr Set sets[] = {
    {"weekly", &FreeRewardUserData::weeklyObjectiveStartUTC, &FreeRewardUserData::nextWeeklyObjectiveStartUTC,
     &FreeRewardUserData::weeklyObjectives, &FreeRewardUserData::weeklyObjectivesCollected,
     &FreeRewardUserData::weekCounter, &PlayerUserData::weeklyObjectiveStats},
    {"daily", &FreeRewardUserData::dailyObjectiveStartUTC, &FreeRewardUserData::nextDailyObjectiveStartUTC,
     &FreeRewardUserData::dailyObjectives, &FreeRewardUserData::dailyObjectivesCollected,
     &FreeRewardUserData::dayCounter, &PlayerUserData::dailyObjectiveStats},
};
const Set& GetSet(Period inPeriod) { return sets[static_cast<size_t>(inPeriod)]; }

const std::vector<Entry>& GetEntries(const Career& inCareer) {
    return inCareer.rules.databases.objectiveCriteriaDatabase->databaseEntries;
}

bool Contains(const std::vector<int32_t>& inIDs, int32_t inID) {
    return std::ranges::find(inIDs, inID) != inIDs.end();
}

// An objective's condition names one of the user's statistics by a path. In the game the path starts at the
// running career; here its first step is replaced by this record.
bool IsReached(const Entry& inObjective, const PlayerUserData& inPlayer) {
    LogicExpressionData condition(inObjective.criteriaString);
    // Without this test a condition without statements would count as reached, because all_of is
    // true for an empty list.
    return !condition.logicStatements.empty() &&
           std::ranges::all_of(condition.logicStatements, [&](const auto& statement) {
               CriteriaValue value = inPlayer;
               const auto& path = statement.left.paths.at(0).criteria;
               for (size_t i = 1; i < path.size(); i++)
                   value = CriteriaEnum::GetData(path[i], value);
               return LogicExpressionData::LogicStatement::Evaluate(value, statement.right.text,
                                                                    statement.logicOperator);
           });
}

void Pay(const Entry& inObjective, Career& ioCareer) {
    Rewards::Give(ioCareer, inObjective.reward);
    ioCareer.Change<LegendsUserData>()->legendPoints += inObjective.LPReward;
}

DateTime GetEnd(Period inPeriod, DateTime inNow) {
    DateTime today = inNow.Date();
    // Turns weekday 1 into 0 and weekday 0 into 6. Weekday 3 gives 9 % 7 = 2, so that week ends 5
    // days after today's midnight. The result is at most 6, so the end always lies after inNow.
    int32_t daysSinceMonday = (Number(today.Weekday()) + 6) % 7;
    return today + TimeSpan::Days(inPeriod == Period::Week ? 7 - daysSinceMonday : 1);
}

// Avoids two objectives that ask for the same thing, if there are enough others.
std::vector<int32_t> Draw(const Set& inSet, const Career& inCareer) {
    std::vector<const Entry*> left;
    for (const Entry& entry : GetEntries(inCareer))
        if (entry.stringID.find(inSet.name) != std::string::npos) left.push_back(&entry);
    std::vector<int32_t> drawn;
    // Each drawn entry leaves the list, so none comes twice. The loop also stops when the list is
    // empty, so a set may have fewer than three objectives.
    while (!left.empty() && drawn.size() < objectiveCount) {
        const Entry* entry =
            left.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(left.size()))));
        drawn.push_back(entry->id);
        std::erase(left, entry);
        auto isAlike = [&](const Entry* other) { return other->description == entry->description; };
        if (std::ranges::count_if(left, std::not_fn(isAlike)) >= std::ssize(drawn))
            std::erase_if(left, isAlike);
    }
    return drawn;
}

}

// However long the user was away, one call draws one set and raises the counter by one. An empty
// set is drawn anew even before its end.
void Objectives::Refresh(Period inPeriod, Career& ioCareer) {
    const Set& set = GetSet(inPeriod);
    auto rewards = ioCareer.Change<FreeRewardUserData>();
    if (ioCareer.now.ticks < (*rewards).*set.next && !((*rewards).*set.objectives).empty()) return;
    // Has to come before the changes below: Claim accepts only ids of the current set and tests
    // them against the current statistics. It turns down what was already collected, so nothing is
    // paid twice.
    for (int32_t id : (*rewards).*set.objectives)
        Claim(inPeriod, id, ioCareer);

    (*rewards).*set.start = ioCareer.now.ticks;
    (*rewards).*set.next = GetEnd(inPeriod, ioCareer.now).ticks;
    (*rewards).*set.objectives = Draw(set, ioCareer);
    ((*rewards).*set.collected).clear();
    ((*rewards).*set.counter)++;
    (*ioCareer.Change<PlayerUserData>()).*set.statistics = std::make_shared<PlayerStats>();
}

// Doesn't look at the set's end, since Refresh claims after it has passed. The id is noted as
// collected before the payment, so a second claim gets false.
bool Objectives::Claim(Period inPeriod, int32_t inObjectiveID, Career& ioCareer) {
    const Set& set = GetSet(inPeriod);
    auto rewards = ioCareer.Get<FreeRewardUserData>();
    const auto& entries = GetEntries(ioCareer);
    auto objective = std::ranges::find(entries, inObjectiveID, &Entry::id);
    if (objective == entries.end() || !Contains((*rewards).*set.objectives, inObjectiveID) ||
        Contains((*rewards).*set.collected, inObjectiveID) ||
        !IsReached(*objective, *ioCareer.Get<PlayerUserData>()))
        return false;
    ((*ioCareer.Change<FreeRewardUserData>()).*set.collected).push_back(inObjectiveID);
    Pay(*objective, ioCareer);
    return true;
}

void Objectives::Complete(Period inPeriod, int32_t inObjectiveID, Career& ioCareer) {
    const auto& entries = GetEntries(ioCareer);
    auto objective = std::ranges::find(entries, inObjectiveID, &Entry::id);
    auto player = ioCareer.Change<PlayerUserData>();
    if (objective == entries.end() || IsReached(*objective, *player)) return;
    LogicExpressionData condition(objective->criteriaString);
    // The goal is the right side of the condition's first statement; value() throws if that isn't
    // a number.
    int32_t goal = Numbers::ParseInt(condition.logicStatements.at(0).right.text).value();
    PlayerStats& stats = *((*player).*GetSet(inPeriod).statistics);
    // Tries one statistic after the other, until the one that the objective asks for is found.
    for (int32_t PlayerStats::*count :
         {&PlayerStats::gamesPlayed, &PlayerStats::wins, &PlayerStats::goalsScored, &PlayerStats::cleanSheets,
          &PlayerStats::longestWinningStreak, &PlayerStats::longestUnbeatenStreak,
          &PlayerStats::bestGoalDelta, &PlayerStats::scSpent}) {
        // The old value is kept, so that a counter that doesn't help is put back. If none helps,
        // the statistics end as they were.
        int32_t before = std::exchange(stats.*count, goal);
        if (IsReached(*objective, *player)) return;
        stats.*count = before;
    }
}
