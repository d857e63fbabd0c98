/*
 * Turns records into bytes and back, with the numbers of the missing values in front. Both
 * directions walk the fields in the same order and number each value as they meet it, so a missing
 * value needs no byte at its own place. WriteAll reserves the count, lets SerializerParser append
 * the values and collect the missing numbers, then inserts these before the values.
 * SerializerReader splits the bytes at the same point and reads both parts side by side. The two
 * classes must take numbers at exactly the same points, or one value is taken for another.
 */
#include "net/framework/SerializerAPI.h"

#include "net/framework/BinaryStream.h"
#include "net/framework/WireTexts.h"
#include "platform/base/Clock.h"

#include <fmt/format.h>

namespace {

// Records that contain themselves would let a few bytes from outside use up the stack.
constexpr int deepest = 32;

// The sender's time zone for a date. The game itself only sends UTC.
enum class DateKind : int16_t { Unspecified, Utc, Local };

// Values are counted with 16 bits on both ends.
struct VisitCounter {
    // Unsigned, so that counting on past 32767 is well defined: the 32768th value gets -32768 on
    // both ends.
    uint16_t count = 0;
    int16_t Next() { return static_cast<int16_t>(++count); }
};

// Relies on each type having a single description, whose address identifies it.
template <class T> bool Is(const ValueType& inRecord) { return &inRecord.record() == &T::Type(); }
bool IsBytes(const ValueType& inType) { return &inType == &ValueTypeOf<Bytes>; }

[[noreturn]] void Refuse(const ValueType& inType) {
    throw VAVException(fmt::format("Not a value for the wire - {}", static_cast<int>(inType.kind)));
}
// Looks through a Maybe, so a list wrapped in an optional is refused as well.
void CheckElement(const ValueType& inType) {
    const ValueType& value = inType.kind == ValueKind::Maybe ? *inType.element : inType;
    if (value.kind == ValueKind::List || value.kind == ValueKind::Map) Refuse(value);
    // Such an element would take no bytes, so that any count could be claimed.
    if (value.kind == ValueKind::Record && !value.record().FieldCount()) Refuse(value);
}

// Called for writing and for reading, so a type that can't be sent fails on both ends.
void CheckList(const ValueType& inType) {
    CheckElement(*inType.element);
    // Bytes in a row count as one value: they have to be Bytes.
    if (inType.element->kind == ValueKind::UInt8) Refuse(inType);
}

// Relies on the order of ValueKind: the kinds up to Double are copied as they are. A 0 means that
// the value needs handling of its own.
size_t SizeOfNumber(const ValueType& inType) { return inType.kind <= ValueKind::Double ? inType.size : 0; }

class SerializerParser {
public:
    SerializerParser(Bytes& outBytes, std::vector<int16_t>& outMissing)
        : mWriter(outBytes), mMissing(outMissing) {}

    // For an int, an empty optional, a record with one int and a last int, the numbers are 1, 2, 3
    // for the record, 4 for its int and 5. Only 2 is then listed as missing.
    void WriteFields(const RecordType& inType, const void* inRecord) {
        for (const Field& field : inType.fields)
            Write(*field.type, field.In(inRecord));
        if (inType.base) WriteFields(*inType.base, inRecord);
    }

