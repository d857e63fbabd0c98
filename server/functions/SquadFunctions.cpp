/*
 * Changes line-up, tactics, roles, looks, fitness and levels of a squad, and releases footballers.
 * The squad is split into the eleven, the bench and the reserves; after Swap, the index of a
 * starter equals his fPosID, and those who left the eleven have noSlot. Swap works on a copy,
 * which replaces the record only if a complete eleven results. The other requests write to the
 * record directly, once their checks and any payment have succeeded. Some actions also count
 * towards targets of the sponsor, and their results include his record.
 */
#include "server/functions/SquadFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/ReleaseReward.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/SponsorUserData.h"
#include "match/session/TacticsDatabases.h"
#include "server/Packs.h"
#include "server/Shop.h"
#include "server/Sponsors.h"
#include "server/SquadCondition.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

// Used both for fPosID and for the position in a requested swap.
constexpr int32_t noSlot = -1;
constexpr size_t elevenCount = 11;
using Footballers = SquadUserData::Footballers;

// A place on the bench or among the reserves.
struct Place {
    // Points into the squad that is being changed. The index stays right because Swap overwrites
    // entries of these lists but doesn't insert or erase any.
    Footballers* list;
    size_t index;
    // Who stood here at the start. The entry in the list is overwritten during the swap, but his
    // new slot is still looked up afterwards.
    std::shared_ptr<FootballerUserData> owner;
};

// All moves happen at once, and only name slots of the formation. A footballer who loses his slot gets the
// place of the one who takes it. A substitute and a reserve who are both named without a slot swap their
// lists. If no eleven results, returns false and leaves the squad unusable.
bool Swap(const std::vector<FootballerPositionSwap>& inSwaps, SquadUserData& ioSquad) {
    // The requested slot by footballer id. A footballer who isn't in the squad, or is named twice,
    // makes the whole swap fail.
    std::map<int32_t, int32_t> newSlots;
    for (const FootballerPositionSwap& swap : inSwaps)
        if (!ioSquad.ContainsFootballer(swap.footballerID) ||
            !newSlots.emplace(swap.footballerID, swap.formationPosition).second)
            return false;
    // Anybody who isn't named keeps his slot. This reads fPosID, so the old values have to stay
    // until the lists are done.
    auto getSlot = [&](const FootballerUserData& footballer) {
        auto slot = newSlots.find(footballer.id);
        return slot != newSlots.end() ? slot->second : footballer.fPosID;
    };

    // Substitutes and reserves who aren't named keep their places, which are therefore not up for
    // exchange.
    std::vector<Place> places;
    for (Footballers* list : {&ioSquad.subFootballers, &ioSquad.reserveFootballers})
        for (size_t i = 0; i < list->size(); i++)
            if (newSlots.contains((*list)[i]->id)) places.push_back({list, i, (*list)[i]});

    Footballers eleven(elevenCount), leaving;
    Footballers candidates = ioSquad.startingEleven;
    for (const Place& place : places)
        candidates.push_back(place.owner);
    for (const auto& footballer : candidates) {
        int32_t slot = getSlot(*footballer);
        // The first one to ask for a slot gets it. If a substitute is sent to slot 4 but the
        // starter there isn't named, the starter claims 4 first, and the substitute falls through
        // to the refusal. So the starter has to be named too, with another slot or -1.
        if (slot >= 0 && slot < std::ssize(eleven) && !eleven[static_cast<size_t>(slot)])
            eleven[static_cast<size_t>(slot)] = footballer;
        else if (slot != noSlot)
            return false;
        else if (footballer->fPosID != noSlot)
            leaving.push_back(footballer);
    }
    // A starter was sent off and nobody took his slot.
    if (std::ranges::find(eleven, nullptr) != eleven.end()) return false;

    // Shrinks as places are handed out, so that no place is given to two footballers. The full
    // list is still needed for the loop below.
    std::vector<Place> free = places;
    // Puts the footballer on the first free place that the condition accepts. False if there is
    // none.
    auto take = [&](const std::shared_ptr<FootballerUserData>& footballer, auto isWanted) {
        auto place = std::ranges::find_if(free, isWanted);
        if (place == free.end()) return false;
        (*place->list)[place->index] = footballer;
        free.erase(place);
        return true;
    };
    // Those who are named without a slot and had none before change lists, and come first because
    // they need a place in the other list. Substitute A and reserve B, both with -1, take over
    // each other's index. A substitute who is named alone finds no such place, and the swap fails.
    for (const Place& old : places)
        if (getSlot(*old.owner) == noSlot &&
            !take(old.owner, [&](const Place& place) { return place.list != old.list; }))
            return false;
    // The first try looks for the place of whoever takes over his slot. It finds nothing in a
    // chain: if A leaves slot 3, B moves from 5 to 3 and substitute C goes to 5, then B had no
    // place on a list, and A gets the one of C by the second try.
    for (const auto& footballer : leaving)
        if (!take(footballer,
                  [&](const Place& place) { return getSlot(*place.owner) == footballer->fPosID; }) &&
            !take(footballer, [](const Place&) { return true; }))
            return false;

    // From here on nothing can fail, and the old slots aren't needed any more.
    ioSquad.startingEleven = std::move(eleven);
    for (size_t slot = 0; slot < elevenCount; slot++)
        ioSquad.startingEleven[slot]->fPosID = static_cast<int32_t>(slot);
    for (const auto& footballer : leaving)
        footballer->fPosID = noSlot;
    return true;
}

