/*
 * Turns a country, a gender, an age and a name into up to three portrait parts, the same ones for
 * the same input. Country and name are summed into a number, an unknown age is drawn from it, and
 * both together give the seed. For men each choice then narrows the next: country to head type,
 * head type and age to hair colour, colour to hair and beard. Everybody else gets a head and
 * perhaps hair.
 */
#include "ui/club/PortraitGenerator.h"

#include "club/Person.h"
#include "data/Databases.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"

namespace PortraitGenerator {

namespace {

using PartType = PortraitPartDatabase::PortraitPartType;
using Parts = PortraitPartDatabase::Entries;

constexpr int32_t noHair = 6;   // a colour that only beards have
constexpr int32_t receding = 2; // styles
constexpr int32_t commonColoursOnly = 8;
constexpr int32_t unused = 9;

// All draws for one face begin from its seed, so that they belong together.
float Draw01(int32_t inSeed) { return static_cast<float>(SeededRandom(inSeed).NextDouble()); }

// Gives a whole number from 0 to inLast, both included. Rounding leaves the two ends about half
// the share of the numbers between them: with inLast 4, a fraction of 0.1 gives 0 and 0.3 gives 1.
// The same seed repeats the same fraction.
int32_t Draw(int32_t inSeed, int32_t inLast) {
    return Numbers::Round(static_cast<float>(inLast) * Draw01(inSeed));
}

const Part* Pick(const Parts& inParts, int32_t inSeed) {
    if (inParts.empty()) return nullptr;
    return inParts[static_cast<size_t>(Draw(inSeed, static_cast<int32_t>(inParts.size()) - 1))];
}

// Wraps around on overflow, so that all devices get the same seed.
int32_t Sum(int32_t inA, int32_t inB) {
    return static_cast<int32_t>(static_cast<uint32_t>(inA) + static_cast<uint32_t>(inB));
}

int32_t PickHairColour(int32_t inAge, int32_t inHeadType, int32_t inSeed) {
    if (inAge >= 50 && Draw01(inSeed) < 0.2f) return noHair;
    bool isRare = Draw01(Sum(Sum(inAge, inHeadType), inSeed)) < 0.2f;
    std::vector<int32_t> colours = {1};
    if (isRare) colours.push_back(noHair);
    if (inHeadType >= 1 && inHeadType <= 3) {
        if (isRare) colours.push_back(2);
        colours.insert(colours.end(), {3, 4});
        if (inHeadType == 1) colours.push_back(5);
    }
    // Head type 2 without the rare draw leaves 1, 3 and 4: a fraction of 0.9 gives 1.8, rounded to
    // index 2, so colour 4.
    return colours[static_cast<size_t>(Draw(inSeed, static_cast<int32_t>(colours.size()) - 1))];
}

const Part* PickMaleHair(int32_t inAge, int32_t inColour, int32_t inHeadType, int32_t inSeed) {
    if (inColour == noHair) return nullptr;
    std::vector<int32_t> without = {unused};
    if (inAge < 35) without.push_back(receding);
    bool isCommon = inColour == 1 || inColour == 3 || inColour == 4;
    // Head types 1 to 3 with colour 2 or 5 lose this style; other head types keep it.
    if (inHeadType >= 1 && inHeadType <= 3 && !isCommon) without.push_back(commonColoursOnly);
    return Pick(Databases::Get().portraitPartDatabase->GetHairEntries(inColour, without), inSeed);
}

const Part* PickFacialHair(int32_t inColour, int32_t inSeed) {
    constexpr int32_t rareBeard = 8;
    // One fraction decides twice: 0.4 means no beard, 0.7 a beard without style 8, and 0.97 a
    // choice that includes it.
    float chance = Draw01(inSeed);
    if (chance < 0.5f) return nullptr;
    std::vector<int32_t> without;
    if (chance < 0.95f) without.push_back(rareBeard);
    Parts beards = Databases::Get().portraitPartDatabase->GetFacialHairEntries(inColour, without);
    if (beards.empty())
        Log::Warning(
            fmt::format("Facial Hair is not in selection! ID -> {} HairStyles -> 0", Draw(inSeed, -1)));
    return Pick(beards, inSeed);
}

}

// The limits belong to the younger group: 32 is Young and 50 is Medium.
AgeGroup GetAgeGroup(int32_t inAge) {
    if (inAge > 50) return AgeGroup::Old;
    return inAge > 32 ? AgeGroup::Medium : AgeGroup::Young;
}

Face GeneratePortrait(const Person& inPerson) {
    return GeneratePortrait(inPerson.GetCountry(), inPerson.GetGender(), inPerson.GetAge(),
                            inPerson.GetFullName());
}

Face GeneratePortrait(Nationality::Country inNationality, Gender inGender, int32_t inAge,
                      std::string_view inFullName) {
    constexpr int32_t oldestUnknown = 45;
    const PortraitPartDatabase& parts = *Databases::Get().portraitPartDatabase;
    int32_t who = Sum(Number(inNationality), Text::Hash(inFullName));
    int32_t age = inAge ? inAge : Draw(who, oldestUnknown);
    // The age has to be settled first because it is part of the seed, so a birthday starts new
    // draws.
    int32_t seed = Sum(who, age);

    if (inGender != Gender::Male) {
        Face face{.head = Pick(parts.GetEntries(PartType::FemaleHead), seed)};
        // The other heads come with hair.
        if (Draw(seed, 10) > 5) face.hair = Pick(parts.GetEntries(PartType::FemaleHair), seed);
        return face;
    }
    int32_t headType =
        Databases::Get().portraitPartDemographicsDatabase->GetHeadForNationality(inNationality, seed);
    int32_t colour = PickHairColour(age, headType, seed);
    return {.head = parts.GetHeadEntry(headType, GetAgeGroup(age)),
            .hair = PickMaleHair(age, colour, headType, seed),
            .facialHair = PickFacialHair(colour, seed)};
}

}
