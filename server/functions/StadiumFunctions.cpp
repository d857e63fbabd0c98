/*
 * Handles what a club does with its stadium: building stands, laying the pitch, choosing land and
 * climate, owning stadiums in several regions, and likes. StadiumUserData holds the stadium in
 * use, and its prestigeData a copy of each regional one, between which CopyMainFields moves the
 * data. Requests that cost something check first, pay next and change the record last. BuildStand
 * stores the new pieces at once together with a BuildJob, which RushStadiumSectionJob can shorten
 * and CheckStadiumSectionJobs removes when it is complete.
 */
#include "server/functions/StadiumFunctions.h"

#include "backend/TutorialUserData.h"
#include "club/PlayerUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "data/DesignData.h"
#include "data/GameStartDesignData.h"
#include "data/StadiumDesignData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/Founding.h"
#include "server/Inputs.h"
#include "server/Sponsors.h"
#include "server/TimedJobs.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/Stadium.h"
#include "stadium/world/scenery/LandDraw.h"

using namespace PlayFabInterfaces;

namespace {

template <class ID> bool Contains(const std::vector<ID>& inIDs, const ID& inID) {
    return std::ranges::find(inIDs, inID) != inIDs.end();
}

// The piece that was asked for. Null if it doesn't exist, doesn't fit the stand or isn't unlocked.
const StadiumDatabaseEntry* FindPiece(int32_t inID, StadiumCategory inCategory,
                                      const RequestUpgradeStadiumSection& inRequest, Career& ioCareer) {
    const auto& parts = ioCareer.rules.databases.stadiumDatabase->stadiumParts;
    auto part = std::ranges::find(parts, inID, &StadiumDatabaseEntry::ID);
    // The ids come from the request, so each must fit its field: a roof sent as seating, a piece
    // of another level or a corner piece for a side is refused.
    if (part == parts.end() || part->category != inCategory || part->level != inRequest.level ||
        part->pieceType != Stadium::DirectionToPiece(inRequest.direction))
        return nullptr;
    bool isOpenRoof = inCategory == StadiumCategory::Roof && part->stadiumType == "Any"; // of no style
    // A style is open either to everybody from the start or to this club by its own unlocks.
    bool isUnlocked = isOpenRoof ||
                      Contains(ioCareer.rules.Get<GameStartDesignData>().initialStadiumStyles, part->style) ||
                      Contains(ioCareer.Get<StadiumUserData>()->unlockedStadiumStyles, part->style);
    return isUnlocked ? &*part : nullptr;
}

// Pieces can only be built in the combinations of the database. One without a roof may have a roof that has
// no model.
bool IsLook(const RequestUpgradeStadiumSection& inRequest, Databases& ioDatabases) {
    const StadiumGroupDatabase& looks = *ioDatabases.stadiumGroupDatabase;
    // The exact combination comes first. Only if it is missing may the roof be looked up as -1.
    if (looks.GetGroupEntryFromIDs(inRequest.claddingId, inRequest.roofId, inRequest.seatingId)) return true;
    const auto& parts = ioDatabases.stadiumDatabase->stadiumParts;
    auto roof = std::ranges::find(parts, inRequest.roofId, &StadiumDatabaseEntry::ID);
    // An id that isn't in the database counts as no roof, just like one without a model.
    bool isOpen = roof == parts.end() || roof->model.empty();
    return isOpen && looks.GetGroupEntryFromIDs(inRequest.claddingId, -1, inRequest.seatingId);
}

// Serves two cases: one level higher, which takes time, or other pieces on the same level, which
// don't. For a stand on level 2 this means that 3 and 2 are possible, while 1 and 4 are refused.
bool BuildStand(Career& ioCareer, const RequestUpgradeStadiumSection& inRequest) {
    auto stadium = ioCareer.Get<StadiumUserData>();
    // The cast turns a negative number into a huge one, so that a single comparison covers both
    // ends of the range.
    auto place = static_cast<size_t>(Number(inRequest.direction));
    if (place >= stadium->sectionData.size()) return false;
    StadiumStandUserData& stand = stadium->sectionData[place];
    // A stand with a job is blocked until CheckStadiumSectionJobs has removed it, even if its time
    // is over.
    if (stand.buildJob || inRequest.level < 1) return false;

    bool isLevelUp = inRequest.level == stand.level + 1;
    // A first level is possible without any unlock, and the design sets the upper end. With a
    // maximum of 5, an unlocked level of 0 gives 1, and one of 7 gives 5.
    int32_t highest = std::min(ioCareer.rules.Get<StadiumDesignData>().stadiumUpgradeMax,
                               std::max(1, ioCareer.Get<TeamCustomisationUserData>()->unlockedStadiumLevel));
    if (isLevelUp ? inRequest.level > highest || !Stadium::CanBeUpgraded(*stadium, inRequest.direction)
                  : inRequest.level != stand.level)
        return false;
    if (!IsLook(inRequest, ioCareer.rules.databases)) return false;

    int32_t price = 0;
    float minutes = 0;
    bool isChanged = false;
    const struct {
        StadiumCategory category;
        int32_t newID, oldID;
    } pieces[] = {{StadiumCategory::Seating, inRequest.seatingId, stand.seatingId},
                  {StadiumCategory::Cladding, inRequest.claddingId, stand.claddingId},
                  {StadiumCategory::Roof, inRequest.roofId, stand.roofId}};
    for (const auto& piece : pieces) {
        // Looked up before unchanged pieces are skipped, so these have to be valid for the
        // requested level too. A piece of the old level therefore makes a level-up fail.
        const StadiumDatabaseEntry* part = FindPiece(piece.newID, piece.category, inRequest, ioCareer);
        if (!part) return false;
        // What stays costs neither money nor time. If seating for 100 and a roof for 50 are new
        // and the cladding is kept, the price is 150.
        if (piece.newID == piece.oldID) continue;
        isChanged = true;
        price += part->costInThousands;
        minutes += part->upgradeTime;
    }
    // The last check, so money is only taken if the stand will be built. A request without a new
    // piece is refused.
    if (!isChanged || !ioCareer.wallet.Pay({{Currency::Money, price}})) return false;

    // Reports the change of the record. The result isn't needed, since stand already refers into
    // it.
    ioCareer.Change<StadiumUserData>();
    const auto& design = ioCareer.rules.Get<DesignData>();
    auto job = std::make_shared<BuildJob>();
    job->isLevelUp = isLevelUp;
    // 90 minutes make 1.5 hours, and with a rush cost of 20 an hour the price to rush is 30.
    float hours = isLevelUp ? minutes / 60 : 0;
    TimedJobs::Start(*job, hours, hours * static_cast<float>(design.rushCostPerHour),
                     design.rushStadiumUpgradeAdCap, ioCareer.now);
    // Moves the end before the current time. There is still a job, so that the next check clears
    // it and reports a change.
    if (!isLevelUp) job->timeCompleted--; // other pieces are ready at once
    // The new level and pieces are stored while the building goes on. Whether the stand is
    // finished can only be told from its job.
    stand.level = inRequest.level;
    stand.seatingId = inRequest.seatingId;
    stand.claddingId = inRequest.claddingId;
    stand.roofId = inRequest.roofId;
    stand.buildJob = job;
    if (isLevelUp) Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_Stadium_Upgrade_Level1);
    return true;
}

