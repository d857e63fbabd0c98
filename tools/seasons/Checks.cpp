/*
 * Recounts competitions from their fixtures and compares the outcome with what the table or the
 * bracket says. A check throws at the first thing that doesn't hold, so later ones can build on
 * earlier ones: the goals are compared only after the fixtures were found sound. The group cup
 * runs the table check on each group, and the bracket check once the knockout is drawn.
 */
#include "tools/seasons/Checks.h"

#include <set>

namespace {

// By its account, or by the short key that stands for it in stored records.
bool Has(const std::map<std::string, std::string>& inClubs, const std::string& inClub) {
    return std::ranges::any_of(inClubs,
                               [&](auto& row) { return row.first == inClub || row.second == inClub; });
}

}

void Checks::CheckTable(const LeagueData& inLeague) {
    std::map<int32_t, std::set<std::string>> clubs; // by round
    std::map<int32_t, int32_t> played;
    int32_t goals = 0;
    for (const MatchData& match : inLeague.matchData) {
        for (const std::string& club : {match.x, match.y}) {
            Require(Has(inLeague.playfabIDs, club), "A fixture is for a club {} that is not there", club);
            Require(clubs[match.r].insert(club).second, "Club {} plays twice in round {}", club, match.r);
        }
        // Adds 0 for an open match, which still makes an entry for its round, so the loop below
        // also sees rounds that nobody has played.
        played[match.r] += match.IsMatchComplete();
        if (match.h) goals += match.h->x + match.h->y;
    }
    for (auto& [round, count] : played) {
        Require(clubs[round].size() == inLeague.playfabIDs.size(), "Somebody has no match in round {}",
                round);
        // With 20 clubs a round has 10 matches: 0 or 10 may be complete, but not 4.
        Require(count == 0 || 2 * static_cast<size_t>(count) == clubs[round].size(),
                "Round {} is half played", round);
    }

    int32_t wins = 0, losses = 0, draws = 0, scored = 0, difference = 0, last = INT32_MAX;
    for (const LeagueStandingsEntry& row : inLeague.BuildStandingsData({}, {})) {
        Require(row.points == 3 * row.wins + row.draws, "The points of {} don't add up", row.playfabID);
        Require(row.matchesPlayed == row.wins + row.draws + row.losses, "The matches of {} don't add up",
                row.playfabID);
        Require(row.points <= last, "{} stands below somebody with fewer points", row.playfabID);
        last = row.points;
        wins += row.wins;
        losses += row.losses;
        draws += row.draws;
        scored += row.goals;
        difference += row.goalDifference;
    }
    // A decided match gives one win and one defeat, while a draw counts for both clubs. Likewise a
    // 3:1 adds 3 and 1 to the goals, and 2 and -2 to the difference, which cancel out.
    Require(wins == losses && draws % 2 == 0, "{} wins, {} defeats and {} draws", wins, losses, draws);
    Require(scored == goals && difference == 0, "{} goals in the table, {} in the results", scored, goals);
}

void Checks::CheckEverybodyMet(const LeagueData& inLeague, int32_t inMeetings) {
    // Home and away count as the same pair, since minmax puts the two names in order. Four clubs
    // make 4 * 3 / 2 = 6 pairs.
    std::map<std::pair<std::string, std::string>, int32_t> meetings;
    for (const MatchData& match : inLeague.matchData)
        if (match.h) meetings[std::minmax(match.x, match.y)]++;
    size_t count = inLeague.playfabIDs.size();
    Require(meetings.size() == count * (count - 1) / 2, "Not everybody has met everybody");
    for (auto& [pair, times] : meetings)
        Require(times == inMeetings, "{} and {} have met {} times", pair.first, pair.second, times);
}

void Checks::CheckBracket(const KnockoutData& inKnockout) {
    int32_t last = inKnockout.GetMaxRoundNumber();
    std::map<int32_t, std::set<std::string>> clubs, winners;
    std::map<int32_t, size_t> matches, played;
    for (const MatchData& match : inKnockout.matchData) {
        matches[match.r]++;
        if (!match.IsSetup()) continue;
        for (const std::string& club : {match.x, match.y}) {
            Require(Has(inKnockout.playfabIDs, club), "Nobody knows club {} of the cup", club);
            Require(clubs[match.r].insert(club).second, "Club {} plays twice in cup round {}", club, match.r);
        }
        if (!match.h) continue;
        played[match.r]++;
        Require(!match.GetWinner().empty(), "A match of cup round {} has no winner", match.r);
        winners[match.r].insert(match.GetWinner());
    }
    // If the last round is 3, rounds 0 to 3 have 8, 4, 2 and 1 matches.
    for (int32_t round = 0; round <= last; round++) {
        Require(matches[round] == size_t(1) << (last - round), "Cup round {} has {} matches", round,
                matches[round]);
        // A round gets its clubs once the whole round before has results; until then it must have
        // none.
        bool isDrawn = round == 0 || played[round - 1] == matches[round - 1];
        Require(clubs[round].size() == (isDrawn ? 2 * matches[round] : 0), "Cup round {} has {} clubs", round,
                clubs[round].size());
        Require(round == 0 || !isDrawn || clubs[round] == winners[round - 1],
                "Somebody plays in cup round {} who has lost before", round);
    }
}

void Checks::CheckGroupCup(const MixedCompetitionData& inCup) {
    bool isOver = true;
    for (const auto& group : inCup.groupStagesData) {
        CheckTable(*group);
        isOver = isOver && group->IsFinished();
        if (group->IsFinished()) CheckEverybodyMet(*group, 1);
    }
    if (!inCup.knockoutData) return;
    // One unfinished group is enough to keep the knockout undrawn.
    Require(inCup.knockoutData->IsSetup() == isOver, "The knockout is drawn at the wrong time");
    if (isOver) CheckBracket(*inCup.knockoutData);
}

void Checks::CheckNothingIsDue(const std::vector<MatchData>& inMatches, const RoundWindows& inWindows,
                               DateTime inNow, int32_t inRoundsBefore) {
    // Knockout rounds count from 0 again, so after 3 group rounds the first one ends with window
    // 3. A window that ends right now counts as over.
    for (const MatchData& match : inMatches)
        Require(match.h || inWindows.GetEnd(inRoundsBefore + match.r) > inNow,
                "The time of round {} is over, without a result", match.r);
}
