/*
 * Makes a weighted draw in two passes: the first collects the tiers that have a positive rate and
 * somebody who fits, the second walks through them. Null means that no tier was left.
 */
#include "server/FootballerDraw.h"

#include "club/FootballerDatabase.h"
#include "data/FootballersDesignData.h"
#include "platform/base/EngineRandom.h"
#include "server/Rules.h"

const FootballerDatabaseEntry*
FootballerDraw::Draw(const Rates& inRates, const std::function<bool(const FootballerDatabaseEntry&)>& inFits,
                     const Rules& inRules) {
    std::vector<std::pair<float, FootballerDatabase::Entries>> tiers;
    float sum = 0;
    const auto& month = inRules.Get<PlayFabInterfaces::FootballerGlobalData>();
    for (auto& [tier, rate] : inRates) {
        auto candidates = inRules.databases.footballerDatabase->GetFootballerDataOfPackTier(tier, month);
        std::erase_if(candidates, [&](const auto* footballer) { return !inFits(*footballer); });
        if (rate <= 0 || candidates.empty()) continue;
        sum += rate;
        tiers.emplace_back(rate, std::move(candidates));
    }
    // With rates 3 and 1, a chance of 3.5 leaves 0.5 after the first tier and picks the second.
    // The last tier is taken even if rounding leaves a small remainder.
    float chance = EngineRandom::Range(0.0f, sum);
    for (auto& [rate, candidates] : tiers) {
        chance -= rate;
        if (chance <= 0 || &candidates == &tiers.back().second)
            return GameUtility::GetRandomElement(candidates);
    }
    return nullptr;
}

int32_t FootballerDraw::DrawSeed() { return EngineRandom::Range(0, INT32_MAX); }
