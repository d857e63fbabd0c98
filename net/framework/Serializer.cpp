/*
 * Walks a record's fields by their type descriptions and turns them into bytes, or bytes into
 * fields. Writer and Reader mirror each other, so a change to one needs the same change in the
 * other. As a field only a record carries a mark, while a present list element has two. A
 * VAVException from below is logged by EachField with the field, and the two public functions turn
 * it into an empty result or false.
 */
#include "net/framework/Serializer.h"

#include "net/framework/BinaryStream.h"
#include "net/framework/WireTexts.h"
#include "platform/base/Log.h"

#include <fmt/format.h>

namespace {

enum class Null : uint8_t { False, True };

// A few bytes from outside must not use up the stack.
constexpr int deepest = 32;

// These go out exactly as they lie in memory, in the machine's byte order. Bool isn't among them
// because a byte that is read may be something else than 0 or 1.
bool IsCopied(const ValueType& inType) {
    switch (inType.kind) {
    case ValueKind::UInt8:
    case ValueKind::Int16:
    case ValueKind::Int32:
    case ValueKind::Int64:
    case ValueKind::Float:
    case ValueKind::Double:
        return true;
    default:
        return false;
    }
}

// A SerializerChar is a record by its type but travels as text without a mark, so it has to be
// told apart from the other records.
bool IsChar(const ValueType& inType) {
    return inType.kind == ValueKind::Record && &inType.record() == &SerializerChar::Type();
}
bool IsObject(const ValueType& inType) { return inType.kind == ValueKind::Record && !IsChar(inType); }

[[noreturn]] void Refuse() { throw VAVException("Not a value for this form"); }

// An error is logged with the name of the field.
template <class Work> void EachField(const RecordType& inType, std::string_view inDoing, Work inWork) {
    for (const Field& field : inType.fields) {
        try {
            inWork(field);
        } catch (const VAVException& exception) {
            // The exception passes through each enclosing record: a bad field c in B, which is
            // itself field b of A, logs B.c and then A.b.
            Log::Error(fmt::format("Error {} Field - {}.{}\n{}", inDoing, inType.name, field.name,
                                   exception.what()));
            throw;
        }
    }
    // The base comes after the own fields, for writing and reading alike.
    if (inType.base) EachField(*inType.base, inDoing, inWork);
}

class Writer {
public:
    explicit Writer(Bytes& outBytes) : mWriter(outBytes) {}

    // The outermost record gets its mark here too. Deserialize takes it off before it calls
    // ReadFields.
    void WriteObject(const RecordType& inType, const void* inRecord) {
        mWriter.Write(Null::False);
        EachField(inType, "Serializing",
                  [&](const Field& field) { WriteField(*field.type, field.In(inRecord)); });
    }

private:
    void WriteField(const ValueType& inType, const void* inValue) {
        if (inType.kind == ValueKind::Maybe) {
            const void* value = inType.get(inValue);
            if (value) return WriteField(*inType.element, value);
            // Such a field has no mark, so the reader couldn't tell that it is absent.
            if (!IsObject(*inType.element)) throw VAVException("Only a record may be missing");
            return mWriter.Write(Null::True);
        }
        if (IsObject(inType)) return WriteObject(inType.record(), inValue);
        WriteKnown(inType, inValue);
    }

    void WriteKnown(const ValueType& inType, const void* inValue) {
        if (IsCopied(inType)) return mWriter.WriteRaw({static_cast<const uint8_t*>(inValue), inType.size});
        if (IsChar(inType))
            return mWriter.WriteRaw(AsBytes(static_cast<const SerializerChar*>(inValue)->ToWire()));
        switch (inType.kind) {
        case ValueKind::Bool:
            return mWriter.Write(*static_cast<const bool*>(inValue));
        case ValueKind::Enum:
            return mWriter.Write(static_cast<int16_t>(inType.getNumber(inValue)));
        // The count is of bytes, not letters: "abc" becomes the int32 3 and three bytes, seven in
        // all.
        case ValueKind::Text: {
            const auto& text = *static_cast<const std::string*>(inValue);
            mWriter.Write(static_cast<int32_t>(text.size()));
            return mWriter.WriteRaw(AsBytes(text));
        }
        // The elements are walked twice because their count has to stand in front of them.
        case ValueKind::List: {
            int32_t count = 0;
            inType.EachElement(inValue, [&](const void*) { count++; });
            mWriter.Write(count);
            return inType.EachElement(inValue,
                                      [&](const void* element) { WriteElement(*inType.element, element); });
        }
        default:
            Refuse();
        }
    }

    // A missing element is a single 1. An int32 gets two zeros and its four bytes, six in all. A
    // record gets its second zero from WriteObject.
    void WriteElement(const ValueType& inType, const void* inElement) {
        if (inType.kind == ValueKind::Maybe) {
            const void* element = inType.get(inElement);
            return element ? WriteElement(*inType.element, element) : mWriter.Write(Null::True);
        }
        mWriter.Write(Null::False);
        if (IsObject(inType)) return WriteObject(inType.record(), inElement);
        mWriter.Write(Null::False);
        WriteKnown(inType, inElement);
    }

