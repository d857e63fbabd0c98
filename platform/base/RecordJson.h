#pragma once
// Records as JSON, and everything that a field of a record can be.
//
// Written: a class's own fields before its base's; what is missing as null; dates as
// "2026-01-31T18:30:00.5Z", to the millisecond; spans as seconds.
//
// Read: the record starts as its constructor leaves it, then each member replaces the field of its name as a
// whole, lists and maps too. Other members go to ReadOther or are ignored; AfterRead ends it. A value that
// can't stand for its field throws JsonError.

#include "platform/base/Record.h"

#include <memory>
#include <string>
#include <string_view>

enum class JsonForm {
    // Requests to the backend, the records that it stores, title data. Enumerations by name; a number instead
    // is the value's place in EnumType::Positions, and a name that is unknown gives the first of them, with a
    // warning. A 64-bit number in quotes reads as 0.
    Stored,
    // Answers of the backend, messages between players, links, badges. Enumerations by number.
    Plain,
};

class Json;

Json ToJson(const ValueType& inType, const void* inValue, JsonForm inForm);
Json ToJson(RecordView inRecord, JsonForm inForm);
std::string ToJsonText(RecordView inRecord, JsonForm inForm);

// Into a value that is there already. After an error it may be partly set.
void FromJson(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm);
void FromJsonText(std::string_view inText, const ValueType& inType, void* outValue, JsonForm inForm);

// A new record, list or map; none for "null".
template <class T> std::shared_ptr<T> FromJsonText(std::string_view inText, JsonForm inForm) {
    std::shared_ptr<T> value;
    FromJsonText(inText, ValueTypeOf<std::shared_ptr<T>>, &value, inForm);
    return value;
}
// A new record of a class that is known only at run time.
std::shared_ptr<void> FromJsonText(std::string_view inText, const RecordType& inType, JsonForm inForm);