// Only checks the range, since the colours themselves are in the game's theme.
bool IsColour(int32_t inColour) { return inColour >= -1 && inColour <= INT8_MAX; }

// The pitch, what lies around it, and the colours of the stands.
bool LayPitch(Career& ioCareer, const RequestUpgradeStadiumSection& inRequest) {
    const StadiumPitchUserData& pitch = *ioCareer.Get<StadiumUserData>()->pitchData;
    const auto& owned = ioCareer.Get<TeamCustomisationUserData>()->unlockedPitchIDs;
    // Without a list of pitches the club owns none.
    if (!owned || !Contains(*owned, inRequest.pitchId)) return false;
    bool isPaved = inRequest.pavedSurround;
    // IsColour accepts -1, but a paved surround needs a colour of its own.
    if (isPaved && (inRequest.color < 0 || !IsColour(inRequest.color))) return false;
    if (!std::ranges::all_of(inRequest.colorIndex, IsColour)) return false;

    // A copy, so that the price can be worked out from the difference between the old pitch and
    // the new one before anything is stored.
    StadiumPitchUserData changed = pitch;
    changed.id = inRequest.pitchId;
    changed.pavedSurround = isPaved;
    // Without paving the old colour stays in the record.
    if (isPaved) changed.color = inRequest.color;
    // Compared here because pitch refers to the record, which is overwritten below.
    bool isNewGrass = pitch.id != changed.id;
    int32_t price = pitch.GetPrice(changed, *ioCareer.rules.databases.stadiumPitchDatabase,
                                   ioCareer.rules.Get<StadiumDesignData>());
    if (!ioCareer.wallet.Pay({{Currency::Money, price}})) return false;
    auto stadium = ioCareer.Change<StadiumUserData>();
    *stadium->pitchData = changed;
    stadium->useCustomColors = inRequest.useCustomColors;
    // If custom colours are switched off, the last ones are kept.
    if (inRequest.useCustomColors) stadium->colorIndex = inRequest.colorIndex;
    if (isNewGrass) Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_Stadium_ChangePitch);
    return true;
}

