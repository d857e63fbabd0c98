/*
 * Turns places on the leaderboards into percentages from 1, the best, to 100, and looks up the
 * reward for such a percentage. The tables and the user's own entries may be null until they are
 * loaded; asking for the current place without an entry starts loading them.
 */
#include "competitions/LeaderboardTables.h"

#include "backend/LeaderboardManager.h"
#include "career/Game.h"

#include <algorithm>

bool LeaderboardTableEntry::HasTag(std::string_view inTag) const {
    // Part of a tag is enough, and an empty inTag matches whatever tag there is.
    return profile && std::ranges::any_of(
                          profile->tags, [&](const std::string& tag) { return tag.find(inTag) != tag.npos; });
}

int LeaderboardTables::GetPercentage(int32_t inPosition, int32_t inCount) {
    // Also keeps the division below from dividing by zero.
    if (inCount < 1) return 1;
    constexpr int32_t few = 99;
    // Position 49 of 200 counts as 50 and gives 25, while position 25 of 50 stays as it is and
    // gives 50. Position 0 of 50 would give 0 and is raised to 1.
    auto place = static_cast<float>(inPosition + (inCount > few ? 1 : 0));
    return std::clamp(static_cast<int>(place / static_cast<float>(inCount) * 100), 1, 100);
}

void LeaderboardTables::Validate() {
    auto raise = [](int32_t& count, const Entries& entries) {
        // Counts are only ever raised, to at least the number of rows loaded.
        if (entries) count = std::max(count, static_cast<int32_t>(entries->size()));
    };
    raise(reputationPlayerCount, reputationEntries);
    raise(reputationWeeklyPlayerCount, reputationWeeklyEntries);
}

int LeaderboardTables::GetCurrentLeaderboardPosition(LeaderboardRewardType inType) const {
    bool isMonthly = inType == LeaderboardRewardType::ReputationMonthly;
    const Entry& own = isMonthly ? playerReputationEntry : playerReputationWeeklyEntry;
    if (own)
        return GetPercentage(own->position, isMonthly ? reputationPlayerCount : reputationWeeklyPlayerCount);
    // Nobody waits for this request: the caller gets 100 now and has to ask again later.
    if (Game::instance && !Game::instance->leaderboardManager->IsRunning())
        Game::instance->leaderboardManager->GetLeaderboardsAsync(nullptr);
    return 100;
}

int LeaderboardTables::GetPreviousLeaderboardPosition(LeaderboardRewardType inType) const {
    bool isMonthly = inType == LeaderboardRewardType::ReputationMonthly;
    const Entry& own = isMonthly ? previousPlayerReputationEntry : previousPlayerWeeklyReputationEntry;
    int32_t count = isMonthly ? previousReputationPlayerCount : previousWeeklyReputationPlayerCount;
    return own || count < 1 ? GetPercentage(own ? own->position : 0, count) : 100;
}

const PlayerProfileModel* LeaderboardTables::GetProfileForUser(std::string_view inPlayfabID) const {
    for (const Entries* table :
         {&reputationEntries, &reputationWeeklyEntries, &reputationHOFEntries, &friendsReputationEntries,
          &fansEntries, &friendsFansEntries, &stadiumLikesEntries}) {
        if (!*table) continue;
        // An entry without a profile doesn't end the search, as a later table may have the same
        // user with one.
        for (const LeaderboardTableEntry& entry : **table)
            if (entry.playfabID == inPlayfabID && entry.profile) return &*entry.profile;
    }
    return nullptr;
}

const LeaderboardRewardEntry* LeaderboardRewardsTables::GetReward(int inPercentage) const {
    const LeaderboardRewardEntry* best = nullptr;
    // With ranges 1 to 5 and 6 to 20, both reach 3 and the lower start wins, while only the second
    // reaches 7. Above the highest end the result is null.
    for (const LeaderboardRewardEntry& reward : allRewards)
        if (reward.percentageEnd >= inPercentage && (!best || reward.percentageStart < best->percentageStart))
            best = &reward;
    return best;
}
