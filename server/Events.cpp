/*
 * Keeps the calendar of runs and moves a club through one. Refresh lists the current or next run
 * from MakeRun, Join takes the fee, FinishMatch records results and draws random prizes, and Claim
 * and UnlockPremium hand out what the wins have earned. The run is the state they share:
 * currentWins is -1 until Join and then counts the steps won, while the length of matchData counts
 * the matches played. Where something has to be paid, the payment is the last check, so a refusal
 * leaves the run as it was.
 */
#include "server/Events.h"

#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "economy/StoreUserData.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Numbers.h"
#include "server/Career.h"
#include "server/Rewards.h"

#include <set>

namespace {

// One a week, from Thursday morning to Monday morning. They take turns.
const DateTime firstStart(2026, 1, 1, 9);
// Run 1, for example, starts on 8 January 2026 at 9:00 and ends on 12 January at 9:00, which
// leaves three days without an event.
constexpr int32_t daysBetween = 7, daysLong = 4;
constexpr TimeSpan longestMatch = TimeSpan::Minutes(30);

const EventsDatabaseEntry& GetEvent(const EventUserData& inRun, const Career& inCareer) {
    const EventsDatabaseEntry* event = inCareer.rules.databases.eventsDatabase->GetEntry(inRun.eventID);
    if (!event) throw std::invalid_argument("There is no event " + inRun.eventID);
    return *event;
}

bool HasVIPPass(Career& ioCareer) { return ioCareer.Get<StoreUserData>()->HasVIPPass(ioCareer.now); }

bool IsOn(const EventUserData& inRun, const Career& inCareer) {
    return inCareer.now.ticks >= inRun.startDateUTC && !inRun.IsOver(inCareer.now);
}

bool Pay(const RewardItemData& inCost, Career& ioCareer) {
    if (inCost.amount == 0) return true;
    return ioCareer.wallet.Pay({{inCost.GetCurrency().value(), inCost.amount}});
}

// An id that isn't a number, or a list that doesn't exist yet, counts as not owned. Types other
// than Kit and Cosmetic are looked up among the emblems.
bool Owns(const RewardItemData& inItem, Career& ioCareer) {
    auto id = Numbers::ParseInt(inItem.itemID);
    auto owned = ioCareer.Get<TeamCustomisationUserData>();
    const auto& ids = inItem.itemType == RewardItemType::Kit        ? owned->unlockedKitStyleIDs
                      : inItem.itemType == RewardItemType::Cosmetic ? owned->unlockedCosmeticsIDs
                                                                    : owned->unlockedEmblemIDs;
    return id && ids && std::ranges::find(*ids, *id) != ids->end();
}

// Needs at least one event in the database. With three of them, run 4 takes entry 4 % 3 = 1, the
// second one, and starts 28 days after the first start, on 29 January 2026.
EventUserData MakeRun(int32_t inNumber, Career& ioCareer) {
    const auto& events = ioCareer.rules.databases.eventsDatabase->eventsDatabaseEntries;
    const EventsDatabaseEntry& event = events.at(static_cast<size_t>(inNumber) % events.size());
    EventUserData run;
    run.eventID = event.ID;
    run.uniqueID = event.ID + "-" + std::to_string(inNumber);
    DateTime start = firstStart + TimeSpan::Days(inNumber * daysBetween);
    run.startDateUTC = start.ticks;
    run.endDateUTC = (start + TimeSpan::Days(daysLong)).ticks;
    run.currentWins = -1;
    run.remainingTokens = EventUserData::tokenCount;
    // Something that the club hasn't got yet, and that isn't still to be collected from an earlier run.
    auto isWaiting = [&, events = ioCareer.Get<EventsUserData>()](const RewardItemData& item) {
        return std::ranges::any_of(events->activeEvents, [&](const EventUserData& each) {
            return each.eventID == event.ID && each.currentWins == event.GetMatchCount() &&
                   each.finalReward && each.finalReward->itemID == item.itemID;
        });
    };
    auto prize = std::ranges::find_if(event.finalRewardFallback, [&](const RewardItemData& item) {
        return !Owns(item, ioCareer) && !isWaiting(item);
    });
    run.finalReward = std::make_shared<RewardItemData>(
        prize != event.finalRewardFallback.end() ? *prize : event.rewardFallback);
    return run;
}

// Which kit or badge a random prize of this match is: one that the club hasn't got, if there is any left.
void DrawPrizes(EventUserData& ioRun, int32_t inMatch, Career& ioCareer) {
    const EventsDatabaseEntry& event = GetEvent(ioRun, ioCareer);
    auto draw = [&](RewardItemType type, const auto& looks) {
        // One draw per match and type, even if the normal and the VIP rewards both hold a random
        // one.
        if (std::ranges::any_of(ioRun.randomisePrizeData, [&](const EventRandomisePrizeData& prize) {
                return prize.match == inMatch && prize.itemType == type;
            }))
            return;
        std::vector<int32_t> all, fresh;
        auto collect = [&](KitCategory category) {
            for (const auto& look : looks) {
                if (look.category != category || !look.isInRandomRewardPool) continue;
                all.push_back(look.ID);
                if (!Owns({type, std::to_string(look.ID)}, ioCareer)) fresh.push_back(look.ID);
            }
        };
        // Rotational looks only come in when no Event look is fresh. With every Event kit owned
        // and two Rotational ones missing, fresh holds those two; with nothing missing, the draw
        // is made from all, and the club gets a duplicate.
        collect(KitCategory::Event);
        if (fresh.empty()) collect(KitCategory::Rotational); // which the store sells as well
        const auto& ids = fresh.empty() ? all : fresh;
        EventRandomisePrizeData prize;
        prize.match = inMatch;
        prize.itemType = type;
        prize.id = ids.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(ids.size()))));
        ioRun.randomisePrizeData.push_back(prize);
    };
    // The VIP rewards are drawn without asking for the pass, so that they are settled if the user
    // gets one later and claims them then.
    for (const auto* rows : {&event.rewards, &event.vipRewards})
        for (const RewardItemData& item : EventsDatabaseEntry::GetRewards(*rows, inMatch)) {
            if (ioRun.GetDrawnReward(item, inMatch)) continue;
            if (item.itemType == RewardItemType::Kit)
                draw(item.itemType, ioCareer.rules.databases.teamKitDatabase->data);
            if (item.itemType == RewardItemType::Emblem)
                draw(item.itemType, ioCareer.rules.databases.teamEmblemDatabase->data);
        }
}

