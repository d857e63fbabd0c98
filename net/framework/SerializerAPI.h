#pragma once
// Records as bytes, for messages between players and the game server. Neither types nor names are sent: both
// ends must have the same class with the same fields in the same order.
//
//     int32            how many values are missing
//     int16 each       which: the values are counted from 1 in the order in which they are written
//     the values       a class's own fields, then its base's; what is within a value right after it
//
// A value is missing if it is an empty shared_ptr or optional; an empty text, list or record isn't missing.
// Lists and maps can't contain other lists or maps.

#include "platform/base/Bytes.h"
#include "platform/base/Record.h"

namespace SerializerAPI {

// Appends to the bytes.
void Serialize(RecordView inRecord, Bytes& outBytes);
// A list, a map or a single value instead of a record.
void Serialize(const ValueType& inType, const void* inValue, Bytes& outBytes);
template <class T>
requires(!IsRecord<T>) void Serialize(const T& inValue, Bytes& outBytes) {
    Serialize(ValueTypeOf<T>, &inValue, outBytes);
}

// Replaces every field. Throws for data that can't come from this class; the record may then be partly set.
void Deserialize(const RecordType& inType, void* outRecord, ByteView inBytes);
void Deserialize(const ValueType& inType, void* outValue, ByteView inBytes);
template <class T>
requires(!IsRecord<T>) void Deserialize(T& outValue, ByteView inBytes) {
    Deserialize(ValueTypeOf<T>, &outValue, inBytes);
}
template <IsRecord T> void Deserialize(T& outRecord, ByteView inBytes) {
    Deserialize(T::Type(), &outRecord, inBytes);
}

}
