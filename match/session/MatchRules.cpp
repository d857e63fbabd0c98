/*
 * Prepares what a simulation starts from and works out the shoot-out after it. MakeInputs gathers
 * the clubs, tactics, design values and switches into one object. CalculatePenalties derives its
 * chances from squad strength and the half-time talk, and its luck from the seed, so equal
 * arguments lead to an equal result.
 */
#include "match/session/MatchRules.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FootballersDesignData.h"
#include "match/base/MatchRandom.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimulationTeamData.h"
#include "match/session/MatchSurroundings.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/SimulationManager.h"

std::shared_ptr<MatchInputs> MatchRules::MakeInputs(const Teams& inTeams, int32_t inSeed,
                                                    const MatchSettings& inSettings) {
    auto inputs = std::make_shared<MatchInputs>();
    inputs->randomSeed = inSeed;
    for (size_t i = 0; i < inTeams.size(); i++) {
        MatchClub& club = inputs->clubs[i];
        club = inTeams[i]->GetMatchClub(inSettings.matchType == MatchType::CareerLeagueMatch);
        // The opponent's device would simulate another match.
        if (inSettings.online) club.isMatchBuffed = false;
    }
    AddTactics(*inputs, Databases::Get());
    inputs->statUIScale = PlayFabInterfaces::FootballersDesignData::Instance().statUIScale;
    inputs->subsPerMatch = PlayFabInterfaces::DesignData::Instance().subsPerMatch;
    using PlayFabInterfaces::FeatureToggleDesignData;
    // A new game simulates mentalities even when the feature is switched off.
    inputs->isMentalityIgnored =
        !inSettings.isNewGame &&
        !FeatureToggleDesignData::Instance().IsFeatureActive(FeatureToggleDesignData::Features::MentalitySim);
    // An online match takes its rules from the session, so that a newer app doesn't simulate by
    // rules of its own.
    inputs->rules = inSettings.online ? inSettings.online->GetRules() : MatchInputs::newestRules;
    inputs->forcePenalties = DebugUtility::forcePenalties;
    inputs->normalizedFormAndNoOutOfPositionPenalties =
        DebugUtility::normalizedFormAndNoOutOfPositionPenalties;
    return inputs;
}

PenaltiesData MatchRules::CalculatePenalties(const Teams& inTeams, int32_t inSeed,
                                             const SimulationManager& inMatch) {
    auto getStrength = [&](int inTeam) {
        return inTeams[inTeam]->GetSquadStats(false).GetStat01(FootballerStats::Stat::Overall);
    };
    // The frame at the final whistle, however much later this is called.
    const SimulatedMatch& match = inMatch.GetMatch();
    FramePtr newest = match.GetFrame(Fix::MaxValue);
    // The newest frame knows when the second half ended, and that time leads to the frame wanted.
    // Without any frame both stay null and neither side gets a bonus.
    FramePtr last = newest ? match.GetFrame(newest->halfTimeStamps.secondHalfEnd) : newest;
    auto hasBonus = [&](int inTeam) {
        return last && last->teamData.at(inTeam)->HasTalkEffect(BonusKey::HFT_PenaltiesPerformance);
    };
    // The talk helps the away team ten times as much.
    float home = (getStrength(0) + (hasBonus(0) ? 0.1f : 0)) * 0.1f + 0.65f;
    // With a strength of 0.8 on both sides each gets 0.73. With the talk effect home gets (0.8 +
    // 0.1) * 0.1 + 0.65 = 0.74, and away 0.08 + 0.75 = 0.83.
    float away = getStrength(1) * 0.1f + (hasBonus(1) ? 0.75f : 0.65f);
    MatchRandom random(inSeed);
    return PenaltiesData::Calculate(home, away, random);
}
