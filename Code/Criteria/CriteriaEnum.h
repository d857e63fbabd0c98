#pragma once
// Looks up a single name of a criteria path. The names are listed in Generated/CriteriaEnum.h; what they
// yield is defined beside the classes of the game (see CriteriaTable.h).

#include "Code/Criteria/CriteriaValue.h"
#include "Code/Criteria/Generated/CriteriaEnum.h"

namespace CriteriaEnum {

// Between the names of a path.
constexpr char splitChar = '_';

// What a name is compared with in conditions.
struct DataType {
    // Converts a literal to this type; throws if the text isn't valid.
    CriteriaValue (*fromText)(const std::string& inText);
    bool isTruth = false;
};

// The next value along a path. `inPrevious` is the value before it, or none at the beginning. Throws if there
// is no such value.
CriteriaValue GetData(Criteria inCriterion, const CriteriaValue& inPrevious);
// Throws for a name that no condition can compare.
const DataType& GetDataType(Criteria inCriterion);

}
