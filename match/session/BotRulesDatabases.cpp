/*
 * Evaluates weighted rules to decide how a bot reacts. GetAction filters the rules by event and
 * criteria, merges those that ask for the same action and parameter, and lets DrawByWeight pick
 * among the rest. The half-time methods each answer a question about one talk; unlike GetAction,
 * they pass over a rule whose criteria are empty.
 */
#include "match/session/BotRulesDatabases.h"

#include "Code/Criteria/CriteriaManager.h"
#include "platform/base/RandomUtility.h"

#include <numeric>

RECORD_TYPE(BotMatchEventRulesDatabase)
RECORD_TYPE(BotMatchEventRulesDatabase::BotMatchEventRulesEntry)
RECORD_TYPE(BotHalfTimeRulesDatabase)
RECORD_TYPE(BotHalfTimeRulesDatabase::BotHalfTimeRulesEntry)
RECORD_TYPE(MatchActionCurvesDatabase)
RECORD_TYPE(MatchActionCurvesDatabase::MatchActionCurve)

int DrawByWeight(std::span<const float> inWeights) {
    // The weights needn't add up to 1, as the random number is stretched to their sum. With 2, 1
    // and 1, a drawn 2.5 is above the first running sum, 2, but not the second, 3: index 1.
    float drawn = RandomUtility::GetRandom01() * std::accumulate(inWeights.begin(), inWeights.end(), 0.0f);
    float sum = 0;
    for (size_t i = 0; i < inWeights.size(); i++)
        if ((sum += inWeights[i]) >= drawn) return static_cast<int>(i);
    return 0;
}

std::optional<BotMatchEventRulesDatabase::BotMatchActionWrapper>
BotMatchEventRulesDatabase::GetAction(BotMatchEvent inEvent) const {
    // Both lists grow together: weights[i] belongs to actions[i].
    std::vector<BotMatchActionWrapper> actions;
    std::vector<float> weights;
    for (const BotMatchEventRulesEntry& rule : data) {
        if (rule.matchEvent != inEvent && rule.matchEvent != BotMatchEvent::Any) continue;
        if (!rule.criteria.empty() && !CriteriaManager::Evaluate(rule.criteria)) continue;
        auto same = std::ranges::find_if(actions, [&](const BotMatchActionWrapper& inAction) {
            return inAction.action == rule.action && inAction.param == rule.actionParam;
        });
        if (same != actions.end()) {
            // Factors 2 and 3 for one action make 6; against another action with 2 it has 6
            // chances in 8.
            weights[same - actions.begin()] *= rule.weightFactor;
        } else {
            actions.push_back({rule.action, rule.actionParam});
            weights.push_back(rule.weightFactor);
        }
    }
    if (actions.empty()) return {};
    return actions.size() == 1 ? actions[0] : actions[DrawByWeight(weights)];
}

bool BotHalfTimeRulesDatabase::ShouldBeExcluded(int32_t inHalfTimeID) const {
    return std::ranges::any_of(data, [&](const BotHalfTimeRulesEntry& inRule) {
        return inRule.halfTimeID == inHalfTimeID && inRule.excludeFromPool && !inRule.criteria.empty() &&
               CriteriaManager::Evaluate(inRule.criteria);
    });
}

float BotHalfTimeRulesDatabase::GetWeight(int32_t inHalfTimeID) const {
    // Starting from 1 leaves a talk without a matching rule neutral.
    float weight = 1;
    for (const BotHalfTimeRulesEntry& rule : data)
        if (rule.halfTimeID == inHalfTimeID && !rule.criteria.empty() &&
            CriteriaManager::Evaluate(rule.criteria))
            weight *= rule.weightFactor;
    return weight;
}