// The list has one entry per event, whose wins add up over the weeks.
void AddTrophy(const EventUserData& inRun, Career& ioCareer) {
    auto& trophies = ioCareer.Change<EventsUserData>()->trophies;
    auto trophy = std::ranges::find(trophies, inRun.eventID, &EventsUserTrophyData::eventID);
    if (trophy == trophies.end()) {
        trophies.emplace_back().eventID = inRun.eventID;
        trophy = std::prev(trophies.end());
    }
    trophy->wins++;
}

}

void Events::Refresh(Career& ioCareer) {
    if (!ioCareer.account.HasCareer()) return;
    // MakeRun divides by the number of events.
    if (ioCareer.rules.databases.eventsDatabase->eventsDatabaseEntries.empty()) return;
    bool hasVIPPass = HasVIPPass(ioCareer);
    // A match that began in time may still be under way.
    auto isDone = [&](const EventUserData& run) {
        return run.IsOver(ioCareer.now - longestMatch) && !run.HasUnclaimedRewards(hasVIPPass);
    };
    // On 11 January 2026 at 12:00, days is 10.125: the number is 1, and 3.125 days into that run
    // it is still on. On 13 January at 9:00, days is 12: five days have passed since run 1 began,
    // so run 2 is taken. Before the first start the number stays 0.
    double days = (ioCareer.now - firstStart).TotalDays();
    auto number = std::max(0, static_cast<int32_t>(std::floor(days / daysBetween)));
    if (days - number * daysBetween >= daysLong) number++; // the next one
    EventUserData next = MakeRun(number, ioCareer);

    auto events = ioCareer.Get<EventsUserData>();
    // Compared by date: a run that has begun goes on, even if the database now has another event for that
    // week.
    bool isKnown =
        std::ranges::count(events->activeEvents, next.startDateUTC, &EventUserData::startDateUTC) > 0;
    if (isKnown && std::ranges::none_of(events->activeEvents, isDone)) return;
    events = ioCareer.Change<EventsUserData>();
    std::erase_if(events->activeEvents, isDone);
    if (!isKnown) events->activeEvents.push_back(std::move(next));
}

bool Events::Join(EventUserData& ioRun, Career& ioCareer) {
    if (ioRun.HasJoined() || !IsOn(ioRun, ioCareer)) return false;
    if (!Pay(GetEvent(ioRun, ioCareer).entryCost, ioCareer)) return false;
    ioRun.currentWins = 0;
    ioRun.remainingTokens = EventUserData::tokenCount;
    return true;
}

// The wins stay as they are, and the price depends on them. Unlike the report of a match under
// way, a buyback has to come before the event ends.
bool Events::BuyBack(EventUserData& ioRun, Career& ioCareer) {
    if (!ioRun.HasJoined() || ioRun.remainingTokens > 0 || !IsOn(ioRun, ioCareer)) return false;
    if (!Pay(GetEvent(ioRun, ioCareer).GetBuybackCost(ioRun.currentWins), ioCareer)) return false;
    ioRun.remainingTokens = EventUserData::tokenCount;
    return true;
}

