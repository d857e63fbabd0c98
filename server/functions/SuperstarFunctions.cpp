/*
 * Runs the superstar market: drawing the list of offers, signing from it, extending contracts and
 * removing superstars whose contract has run out. An offer is drawn with its price and seed and
 * kept in the transfer record, and a signing must name that footballer and seed to find it again.
 * Signing and extending add to rContract, and the expiry request acts once it is 0, moving expired
 * starters out of the eleven before it clears the other two lists. League and design data decide
 * which rarities appear and what an extension costs.
 */
#include "server/functions/SuperstarFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/EngineRandom.h"
#include "server/FootballerDraw.h"

using namespace PlayFabInterfaces;

namespace {

// The free renewal is open only to a contract with this much or less left.
constexpr int32_t freeRenewalMatches = 3;

const FootballerDatabaseEntry& GetEntry(int32_t inID, Career& ioCareer) {
    return ioCareer.rules.databases.footballerDatabase->GetFootballerData(inID);
}

int32_t GetLeague(Career& ioCareer) { return ioCareer.Get<LeagueUserData>()->careerLeagueData->leagueID; }

// Reads the records when it is called, so call it after the changes that the answer should show.
SuperstarTransferResult GetResult(bool inSuccess, Career& ioCareer) {
    return {ioCareer.Get<SuperstarTransferUserData>(), ioCareer.Get<SquadUserData>(),
            ioCareer.wallet.GetResult(inSuccess)};
}

// The row of this league, or of the last one before it that has a row.
template <class Row> const Row* FindLeague(const std::vector<Row>& inRows, int32_t inLeague) {
    // The rows must be sorted by rising leagueID, as the last match wins. With rows for 0, 3 and
    // 5, league 4 gets row 3. The result is null if even the first row lies above the league.
    const Row* found = nullptr;
    for (const Row& row : inRows)
        if (row.leagueID <= inLeague) found = &row;
    return found;
}

// Draws each currency in whole steps, with both limits rounded down to a step: 100 to 250 in steps
// of 50 is drawn as a count from 2 upwards, times 50. The steps must not be 0, since they are
// divisors. A rarity without a row gives an empty price.
std::vector<CostData> DrawPrice(Rarity inRarity, const DesignData& inDesign) {
    auto draw = [](int32_t least, int32_t most, int32_t step) {
        return EngineRandom::Range(least / step, most / step + 1) * step;
    };
    std::vector<CostData> price;
    for (const auto& row : inDesign.superstarSigningCosts) {
        if (row.rarity != inRarity) continue;
        price = {
            {Currency::Money, draw(row.minSC, row.maxSC, inDesign.superstarSigningCostFluctuateSC)},
            {Currency::SuperstarToken, draw(row.minSS, row.maxSS, inDesign.superstarSigningCostFluctuateSS)},
            {Currency::Influence, draw(row.minHC, row.maxHC, inDesign.superstarSigningCostFluctuateHC)}};
        // Leaves only the currencies that really cost something.
        std::erase_if(price, [](const CostData& cost) { return cost.amount <= 0; });
    }
    return price;
}

void DrawList(SuperstarTransferUserData& outTransfers, Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    // Empties the stored list at once, so a league without slots ends up with no offers. The old
    // offers are kept to avoid showing them again.
    auto last = std::exchange(outTransfers.transferList, {});
    const auto* slots = FindLeague(design.superstarTransferSlots, GetLeague(ioCareer));
    if (!slots) return;
    // At most one goalkeeper, since no club needs more.
    bool hasGoalkeeper = EngineRandom::Range(0.0f, 1.0f) >= design.superstarTransferGKChance;
    auto isOn = [](const std::vector<SuperstarTransferData>& list, int32_t id) {
        return std::ranges::find(list, id, &SuperstarTransferData::footballerID) != list.end();
    };
    // hasGoalkeeper also starts out true when the roll rules goalkeepers out: with a chance of
    // 0.2, a roll of 0.7 bars them from the whole list. The lambda captures by reference, so it
    // sees each pick made so far.
    auto canCome = [&](const FootballerDatabaseEntry& footballer) {
        return !(hasGoalkeeper && footballer.Prefers(FootballerPosition::GoalKeeper)) &&
               !ioCareer.Get<SquadUserData>()->ContainsFootballer(footballer.id) &&
               !isOn(outTransfers.transferList, footballer.id);
    };
    auto isNew = [&](const FootballerDatabaseEntry& footballer) {
        return canCome(footballer) && !isOn(last, footballer.id);
    };
    for (Rarity rarity : slots->rarities) {
        // Finds the pack tiers that stand for this rarity.
        FootballerDraw::Rates rates;
        for (PackTier tier = PackTier::Star_1; tier <= PackTier::Superstar_3;
             tier = static_cast<PackTier>(Number(tier) + 1))
            if (ConvertPackTierToRarity(tier) == rarity) rates.push_back({tier, 1});
        const FootballerDatabaseEntry* footballer = FootballerDraw::Draw(rates, isNew, ioCareer.rules);
        // Prefers somebody who was not on the last list, but repeats a footballer rather than lose
        // the slot. If that fails too, the slot is skipped and the list is shorter.
        if (!footballer) footballer = FootballerDraw::Draw(rates, canCome, ioCareer.rules);
        if (!footballer) continue;
        hasGoalkeeper |= footballer->Prefers(FootballerPosition::GoalKeeper);
        SuperstarTransferData offer;
        offer.index = static_cast<int32_t>(outTransfers.transferList.size());
        offer.footballerID = footballer->id;
        offer.footballerSeed = FootballerDraw::DrawSeed();
        offer.cost = DrawPrice(rarity, design);
        outTransfers.transferList.push_back(offer);
    }
}

int32_t CountSuperstars(const SquadUserData& inSquad) {
    int32_t count = 0;
    for (const auto* list : {&inSquad.startingEleven, &inSquad.subFootballers, &inSquad.reserveFootballers})
        for (const auto& footballer : *list)
            count += IsSuperstar(footballer->rarity);
    return count;
}

// Exactly 0 counts as expired; a negative rContract does not.
bool HasExpired(const FootballerUserData& inFootballer) {
    return IsSuperstar(inFootballer.rarity) && inFootballer.rContract == 0;
}

// Replaces a starter with the best footballer for his slot from the bench or the reserves. Injured ones come
// last, since a match is about to begin. False if there is nobody.
bool Replace(std::shared_ptr<FootballerUserData>& ioStarter, SquadUserData& ioSquad, Career& ioCareer) {
    const Formation* formation =
        ioCareer.rules.databases.formationsDatabase->GetData(ioCareer.Get<TeamUserData>()->formationID);
    int32_t slot = ioStarter->fPosID;
    std::shared_ptr<FootballerUserData>* best = nullptr;
    std::tuple<bool, bool, float> bestWorth;
    for (auto* list : {&ioSquad.subFootballers, &ioSquad.reserveFootballers})
        for (auto& footballer : *list) {
            if (HasExpired(*footballer)) continue;
            bool fits =
                formation && GetEntry(footballer->id, ioCareer)
                                 .Prefers(formation->positionData.at(static_cast<size_t>(slot)).slotPosition);
            // Tuples compare from left to right, so fitness outweighs position and position
            // outweighs strength: a healthy footballer out of position rated 60 beats an injured
            // one in position rated 90. Without a formation nobody fits, and strength decides
            // sooner.
            std::tuple worth(footballer->fitness != FootballerFitness::Injured, fits,
                             ClubRecords::GetOverall(*footballer, ioCareer.rules));
            // On a tie the first one found stays, so the bench goes before the reserves.
            if (best && worth <= bestWorth) continue;
            best = &footballer;
            bestWorth = worth;
        }
    if (!best) return false;
    // Swaps the pointers, so the old starter lands in the newcomer's place on the bench or in the
    // reserves, where the caller can remove him. From here on ioStarter is the newcomer.
    std::swap(*best, ioStarter);
    ioStarter->fPosID = slot;
    (*best)->fPosID = -1;
    return true;
}

}

