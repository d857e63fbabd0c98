#pragma once
// The base of every human in the game: footballers, managers, fans and a few fixed characters.

#include "club/Nationality.h"
#include "club/PeopleDatabases.h"
#include "platform/base/DateTime.h"
#include "platform/base/Ref.h"

class Team;

class Person : public Referable {
public:
    using Gender = ::Gender;
    CLASS_ENUM(Opinion, Miserable, Unhappy, Content, Happy, Excited, Hysterical)

    // For texts and conditions about a person of any kind.
    using CriteriaBase = Person;

    virtual Gender GetGender() const { return mGender; }
    virtual Team* GetTeam() const { return nullptr; }
    virtual std::string GetFullName() const {
        return mFullName.empty() ? mFirstName + " " + mLastName : mFullName;
    }
    virtual std::string GetFirstName() const { return mFirstName; }
    virtual std::string GetLastName() const { return mLastName; }
    virtual std::string GetTwitterName() const;
    virtual Nationality::Country GetCountry() const { return mNationality; }
    int32_t GetAge() const { return mAge; }
    // 1 January 1990 if it isn't set.
    DateTime GetDateOfBirth() const;
    // The name of a picture.
    const std::string& GetPortrait() const;
    // For reports: leaves out the middle of a long last name.
    std::string GetShortFormName() const;

    // If the given name has several words, the first one is the first name and the rest the last name,
    // whichever of the two is set. Also updates the full name.
    void SetFirstName(const std::string& inName);
    void SetLastName(const std::string& inName);
    void SetCountry(Nationality::Country inCountry) { mNationality = inCountry; }
    // The parts of a name, before and after its first blank. Footballers may get a made-up one in its place.
    static std::string CalculateFirstName(bool isFootballer, const std::string& inValue,
                                          Nationality::Country inNationality) {
        return SplitName(isFootballer, inValue, inNationality).first;
    }
    static std::string CalculateLastName(bool isFootballer, const std::string& inValue,
                                         Nationality::Country inNationality) {
        return SplitName(isFootballer, inValue, inNationality).second;
    }
    // What somebody has typed as a first or a last name, such as "van der Berg": no-break spaces keep its
    // words together.
    static std::string JoinWords(std::string_view inTyped);
    // Take the name exactly as typed.
    void SetManagerFirstNameTutorial(std::string inName);
    void SetManagerLastNameTutorial(std::string inName);

    static DateTime GetRandomDateOfBirth(int32_t inAge);
    static Opinion GetOpinion(float inNormalisedValue);

    // What a club's record stores of its manager: names and country.
    using RecordSelf = Person;
    using RecordBase = void;
    static const RecordType& Type();
    template <class List> void ListFields(List& outList) {
        outList.Set("fullName, firstName, lastName, country",
                    {mFullName, mFirstName, mLastName, mNationality});
    }
    void AfterRead();

protected:
    // Footballers can have made-up names in place of the given ones.
    virtual bool CanHaveGeneratedName() const { return false; }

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

private:
    static std::pair<std::string, std::string> SplitName(bool isFootballer, const std::string& inName,
                                                         Nationality::Country inNationality);
};
