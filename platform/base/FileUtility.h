#pragma once
// For pictures that are downloaded and cached.

#include "platform/base/Compression.h"
#include "platform/base/Files.h"

#include <stdexcept>
#include <string>

namespace FileUtility {

// The first file in a zip archive; nullopt if there is none. Throws if the data isn't an archive.
inline std::optional<Bytes> DecompressBytes(ByteView inArchive) { return FirstZipEntry(inArchive); }

}
