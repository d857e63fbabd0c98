#pragma once
// Records as bytes, for files and for other devices: JSON inside, so that the fields of a record may come and
// go between versions of the app. Damaged bytes throw.

#include "platform/base/Compression.h"
#include "platform/base/RecordJson.h"

namespace PersistentGameData {

inline Bytes Serialize(RecordView inRecord) {
    return Deflate(AsBytes(ToJsonText(inRecord, JsonForm::Plain)));
}

template <class T> std::shared_ptr<T> Deserialize(ByteView inBytes) {
    return FromJsonText<T>(std::string(AsText(Inflate(inBytes))), JsonForm::Plain);
}

}
