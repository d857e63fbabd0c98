/*
 * Offers footballers at two points of a season and applies the user's pick.
 * RequestSetupMidSeasonFootballers draws either a transfer offer, which is kept in
 * TransferOfferUserData, or a training offer, which isn't stored but drawn again when the pick
 * arrives. Both go through Draw, whose seeds follow from account, season and footballer, so the
 * same candidates give the same offer. The two Apply methods check a flag in LeagueUserData, flip
 * it so that a second pick has no effect, and then change the squad.
 */
#include "server/functions/SeasonReviewFunctions.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"

#include <fmt/format.h>

using namespace PlayFabInterfaces;

// The footballers who were last offered. Drawing them again could give others: somebody whom the user has
// released to make room might be among them.
struct TransferOfferUserData : PlayfabData {
    // The seed is kept beside the id and handed to AddFootballer later, so that the one who joins
    // is the one who was shown.
    std::vector<EndSeasonTransferFootballerData> footballers;
    DERIVED_RECORD(TransferOfferUserData, PlayfabData, footballers)
};
RECORD_TYPE(TransferOfferUserData)

namespace {

constexpr size_t offerCount = 3;

// Decides who is in an offer, and how he looks. It follows from the season and the footballer.
int32_t GetSeed(int32_t inFootballerID, Career& ioCareer) {
    int32_t season = ioCareer.Get<LeagueUserData>()->careerLeagueData->competitionID;
    // The spaces keep the numbers apart: without them, season 1 with footballer 23 and season 12
    // with footballer 3 would both end in "123".
    std::string name = fmt::format("{} {} {}", ioCareer.account.id, season, inFootballerID);
    return SeededRandom(Text::Hash(name)).Next(INT32_MAX);
}

// Sorts by seed and cuts the rest off, so the order of the candidates doesn't matter unless seeds
// are equal. Seeds 50, 10, 40 and 20 leave 10, 20 and 40. Fewer than three candidates give a
// shorter offer.
std::vector<EndSeasonTransferFootballerData> Draw(std::vector<int32_t> inCandidates, Career& ioCareer) {
    std::vector<EndSeasonTransferFootballerData> offer;
    for (int32_t id : inCandidates)
        offer.push_back({id, GetSeed(id, ioCareer)});
    std::ranges::sort(offer, {}, &EndSeasonTransferFootballerData::seed);
    if (offer.size() > offerCount) offer.resize(offerCount);
    return offer;
}

// New footballers for positions of the formation, as good as the league allows.
std::vector<EndSeasonTransferFootballerData> OfferTransfers(Career& ioCareer) {
    const auto& leagues = ioCareer.rules.Get<DesignData>().endSeasonTransferEntries;
    int32_t league = ioCareer.Get<LeagueUserData>()->careerLeagueData->leagueID;
    auto entry = std::ranges::find(leagues, league, &EndSeasonTransferEntry::leagueID);
    // With an empty offer, an id below 0 is the one pick that is still accepted.
    if (entry == leagues.end()) return {};
    auto squad = ioCareer.Get<SquadUserData>();
    // If there is no such formation, the check of positions below lets everybody through.
    const Formation* formation =
        ioCareer.rules.databases.formationsDatabase->GetData(ioCareer.Get<TeamUserData>()->formationID);
    std::vector<int32_t> candidates;
    for (const FootballerDatabaseEntry& footballer : ioCareer.rules.databases.footballerDatabase->data)
        if (std::ranges::find(entry->tiers, footballer.packTier) != entry->tiers.end() &&
            !squad->ContainsFootballer(footballer.id) &&
            (!formation || std::ranges::any_of(formation->positionData, [&](const auto& slot) {
                return footballer.Prefers(slot.slotPosition);
            })))
            candidates.push_back(footballer.id);
    return Draw(std::move(candidates), ioCareer);
}

// Footballers of the squad who can still be upgraded with cards.
std::vector<int32_t> OfferTrainings(Career& ioCareer) {
    Databases& databases = ioCareer.rules.databases;
    auto squad = ioCareer.Get<SquadUserData>();
    std::vector<int32_t> candidates, offer;
    // Starters, substitutes and reserves have the same chance, since the seeds alone decide.
    for (const auto* list : {&squad->startingEleven, &squad->subFootballers, &squad->reserveFootballers})
        for (const auto& footballer : *list)
            if (databases.footballerUpgradeDatabase->GetFootballerUpgradeDatabaseEntry(
                    databases.footballerDatabase->GetFootballerData(footballer->id).rarity, footballer->uLvl))
                candidates.push_back(footballer->id);
    for (const auto& footballer : Draw(std::move(candidates), ioCareer))
        offer.push_back(footballer.footballerID);
    return offer;
}

}

