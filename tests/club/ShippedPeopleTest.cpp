// What the game expects of the shipped footballers, kits, emblems, faces and sponsors.

#include "club/FootballerDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/PeopleDatabases.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "data/GameStartDesignData.h"
#include "data/RewardsDesignData.h"
#include "economy/SponsorDatabase.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Files.h"
#include "ui/club/kitscene/KitView.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

namespace {

Databases databases;

// Sprite names in the data have neither folder nor ending: "flags/X" is looked for as
// content/flags/X.svg.
bool IsPicture(const std::string& inSprite) { return Files::Exists("content/" + inSprite + ".svg"); }

}

// Rows are found by their id, and an id beyond the last row gives some other row: there must be no gaps.
TEST(ShippedPeopleTest, RowsStandAtTheirIds) {
    // The id is passed as a pointer to member because the tables name that field differently. The
    // last argument is the id of row 0: with 1, row 0 must have id 1 and row 4 id 5. ASSERT leaves
    // only the lambda, so one bad table is reported once and the others are still checked.
    auto check = [](const char* name, const auto& rows, auto id, int32_t first) {
        for (size_t i = 0; i < rows.size(); ++i)
            ASSERT_EQ(rows[i].*id, static_cast<int32_t>(i) + first) << name;
    };
    check("footballers", databases.footballerDatabase->data, &FootballerDatabaseEntry::id, 0);
    // Looks and sponsors count from 1, the other tables from 0.
    check("looks", databases.footballerVisualsDatabase->data, &FootballerVisualsDatabaseEntry::id, 1);
    const auto& kits = databases.teamKitDatabase->data;
    // kits[0] is a const reference, and a pointer to member needs the plain type, so both are
    // stripped off first.
    check("kits", kits, &std::remove_cvref_t<decltype(kits[0])>::ID, 0);
    const auto& emblems = databases.teamEmblemDatabase->data;
    check("emblems", emblems, &std::remove_cvref_t<decltype(emblems[0])>::ID, 0);
    // Shown on the shirt of a new club.
    EXPECT_GE(databases.sponsorDatabase->sponsors.size(), 169u);
    check("sponsors", databases.sponsorDatabase->sponsors, &SponsorDatabaseEntry::ID, 1);
}

TEST(ShippedPeopleTest, TheOverallTellsTierAndRarity) {
    PlayFabInterfaces::FootballersDesignData design;
    auto scale = static_cast<float>(design.statUIScale);
    for (const auto& footballer : databases.footballerDatabase->data) {
        ASSERT_EQ(footballer.stats.stats.size(), 9u);
        // Tiers after Legendary_3 don't follow from the overall, so neither tier nor rarity is
        // compared for them.
        if (footballer.packTier > PackTier::Legendary_3) continue;
        // The cast cuts off the fraction after scaling, so 79.9 is compared as 79.
        auto shown = static_cast<int32_t>(footballer.stats.stats[0] * scale);
        // The two searches differ for a value that equals a bound. lower_bound stops at the first
        // bound that isn't smaller, so the value still belongs to that tier; upper_bound stops at
        // the first bound that is greater, so it already belongs to the next rarity. With bounds
        // 10 and 20, a 10 is tier 0 but rarity 1. Both lists have to be in ascending order.
        auto tier = std::ranges::lower_bound(design.packTierByOvrUpperBounds, shown);
        auto rarity = std::ranges::upper_bound(design.rarityByOvrUpperBounds, shown);
        EXPECT_EQ(tier - design.packTierByOvrUpperBounds.begin(), Number(footballer.packTier))
            << footballer.id;
        EXPECT_EQ(rarity - design.rarityByOvrUpperBounds.begin(), Number(footballer.rarity)) << footballer.id;
    }
}

TEST(ShippedPeopleTest, EverybodyHasANameAndAFace) {
    std::set<int32_t> seen;
    std::set<std::string> names;
    for (const auto& look : databases.footballerVisualsDatabase->data) {
        // Several looks may share one dataID; the set counts each footballer once, and looks that
        // aren't available don't count for him.
        if (look.visualsAvailable) seen.insert(look.dataID);
        // insert tells through second whether the full name was new, so two people with the same
        // first and last name fail here.
        EXPECT_TRUE(names.insert(look.firstName + " " + look.lastName).second) << look.name;
        // Names are cut at their first space.
        EXPECT_EQ((look.firstName + look.lastName).find(' '), std::string::npos) << look.name;
        EXPECT_TRUE(IsPicture("faces/" + look.playfabImageKey)) << look.playfabImageKey;
    }
    EXPECT_EQ(seen.size(), databases.footballerDatabase->data.size());

    const auto& countries = databases.nameDatabase->nationalityNameEntries;
    EXPECT_EQ(countries.size(), 78u);
    for (const auto& entry : countries) {
        // If both lists had the same length, a first name would always get the same surname.
        EXPECT_NE(entry.maleFirstNames.size(), entry.surnames.size()) << NameOf(entry.country);
        EXPECT_GE(entry.maleFirstNames.size(), 40u) << NameOf(entry.country);
        EXPECT_GE(entry.surnames.size(), 61u) << NameOf(entry.country);
    }
}