using Place = UIGenerationPresets::GenerationPresetInfo;

// Null if the club has neither unlocked it nor built there.
const Place* FindPlace(Career& ioCareer, int32_t inID) {
    const auto& unlocked = ioCareer.Get<TeamCustomisationUserData>()->unlockedLocationIDs;
    const StadiumUserData& stadium = *ioCareer.Get<StadiumUserData>();
    // The place in use and land in the regions of the club stay open even if they aren't on its
    // list.
    bool isOpen = (unlocked && Contains(*unlocked, inID)) || stadium.presetIndex == inID ||
                  stadium.IsOwnLand(inID, *ioCareer.rules.databases.stadiumRegionDatabase);
    // An open place can still give null, if there is no preset for it.
    return isOpen ? ioCareer.rules.databases.generationPresets->FindPresetByID(inID) : nullptr;
}

// Each place has a climate of its own, and limits for the size of its town.
bool Fits(const Place& inPlace, Biome inBiome, float inUrbanValue) {
    // Lets values through that missed a limit by a rounding error: with a highest value of 0.6,
    // 0.6005 still fits.
    constexpr float rounding = 0.001f;
    return inPlace.biome == inBiome && inUrbanValue >= inPlace.minUrbanValue - rounding &&
           inUrbanValue <= inPlace.maxUrbanValue + rounding;
}

// -1 stands for a missing record, which the game would request again and again.
int32_t ToSeed(int32_t inSeed) { return std::max(0, inSeed); }

// Copies between the stadium in use and the copy of it that is kept among the stadiums of the regions.
void CopyMainFields(const auto& inStadium, auto& outStadium) {
    // What is listed here belongs to a single stadium. The rest, such as names and likes, is
    // shared by all stadiums of the club. A new field that differs between them has to be added,
    // or it would carry over when the user switches.
    outStadium.seed = inStadium.seed;
    outStadium.urbanValue = inStadium.urbanValue;
    outStadium.biome = inStadium.biome;
    // Copies the pointer, so both sides share one pitch until one of them gets another.
    outStadium.pitchData = inStadium.pitchData;
    outStadium.sectionData = inStadium.sectionData;
    outStadium.conditionData = inStadium.conditionData;
    outStadium.presetIndex = inStadium.presetIndex;
}

StadiumUserData::Stands MakeEmptyStands(const StadiumDesignData& inDesign) {
    StadiumUserData::Stands stands;
    // The index is the direction, in the same order in which BuildStand looks up a stand.
    for (size_t i = 0; i < Stadium::standCount; i++) {
        StadiumStandUserData& stand = stands.emplace_back();
        switch (Stadium::DirectionToPiece(static_cast<Direction>(i))) {
        case StadiumPiece::Side:
            stand.seatingId = inDesign.emptySideStandId;
            stand.claddingId = inDesign.emptySideCladdingId;
            stand.roofId = inDesign.emptySideRoofId;
            break;
        case StadiumPiece::End:
            stand.seatingId = inDesign.emptyEndStandId;
            stand.claddingId = inDesign.emptyEndCladdingId;
            stand.roofId = inDesign.emptyEndRoofIds;
            break;
        // Whatever is neither a side nor an end is treated as a corner.
        default:
            stand.seatingId = inDesign.emptyCornerStandId;
            stand.claddingId = inDesign.emptyCornerCladdingId;
            stand.roofId = inDesign.emptyCornerRoofId;
            break;
        }
    }
    return stands;
}

