#pragma once
// Numbers, texts and bytes in the form in which they are sent: lowest byte first; texts and bytes after their
// length, an int16.

#include "net/framework/VAVException.h"
#include "platform/base/Bytes.h"

#include <bit>
#include <cstring>
#include <type_traits>

static_assert(std::endian::native == std::endian::little, "Numbers are copied as they lie in memory");

template <class T>
concept WireNumber = std::is_arithmetic_v<T> || std::is_enum_v<T>;

// Appends to bytes of the caller.
class BinaryWriter {
public:
    explicit BinaryWriter(Bytes& outBytes) : mBytes(outBytes) {}

    template <WireNumber T> void Write(T inValue) {
        WriteRaw({reinterpret_cast<const uint8_t*>(&inValue), sizeof inValue});
    }
    void WriteRaw(ByteView inBytes) { mBytes.insert(mBytes.end(), inBytes.begin(), inBytes.end()); }
    void WriteBytes(ByteView inBytes) {
        if (inBytes.size() > INT16_MAX) throw VAVException("More than 32767 bytes");
        Write(static_cast<int16_t>(inBytes.size()));
        WriteRaw(inBytes);
    }

private:
    Bytes& mBytes;
};

// Reads one value after the other, and throws if the bytes end too early.
class BinaryReader {
public:
    explicit BinaryReader(ByteView inBytes) : mRest(inBytes) {}

    template <WireNumber T> T Read() {
        T value;
        std::memcpy(&value, ReadRaw(sizeof value).data(), sizeof value);
        return value;
    }
    ByteView ReadRaw(size_t inCount) {
        if (inCount > mRest.size()) throw VAVException("The data end too early");
        ByteView bytes = mRest.first(inCount);
        mRest = mRest.subspan(inCount);
        return bytes;
    }
    ByteView ReadBytes() {
        auto count = Read<int16_t>();
        if (count < 0) throw VAVException("Negative length");
        return ReadRaw(static_cast<size_t>(count));
    }

    size_t BytesLeft() const { return mRest.size(); }
    ByteView Rest() { return ReadRaw(mRest.size()); }
    void End() const {
        if (!mRest.empty()) throw VAVException("Bytes behind the end");
    }

private:
    ByteView mRest;
};