TEST(ShippedPeopleTest, TheFirstSquadFillsItsFormation) {
    PlayFabInterfaces::GameStartDesignData start;
    const auto& slots = databases.formationsDatabase->formations.at(0).positionData;
    for (const auto& squad : {start.initialSquadIDs, start.tutorialSquad})
        for (size_t slot = 0; slot < slots.size(); ++slot) {
            // The ids serve directly as row numbers, which works only while RowsStandAtTheirIds
            // holds. It isn't enough that he can play in the slot: it has to be the first of his
            // preferred positions.
            const auto& positions = databases.footballerDatabase->data.at(squad.at(slot)).preferedPosition;
            EXPECT_EQ(positions.at(0), slots[slot].slotPosition) << squad[slot];
        }
}

TEST(ShippedPeopleTest, KitsAndEmblemsHaveTheirPictures) {
    for (const auto& kit : databases.teamKitDatabase->data)
        for (const auto& sprite : {kit.singleImageSpriteName, kit.baseColourSpriteName, kit.kitOverlaySprite,
                                   kit.manufacturerSprite})
            EXPECT_TRUE(IsPicture(sprite)) << kit.ID << " " << sprite;
    for (const auto& emblem : databases.teamEmblemDatabase->data) {
        EXPECT_TRUE(IsPicture(emblem.singleImageSpriteName)) << emblem.ID;
        EXPECT_TRUE(IsPicture(emblem.emblemOverlaySprite)) << emblem.ID;
        for (const auto* layer : {&emblem.backingComponent, &emblem.primaryComponent,
                                  &emblem.secondaryComponent, &emblem.iconComponent})
            EXPECT_TRUE(IsPicture(layer->componentSprite)) << emblem.ID << " " << layer->componentSprite;
    }
    const auto& flags = databases.countrySpritesDatabase->countrySprites;
    // ASSERT, because the loop below turns each index into a country and the two must have the
    // same length.
    ASSERT_EQ(flags.size(), static_cast<size_t>(Nationality::Country::Count));
    for (size_t i = 0; i < flags.size(); ++i) {
        // The order of the list is the order of the enum: flag i belongs to the country with
        // number i.
        EXPECT_EQ(flags[i], "flags/" + NameOf(static_cast<Nationality::Country>(i)));
        EXPECT_TRUE(IsPicture(flags[i])) << flags[i];
    }
}

TEST(ShippedPeopleTest, ThePrintOnAKitCanBeRead) {
    // A weighted mean in which green counts most and blue least. With channels from 0 to 1, white
    // gives 1, pure green 0.5 and pure blue about 0.17.
    auto lightness = [](const Colour& colour) { return (2 * colour.r + 3 * colour.g + colour.b) / 6; };
    for (const auto& kit : databases.teamKitDatabase->data) {
        float print = lightness(*Colour::FromHtml(kit.sponsorComponent.componentColour));
        // The edge may be lighter or darker than the print; only the distance counts. A print of
        // 0.5 needs an edge below 0.3 or above 0.7.
        EXPECT_GT(std::abs(lightness(KitView::GetPrintEdge(kit)) - print), 0.2f) << kit.ID;
    }
}

TEST(ShippedPeopleTest, RandomRewardsNeverRunShort) {
    std::map<int32_t, int> kits, emblems;
    // The flag adds 1 or 0, so only kits in the pool are counted.
    for (const auto& kit : databases.teamKitDatabase->data)
        kits[kit.qualityLevel] += kit.isInRandomRewardPool;
    for (const auto& emblem : databases.teamEmblemDatabase->data)
        emblems[emblem.qualityLevel] += emblem.isInRandomRewardPool;
    // A quality that no row has reads as 0 from the map, so it fails the check like one with too
    // few.
    for (int32_t quality = 1; quality <= 5; ++quality) {
        EXPECT_GE(kits[quality], 10) << quality;
        EXPECT_GE(emblems[quality], 10) << quality;
    }
    // These kits are given away elsewhere.
    for (int32_t id : PlayFabInterfaces::CareerXPDesignData().uniqueKitIDs)
        EXPECT_FALSE(databases.teamKitDatabase->data.at(id).isInRandomRewardPool) << id;
}

