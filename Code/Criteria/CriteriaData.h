#pragma once
// A criteria path: names joined by "_" that lead from the running game to one of its values, such as
// HomeTeam_Name. Parsed once, it can be evaluated any number of times.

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
    // Spaces are ignored. An unknown name is logged as an error and replaced by the first name of the
    // enumeration. Empty for an empty text.
    static std::optional<CriteriaData> GetCriteriaData(std::string_view inText);

    // The current value. None if a name along the path yields none; throws if one fails.
    CriteriaValue GetData() const;
    // The type that the last name is compared with.
    const CriteriaEnum::DataType& GetDataType() const;
    std::string ToString() const { return GetData().ToText(); }
};
