/*
 * Converts between JSON and values that are known only through a ValueType and a void pointer.
 * ToJson is one recursive switch on the kind of the value. FromJson calls Read, which looks at the
 * type first and then at the kind of JSON, and sends lists, maps and records back through FromJson
 * element by element. If Read returns false, because the JSON is null or of a kind that counts as
 * no value for the type, FromJson clears the target; a value that can't be converted throws
 * JsonError instead. The form is handed down through the recursion.
 */
#include "platform/base/RecordJson.h"

#include "platform/base/DateTime.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"

#include <charconv>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace {

// Nothing checks these casts, so the kind has to be settled before a value is touched through
// them.
template <class T> const T& As(const void* inValue) { return *static_cast<const T*>(inValue); }
template <class T> T& As(void* outValue) { return *static_cast<T*>(outValue); }

// JSON member names are text, so map keys need a text of their own. An integer key 7 becomes "7",
// and ReadKey parses it back; enumerations go by name in both forms.
std::string KeyToText(const ValueType& inType, const void* inKey) {
    if (inType.kind == ValueKind::Text) return As<std::string>(inKey);
    if (inType.kind == ValueKind::Enum) return inType.enumeration().NameOf(inType.getNumber(inKey));
    return ToJson(inType, inKey, JsonForm::Plain).ToText();
}

// False if the JSON holds no value for this type; the caller then makes the field missing, empty or 0.
bool Read(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm);

// Cuts the quoted JSON to 60 bytes, since a whole list or record could otherwise end up in the
// message. ReadMembers puts the field names in front.
[[noreturn]] void Refuse(const Json& inJson) {
    throw JsonError("can't be read from " + inJson.ToText().substr(0, 60));
}

// The type's own clear function goes first. The order matters for the last branch, which
// overwrites raw bytes and would destroy the pointers inside a string or a record.
void Clear(const ValueType& inType, void* outValue) {
    if (inType.clear) {
        inType.clear(outValue);
    } else if (inType.kind == ValueKind::Text) {
        As<std::string>(outValue).clear();
    } else if (inType.kind == ValueKind::Record) {
        const RecordType& type = inType.record();
        // A record goes back to what its constructor sets, not to zeros. The temporary is
        // destroyed through the type, even if the copy throws.
        std::unique_ptr<void, void (*)(void*)> fresh(type.create(), type.destroy);
        DeepCopy(type, fresh.get(), outValue);
    } else {
        std::memset(outValue, 0, inType.size); // numbers, dates
    }
}

// Calls `inWork` with a 0 of the number's C++ type; returns false if the kind isn't a number.
template <class Work> bool WithNumberType(ValueKind inKind, Work inWork) {
    switch (inKind) {
    case ValueKind::Int8:
        // The comma runs the work, drops whatever it returns and makes the result true.
        return inWork(int8_t()), true;
    case ValueKind::UInt8:
        return inWork(uint8_t()), true;
    case ValueKind::Int16:
        return inWork(int16_t()), true;
    case ValueKind::UInt16:
        return inWork(uint16_t()), true;
    case ValueKind::Int32:
        return inWork(int32_t()), true;
    case ValueKind::UInt32:
        return inWork(uint32_t()), true;
    case ValueKind::Int64:
        return inWork(int64_t()), true;
    case ValueKind::UInt64:
        return inWork(uint64_t()), true;
    case ValueKind::Float:
        return inWork(float()), true;
    case ValueKind::Double:
        return inWork(double()), true;
    default:
        return false;
    }
}

