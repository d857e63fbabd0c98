/*
 * Works out which prize shot is open, which prizes hang on the wall and which one is hit. Nothing
 * is stored here: each answer is computed from the saved times, the account's id and the
 * databases, so equal input gives equal answers. GetOpenKind tells which wall to build, GetWall
 * builds it, Draw picks from it and GetFootballer turns a footballer prize into a person. These
 * calls belong together before the saved times change, since new times mean a new seed.
 */
#include "economy/PrizeShot.h"

#include "club/FootballerDatabase.h"
#include "economy/FreeRewardUserData.h"
#include "platform/base/SeededRandom.h"

namespace {

TimeSpan GetTimeSinceShot(const FreeRewardUserData& inData, DateTime inNow) {
    // Starts from today's midnight, so the result stays the same all day. After a shot saved at
    // midnight of the 4th, it is one day during the whole of the 5th.
    return inNow.Date() - DateTime(inData.basicPrizeShotInteractionTimeUTC);
}

// The value is the number of draws that MakeRandom skips. Reordering these changes the answers.
enum class Question { Prize, Alternative, Footballer };

// Each shot changes some of these values. Each question has its own draw, so that answers reveal nothing
// about each other.
SeededRandom MakeRandom(Question inQuestion, std::string_view inAccountID, const FreeRewardUserData& inData) {
    // An FNV-1a hash, fed with eight bytes of each value, the lowest first. The unsigned overflow
    // is intended.
    uint32_t seed = 2166136261;
    auto mix = [&](uint64_t value) {
        for (int i = 0; i < 8; i++, value >>= 8)
            seed = (seed ^ static_cast<uint32_t>(value & 0xFF)) * 16777619;
    };
    // Without the cast, a letter beyond ASCII would be negative where char is signed, and the seed
    // would differ between platforms.
    for (char letter : inAccountID)
        mix(static_cast<uint8_t>(letter));
    mix(static_cast<uint64_t>(inData.basicPrizeShotInteractionTimeUTC));
    mix(static_cast<uint64_t>(inData.prizeShotRefreshAdTimeUTC));
    mix(static_cast<uint64_t>(inData.premiumPrizeShotInteractionTimeUTC));
    // Mixes the bits, or successive shots would hit one prize after the other.
    seed = (seed ^ seed >> 16) * 0x85EBCA6B;
    seed = (seed ^ seed >> 13) * 0xC2B2AE35;
    // The mask clears the top bit, so the seed is never negative.
    SeededRandom random(static_cast<int32_t>((seed ^ seed >> 16) & 0x7FFFFFFF));
    // Prize uses the first number of the sequence, Alternative the second and Footballer the
    // third.
    for (int i = 0; i < static_cast<int>(inQuestion); i++)
        random.NextDouble();
    return random;
}

// If the alternative doesn't exist, the third prize in the database takes its place.
const PrizeShot::Prize& PickAlternative(const PrizeShotRewardDatabase& inDatabase,
                                        const PrizeShot::Prize& inPrize, SeededRandom& ioRandom) {
    const auto& ids = inPrize.alternativeIDs;
    int32_t id = ids.empty() ? -1 : ids[static_cast<size_t>(ioRandom.Next(static_cast<int32_t>(ids.size())))];
    auto found = std::ranges::find(inDatabase.data, id, &PrizeShot::Prize::ID);
    // Throws if the database has fewer than three prizes.
    return found != inDatabase.data.end() ? *found : inDatabase.data.at(2);
}

}

int32_t PrizeShot::GetDay(const FreeRewardUserData& inData, DateTime inNow) {
    DateTime last(inData.basicPrizeShotInteractionTimeUTC);
    DateTime again = DateTime(inData.prizeShotRefreshAdTimeUTC).Date();
    // An advert for a second shot sets the time of the first one back by a day. If the second shot was never
    // taken, the first one still counts.
    bool isLeft = again - last == TimeSpan::Days(1) && inNow.Date() > again;
    // Say the shot of the 5th was set back to the 4th and the advert's time is on the 5th. On the
    // 6th, the last shot then counts as the 5th's, one day ago, and the counter goes up by one.
    // Without this it would be two days ago, and the run would start again.
    if (isLeft) last = again;
    return inNow.Date() - last < TimeSpan::Days(2) ? inData.prizeShotDailyCounter + isLeft : 0;
}