    BinaryWriter mWriter;
};

class Reader {
public:
    explicit Reader(ByteView inBytes) : mReader(inBytes) {}

    bool IsNull() { return mReader.Read<Null>() == Null::True; }

    // The outermost record is level 1, so the 33rd level throws. Bases are read within EachField
    // and don't count. An exception leaves mDepth raised, which doesn't matter as the reader is
    // then given up.
    void ReadFields(const RecordType& inType, void* outRecord) {
        if (++mDepth > deepest) throw VAVException("Too deeply nested");
        EachField(inType, "Deserializing",
                  [&](const Field& field) { ReadField(*field.type, field.In(outRecord)); });
        mDepth--;
    }

private:
    // IsNull takes a byte from the data, so it may run only for records, the only fields with a
    // mark. For a Maybe, make gives the place to read into.
    void ReadField(const ValueType& inType, void* outValue) {
        const ValueType& type = inType.kind == ValueKind::Maybe ? *inType.element : inType;
        if (IsObject(type) && IsNull()) return Clear(inType, outValue);
        ReadPresent(type, inType.kind == ValueKind::Maybe ? inType.make(outValue) : outValue);
    }
    // If the first mark is 1, the second IsNull isn't called, which fits the single byte from the
    // writer.
    void ReadElement(const ValueType& inType, void* outElement) {
        const ValueType& type = inType.kind == ValueKind::Maybe ? *inType.element : inType;
        // One mark belongs to the list, one to the object.
        if (IsNull() || IsNull()) return Clear(inType, outElement);
        ReadPresent(type, inType.kind == ValueKind::Maybe ? inType.make(outElement) : outElement);
    }
    static void Clear(const ValueType& inType, void* outValue) {
        if (inType.kind != ValueKind::Maybe) throw VAVException("It can't be missing");
        inType.clear(outValue);
    }

    void ReadPresent(const ValueType& inType, void* outValue) {
        if (IsObject(inType)) return ReadFields(inType.record(), outValue);
        if (IsCopied(inType)) {
            std::memcpy(outValue, mReader.ReadRaw(inType.size).data(), inType.size);
            return;
        }
        if (IsChar(inType)) {
            // The length of the letter isn't sent, so the reader starts anew with what
            // TakeFromWire leaves.
            std::string_view rest = AsText(mReader.Rest());
            *static_cast<SerializerChar*>(outValue) = SerializerChar::TakeFromWire(rest);
            mReader = BinaryReader(AsBytes(rest));
            return;
        }
        switch (inType.kind) {
        case ValueKind::Bool:
            *static_cast<bool*>(outValue) = mReader.Read<uint8_t>() != 0;
            return;
        case ValueKind::Enum:
            return inType.setNumber(outValue, mReader.Read<int16_t>());
        case ValueKind::Text:
            static_cast<std::string*>(outValue)->assign(AsText(mReader.ReadRaw(ReadCount())));
            return;
        case ValueKind::List: {
            size_t count = ReadCount();
            inType.clear(outValue);
            for (size_t i = 0; i < count; i++) {
                // Stays false if Append doesn't call the function, which means that the list is
                // full.
                bool hasRoom = false;
                inType.Append(outValue, i, [&](void* element) {
                    hasRoom = true;
                    ReadElement(*inType.element, element);
                });
                if (!hasRoom) throw VAVException("More elements than the list can hold");
            }
            return;
        }
        default:
            Refuse();
        }
    }

    // Each letter and each element takes a byte at least.
    size_t ReadCount() {
        auto count = mReader.Read<int32_t>();
        // Tested before any memory is asked for: a count of 1000 with 20 bytes left is refused.
        if (count < 0 || static_cast<size_t>(count) > mReader.BytesLeft())
            throw VAVException("A wrong count");
        return static_cast<size_t>(count);
    }

    BinaryReader mReader;
    int mDepth = 0;
};

}

// What was written before a failure is dropped, so the caller gets all the bytes or none.
std::optional<Bytes> NetShared::Serializer::Serialize(RecordView inRecord) {
    Bytes bytes;
    try {
        Writer(bytes).WriteObject(*inRecord.type, inRecord.record);
        return bytes;
    } catch (const VAVException& exception) {
        Log::Error(fmt::format("Failed Serializing Object - {}\n{}", inRecord.type->name, exception.what()));
        return std::nullopt;
    }
}

bool NetShared::Serializer::Deserialize(const RecordType& inType, void* outRecord, ByteView inBytes) {
    // Only a VAVException becomes false. Others, such as bad_alloc, go on to the caller.
    try {
        Reader reader(inBytes);
        if (reader.IsNull()) throw VAVException("It is missing");
        reader.ReadFields(inType, outRecord);
        return true;
    } catch (const VAVException& exception) {
        Log::Error(fmt::format("Failed Deserializing Object - {}\n{}", inType.name, exception.what()));
        return false;
    }
}
