#include "competitions/LeaguesDatabase.h"

#include "platform/base/Log.h"

RECORD_TYPE(LeaguesDatabase)
RECORD_TYPE(LeaguesDatabase::MatchMakingData)
RECORD_TYPE(LeaguesDatabase::LeagueDatabaseEntry)

LeaguesDatabase::PointZone LeaguesDatabase::LeagueDatabaseEntry::GetPointZone(int32_t inPosition) const {
    if (inPosition == 0) return PointZone::Champion;
    if (inPosition < promotionCount) return PointZone::Promotion;
    if (inPosition < promotionCount + playoffCount) return PointZone::Playoffs;
    return inPosition >= teamCount - relegationCount ? PointZone::Relegation : PointZone::None;
}

int32_t LeaguesDatabase::LeagueDatabaseEntry::GetMatchCountPerTeam() const {
    return (teamCount - 1) * (leagueFormat == LeagueFormat::TwoLegs ? 2 : 1);
}

const LeaguesDatabase::LeagueDatabaseEntry* LeaguesDatabase::GetLeague(int32_t inID) const {
    auto league = std::ranges::find(data, inID, &LeagueDatabaseEntry::ID);
    if (league != data.end()) return &*league;
    Log::Warning("GetLeague Entry not found. ID:" + std::to_string(inID));
    return nullptr;
}
