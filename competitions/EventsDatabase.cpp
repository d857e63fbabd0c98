/*
 * Finds events by id, and within an event the price or prize for a match or a number of wins.
 * Pointers and references lead into the loaded records, while GetRewards hands out copies.
 */
#include "competitions/EventsDatabase.h"

#include "data/Localisation.h"

RECORD_TYPE(EventsRewardData)
RECORD_TYPE(EventsPremiumUnlock)
RECORD_TYPE(EventTimeSetting)
RECORD_TYPE(EventWeatherSetting)
RECORD_TYPE(EventsDatabaseEntry)
RECORD_TYPE(EventsDatabase)

std::string EventsDatabaseEntry::GetName() const { return Localisation::Localise(name); }

const RewardItemData& EventsDatabaseEntry::GetBuybackCost(int32_t inWins) const {
    // With 3 rows, 2 wins take row 2, while 3 or -1 fall back to row 0. An empty list makes at()
    // throw.
    bool hasRow = inWins >= 0 && inWins < static_cast<int32_t>(buybackCost.size());
    return buybackCost.at(hasRow ? static_cast<size_t>(inWins) : 0);
}

const EventsPremiumUnlock* EventsDatabaseEntry::GetPremiumUnlock(int32_t inMatch) const {
    auto unlock = std::ranges::find(premiumUnlocks, inMatch, &EventsPremiumUnlock::match);
    return unlock != premiumUnlocks.end() ? &*unlock : nullptr;
}

std::vector<RewardItemData> EventsDatabaseEntry::GetRewards(const std::vector<EventsRewardData>& inRows,
                                                            int32_t inMatch) {
    // Rows are found by match number, not position, so their order doesn't matter.
    auto row = std::ranges::find(inRows, inMatch, &EventsRewardData::match);
    return row != inRows.end() ? row->rewards : std::vector<RewardItemData>();
}

const EventsDatabaseEntry* EventsDatabase::GetEntry(std::string_view inID) const {
    auto entry = std::ranges::find(eventsDatabaseEntries, inID, &EventsDatabaseEntry::ID);
    return entry != eventsDatabaseEntries.end() ? &*entry : nullptr;
}
