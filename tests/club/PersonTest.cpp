/*
 * Checks how a person's name is set, shortened, stored and, for footballers, made up. A new person
 * starts with a default name and date of birth, and the setters replace one part of the name at a
 * time.
 */
#include "club/Person.h"

#include "data/DebugUtility.h"
#include "platform/base/RecordJson.h"
#include "tests/club/ClubFixture.h"

using PersonTest = ClubTest;

TEST_F(PersonTest, NamesAreSplitAtTheirFirstBlank) {
    Person person;
    EXPECT_EQ(person.GetFullName(), "Corwin Ashby");
    EXPECT_EQ(person.GetDateOfBirth(), DateTime(1990, 1, 1));
    // Of a first name the part before the blank is kept, of a last name the part behind it, so
    // "van Murphy" below becomes "Murphy".
    person.SetFirstName("Ana Maria");
    EXPECT_EQ(person.GetFullName(), "Ana Ashby");
    person.SetLastName("Macdonald");
    EXPECT_EQ(person.GetFullName(), "Ana Macdonald");
    // Nine letters are cut to the first three and the last three; the six of "Murphy" stay as they
    // are.
    EXPECT_EQ(person.GetShortFormName(), "Macald");
    person.SetLastName("van Murphy");
    EXPECT_EQ(person.GetLastName(), "Murphy");
    EXPECT_EQ(person.GetShortFormName(), "Murphy");
}

TEST_F(PersonTest, AManagerIsStoredByNameAndCountry) {
    Person person;
    person.SetFirstName("Ana");
    person.SetCountry(Nationality::Country::Spain);
    std::string text = ToJsonText(person, JsonForm::Stored);
    // The country is written by name, not by number, and the date of birth is left out.
    EXPECT_EQ(text, R"({"fullName":"Ana Ashby","firstName":"Ana","lastName":"Ashby","country":"Spain"})");
    auto read = FromJsonText<Person>(text, JsonForm::Stored);
    EXPECT_EQ(read->GetFullName(), "Ana Ashby");
    EXPECT_EQ(read->GetCountry(), Nationality::Country::Spain);
}

TEST_F(PersonTest, OnlyFootballersGetMadeUpNames) {
    auto names = std::make_shared<NamesDatabase>();
    names->nationalityNameEntries = {
        {.country = Nationality::Country::Spain, .maleFirstNames = {"Luis"}, .surnames = {"Prado"}}};
    app.databases->nameDatabase.Set(names);
    Add(1, {Striker}, 50);
    // The switch matters while a person is being set up: the footballer keeps his made-up name
    // after it is turned off.
    GameUtility::localUseGeneratedPersonDataOveride = true;
    Footballer footballer(1, 3);
    Person person;
    person.SetFirstName("Ana");
    // The switch is global, so it is turned off before the checks; the footballer created below
    // then gets his name from the database.
    GameUtility::localUseGeneratedPersonDataOveride = false;
    EXPECT_EQ(footballer.GetFullName(), "Luis Prado");
    EXPECT_EQ(person.GetFullName(), "Ana Ashby");
    EXPECT_EQ(Footballer(1, 3).GetFullName(), "Footballer N1");
}