PrizeShot::Kind PrizeShot::GetOpenKind(const FreeRewardUserData& inData, int32_t inDaysInARun,
                                       DateTime inNow) {
    // The free shot comes before bought ones. In a run of 7 days it is upgraded from day 6 on, as
    // days count from 0.
    if (GetTimeSinceShot(inData, inNow) >= TimeSpan::Days(1))
        return GetDay(inData, inNow) >= inDaysInARun - 1 ? Kind::Upgraded : Kind::Basic;
    return inData.premiumPrizeShotAccessCount > 0 ? Kind::Bought : Kind::None;
}

std::vector<const PrizeShot::Prize*> PrizeShot::GetWall(const PrizeShotRewardDatabase& inDatabase,
                                                        bool inIsPremium, int32_t inLeague,
                                                        std::string_view inAccountID,
                                                        const FreeRewardUserData& inData) {
    // With prizes for leagues 1 and 3, a club in league 2 gets those of league 1. Prizes of both
    // walls count in this search.
    int32_t nearest = 0;
    for (const Prize& prize : inDatabase.data)
        if (prize.leagueID <= inLeague) nearest = std::max(nearest, prize.leagueID);
    // One generator serves the whole wall, so each random prize takes the next number in the order
    // of the database.
    SeededRandom random = MakeRandom(Question::Alternative, inAccountID, inData);
    // The pointers lead into inDatabase, which has to outlive the wall and stay unchanged.
    std::vector<const Prize*> wall;
    for (const Prize& prize : inDatabase.data) {
        if (prize.leagueID != nearest || prize.vipReward != inIsPremium) continue;
        bool isRandom = prize.itemType == PrizeShotRewardDatabase::RewardType::Random;
        wall.push_back(isRandom ? &PickAlternative(inDatabase, prize, random) : &prize);
    }
    return wall;
}

float PrizeShot::GetChance(const std::vector<const Prize*>& inWall, const Prize& inPrize) {
    // Rates of 0.5, 0.8 and 1 give chances of 0.5, 0.3 and 0.2. A rate that isn't above all
    // earlier ones gives 0, because Draw would have stopped before it.
    float before = 0; // the rates are steps up to 1
    for (const Prize* prize : inWall) {
        auto rate = static_cast<float>(prize->itemDropRate);
        // Compares addresses, so a copy of a prize isn't found and gets 0.
        if (prize == &inPrize) return std::max(0.0f, rate - before);
        before = std::max(before, rate);
    }
    return 0;
}

const PrizeShot::Prize* PrizeShot::Draw(const std::vector<const Prize*>& inWall, std::string_view inAccountID,
                                        const FreeRewardUserData& inData) {
    if (inWall.empty()) return nullptr;
    double chance = MakeRandom(Question::Prize, inAccountID, inData).NextDouble();
    for (const Prize* prize : inWall)
        if (prize->itemDropRate > chance) return prize;
    // Reached if no rate is above the number, such as a highest rate of 0.9 and a draw of 0.95.
    return inWall.front();
}

const FootballerDatabaseEntry* PrizeShot::GetFootballer(const Prize& inPrize,
                                                        const FootballerDatabase& inFootballers,
                                                        std::string_view inAccountID,
                                                        const FreeRewardUserData& inData) {
    if (inPrize.itemType != PrizeShotRewardDatabase::RewardType::Footballer) return nullptr;
    // Which field itemValue is compared with depends on the prize: the rarity or the pack tier.
    // The order of the database decides who belongs to which number.
    std::vector<const FootballerDatabaseEntry*> candidates;
    for (const FootballerDatabaseEntry& footballer : inFootballers.data)
        if ((inPrize.footballerRarityActive ? Number(footballer.rarity) : Number(footballer.packTier)) ==
            inPrize.itemValue)
            candidates.push_back(&footballer);
    if (candidates.empty()) return nullptr;
    SeededRandom random = MakeRandom(Question::Footballer, inAccountID, inData);
    return candidates[static_cast<size_t>(random.Next(static_cast<int32_t>(candidates.size())))];
}
