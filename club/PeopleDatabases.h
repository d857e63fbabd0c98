#pragma once
// Persons who are no footballers, names to make more of them from, and the parts of their faces.

#include "club/Nationality.h"
#include "data/DatabaseScriptableObject.h"

ENUM(Gender, Male, Female)
ENUM(AgeGroup, Young, Medium, Old, Count)

struct UniquePersonDatabaseEntry {
    int32_t id = 0;
    std::string firstName;
    std::string lastName;
    std::string twittterHandle;
    std::string title;
    Nationality::Country country = Nationality::Country::Afghanistan;
    Gender gender = Gender::Male;
    std::string icon;
    RECORD(UniquePersonDatabaseEntry, id, firstName, lastName, twittterHandle, title, country, gender, icon)
};

struct UniquePeopleDatabase : DatabaseScriptableObject {
    CLASS_ENUM(People, Builder)

    std::vector<UniquePersonDatabaseEntry> uniquePeople;
    DERIVED_RECORD(UniquePeopleDatabase, DatabaseScriptableObject, uniquePeople)
};

struct NamesDatabase {
    struct NationalityNameEntry {
        Nationality::Country country = Nationality::Country::Afghanistan;
        std::vector<std::string> maleFirstNames;
        std::vector<std::string> femaleFirstNames;
        std::vector<std::string> femaleLastNames;
        std::vector<std::string> surnames;
        RECORD(NationalityNameEntry, country, maleFirstNames, femaleFirstNames, femaleLastNames, surnames)
    };

    std::vector<NationalityNameEntry> nationalityNameEntries;
    RECORD(NamesDatabase, nationalityNameEntries)
};

struct PortraitPartDatabase : DatabaseScriptableObject {
    CLASS_ENUM(PortraitPartType, None, MaleHead, MaleHair, FacialHair, FemaleHead, FemaleHair, Count)

    struct PortraitPartDatabaseEntry {
        int32_t ID = -1;
        std::string image;
        PortraitPartType type = PortraitPartType::Count;
        int32_t groupID = -1; // of a head: 1 to 4
        AgeGroup ageGroup = AgeGroup::Count;
        int32_t hairColourType = -1;
        int32_t hairGroupID = -1; // the style
        RECORD(PortraitPartDatabaseEntry, ID, image, type, groupID, ageGroup, hairColourType, hairGroupID)
    };

    std::vector<PortraitPartDatabaseEntry> data;
    DERIVED_RECORD(PortraitPartDatabase, DatabaseScriptableObject, data)
};

// How often each type of head is seen in a country, or else on its continent. The first row that fits counts,
// so countries come first.
struct PortraitPartDemographicsDatabase : DatabaseScriptableObject {
    struct PortraitPartDemographicsDatabaseEntry {
        Nationality::Country Country = Nationality::Country::Afghanistan;
        Nationality::Continent Continent = Nationality::Continent::Africa;
        // The weight of each head type.
        float value1 = 0;
        float value2 = 0;
        float value3 = 0;
        float value4 = 0;
        float value5 = 0;
        float value6 = 0;
        float value7 = 0;
        float value8 = 0;
        float value9 = 0;
        float value47 = 0;
        float value48 = 0;
        float value49 = 0;
        float valueTotal = 0; // their sum
        RECORD(PortraitPartDemographicsDatabaseEntry, Country, Continent, value1, value2, value3, value4,
               value5, value6, value7, value8, value9, value47, value48, value49, valueTotal)
    };

    std::vector<PortraitPartDemographicsDatabaseEntry> data;
    DERIVED_RECORD(PortraitPartDemographicsDatabase, DatabaseScriptableObject, data)
};

// From which fame on a footballer of some overall is interested in a club; -1 for never.
struct InterestLevelDatabase : DatabaseScriptableObject {
    struct InterestLevelEntry {
        int32_t overall = 0;
        int32_t lowInterestFameLevel = 0;
        int32_t midInterestFameLevel = 0;
        int32_t highInterestFameLevel = 0;
        RECORD(InterestLevelEntry, overall, lowInterestFameLevel, midInterestFameLevel, highInterestFameLevel)
    };

    std::vector<InterestLevelEntry> data;
    DERIVED_RECORD(InterestLevelDatabase, DatabaseScriptableObject, data)
};

struct CountrySpritesDatabase {
    std::vector<std::string> countrySprites; // pictures of the flags, by Nationality::Country
    RECORD(CountrySpritesDatabase, countrySprites)
};