SetupMidSeasonFootballersResult CloudFunctions::RequestSetupMidSeasonFootballers(
    Career& ioCareer, const PlayFabInterfaces::RequestSetupMidSeasonFootballers& inRequest) {
    SetupMidSeasonFootballersResult result{inRequest.isTransferPick, ioCareer.Get<LeagueUserData>(), {}, {}};
    // Runs from right to left: the offer is drawn, stored over the last one, and then copied into
    // the result.
    if (inRequest.isTransferPick)
        result.transferFootballerIDs = ioCareer.Change<TransferOfferUserData>()->footballers =
            OfferTransfers(ioCareer);
    else
        result.trainingFootballerIDs = OfferTrainings(ioCareer);
    return result;
}

ApplyMidSeasonTrainingPickResult CloudFunctions::RequestApplyMidSeasonTrainingPick(
    Career& ioCareer, const PlayFabInterfaces::RequestApplyMidSeasonTrainingPick& inRequest) {
    auto competitions = ioCareer.Get<LeagueUserData>();
    auto squad = ioCareer.Get<SquadUserData>();
    // Drawn from the squad as it is now, so a pick counts if he would be offered at this moment.
    std::vector<int32_t> offer = OfferTrainings(ioCareer);
    bool isOffered = std::ranges::find(offer, inRequest.selectedID) != offer.end();
    // An id of -1 passes this check without being offered: it ends the review and gives no cards.
    if (competitions->isMidSeasonReviewDone || (inRequest.selectedID >= 0 && !isOffered))
        return {competitions, squad};
    ioCareer.Change<LeagueUserData>()->isMidSeasonReviewDone = true;
    if (isOffered) {
        const auto& counts = ioCareer.rules.Get<DesignData>().midSeasonTrainingEntries;
        Rarity rarity =
            ioCareer.rules.databases.footballerDatabase->GetFootballerData(inRequest.selectedID).rarity;
        auto count = std::ranges::find(counts, rarity, &MidSeasonTrainingEntry::rarity);
        // A rarity without an entry ends the review without cards.
        if (count != counts.end())
            ioCareer.Change<SquadUserData>()->GetFootballer(inRequest.selectedID)->dupls += count->cardCount;
    }
    return {competitions, squad};
}

ApplyMidSeasonTransferPickResult CloudFunctions::RequestApplyMidSeasonTransferPick(
    Career& ioCareer, const PlayFabInterfaces::RequestApplyMidSeasonTransferPick& inRequest) {
    auto competitions = ioCareer.Get<LeagueUserData>();
    auto squad = ioCareer.Get<SquadUserData>();
    const auto& offer = ioCareer.Get<TransferOfferUserData>()->footballers;
    auto picked =
        std::ranges::find(offer, inRequest.selectedID, &EndSeasonTransferFootballerData::footballerID);
    // The flag works the other way round than the one for the training: here it has to be set for
    // a pick to count.
    if (!competitions->isSeasonEndReviewPending || (inRequest.selectedID >= 0 && picked == offer.end()))
        return {competitions, squad};
    ioCareer.Change<LeagueUserData>()->isSeasonEndReviewPending = false;
    if (picked != offer.end())
        ClubRecords::AddFootballer(*ioCareer.Change<SquadUserData>(), picked->footballerID, picked->seed,
                                   ioCareer.rules);
    return {competitions, squad};
}
