/*
 * Makes a random person from the name lists and registers that one function under four criteria.
 * `GetFan` draws a nationality, both names and an age; `Setup` stores them and derives the full
 * name and a date of birth. The gender is set afterwards, since it follows from the place of the
 * first name in its list: men stand before `firstWoman`.
 */
#include "data/FanGenerator.h"

#include "Code/Criteria/CriteriaTable.h"
#include "data/FanNames.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Numbers.h"

#include <span>

namespace {

// The first and the last element are drawn half as often as the others.
size_t DrawIndex(std::span<const std::string_view> inList) {
    // The list must not be empty, because `size() - 1` would wrap around. With three names the
    // draw runs from 0 to 2, and rounding gives them shares of 1/4, 1/2 and 1/4.
    float index = EngineRandom::Range(0.0f, static_cast<float>(inList.size() - 1));
    return static_cast<size_t>(Numbers::Round(index));
}

const CriteriaRoots roots({
    {Criteria::Fan, FanGenerator::GetFan},
    {Criteria::TutorialGuy, FanGenerator::GetFan},
    {Criteria::SponsorRep, FanGenerator::GetFan},
    {Criteria::KitSupplierRep, FanGenerator::GetFan},
});

}

std::shared_ptr<Fan> FanGenerator::GetFan() {
    constexpr auto lastCountry = static_cast<float>(Number(Nationality::Country::Count) - 1);
    auto fan = std::make_shared<Fan>();
    auto nationality = static_cast<Nationality::Country>(EngineRandom::Range(0.0f, lastCountry));
    size_t first = DrawIndex(FanNames::firstNames), last = DrawIndex(FanNames::lastNames);
    fan->Setup(std::string(FanNames::firstNames[first]), std::string(FanNames::lastNames[last]),
               EngineRandom::Range(9, 99), nationality);
    fan->SetGender(first < FanNames::firstWoman ? Gender::Male : Gender::Female);
    return fan;
}

void Fan::Setup(std::string inFirstName, std::string inLastName, int32_t inAge,
                Nationality::Country inNationality) {
    mFirstName = std::move(inFirstName);
    mLastName = std::move(inLastName);
    mFullName = mFirstName + " " + mLastName;
    mAge = inAge;
    mNationality = inNationality;
    DateTime dateOfBirth = GetRandomDateOfBirth(inAge);
    mDOBYear = dateOfBirth.Year();
    mDOBMonth = dateOfBirth.Month();
    mDOBDay = dateOfBirth.Day();
}
