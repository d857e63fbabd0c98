/*
 * Keeps a club's sponsor contract counting and draws the two offers for the next one. Matches and
 * single actions add to the progress of the main bonus and the secondary ones, until the contract
 * is over; whether a bonus has been reached is left to the contract. Offers come from the sponsors
 * without a league first, then at random from those of the club's league.
 */
#include "server/Sponsors.h"

#include "competitions/LeagueUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/Career.h"

namespace {

constexpr TimeSpan timeBetweenOffers = TimeSpan::Days(1);

using Entry = SponsorDatabaseEntry;

// The new progress towards a target. A run, such as wins in a row, starts from 0 when it ends.
int32_t Count(SponsorBonusType inType, int32_t inProgress, bool inIsWin, int32_t inGoals,
              int32_t inGoalsAgainst) {
    bool isLoss = inGoals < inGoalsAgainst; // a match lost in a shoot-out counts as a draw
    switch (inType) {
    // A 1-1 match won in a shoot-out gives 3 points, and one lost in it gives 1.
    case SponsorBonusType::EarnPoints:
        return inProgress + (inIsWin ? 3 : isLoss ? 0 : 1);
    case SponsorBonusType::Wins:
        return inProgress + inIsWin;
    case SponsorBonusType::Goals:
        return inProgress + inGoals;
    // Here and in ConcedeLessThan the progress is what the club should avoid, so a higher number
    // is worse.
    case SponsorBonusType::MaxLosses:
        return inProgress + isLoss;
    case SponsorBonusType::CleanSheets:
        return inProgress + (inGoalsAgainst == 0);
    case SponsorBonusType::ConsecutiveWins:
        return inIsWin ? inProgress + 1 : 0;
    case SponsorBonusType::Unbeaten:
        return isLoss ? 0 : inProgress + 1;
    case SponsorBonusType::Score2OrMore:
        return inProgress + (inGoals >= 2);
    case SponsorBonusType::Concede1Max:
        return inProgress + (inGoalsAgainst <= 1);
    // This one can fall, even below 0: a progress of 2 becomes -1 after a 0-3.
    case SponsorBonusType::GoalDiff:
        return inProgress + inGoals - inGoalsAgainst;
    case SponsorBonusType::ConcedeLessThan:
        return inProgress + inGoalsAgainst;
    case SponsorBonusType::ScoreEveryGame:
        return inProgress + (inGoals > 0);
    case SponsorBonusType::FTUE_PlayGames:
        return inProgress + 1;
    default:
        return inProgress;
    }
}

// Offers the first sponsors, which belong to no league. Each is offered until it or a later one has been
// signed. False if fewer than two are left.
bool OfferFirst(SponsorUserData& outSponsors, const Rules& inRules) {
    std::vector<int32_t> first;
    for (const Entry& entry : inRules.databases.sponsorDatabase->sponsors)
        if (entry.leaguesAvailable.empty() && entry.ID > outSponsors.currentFtueSponsorID)
            first.push_back(entry.ID);
    // With IDs 1, 2 and 3, a club that signed 1 is offered 2 and 3. Once it has signed 2, only 3
    // is left, and the options stay untouched for the caller to draw.
    if (first.size() < 2) return false;
    first.resize(2);
    outSponsors.options = std::move(first);
    return true;
}

}

void Sponsors::CountMatch(Career& ioCareer, bool inIsWin, int32_t inGoals, int32_t inGoalsAgainst) {
    CurrentShirtSponsor* contract = ioCareer.Change<SponsorUserData>()->currentSponsor.get();
    if (!contract || contract->IsOver()) return;
    contract->matchesPlayed++;
    const Entry* sponsor = ioCareer.rules.databases.sponsorDatabase->GetSponsorById(contract->id);
    // The sponsor's targets may have changed since the signature, and the game shows the new ones.
    if (sponsor) contract->secondaryBonusTypes = sponsor->bonusSecondaryTypes;
    auto count = [&](int32_t target, SponsorBonusType type, int32_t& progress) {
        // A run that was long enough keeps counting as such until its bonus is collected.
        bool isRun = type == SponsorBonusType::ConsecutiveWins || type == SponsorBonusType::Unbeaten;
        // Without a database entry the bonus can't be checked, so the run goes on counting and can
        // drop back to 0.
        if (isRun && sponsor && contract->IsBonusCompleted(*sponsor, target)) return;
        progress = Count(type, progress, inIsWin, inGoals, inGoalsAgainst);
    };
    // Target 0 is the main bonus, and the secondary bonus at index i is target i + 1. Types and
    // progress share that index.
    count(0, contract->bonusType, contract->bonusProgress);
    for (size_t i = 0; i < contract->secondaryBonusTypes.size(); i++)
        count(static_cast<int32_t>(i) + 1, contract->secondaryBonusTypes[i],
              contract->secondaryBonusProgress[i]);
}

void Sponsors::CountAction(Career& ioCareer, SponsorBonusType inType) {
    const auto& contract = ioCareer.Get<SponsorUserData>()->currentSponsor;
    if (!contract || contract->IsOver()) return;
    // Change is called only when a bonus asks for this action, and before the progress is touched.
    // One action can count for the main bonus and for secondary ones too.
    if (contract->bonusType == inType) ioCareer.Change<SponsorUserData>(), contract->bonusProgress++;
    for (size_t i = 0; i < contract->secondaryBonusTypes.size(); i++)
        if (contract->secondaryBonusTypes[i] == inType)
            ioCareer.Change<SponsorUserData>(), contract->secondaryBonusProgress[i]++;
}

void Sponsors::DrawOptions(SponsorUserData& outSponsors, Career& ioCareer) {
    // Once the flag is set, the first sponsors are never tried again. While they are offered, the
    // refresh time stays as it was.
    if (!outSponsors.completedFtueSponsors && OfferFirst(outSponsors, ioCareer.rules)) return;
    outSponsors.completedFtueSponsors = true;
    const auto& league = ioCareer.Get<LeagueUserData>()->careerLeagueData;
    std::vector<const Entry*> available;
    // A club without a league draws from the sponsors listed for league 0.
    for (const Entry& entry : ioCareer.rules.databases.sponsorDatabase->sponsors)
        if (std::ranges::find(entry.leaguesAvailable, league ? league->leagueID : 0) !=
            entry.leaguesAvailable.end())
            available.push_back(&entry);

    std::vector<std::pair<const Entry*, const Entry*>> pairs;
    // Both comparisons are strict, so neither offer is better in every way, and two sponsors pair
    // up in one order only. Upfront 500 with bonus 100 pairs with 300 and 200, but not with 300
    // and 100.
    for (const Entry* first : available)
        for (const Entry* second : available)
            if (first->upfrontFee > second->upfrontFee && first->bonusFee < second->bonusFee)
                pairs.emplace_back(first, second);
    // The league needs at least one such pair, since at throws on an empty list.
    auto& drawn = pairs.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(pairs.size()))));
    outSponsors.options = {drawn.first->ID, drawn.second->ID};
    outSponsors.optionsRefreshAvailable = (ioCareer.now + timeBetweenOffers).ticks;
}
