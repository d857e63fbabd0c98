/*
 * Checks what a footballer's card shows: the rarity and pack tier that follow from an overall, the
 * name and shirt colour, and the form during a match. The fixture makes one card from a scene file
 * and a test sets it up repeatedly, so anything left over from the footballer before would show.
 * For the form, events and player data are written straight into a shown match, and the static
 * functions are asked for the number and the star.
 */
#include "ui/club/UIPlayerData.h"

#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "platform/ui/Image.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneFile.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/club/UICardColors.h"

namespace {

class UIPlayerDataTest : public SessionTest {
protected:
    Interface ui{world};
    // MakeCard runs as this member's initialiser, after ui has been built; swapping the two
    // declarations would turn that order round.
    UIPlayerData& card = MakeCard();

private:
    UIPlayerData& MakeCard() {
        Localisation::LoadData();
        return SceneFile::Create("FootballerCard", host.GetObject()).Get<UIPlayerData>();
    }
};

TEST_F(UIPlayerDataTest, WhatAnOverallIsWorth) {
    // With no title data held, the limits tested below can't come from there.
    PlayFabInterfaces::TitleData::holder = nullptr;
    const struct {
        float overall;
        Rarity rarity;
        PackTier tier;
        int32_t step;
        const char* range; // of the tier
    } cases[] = {
        {49, Rarity::Common, PackTier::Common, 0, "30–49"},
        {50, Rarity::Good, PackTier::Good_1, 1, "49–52"},
        {70, Rarity::Great, PackTier::Great_3, 3, "66–70"},
        {71, Rarity::Great, PackTier::Rare_1, 1, "70–84"},
        {169, Rarity::Epic, PackTier::Legendary_1, 1, "150–177"},
        {170, Rarity::Legendary, PackTier::Legendary_1, 1, "150–177"},
        {999, Rarity::Legendary, PackTier::Legendary_3, 3, "188–400"},
        {1000, Rarity::Common, PackTier::Common, 0, "30–49"},
    };
    for (auto& each : cases) {
        EXPECT_EQ(UIPlayerData::GetRarityForOvr(each.overall), each.rarity) << each.overall;
        EXPECT_EQ(UIPlayerData::GetPackTierForOVR(each.overall), each.tier) << each.overall;
        EXPECT_EQ(UICardColors::GetTierNumber(each.tier), each.step) << each.overall;
        EXPECT_TRUE(UICardColors::GetOVRRange(each.tier, false).ends_with(each.range)) << each.overall;
    }
    // Despite the 1 in its name this tier has no step, so it gives 0 as Common does.
    EXPECT_EQ(UICardColors::GetTierNumber(PackTier::Legend_1), 0);
}

TEST_F(UIPlayerDataTest, OneCardShowsOneAfterTheOther) {
    EXPECT_THROW(card.Setup(nullptr), std::invalid_argument);
    card.Setup(player->squadManager.GetStartingEleven(9));
    EXPECT_EQ(card.lastNameLabel[0]->Text(), "N9");
    EXPECT_EQ(card.overallQualityLabels[0]->Text(), "250");
    // Kept for the goalkeeper below, whose shirt must have another colour on the same card.
    Colour striker = card.shirtColorImages[0]->GetColour();
    EXPECT_EQ(striker, player->GetTeamColor(false));
    card.Setup(player->squadManager.GetStartingEleven(0));
    EXPECT_EQ(card.lastNameLabel[0]->Text(), "N0");
    EXPECT_NE(card.shirtColorImages[0]->GetColour(), striker) << "a goalkeeper's";
    // This one comes from the list of all footballers and not from a squad, and the card has to
    // take him too.
    card.Setup(footballers->data[30]);
    EXPECT_EQ(card.lastNameLabel[0]->Text(), "N30") << "whom nobody has yet";
    // The switch is global, so it is on only while the footballer is made and shown. The checks
    // run after it is off again, which means that the made-up name has to stay with him.
    GameUtility::localUseGeneratedPersonDataOveride = true;
    auto madeUp = std::make_shared<Footballer>(30, 1);
    card.Setup(madeUp);
    GameUtility::localUseGeneratedPersonDataOveride = false;
    EXPECT_NE(madeUp->GetLastName(), "N30");
    EXPECT_EQ(card.lastNameLabel[0]->Text(), madeUp->GetLastName());
}

// The table shows how form, minutes and score work together. A form of 8 shows as 6 before he has
// played and as 8 after 45 minutes. A 10 shows as 9 while the match is level and he has no goal or
// assist, and as 7 when two behind. The star depends on the score as well as on the number: 6
// gives Star3 when level but Star2 when one behind.
TEST_F(UIPlayerDataTest, HisFormShowsLittleByLittle) {
    struct Case {
        const char* what;
        int form, minutes, scored, assists, goals, conceded;
        float shown;
        UIPlayerData::FormStar star;
    };
    using enum UIPlayerData::FormStar;
    for (const Case& each : {
             Case{"before he has played", 8, 0, 0, 0, 0, 0, 6, Star3},
             Case{"a whole half", 8, 45, 0, 0, 0, 0, 8, Star4},
             Case{"a goal and an assist in the lead", 8, 45, 1, 1, 1, 0, 10, Star5},
             Case{"half an hour, one behind", 7, 30, 0, 0, 0, 1, 6, Star2},
             Case{"the best of two behind", 10, 45, 0, 0, 0, 2, 7, Star2},
             Case{"level, nobody shines", 10, 45, 0, 0, 0, 0, 9, Star4},
             Case{"the worst", 1, 45, 0, 0, 0, 3, 2, Star2},
         }) {
        SCOPED_TRACE(each.what);
        ShownMatch& shown = ShowMatch();
        Match().SetState(MatchState::FirstHalf);
        // Number 9 scores these goals, while the form is asked for number 7. His own goals and
        // assists are set by hand below, so they are separate from the team's lead.
        for (int i = 0; i < each.goals; i++)
            shown.Add(MatchEvent::Goal, {0, 9}, 1);
        for (int i = 0; i < each.conceded; i++)
            shown.Add(MatchEvent::Goal, {1, 31}, 1);
        // The clock stands at 2: the goals above, at 1, lie behind it, and the one added further
        // down, at 4, lies ahead.
        Match().SetCurrentTime(2);
        PlayerData& data = *shown.frame->GetPlayerData({0, 7});
        data.form = each.form;
        data.minutesPlayed = each.minutes;
        data.goalsScored = static_cast<uint8_t>(each.scored);
        data.assists = static_cast<uint8_t>(each.assists);
        const Footballer* footballer = player->GetFootballer(7).get();
        EXPECT_EQ(UIPlayerData::GetFormForUI(footballer, &data), each.shown);
        EXPECT_EQ(UIPlayerData::GetFormStar(footballer, &data), each.star);
        // Events that were simulated ahead of the clock must not show yet.
        shown.Add(MatchEvent::Goal, {1, 31}, 4);
        EXPECT_EQ(UIPlayerData::GetFormForUI(footballer, &data), each.shown);
        // Each case ends its match, so the next begins without these goals.
        EndMatch();
    }
    // Without match data there is no form to show, and -1 says so.
    EXPECT_EQ(UIPlayerData::GetFormForUI(player->GetFootballer(7).get(), nullptr), -1);
}

}
