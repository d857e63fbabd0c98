/*
 * Hands out the clubs of users by their ID. A request is answered from the cache, or joins the
 * load under way for that ID. When the load ends, OnTeamReady or OnTeamFailed takes the request
 * out of mRequests and answers its callbacks in order.
 */
#include "backend/TeamCacheManager.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"

void TeamCacheManager::RequestTeam(const std::string& inPlayfabID, OnTeamRetrieved inCallback,
                                   bool inOverrideLeagueTeamData, OnFailed inOnFailed) {
    if (auto team = GetCachedTeam(inPlayfabID)) {
        team->SetPlayFabID(inPlayfabID); // updates the profile: the club may have been renamed
        return inCallback(*team);
    }
    Request& request = mRequests[inPlayfabID];
    request.callbacks.emplace_back(std::move(inCallback), std::move(inOnFailed));
    // The load already under way answers this callback too, with the inOverrideLeagueTeamData it
    // was started with.
    if (request.team) return;
    // The local pointer keeps the team alive through OnStart even if a failure removes the request
    // meanwhile.
    auto team = request.team = std::make_shared<Team>();
    team->onLoadingFailed = [self = Ref(*this), inPlayfabID] {
        if (self) self->OnTeamFailed(inPlayfabID);
    };
    team->OnStart(
        inPlayfabID,
        [self = Ref(*this), inPlayfabID] {
            if (self) self->OnTeamReady(inPlayfabID);
        },
        inOverrideLeagueTeamData);
}

void TeamCacheManager::OnTeamReady(const std::string& inPlayfabID) {
    // Taken out before the callbacks run, so that one of them can request the same club again
    // without changing the list being walked. Nothing is found if OnReload has dropped the
    // request.
    auto found = mRequests.extract(inPlayfabID);
    if (found.empty()) return;
    Request& request = found.mapped();
    request.team->squadManager.GenerateFootballers();
    teamCache.push_back(request.team);
    for (auto& [onRetrieved, onFailed] : request.callbacks)
        onRetrieved(*request.team);
}

void TeamCacheManager::OnTeamFailed(const std::string& inPlayfabID) {
    auto found = mRequests.extract(inPlayfabID);
    if (found.empty()) return;
    for (auto& [onRetrieved, onFailed] : found.mapped().callbacks)
        if (onFailed) onFailed();
}

std::shared_ptr<Team> TeamCacheManager::GetCachedTeam(std::string_view inPlayfabID) const {
    if (Game::instance && inPlayfabID == App::instance->playfabAccountManager->clientPlayfabID)
        return Game::instance->player->team;
    for (const std::shared_ptr<Team>& team : teamCache)
        if (team->GetPlayfabID() == inPlayfabID) return team;
    return nullptr;
}