SuperstarTransferResult CloudFunctions::RefreshSuperstarTransferList(
    Career& ioCareer, const PlayFabInterfaces::RequestSuperstarRefreshTransferList& inRequest) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    bool isDue = ioCareer.Get<SuperstarTransferUserData>()->nextRefreshUTC <= ioCareer.now.ticks;
    // Another of the user's devices has already asked for the new list: this one gets it too.
    if (!isDue && !inRequest.isForceRefresh) return GetResult(true, ioCareer);
    if (!isDue && !ioCareer.wallet.Pay({design.superstarTransferRefreshCost})) {
        // A refused refresh is the one answer sent without the transfer record.
        SuperstarTransferResult refusal = GetResult(false, ioCareer);
        refusal.superstarTransferUserData = nullptr;
        return refusal;
    }
    auto transfers = ioCareer.Change<SuperstarTransferUserData>();
    DrawList(*transfers, ioCareer);
    // Counts from now even after an early, paid refresh: with a wait of 24 hours, paying after 10
    // puts the next free list 34 hours after the previous one.
    transfers->nextRefreshUTC = (ioCareer.now + TimeSpan::Hours(design.superstarTransferRefreshHours)).ticks;
    return GetResult(true, ioCareer);
}

SuperstarTransferResult
CloudFunctions::RequestSignSuperstar(Career& ioCareer,
                                     const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    // list and offer point into this record and are used again after the Change below, which must
    // therefore leave the same object in place.
    auto& list = ioCareer.Get<SuperstarTransferUserData>()->transferList;
    auto offer = std::ranges::find_if(list, [&](const SuperstarTransferData& each) {
        return each.footballerID == inRequest.footballerID && each.footballerSeed == inRequest.seed;
    });
    // Payment is tried last, so a vanished offer or a full set of superstars costs nothing.
    if (offer == list.end() || CountSuperstars(*ioCareer.Get<SquadUserData>()) >= design.maxSuperstars ||
        !ioCareer.wallet.Pay(offer->cost))
        return GetResult(false, ioCareer);
    auto footballer = ClubRecords::AddFootballer(*ioCareer.Change<SquadUserData>(), offer->footballerID,
                                                 offer->footballerSeed, ioCareer.rules);
    // A negative rContract counts as 0 here, so the new term is not shortened. The sum is capped:
    // with a cap of 30, 25 plus 10 gives 30.
    footballer->rContract = std::min(design.maxSuperstarsContract, std::max(0, footballer->rContract) +
                                                                       design.superstarContractsFromTransfer);
    ioCareer.Change<SuperstarTransferUserData>();
    list.erase(offer);
    return GetResult(true, ioCareer);
}

