/*
 * Finds footballers in a club's squad record, adds up the strength of its eleven and rebuilds the
 * record when it can't field a side. AfterRead drops null entries, and the other methods rely on
 * that: they read each listed footballer without a check. Validate keeps a record that passes its
 * tests. Otherwise it puts a new one into the caller's pointer, so code that still holds the old
 * pointer doesn't see the change.
 */
#include "club/SquadUserData.h"

#include "backend/SaveData.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/TeamUserData.h"
#include "data/DesignData.h"
#include "data/GameStartDesignData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Log.h"

#include <set>

RECORD_TYPE(SquadUserData)
SAVE_DATA_FIELD(squadUserData)

void SquadUserData::AfterRead() {
    for (auto* list : {&startingEleven, &subFootballers, &reserveFootballers})
        std::erase(*list, nullptr);
}

std::shared_ptr<FootballerUserData> SquadUserData::GetFootballer(int32_t inID) const {
    for (auto* list : {&startingEleven, &subFootballers, &reserveFootballers})
        for (const auto& footballer : *list)
            if (footballer->id == inID) return footballer;
    return nullptr;
}

// The result is the sum over the eleven, not the mean: eleven footballers at 0.8 give 8.8. Base
// value and rarity come from the database, only the upgrade level from the user's record.
float SquadUserData::GetStartingElevenOVR(Databases& inDatabases) const {
    float overall = 0;
    for (const auto& footballer : startingEleven) {
        const FootballerDatabaseEntry& entry =
            inDatabases.footballerDatabase->GetFootballerData(footballer->id);
        int32_t gained =
            inDatabases.footballerUpgradeDatabase->GetOverallGained(entry.rarity, footballer->uLvl);
        // The gain is divided by the stat scale to match GetStat01, which is already scaled down.
        overall += entry.stats.GetStat01(FootballerStats::Stat::Overall) +
                   static_cast<float>(gained) / FootballerStats::GetStatScale();
    }
    return overall;
}

bool SquadUserData::HasDuplicates(const Footballers& inFootballers) {
    std::set<int32_t> ids;
    // insert reports false for an id that is already in the set, so the ids 7, 9, 7 end the search
    // at the third.
    return std::ranges::any_of(inFootballers,
                               [&](const auto& footballer) { return !ids.insert(footballer->id).second; });
}

bool SquadUserData::HasDuplicates() const {
    Footballers all = startingEleven;
    all.insert(all.end(), subFootballers.begin(), subFootballers.end());
    all.insert(all.end(), reserveFootballers.begin(), reserveFootballers.end());
    return HasDuplicates(all);
}

void SquadUserData::Validate(TeamUserData* inTeamUserData, std::shared_ptr<SquadUserData>& ioUserData,
                             Footballers inSquad, Databases& inDatabases) {
    constexpr size_t startingElevenCount = 11;
    // The null test has to come first because the others read the record. Only the eleven is
    // tested for duplicates: a footballer listed both as starter and as reserve passes.
    if (!ioUserData) {
        Log::Warning("Validate Squad Data: Null");
    } else if (size_t count = ioUserData->startingEleven.size(); count != startingElevenCount) {
        Log::Warning("Validate Squad Data: Starting eleven count = " + std::to_string(count));
    } else if (HasDuplicates(ioUserData->startingEleven)) {
        Log::Warning("Validate Squad Data: Duplicates");
    } else {
        return;
    }

    // Without a team record, the first formation in the database shapes the random squad.
    if (inSquad.empty()) {
        const Formation& formation = inTeamUserData ? inTeamUserData->GetFormation(inDatabases)
                                                    : inDatabases.formationsDatabase->formations.at(0);
        inSquad = inDatabases.footballerDatabase->GetRandomSquad(
            formation, PlayFabInterfaces::GameStartDesignData::Instance().initialSquadRarityCount);
    }
    if (HasDuplicates(inSquad)) Log::Warning("Validation added duplicates");

    auto subCount = static_cast<size_t>(PlayFabInterfaces::DesignData::Instance().subCount);
    // Starting from a new record also puts both recovery times back to 0 and keptOfferID to -1.
    ioUserData = std::make_shared<SquadUserData>();
    for (size_t i = 0; i < inSquad.size(); i++) {
        auto record = std::make_shared<FootballerUserData>();
        record->id = inSquad[i]->id;
        record->shirt = static_cast<int32_t>(i) + 1;
        record->uLvl = inSquad[i]->uLvl;
        record->rarity = inSquad[i]->rarity;
        record->pState = inSquad[i]->pState;
        record->rContract = inSquad[i]->rContract;
        // The order of inSquad decides the list. With a subCount of 7, indexes 0 to 10 start, 11
        // to 17 are substitutes and the rest are reserves. Only starters are given a slot here,
        // equal to their index.
        if (i < startingElevenCount) {
            record->fPosID = static_cast<int32_t>(i);
            ioUserData->startingEleven.push_back(record);
        } else if (i < startingElevenCount + subCount) {
            ioUserData->subFootballers.push_back(record);
        } else {
            ioUserData->reserveFootballers.push_back(record);
        }
    }
}

void SquadUserData::Validate(SaveData& ioData) { Validate(ioData.teamUserData.get(), ioData.squadUserData); }
