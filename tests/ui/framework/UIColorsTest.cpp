/*
 * Compares the lists and pickers of the shared UIColors instance with the enumerations that index
 * them and the limits that choose between them. A list of the wrong length, a sprite name without
 * a sprite or a shifted limit fails here.
 */
#include "ui/framework/UIColors.h"

#include "competitions/CompetitionsDatabase.h"
#include "match/base/MatchEvent.h"

#include <gtest/gtest.h>

namespace {

// Relies on Count standing last in an enumeration whose values run from 0 without gaps.
template <class T> size_t Count() { return static_cast<size_t>(T::Count); }
}

// The lists are indexed by enumeration values.
TEST(UIColorsTest, HasAnEntryForEachValue) {
    const UIColors& colors = UIColors::Instance();
    EXPECT_EQ(colors.currencySprites.size(), Count<Currency>());
    EXPECT_EQ(colors.cardSprites.size(), Count<Rarity>());
    EXPECT_EQ(colors.cardBackingRarityColors.size(), Count<Rarity>());
    EXPECT_EQ(colors.footballerPositionColors.size(), Count<FootballerPosition>());
    EXPECT_EQ(colors.competitionsGradients.size(), Count<CompetitionsDatabase::Competition>());
    EXPECT_EQ(colors.competitionsDarkColor.size(), Count<CompetitionsDatabase::Competition>());
    EXPECT_EQ(colors.matchEvemtSprites.size(), Count<MatchEvent>());
    EXPECT_EQ(colors.positionPipColors.size(), 5u);
    for (auto* list : {&colors.portraits, &colors.profilePictureSprites, &colors.portraitsList,
                       &colors.currencySprites, &colors.cardSprites, &colors.matchEvemtSprites}) {
        EXPECT_FALSE(list->empty());
        for (const Sprite& sprite : *list)
            EXPECT_TRUE(Sprite::Exists(sprite.Name())) << sprite.Name();
    }
    EXPECT_TRUE(Sprite::Exists(colors.unknowFootballerSprite.Name()));
    EXPECT_TRUE(Sprite::Exists(colors.unknowBadgeSprite.Name()));
}

TEST(UIColorsTest, PicksByBandsAndBrightness) {
    const UIColors& colors = UIColors::Instance();
    // Turns the picked colour into its index by its address. This works only because the picker
    // returns a reference to an element of positionPipColors, not to a copy.
    auto bandOf = [&](float result) {
        return &colors.GetColorForPositionPip(result) - colors.positionPipColors.data();
    };
    // A limit belongs to the band above it: 0.8 is still band 1, 0.79 is band 2. Results above 1
    // or below 0 fall into the outer bands.
    const std::pair<float, int> bands[] = {{1.2f, 0}, {1, 0},     {0.8f, 1}, {0.79f, 2},
                                           {0.4f, 3}, {0.39f, 4}, {-1, 4}};
    for (auto& [result, band] : bands)
        EXPECT_EQ(bandOf(result), band) << result;

    const std::pair<Colour, Colour> texts[] = {
        {{1, 1, 1}, {0, 0, 0}}, {{0, 1, 0}, {1, 1, 1}}, {{1, 1, 0}, {0, 0, 0}}, {{0, 0, 1}, {1, 1, 1}}};
    for (auto& [ground, text] : texts)
        EXPECT_EQ(UIColors::GetLightOrDarkColor(ground), text);

    // A tier past the end of the list takes the last colour.
    EXPECT_EQ(colors.GetLeagueTierColor(99), colors.leagueTierColors.back());
}
