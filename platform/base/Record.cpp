/*
 * Keeps the register of record types and works on records through their descriptions. Enlist
 * collects functions rather than finished types; the first call of All runs them and keeps the
 * result, which Find and Below then search. FieldList::Set fills in the fields while a type is
 * being described. FindField and DeepCopy read them later and climb to the base classes, since a
 * type lists only its own fields.
 */
#include "platform/base/Record.h"

#include <algorithm>
#include <stdexcept>

namespace {

using TypeSource = const RecordType& (*)();

// A static inside a function is made on its first use, so Enlist can run from the static
// initialisers of any file, whatever their order.
std::vector<TypeSource>& Sources() {
    static std::vector<TypeSource> sources;
    return sources;
}

}

bool RecordDetail::Enlist(TypeSource inType) {
    Sources().push_back(inType);
    return true;
}

void RecordDetail::FieldList::Set(const char* inNames, std::initializer_list<FieldPlace> inFields) {
    std::string_view names = inNames;
    for (const FieldPlace& place : inFields) {
        // For "name, bonus" the first pass takes 0 to 4 and leaves " bonus", the second takes 1 to
        // 6. A search that finds nothing gives npos, which min turns into the end of the text.
        size_t from = std::min(names.find_first_not_of(" \t\n"), names.size());
        size_t end = std::min(names.find(',', from), names.size());
        std::string_view name = names.substr(from, end - from);
        names.remove_prefix(std::min(end + 1, names.size()));
        while (!name.empty() && name.back() == ' ')
            name.remove_suffix(1);

        auto offset = static_cast<const std::byte*>(place.address) - static_cast<const std::byte*>(mRecord);
        mType.fields.push_back({name, static_cast<uint32_t>(offset), place.type});
    }
}

const Field* RecordType::FindField(std::string_view inName) const {
    for (const RecordType* type = this; type; type = type->base) {
        // A second name starts the search again at the class that was asked, so its field may lie
        // in a base or a derived class as well.
        for (const SecondName& second : type->secondNames)
            if (second.name == inName) return FindField(second.field);
        for (const Field& field : type->fields)
            if (field.name == inName) return &field;
    }
    return nullptr;
}

const std::vector<const RecordType*>& RecordType::All() {
    // Runs once: a type enlisted later would be left out, so this must not be called before static
    // initialisation is over.
    static const std::vector<const RecordType*> all = [] {
        std::vector<const RecordType*> types;
        for (TypeSource source : Sources())
            types.push_back(&source());
        return types;
    }();
    return all;
}

const RecordType* RecordType::Find(std::string_view inName) {
    static const std::unordered_map<std::string_view, const RecordType*> byName = [] {
        std::unordered_map<std::string_view, const RecordType*> types;
        for (const RecordType* type : All())
            types.emplace(type->name, type);
        return types;
    }();
    auto found = byName.find(inName);
    return found != byName.end() ? found->second : nullptr;
}

std::vector<const RecordType*> RecordType::Below(const RecordType& inBase) {
    std::vector<const RecordType*> types;
    for (const RecordType* type : All())
        if (type != &inBase && type->IsA(inBase)) types.push_back(type);
    std::sort(types.begin(), types.end(),
              [](const RecordType* a, const RecordType* b) { return a->name < b->name; });
    return types;
}

void DeepCopy(const ValueType& inType, const void* inFrom, void* outTo) {
    switch (inType.kind) {
    case ValueKind::Record:
        DeepCopy(inType.record(), inFrom, outTo);
        break;
    case ValueKind::Maybe:
        // The target is emptied before the source is read, so the two must be different objects.
        // The declared element type decides what is copied: a shared_ptr to a base class yields a
        // new object of that base, and two pointers to one object yield two objects.
        inType.clear(outTo);
        if (const void* value = inType.get(inFrom)) DeepCopy(*inType.element, value, inType.make(outTo));
        break;
    case ValueKind::List: {
        inType.clear(outTo);
        size_t index = 0;
        inType.EachElement(inFrom, [&](const void* element) {
            inType.Append(outTo, index++, [&](void* copy) { DeepCopy(*inType.element, element, copy); });
        });
        break;
    }
    case ValueKind::Map:
        inType.clear(outTo);
        inType.EachPair(inFrom, [&](const void* key, const void* value) {
            inType.Insert(outTo, [&](void* keyCopy, void* valueCopy) {
                DeepCopy(*inType.key, key, keyCopy);
                DeepCopy(*inType.element, value, valueCopy);
            });
        });
        break;
    default:
        inType.assign(outTo, inFrom);
    }
}

void DeepCopy(const RecordType& inType, const void* inFrom, void* outTo) {
    if (inType.base) DeepCopy(*inType.base, inFrom, outTo);
    for (const Field& field : inType.fields)
        DeepCopy(*field.type, field.In(inFrom), field.In(outTo));
}
