#pragma once
// Records: plain data whose fields are known by name at run time. The list of fields in RECORD is all that
// JSON, the binary formats, deep copies and scene files need.
//
//     struct Sponsor {                                    // in a header
//         std::string name;
//         int32_t bonus = 0;
//         std::vector<std::shared_ptr<Offer>> offers;
//         RECORD(Sponsor, name, bonus, offers)
//     };
//     struct VipSponsor : Sponsor { ... DERIVED_RECORD(VipSponsor, Sponsor, level) };
//
//     RECORD_TYPE(Sponsor)                                // in one .cpp
//
// Fields can be numbers, texts, bool, named enumerations, DateTime, TimeSpan, other records, and these
// containers of them: std::vector, std::array, std::optional, std::shared_ptr, std::map, std::unordered_map
// and OrderedMap. A value that may be missing, which is not the same as empty, is a shared_ptr or an
// optional.
//
// A class may add
//     // Other names that are accepted on reading
//     static constexpr SecondName secondNames[] = {{"formationPositionID", "fPosID"}};
//     bool ReadOther(std::string_view inName, const Json& inValue); // other JSON members; false: unknown
//     void AfterRead();                                             // once all members are set

#include "platform/base/DateTime.h"
#include "platform/base/Enum.h"
#include "platform/base/OrderedMap.h"

#include <array>
#include <cstddef>
#include <initializer_list>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

class Json;
class Referable;
struct RecordType;

enum class ValueKind : uint8_t {
    Bool,
    Int8,
    UInt8,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Float,
    Double, // numbers, in place
    Text,   // std::string
    DateTime,
    TimeSpan,
    Enum,
    Record,    // in place
    Maybe,     // shared_ptr or optional of `element`
    List,      // vector or array of `element`
    Map,       // of `key` to `element`
    Reference, // Ref to an object or component of a scene
};

// How to reach a value of one C++ type without knowing the type.
struct ValueType {
    using Visit = void (*)(void* context, const void* value);
    using VisitPair = void (*)(void* context, const void* key, const void* value);
    using Fill = void (*)(void* context, void* value);
    using FillPair = void (*)(void* context, void* key, void* value);

    ValueKind kind;
    uint32_t size = 0;
    const EnumType& (*enumeration)() = nullptr; // Enum
    const RecordType& (*record)() = nullptr;    // Record
    const ValueType* element = nullptr;         // Maybe, List, Map
    const ValueType* key = nullptr;             // Map
    // Plain C++ copy. Maybe, List, Map and most Records have none; DeepCopy copies every kind.
    void (*assign)(void* to, const void* from) = nullptr;

    // Enum
    int64_t (*getNumber)(const void* value) = nullptr;
    void (*setNumber)(void* value, int64_t number) = nullptr;
    // Maybe
    const void* (*get)(const void* maybe) = nullptr; // null when missing
    void* (*make)(void* maybe) = nullptr;            // a new default value in its place
    // Maybe, List, Map: missing or empty
    void (*clear)(void* value) = nullptr;
    // List
    void (*eachElement)(const void* list, void* context, Visit visit) = nullptr;
    // Calls `fill` with the new element; an array takes no more than it has room for.
    void (*append)(void* list, size_t index, void* context, Fill fill) = nullptr;
    // Map
    void (*eachPair)(const void* map, void* context, VisitPair visit) = nullptr;
    // Calls `fill` with a new key and value, then stores them.
    void (*insert)(void* map, void* context, FillPair fill) = nullptr;
    // The same for any function object.
    template <class Work> void EachElement(const void* inList, Work inWork) const {
        eachElement(inList, &inWork, [](void* work, const void* element) { As<Work>(work)(element); });
    }
    template <class Work> void Append(void* outList, size_t inIndex, Work inWork) const {
        append(outList, inIndex, &inWork, [](void* work, void* element) { As<Work>(work)(element); });
    }
    template <class Work> void EachPair(const void* inMap, Work inWork) const {
        eachPair(inMap, &inWork,
                 [](void* work, const void* key, const void* value) { As<Work>(work)(key, value); });
    }
    template <class Work> void Insert(void* outMap, Work inWork) const {
        insert(outMap, &inWork, [](void* work, void* key, void* value) { As<Work>(work)(key, value); });
    }
    template <class Work> static Work& As(void* inWork) { return *static_cast<Work*>(inWork); }
    // Reference
    Referable* (*find)(const void* reference) = nullptr;         // null if it refers to nothing
    bool (*refer)(void* reference, Referable* target) = nullptr; // false: the target is of another class
    bool isRequired = false;                                     // a scene has to set it
};

