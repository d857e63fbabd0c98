/*
 * Answers lookups of criteria about a club, its looks and the user's current state. The rows pair
 * a key with a function or member that is read when the value is asked for. The roots take no
 * argument and say where a lookup starts, while the other two tables work on the club or the looks
 * record handed to them. A row may give a plain value or a whole record, such as the looks, which
 * has its own table below.
 */
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/PlayerVAV.h"
#include "club/SquadLeader.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Text.h"
#include "stadium/management/StadiumUserData.h"

#include <numeric>

namespace {

using Stat = FootballerStats::Stat;

// Goes through the running game at each call, so the roots below follow a new game or a change of
// club.
const std::shared_ptr<Team>& GetClub() { return Need(Need(Game::instance).player).team; }

float GetOverall(const Team::FootballerPtr& inFootballer) {
    return inFootballer->GetStats().GetStat01(Stat::Overall);
}

float GetThirdBestOverall(const Team& inTeam) {
    auto footballers = inTeam.GetFootballers();
    // `footballers` is a copy, so sorting it leaves the squad's own order alone. The highest comes
    // first, and equals keep their squad order.
    std::ranges::stable_sort(footballers, std::greater(), GetOverall);
    // Index 2 is the third of the sorted list: 0.6, 0.9, 0.7 and 0.8 pick the footballer with 0.7.
    // `at` throws if the club has fewer than three.
    return footballers.at(2)->GetOverall01(OverallType::Database);
}

float GetAverageOverall(const Team& inTeam) {
    const auto& footballers = inTeam.GetFootballers();
    auto add = [](float inSum, const auto& inFootballer) { return inSum + GetOverall(inFootballer); };
    // The start value must be a float: with a plain 0 the sum would be an int and lose its
    // fraction at each step. Values of 0.5 and 0.7 add up to 1.2 and give 0.6.
    return std::accumulate(footballers.begin(), footballers.end(), 0.0f, add) /
           static_cast<float>(footballers.size());
}

Team::FootballerPtr GetOutOfPosition(const Team& inTeam) {
    const Formation& formation = Need(inTeam.GetFormation());
    // Counts along with the loop, as the index in the eleven is also the place in the formation.
    // It goes up for footballers who fit, too. Place 0 is the goalkeeper.
    int32_t slot = 0;
    for (const auto& footballer : inTeam.squadManager.GetStartingEleven())
        if (IsOutOfPosition(formation, footballer.get(), slot++)) return footballer;
    // Null means that nobody is out of position, which is what the yes-or-no criterion tests for.
    return nullptr;
}

// Always of the user's club, whichever club is asked.
Team::FootballerPtr GetLeader(HistoryStat inStat) {
    return GetSquadLeader(Need(GetClub()).squadManager, inStat);
}

Nationality::Country GetNationality(const Team& inTeam) {
    return Need(inTeam.data->teamUserData).GetNationality();
}

std::string GetLeagueName(const Team& inTeam) {
    const auto& season = Need(inTeam.data->leagueUserData).careerLeagueData;
    // Without season data there is no league to look up, and the null leads to the fallback text
    // below.
    auto* league = season ? Databases::Get().leaguesDatabase->GetLeague(season->leagueID) : nullptr;
    return league ? Localisation::Localise(league->nameID) : "Error: No league data";
}

Team::FootballerPtr GetBest(const Team& inTeam) {
    return inTeam.squadManager.GetFootballerWithHighestStat(Stat::Overall);
}

const auto criteria = CriteriaOf<Team>("Team").Add({
    {Criteria::Name, &Team::GetName},
    {Criteria::NameNoSpaces, [](const Team& team) { return Text::Replace(team.GetName(), " ", ""); }},
    {Criteria::Country, GetNationality},
    {Criteria::Nationality, GetNationality},
    {Criteria::Town, [](const Team& team) { return Need(team.data->stadiumUserData).townName; }},
    {Criteria::Stadium, [](const Team& team) { return team.data->stadiumUserData; }},
    {Criteria::League, [](const Team& team) { return team.data->leagueUserData; }},
    {Criteria::Customization, [](const Team& team) { return team.data->teamCustomisationUserData; }},
    {Criteria::Manager, &Team::GetManager},
    {Criteria::Captain, &Team::GetCaptain},
    {Criteria::Quality, [](const Team& team) { return team.GetSquadStats(false).GetAllStatsQuality01(); }},
    {Criteria::Formation, [](const Team& team) { return Need(team.GetFormation()).name; }},
    {Criteria::Mentality,
     [](const Team& team) {
         int32_t id = Need(team.data->teamUserData).mentalityID;
         return Need(Databases::Get().mentalitiesDatabase->GetData(id)).name;
     }},
    {Criteria::BestPlayer, GetBest},
    {Criteria::BestFootballer, GetBest},
    {Criteria::WorstFootballer,
     [](const Team& team) { return team.squadManager.GetFootballerWithLowestStat(Stat::Overall); }},
    {Criteria::RandomStartingXIFootballer,
     [](const Team& team) { return team.squadManager.GetRandomStartingElevenFootballer(); }},
    {Criteria::RandomPlayer,
     [](const Team& team) { return ExtensionMethodsUtility::GetRandomElement(team.GetFootballers()); }},
    {Criteria::GK, [](const Team& team) { return team.squadManager.GetStartingEleven(0); }},
    {Criteria::Championship, GetLeagueName},
    {Criteria::KitSupplier, [](const Team&) { return "Not Implemented!"; }},
    {Criteria::HasTargetMan, [](const Team&) { return false; }},
    {Criteria::HasDisciplinedExpertise, [](const Team&) { return false; }},
    {Criteria::HasCreativeExpertise, [](const Team&) { return false; }},
    {Criteria::HasOneTargetMan, [](const Team&) { return false; }},
    {Criteria::PreviousMatch, [](const Team&) { return nullptr; }},
    {Criteria::Top3OVR, GetThirdBestOverall},
    {Criteria::AverageOVR, GetAverageOverall},
    {Criteria::PlayerOutOfPosition, [](const Team& team) { return GetOutOfPosition(team) != nullptr; }},
    {Criteria::PlayerOutOfPositionSubject, GetOutOfPosition},
    {Criteria::PlayerTopGoalScorer, [](const Team&) { return GetLeader(HistoryStat::Goals); }},
    {Criteria::PlayerTopAssister, [](const Team&) { return GetLeader(HistoryStat::Assists); }},
});

const auto looksCriteria =
    CriteriaOf<TeamCustomisationUserData>("TeamCustomisation")
        .Add({
            {Criteria::BadgeID, &TeamCustomisationUserData::selectedEmblemID},
            {Criteria::KitID, &TeamCustomisationUserData::selectedKitStyleID},
            {Criteria::KitIDLevel,
             [](const TeamCustomisationUserData& looks) {
                 // The level is kept in the kit's database entry, not in the looks. An id without
                 // an entry counts as level 0.
                 auto* kit = Databases::Get().teamKitDatabase->GetEntry(looks.selectedKitStyleID);
                 return kit ? kit->qualityLevel : 0;
             }},
        });

CriteriaValue GetHoursSincePromotion() {
    // Stands for "no promotion yet", so a test for a recent one, say within 48 hours, fails. It is
    // no upper limit: a promotion 50 days ago gives 1200.
    constexpr int32_t never = 999;
    int64_t promotion = Need(Need(GetClub()).data->leagueUserData).leaguePromotionTimeUTC;
    // A stored time of 0 means there was no promotion, and has to be caught before it is parsed as
    // a date.
    if (promotion == 0) return never;
    return (TimeManager::UTCNow() - TimeUtility::ParseToServerUTC(promotion)).TotalHours();
}

// SubjectTeam is read from StringVariableParser at the time of the lookup, so it has to be set
// before. The other roots start from the user's club.
const CriteriaRoots roots({
    {Criteria::PlayerTeam, GetClub},
    {Criteria::TransferWindow, GetClub},
    {Criteria::SubjectTeam, [] { return StringVariableParser::subjectTeam; }},
    {Criteria::Captain, [] { return Need(GetClub()).GetCaptain(); }},
    {Criteria::League, [] { return Need(GetClub()).data->leagueUserData; }},
    {Criteria::CurrentLeague, [] { return Need(GetClub()).data->leagueUserData; }},
    {Criteria::HoursSincePromotion, GetHoursSincePromotion},
});

}
