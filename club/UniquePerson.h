#pragma once
// One of the few persons whom the game always calls by the same name, such as the builder.

#include "club/Person.h"

class UniquePerson : public Person {
public:
    explicit UniquePerson(UniquePersonDatabaseEntry inData) : mData(std::move(inData)) {}

    Gender GetGender() const override { return mData.gender; }
    std::string GetFullName() const override { return mData.firstName + " " + mData.lastName; }
    std::string GetFirstName() const override { return mData.firstName; }
    std::string GetLastName() const override { return mData.lastName; }
    std::string GetTwitterName() const override { return mData.twittterHandle; }
    Nationality::Country GetCountry() const override { return mData.country; }

    const UniquePersonDatabaseEntry& GetPersonData() const { return mData; }
    std::string GetIcon() const { return mData.GetIcon(); }

private:
    UniquePersonDatabaseEntry mData;
};
