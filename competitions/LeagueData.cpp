/*
 * Answers questions about a competition by scanning its flat list of fixtures at each call, so a
 * new result takes effect at once. BuildStandingsData makes a row for each club, lets Count enter
 * a completed match once for either side, and has Sort rank the rows. NotePositionChanges compares
 * two such tables and stores the differences, which later tables then show in their rows. Clubs
 * are compared as plain strings, so callers must use the kind of id that the fixtures hold at that
 * time.
 */
#include "competitions/LeagueData.h"

#include "competitions/MatchList.h"

RECORD_TYPE(PositionChangeData)
RECORD_TYPE(CompetitionFormatData)
RECORD_TYPE(LeagueData)

using namespace ExtensionMethodsUtility;
using Result = MatchHistory::Result;

namespace {

// Enters one side of a match only, so the caller needs two calls per match. The history is
// dereferenced, so the match must have one.
void Count(const MatchData& inMatch, bool inIsHome, LeagueStandingsEntry& ioEntry) {
    const MatchHistory& history = *inMatch.h;
    Result result = history.GetResult(inIsHome);
    int32_t& balance = ioEntry.winDifferenceAgainstSpecificTeam[inIsHome ? inMatch.y : inMatch.x];
    // Adds 1 for a win, -1 for a loss and 0 for a draw. The map creates the balance as 0 at the
    // first meeting, so two wins and a loss leave 1.
    balance += (result == Result::Win) - (result == Result::Lose);
    ioEntry.wins += result == Result::Win;
    ioEntry.draws += result == Result::Draw;
    ioEntry.losses += result == Result::Lose;
    ioEntry.points += history.GetPoints(inIsHome);
    ioEntry.goals += history.GetGoals(inIsHome);
    ioEntry.goalDifference += history.GetGoalDifference(inIsHome);
    ioEntry.matchesPlayed++;
    ioEntry.resultsList.push_back(result);
}

bool IsBetter(const LeagueStandingsEntry& inLeft, const LeagueStandingsEntry& inRight,
              std::string_view inTieBreakClub) {
    for (auto value :
         {&LeagueStandingsEntry::points, &LeagueStandingsEntry::goalDifference, &LeagueStandingsEntry::goals})
        if (inLeft.*value != inRight.*value) return inLeft.*value > inRight.*value;
    // Clubs that haven't met have no balance. They count as equal here, just as after one win
    // each.
    auto balance = inLeft.winDifferenceAgainstSpecificTeam.find(inRight.playfabID);
    if (balance != inLeft.winDifferenceAgainstSpecificTeam.end() && balance->second != 0)
        return balance->second > 0;
    // False in both directions if neither is that club, so Sort leaves such rows in the order of
    // their first fixtures.
    return inLeft.playfabID == inTieBreakClub;
}

// Three clubs that have beaten each other in a circle have no consistent order, which std::sort would need.
void Sort(std::vector<LeagueStandingsEntry>& ioTable, std::string_view inTieBreakClub) {
    for (size_t i = 1; i < ioTable.size(); i++)
        for (size_t place = i; place > 0; place--) {
            // Stops at the first row above that isn't worse, so the loop ends whatever the
            // comparison says. If A has beaten B, B has beaten C and C has beaten A, all else
            // being equal, A, B, C stays as it is: C stops below B and is never compared with A.
            if (!IsBetter(ioTable[place], ioTable[place - 1], inTieBreakClub)) break;
            std::swap(ioTable[place], ioTable[place - 1]);
        }
}

}

void LeagueData::OnParse() {
    for (MatchData& match : matchData)
        match.ParseIDs(playfabIDs);
}

bool LeagueData::IsFinished() const { return IsSetup() && !AnyMatchesLeftToPlay(); }

bool LeagueData::IsFinished(std::string_view inClub) const {
    // Looks at the values of the map, so this takes an account id. A club that is in the map is
    // not finished while there are no fixtures.
    auto isClub = [&](const auto& pair) { return pair.second == inClub; };
    if (std::ranges::none_of(playfabIDs, isClub)) return true;
    return IsSetup() && !GetNextPlayerMatchData(inClub);
}

int32_t LeagueData::GetCurrentRound(std::string_view inClub) const {
    const MatchData* match = GetLatestRoundMatchData(inClub);
    return match ? match->r : 0;
}

int32_t LeagueData::GetLatestRoundWithResults() const {
    // One completed match is enough for its round to count, even if others in that round are open.
    // Starting below round 0 lets the first result replace it.
    int32_t round = -1;
    for (const MatchData& match : matchData)
        if (match.IsMatchComplete()) round = std::max(round, match.r);
    return round;
}

int32_t LeagueData::GetMaxRoundNumber() const { return GetMaxRound(matchData); }

const MatchData* LeagueData::GetNextPlayerMatchData(std::string_view inClub,
                                                    std::string_view inOpponent) const {
    return GetNextMatchData(matchData, inClub, inOpponent);
}

const MatchData* LeagueData::GetPreviousPlayerMatch(std::string_view inClub) const {
    // Qualified, because this member hides the function of the same name.
    return ExtensionMethodsUtility::GetPreviousPlayerMatch(matchData, inClub);
}