SuperstarTransferResult CloudFunctions::RequestContractExtension(
    Career& ioCareer, const PlayFabInterfaces::RequestSuperstarTransferFunction& inRequest) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    auto footballer = ioCareer.Get<SquadUserData>()->GetFootballer(inRequest.footballerID);
    int32_t length = design.superstarContractExtensionLength;
    if (!footballer || !IsSuperstar(footballer->rarity) ||
        footballer->rContract + length >= design.maxSuperstarsContract)
        return GetResult(false, ioCareer);
    int32_t league = GetLeague(ioCareer);
    bool isFree = league == 0 && footballer->rContract <= freeRenewalMatches &&
                  !ioCareer.Get<SuperstarTransferUserData>()->hasCompletedFreeRenewal;
    const auto& prices = design.superstarContractCosts;
    auto price = std::ranges::find(prices, footballer->rarity,
                                   &DesignData::SuperstarContractCostDatabaseEntry::rarity);
    // A free renewal needs no price row. Otherwise a rarity without one is refused, not extended
    // for nothing.
    if (!isFree && (price == prices.end() || !ioCareer.wallet.Pay(price->GetCost(league))))
        return GetResult(false, ioCareer);
    // Only a renewal that was really free uses up the right to one.
    if (isFree) ioCareer.Change<SuperstarTransferUserData>()->hasCompletedFreeRenewal = true;
    ioCareer.Change<SquadUserData>();
    footballer->rContract = std::max(0, footballer->rContract) + length;
    return GetResult(true, ioCareer);
}

SuperstarTransferResult CloudFunctions::RequestExpireSuperstarContract(Career& ioCareer) {
    auto squad = ioCareer.Get<SquadUserData>();
    auto hasExpired = [](const auto& footballer) { return HasExpired(*footballer); };
    if (std::ranges::none_of(squad->startingEleven, hasExpired) &&
        std::ranges::none_of(squad->subFootballers, hasExpired) &&
        std::ranges::none_of(squad->reserveFootballers, hasExpired))
        return GetResult(true, ioCareer);
    ioCareer.Change<SquadUserData>();
    // Starters must be replaced before the lists are cleared, because the swap moves the expired
    // ones into those lists. If nobody can step in, the starter keeps his place, since the eleven
    // itself is never shortened.
    for (auto& starter : squad->startingEleven)
        if (HasExpired(*starter)) Replace(starter, *squad, ioCareer);
    for (auto* list : {&squad->subFootballers, &squad->reserveFootballers})
        std::erase_if(*list, hasExpired);
    ClubRecords::FillBench(*squad, ioCareer.rules);
    auto isStarter = [&](int32_t id) {
        return std::ranges::any_of(squad->startingEleven, [&](const auto& each) { return each->id == id; });
    };
    // Checked once the eleven is final. The roles hold footballer IDs, and they are filled again
    // only if one of them belongs to somebody who no longer starts.
    if (!std::ranges::all_of(*ioCareer.Get<TeamUserData>()->teamRoles, isStarter))
        ClubRecords::FillRoles(*ioCareer.Change<TeamUserData>(), *squad, ioCareer.rules);
    return GetResult(true, ioCareer);
}
