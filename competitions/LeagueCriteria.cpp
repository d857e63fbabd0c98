// What texts and conditions ask of a club's seasons.

#include "Code/Criteria/CriteriaTable.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/Localisation.h"

namespace {

using PlayFabInterfaces::DesignData;

// Asks the running game at each call, because the league record that the criteria are given
// doesn't say which club is the user's.
const std::string& GetUser() { return Need(Need(Need(Game::instance).player).team).GetPlayfabID(); }

const CareerLeagueData& GetSeason(const LeagueUserData& inLeague) { return Need(inLeague.careerLeagueData); }

// Goes by the current season's league id. GetName and GetSeasonSegment wrap the result in Need, as
// the lookup gives a pointer.
const LeaguesDatabase::LeagueDatabaseEntry* FindEntry(const LeagueUserData& inLeague) {
    return Databases::Get().leaguesDatabase->GetLeague(GetSeason(inLeague).leagueID);
}

std::string GetName(const LeagueUserData& inLeague) {
    return Localisation::Localise(Need(FindEntry(inLeague)).nameID);
}

// Which part of the season the club is in. Each part has texts of its own.
int32_t GetSeasonSegment(const LeagueUserData& inLeague) {
    const auto& table = GetSeason(inLeague).leagueData;
    // The user's match in the last round in which anybody has a result, so it may itself be
    // unplayed.
    const MatchData* latest = table ? table->GetLatestRoundMatchData(GetUser()) : nullptr;
    int32_t segments = DesignData::Instance().tweetsLeagueSegments;
    // Integer division: 18 matches in 3 segments make 6 each, so rounds 0 to 5 are segment 0 and
    // rounds 12 to 17 segment 2. With 20 matches the size is still 6, and rounds 18 and 19 fall
    // into segment 3. No segments, or more segments than matches, give 0 here, which the next line
    // must test before it divides.
    int32_t matches = segments ? Need(FindEntry(inLeague)).GetMatchCountPerTeam() / segments : 0;
    return latest && matches ? latest->r / matches : 0;
}

// The entries are functions and members, read from the league that they are given. Those about the
// club's own place or result add GetUser.
const auto criteria = CriteriaOf<LeagueUserData>("League").Add({
    {Criteria::Name, GetName},
    {Criteria::ID, [](const LeagueUserData& league) { return GetSeason(league).leagueID; }},
    {Criteria::SeasonResult, [](const LeagueUserData& league) { return GetSeason(league).seasonResult; }},
    {Criteria::SeasonPosition,
     [](const LeagueUserData& league) { return GetSeason(league).GetPlayerPosition(GetUser()); }},
    {Criteria::SeasonSegment, GetSeasonSegment},
    {Criteria::PreviousSeasonResult, &LeagueUserData::previousSeasonResult},
    {Criteria::PreviousSeasonLosses, &LeagueUserData::previousSeasonMatchesLost},
    {Criteria::PreviousSeasonPosition, &LeagueUserData::previousSeasonPlayerPosition},
    {Criteria::PreviousSeasonPoints, &LeagueUserData::previousSeasonPoints},
    {Criteria::PreviousSeasonUniqueCups, &LeagueUserData::previousSeasonUniqueCupsWins},
    {Criteria::PreviousID, &LeagueUserData::previousLeagueID},
    {Criteria::FirstSeason, [](const LeagueUserData& league) { return league.previousLeagueID == -1; }},
    {Criteria::PreviousSeasonPromoted,
     [](const LeagueUserData& league) { return league.HasPromoted(GetUser()); }},
    {Criteria::PreviousSeasonRelegated, &LeagueUserData::HasRelegated},
    {Criteria::CareerCupWins, &LeagueUserData::cupWins},
    {Criteria::LeagueWins, &LeagueUserData::leagueWins},
    {Criteria::HighestLeagueReached, &LeagueUserData::highestLeagueReached},
    {Criteria::PlayerWonPlayOffs,
     [](const LeagueUserData& league) {
         // A season without play-offs counts as not won.
         return league.previousSeasonPlayOffsData && league.previousSeasonPlayOffsData->GetClassification(
                                                         GetUser()) == KnockoutData::Classification::Champion;
     }},
});

}