// Whole numbers are checked and converted as integers, so large 64-bit ones don't lose digits by
// passing through a double. Fractions are rounded: 2.5 gives 2 and 3.5 gives 4. For a uint8_t, 300
// fails the range check and is refused.
template <class T> T ToNumber(const Json& inJson) {
    if constexpr (std::is_floating_point_v<T>) {
        return static_cast<T>(inJson.Number());
    } else {
        if (inJson.GetKind() == Json::Kind::UInt && std::in_range<T>(inJson.UnsignedWhole()))
            return static_cast<T>(inJson.UnsignedWhole());
        if (inJson.GetKind() == Json::Kind::Int && std::in_range<T>(inJson.Whole()))
            return static_cast<T>(inJson.Whole());
        double rounded = std::nearbyint(inJson.Number()); // halves to even
        // The bound keeps the cast to int64_t defined, and NaN fails the comparison too. The
        // second call then applies the range of T to the whole number. A double of 2^63 or more is
        // refused even for uint64_t.
        if (inJson.GetKind() == Json::Kind::Double && std::abs(rounded) < 0x1p63)
            return ToNumber<T>(static_cast<int64_t>(rounded));
        Refuse(inJson);
    }
}

// Returns false for a type that isn't numeric, so a 5 meant for a Text field leaves it empty
// rather than throwing.
bool ReadNumber(const Json& inJson, const ValueType& inType, void* outValue) {
    if (inType.kind == ValueKind::TimeSpan) {
        As<TimeSpan>(outValue) = TimeSpan::Seconds(inJson.Number());
        return true;
    }
    return WithNumberType(
        inType.kind, [&](auto zero) { As<decltype(zero)>(outValue) = ToNumber<decltype(zero)>(inJson); });
}

// Reads JSON strings and, by way of ReadKey, map keys. Kinds that have no text form here, such as
// lists, records and time spans, are refused.
void ReadText(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm) {
    const std::string& text = inJson.Text();
    if (inType.kind == ValueKind::Text) {
        As<std::string>(outValue) = text;
    } else if (inType.kind == ValueKind::Bool) {
        if (text != "true" && text != "True" && text != "false" && text != "False") Refuse(inJson);
        // Only the four accepted spellings get here, and of those the true ones have four letters
        // and the false ones five.
        As<bool>(outValue) = text.size() == 4;
    } else if (inType.kind == ValueKind::DateTime) {
        auto time = DateTime::Parse(text);
        if (!time) Refuse(inJson);
        As<DateTime>(outValue) = *time;
    } else {
        bool isNumber = WithNumberType(inType.kind, [&](auto zero) {
            using T = decltype(zero);
            // The 0 is stored before parsing, so it is what remains when the next line returns
            // early.
            T& number = As<T>(outValue) = zero;
            // Leaves without looking at the text, so even one that isn't a number gives 0. Map
            // keys are read as Plain and do get parsed.
            if (std::is_integral_v<T> && sizeof(T) == 8 && inForm == JsonForm::Stored) return;
            auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
            // The whole text has to be used up: "", "12a" and, for an integer, "1.5" are refused,
            // although an unquoted 1.5 would be rounded to 2. A number too large for T is an error
            // as well.
            if (error != std::errc() || end != text.data() + text.size()) Refuse(inJson);
        });
        if (!isNumber) Refuse(inJson);
    }
}

// Tries the text as a name, then as an index, and then falls back to the first position. JSON that
// isn't a string is turned into its text first, so 2 and "2" are treated alike: unless a name
// matches, both pick Positions()[2].
void ReadStoredEnum(const Json& inJson, const ValueType& inType, void* outValue) {
    const EnumType& type = inType.enumeration();
    std::string text = inJson.GetKind() == Json::Kind::Text ? inJson.Text() : inJson.ToText();
    int32_t position = 0;
    // The outcome is looked at only after the lookup by name has failed.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), position);

    if (auto number = type.NumberOf(text)) {
        inType.setNumber(outValue, *number);
    } else if (error == std::errc() && end == text.data() + text.size()) {
        // An index outside the list is refused, while text that is neither a name nor a whole
        // int32_t, such as "1.5", takes the fallback below.
        if (position < 0 || static_cast<size_t>(position) >= type.Positions().size()) Refuse(inJson);
        inType.setNumber(outValue, type.Positions()[static_cast<size_t>(position)].number);
    } else {
        const EnumType::Value& first = type.Positions().at(0);
        Log::Warning("Failed to parse value: " + text + " of type: " + std::string(type.Name()) +
                     " defaulting to: " + std::string(first.name));
        inType.setNumber(outValue, first.number);
    }
}

