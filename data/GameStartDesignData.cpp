/*
 * Fills the defaults that are nested too deeply for a short initializer in the class: the stars of
 * each country and the starter rewards, both general and by country.
 */
#include "data/GameStartDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(GameStartDesignData)

GameStartDesignData::GameStartDesignData() {
    const struct {
        CountryCode country;
        std::vector<int32_t> stars;
    } homeStars[] = {
        {CountryCode::AR, {60, 80}},
        {CountryCode::BR, {52, 64, 73, 90}},
        {CountryCode::UY, {63}},
        {CountryCode::NG, {78}},
        {CountryCode::GB, {51, 81, 88, 91}},
        {CountryCode::US, {51, 81, 88, 91}},
        {CountryCode::NL, {71, 74, 83, 87}},
        {CountryCode::IT, {66, 75}},
        {CountryCode::BE, {89}},
        {CountryCode::DE, {68}},
        {CountryCode::PT, {53, 55}},
        {CountryCode::FR, {72, 98}},
        {CountryCode::ES, {54, 56, 57, 58, 79}},
        {CountryCode::SE, {84}},
    };
    // The table keeps each country beside its stars, but the record holds two parallel lists.
    // Appending to both in one step keeps their indices equal: index 0 is Argentina in one and 60,
    // 80 in the other.
    for (const auto& row : homeStars) {
        homeStarCountries.push_back(Number(row.country));
        homeStarIds.push_back(row.stars);
    }

    countrySpecificStarterRewards = {
        {CountryCode::US,
         {{RewardItemType::Kit, "178"},
          {RewardItemType::Emblem, "144"},
          {RewardItemType::Pack, "Pro", 1},
          {RewardItemType::SC, "", 100000}}},
        {CountryCode::BR, {{RewardItemType::Kit, "218"}, {RewardItemType::Emblem, "61"}}},
    };
    // A kit, an emblem and one pack.
    starterRewards = {
        {RewardItemType::Kit, "186"},
        {RewardItemType::Emblem, "15"},
        {RewardItemType::Pack, "Pro", 1},
    };
}

}
