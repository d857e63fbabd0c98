#pragma once
// Pictures that are downloaded and kept.

#include "platform/base/Compression.h"
#include "platform/base/Files.h"

#include <stdexcept>
#include <string>

namespace FileUtility {

// Of the first file in a zip archive; none if it is empty. Throws for what is no archive.
inline std::optional<Bytes> DecompressBytes(ByteView inArchive) { return FirstZipEntry(inArchive); }

}