// In the Plain form a number is taken as it is, rounded if need be, and isn't looked up in the
// enumeration here. Strings and booleans are refused, and an array or object counts as no value.
bool ReadEnum(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm) {
    if (inForm == JsonForm::Stored) {
        ReadStoredEnum(inJson, inType, outValue);
        return true;
    }
    if (inJson.GetKind() == Json::Kind::Array || inJson.GetKind() == Json::Kind::Object) return false;
    if (!inJson.IsNumber()) Refuse(inJson);
    inType.setNumber(outValue, ToNumber<int64_t>(inJson));
    return true;
}

// Undoes KeyToText. An unknown enumeration name throws here instead of falling back to the first
// position, as several unknown names would then share one key.
void ReadKey(const std::string& inName, const ValueType& inType, void* outKey) {
    if (inType.kind == ValueKind::Enum) {
        auto number = inType.enumeration().NumberOf(inName);
        if (!number) Refuse(inName);
        inType.setNumber(outKey, *number);
    } else {
        // Plain, whatever the form of the map, because Stored would turn every 64-bit key into 0.
        ReadText(inName, inType, outKey, JsonForm::Plain);
    }
}

// Elements go through FromJson, so a null is cleared and not skipped: [1, null, 3] read as
// integers gives 1, 0, 3 and later elements keep their index.
void ReadItems(const Json::Array& inItems, const ValueType& inType, void* outList, JsonForm inForm) {
    inType.clear(outList);
    for (size_t i = 0; i < inItems.size(); i++)
        inType.Append(outList, i,
                      [&](void* outItem) { FromJson(inItems[i], *inType.element, outItem, inForm); });
}

void ReadPairs(const Json::Object& inMembers, const ValueType& inType, void* outMap, JsonForm inForm) {
    inType.clear(outMap);
    for (const Json::Member& member : inMembers) {
        // The key is read before the value, so a bad key throws without its value being read.
        inType.Insert(outMap, [&](void* outKey, void* outValue) {
            ReadKey(member.name, *inType.key, outKey);
            FromJson(member.value, *inType.element, outValue, inForm);
        });
    }
}

// Goes through the members of the JSON and not the fields of the type, which is why a field
// without a member is left untouched.
void ReadMembers(const Json::Object& inMembers, const RecordType& inType, void* outRecord, JsonForm inForm) {
    for (const Json::Member& member : inMembers) {
        const Field* field = inType.FindField(member.name);
        if (!field) {
            if (inType.readOther) inType.readOther(outRecord, member.name, member.value);
            continue;
        }
        void* value = field->In(outRecord);
        // A record within a record starts with its own defaults, whatever the outer constructor has set.
        if (field->type->kind == ValueKind::Record) Clear(*field->type, value);
        try {
            FromJson(member.value, *field->type, value, inForm);
        } catch (const JsonError& error) {
            // Each level of nesting adds its field name on the way out, giving for example "Outer:
            // Inner: can't be read from ...". Positions in lists and map keys aren't part of that
            // path.
            throw JsonError(std::string(field->name) + ": " + error.what());
        }
    }
    // Records inside this one have had their own call by now, as they are read completely within
    // the loop. An exception skips the call.
    if (inType.afterRead) inType.afterRead(outRecord);
}

bool Read(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm) {
    // Has to come before the Maybe case, or a null would still make a value inside it.
    if (inJson.IsNull()) return false;
    // If the element then turns out to hold no value, false travels up to FromJson, which clears
    // the whole Maybe and not just the element.
    if (inType.kind == ValueKind::Maybe) return Read(inJson, *inType.element, inType.make(outValue), inForm);
    // Decided before the kind of JSON, because the form determines whether names, numbers or both
    // are accepted.
    if (inType.kind == ValueKind::Enum) return ReadEnum(inJson, inType, outValue, inForm);
    switch (inJson.GetKind()) {
    case Json::Kind::Bool:
        if (inType.kind != ValueKind::Bool) Refuse(inJson);
        As<bool>(outValue) = inJson.Bool();
        return true;
    case Json::Kind::Text:
        ReadText(inJson, inType, outValue, inForm);
        return true;
    case Json::Kind::Array:
        if (inType.kind != ValueKind::List) return false;
        ReadItems(inJson.Items(), inType, outValue, inForm);
        return true;
    case Json::Kind::Object:
        if (inType.kind == ValueKind::Map)
            ReadPairs(inJson.Members(), inType, outValue, inForm);
        else if (inType.kind == ValueKind::Record)
            ReadMembers(inJson.Members(), inType.record(), outValue, inForm);
        else
            return false;
        return true;
    default:
        // Null has been dealt with above, so what is left are the number kinds.
        return ReadNumber(inJson, inType, outValue);
    }
}

}

