/*
 * Splits a path at "_" into names once, then evaluates it by handing the value of each name to the
 * lookup of the next. The type of a path comes from its last name alone.
 */
#include "Code/Criteria/CriteriaData.h"

#include "data/DebugUtility.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"

using CriteriaEnum::Criteria;

namespace {

std::vector<std::string> Names(std::string_view inPath) {
    return Text::Split(Text::Replace(inPath, " ", ""), std::string_view(&CriteriaEnum::splitChar, 1));
}

}

bool CriteriaData::IsPath(std::string_view inText) {
    auto names = Names(inText);
    return std::all_of(names.begin(), names.end(), GameUtility::CanParseEnumFromValue<Criteria>);
}

std::optional<CriteriaData> CriteriaData::GetCriteriaData(std::string_view inText) {
    if (inText.empty()) return std::nullopt;
    CriteriaData path{{}, std::string(inText)};
    for (const std::string& name : Names(inText))
        path.criteria.push_back(GameUtility::GetEnumFromValue<Criteria>(name));
    return path;
}

const CriteriaEnum::DataType& CriteriaData::GetDataType() const {
    // With no names, size() - 1 wraps to the largest size_t, so at() throws instead of reading
    // outside the vector.
    return CriteriaEnum::GetDataType(criteria.at(criteria.size() - 1));
}

CriteriaValue CriteriaData::GetData() const {
    CriteriaValue value;
    for (Criteria name : criteria) {
        // For HomeTeam_Name, the first call receives none and the second whatever HomeTeam gave.
        value = CriteriaEnum::GetData(name, value);
        if (!value.IsNone()) continue;
        if (DebugUtility::isPlaying) break;
        // Tools continue with the next name, to find everything that is missing.
        Log::Error("Could not find an object for <color=white>" + NameOf(name) + "</color>");
    }
    return value;
}
