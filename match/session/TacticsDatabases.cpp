/*
 * Looks up the tactics that a team can choose from and hands them to a match. The lookups share
 * one linear search by a field and differ in how they treat a missing row: null, an exception or
 * the first entry. AddTactics fills the match inputs from these databases, so that the simulation
 * can work from its inputs.
 */
#include "match/session/TacticsDatabases.h"

#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/LogicExpressionData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "match/base/MatchClub.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"

#include <stdexcept>

RECORD_TYPE(FormationsDatabase)
RECORD_TYPE(MentalitiesDatabase)
RECORD_TYPE(PlaystylesDatabase)
RECORD_TYPE(StrategiesDatabase)
RECORD_TYPE(HalfTimeTacticsDatabase)

namespace {

// With duplicates the first row wins. The pointer leads into the vector itself and is valid only
// until that vector is changed.
template <class Row, class Field, class Value>
const Row* FindFirst(const std::vector<Row>& inRows, Field Row::*inField, Value inValue) {
    for (const Row& row : inRows)
        if (row.*inField == inValue) return &row;
    return nullptr;
}

}

const Formation* FormationsDatabase::GetData(int32_t inId) const {
    return FindFirst(formations, &Formation::id, inId);
}
const Mentality* MentalitiesDatabase::GetData(int32_t inId) const {
    return FindFirst(data, &Mentality::ID, inId);
}
const Playstyle* PlaystylesDatabase::GetPlaystyle(int32_t inId) const {
    return FindFirst(playstyles, &Playstyle::id, inId);
}

const Strategy& StrategiesDatabase::GetStategyEntry(int32_t inId) const {
    if (auto* strategy = FindFirst(strategies, &Strategy::id, inId)) return *strategy;
    throw std::out_of_range("Strategy entry not found: " + std::to_string(inId));
}
const Strategy* StrategiesDatabase::GetStategyEntry(TeamStrategy inStrategy) const {
    return FindFirst(strategies, &Strategy::strategyType, inStrategy);
}

const HalfTimeTacticEntry& HalfTimeTacticsDatabase::GetData(int32_t inId) const {
    if (auto* talk = FindFirst(data, &HalfTimeTacticEntry::id, inId)) return *talk;
    Log::Warning("Could not find halftime tactic entry with ID: " + std::to_string(inId));
    // Uses at(), so a database without any talks throws instead of reading past the end.
    return data.at(0);
}

void AddTactics(MatchInputs& outInputs, Databases& inDatabases) {
    outInputs.formations = inDatabases.formationsDatabase->formations;
    outInputs.playstyles = inDatabases.playstylesDatabase->playstyles;
    outInputs.strategies = inDatabases.strategiesDatabase->strategies;
    outInputs.halfTimeTactics = inDatabases.halfTimeTacticsDatabase->data;
    // Of the mentalities the match gets just their number, as it knows them by id alone.
    outInputs.mentalityCount = static_cast<int32_t>(inDatabases.mentalitiesDatabase->data.size());
    // The loop adds entries only for talks with a condition, so old ones have to be removed when
    // the inputs are filled again.
    outInputs.halfTimeForms.clear();
    for (const HalfTimeTacticEntry& talk : outInputs.halfTimeTactics) {
        if (talk.condition.empty()) continue;
        auto condition = inDatabases.expressionDatabase->GetDataForExpression(talk.condition);
        // The form tied to a talk is the number in the first statement of its condition; at()
        // throws if the expression has no statements.
        outInputs.halfTimeForms[talk.id] = condition->logicStatements.at(0).GetData<float>();
    }
}

std::vector<std::string> GetShortDescriptions(const Playstyle& inPlaystyle) {
    // Translators of some languages write the wide semicolon of their script.
    std::string text = Text::Replace(Localisation::Localise(inPlaystyle.shortDescription), "\uFF1B", ";");
    // Empty pieces are dropped, so a semicolon at the end doesn't produce a blank line: "a;b;"
    // gives two.
    return Text::Split(text, ";", Text::Pieces::NotEmpty);
}