    void Write(const ValueType& inType, const void* inValue) {
        // Taken before the test, so a missing value uses up a number too. What would be inside it
        // gets none.
        int16_t visit = mVisits.Next();
        const ValueType* type = &inType;
        if (type->kind == ValueKind::Maybe) {
            inValue = type->get(inValue);
            type = type->element;
            if (!inValue) return mMissing.push_back(visit);
        }
        WritePresent(*type, inValue);
    }

private:
    void WritePresent(const ValueType& inType, const void* inValue) {
        if (size_t size = SizeOfNumber(inType))
            return mWriter.WriteRaw({static_cast<const uint8_t*>(inValue), size});
        switch (inType.kind) {
        case ValueKind::Text:
            return WriteText(*static_cast<const std::string*>(inValue));
        case ValueKind::Enum: {
            int64_t number = inType.getNumber(inValue);
            // 40000 would arrive as -25536, so it is refused.
            if (number != static_cast<int16_t>(number)) throw VAVException("The value has more than 16 bits");
            return mWriter.Write(static_cast<int16_t>(number));
        }
        case ValueKind::DateTime:
            mWriter.Write(DateKind::Utc);
            return mWriter.Write(static_cast<const DateTime*>(inValue)->ticks);
        case ValueKind::Record:
            // This type and SerializerChar are records too, but text on the wire. They must be
            // caught before WriteFields sends their fields one by one.
            if (Is<SerializerCharsetISO_8859_1>(inType))
                return WriteText(static_cast<const SerializerCharsetISO_8859_1*>(inValue)->ToWire());
            if (Is<SerializerChar>(inType))
                return mWriter.WriteRaw(AsBytes(static_cast<const SerializerChar*>(inValue)->ToWire()));
            return WriteFields(inType.record(), inValue);
        case ValueKind::List:
            return WriteList(inType, inValue);
        case ValueKind::Map:
            return WriteMap(inType, inValue);
        default:
            Refuse(inType);
        }
    }

    void WriteText(std::string_view inText) {
        mWriter.Write(static_cast<int32_t>(inText.size()));
        mWriter.WriteRaw(AsBytes(inText));
    }
    void WriteList(const ValueType& inType, const void* inList) {
        // Bytes go out as one block under the list's own number, whereas other elements take a
        // number each: three int32 as the first value use the numbers 1 to 4 and 16 bytes.
        if (IsBytes(inType)) {
            const Bytes& bytes = *static_cast<const Bytes*>(inList);
            mWriter.Write(static_cast<int32_t>(bytes.size()));
            return mWriter.WriteRaw(bytes);
        }
        CheckList(inType);
        int32_t count = 0;
        inType.EachElement(inList, [&](const void*) { count++; });
        mWriter.Write(count);
        inType.EachElement(inList, [&](const void* element) { Write(*inType.element, element); });
    }
    void WriteMap(const ValueType& inType, const void* inMap) {
        CheckElement(*inType.element);
        int32_t count = 0;
        inType.EachPair(inMap, [&](const void*, const void*) { count++; });
        mWriter.Write(count);
        // Key and value take their numbers in turn, and ReadMap has to read them in that order.
        inType.EachPair(inMap, [&](const void* key, const void* value) {
            Write(*inType.key, key);
            Write(*inType.element, value);
        });
    }

    BinaryWriter mWriter;
    VisitCounter mVisits;
    // Filled in the order of the values, so the reader only has to look at the first number left.
    std::vector<int16_t>& mMissing;
};

class SerializerReader {
public:
    explicit SerializerReader(ByteView inBytes) : mReader(inBytes) {
        auto count = mReader.Read<int32_t>();
        if (count < 0) throw VAVException("Negative number of missing values");
        // Divides instead of multiplying, so a huge count can't overflow. With a count of 2 the
        // values begin at byte 8.
        if (static_cast<size_t>(count) > mReader.BytesLeft() / sizeof(int16_t))
            throw VAVException("More missing values than bytes");
        mMissing = BinaryReader(mReader.ReadRaw(static_cast<size_t>(count) * sizeof(int16_t)));
    }

    void ReadFields(const RecordType& inType, void* outRecord) {
        if (++mDepth > deepest) throw VAVException("Too deeply nested");
        for (const Field& field : inType.fields)
            Read(*field.type, field.In(outRecord));
        // Lowered before the base is read, so a long line of bases doesn't count as nesting.
        mDepth--;
        if (inType.base) ReadFields(*inType.base, outRecord);
    }

