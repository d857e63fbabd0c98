#pragma once
// How a club that no person manages reacts in a match. `criteria` is a logic expression of the criteria
// language.

#include "data/DatabaseScriptableObject.h"

#include <array>
#include <optional>
#include <span>

// A random index; the higher its weight, the likelier it is.
int DrawByWeight(std::span<const float> inWeights);

struct BotMatchEventRulesDatabase : DatabaseScriptableObject {
    CLASS_ENUM(BotMatchEvent, PlayerTeamScored, BotTeamScored, PlayerTeamChangesTactic,
               PlayerTeamChangesPlaystyle, PlayerTeamReceivedRedCard, BotTeamReceivedRedCard,
               BotTeamPlayerInjury, SecondHalfStarted, Any, FirstHalfStarted, Count)
    CLASS_ENUM(BotMatchAction, ChangeTactic, ChangePlaystyle, ChangeFootballer, DoNothing, Count)

    // Rules of the same event that ask for the same action multiply their weights; the action is drawn by
    // weight. A rule without criteria always counts.
    struct BotMatchEventRulesEntry {
        int32_t ID = 0;
        BotMatchEvent matchEvent = BotMatchEvent::PlayerTeamScored;
        BotMatchAction action = BotMatchAction::ChangeTactic;
        int32_t actionParam = 0; // the mentality or playing style
        float weightFactor = 0;
        std::string criteria;
        RECORD(BotMatchEventRulesEntry, ID, matchEvent, action, actionParam, weightFactor, criteria)
    };

    struct BotMatchActionWrapper {
        BotMatchAction action;
        int32_t param;
    };
    std::optional<BotMatchActionWrapper> GetAction(BotMatchEvent inEvent) const; // empty if no rule applies

    std::vector<BotMatchEventRulesEntry> data;
    DERIVED_RECORD(BotMatchEventRulesDatabase, DatabaseScriptableObject, data)
};

// Which half-time talk a bot likes, or never gives, while the criteria hold.
struct BotHalfTimeRulesDatabase : DatabaseScriptableObject {
    struct BotHalfTimeRulesEntry {
        int32_t ID = 0;
        int32_t halfTimeID = 0;
        bool excludeFromPool = false;
        float weightFactor = 0;
        std::string criteria;
        RECORD(BotHalfTimeRulesEntry, ID, halfTimeID, excludeFromPool, weightFactor, criteria)
    };

    bool ShouldBeExcluded(int32_t inHalfTimeID) const;
    float GetWeight(int32_t inHalfTimeID) const;

    std::vector<BotHalfTimeRulesEntry> data;
    DERIVED_RECORD(BotHalfTimeRulesDatabase, DatabaseScriptableObject, data)
};

// How the action of a match is spread over its time, in six parts.
struct MatchActionCurvesDatabase : DatabaseScriptableObject {
    struct MatchActionCurve {
        std::array<float, 6> values{}; // adding up to 1
        RECORD(MatchActionCurve, values)
    };

    std::vector<MatchActionCurve> data;
    DERIVED_RECORD(MatchActionCurvesDatabase, DatabaseScriptableObject, data)
};
