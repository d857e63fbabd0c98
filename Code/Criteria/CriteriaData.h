#pragma once
// A criteria path: names joined by "_" that lead from the running game to one of its values, such as
// HomeTeam_Name. Parsed once, it can be asked again and again.

#include "Code/Criteria/CriteriaEnum.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct CriteriaData {
    std::vector<CriteriaEnum::Criteria> criteria;
    std::string criteriaString; // as written

    // Whether all names exist.
    static bool IsPath(std::string_view inText);
    // Spaces don't count. A name that does not exist is an error in the log and reads as the first of all
    // names. None for an empty text.
    static std::optional<CriteriaData> GetCriteriaData(std::string_view inText);

    // The value now. None if a step on the way is none; throws if one fails.
    CriteriaValue GetData() const;
    // What the last name is compared with.
    const CriteriaEnum::DataType& GetDataType() const;
    std::string ToString() const { return GetData().ToText(); }
};