// Only matters if a goalkeeper leaves: a squad without one can still release others.
bool KeepsGoalkeeper(const SquadUserData& inSquad, const std::set<int32_t>& inLeaving,
                     FootballerDatabase& inDatabase) {
    // The first preferred position decides, so somebody who can also play in goal doesn't count.
    auto isGoalkeeper = [&](int32_t id) {
        return inDatabase.GetFootballerData(id).preferedPosition.at(0) == FootballerPosition::GoalKeeper;
    };
    if (std::ranges::none_of(inLeaving, isGoalkeeper)) return true;
    for (const Footballers* list :
         {&inSquad.startingEleven, &inSquad.subFootballers, &inSquad.reserveFootballers})
        for (const auto& footballer : *list)
            if (footballer && !inLeaving.contains(footballer->id) && isGoalkeeper(footballer->id))
                return true;
    return false;
}

bool IsStarter(const SquadUserData& inSquad, int32_t inID) {
    // Expects that no slot of the eleven is empty.
    return std::ranges::any_of(inSquad.startingEleven,
                               [&](const auto& starter) { return starter->id == inID; });
}

}

SwapPlayerResult CloudFunctions::RequestSwapPlayer(Career& ioCareer,
                                                   const PlayFabInterfaces::RequestSwapPlayer& inRequest) {
    // Swap can give up halfway, so it must not work on the record itself.
    SquadUserData swapped = DeepCopy(*ioCareer.Get<SquadUserData>());
    // If the answer has no squad, the game undoes the swaps.
    if (!Swap(inRequest.swaps, swapped)) return {};
    auto squad = ioCareer.Change<SquadUserData>();
    *squad = std::move(swapped);

    // Only starters may have a role. The game sends its own choice afterwards.
    auto team = ioCareer.Get<TeamUserData>();
    // As long as everybody with a role still starts, the roles are left alone.
    if (!std::ranges::all_of(*team->teamRoles, [&](int32_t id) { return IsStarter(*squad, id); }))
        ClubRecords::FillRoles(*ioCareer.Change<TeamUserData>(), *squad, ioCareer.rules);
    return {squad};
}

