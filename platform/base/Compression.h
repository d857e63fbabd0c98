#pragma once
// DEFLATE streams without a header, and zip archives. Damaged data throws, and so does data that would
// inflate to more than `largestInflated`.

#include "platform/base/Bytes.h"

#include <optional>

constexpr size_t largestInflated = 64 << 20;

Bytes Deflate(ByteView inBytes);
Bytes Inflate(ByteView inBytes); // bytes after the stream are ignored

// nullopt if the archive is empty.
std::optional<Bytes> FirstZipEntry(ByteView inArchive);
