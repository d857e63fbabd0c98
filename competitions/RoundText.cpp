/*
 * Chooses the localised label for a round, a match, a ground or a result in a cup. The overloads
 * that take a cup first single out a friends' league, then the group stage, and leave knockout
 * rounds to the overload that counts back from the last one. Rounds are counted from 0 inside and
 * from 1 in the texts.
 */
#include "competitions/RoundText.h"

#include "career/Game.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueManager.h"
#include "data/Localisation.h"

namespace {

constexpr int32_t groupStageText = 10001340;

// Also true for clubs that only watch.
bool IsInGroupStage(const CompetitionDataBase& inCup) {
    const LeagueData* group = inCup.GetPlayerGroupStage();
    return group && group->AnyMatchesLeftToPlay();
}

}

const LeagueData* FindFriendsLeague(const CompetitionDataBase& inCup) {
    const auto* tournament = dynamic_cast<const FriendsLeagueData*>(&inCup);
    // The cast gives null for any other kind of cup, and a tournament without shared data counts
    // as having no league.
    return tournament && tournament->sharedData ? tournament->sharedData->leagueData.get() : nullptr;
}

std::string GetRoundText(const CompetitionDataBase& inCup, int32_t inRound) {
    if (const LeagueData* league = FindFriendsLeague(inCup))
        return GetMatchdayText(inRound, league->GetMatchCountPerTeam());
    return IsInGroupStage(inCup) ? Localisation::Localise(groupStageText)
                                 : GetRoundText(inRound, inCup.GetMaxRoundNumber());
}

std::string GetNextRoundText(const CompetitionDataBase& inCup) {
    const MatchData* next = inCup.GetNextPlayerMatchData();
    return GetRoundText(inCup, next ? next->r : inCup.GetCurrentRound());
}

std::string GetRoundText(const CompetitionDataBase& inCup, const MatchData& inMatch) {
    constexpr int32_t leagueMatchText = 10001454;
    if (FindFriendsLeague(inCup)) return Localisation::Localise(leagueMatchText);
    const LeagueData* group = inCup.GetPlayerGroupStage();
    if (!group) return GetRoundText(inCup, inMatch.r);
    // Decided by the match and not by whether group matches are left, so a group match keeps its
    // label once the knockout rounds have begun.
    return group->Contains(inMatch) ? Localisation::Localise(groupStageText)
                                    : GetRoundText(inMatch.r, inCup.GetMaxRoundNumber());
}

std::string GetRoundText(int32_t inRound, int32_t inMaxRound) {
    constexpr int32_t finalText = 10001464, semiFinalText = 10001465, quarterFinalText = 10001466;
    // With 4 as the last round, 4 is the final, 3 the semi-final and 2 the quarter-final, while 1
    // is shown as round 2.
    if (inRound >= inMaxRound) return Localisation::Localise(finalText);
    if (inRound == inMaxRound - 1) return Localisation::Localise(semiFinalText);
    if (inRound == inMaxRound - 2) return Localisation::Localise(quarterFinalText);
    return GetRoundText(inRound);
}

std::string GetRoundText(int32_t inRound) {
    constexpr int32_t roundText = 10031003;
    return Localisation::Localise(roundText, {.intValue1 = inRound + 1});
}

std::string GetMatchdayText(int32_t inRound, int32_t inRoundsCount) {
    constexpr int32_t matchdayText = 10001438;
    return Localisation::Localise(matchdayText, {.intValue1 = inRound + 1, .intValue2 = inRoundsCount});
}

std::string GetPlayOffText(int32_t inRound) {
    constexpr int32_t finalText = 10001436, semiFinalText = 10001437;
    return Localisation::Localise(inRound >= 1 ? finalText : semiFinalText);
}

std::string GetGroundText(CompetitionsDatabase::Competition inCompetition, bool inIsAtHome) {
    constexpr int32_t atHomeText = 10001535, awayText = 10001536, neutralText = 10024800;
    // A neutral ground overrides inIsAtHome.
    bool isNeutral = Game::instance->leagueManager->IsNextOnNeutralGround(inCompetition);
    return Localisation::Localise(isNeutral ? neutralText : inIsAtHome ? atHomeText : awayText);
}

std::string GetClassificationText(CompetitionsDatabase::Classification inClassification, int32_t inMaxRound) {
    using enum CompetitionsDatabase::Classification;
    constexpr int32_t championsText = 10001339;
    if (inClassification == Champion) return Localisation::Localise(championsText);
    if (inClassification == GroupStage) return Localisation::Localise(groupStageText);
    // The value counts back from the final: with 4 as the last round, 1 gives round 4, the final,
    // and 2 gives 4 - 2 + 1 = 3, the semi-final.
    return GetRoundText(inMaxRound - Number(inClassification) + 1, inMaxRound);
}
