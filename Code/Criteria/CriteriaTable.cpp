#include "Code/Criteria/CriteriaTable.h"

#include <stdexcept>

namespace {

// Filled before main, in no particular order.
auto& Roots() {
    static std::map<Criteria, std::function<CriteriaValue()>> roots;
    return roots;
}

}

std::optional<CriteriaValue> CriteriaKind::Ask(const CriteriaValue& inObject, Criteria inName) {
    auto* object = std::get_if<CriteriaValue::Object>(&inObject.mValue);
    if (!object || object->kind->mGetters.empty()) return std::nullopt;
    auto getter = object->kind->mGetters.find(inName);
    if (getter == object->kind->mGetters.end())
        throw std::logic_error(std::string(object->kind->mSubject) +
                               " Criteria type is not implemented: " + NameOf(inName));
    CriteriaValue answer = getter->second(inObject);
    // If the answer is part of an object that only this value keeps alive, the answer has to keep the object
    // alive too.
    auto* part = std::get_if<CriteriaValue::Object>(&answer.mValue);
    if (part && part->address.use_count() == 0)
        part->address = std::shared_ptr<const void>(object->address, part->address.get());
    return answer;
}

CriteriaRoots::CriteriaRoots(std::initializer_list<Row> inRows) {
    for (const Row& row : inRows)
        Roots()[row.name] = row.get;
}

CriteriaValue CriteriaRoots::Get(Criteria inName) {
    auto root = Roots().find(inName);
    if (root == Roots().end()) throw std::logic_error("Criteria value is not implemented: " + NameOf(inName));
    return root->second();
}
