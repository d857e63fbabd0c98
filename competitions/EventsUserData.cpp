/*
 * Works out which events are on, which prizes are still to be claimed and what a drawn prize
 * turned out to be. Matches count from 1, and a prize counts as claimed once its match stands in
 * claimedRewards, or in claimedVips for the VIP one. The time and the VIP pass are passed in by
 * the caller. Events that are over can still be in activeEvents.
 */
#include "competitions/EventsUserData.h"

#include "backend/SaveData.h"
#include "platform/base/Numbers.h"

RECORD_TYPE(EventsUserTrophyData)
RECORD_TYPE(EventRandomisePrizeData)
RECORD_TYPE(EventUserData)
RECORD_TYPE(EventsUserData)
SAVE_DATA_FIELD(eventsUserData)

namespace {

bool Contains(const std::vector<int32_t>& inMatches, int32_t inMatch) {
    return std::ranges::find(inMatches, inMatch) != inMatches.end();
}

}

bool EventUserData::IsActive(DateTime inNow, float inHoursInAdvance) const {
    // Both ends are exclusive. A start at 12:00 with 2 hours in advance makes it active just after
    // 10:00; the end doesn't move.
    return inNow > DateTime(startDateUTC) - TimeSpan::Hours(inHoursInAdvance) && inNow < DateTime(endDateUTC);
}

bool EventUserData::HasUnclaimedRewards(bool inHasVIPPass) const {
    // With 3 wins and claims for 1 and 3, match 2 is open. VIP prizes count only with a pass, so
    // getting one can reopen a run whose normal prizes are all claimed.
    for (int32_t match = 1; match <= currentWins; match++)
        if (!Contains(claimedRewards, match) || (inHasVIPPass && !Contains(claimedVips, match))) return true;
    return false;
}

EventUserData::Rewards EventUserData::GetUnclaimedRewards(const EventsDatabaseEntry& inEvent,
                                                          bool inHasVIPPass) const {
    Rewards rewards;
    for (int32_t match = 1; match <= currentWins; match++)
        std::ranges::copy(GetUnclaimedRewards(inEvent, match, inHasVIPPass), std::back_inserter(rewards));
    return rewards;
}

EventUserData::Rewards EventUserData::GetUnclaimedRewards(const EventsDatabaseEntry& inEvent, int32_t inMatch,
                                                          bool inHasVIPPass) const {
    Rewards rewards;
    // currentWins isn't looked at here, so a match not yet won also lists its prizes; the version
    // for the whole run sets that limit.
    if (!Contains(claimedRewards, inMatch))
        rewards = EventsDatabaseEntry::GetRewards(inEvent.rewards, inMatch);
    if (inHasVIPPass && !Contains(claimedVips, inMatch))
        std::ranges::copy(EventsDatabaseEntry::GetRewards(inEvent.vipRewards, inMatch),
                          std::back_inserter(rewards));
    return rewards;
}

std::optional<RewardItemData> EventUserData::GetDrawnReward(const RewardItemData& inReward,
                                                            int32_t inMatch) const {
    using enum RewardItemType;
    bool isLook = inReward.itemType == Emblem || inReward.itemType == Kit || inReward.itemType == Cosmetic;
    // Only a look whose id isn't a number has to be drawn; everything else is returned as it is.
    if (!isLook || Numbers::ParseInt(inReward.itemID)) return inReward;
    // For a Kit in match 3, a draw of type Kit with match 3 and id 57 gives the itemID "57" and
    // keeps the amount.
    for (const EventRandomisePrizeData& prize : randomisePrizeData)
        if (prize.itemType == inReward.itemType && prize.match == inMatch)
            return RewardItemData{inReward.itemType, std::to_string(prize.id), inReward.amount};
    return std::nullopt;
}

std::optional<RewardItemData> EventUserData::GetFinalReward(const EventsDatabaseEntry& inEvent) const {
    if (!finalReward) return std::nullopt;
    // The final prize is drawn under the last match's number: with 7 reward rows, match 7.
    return GetDrawnReward(*finalReward, inEvent.GetMatchCount());
}

EventUserData* EventsUserData::GetEvent(std::string_view inUniqueID) {
    auto event = std::ranges::find(activeEvents, inUniqueID, &EventUserData::uniqueID);
    return event != activeEvents.end() ? &*event : nullptr;
}

const EventUserData* EventsUserData::GetEvent(std::string_view inUniqueID) const {
    // The other version only searches, so casting const away changes nothing, and the result is
    // const again.
    return const_cast<EventsUserData*>(this)->GetEvent(inUniqueID);
}

const EventUserData* EventsUserData::GetMostRecentActiveEvent(DateTime inNow, float inHoursInAdvance) const {
    // Of several active events the one that ends soonest is taken; on a tie, the earlier in the
    // list.
    const EventUserData* first = nullptr;
    for (const EventUserData& event : activeEvents)
        if (event.IsActive(inNow, inHoursInAdvance) && (!first || event.endDateUTC < first->endDateUTC))
            first = &event;
    return first;
}

std::vector<const EventUserData*> EventsUserData::GetPastEventsWithUnclaimedRewards(DateTime inNow,
                                                                                    bool inHasVIPPass) const {
    std::vector<const EventUserData*> events;
    for (const EventUserData& event : activeEvents)
        if (event.IsOver(inNow) && event.HasUnclaimedRewards(inHasVIPPass)) events.push_back(&event);
    return events;
}
