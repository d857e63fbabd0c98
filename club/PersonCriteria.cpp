/*
 * Ties criteria keys to the functions and fields that answer them for a person, the user and the
 * user's match statistics. The roots at the end supply the objects a lookup can start from, and
 * the tables say what can be asked of them. Subject and Scout share the person that
 * StringVariableParser holds at that moment, which Person::GetTwitterName swaps for the length of
 * one text.
 */
#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/UniquePerson.h"
#include "data/Databases.h"
#include "match/session/ManOfTheMatch.h"
#include "platform/base/Text.h"

namespace {

// A ManOfTheMatch has to be tested for first, as he answers with his own teamData instead of
// GetTeam. For a plain Person the answer is null.
CriteriaValue GetTeam(const Person& inPerson) {
    if (auto* best = dynamic_cast<const ManOfTheMatch*>(&inPerson)) return best->teamData;
    return inPerson.GetTeam();
}

// Names of several words may contain no-break spaces.
std::string GetNameWithoutBlanks(const Person& inPerson) {
    // Both kinds of blank have to go: the full name joins its parts with an ordinary one, and
    // JoinWords puts no-break spaces inside a part.
    return Text::Replace(Text::Replace(inPerson.GetFullName(), " ", ""), "\u00A0", "");
}

// The getters of names and country are virtual, so a derived class answers with its own version. A
// person without a birth date gives 1 January 1990, which is "01/01/1990" in the short form, month
// first.
const auto criteria = CriteriaOf<Person>("Person").Add({
    {Criteria::Team, GetTeam},
    {Criteria::Stadium, [](const Person& person) { return Need(person.GetTeam()).data->stadiumUserData; }},
    {Criteria::League, [](const Person& person) { return Need(person.GetTeam()).data->leagueUserData; }},
    {Criteria::Country, &Person::GetCountry},
    {Criteria::Nationality, &Person::GetCountry},
    {Criteria::Age, &Person::GetAge},
    {Criteria::Name, &Person::GetFullName},
    {Criteria::FirstName, &Person::GetFirstName},
    {Criteria::LastName, &Person::GetLastName},
    {Criteria::TwitterName, &Person::GetTwitterName},
    {Criteria::NameNoSpaces, GetNameWithoutBlanks},
    {Criteria::DOBLong,
     [](const Person& person) { return person.GetDateOfBirth().ToText("dddd, dd MMMM yyyy"); }},
    {Criteria::DOBShort, [](const Person& person) { return person.GetDateOfBirth().ToText("MM/dd/yyyy"); }},
});

const auto userCriteria = CriteriaOf<PlayerVAV>().Add({
    {Criteria::HomeStats, [](const PlayerVAV& user) { return user.statsHistory.homeStats; }},
    {Criteria::TotalStats, [](const PlayerVAV& user) { return user.statsHistory.totalStats; }},
});

const auto statsCriteria = CriteriaOf<StatsHistory::Stats>("Stats History")
                               .Add({
                                   {Criteria::WinRate, [](const StatsHistory::Stats&) { return 0.0f; }},
                                   {Criteria::MatchesPlayed, [](const StatsHistory::Stats&) { return 0; }},
                               });

// These are functions because the table is built at program start, while the subject and the game
// change later; each lookup reads the current ones. Player spells out its return type, since a
// deduced one would return by value instead of by reference.
const CriteriaRoots roots({
    {Criteria::Subject, [] { return StringVariableParser::subject; }},
    {Criteria::Scout, [] { return StringVariableParser::subject; }},
    {Criteria::Subject2, [] { return StringVariableParser::subject2; }},
    {Criteria::Player, []() -> const Person& { return Need(Need(Game::instance).player); }},
    {Criteria::Builder,
     [] {
         return Databases::Get().uniquePeopleDatabase->GetUniquePerson(UniquePeopleDatabase::People::Builder);
     }},
});

}
