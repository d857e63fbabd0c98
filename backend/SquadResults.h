#pragma once
// What cloud functions are asked and answer that change a squad or a team.

#include "backend/PlayfabFunctionUtilities.h"
#include "match/engine/TeamRole.h"

struct FreeRewardUserData;
struct SponsorUserData;
struct SquadUserData;
struct TeamUserData;

// What a manager chooses for his team.
ENUM(TeamTacticType, Formation, Mentality, Playstyle, Count)

namespace PlayFabInterfaces {

struct RequestSetTeamTactic : RequestBase {
    std::vector<TeamTacticType> tacticTypes;
    std::vector<int32_t> tacticIDs; // in the same order
    DERIVED_RECORD(RequestSetTeamTactic, RequestBase, tacticTypes, tacticIDs)
};

struct RequestSetTeamRoles : RequestBase {
    std::array<int32_t, Number(TeamRole::Count)> roles{}; // footballers, by TeamRole
    DERIVED_RECORD(RequestSetTeamRoles, RequestBase, roles)
};

struct RequestUpdateIDs : RequestBase {
    std::vector<int32_t> ids;    // of footballers
    std::vector<int32_t> newIds; // of their looks, in the same order
    DERIVED_RECORD(RequestUpdateIDs, RequestBase, ids, newIds)
};

struct GetInitialSquadResult {
    std::shared_ptr<SquadUserData> squadUserData;
    std::shared_ptr<TeamUserData> teamUserData;
    RECORD(GetInitialSquadResult, squadUserData, teamUserData)
};

struct SetTeamTacticResult {
    std::shared_ptr<TeamUserData> teamUserData;
    std::shared_ptr<SponsorUserData> sponsorUserData;
    RECORD(SetTeamTacticResult, teamUserData, sponsorUserData)
};

struct SetTutorialSquadResult {
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(SetTutorialSquadResult, squadUserData)
};

struct ResetLeagueMatchTimerResult {
    std::shared_ptr<FreeRewardUserData> freeRewardUserData;
    std::shared_ptr<SquadUserData> squadUserData;
    RECORD(ResetLeagueMatchTimerResult, freeRewardUserData, squadUserData)
};

}
