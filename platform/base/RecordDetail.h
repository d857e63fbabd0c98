/*
 * Turns C++ types into tables of function pointers, through which a value can be read, copied and
 * filled without naming its type. ValueTraits picks the table at compile time, and tables of
 * containers point on to those of their elements. Describe builds the RecordType of a class at run
 * time: it treats raw bytes as an object, has ListFields pass the fields to a FieldList as
 * FieldPlaces, and keeps their distances from the start. Late fields have to be added before their
 * class is described, because the finished description isn't updated.
 */
#pragma once
// The machinery behind RECORD. ValueTypeOf<T> describes a C++ type; to support a new kind of field,
// specialise ValueTraits.

#include <algorithm>
#include <functional>
#include <stdexcept>
#include <type_traits>

// Only declared, so a field of a type without a specialisation fails to compile.
template <class T> struct ValueTraits;

// One table per type, which lasts for the whole program: Field and the tables of containers keep
// pointers to it.
template <class T> inline constexpr ValueType ValueTypeOf = ValueTraits<T>::Make();

namespace RecordDetail {

// For types whose C++ copy is already a deep one, so that DeepCopy can use `assign` directly.
template <class T> constexpr ValueType Plain(ValueKind inKind) {
    ValueType type{.kind = inKind, .size = sizeof(T)};
    type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return type;
}

// Without `assign`: plain copies would make up most of a record's compiled code.
template <class T> constexpr ValueType Composed(ValueKind inKind) {
    return {.kind = inKind, .size = sizeof(T)};
}

// shared_ptr, optional and array have no clear(), so they are assigned a fresh T(): the first two
// are then missing, while an array keeps its size and gets default elements.
template <class T> void Clear(void* outValue) {
    if constexpr (requires(T value) { value.clear(); })
        static_cast<T*>(outValue)->clear();
    else
        *static_cast<T*>(outValue) = T();
}

template <class T> constexpr ValueType Maybe() {
    using Element = std::remove_reference_t<decltype(*std::declval<T&>())>;
    ValueType type = Composed<T>(ValueKind::Maybe);
    type.element = &ValueTypeOf<Element>;
    type.clear = Clear<T>;
    type.get = [](const void* maybe) -> const void* {
        const T& value = *static_cast<const T*>(maybe);
        // Asks whether there is a value, not what it is: an optional<bool> that holds false still
        // gives an address.
        return value ? &*value : nullptr;
    };
    // A shared_ptr gets a new object, so others that share the old one keep it unchanged.
    type.make = [](void* maybe) -> void* {
        T& value = *static_cast<T*>(maybe);
        if constexpr (std::is_same_v<T, std::shared_ptr<Element>>)
            value = std::make_shared<Element>();
        else
            value.emplace();
        return &*value;
    };
    return type;
}

template <class T> constexpr ValueType List() {
    using Element = typename T::value_type;
    ValueType type = Composed<T>(ValueKind::List);
    type.element = &ValueTypeOf<Element>;
    type.clear = Clear<T>;
    type.eachElement = [](const void* list, void* context, ValueType::Visit visit) {
        // For vector<bool> this is a temporary copy, because it has no elements to point at.
        for (const Element& element : *static_cast<const T*>(list))
            visit(context, &element);
    };
    // Only an array needs the index, as the vectors grow at the end. An array of 3 takes the
    // indexes 0 to 2; from 3 on, `fill` isn't called and the element is dropped. vector<bool> has
    // no bool to point at, so a local one is filled and then added.
    type.append = [](void* list, size_t index, void* context, ValueType::Fill fill) {
        T& values = *static_cast<T*>(list);
        if constexpr (std::is_same_v<T, std::vector<bool>>) {
            bool element = false;
            fill(context, &element);
            values.push_back(element);
        } else if constexpr (requires { values.emplace_back(); }) {
            fill(context, &values.emplace_back());
        } else if (index < values.size()) {
            fill(context, &values[index]);
        }
    };
    return type;
}

template <class T> constexpr ValueType Map() {
    using Key = typename T::key_type;
    using Element = typename T::mapped_type;
    ValueType type = Composed<T>(ValueKind::Map);
    type.key = &ValueTypeOf<Key>;
    type.element = &ValueTypeOf<Element>;
    type.clear = Clear<T>;
    type.eachPair = [](const void* map, void* context, ValueType::VisitPair visit) {
        for (const auto& [key, value] : *static_cast<const T*>(map))
            visit(context, &key, &value);
    };
    // The key decides the place in the map, so key and value are filled as locals before they are
    // stored. A key that is already there gets the new value.
    type.insert = [](void* map, void* context, ValueType::FillPair fill) {
        Key key{};
        Element value{};
        fill(context, &key, &value);
        (*static_cast<T*>(map))[key] = std::move(value);
    };
    return type;
}

// One field of a live record: its address and type.
struct FieldPlace {
    // Not explicit, so that the braces in RECORD turn plain fields into places, each with its
    // declared type.
    template <class T> FieldPlace(T& inField) : address(&inField), type(&ValueTypeOf<T>) {}

