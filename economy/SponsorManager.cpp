#include "economy/SponsorManager.h"

#include "app/App.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UserDataManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "economy/SponsorUserData.h"

void SponsorManager::ParseResult(const std::shared_ptr<SponsorUserData>& inSponsorUserData) {
    if (!inSponsorUserData) throw std::invalid_argument("Failed to parse SponsorUserData");
    Game::instance->player->GetTeam()->data->sponsorUserData = inSponsorUserData;
    App::instance->userDataManager->SetData(inSponsorUserData);
}

bool SponsorManager::IsMissingShirtSponsor() const {
    auto& record = Game::instance->player->GetTeam()->data->sponsorUserData;
    return !record || !record->currentSponsor;
}
