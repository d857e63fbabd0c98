/*
 * Judges which badges a club has earned, and makes up figures for bots from their ids. GetEarned
 * compares the club's figures with fixed thresholds, and CountEarned counts what it reports. The
 * bot functions keep no state: each seeds a generator of its own from the id, so equal arguments
 * give equal figures.
 */
#include "club/Achievements.h"

#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/RandomUtility.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"

#include <algorithm>

// A badge is known by its place in this list, so the order must stay. Lower tiers remain earned:
// at 800 days the first two entries are true and the third is false.
std::vector<bool> Achievements::GetEarned() const {
    return {ageInDays >= 365,
            ageInDays >= 730,
            ageInDays >= 1095,
            stats.longestUnbeatenStreak >= 10,
            stats.longestUnbeatenStreak >= 20,
            stats.goalsScored >= 1000,
            stats.gamesPlayed >= 100,
            stats.gamesPlayed >= 500,
            stats.gamesPlayed >= 1000,
            stats.wins >= 100,
            stats.wins >= 1000,
            stadiumLikes >= 500,
            stats.cleanSheets >= 500};
}

int32_t Achievements::CountEarned() const {
    return static_cast<int32_t>(std::ranges::count(GetEarned(), true));
}

// Fields that aren't set here, such as cleanSheets, keep the values passed in.
PlayerStats GetBotStats(std::string_view inPlayfabID, bool inIsSuperLeagueBot, PlayerStats inStats) {
    SeededRandom random(Text::Hash(inPlayfabID));
    auto draw = [&](int32_t min, int32_t max) { return RandomUtility::GetRandomRange(min, max, random); };
    // Each draw moves the generator on, so adding or reordering draws would change the later
    // figures of existing bots.
    inStats.wins = inIsSuperLeagueBot ? draw(800, 2000) : draw(40, 200);
    inStats.draws = inIsSuperLeagueBot ? draw(300, 400) : draw(10, 50);
    inStats.losses = inIsSuperLeagueBot ? draw(300, 400) : draw(10, 50);
    inStats.longestWinningStreak = inIsSuperLeagueBot ? draw(10, 20) : draw(5, 10);
    inStats.longestUnbeatenStreak = inIsSuperLeagueBot ? draw(10, 40) : draw(5, 20);
    inStats.gamesPlayed = inStats.wins + inStats.draws + inStats.losses;
    // Bounded by the results: 100 wins give between 100 and 300 goals.
    inStats.goalsScored = draw(inStats.wins, 3 * inStats.wins);
    inStats.goalsAgainst = draw(inStats.losses, 2 * inStats.losses);
    return inStats;
}

int32_t GetBotLikes(std::string_view inPlayfabID, bool inIsSuperLeagueBot) {
    SeededRandom random(ExtensionMethodsUtility::GetUniqueIntFromString(inPlayfabID));
    return inIsSuperLeagueBot ? RandomUtility::GetRandomRange(1, 20, random)
                              : RandomUtility::GetRandomRange(0, 10, random);
}

int32_t GetBotFans(std::string_view inPlayfabID, int32_t inSeats) {
    SeededRandom random(ExtensionMethodsUtility::GetUniqueIntFromString(inPlayfabID));
    // The cast drops the fraction.
    return static_cast<int32_t>(RandomUtility::GetRandomRange(0.4f, 0.75f, random) *
                                static_cast<float>(inSeats));
}