// Makes a stadium with empty stands and the first pitch, on land that is drawn at random. It only
// returns the data: storing it is up to the caller.
StadiumPrestigeData Found(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inRegion,
                          const Rules& inRules) {
    const auto& design = inRules.Get<StadiumDesignData>();
    StadiumPrestigeData copy;
    copy.prestigeIndex = inRegion.ID;
    copy.biome = inRegion.biome;
    copy.presetIndex = inRegion.presetIndex;
    const UIGenerationPresets* presets = inRules.databases.generationPresets.Get();
    // The presets or this place may be missing. Then just the seed is drawn, and the size of the
    // town keeps its default.
    if (const Place* place = presets ? presets->FindPresetByID(inRegion.presetIndex) : nullptr) {
        auto land = LandDraw::Draw(*place, *inRules.databases.sceneryTileDatabase);
        copy.seed = land.seed;
        copy.urbanValue = land.urbanValue;
    } else {
        copy.seed = EngineRandom::Range(1, INT32_MAX);
    }
    copy.conditionData->weather = inRegion.weather;
    copy.conditionData->time = inRegion.time;
    copy.sectionData = MakeEmptyStands(design);
    // A pitch of its own, so that changes to it don't show in another stadium.
    copy.pitchData = std::make_shared<StadiumPitchUserData>();
    copy.pitchData->id = design.initialPitchId;
    return copy;
}

// An account can like a stadium once a day.
bool TakeLike(Career& ioCareer, const std::string& inTargetID) {
    // One group for each stadium, with an entry for every account that has liked it.
    std::string likes = ".likes " + inTargetID;
    // The number of the day, not a span of 24 hours: after a like shortly before midnight the next
    // one is possible shortly after it.
    std::string today = std::to_string(ioCareer.now.ticks / TimeSpan::ticksPerDay);
    if (ioCareer.GetGroupRecord(likes, ioCareer.account.id) == today) return false;
    ioCareer.SetGroupRecord(likes, ioCareer.account.id, today);
    return true;
}

// Gives all rewards up to this level, each once.
void PayForLevel(Career& ioCareer, StadiumUserData& ioStadium, int32_t inLevel) {
    const auto& rewards = ioCareer.rules.Get<StadiumDesignData>().stadiumUpgradeRewards;
    for (const auto& reward : rewards) {
        if (reward.stadiumRewardIndex > inLevel ||
            reward.stadiumRewardIndex <= ioStadium.stadiumRewardLevelClaimed)
            continue;
        // One higher, so that screens show the following reward as the next one. After the last there is
        // none.
        bool isLast = &reward == &rewards.back();
        ioStadium.stadiumRewardLevelClaimed = reward.stadiumRewardIndex + (isLast ? 0 : 1);
        ioCareer.wallet.Earn(Currency::Money, reward.stadiumIncomeCash);
        ioCareer.wallet.Earn(Currency::Influence, reward.tokenInstant);
        ioCareer.wallet.Earn(Currency::StadiumBrick, reward.stadiumBrickInstant);
        // An id of 0 or below means that the reward has no style. One that is already unlocked
        // isn't added again.
        if (reward.stadiumPieceIDInstant > 0 &&
            !Contains(ioStadium.unlockedStadiumStyles, reward.stadiumPieceIDInstant))
            ioStadium.unlockedStadiumStyles.push_back(reward.stadiumPieceIDInstant);
    }
}

}