// inMatch counts matches, not steps. After a win and a defeat, matchData has two entries and
// currentWins is 1: the next report must carry 3 and is played for step 2, and a second report of
// match 2 is refused.
bool Events::FinishMatch(EventUserData& ioRun, int32_t inMatch, MatchHistory inResult, bool inIsHome,
                         const std::string& inOpponent, Career& ioCareer) {
    const EventsDatabaseEntry& event = GetEvent(ioRun, ioCareer);
    // The event's end isn't checked: a match that began in time counts.
    if (!ioRun.HasJoined() || ioRun.remainingTokens <= 0 || ioRun.currentWins >= event.GetMatchCount() ||
        inMatch != static_cast<int32_t>(ioRun.matchData.size()) + 1)
        return false;
    // Read before inResult is moved away below. Anything but a win costs a token.
    bool isWin = inResult.GetResult(inIsHome) == MatchHistory::Result::Win;
    MatchData& match = ioRun.matchData.emplace_back();
    match.x = inIsHome ? ioCareer.account.id : inOpponent;
    match.y = inIsHome ? inOpponent : ioCareer.account.id;
    match.h = std::make_shared<MatchHistory>(std::move(inResult));
    match.r = ioRun.currentWins + 1; // the step that was played for; a defeat leaves it open
    if (!isWin) {
        ioRun.remainingTokens--;
        return true;
    }
    // The win is counted first, because prizes and offers are looked up by the step just reached,
    // starting from 1.
    ioRun.currentWins++;
    DrawPrizes(ioRun, ioRun.currentWins, ioCareer);
    if (ioRun.currentWins == event.GetMatchCount()) AddTrophy(ioRun, ioCareer);
    // Users aren't offered what they already got at an earlier event.
    const EventsPremiumUnlock* offer = event.GetPremiumUnlock(ioRun.currentWins);
    auto isOwned = [&](const RewardItemData& item) { return Owns(item, ioCareer); };
    // Marked as unlocked without payment or gift, so UnlockPremium refuses it from now on.
    if (offer && std::ranges::all_of(offer->unlocks, isOwned))
        ioRun.unlockedPremiums.push_back(ioRun.currentWins);
    return true;
}

// Normal and VIP rewards are noted apart. A user who claims step 2 without the pass and gets one
// later can claim it again: isFirst is then false, but claimedVips takes the step and the result
// is true.
bool Events::Claim(EventUserData& ioRun, int32_t inMatch, Career& ioCareer) {
    const EventsDatabaseEntry& event = GetEvent(ioRun, ioCareer);
    if (inMatch < 1 || inMatch > ioRun.currentWins) return false;
    bool hasVIPPass = HasVIPPass(ioCareer);
    // Asked for before note adds the step to the claimed lists, which would make these rewards
    // count as claimed.
    auto rewards = ioRun.GetUnclaimedRewards(event, inMatch, hasVIPPass);
    auto note = [&](std::vector<int32_t>& ioClaimed) {
        if (std::ranges::find(ioClaimed, inMatch) != ioClaimed.end()) return false;
        ioClaimed.push_back(inMatch);
        return true;
    };
    bool isFirst = note(ioRun.claimedRewards);
    bool isAny = isFirst;
    if (hasVIPPass) isAny |= note(ioRun.claimedVips);
    for (const RewardItemData& reward : rewards)
        if (auto drawn = ioRun.GetDrawnReward(reward, inMatch)) Rewards::Give(ioCareer, *drawn);
    // Tied to the first claim, so a later one for the VIP rewards doesn't give the final reward
    // again.
    if (isFirst && inMatch == event.GetMatchCount())
        if (auto last = ioRun.GetFinalReward(event)) Rewards::Give(ioCareer, *last);
    return isAny;
}

bool Events::ClaimAll(EventUserData& ioRun, Career& ioCareer) {
    bool isAny = false;
    for (int32_t match = 1; match <= ioRun.currentWins; match++)
        isAny |= Claim(ioRun, match, ioCareer);
    return isAny;
}

bool Events::UnlockPremium(EventUserData& ioRun, int32_t inMatch, Career& ioCareer) {
    const EventsPremiumUnlock* unlock = GetEvent(ioRun, ioCareer).GetPremiumUnlock(inMatch);
    if (!unlock || inMatch > ioRun.currentWins ||
        std::ranges::find(ioRun.unlockedPremiums, inMatch) != ioRun.unlockedPremiums.end())
        return false;
    if (!Pay(unlock->cost, ioCareer)) return false;
    ioRun.unlockedPremiums.push_back(inMatch);
    for (const RewardItemData& item : unlock->unlocks)
        Rewards::Give(ioCareer, item);
    return true;
}

// A run that hasn't been joined stays that way, so its fee is still due. Prizes already given and
// trophies already counted aren't taken back.
void Events::Reset(EventUserData& ioRun) {
    if (!ioRun.HasJoined()) return;
    ioRun.currentWins = 0;
    ioRun.remainingTokens = EventUserData::tokenCount;
    ioRun.claimedRewards.clear();
    ioRun.claimedVips.clear();
    ioRun.unlockedPremiums.clear();
    ioRun.matchData.clear();
    ioRun.randomisePrizeData.clear();
}
