#pragma once
// A second and simpler way to write records as bytes, which SerializerAPI can't read. Each object begins with
// a mark: 1 if it is missing, and then nothing follows, else 0.
//
//     numbers, bool        as they are; an enumeration as int16
//     text                 int32 bytes, the bytes
//     list                 int32 elements; before each a mark, then the element as an object
//     any other record     as an object: the mark, then its own fields, then its base's
//
// It has no unsigned numbers except bytes, and neither dates nor maps. Only a record may be missing.

#include "platform/base/Bytes.h"
#include "platform/base/Record.h"

#include <optional>

namespace NetShared::Serializer {

// Empty on failure. The log then names the field.
std::optional<Bytes> Serialize(RecordView inRecord);

// False on failure, and the record is partly set.
bool Deserialize(const RecordType& inType, void* outRecord, ByteView inBytes);
template <IsRecord T> bool Deserialize(T& outRecord, ByteView inBytes) {
    return Deserialize(T::Type(), &outRecord, inBytes);
}

}
