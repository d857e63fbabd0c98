/*
 * Shows a league's trophy and the pack from its first reward, and switches the scene between star
 * leagues and the others. An unknown league leaves everything as it was.
 */
#include "ui/competitions/UILeaguePromotionPrizes.h"

#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "data/Databases.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeaguePromotionPrizes)

void UILeaguePromotionPrizes::Setup(int32_t inLeagueID) {
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    const auto* league = leagues.GetLeague(inLeagueID);
    const auto* current = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    if (!league) return;
    GetObject().SetActive(true);
    GameUtility::SetActive(superLeagueContainers, league->isSuperStarLeague);
    GameUtility::SetActive(normalLeagueContainers, !league->isSuperStarLeague);
    // Leagues are ranked by ID: for a user in league 3, leagues 0 to 2 are completed.
    GameUtility::SetActive(completedContainer, current && inLeagueID < current->ID);
    std::string file = leagues.GetCachedIcon(league->trophyIcon);
    if (trophyImage) trophyImage->SetPicture(Sprite(file.substr(0, file.rfind('.'))));
    // at(0) throws for a league without rewards; one without a pack just hides the images.
    std::string pack = league->rewards.at(0).GetReward(CompetitionsDatabase::ItemType::PackID);
    GameUtility::SetActive(packImage, !pack.empty());
    if (!pack.empty()) GameUtility::SetSpriteOptional(packImage, GameUtility::GetFootballerPackSprite(pack));
}
