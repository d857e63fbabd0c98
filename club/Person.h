#pragma once
// The base of every human in the game: footballers, managers, fans and a few fixed characters.

#include "club/Nationality.h"
#include "club/PeopleDatabases.h"
#include "platform/base/DateTime.h"
#include "platform/base/Ref.h"

class Team;

class Person : public Referable {
public:
    // For texts and conditions about a person of any kind.
    using CriteriaBase = Person;

    virtual Gender GetGender() const { return mGender; }
    virtual Team* GetTeam() const { return nullptr; }
    virtual std::string GetFullName() const { return mFullName; }
    virtual std::string GetFirstName() const { return mFirstName; }
    virtual std::string GetLastName() const { return mLastName; }
    virtual std::string GetTwitterName() const;
    virtual Nationality::Country GetCountry() const { return mNationality; }
    int32_t GetAge() const { return mAge; }
    // 1 January 1990 where it isn't set.
    DateTime GetDateOfBirth() const;

    static DateTime GetRandomDateOfBirth(int32_t inAge);

protected:
    std::string mFullName = "Corwin Ashby";
    std::string mFirstName = "Corwin";
    std::string mLastName = "Ashby";
    std::string mTwitterNameLocalisationID = "Manager";
    int32_t mDOBYear = 0;
    int32_t mDOBMonth = 0;
    int32_t mDOBDay = 0;
    int32_t mAge = 0;
    Gender mGender = Gender::Male;
    Nationality::Country mNationality = Nationality::Country::England;
};