SetStadiumDetailsResult
CloudFunctions::RequestSetStadiumDetails(Career& ioCareer,
                                         const PlayFabInterfaces::RequestSetStadiumDetails& inRequest) {
    // One of the names may be empty: it stays as it is.
    const std::string &name = inRequest.stadiumName, &town = inRequest.townName;
    // An empty name passes here, but the check below refuses the request if both are empty.
    bool isAllowed =
        (name.empty() || Inputs::IsPlainName(name)) && (town.empty() || Inputs::IsPlainName(town));
    // Count is the number of countries and not one of them.
    isAllowed &= inRequest.stadiumLocation != Nationality::Country::Count;
    if (!isAllowed || (name.empty() && town.empty())) return {ioCareer.Get<StadiumUserData>()};
    auto stadium = ioCareer.Change<StadiumUserData>();
    if (!name.empty()) {
        stadium->stadiumName = name;
        // Kept in step with the plain name: "Arena" gives "The Arena".
        stadium->theStadiumName = "The " + name;
    }
    if (!town.empty()) stadium->townName = town;
    stadium->country = inRequest.stadiumLocation;
    // Also ends the time in which RecalculateStadiumSeed is free and RequestSetBiomeSelections can
    // be.
    ioCareer.Change<TutorialUserData>()->stadiumDetailsCompleted = true;
    return {stadium};
}

SetBiomeSelectionsResult
CloudFunctions::RequestSetBiomeSelections(Career& ioCareer,
                                          const PlayFabInterfaces::RequestSetBiomeSelections& inRequest) {
    const Place* place = FindPlace(ioCareer, inRequest.presetIndex);
    bool isAllowed = place && Fits(*place, inRequest.newBiome, inRequest.urbanValue);
    // The order matters: the free landscape is only asked for if the request is allowed and the
    // details of the stadium aren't set yet. A refused request doesn't use it up.
    bool isFree = isAllowed && !ioCareer.Get<TutorialUserData>()->stadiumDetailsCompleted &&
                  Founding::TakeFreeLandscape(ioCareer);
    int32_t price = isFree ? 0 : ioCareer.rules.Get<StadiumDesignData>().stadiumBiomeChangeCostInThousands;
    // A free change takes the same way with a price of 0.
    bool isPaid = isAllowed && ioCareer.wallet.Pay({{Currency::Money, price}});
    if (isPaid) {
        auto stadium = ioCareer.Change<StadiumUserData>();
        stadium->biome = inRequest.newBiome;
        stadium->seed = ToSeed(inRequest.seed);
        // Fits allows a little more than the limits, so 1.0005 could arrive here and is cut to 1.
        stadium->urbanValue = std::clamp(inRequest.urbanValue, 0.0f, 1.0f);
        stadium->presetIndex = inRequest.presetIndex;
        Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_Stadium_ChangeBiome);
    }
    return {ioCareer.Get<StadiumUserData>(), ioCareer.wallet.GetResult(isPaid),
            ioCareer.Get<SponsorUserData>()};
}

SetLocationPresetResult
CloudFunctions::RequestSetLocationPreset(Career& ioCareer,
                                         const PlayFabInterfaces::RequestSetLocationPreset& inRequest) {
    // Only the place comes from the user, and the land is drawn here. The move then goes through
    // RequestSetBiomeSelections, so that checks, price and the free first change are the same.
    if (const Place* place = FindPlace(ioCareer, inRequest.presetIndex)) {
        auto land = LandDraw::Draw(*place, *ioCareer.rules.databases.sceneryTileDatabase);
        PlayFabInterfaces::RequestSetBiomeSelections move;
        move.presetIndex = place->id;
        move.newBiome = place->biome;
        move.seed = land.seed;
        move.urbanValue = land.urbanValue;
        // Its result isn't used. If the club can't pay, the answer below shows the stadium where
        // it was.
        RequestSetBiomeSelections(ioCareer, move);
    }
    return {ioCareer.Get<StadiumUserData>()};
}