struct Field {
    std::string_view name;
    uint32_t offset;
    const ValueType* type;

    void* In(void* inRecord) const { return static_cast<std::byte*>(inRecord) + offset; }
    const void* In(const void* inRecord) const { return static_cast<const std::byte*>(inRecord) + offset; }
};

struct SecondName {
    std::string_view name;
    std::string_view field;
};

struct RecordType {
    std::string_view name; // without its namespace and outer classes
    const RecordType* base = nullptr;
    std::vector<Field> fields; // without the base's
    std::span<const SecondName> secondNames;
    size_t size = 0;

    void* (*create)() = nullptr; // null for an abstract class
    void (*destroy)(void* record) = nullptr;
    // The class's own function or the one it inherits: to be called once per record, not again for its bases.
    bool (*readOther)(void* record, std::string_view name, const Json& value) = nullptr;
    void (*afterRead)(void* record) = nullptr;

    bool IsA(const RecordType& inOther) const {
        const RecordType* type = this;
        while (type && type != &inOther)
            type = type->base;
        return type;
    }
    // By name or second name, base classes included; null if there is none.
    const Field* FindField(std::string_view inName) const;
    size_t FieldCount() const { return fields.size() + (base ? base->FieldCount() : 0); }

    // All classes with a RECORD_TYPE, in no particular order. Find returns the first of this name, or null.
    static const std::vector<const RecordType*>& All();
    static const RecordType* Find(std::string_view inName);
    // All classes that derive from a base, sorted by name.
    static std::vector<const RecordType*> Below(const RecordType& inBase);
};

template <class T>
concept IsRecord = requires {
    typename T::RecordSelf;
}
&&std::is_same_v<typename T::RecordSelf, T>;

// Any record together with its type, as a parameter for functions that work on all records.
struct RecordView {
    template <IsRecord T> RecordView(const T& inRecord) : type(&T::Type()), record(&inRecord) {}
    RecordView(const RecordType& inType, const void* inRecord) : type(&inType), record(inRecord) {}

    const RecordType* type;
    const void* record;
};

// A copy that shares nothing with the original; a plain C++ copy shares what shared_ptrs hold.
void DeepCopy(const ValueType& inType, const void* inFrom, void* outTo);
void DeepCopy(const RecordType& inType, const void* inFrom, void* outTo);
template <IsRecord T> T DeepCopy(const T& inRecord) {
    T copy;
    DeepCopy(T::Type(), &inRecord, &copy);
    return copy;
}

#define RECORD(Class, ...)                                                                                   \
    using RecordSelf = Class;                                                                                \
    using RecordBase = void;                                                                                 \
    static const RecordType& Type();                                                                         \
    template <class List> void ListFields(List& outList) { outList.Set(#__VA_ARGS__, {__VA_ARGS__}); }

#define DERIVED_RECORD(Class, Base, ...)                                                                     \
    using RecordSelf = Class;                                                                                \
    using RecordBase = Base;                                                                                 \
    static const RecordType& Type();                                                                         \
    template <class List> void ListFields(List& outList) { outList.Set(#__VA_ARGS__, {__VA_ARGS__}); }

#define RECORD_TYPE(Class)                                                                                   \
    const RecordType& Class::Type() {                                                                        \
        static const RecordType type = RecordDetail::Describe<Class>(#Class);                                \
        return type;                                                                                         \
    }                                                                                                        \
    [[maybe_unused]] static const bool RECORD_UNIQUE(recordIsListed, __COUNTER__) =                          \
        RecordDetail::Enlist(&Class::Type);

// For a record whose fields are of classes that its header only declares: it has a member "static
// std::vector<Field>& LateFields();", and each field is listed in the .cpp of its class.
#define LATE_FIELD(Class, Name)                                                                              \
    [[maybe_unused]] static const bool RECORD_UNIQUE(fieldIsListed, __COUNTER__) =                           \
        RecordDetail::AddLateField(#Name, &Class::Name);

#define RECORD_UNIQUE(Name, Count) RECORD_UNIQUE_2(Name, Count)
#define RECORD_UNIQUE_2(Name, Count) Name##Count

#include "platform/base/RecordDetail.h"
