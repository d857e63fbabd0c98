/*
 * Turns the state of a club into figures that can be compared. Match preparation starts at 100
 * points: GetPreparationLosses collects what is deducted for roles, places, bench and sponsor, and
 * GetMatchPreparation subtracts it. CanImproveRoles weighs footballers with the same loss per
 * role, so its advice agrees with the deductions. All of it is worked out afresh from the team on
 * each call.
 */
#include "club/TeamStatisticsHelper.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamRoles.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "economy/SponsorManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Maths.h"
#include "stadium/management/StadiumUserData.h"

namespace {

// Points lost by a holder who suits the role badly: 5 for Awful, 3 for Poor, otherwise none.
int32_t GetLossInRole(const Footballer& inFootballer, TeamRole inRole) {
    using Suitability = FootballerStats::TeamRoleSuitability;
    Suitability suitability = inFootballer.GetStats().GetSuitabilityForTeamRoleEnum(inRole);
    return suitability == Suitability::Awful ? 5 : suitability == Suitability::Poor ? 3 : 0;
}

}

float TeamStatisticsHelper::GetStatistic01(Statistic inStatistic, const Team& inTeam) {
    switch (inStatistic) {
    case Statistic::TeamQuality:
        return CalculateTeamQuality01(inTeam);
    case Statistic::StadiumQuality:
        return CalculateStadiumQuality01(inTeam);
    case Statistic::StaffQuality:
    case Statistic::FacilitiesQuality:
    case Statistic::MarketingQuality:
    case Statistic::MerchandisingQuality:
        return 0;
    case Statistic::SponsorQuality:
        break;
    }
    // Reached by the sponsor quality and by values outside the enum. It differs from the 0 above,
    // which is a valid figure.
    return -1;
}

float TeamStatisticsHelper::CalculateTeamQuality01(const Team& inTeam) {
    auto slots = static_cast<float>(inTeam.squadManager.GetStartingEleven().size());
    return inTeam.GetFootballerStatsLostFromOptimalPositioning() / slots * 0.5f +
           inTeam.GetSquadStats(false).GetAllStatsQuality01() * 0.5f;
}

// The mean of the seating ids, limited to 1: stands with 0, 1, 1 and 0 give 0.5. Without stands it
// is 0, which also avoids a division by zero.
float TeamStatisticsHelper::CalculateStadiumQuality01(const Team& inTeam) {
    const auto& stadium = inTeam.data->stadiumUserData;
    if (!stadium || stadium->sectionData.empty()) return 0;
    float sum = 0;
    for (const StadiumStandUserData& stand : stadium->sectionData)
        sum += static_cast<float>(stand.seatingId);
    return Maths::Clamp01(sum / static_cast<float>(stadium->sectionData.size()));
}

// The order of the result must match the Preparation enum, by which callers can pick an entry.
std::array<int32_t, 4> TeamStatisticsHelper::GetPreparationLosses(const Team& inTeam) {
    int32_t roles = 0, places = 0;
    for (int32_t i = 0; i < Number(TeamRole::Count); i++) {
        auto role = static_cast<TeamRole>(i);
        auto footballer = inTeam.GetFootballerFromTeamRole(role);
        // A role without a holder costs 20, four times as much as the worst holder.
        roles += footballer ? GetLossInRole(*footballer, role) : 20;
    }
    for (const auto& footballer : inTeam.squadManager.GetStartingEleven()) {
        if (!footballer) {
            // More than the 100 points there are, so a single gap in the eleven brings the
            // preparation to 0.
            places += 105;
            continue;
        }
        ResultQuality quality =
            inTeam.GetPreferedPosition(footballer.get(), inTeam.GetFormation()->positionData);
        if (quality == ResultQuality::Bad) places += 5;
        if (quality == ResultQuality::Average) places += 2;
    }
    // Negative if the bench holds more than subCount; the max below then keeps it from earning
    // points.
    auto emptySeats = static_cast<int32_t>(PlayFabInterfaces::DesignData::Instance().subCount -
                                           std::ssize(inTeam.squadManager.GetSubFootballers()));
    // The sponsor manager is only asked for the user's club, so other clubs lose nothing here.
    bool isMissingSponsor = inTeam.isPlayerTeam && Game::instance->sponsorManager->IsMissingShirtSponsor();
    return {roles, places, 2 * std::max(0, emptySeats), isMissingSponsor ? 30 : 0};
}

// A free role and two starters in Average places cost 20 + 4, which leaves 0.76. The losses can
// exceed 100, hence the clamp.
float TeamStatisticsHelper::GetMatchPreparation(const Team& inTeam) {
    int32_t points = 100;
    for (int32_t loss : GetPreparationLosses(inTeam))
        points -= loss;
    return Maths::Clamp01(static_cast<float>(points) / 100);
}

bool TeamStatisticsHelper::CanImproveRoles(const Team& inTeam) {
    for (int32_t i = 0; i < Number(TeamRole::Count); i++) {
        auto role = static_cast<TeamRole>(i);
        auto holder = inTeam.GetFootballerFromTeamRole(role);
        if (!holder) return true;
        // A holder with a loss of 0 can't be beaten. One with 5 is beaten by a starter with 3 or
        // 0, one with 3 only by a starter with 0.
        int32_t loss = GetLossInRole(*holder, role);
        for (const auto& other : inTeam.squadManager.GetStartingEleven())
            if (other && TeamRoleExtension::IsOpenTo(role, *other) && GetLossInRole(*other, role) < loss)
                return true;
    }
    return false;
}

// A null team, a team without data and one without the store record all end up as null here, so
// one check covers them.
bool TeamStatisticsHelper::HasVIPPass(const Team* inTeam) {
    const auto& store = inTeam && inTeam->data ? inTeam->data->storeUserData : nullptr;
    return store && store->isVIPpassActive;
}

int32_t TeamStatisticsHelper::GetCompetitionsWon(const Team* inTeam) {
    const auto& competitions = inTeam && inTeam->data ? inTeam->data->leagueUserData : nullptr;
    return competitions ? competitions->GetCompetitionsWon() : 0;
}