    const void* address;
    const ValueType* type;
};

class FieldList {
public:
    FieldList(const void* inRecord, RecordType& outType) : mRecord(inRecord), mType(outType) {}
    void Set(const char* inNames, std::initializer_list<FieldPlace> inFields);

private:
    const void* mRecord;
    RecordType& mType;
};

bool Enlist(const RecordType& (*inType)());

template <class Class> RecordType Describe(std::string_view inName) {
    static_assert(IsRecord<Class>, "The class named in RECORD is another one");
    RecordType type;
    // For "Shop::Offer" rfind gives 5 and the name starts at 6: "Offer". Without a colon, npos + 1
    // wraps to 0 and the whole name stays.
    type.name = inName.substr(inName.rfind(':') + 1);
    type.size = sizeof(Class);
    type.destroy = [](void* record) { delete static_cast<Class*>(record); };
    if constexpr (!std::is_void_v<typename Class::RecordBase>) type.base = &Class::RecordBase::Type();
    if constexpr (requires { Class::secondNames; }) type.secondNames = Class::secondNames;
    if constexpr (requires(Class record, const Json& value) { record.ReadOther(std::string_view(), value); })
        type.readOther = [](void* record, std::string_view name, const Json& value) -> bool {
            return static_cast<Class*>(record)->ReadOther(name, value);
        };
    if constexpr (requires(Class record) { record.AfterRead(); })
        type.afterRead = [](void* record) { static_cast<Class*>(record)->AfterRead(); };
    if constexpr (!std::is_abstract_v<Class>) type.create = []() -> void* { return new Class(); };

    // Only the addresses of the fields are needed. Without an object, this works for abstract classes, too.
    alignas(Class) std::byte room[sizeof(Class)];
    auto* sample = reinterpret_cast<Class*>(room);
    if constexpr (!std::is_void_v<typename Class::RecordBase>) {
        // Offsets of the base's fields are applied to the address of the derived record, so the
        // base has to lie at its very start. The first virtual function of a class can put a
        // hidden pointer there and move the base behind it.
        if (static_cast<void*>(static_cast<typename Class::RecordBase*>(sample)) != room)
            throw std::logic_error(std::string(inName) + " has virtual functions, which its base lacks");
    }
    FieldList fields(room, type);
    sample->ListFields(fields);
    if constexpr (requires { Class::LateFields(); }) {
        // Late fields come in the order in which the static initialisers of several files ran,
        // which isn't fixed. Sorting by offset restores the order of declaration.
        type.fields.insert(type.fields.end(), Class::LateFields().begin(), Class::LateFields().end());
        std::sort(type.fields.begin(), type.fields.end(),
                  [](const Field& a, const Field& b) { return a.offset < b.offset; });
    }
    return type;
}

// T is deduced from the member pointer and its table needs the complete class, so this belongs
// where the field's class is defined. The result is there to initialise a static bool, which makes
// the call run at start-up.
template <class Class, class T> bool AddLateField(std::string_view inName, T Class::*inField) {
    alignas(Class) std::byte room[sizeof(Class)];
    auto* field = reinterpret_cast<std::byte*>(&(reinterpret_cast<Class*>(room)->*inField));
    Class::LateFields().push_back({inName, static_cast<uint32_t>(field - room), &ValueTypeOf<T>});
    return true;
}

}

