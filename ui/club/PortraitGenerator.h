#pragma once
// Makes up a face from a person's country, gender, age and name. Faces aren't stored: the same person gets
// the same face on every device.

#include "club/PeopleDatabases.h"

class Person;

namespace PortraitGenerator {

using Part = PortraitPartDatabase::PortraitPartDatabaseEntry;

struct Face {
    // Null for none.
    const Part* head = nullptr;
    const Part* hair = nullptr;
    const Part* facialHair = nullptr;
};

Face GeneratePortrait(const Person& inPerson);
// An age of 0 is unknown, and made up too.
Face GeneratePortrait(Nationality::Country inNationality, Gender inGender, int32_t inAge,
                      std::string_view inFullName);

AgeGroup GetAgeGroup(int32_t inAge);

}
