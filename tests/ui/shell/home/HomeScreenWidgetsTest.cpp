/*
 * Gives the user a shirt sponsor's contract made by hand and checks what the sponsor card on the
 * home screen shows for it. The contract is shared with the user's data, so the test changes it in
 * place and calls Setup() after each change to bring it onto the card.
 */
#include "ui/shell/home/HomeScreenWidgets.h"

#include "backend/SaveData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "economy/SponsorUserData.h"
#include "platform/ui/Label.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/shell/home/HomeScreen.h"

namespace {

class HomeScreenWidgetsTest : public AppFixture {};

TEST_F(HomeScreenWidgetsTest, TheSponsorsCardShowsWhatIsOpen) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    const auto& sponsors = Databases::Get().sponsorDatabase->sponsors;
    auto sponsor = std::ranges::find(sponsors, SponsorBonusType::GoalDiff, &SponsorDatabaseEntry::bonusType);
    ASSERT_NE(sponsor, sponsors.end());
    auto contract = std::make_shared<CurrentShirtSponsor>();
    contract->id = sponsor->ID;
    contract->length = sponsor->length;
    // A goal difference can be negative and is shown as it is: with a target of 5 the label would
    // read "-10/5".
    contract->bonusProgress = -2 * sponsor->bonusTarget;
    contract->secondaryBonusProgress.resize(3);
    contract->bonusSecondaryTargetsMatchesToReveal = {2, 4, 6};
    contract->bonusFeesClaimed.resize(CurrentShirtSponsor::targetCount);
    Game::instance->player->team->data->sponsorUserData->currentSponsor = contract;
    auto& card = *UIManager::instance->GetScreen<HomeScreen>()->sponsorWidget;
    card.Setup();
    EXPECT_EQ(card.progressLabel->Text(),
              fmt::format("{}/{}", contract->bonusProgress, sponsor->bonusTarget));

    sponsor = std::ranges::find(sponsors, SponsorBonusType::MaxLosses, &SponsorDatabaseEntry::bonusType);
    ASSERT_NE(sponsor, sponsors.end());
    contract->id = sponsor->ID;
    // One more than the limit allows. The card must then show 0 of GetTarget(1), not a count that
    // looks full.
    contract->bonusProgress = sponsor->bonusTarget + 1;
    contract->matchesPlayed = 2;
    card.Setup();
    EXPECT_EQ(card.progressLabel->Text(), fmt::format("0/{}", sponsor->GetTarget(1)))
        << "a limit that was broken isn't near its end";

    // The length still comes from the first sponsor, as the id was exchanged but not the length.
    // So the end is reached by the contract's own length, not by that of the sponsor it now names.
    contract->matchesPlayed = contract->length;
    card.Setup();
    EXPECT_TRUE(card.stateContainers[0]->IsActive()) << "the contract has ended, and others are on offer";
}

}