SetTeamTacticResult
CloudFunctions::RequestSetTeamTactic(Career& ioCareer,
                                     const PlayFabInterfaces::RequestSetTeamTactic& inRequest) {
    auto team = ioCareer.Change<TeamUserData>();
    Databases& databases = ioCareer.rules.databases;
    // The two lists belong together by index, and the shorter one sets the number. An id that
    // isn't accepted skips its own entry, while the others still apply.
    for (size_t i = 0; i < std::min(inRequest.tacticTypes.size(), inRequest.tacticIDs.size()); i++) {
        int32_t id = inRequest.tacticIDs[i];
        switch (inRequest.tacticTypes[i]) {
        case TeamTacticType::Formation:
            if (!databases.formationsDatabase->GetData(id)) break;
            // The exchange returns the old id, so sending the current formation again doesn't
            // count for the sponsor.
            if (std::exchange(team->formationID, id) != id)
                Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_ChangeFormation);
            break;
        case TeamTacticType::Mentality:
            if (databases.mentalitiesDatabase->GetData(id)) team->mentalityID = id;
            break;
        case TeamTacticType::Playstyle:
            // A playstyle has to be unlocked, whereas formations and mentalities only have to
            // exist.
            if (std::ranges::find(team->unlockedPlaystyles, id) == team->unlockedPlaystyles.end()) break;
            if (std::exchange(team->playstyleID, id) != id)
                Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_ChangePlaystyle);
            break;
        case TeamTacticType::Count:
            break;
        }
    }
    return {team, ioCareer.Get<SponsorUserData>()};
}

std::shared_ptr<TeamUserData>
CloudFunctions::RequestSetTeamRoles(Career& ioCareer,
                                    const PlayFabInterfaces::RequestSetTeamRoles& inRequest) {
    auto squad = ioCareer.Get<SquadUserData>();
    auto team = ioCareer.Change<TeamUserData>();
    // A single id outside the eleven leaves all roles as they were. The answer shows which ones
    // are in force.
    if (std::ranges::all_of(inRequest.roles, [&](int32_t id) { return IsStarter(*squad, id); }))
        team->teamRoles = inRequest.roles;
    return team;
}

void CloudFunctions::RequestUpdateIDs(Career& ioCareer,
                                      const PlayFabInterfaces::RequestUpdateIDs& inRequest) {
    auto squad = ioCareer.Change<SquadUserData>();
    const auto& looks = ioCareer.rules.databases.footballerVisualsDatabase->data;
    for (size_t i = 0; i < std::min(inRequest.ids.size(), inRequest.newIds.size()); i++) {
        auto look = std::ranges::find(looks, inRequest.newIds[i], &FootballerVisualsDatabaseEntry::id);
        auto footballer = squad->GetFootballer(inRequest.ids[i]);
        // A look must belong to the same footballer. His id stays, and just the visual one
        // changes.
        if (footballer && look != looks.end() && look->dataID == footballer->id)
            footballer->visualID = look->id;
    }
}

std::shared_ptr<SquadUserData> CloudFunctions::RequestRecoverSquadTimers(Career& ioCareer) {
    auto squad = ioCareer.Change<SquadUserData>();
    SquadCondition::RecoverDue(*squad, ioCareer);
    ClubRecords::FillBench(*squad, ioCareer.rules);
    return squad;
}

RecoverFitnessResult
CloudFunctions::RequestRecoverFitness(Career& ioCareer,
                                      const PlayFabInterfaces::RequestRecoverFitness& inRequest) {
    auto squad = ioCareer.Change<SquadUserData>();
    auto footballer = squad->GetFootballer(inRequest.footballerID);
    if (!footballer || footballer->fitness == FootballerFitness::MatchFit)
        return {squad, ioCareer.wallet.GetResult(false), ioCareer.Get<SponsorUserData>()};

    const auto& design = ioCareer.rules.Get<DesignData>();
    // The half is rounded down: a cost of 25 gives 12 for low fitness.
    int32_t price = footballer->fitness == FootballerFitness::Injured ? design.recoverInjuryCost
                    : footballer->fitness == FootballerFitness::Low   ? design.recoverFitnessCost / 2
                                                                      : design.recoverFitnessCost;
    bool isPaid = ioCareer.wallet.Pay({{Currency::Influence, price}});
    if (isPaid) {
        footballer->fitness = FootballerFitness::MatchFit;
        footballer->mPlayed = 0;
        // Follows the change of fitness, so that the times are set for the squad as it is now.
        SquadCondition::SetTimes(*squad, ioCareer);
        Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_UseBooats);
    }
    return {squad, ioCareer.wallet.GetResult(isPaid), ioCareer.Get<SponsorUserData>()};
}