    void Read(const ValueType& inType, void* outValue) {
        // Has to run once for each value, present or not, to keep the count in step with the
        // writer.
        if (IsNextMissing()) return Clear(inType, outValue);
        if (inType.kind == ValueKind::Maybe)
            ReadPresent(*inType.element, inType.make(outValue));
        else
            ReadPresent(inType, outValue);
    }

private:
    bool IsNextMissing() {
        int16_t visit = mVisits.Next();
        // A copy is read, so a number that doesn't match stays for a later value.
        BinaryReader next = mMissing;
        if (!next.BytesLeft() || next.Read<int16_t>() != visit) return false;
        mMissing = next;
        return true;
    }

    // The other end may send a value as missing that can't be missing here.
    static void Clear(const ValueType& inType, void* outValue) {
        switch (inType.kind) {
        case ValueKind::Maybe:
        case ValueKind::List:
        case ValueKind::Map:
            return inType.clear(outValue);
        case ValueKind::Text:
            return static_cast<std::string*>(outValue)->clear();
        case ValueKind::Record: {
            const RecordType& type = inType.record();
            // A newly made record overwrites the old one, so no earlier content survives. The
            // unique_ptr destroys it even if DeepCopy throws.
            std::unique_ptr<void, void (*)(void*)> fresh(type.create(), type.destroy);
            return DeepCopy(type, fresh.get(), outValue);
        }
        default:
            throw VAVException("A number can't be missing");
        }
    }

    void ReadPresent(const ValueType& inType, void* outValue) {
        // Comes before the numbers: a byte other than 0 or 1 copied into a bool would be undefined
        // behaviour, while here it is simply true.
        if (inType.kind == ValueKind::Bool) {
            *static_cast<bool*>(outValue) = mReader.Read<uint8_t>() != 0;
            return;
        }
        if (size_t size = SizeOfNumber(inType)) {
            std::memcpy(outValue, mReader.ReadRaw(size).data(), size);
            return;
        }
        switch (inType.kind) {
        case ValueKind::Text:
            static_cast<std::string*>(outValue)->assign(AsText(mReader.ReadRaw(ReadCount(0))));
            return;
        case ValueKind::Enum:
            return inType.setNumber(outValue, mReader.Read<int16_t>());
        case ValueKind::DateTime:
            return ReadDate(*static_cast<DateTime*>(outValue));
        case ValueKind::Record:
            if (Is<SerializerCharsetISO_8859_1>(inType)) {
                *static_cast<SerializerCharsetISO_8859_1*>(outValue) =
                    SerializerCharsetISO_8859_1::FromWire(AsText(mReader.ReadRaw(ReadCount(0))));
                return;
            }
            if (Is<SerializerChar>(inType)) {
                // TakeFromWire shortens the view by the letter it takes, and the reader goes on
                // with the rest.
                std::string_view rest = AsText(mReader.Rest());
                *static_cast<SerializerChar*>(outValue) = SerializerChar::TakeFromWire(rest);
                mReader = BinaryReader(AsBytes(rest));
                return;
            }
            return ReadFields(inType.record(), outValue);
        case ValueKind::List:
            return ReadList(inType, outValue);
        case ValueKind::Map:
            return ReadMap(inType, outValue);
        default:
            Refuse(inType);
        }
    }

    void ReadDate(DateTime& outDate) {
        auto kind = mReader.Read<DateKind>();
        auto date = DateTime::FromTicks(mReader.Read<int64_t>());
        if (!date) throw VAVException("Not a date");
        // Local time is taken as this device's: with an offset of two hours, 14:00 becomes 12:00
        // UTC. The other kinds stay as they are.
        outDate = kind == DateKind::Local ? *date - Clock::DeviceOffsetFromUtc() : *date;
    }

    // Each element takes at least a byte or a place among the missing values: a few bytes can't ask for
    // gigabytes.
    size_t ReadCount(size_t inMissing) {
        auto count = mReader.Read<int32_t>();
        if (count < 0) throw VAVException("Negative count");
        // Three empty optionals at the end leave no bytes but three numbers in mMissing, so a
        // count of 3 passes. The letters of a text can't be missing, so there inMissing is 0.
        if (static_cast<size_t>(count) > mReader.BytesLeft() + inMissing)
            throw VAVException("A count beyond the end of the data");
        return static_cast<size_t>(count);
    }

