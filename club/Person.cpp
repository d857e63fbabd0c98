/*
 * Keeps the parts of a person's name in step and works out what is shown of them. SetFirstName and
 * SetLastName send the given text through SplitName, while the tutorial setters store it
 * untouched; all four then rebuild the full name from both parts. AfterRead repeats the splitting
 * setters on loaded names, so the stored full name is replaced by the joined parts.
 */
#include "club/Person.h"

#include "Code/Criteria/StringVariableParser.h"
#include "club/NameGenerator.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Text.h"
#include "ui/framework/UIColors.h"

RECORD_TYPE(Person)

std::string Person::GetTwitterName() const {
    // The subject is shared by all texts, so it is put back once the name is built; otherwise
    // later texts would go on speaking of this person.
    if (!DebugUtility::isPlaying) return {};
    // The text may speak of the person.
    auto subject = std::exchange(StringVariableParser::subject, Ref<const Person>(*this));
    std::string name = Localisation::Localise(mTwitterNameLocalisationID);
    StringVariableParser::subject = subject;
    return name;
}

DateTime Person::GetDateOfBirth() const {
    return mDOBYear != 0 ? DateTime(mDOBYear, mDOBMonth, mDOBDay) : DateTime(1990, 1, 1);
}

const std::string& Person::GetPortrait() const { return UIColors::Instance().GetPortrait(*this).Name(); }

std::string Person::GetShortFormName() const {
    // Six characters or fewer stay whole. From seven on, the first three and last three remain:
    // "Fernandez" becomes "Ferdez".
    std::string name = GetLastName();
    size_t length = Text::Length(name);
    return length < 7 ? name : Text::First(name, 3) + Text::Slice(name, length - 3);
}

void Person::SetFirstName(const std::string& inName) {
    mFirstName = CalculateFirstName(CanHaveGeneratedName(), inName, mNationality);
    mFullName = mFirstName + " " + mLastName;
}

void Person::SetLastName(const std::string& inName) {
    mLastName = CalculateLastName(CanHaveGeneratedName(), inName, mNationality);
    mFullName = mFirstName + " " + mLastName;
}

std::pair<std::string, std::string> Person::SplitName(bool isFootballer, const std::string& inName,
                                                      Nationality::Country inNationality) {
    std::string name = inName;
    if (isFootballer && NameGenerator::IsUsed())
        name = NameGenerator(*Databases::Get().nameDatabase).GetFullName(inName, inNationality);
    // "Anna Maria Berg" gives "Anna" and "Maria Berg". A single word, or text that starts with a
    // blank, serves whole as both parts. The no-break spaces of JoinWords don't count as blanks
    // here, so such a name isn't cut.
    size_t blank = name.find(' ');
    if (blank == std::string::npos || blank == 0) return {name, name};
    return {name.substr(0, blank), name.substr(blank + 1)};
}

std::string Person::JoinWords(std::string_view inTyped) {
    return Text::Replace(Text::Trim(inTyped), " ", "\u00A0");
}

void Person::SetManagerFirstNameTutorial(std::string inName) {
    mFirstName = std::move(inName);
    mFullName = mFirstName + " " + mLastName;
}

void Person::SetManagerLastNameTutorial(std::string inName) {
    mLastName = std::move(inName);
    mFullName = mFirstName + " " + mLastName;
}

void Person::AfterRead() {
    SetFirstName(mFirstName);
    SetLastName(mLastName);
}

DateTime Person::GetRandomDateOfBirth(int32_t inAge) {
    // Drawn in a statement of its own because C++ leaves the order of evaluating arguments open;
    // this way the month always takes the first random number.
    int32_t month = EngineRandom::Range(1, 12);
    return DateTime(2010 - inAge, month, EngineRandom::Range(1, 29));
}

Person::Opinion Person::GetOpinion(float inNormalisedValue) {
    constexpr float ends[] = {0.1f, 0.25f, 0.5f, 0.8f, 0.98f}; // upper limits of all opinions but the last
    // Finds the first limit above the value, whose index is the opinion. A value equal to a limit
    // belongs to the next one: 0.5 gives index 3, Happy, and 0.98 or more gives Hysterical.
    auto* end = std::ranges::upper_bound(ends, inNormalisedValue);
    return static_cast<Opinion>(end - ends);
}