SetStadiumBiomeSelectionResult CloudFunctions::RequestSetStadiumBiomeSelection(
    Career& ioCareer, const PlayFabInterfaces::RequestSetStadiumBiomeSelection& inRequest) {
    // The club can choose the climates of all places that are open to it.
    const auto& places = ioCareer.rules.databases.generationPresets->presets;
    // One open place with this climate is enough.
    bool isKnown = std::ranges::any_of(places, [&](const Place& place) {
        return place.biome == inRequest.newBiome && FindPlace(ioCareer, place.id);
    });
    int32_t price = ioCareer.rules.Get<StadiumDesignData>().stadiumBiomeChangeCostInThousands;
    bool isPaid = isKnown && ioCareer.wallet.Pay({{Currency::Money, price}});
    // The land stays as it is, with its seed, place and size of the town.
    if (isPaid) ioCareer.Change<StadiumUserData>()->biome = inRequest.newBiome;
    return {ioCareer.Get<StadiumUserData>(), ioCareer.wallet.GetResult(isPaid),
            ioCareer.Get<SponsorUserData>()};
}

SetNewLandscapeSeedResult
CloudFunctions::RecalculateStadiumSeed(Career& ioCareer, const RequestSetNewLandscapeSeed& inRequest) {
    // Free as often as the user likes until the details are set, unlike a move, which also needs
    // Founding::TakeFreeLandscape.
    bool isFree = !ioCareer.Get<TutorialUserData>()->stadiumDetailsCompleted;
    int32_t price = isFree ? 0 : ioCareer.rules.Get<StadiumDesignData>().landscapeChangeCostInThousands;
    // Written as two comparisons that must hold, so that a value that isn't a number fails as
    // well. It comes before the payment.
    bool isPaid = inRequest.urbanValue >= 0 && inRequest.urbanValue <= 1 &&
                  ioCareer.wallet.Pay({{Currency::Money, price}});
    if (isPaid) {
        auto stadium = ioCareer.Change<StadiumUserData>();
        stadium->seed = ToSeed(inRequest.seed);
        stadium->urbanValue = inRequest.urbanValue;
    }
    return {ioCareer.Get<StadiumUserData>(), ioCareer.wallet.GetResult(isPaid)};
}

ActivatePrestigeModeResult
CloudFunctions::RequestActivatePrestigeMode(Career& ioCareer,
                                            const PlayFabInterfaces::RequestActivatePrestigeMode& inRequest) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    const StadiumRegionDatabase* regions = ioCareer.rules.databases.stadiumRegionDatabase.Get();
    const auto* region = regions ? regions->GetEntry(inRequest.targetEntryID) : nullptr;
    // Works once: afterwards there is a copy in prestigeData, and further regions go through
    // RequestUpdatePrestigeMode.
    bool isFirst = region && stadium->prestigeData.empty();
    if (isFirst) {
        // Pitch and stands stay. So does the land, if the club is in this place already.
        StadiumPrestigeData land = Found(*region, ioCareer.rules);
        // Weather and time of the region are taken over in either case.
        stadium->conditionData = land.conditionData;
        if (stadium->presetIndex != region->presetIndex) {
            stadium->seed = land.seed;
            stadium->urbanValue = land.urbanValue;
            stadium->biome = land.biome;
            stadium->presetIndex = land.presetIndex;
        }
        stadium->currentPrestigeIndex = inRequest.targetEntryID;
        stadium->currentRegionGroup = StadiumRegionDatabase::ReigonGroup::A;
        // Added after the stadium has its new land, so that the copy matches the stadium in use
        // from the start.
        StadiumPrestigeData& copy = stadium->prestigeData.emplace_back();
        copy.prestigeIndex = stadium->currentPrestigeIndex;
        CopyMainFields(*stadium, copy);
    }
    return {stadium, ioCareer.Get<PlayerUserData>(), ioCareer.wallet.GetResult(isFirst)};
}

