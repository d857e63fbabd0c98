#pragma once
// DEFLATE streams without a header, and zip archives. Damaged data throws, and so does what would inflate to
// more than `largestInflated`.

#include "platform/base/Bytes.h"

#include <optional>

constexpr size_t largestInflated = 64 << 20;

Bytes Deflate(ByteView inBytes);
Bytes Inflate(ByteView inBytes); // what comes after the stream is ignored

// None if the archive is empty.
std::optional<Bytes> FirstZipEntry(ByteView inArchive);
