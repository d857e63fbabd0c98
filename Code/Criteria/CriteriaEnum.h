#pragma once
// How one name of a criteria path is looked up. Which names there are is in Generated/CriteriaEnum.h, what
// they yield stands with the classes of the game (see CriteriaTable.h).

#include "Code/Criteria/CriteriaValue.h"
#include "Code/Criteria/Generated/CriteriaEnum.h"

namespace CriteriaEnum {

// Between the names of a path.
constexpr char splitChar = '_';

// What a name is compared with in conditions.
struct DataType {
    // A literal as a value of this type; throws for a text that is none.
    CriteriaValue (*fromText)(const std::string& inText);
    bool isTruth = false;
};

// The next value of a path, from the one before it; none at the beginning. Throws if there is no such value.
CriteriaValue GetData(Criteria inCriterion, const CriteriaValue& inPrevious);
// Throws for a name that no condition can compare.
const DataType& GetDataType(Criteria inCriterion);

}