UpdatePrestigeModeResult
CloudFunctions::RequestUpdatePrestigeMode(Career& ioCareer,
                                          const PlayFabInterfaces::RequestUpdatePrestigeMode& inRequest) {
    auto stadium = ioCareer.Get<StadiumUserData>();
    const auto& design = ioCareer.rules.Get<StadiumDesignData>();
    const StadiumRegionDatabase& regions = *ioCareer.rules.databases.stadiumRegionDatabase;
    // Null for an unknown region, which the condition below tests before it uses the entry. The
    // payment stands at its end, so bricks are only spent if everything else holds.
    const auto* region = regions.GetEntry(inRequest.targetEntryID);
    // The first one comes with RequestActivatePrestigeMode.
    bool isPaid = region && !stadium->prestigeData.empty() && !stadium->ContainsPreset(region->ID) &&
                  stadium->CanReach(*region, regions, design.stadiumUpgradeMax) &&
                  ioCareer.wallet.Pay({{Currency::StadiumBrick, design.stadiumPresetUnlockCost}});
    if (isPaid) {
        ioCareer.Change<StadiumUserData>();
        // Only adds the stadium. The club stays in the current one until
        // RequestSelectPresetStadiumIndex.
        stadium->prestigeData.push_back(Found(*region, ioCareer.rules));
        // The group can't fall: a club that has reached B keeps it when it adds another region of
        // A.
        stadium->currentRegionGroup = std::max(stadium->currentRegionGroup, region->group);
    }
    return {stadium, ioCareer.Get<PlayerUserData>(), ioCareer.wallet.GetResult(isPaid)};
}

SelectPresetStadiumIndexResult CloudFunctions::RequestSelectPresetStadiumIndex(
    Career& ioCareer, const PlayFabInterfaces::RequestSelectPresetStadiumIndex& inRequest) {
    auto stadium = ioCareer.Get<StadiumUserData>();
    // A job must not move into a copy, since CheckStadiumSectionJobs looks only at the stadium in
    // use.
    bool isBuilding =
        std::ranges::any_of(stadium->sectionData, [](auto& stand) { return stand.buildJob != nullptr; });
    if (isBuilding || !stadium->ContainsPreset(inRequest.presetIndex)) return {stadium};
    ioCareer.Change<StadiumUserData>();
    // The stadium in use is saved before it is overwritten. The other way round, whatever was
    // built since the last switch would be lost.
    for (StadiumPrestigeData& copy : stadium->prestigeData)
        if (copy.prestigeIndex == stadium->currentPrestigeIndex) CopyMainFields(*stadium, copy);
    // The new one keeps its copy too: a stadium without one counts as not owned.
    stadium->currentPrestigeIndex = inRequest.presetIndex;
    // Relies on the check with ContainsPreset above, as the entry that is found is used without
    // another test.
    CopyMainFields(
        *std::ranges::find(stadium->prestigeData, inRequest.presetIndex, &StadiumPrestigeData::prestigeIndex),
        *stadium);
    return {stadium};
}

UpdatePitchWearResult CloudFunctions::RequestUpdatePitchWear(Career& ioCareer) {
    auto stadium = ioCareer.Change<StadiumUserData>();
    StadiumPitchUserData& pitch = *stadium->pitchData;
    double hours = (ioCareer.now - DateTime(pitch.lastMatchTimeStampUTC)).TotalHours();
    // The wear goes away all at once: with a limit of 12 hours it is unchanged after 11 and gone
    // after 12.
    if (hours >= ioCareer.rules.Get<DesignData>().hoursForPitchWearToDisappear) pitch.pitchWear01 = 0;
    return {stadium};
}

SetNewLikeAmountResult
CloudFunctions::RequestSetNewLikeAmount(Career& ioCareer,
                                        const PlayFabInterfaces::RequestSetNewLikeAmount& inRequest) {
    // Takes the owner as a parameter, because the stadium can be the user's or somebody else's.
    // The counter and the statistic are raised together, so that they show the same number.
    auto like = [&](Career& owner) {
        auto stadium = owner.Change<StadiumUserData>();
        stadium->likeCounter++;
        owner.SetStatistic("StadiumLikes", stadium->likeCounter);
        return stadium;
    };
    if (inRequest.targetID == ioCareer.account.id) {
        // The user's own stadium gets a like by itself now and then.
        auto stadium = ioCareer.Get<StadiumUserData>();
        // The first like comes without waiting. From then on the pause since the last one has to
        // be over.
        if (stadium->likeCounter > 0 &&
            ioCareer.now < DateTime(stadium->lastLikeTimeUTC) + StadiumUserData::likePause)
            return {true, stadium};
        like(ioCareer)->lastLikeTimeUTC = ioCareer.now.ticks;
        return {true, stadium};
    }
    if (auto other = ioCareer.GetOther(inRequest.targetID)) {
        // The like is noted for the account that gives it, before the counter of the other club
        // goes up.
        if (!TakeLike(ioCareer, inRequest.targetID)) return {false, other->Get<StadiumUserData>()};
        auto stadium = like(*other);
        // The other club isn't the one whose request this is, so its career is saved here.
        other->Save();
        return {false, stadium};
    }
    // Bots that are in no leaderboard, such as the first opponent, have no likes.
    if (!Contains(ioCareer.bots.GetAllIDs(), inRequest.targetID))
        return {false, std::make_shared<StadiumUserData>()};
    auto stadium = ioCareer.bots.GetSaveData(inRequest.targetID).stadiumUserData;
    // A second like on the same day adds 0. The call below is still made, since the count of a bot
    // comes from its statistic and not from its save data.
    int32_t gain = TakeLike(ioCareer, inRequest.targetID) ? 1 : 0;
    stadium->likeCounter = ioCareer.RaiseBotStatistic(inRequest.targetID, "StadiumLikes", gain);
    return {false, stadium};
}

