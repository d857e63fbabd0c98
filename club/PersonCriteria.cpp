#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "club/Person.h"
#include "platform/base/Text.h"

namespace {

const auto criteria = CriteriaOf<Person>("Person").Add({
    {Criteria::Country, &Person::GetCountry},
    {Criteria::Nationality, &Person::GetCountry},
    {Criteria::Age, &Person::GetAge},
    {Criteria::Name, &Person::GetFullName},
    {Criteria::FirstName, &Person::GetFirstName},
    {Criteria::LastName, &Person::GetLastName},
    {Criteria::TwitterName, &Person::GetTwitterName},
    {Criteria::NameNoSpaces,
     [](const Person& person) { return Text::Replace(person.GetFullName(), " ", ""); }},
    {Criteria::DOBLong,
     [](const Person& person) { return person.GetDateOfBirth().ToText("dddd, dd MMMM yyyy"); }},
    {Criteria::DOBShort, [](const Person& person) { return person.GetDateOfBirth().ToText("MM/dd/yyyy"); }},
});

const CriteriaRoots roots({
    {Criteria::Subject, [] { return StringVariableParser::subject; }},
    {Criteria::Scout, [] { return StringVariableParser::subject; }},
    {Criteria::Subject2, [] { return StringVariableParser::subject2; }},
});

}
