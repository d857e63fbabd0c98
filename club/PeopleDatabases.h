#pragma once
// People who aren't footballers, names for making up more of them, and the parts of their faces.

#include "club/Nationality.h"
#include "data/DatabaseScriptableObject.h"

class UniquePerson;
struct FootballerDatabaseEntry;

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

    std::string GetIcon() const; // its file
};

struct UniquePeopleDatabase : DatabaseScriptableObject {
    CLASS_ENUM(People, Builder)

    std::vector<UniquePersonDatabaseEntry> uniquePeople;
    DERIVED_RECORD(UniquePeopleDatabase, DatabaseScriptableObject, uniquePeople)

    // Returns the first person if there is none with this id.
    std::shared_ptr<UniquePerson> GetUniquePerson(int32_t inId) const;
    std::shared_ptr<UniquePerson> GetUniquePerson(People inPerson) const {
        return GetUniquePerson(Number(inPerson));
    }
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

    // A person who must not appear in the game. Without a last name, everybody with this first name.
    struct BlockedName {
        std::string firstName;
        std::string lastName;
        RECORD(BlockedName, firstName, lastName)
    };

    std::vector<NationalityNameEntry> nationalityNameEntries;
    std::vector<BlockedName> blockedNames;
    RECORD(NamesDatabase, nationalityNameEntries, blockedNames)

    // Null if there are none, which is logged as an error.
    const NationalityNameEntry* FindNamesForCountry(Nationality::Country inCountry) const;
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

        std::string GetComponentImage() const; // its file
    };

    std::vector<PortraitPartDatabaseEntry> data;
    DERIVED_RECORD(PortraitPartDatabase, DatabaseScriptableObject, data)

    using Entries = std::vector<const PortraitPartDatabaseEntry*>;

    const PortraitPartDatabaseEntry& GetEntry(int32_t inId) const; // throws if there is none
    Entries GetEntries(PortraitPartType inCategory) const;
    // For a head type of PortraitPartDemographicsDatabase; null if there is none.
    const PortraitPartDatabaseEntry* GetHeadEntry(int32_t inHeadType, AgeGroup inAgeGroup) const;
    // Hair of one colour, except these styles.
    Entries GetHairEntries(int32_t inHairColourID, std::span<const int32_t> inHairGroupsToIgnore) const;
    Entries GetFacialHairEntries(int32_t inHairColourID, std::span<const int32_t> inHairGroupsToIgnore) const;
};

// How common each type of head is in a country, or else on its continent. The first row that fits is used, so
// countries come first.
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

        // 1 to 9 or 47 to 49. 0, which is logged as an error, if the weights don't add up to their total.
        int32_t GetHeadType(int32_t inSeed) const;
    };

    std::vector<PortraitPartDemographicsDatabaseEntry> data;
    DERIVED_RECORD(PortraitPartDemographicsDatabase, DatabaseScriptableObject, data)

    // The same on every device; 0 if no row fits.
    int32_t GetHeadForNationality(Nationality::Country inCountry, int32_t inSeed) const;
};

ENUM(InterestLevel, None, Low, Mid, High)

// The fame from which a club interests a footballer, by his overall; -1 for never.
struct InterestLevelDatabase : DatabaseScriptableObject {
    struct InterestLevelEntry {
        int32_t overall = 0; // as it is shown
        int32_t lowInterestFameLevel = 0;
        int32_t midInterestFameLevel = 0;
        int32_t highInterestFameLevel = 0;
        RECORD(InterestLevelEntry, overall, lowInterestFameLevel, midInterestFameLevel, highInterestFameLevel)
    };

    std::vector<InterestLevelEntry> data;
    DERIVED_RECORD(InterestLevelDatabase, DatabaseScriptableObject, data)

    // For an unknown overall, returns the first row and logs an error.
    const InterestLevelEntry& GetInterestLevels(int32_t inOverall) const;
    InterestLevel GetInterestLevel(const FootballerDatabaseEntry& inFootballer, int32_t inFameLevel) const;
};

struct CountrySpritesDatabase {
    std::vector<std::string> countrySprites; // pictures of the flags, by Nationality::Country
    RECORD(CountrySpritesDatabase, countrySprites)
};
