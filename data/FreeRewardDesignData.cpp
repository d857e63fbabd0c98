/*
 * Builds the default free rewards and chooses what a watched video pays. The global record names a
 * selection, the selection gives a reward level for each video, and the league decides which list
 * is searched for items of that level. The global seed then picks one of them. `GetCurrentEntry`
 * does this for one video and `GetEntries` for the whole cycle, both through `PickEntry`, so that
 * they agree with each other. The referral text is independent of this path.
 */
#include "data/FreeRewardDesignData.h"

#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace PlayFabInterfaces {

RECORD_TYPE(FreeRewardGlobalData)
RECORD_TYPE(FreeRewardDesignData)
RECORD_TYPE(FreeRewardDesignData::LegendsBundleFreeRewards)
RECORD_TYPE(FreeRewardDesignData::ReferralRewardEntry)
RECORD_TYPE(FreeRewardDesignData::CurrencyEntry)
RECORD_TYPE(FreeRewardDesignData::VideoRewardEntry)
RECORD_TYPE(FreeRewardDesignData::VideoRewardSelectionEntry)

namespace {

using enum PrizeShotRewardDatabase::RewardType;

// What one item pays in one group of leagues. The level, the item number and the quantity are
// added when the table is unrolled in the constructor.
struct VideoReward {
    PrizeShotRewardDatabase::RewardType type;
    int32_t value;
};

// One row per item, with its value in each group of leagues.
constexpr struct {
    int32_t level;
    VideoReward superLeague, leagues1And2, leagues3And4, league5;
} videoRewards[] = {
    // clang-format off
    {5, {Pack, 0}, {Pack, 0}, {Pack, 0}, {Pack, 0}},
    {4, {Token, 12}, {Token, 10}, {Token, 8}, {Token, 5}},
    {4, {Token, 10}, {Token, 8}, {Token, 6}, {Token, 5}},
    {4, {Pack, 0}, {Token, 10}, {Token, 10}, {Token, 10}},
    {4, {Token, 10}, {Pack, 0}, {Pack, 0}, {Pack, 0}},
    {3, {Token, 8}, {Token, 6}, {Token, 5}, {Token, 5}},
    {3, {Cash, 7500}, {Cash, 6000}, {Cash, 5000}, {Cash, 4500}},
    {3, {Cash, 7200}, {Cash, 5800}, {Cash, 4800}, {Cash, 4200}},
    {3, {Cash, 7000}, {Cash, 5500}, {Cash, 4500}, {Cash, 4000}},
    {2, {Token, 6}, {Token, 5}, {Token, 5}, {Cash, 3500}},
    {2, {Cash, 6000}, {Cash, 5000}, {Cash, 4000}, {Cash, 3400}},
    {2, {Cash, 5800}, {Cash, 4800}, {Cash, 3800}, {Cash, 3200}},
    {2, {Cash, 5550}, {Cash, 4500}, {Cash, 3500}, {Cash, 3000}},
    {1, {Token, 5}, {Token, 5}, {Token, 5}, {Cash, 2400}},
    {1, {Cash, 4500}, {Cash, 4000}, {Cash, 3000}, {Cash, 2300}},
    {1, {Cash, 4400}, {Cash, 3800}, {Cash, 2800}, {Cash, 2200}},
    {1, {Cash, 4200}, {Cash, 3600}, {Cash, 2600}, {Cash, 2100}},
    {1, {Cash, 4000}, {Cash, 3500}, {Cash, 2500}, {Cash, 2000}},
    {0, {Cash, 2800}, {Cash, 2500}, {Cash, 2200}, {Cash, 1800}},
    {0, {Cash, 2600}, {Cash, 2400}, {Cash, 2100}, {Cash, 1600}},
    {0, {Token, 3}, {Token, 3}, {Token, 3}, {Token, 3}},
    // clang-format on
};

}

