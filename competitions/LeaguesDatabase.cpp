/*
 * Looks up leagues and works out what a place in the table means. The searches for the top leagues
 * depend on the order of `data`, with the lowest league first and the star leagues at the end, so
 * a new entry must be put in its proper place. Entries are handed out as pointers or references
 * into `data`, which are valid only while that list stays unchanged.
 */
#include "competitions/LeaguesDatabase.h"

#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/base/Log.h"

RECORD_TYPE(LeaguesDatabase)
RECORD_TYPE(LeaguesDatabase::MatchMakingData)
RECORD_TYPE(LeaguesDatabase::LeagueDatabaseEntry)

std::string LeaguesDatabase::LeagueDatabaseEntry::GetTrophyGameObject() const {
    // An entry has no link to the database that holds it, so it goes through the global one to
    // reach the cached objects.
    return Databases::Get().leaguesDatabase->GetCachedGameObject(trophy);
}
std::string LeaguesDatabase::LeagueDatabaseEntry::GetTrophySilhouetteGameObject() const {
    return Databases::Get().leaguesDatabase->GetCachedGameObject(trophySilhouette);
}

std::string LeaguesDatabase::LeagueDatabaseEntry::GetName() const { return Localisation::Localise(nameID); }
std::string LeaguesDatabase::LeagueDatabaseEntry::GetSubName() const {
    return Localisation::Localise(subNameID);
}
std::string LeaguesDatabase::LeagueDatabaseEntry::GetDescription() const {
    return Localisation::Localise(descriptionID);
}

// The first zone that fits wins, from the top down. With 8 teams, 2 promoted, 2 in play-offs and 2
// relegated, place 0 is Champion, 1 Promotion, 2 and 3 Playoffs, 4 and 5 None, 6 and 7 Relegation.
// The leader is Champion even if promotionCount is 0.
LeaguesDatabase::PointZone LeaguesDatabase::LeagueDatabaseEntry::GetPointZone(int32_t inPosition) const {
    if (inPosition == 0) return PointZone::Champion;
    if (inPosition < promotionCount) return PointZone::Promotion;
    if (inPosition < promotionCount + playoffCount) return PointZone::Playoffs;
    return inPosition >= teamCount - relegationCount ? PointZone::Relegation : PointZone::None;
}

// A club doesn't play itself: 8 teams give 7 matches, or 14 over two legs.
int32_t LeaguesDatabase::LeagueDatabaseEntry::GetMatchCountPerTeam() const {
    return (teamCount - 1) * (leagueFormat == LeagueFormat::TwoLegs ? 2 : 1);
}

const LeaguesDatabase::LeagueDatabaseEntry* LeaguesDatabase::GetLeague(int32_t inID) const {
    auto league = std::ranges::find(data, inID, &LeagueDatabaseEntry::ID);
    if (league != data.end()) return &*league;
    Log::Warning("GetLeague Entry not found. ID:" + std::to_string(inID));
    return nullptr;
}

const LeaguesDatabase::LeagueDatabaseEntry& LeaguesDatabase::GetTopBasicLeague() const {
    // Searching from the end skips the star leagues, so the first basic league met is the highest.
    for (size_t i = data.size(); i-- > 0;)
        if (!data[i].isSuperStarLeague) return data[i];
    throw std::logic_error("Could not find any basic leagues");
}

const LeaguesDatabase::LeagueDatabaseEntry& LeaguesDatabase::GetPenultimateBasicLeague() const {
    // Stops at index 1, because the entry before the match is returned. With basic leagues at 0 to
    // 4 and star leagues after them, the search stops at 4 and returns 3; a single basic league at
    // 0 ends in the exception.
    for (size_t i = data.size(); i-- > 1;)
        if (!data[i].isSuperStarLeague) return data[i - 1];
    throw std::logic_error("Could not find any basic leagues");
}

const LeaguesDatabase::LeagueDatabaseEntry& LeaguesDatabase::GetTopStarLeague() const {
    auto leagues = GetStarLeagues();
    if (leagues.empty()) throw std::logic_error("Could not find any star leagues");
    // The list keeps the database's order, so its last league is the highest.
    return *leagues.back();
}

std::vector<const LeaguesDatabase::LeagueDatabaseEntry*> LeaguesDatabase::GetStarLeagues() const {
    std::vector<const LeagueDatabaseEntry*> leagues;
    for (const LeagueDatabaseEntry& league : data)
        if (league.isSuperStarLeague) leagues.push_back(&league);
    return leagues;
}
