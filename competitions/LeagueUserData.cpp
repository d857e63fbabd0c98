/*
 * Answers questions about a club's season from the stored league records: its place, its last
 * match, its zone and whether it goes up. CareerLeagueData works from the fixtures and play-offs
 * of the running season, while LeagueUserData adds the outcome of the season before and the win
 * counters. OnParse has to run on a freshly read record before the fixtures are searched by club
 * id. Parts that a club doesn't have are null pointers, and many of the methods turn those into
 * -1, null or false.
 */
#include "competitions/LeagueUserData.h"

#include "backend/SaveData.h"

RECORD_TYPE(CareerLeagueData)
RECORD_TYPE(NextCompetitionStates)
RECORD_TYPE(LeagueWinData)
RECORD_TYPE(LeagueUserData)
SAVE_DATA_FIELD(leagueUserData)
RECORD_TYPE(SuperLeagueCupUserData)
SAVE_DATA_FIELD(superLeagueCupUserData)
RECORD_TYPE(VIPLeagueUserData)
SAVE_DATA_FIELD(vipLeagueUserData)

void LeagueUserData::Validate(SaveData& ioData) {
    // An existing record is left alone. A new one has only its defaults, so its careerLeagueData
    // is still null.
    if (!ioData.leagueUserData) ioData.leagueUserData = std::make_shared<LeagueUserData>();
}

// Builds the whole table anew at each call, and the index of the club's row is its place. Without
// fixtures the answer is -1, the same as for a club that isn't in the table.
int32_t CareerLeagueData::GetPlayerPosition(std::string_view inClub,
                                            std::optional<int32_t> inRoundLimit) const {
    if (!leagueData) return -1;
    auto table = leagueData->BuildStandingsData(inRoundLimit, inClub);
    auto row = std::ranges::find(table, inClub, &LeagueStandingsEntry::playfabID);
    return row != table.end() ? static_cast<int32_t>(row - table.begin()) : -1;
}

const MatchData* CareerLeagueData::GetPreviousPlayOff(std::string_view inClub) const {
    return playOffsData ? playOffsData->GetPreviousPlayerMatch(inClub) : nullptr;
}

const MatchData* CareerLeagueData::GetPreviousMatch(std::string_view inClub) const {
    // A play-off that has been played hides the league matches, whatever their round numbers are.
    if (const MatchData* playOff = GetPreviousPlayOff(inClub)) return playOff;
    return leagueData ? leagueData->GetPreviousPlayerMatch(inClub) : nullptr;
}

// Winning the play-offs settles it before the table is looked at. Otherwise the club must stand in
// a promotion place now, and the first club below those places must be unable to catch up.
bool CareerLeagueData::IsPromotionGuaranteed(std::string_view inClub,
                                             const std::vector<LeagueStandingsEntry>& inStandings,
                                             const LeagueEntry* inLeague) const {
    using enum LeaguesDatabase::PointZone;
    if (!inLeague) return false;
    if (playOffsData && playOffsData->GetClassification(inClub) == KnockoutData::Classification::Champion)
        return true;
    // The index in `inStandings` is taken as the place, so the rows must be in table order and
    // complete.
    auto isPromoted = [&](auto row) {
        auto zone = inLeague->GetPointZone(static_cast<int32_t>(row - inStandings.begin()));
        return zone == Promotion || zone == Champion;
    };
    auto row = std::ranges::find(inStandings, inClub, &LeagueStandingsEntry::playfabID);
    if (row == inStandings.end() || !isPromoted(row)) return false;
    if (leagueData->IsFinished()) return true; // the place decides, also between equal points
    // Clubs that go up as well may overtake this one, so only the best of the others counts.
    auto rival = row;
    while (rival != inStandings.end() && isPromoted(rival))
        ++rival;
    // The rival is given three points for each match left, and must still end up strictly behind.
    // With 30 points, two matches left and a rival on 23, 23 + 6 = 29 is less than 30, so
    // promotion is certain; a rival on 24 could draw level, so it isn't.
    return rival != inStandings.end() &&
           rival->points + 3 * leagueData->GetMatchesLeftToPlay(inClub) < row->points;
}

void LeagueUserData::OnParse(const std::string& inPlayerID) {
    if (careerLeagueData && careerLeagueData->leagueData) careerLeagueData->leagueData->OnParse();
    if (careerLeagueData && careerLeagueData->playOffsData) careerLeagueData->playOffsData->OnParse();
    if (previousSeasonPlayOffsData) previousSeasonPlayOffsData->OnParse();
    // The shared base class lets one loop serve four competitions. They need the user's id, which
    // the league and the play-offs above do without.
    for (CompetitionDataBase* competition : std::initializer_list<CompetitionDataBase*>{
             careerCupData.get(), superCupData.get(), championsCupData.get(), eliteLeagueData.get()})
        if (competition) competition->OnParse(inPlayerID);
}

// Needs careerLeagueData. A league id that the database doesn't know gives None.
LeaguesDatabase::PointZone LeagueUserData::GetCurrentPointsZone(std::string_view inClub,
                                                                const LeaguesDatabase& inLeagues) const {
    const auto* league = inLeagues.GetLeague(careerLeagueData->leagueID);
    return league ? league->GetPointZone(careerLeagueData->GetPlayerPosition(inClub))
                  : LeaguesDatabase::PointZone::None;
}

bool LeagueUserData::HasPromoted(std::string_view inClub) const {
    using enum LeaguesDatabase::PointZone;
    // Ending in the play-off zone isn't enough: the club must also have won the play-offs, whose
    // data is kept from that season.
    if (previousSeasonResult == Playoffs)
        return previousSeasonPlayOffsData && previousSeasonPlayOffsData->GetClassification(inClub) ==
                                                 KnockoutData::Classification::Champion;
    return previousSeasonResult == Promotion || previousSeasonResult == Champion;
}

int32_t LeagueUserData::GetCompetitionsWon() const {
    // Three cup wins and one league win make 2, as a counter adds one at most.
    auto counters = {superCupWins, cupWins, leagueWins, championsCupWins, eliteLeagueWins, vipLeagueWins};
    return static_cast<int32_t>(std::ranges::count_if(counters, [](int32_t wins) { return wins >= 1; }));
}

void SuperLeagueCupUserData::OnParse(const std::string& inPlayerID) {
    if (cupData) cupData->OnParse(inPlayerID);
}

void VIPLeagueUserData::OnParse(const std::string& inPlayerID) {
    if (vipLeagueData) vipLeagueData->OnParse(inPlayerID);
}