UpgradeStadiumSectionResult
CloudFunctions::RequestStadiumSectionUpgrade(Career& ioCareer,
                                             const RequestUpgradeStadiumSection& inRequest) {
    // No direction means the pitch, and the others name a stand.
    bool isDone = inRequest.direction == Direction::None ? LayPitch(ioCareer, inRequest)
                                                         : BuildStand(ioCareer, inRequest);
    return {ioCareer.wallet.GetResult(isDone), ioCareer.Get<StadiumUserData>(),
            ioCareer.Get<SponsorUserData>()};
}

UpgradeStadiumSectionResult
CloudFunctions::RushStadiumSectionJob(Career& ioCareer, const RequestRushStadiumSectionJob& inRequest) {
    auto stadium = ioCareer.Get<StadiumUserData>();
    auto place = static_cast<size_t>(Number(inRequest.direction));
    // Null for a direction without a stand as well as for a stand without a job. Both are refused
    // below.
    auto job = place < stadium->sectionData.size() ? stadium->sectionData[place].buildJob : nullptr;
    bool isRushed =
        job && TimedJobs::Hurry(
                   *job, inRequest.wasRushVideoWatched ? TimedJobs::Rush::Advert : TimedJobs::Rush::Paid,
                   ioCareer.rules.Get<DesignData>().rushWatchAdTimeReductionSeconds, ioCareer);
    // Hurry has already changed the job, which is shared with the record, so this only reports the
    // change. A job that is done now still has to be removed by CheckStadiumSectionJobs.
    if (isRushed) ioCareer.Change<StadiumUserData>();
    return {ioCareer.wallet.GetResult(isRushed), stadium, ioCareer.Get<SponsorUserData>()};
}

ClearStadiumBuildJobResult CloudFunctions::CheckStadiumSectionJobs(Career& ioCareer) {
    auto stadium = ioCareer.Get<StadiumUserData>();
    bool isChanged = false, isHigher = false;
    // Takes the pointer of the stand by reference, so that setting it to null frees the stand for
    // the next building. Whether it was a level-up has to be read before that.
    auto clear = [&](std::shared_ptr<BuildJob>& job) {
        if (!job || !job->IsComplete(ioCareer.now)) return;
        isChanged = true;
        isHigher |= job->isLevelUp;
        job = nullptr;
    };
    for (StadiumStandUserData& stand : stadium->sectionData)
        clear(stand.buildJob);
    clear(stadium->pitchData->buildJob);
    if (isChanged) ioCareer.Change<StadiumUserData>();
    // Exchanged pieces end here as well but don't change the level, so there is no reward to look
    // for.
    if (isHigher) {
        int32_t level = stadium->GetCumulativeLevel();
        ioCareer.Change<PlayerUserData>()->cumulativeStadiumLevel = level;
        PayForLevel(ioCareer, *stadium, level);
    }
    // Succeeds even if nothing was finished. The last two values tell the game whether a job ended
    // and whether one of them raised a level.
    return {ioCareer.wallet.GetResult(true), stadium,   ioCareer.Get<SponsorUserData>(),
            ioCareer.Get<PlayerUserData>(),  isChanged, isHigher};
}