FreeRewardDesignData::FreeRewardDesignData() {
    // Each entry is 10 legend points, 10 hard currency and 20000 soft currency.
    legendFreeRewards = {{10, 10, 20000}, {10, 10, 20000}};
    leagueMatchRewardsPerTier = {
        {Currency::Money, 5000}, {Currency::Influence, 3}, {Currency::Money, 3000},
        {Currency::Money, 2000}, {Currency::Influence, 5},
    };
    // For a currency the id has to be spelled like the enumerator, because `GetRewardText`
    // converts it back.
    referralBonuses = {
        {ReferralRewardType::Currency, "Influence", 40},
        {ReferralRewardType::FootballerPack, "Premium", 1},
        {ReferralRewardType::FootballerPack, "Champion", 1},
    };
    countrySpecificLoginRewards = {
        {CountryCode::BR, {{0, {{RewardItemType::Kit, "218"}, {RewardItemType::Emblem, "61"}}}}},
        {CountryCode::GB, {{0, {{RewardItemType::Kit, "62"}, {RewardItemType::Emblem, "70"}}}}},
        {CountryCode::IN, {{1, {{RewardItemType::Kit, "44"}, {RewardItemType::Emblem, "93"}}}}},
    };
    loginRewards = {{0, {{RewardItemType::Kit, "294"}, {RewardItemType::Emblem, "69"}}}};

    // The row number becomes the item id, so an id means the same row in all six lists, though not
    // the same reward: item 9 is 6 tokens in the super league and 3500 cash in league 5. Inserting
    // a row shifts the ids of those below it.
    int32_t item = 0;
    for (const auto& row : videoRewards) {
        auto add = [&](std::vector<VideoRewardEntry>& outRewards, VideoReward inReward) {
            outRewards.push_back({item, row.level, inReward.type, inReward.value, 1});
        };
        // Six lists come from four columns: leagues 1 and 2 share one, as do leagues 3 and 4. Each
        // row adds one entry to every list, so a level that has items in one league has as many in
        // the others.
        add(superLeagueVideoRewards, row.superLeague);
        add(league1VideoRewards, row.leagues1And2);
        add(league2VideoRewards, row.leagues1And2);
        add(league3VideoRewards, row.leagues3And4);
        add(league4VideoRewards, row.leagues3And4);
        add(league5VideoRewards, row.league5);
        item++;
    }

    // Each selection has four levels, one per video, which never fall from one video to the next.
    // Only selections 2 and 8 reach level 5.
    videoRewardSelectionBrackets = {
        {0, {0, 2, 2, 4}}, {1, {2, 2, 3, 4}}, {2, {0, 1, 2, 5}},  {3, {0, 1, 3, 4}},
        {4, {1, 2, 3, 4}}, {5, {0, 2, 3, 4}}, {6, {1, 2, 2, 4}},  {7, {0, 3, 3, 4}},
        {8, {1, 1, 2, 5}}, {9, {1, 2, 3, 4}}, {10, {0, 1, 3, 4}},
    };
}

std::string FreeRewardDesignData::ReferralRewardEntry::GetRewardText(int32_t inClaimCount,
                                                                     int32_t inHighestLeague,
                                                                     Databases& inDatabases) const {
    std::string_view icon;
    // For a pack this stays the number of claims, and `amount` isn't used. For a currency it is
    // multiplied: 3 claims of 40 show "+120" after the icon.
    int32_t number = inClaimCount;
    if (rewardType == ReferralRewardType::FootballerPack) {
        // The league matters only through the pack's drop table. An id that isn't found gets tier
        // 0 instead of being dereferenced.
        const FootballerPackEntry* pack = inDatabases.footballerPackDatabase->GetFootballerPack(rewardId);
        int32_t tier = pack ? inDatabases.footballerPackDropRateDatabase->GetFootballerPackTier(
                                  pack->dropTable, inHighestLeague)
                            : 0;
        icon = GameUtility::GetFootballerPackIcon(tier, rewardId);
    } else if (rewardType == ReferralRewardType::Currency) {
        // `value()` requires that the id names a currency.
        icon = GameUtility::GetCurrencyIcon(ValueOf<Currency>(rewardId).value());
        number *= amount;
    } else {
        return {};
    }
    return std::string(icon) + "+" + std::to_string(number);
}

