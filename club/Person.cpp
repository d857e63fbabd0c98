#include "club/Person.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/DebugUtility.h"
#include "data/Localisation.h"
#include "platform/base/EngineRandom.h"

std::string Person::GetTwitterName() const {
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

DateTime Person::GetRandomDateOfBirth(int32_t inAge) {
    int32_t month = EngineRandom::Range(1, 12);
    return DateTime(2010 - inAge, month, EngineRandom::Range(1, 29));
}
