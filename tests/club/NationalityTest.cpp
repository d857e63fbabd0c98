/*
 * Fills a dropdown with the countries and checks that an option's index is the number of its
 * country. Names and flags have to be loaded before the options are set up.
 */
#include "club/Nationality.h"

#include "data/Localisation.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Label.h"
#include "tests/club/ClubFixture.h"

using NationalityTest = ClubTest;

TEST_F(NationalityTest, TheChosenPlaceIsTheCountry) {
    Localisation::LoadData();
    auto flags = std::make_shared<CountrySpritesDatabase>();
    // One flag for each of the 217 options.
    flags->countrySprites.resize(217);
    app.databases->countrySpritesDatabase.Set(flags);
    auto& dropdown = world.LoadNow("Screen").AddRoot("Countries").Add<Dropdown>();
    Nationality::SetupNatonalityOptions(dropdown);
    const std::vector<std::string>& options = dropdown.Options();
    ASSERT_EQ(options.size(), 217u);
    EXPECT_EQ(options[5], "Antigua & Barbuda");
    EXPECT_EQ(options[132], "Netherlands");
    // Numbers without a country keep their place as "Null"; dropping them would shift the options
    // behind them.
    EXPECT_EQ(std::ranges::count(options, "Null"), 2);
    EXPECT_EQ(options[197], "Null");
    EXPECT_EQ(options[200], "Null");
}