TEST(ShippedPeopleTest, AnyFaceCanBePutTogether) {
    using Part = PortraitPartDatabase::PortraitPartType;
    std::map<std::pair<int32_t, AgeGroup>, int> heads;
    std::map<std::pair<Part, int32_t>, int> hair; // hair that anybody may have
    std::map<int32_t, Part> kinds;
    for (const auto& part : databases.portraitPartDatabase->data) {
        EXPECT_TRUE(databases.portraitPartDatabase->spriteIconCache.contains(part.image)) << part.ID;
        // Parts with group -1 belong to no group of heads and are left out.
        if (part.groupID != -1) heads[{part.groupID, part.ageGroup}]++;
        // Hair of groups 2, 8 and 9 isn't for everybody, so it can't be what makes a colour
        // available. Parts that aren't hair are counted too, but under their own type, which is
        // never looked up below.
        if (part.hairGroupID != 2 && part.hairGroupID != 8 && part.hairGroupID != 9)
            hair[{part.type, part.hairColourType}]++;
        kinds[part.ID] = part.type;
    }
    // Exactly one head for each of the 4 groups at each of the 3 ages, twelve in all: none would
    // leave a face without a head, and a second is an error as well.
    for (int32_t group = 1; group <= 4; ++group)
        for (AgeGroup age : {AgeGroup::Young, AgeGroup::Medium, AgeGroup::Old})
            EXPECT_EQ((heads[{group, age}]), 1) << group;
    for (int32_t colour = 1; colour <= 6; ++colour) {
        EXPECT_GE((hair[{Part::MaleHair, colour}]), colour == 6 ? 0 : 1) << colour; // 6: bald
        EXPECT_GE((hair[{Part::FacialHair, colour}]), 1) << colour;
    }
    // Parts of the face that is shown when no person is set.
    EXPECT_EQ(kinds[0], Part::MaleHead);
    EXPECT_EQ(kinds[24], Part::MaleHair);
    EXPECT_EQ(kinds[74], Part::FacialHair);

    std::set<Nationality::Continent> continents;
    for (const auto& row : databases.portraitPartDemographicsDatabase->data) {
        // A continent's row hides the rows of its countries if they come after it.
        bool isForCountry = row.Country != Nationality::Country::Count;
        EXPECT_EQ(isForCountry, row.Continent == Nationality::Continent::Count);
        // Once any continent has been seen, no country row may follow, whichever continent it lies
        // in. This is stricter than the lookup needs, but no table of countries by continent is
        // necessary.
        EXPECT_TRUE(!isForCountry || continents.empty()) << NameOf(row.Country);
        if (!isForCountry) continents.insert(row.Continent);
        float sum = row.value1 + row.value2 + row.value3 + row.value4 + row.value5 + row.value6 + row.value7 +
                    row.value8 + row.value9 + row.value47 + row.value48 + row.value49;
        // Compared exactly and not within a tolerance, so the stored total has to be changed
        // together with any of the values.
        EXPECT_EQ(sum, row.valueTotal) << NameOf(row.Country);
    }
    EXPECT_EQ(continents.size(), 6u);
}

TEST(ShippedPeopleTest, SponsorsCanBeOfferedInEachLeague) {
    std::map<int32_t, int> offers;
    for (const auto& sponsor : databases.sponsorDatabase->sponsors) {
        // One sponsor counts in each league of his list. Leagues run from 0 to 15, both included,
        // and one that nobody lists reads as 0 below and fails.
        for (int32_t league : sponsor.leaguesAvailable)
            offers[league]++;
        EXPECT_EQ(sponsor.bonusSecondaryTypes.size(), 3u) << sponsor.ID;
        EXPECT_EQ(sponsor.bonusSecondaryTargets.size(), 3u) << sponsor.ID;
        EXPECT_EQ(sponsor.bonusSecondaryTargetsMatchesToReveal.size(), 3u) << sponsor.ID;
    }
    for (int32_t league = 0; league <= 15; ++league)
        EXPECT_GE(offers[league], 2) << league;
}