const MatchData* LeagueData::GetLatestRoundMatchData(std::string_view inClub) const {
    return GetPlayerMatchData(matchData, inClub, GetLatestRoundWithResults());
}

int32_t LeagueData::GetMatchesPlayed(std::string_view inClub) const {
    return GetRoundsCount(inClub) - GetMatchesLeftToPlay(inClub);
}

int32_t LeagueData::GetMatchesLeftToPlay(std::string_view inClub) const {
    return static_cast<int32_t>(std::ranges::count_if(matchData, [&](const MatchData& match) {
        return !match.IsMatchComplete() && match.IsPlayerMatch(inClub);
    }));
}

int32_t LeagueData::GetRoundsCount(std::string_view inClub) const {
    return static_cast<int32_t>(std::ranges::count_if(
        matchData, [&](const MatchData& match) { return match.IsPlayerMatch(inClub); }));
}

bool LeagueData::IsPlayerInCompetition(std::string_view inClub) const {
    return HasPlayerMatches(matchData, inClub);
}

std::vector<MatchData> LeagueData::GetFixtureMatches(int32_t inRound) const {
    return GetMatchesOfRound(matchData, inRound);
}

std::vector<MatchData> LeagueData::GetAllMatchesForRound(const MatchData& inMatch) const {
    // The round number alone would also fit matches from other competitions.
    return Contains(inMatch) ? GetFixtureMatches(inMatch.r) : std::vector<MatchData>();
}

// Compares the result as well, because two clubs of a group may meet again in the final.
bool LeagueData::Contains(const MatchData& inMatch) const {
    return std::ranges::any_of(matchData, [&](const MatchData& match) {
        return match.r == inMatch.r && match.x == inMatch.x && match.y == inMatch.y && match.h == inMatch.h;
    });
}

bool LeagueData::AnyMatchesLeftToPlay() const { return HasMatchesLeft(matchData); }

std::vector<std::string> LeagueData::GetTeamIDs() const {
    std::vector<std::string> clubs;
    for (const MatchData& match : matchData)
        for (const std::string* club : {&match.x, &match.y})
            if (std::ranges::find(clubs, *club) == clubs.end()) clubs.push_back(*club);
    return clubs;
}

// Takes one club as typical, which holds as long as all have equally many fixtures.
int32_t LeagueData::GetMatchCountPerTeam() const { return IsSetup() ? GetRoundsCount(matchData[0].x) : 0; }

std::vector<LeagueStandingsEntry> LeagueData::BuildStandingsData(std::optional<int32_t> inRoundLimit,
                                                                 std::string_view inTieBreakClub) const {
    std::vector<LeagueStandingsEntry> table;
    for (std::string& club : GetTeamIDs())
        table.push_back({.playfabID = std::move(club)});
    auto findRow = [&](std::string_view club) {
        return std::ranges::find(table, club, &LeagueStandingsEntry::playfabID);
    };
    for (const PositionChangeData& change : playerPositionChanges)
        if (auto row = findRow(change.playfabID); row != table.end())
            row->positionChange = change.positionChange;

    bool hasStarted = false;
    for (const MatchData& match : matchData) {
        // The limit itself is included. A limit of -1 leaves out every round, so the table is then
        // that of a competition that hasn't started.
        if (!match.IsMatchComplete() || (inRoundLimit && match.r > *inRoundLimit)) continue;
        // The rows were made from these same fixtures, so both lookups find one.
        Count(match, true, *findRow(match.x));
        Count(match, false, *findRow(match.y));
        hasStarted = true;
    }
    Sort(table, inTieBreakClub);

    // Before the first result all rows are equal, and Sort has put this club on top. With A, B, C,
    // D and C as the user, the sorted order is C, A, B, D; the middle is index (4 - 1) / 2 = 1,
    // and the first rotation gives A, C, B, D. The others keep their order.
    if (auto own = findRow(inTieBreakClub); !hasStarted && own != table.end()) {
        auto middle = table.begin() + static_cast<ptrdiff_t>((table.size() - 1) / 2);
        if (own < middle)
            std::rotate(own, own + 1, middle + 1);
        else
            std::rotate(middle, own, own + 1);
    }
    return table;
}

void LeagueData::NotePositionChanges(std::string_view inTieBreakClub) {
    // After the first round the limit is -1, so the user's club is compared with its place in the
    // middle.
    auto before = BuildStandingsData(GetLatestRoundWithResults() - 1, inTieBreakClub);
    auto after = BuildStandingsData({}, inTieBreakClub);
    playerPositionChanges.clear();
    for (auto row = after.begin(); row != after.end(); ++row) {
        auto old = std::ranges::find(before, row->playfabID, &LeagueStandingsEntry::playfabID);
        // A smaller index is a better place: from index 4 to index 2 compares as greater, which is
        // Up.
        auto change = (old - before.begin()) <=> (row - after.begin());
        // Clubs that kept their place get no entry. The row's id is looked up as a short key, so
        // this has to run while the fixtures still hold those; at() throws for an id that isn't a
        // key.
        if (change != 0)
            playerPositionChanges.push_back(
                {playfabIDs.at(row->playfabID), change > 0 ? PositionChange::Up : PositionChange::Down});
    }
}