    void ReadList(const ValueType& inType, void* outList) {
        if (IsBytes(inType)) {
            ByteView bytes = mReader.ReadRaw(ReadCount(0));
            static_cast<Bytes*>(outList)->assign(bytes.begin(), bytes.end());
            return;
        }
        CheckList(inType);
        size_t count = ReadCount(mMissing.BytesLeft() / sizeof(int16_t));
        inType.clear(outList);
        for (size_t i = 0; i < count; i++) {
            // Set only from within the function, so it tells whether Append had a place for the
            // element.
            bool hasRoom = false;
            inType.Append(outList, i, [&](void* element) {
                hasRoom = true;
                Read(*inType.element, element);
            });
            if (!hasRoom) throw VAVException("More elements than the list can hold");
        }
    }
    void ReadMap(const ValueType& inType, void* outMap) {
        CheckElement(*inType.element);
        size_t count = ReadCount(mMissing.BytesLeft() / sizeof(int16_t)), kept = 0;
        inType.clear(outMap);
        for (size_t i = 0; i < count; i++)
            inType.Insert(outMap, [&](void* key, void* value) {
                Read(*inType.key, key);
                Read(*inType.element, value);
            });
        // Pairs with an equal key end up as one: if 3 were sent and 2 are left, a key was
        // repeated.
        inType.EachPair(outMap, [&](const void*, const void*) { kept++; });
        if (kept != count) throw VAVException("A key comes twice");
    }

    BinaryReader mReader;
    BinaryReader mMissing{ByteView()};
    VisitCounter mVisits;
    int mDepth = 0;
};

template <class Work> void WriteAll(Bytes& outBytes, Work inWork) {
    // The caller's bytes may already hold something, so all positions below are counted from here.
    size_t start = outBytes.size();
    BinaryWriter(outBytes).Write(int32_t(0));
    // Shared by all calls on a thread, so inWork must not start another Serialize.
    static thread_local std::vector<int16_t> missing; // keeps its memory
    missing.clear();
    inWork(SerializerParser(outBytes, missing));

    // Which values are missing is known only now, but it is sent in front of them.
    auto count = static_cast<int32_t>(missing.size());
    std::memcpy(outBytes.data() + start, &count, sizeof count);
    auto* first = reinterpret_cast<const uint8_t*>(missing.data());
    // Moves the values back by two bytes for each missing one: with 2 and 7 missing, by four.
    outBytes.insert(outBytes.begin() + static_cast<ptrdiff_t>(start + sizeof count), first,
                    first + missing.size() * sizeof(int16_t));
}

}

// The record itself gets no number here, so its first field is 1.
void SerializerAPI::Serialize(RecordView inRecord, Bytes& outBytes) {
    WriteAll(outBytes,
             [&](SerializerParser&& parser) { parser.WriteFields(*inRecord.type, inRecord.record); });
}

// The value itself is number 1, so the first element of a list is 2. The bytes must go to the
// Deserialize that takes a ValueType: for a record the other one would be off by one.
void SerializerAPI::Serialize(const ValueType& inType, const void* inValue, Bytes& outBytes) {
    WriteAll(outBytes, [&](SerializerParser&& parser) { parser.Write(inType, inValue); });
}

void SerializerAPI::Deserialize(const RecordType& inType, void* outRecord, ByteView inBytes) {
    SerializerReader(inBytes).ReadFields(inType, outRecord);
}

// The outermost value may be missing itself: an empty optional is just the count 1 and the number
// 1, six bytes in all.
void SerializerAPI::Deserialize(const ValueType& inType, void* outValue, ByteView inBytes) {
    SerializerReader(inBytes).Read(inType, outValue);
}
