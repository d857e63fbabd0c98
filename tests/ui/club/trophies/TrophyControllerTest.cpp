/*
 * Checks the trophy display: which model stands on it, what surrounds it, the engraved name and
 * the ribbons. Setup takes a competition and compares it with the team's record, which starts
 * empty here and is filled in step by step. Models stay below trophyPlacement once they are made
 * and are switched on and off, so Seen can tell from the children both what is shown and what was
 * made before. The ribbons are tested on bare joints without a trophy.
 */
#include "ui/club/trophies/TrophyController.h"

#include "competitions/LeagueUserData.h"
#include "data/Localisation.h"
#include "platform/scene/Transform.h"
#include "platform/text/RichText.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneFile.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/club/trophies/Ribbon.h"
#include "ui/club/trophies/Trophy.h"

#include <glm/geometric.hpp>

namespace {

using Competition = CompetitionsDatabase::Competition;

class TrophyControllerTest : public SessionTest {
protected:
    TrophyControllerTest() { player->data->leagueUserData = std::make_shared<LeagueUserData>(); }

    // What the display shows: the trophy's place among all that were made, and what is around it
    std::string Seen() {
        std::string seen;
        Object& place = *display.trophyPlacement;
        // One letter for each model in the order of making: "-T" means that the first, the
        // silhouette, is hidden and the second is shown.
        for (size_t i = 0; i < place.ChildCount(); i++)
            seen += place.Child(i).IsActive() ? 'T' : '-';
        if (display.unlockedPlinthContainer->IsActive()) seen += " won";
        if (display.lockedPlinthContainer->IsActive()) seen += " never won";
        if (display.confettiContainer->IsActive()) seen += ", confetti";
        return seen;
    }

    Interface ui{world};
    TrophyController& display = SceneFile::Create("TrophyDisplay", host.GetObject()).Get<TrophyController>();
};

TEST_F(TrophyControllerTest, TheSilhouetteGivesWayOnceItIsWon) {
    display.Setup(Competition::Cup);
    EXPECT_EQ(Seen(), "T never won");
    player->data->leagueUserData->cupWins = 1;
    display.Setup(Competition::Cup);
    EXPECT_EQ(Seen(), "-T won, confetti");
    // Asking for the same trophy again must not add a third letter.
    display.Setup(Competition::Cup, false, 0, true);
    EXPECT_EQ(Seen(), "-T won, confetti") << "made once";
    EXPECT_FALSE(display.orbitCamera->IsActive());
    display.Setup(Competition::ChampionsCup, true);
    EXPECT_EQ(Seen(), "--T won, confetti") << "at the prize-giving, before the record says so";
    // The 2 is the league that is asked about. It hasn't been won yet, so a fourth model appears
    // without confetti.
    display.Setup(Competition::CareerLeague, false, 2);
    EXPECT_EQ(Seen(), "---T never won");
    // Two of the three entries name league 2, which gives the two wins expected below.
    player->data->leagueUserData->leagueWinsList = {{2}, {1}, {2}};
    EXPECT_EQ(TrophyController::GetWins(*player, Competition::CareerLeague, 2), 2);
    // No model is added and the four from before are all hidden.
    display.Setup(Competition::FriendlyMatch);
    EXPECT_EQ(Seen(), "---- never won") << "there is no trophy";
    display.OnExit();
    EXPECT_FALSE(display.orbitCamera->IsActive());
}

TEST_F(TrophyControllerTest, ItCarriesTheNameAsItWasTyped) {
    // The "<" would be read as the start of markup, so the label has to hold the escaped text for
    // the name to appear as typed.
    player->data->teamUserData->name = "L'Été <3";
    display.Setup(Competition::Cup, true);
    EXPECT_EQ(display.GetObject().FindBelow<Trophy>()->Text->Text(), RichText::Escape("L'Été <3"));
}

TEST_F(TrophyControllerTest, RibbonsHangAndKeepTheirLength) {
    std::vector<Ref<Object>> joints;
    Object& parent = host.GetObject().AddChild("Ribbon");
    for (int i = 0; i < 4; i++) {
        joints.emplace_back(parent.AddChild("Joint"));
        joints.back()->GetTransform().position = {static_cast<float>(i), 0, 0}; // held out to the side
    }
    RibbonInstance ribbon(joints, {1, 1, 1, 1}, parent, {0, 0, 0.01f}, {0, -0.1f, 0});
    // 300 updates give the ribbon time to fall from its sideways start and settle. Hanging
    // straight down, the last joint would be at -3; the limit of -2.8 leaves room for the wind.
    for (int i = 0; i < 300; i++)
        ribbon.Update({0, 0, 0.01f}, {0, -0.1f, 0});
    const std::vector<glm::vec3>& places = ribbon.GetPositions();
    // The first joint is the fixed end and must not move.
    EXPECT_EQ(places[0], glm::vec3(0));
    for (size_t i = 1; i < places.size(); i++)
        EXPECT_NEAR(glm::distance(places[i], places[i - 1]), 1, 0.01f);
    EXPECT_LT(places[3].y, -2.8f);
    EXPECT_GT(places[3].z, 0.1f) << "the wind";
    // The simulated places have to reach the joints themselves, whose world position is what other
    // code can see.
    EXPECT_LT(glm::distance(joints[3]->GetTransform().WorldPosition(), places[3]), 0.001f);
}

}
