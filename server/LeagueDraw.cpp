/*
 * Draws the fixtures of a league or a knockout, and moves a knockout on by a round. Matches of
 * different rounds share one list and are told apart by their r. MakeKnockout lays out the later
 * matches without clubs, and DrawNextRound fills them in the order of the list, so that order must
 * not change.
 */
#include "server/LeagueDraw.h"

#include "platform/base/EngineRandom.h"

#include <algorithm>

namespace {

std::map<std::string, std::string> MakeKeys(const std::vector<std::string>& inClubs) {
    std::map<std::string, std::string> keys;
    for (size_t i = 0; i < inClubs.size(); i++)
        keys[std::to_string(i)] = inClubs[i];
    return keys;
}

}

DateTime LeagueDraw::GetStart(DateTime inNow) {
    constexpr TimeSpan enough = TimeSpan::Hours(2);
    DateTime midnight = inNow.Date() + TimeSpan::Days(1);
    // At 21:30 two and a half hours are left, so it begins now; at 22:30 it waits for midnight.
    return midnight - inNow >= enough ? inNow : midnight;
}

std::shared_ptr<LeagueData> LeagueDraw::MakeLeague(const std::vector<std::string>& inClubs, bool inTwoLegs,
                                                   DateTime inStart) {
    auto league = std::make_shared<LeagueData>();
    league->startTimeUTC = inStart.ticks;
    league->playfabIDs = MakeKeys(inClubs);

    // All clubs sit in a circle, and those opposite each other play. Each round the others move on by one
    // seat, while the first club stays.
    auto count = static_cast<int32_t>(inClubs.size());
    int32_t rounds = count - 1;
    for (int32_t leg = 0; leg < (inTwoLegs ? 2 : 1); leg++)
        for (int32_t round = 0; round < rounds; round++)
            for (int32_t pair = 0; pair < count / 2; pair++) {
                auto getSeat = [&](int32_t seat) {
                    // With four clubs in round 1, seats 0 to 3 hold clubs 0, 2, 3 and 1, so 0
                    // meets 1 and 2 meets 3.
                    return std::to_string(seat == 0 ? 0 : 1 + (seat - 1 + round) % rounds);
                };
                std::string home = getSeat(pair), away = getSeat(count - 1 - pair);
                // So nobody plays at home more than three times in a row, and the first club never twice.
                if (((pair == 0 ? round : pair) + leg) % 2 == 1) std::swap(home, away);
                league->matchData.push_back({{}, home, away, nullptr, leg * rounds + round});
            }
    return league;
}

std::shared_ptr<KnockoutData> LeagueDraw::MakeKnockout(const std::vector<std::string>& inClubs,
                                                       DateTime inStart) {
    auto knockout = std::make_shared<KnockoutData>();
    knockout->startTimeUTC = inStart.ticks;
    knockout->playfabIDs = MakeKeys(inClubs);
    std::vector<std::string> keys;
    for (auto& [key, club] : knockout->playfabIDs)
        keys.push_back(key);
    // A shuffle from the back. The upper bound of Range is exclusive, so the index stays below i.
    for (size_t i = keys.size(); i > 1; i--)
        std::swap(keys[i - 1], keys[static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(i)))]);

    for (size_t i = 0; i + 1 < keys.size(); i += 2)
        knockout->matchData.push_back({{}, keys[i], keys[i + 1], nullptr, 0});
    int32_t round = 1;
    // Eight clubs have four matches in round 0, so 8 / 4 = 2 follow in round 1 and one in round 2.
    for (size_t matches = keys.size() / 4; matches > 0; matches /= 2, round++)
        for (size_t i = 0; i < matches; i++)
            knockout->matchData.push_back({{}, "", "", nullptr, round});
    return knockout;
}

void LeagueDraw::DrawNextRound(KnockoutData& ioKnockout, int32_t inRound) {
    std::vector<std::string> winners;
    for (const MatchData& match : ioKnockout.matchData)
        if (match.r == inRound) winners.push_back(match.GetWinner());
    // The winners of a round's first two matches meet in the first match of the next, and so on.
    // After the final no match has the next number, so nothing changes.
    auto winner = winners.begin();
    for (MatchData& match : ioKnockout.matchData)
        if (match.r == inRound + 1) {
            match.x = *winner++;
            match.y = *winner++;
        }
}
