/*
 * Checks which container the item reveal screen shows when a career step that offers a mystery kit
 * has paid out a badge, while a new kit is waiting as well.
 */
#include "ui/transfers/ItemRevealScreen.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "economy/CareerXPUserData.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

using Shown = UIManager::Screen;

class ItemRevealScreenTest : public AppFixture {};

TEST_F(ItemRevealScreenTest, ShowsTheEmblemThatWasChosenToWhoHasNotSeenHisLastKit) {
    Start();
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    SaveData& career = *BaseGameManager::GetTeam().data;
    // The copy gets style 4 in addition, while the data held so far is cut back to style 1.
    // Parsing the copy then makes 4 count as a new kit.
    auto looks = std::make_shared<TeamCustomisationUserData>(*career.teamCustomisationUserData);
    looks->unlockedKitStyleIDs = {1, 4};
    career.teamCustomisationUserData->unlockedKitStyleIDs = {1};
    Game::instance->teamCustomisationManager->ParseResult(looks);
    ASSERT_TRUE(Game::instance->teamCustomisationManager->HasNewKit());

    const auto& road = Databases::Get().careerXPDatabase->data;
    auto choice = std::ranges::find_if(
        road, [](const auto& step) { return step.FindReward(CareerXPRewardType::MysteryKit); });
    // The history records a UniqueBadge for a step that offers a MysteryKit, so the reveal has to
    // go by what was paid out.
    career.careerXPUserData->rewardHistory = {
        {.entryID = choice->ID, .rewardEntries = {{Number(CareerXPRewardType::UniqueBadge), 2}}}};
    ItemRevealScreen::TryReveal(*choice);
    ASSERT_TRUE(RunTo(Shown::ItemRevealScreen));
    auto& screen = *UIManager::instance->GetScreen<ItemRevealScreen>();
    EXPECT_TRUE(screen.revealContainers[Number(ItemRevealScreen::InternalState::Badge)]->IsActive());
}
