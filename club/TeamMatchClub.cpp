/*
 * Copies a club out of the career's records into the plain values that a match works with.
 * GetMatchClub converts each footballer, lists the starters by id and then takes over the tactics,
 * so the squad and team records must exist before it is called. The form boost depends on the
 * league record, which may be missing.
 */
#include "backend/SaveData.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FootballersDesignData.h"
#include "match/base/MatchClub.h"

namespace {

// The record and the match use the same numbers for these.
static_assert(Number(FootballerFitness::Count) == Number(MatchFootballer::Fitness::Count));
// GetMatchFootballer casts fitness and form by number, so the enums must also agree in order;
// equal counts don't reveal two swapped values.
static_assert(Number(FootballerUserData::FootballerMatchForm::Count) == Number(MatchFootballer::Form::Count));

MatchFootballer GetMatchFootballer(Footballer& inFootballer) {
    const FootballerUserData& userData = *inFootballer.GetUserData();
    MatchFootballer result;
    result.id = inFootballer.databaseId;
    result.formationPosition = userData.fPosID;
    result.preferedPosition = inFootballer.GetData().preferedPosition;
    result.designOverall = inFootballer.GetBaseOverall01();
    result.overall = inFootballer.CalculateStatsUnclamped(false).GetStat01(FootballerStats::Stat::Overall);
    // Only the first entry of the trend counts. Without entries the form keeps its default.
    if (!userData.fTrend.empty()) result.formTrend = static_cast<MatchFootballer::Form>(userData.fTrend[0]);
    result.fitness = static_cast<MatchFootballer::Fitness>(userData.fitness);
    return result;
}

// A missing league record counts as another league, so the club gets no boost.
bool IsInFirstLeague(const SaveData& inData) {
    return inData.leagueUserData && inData.leagueUserData->careerLeagueData &&
           inData.leagueUserData->careerLeagueData->leagueID == 0;
}

}

MatchClub Team::GetMatchClub(bool inIsCareerLeagueMatch) {
    MatchClub club;
    for (const FootballerPtr& footballer : GetFootballers())
        club.footballers.push_back(GetMatchFootballer(*footballer));
    for (const auto& starter : data->squadUserData->startingEleven)
        club.startingEleven.push_back(starter->id);
    const TeamUserData& record = *data->teamUserData;
    club.formationID = record.formationID;
    club.playstyleID = record.playstyleID;
    club.mentalityID = record.mentalityID;
    // The roles must be present here; TeamUserData::Validate replaces a record that has none.
    club.teamRoles = *record.teamRoles;
    club.isPlayerTeam = isPlayerTeam;
    club.isMatchBuffed = isMatchBuffed;
    // A help for beginners.
    if (isPlayerTeam && inIsCareerLeagueMatch && IsInFirstLeague(*data))
        club.formBoost = PlayFabInterfaces::FootballersDesignData::Instance().playerTeamMatchFormBoost;
    return club;
}