// Matches by id and not by position, so the order of the selections is free except for the first,
// which serves for an unknown index. There must be at least one, or `at(0)` throws. The result
// refers into this record.
const FreeRewardDesignData::VideoRewardSelectionEntry&
FreeRewardDesignData::GetSelectionEntry(const FreeRewardGlobalData& inGlobal) const {
    for (const VideoRewardSelectionEntry& entry : videoRewardSelectionBrackets)
        if (entry.selectionID == inGlobal.videoRewardIndex) return entry;
    return videoRewardSelectionBrackets.at(0);
}

std::vector<FreeRewardDesignData::VideoRewardEntry>
FreeRewardDesignData::GetRewardEntries(int32_t inLeagueID, int32_t inTargetRewardLevel) const {
    // Indexed by career league, which counts upwards as the league numbers fall: 0 is league 5 and
    // 4 is league 1.
    const std::vector<VideoRewardEntry>* const byLeague[] = {
        &league5VideoRewards, &league4VideoRewards, &league3VideoRewards,
        &league2VideoRewards, &league1VideoRewards,
    };
    // Negative leagues count as super leagues too. This check also keeps the index within the five
    // lists.
    bool isSuperLeague = inLeagueID < 0 || inLeagueID > 4;
    std::vector<VideoRewardEntry> entries;
    for (const VideoRewardEntry& entry : isSuperLeague ? superLeagueVideoRewards : *byLeague[inLeagueID])
        if (entry.itemLevel == inTargetRewardLevel) entries.push_back(entry);
    return entries;
}

std::optional<FreeRewardDesignData::VideoRewardEntry>
FreeRewardDesignData::PickEntry(int32_t inLeagueID, int32_t inRewardLevel,
                                const FreeRewardGlobalData& inGlobal) const {
    // After a reroll the best level isn't available.
    if (inGlobal.videoRerollCounter == 1 && inRewardLevel == 5) inRewardLevel = 4;
    // The level may have no items in the title data, in which case there is no reward.
    std::vector<VideoRewardEntry> entries = GetRewardEntries(inLeagueID, inRewardLevel);
    if (entries.empty()) return std::nullopt;
    return ExtensionMethodsUtility::GetRandomElement(entries, inGlobal.videoRewardSeed);
}

std::optional<FreeRewardDesignData::VideoRewardEntry>
FreeRewardDesignData::GetCurrentEntry(int32_t inLeagueID, int32_t inVideoRewardTier,
                                      const FreeRewardGlobalData& inGlobal) const {
    // A cycle has four videos, counted from 0, so after the fourth there is nothing left. A
    // negative count is taken as the first video.
    if (inVideoRewardTier > 3) return std::nullopt;
    size_t tier = static_cast<size_t>(std::max(inVideoRewardTier, 0));
    // With selection 2 and three videos watched, the level is 5, or 4 when the reroll counter is
    // 1. `at` throws if the selection has fewer levels than that.
    return PickEntry(inLeagueID, GetSelectionEntry(inGlobal).rewardLevels.at(tier), inGlobal);
}

std::vector<FreeRewardDesignData::VideoRewardEntry>
FreeRewardDesignData::GetEntries(int32_t inLeagueID, const FreeRewardGlobalData& inGlobal) const {
    std::vector<VideoRewardEntry> entries;
    // Levels without items are skipped, so the result can be shorter than the selection and its
    // positions need not match the videos. A repeated level, as in selection 0 with 0, 2, 2, 4, is
    // picked from the same items with the same seed.
    for (int32_t level : GetSelectionEntry(inGlobal).rewardLevels)
        if (auto entry = PickEntry(inLeagueID, level, inGlobal)) entries.push_back(*entry);
    return entries;
}

}
