/*
 * Lets criteria paths read the static values of StringVariableParser. The functions fetch the
 * value when they are called, not when the table is built.
 */
#include "Code/Criteria/StringVariableParser.h"

#include "Code/Criteria/CriteriaTable.h"

namespace {

using Values = StringVariableParser;

// Some criteria share a value: String, String1 and TraitName read stringValue1, so setting it
// changes all three.
const CriteriaRoots roots({
    {Criteria::Number, [] { return Values::intValue1; }},
    {Criteria::number, [] { return Values::intValue1; }},
    {Criteria::Number2, [] { return Values::intValue2; }},
    {Criteria::FloatingPoint, [] { return Values::floatValue1; }},
    {Criteria::String, [] { return Values::stringValue1; }},
    {Criteria::String1, [] { return Values::stringValue1; }},
    {Criteria::TraitName, [] { return Values::stringValue1; }},
    {Criteria::String2, [] { return Values::stringValue2; }},
    {Criteria::DilemmaImpact, [] { return Values::stringValue2; }},
    {Criteria::String3, [] { return Values::stringValue3; }},
    {Criteria::String4, [] { return Values::stringValue4; }},
});

}