#define PLAIN_VALUE(Cpp, Kind)                                                                               \
    template <> struct ValueTraits<Cpp> {                                                                    \
        static constexpr ValueType Make() { return RecordDetail::Plain<Cpp>(ValueKind::Kind); }              \
    };
PLAIN_VALUE(bool, Bool)
PLAIN_VALUE(int8_t, Int8)
PLAIN_VALUE(uint8_t, UInt8)
PLAIN_VALUE(int16_t, Int16)
PLAIN_VALUE(uint16_t, UInt16)
PLAIN_VALUE(int32_t, Int32)
PLAIN_VALUE(uint32_t, UInt32)
PLAIN_VALUE(int64_t, Int64)
PLAIN_VALUE(uint64_t, UInt64)
PLAIN_VALUE(float, Float)
PLAIN_VALUE(double, Double)
PLAIN_VALUE(std::string, Text)
PLAIN_VALUE(DateTime, DateTime)
PLAIN_VALUE(TimeSpan, TimeSpan)

template <NamedEnum T> struct ValueTraits<T> {
    // Numbers pass as int64_t, so callers needn't know the underlying type: a value of 3 stored in
    // one byte is read as 3 and set from 3.
    static constexpr ValueType Make() {
        ValueType type = RecordDetail::Plain<T>(ValueKind::Enum);
        type.enumeration = EnumTypeOf<T>;
        type.getNumber = [](const void* value) {
            return static_cast<int64_t>(*static_cast<const T*>(value));
        };
        type.setNumber = [](void* value, int64_t number) {
            *static_cast<T*>(value) = static_cast<T>(number);
        };
        return type;
    }
};

template <IsRecord T> struct ValueTraits<T> {
    static constexpr ValueType Make() {
        ValueType type = RecordDetail::Composed<T>(ValueKind::Record);
        // The table is a constant, but Type builds its result at run time, so the function is
        // stored and not called. This also lets a record hold a vector of shared_ptrs to its own
        // class.
        type.record = T::Type;
        return type;
    }
};

template <class T> struct ValueTraits<std::shared_ptr<T>> {
    static constexpr ValueType Make() { return RecordDetail::Maybe<std::shared_ptr<T>>(); }
};
template <class T> struct ValueTraits<std::optional<T>> {
    static constexpr ValueType Make() { return RecordDetail::Maybe<std::optional<T>>(); }
};
template <class T> struct ValueTraits<std::vector<T>> {
    static constexpr ValueType Make() { return RecordDetail::List<std::vector<T>>(); }
};
// The count is part of the type, so arrays of 3 and of 4 elements have separate tables.
template <class T, size_t count> struct ValueTraits<std::array<T, count>> {
    static constexpr ValueType Make() { return RecordDetail::List<std::array<T, count>>(); }
};
template <class K, class V> struct ValueTraits<std::map<K, V>> {
    static constexpr ValueType Make() { return RecordDetail::Map<std::map<K, V>>(); }
};
template <class K, class V> struct ValueTraits<std::unordered_map<K, V>> {
    static constexpr ValueType Make() { return RecordDetail::Map<std::unordered_map<K, V>>(); }
};
// Shares the code of the standard maps, since OrderedMap offers the same key_type, mapped_type,
// clear and operator[]. Its pairs are visited in order of insertion, so a deep copy keeps that
// order.
template <class K, class V> struct ValueTraits<OrderedMap<K, V>> {
    static constexpr ValueType Make() { return RecordDetail::Map<OrderedMap<K, V>>(); }
};