Json ToJson(const ValueType& inType, const void* inValue, JsonForm inForm) {
    switch (inType.kind) {
    case ValueKind::Bool:
        return As<bool>(inValue);
    case ValueKind::Text:
        return As<std::string>(inValue);
    case ValueKind::DateTime:
        return As<DateTime>(inValue).ToText("yyyy-MM-ddTHH:mm:ss.FFFZ");
    case ValueKind::TimeSpan:
        return As<TimeSpan>(inValue).TotalSeconds();
    case ValueKind::Enum: {
        int64_t number = inType.getNumber(inValue);
        // Both branches are spelled out as Json because a text and an integer have no common type.
        return inForm == JsonForm::Stored ? Json(inType.enumeration().NameOf(number)) : Json(number);
    }
    case ValueKind::Record:
        return ToJson(RecordView(inType.record(), inValue), inForm);
    case ValueKind::Maybe: {
        const void* value = inType.get(inValue);
        // An empty Maybe is written as null, which Read reports as no value, so it comes back
        // empty.
        return value ? ToJson(*inType.element, value, inForm) : Json();
    }
    case ValueKind::List: {
        Json::Array items;
        inType.EachElement(
            inValue, [&](const void* element) { items.push_back(ToJson(*inType.element, element, inForm)); });
        return items;
    }
    case ValueKind::Map: {
        Json::Object members;
        inType.EachPair(inValue, [&](const void* key, const void* value) {
            members.push_back({KeyToText(*inType.key, key), ToJson(*inType.element, value, inForm)});
        });
        return members;
    }
    case ValueKind::Reference:
        throw std::logic_error("A reference to a part of a scene can't be written as JSON");
    default: {
        Json number;
        // A kind that isn't a number would leave the Json null, as the result of the call isn't
        // looked at.
        WithNumberType(inType.kind, [&](auto zero) { number = As<decltype(zero)>(inValue); });
        return number;
    }
    }
}

Json ToJson(RecordView inRecord, JsonForm inForm) {
    Json::Object members;
    members.reserve(inRecord.type->FieldCount());
    // Fields of a base class are found from the same record pointer as those of the class itself.
    for (const RecordType* type = inRecord.type; type; type = type->base)
        for (const Field& field : type->fields)
            members.push_back(
                {std::string(field.name), ToJson(*field.type, field.In(inRecord.record), inForm)});
    return members;
}

std::string ToJsonText(RecordView inRecord, JsonForm inForm) { return ToJson(inRecord, inForm).ToText(); }

// Clearing comes after the attempt, so it also undoes what Read had begun, such as a Maybe made
// for JSON that then held no value.
void FromJson(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm) {
    if (!Read(inJson, inType, outValue, inForm)) Clear(inType, outValue);
}

void FromJsonText(std::string_view inText, const ValueType& inType, void* outValue, JsonForm inForm) {
    FromJson(Json::Parse(inText), inType, outValue, inForm);
}

std::shared_ptr<void> FromJsonText(std::string_view inText, const RecordType& inType, JsonForm inForm) {
    Json json = Json::Parse(inText);
    if (json.IsNull()) return nullptr;
    // A void pointer can't be deleted, so the type's destroy function goes along as the deleter.
    // It also frees the record if reading throws.
    std::shared_ptr<void> record(inType.create(), inType.destroy);
    ReadMembers(json.Members(), inType, record.get(), inForm);
    return record;
}