UpgradePlayerResult
CloudFunctions::RequestUpgradePlayer(Career& ioCareer,
                                     const PlayFabInterfaces::RequestUpgradePlayer& inRequest) {
    auto squad = ioCareer.Change<SquadUserData>();
    auto footballer = squad->GetFootballer(inRequest.footballerID);
    Databases& databases = ioCareer.rules.databases;
    // Null for superstars, and at the highest level.
    const FootballerUpgradeDatabaseEntry* step =
        footballer
            ? databases.footballerUpgradeDatabase->GetFootballerUpgradeDatabaseEntry(
                  databases.footballerDatabase->GetFootballerData(footballer->id).rarity, footballer->uLvl)
            : nullptr;
    // The payment comes last, so no money is taken if there are too few cards.
    if (!step || footballer->dupls < step->cardsRequired ||
        !ioCareer.wallet.Pay({{Currency::Money, step->cost}}))
        return {squad, ioCareer.wallet.GetResult(false)};
    // Cards beyond the cost are kept: 12 cards and a step for 10 leave 2 for the next level.
    footballer->dupls -= step->cardsRequired;
    footballer->uLvl++;
    return {squad, ioCareer.wallet.GetResult(true)};
}

ReleasePlayersResult
CloudFunctions::RequestReleasePlayers(Career& ioCareer,
                                      const PlayFabInterfaces::RequestReleasePlayers& inRequest) {
    auto squad = ioCareer.Change<SquadUserData>();
    auto training = ioCareer.Change<TrainingUserData>();
    // An id that is sent twice is rewarded once.
    std::set<int32_t> ids(inRequest.footballerIDs.begin(), inRequest.footballerIDs.end());
    // Everything is checked before the first one leaves, since rewards and removals below aren't
    // undone. An empty request passes and changes nobody.
    bool isPossible = std::ranges::all_of(
        ids, [&](int32_t id) { return squad->ContainsFootballer(id) && !IsStarter(*squad, id); });
    isPossible = isPossible && KeepsGoalkeeper(*squad, ids, *ioCareer.rules.databases.footballerDatabase);
    // Whether the squad is full has to be asked before the removals, after which it no longer
    // would be.
    int32_t league = ioCareer.Get<LeagueUserData>()->careerLeagueData->leagueID;
    // The user may be making room for the footballer in the store, who therefore stays on offer.
    if (auto offer = Shop::FindSoloPlayer(ioCareer); offer && isPossible && Packs::IsSquadFull(ioCareer))
        squad->keptOfferID = offer->footballer->id;
    if (isPossible)
        for (int32_t id : ids) {
            // The reward depends on his contract, so it is worked out while he is still in the
            // squad.
            for (const CostData& reward : GetReleaseReward(
                     ioCareer.rules.databases.footballerDatabase->GetFootballerData(id),
                     squad->GetFootballer(id)->rContract, league, ioCareer.rules.Get<DesignData>(),
                     ioCareer.rules.Get<FootballersDesignData>()))
                ioCareer.wallet.Earn(reward.currency, reward.amount);
            // The eleven can be left out, because starters were refused above.
            for (Footballers* list : {&squad->subFootballers, &squad->reserveFootballers})
                std::erase_if(*list, [&](const auto& footballer) { return footballer->id == id; });
            // His training ends with him, as a job would otherwise refer to somebody who isn't in
            // the squad.
            std::erase_if(training->trainingJobs,
                          [&](const TrainingJob& job) { return job.footballerId == id; });
        }
    ClubRecords::FillBench(*squad, ioCareer.rules);
    return {squad, training, ioCareer.wallet.GetResult(isPossible)};
}
