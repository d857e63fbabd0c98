#pragma once
// Converts records, and everything that a field of a record can be, to JSON and back.
//
// Written: a class's own fields before its base's; missing values as null; dates as "2026-01-31T18:30:00.5Z",
// to the millisecond; spans as seconds.
//
// Read: each JSON member replaces the field of its name as a whole, lists and maps too; a field without a
// member keeps its default. Members without a field go to ReadOther or are ignored. AfterRead is called last.
// A value that doesn't fit its field throws JsonError.

#include "platform/base/Record.h"

#include <memory>
#include <string>
#include <string_view>

enum class JsonForm {
    // Requests to the backend, the records that it stores, title data. Enumerations are written by name. On
    // reading, a number is an index into EnumType::Positions, and an unknown name gives the first position,
    // with a warning. A 64-bit number in quotes reads as 0.
    Stored,
    // Answers of the backend, messages between players, links, badges. Enumerations by number.
    Plain,
};

class Json;

Json ToJson(const ValueType& inType, const void* inValue, JsonForm inForm);
Json ToJson(RecordView inRecord, JsonForm inForm);
std::string ToJsonText(RecordView inRecord, JsonForm inForm);

// Reads into an existing value, which may be partly set after an error.
void FromJson(const Json& inJson, const ValueType& inType, void* outValue, JsonForm inForm);
void FromJsonText(std::string_view inText, const ValueType& inType, void* outValue, JsonForm inForm);

// A new record, list or map; null for the text "null".
template <class T> std::shared_ptr<T> FromJsonText(std::string_view inText, JsonForm inForm) {
    std::shared_ptr<T> value;
    FromJsonText(inText, ValueTypeOf<std::shared_ptr<T>>, &value, inForm);
    return value;
}
// A new record of a class that is known only at run time.
std::shared_ptr<void> FromJsonText(std::string_view inText, const RecordType& inType, JsonForm inForm);
