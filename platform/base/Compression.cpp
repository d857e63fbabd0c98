/*
 * Packs and unpacks data in memory with zlib and libzip. Deflate and Inflate handle a bare stream
 * and have to agree on `withoutHeader`; FirstZipEntry reads only the entry at index 0. Problems go
 * through Require as exceptions, so the functions release what they hold either before the check
 * or through a unique_ptr.
 */
#include "platform/base/Compression.h"

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <zip.h>
#include <zlib.h>

namespace {

// zlib takes a negative window size to mean a stream without header and checksum.
constexpr int withoutHeader = -MAX_WBITS;

void Require(bool inHolds, const char* inProblem) {
    if (!inHolds) throw std::runtime_error(inProblem);
}

}

Bytes Deflate(ByteView inBytes) {
    z_stream stream{};
    Require(deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, withoutHeader, MAX_MEM_LEVEL,
                         Z_DEFAULT_STRATEGY) == Z_OK,
            "Too little memory to compress");
    // deflateBound gives the largest size the result can have, so a single call with Z_FINISH is
    // enough.
    Bytes result(deflateBound(&stream, inBytes.size()));
    stream.next_in = const_cast<uint8_t*>(inBytes.data());
    stream.avail_in = static_cast<uInt>(inBytes.size());
    stream.next_out = result.data();
    stream.avail_out = static_cast<uInt>(result.size());
    bool isWhole = deflate(&stream, Z_FINISH) == Z_STREAM_END;
    result.resize(stream.total_out);
    // Comes before the check, since a throw would otherwise leak zlib's memory.
    deflateEnd(&stream);
    Require(isWhole, "The data is too large to compress");
    return result;
}

Bytes Inflate(ByteView inBytes) {
    z_stream stream{};
    stream.next_in = const_cast<uint8_t*>(inBytes.data());
    stream.avail_in = static_cast<uInt>(inBytes.size());
    Require(inflateInit2(&stream, withoutHeader) == Z_OK, "Too little memory to inflate");
    std::unique_ptr<z_stream, int (*)(z_stream*)> atEnd(&stream, inflateEnd);

    Bytes result;
    int state = Z_OK;
    // The size of the result isn't known, so the buffer grows until the stream ends. 100 bytes of
    // input start with room for 464; when full it doubles to 928, then 1856, up to the limit.
    // Input that is cut off makes inflate return an error code instead of Z_OK, which ends the
    // loop.
    while (state == Z_OK) {
        Require(result.size() < largestInflated, "The compressed data is suspiciously large");
        size_t wanted = std::max(result.size(), inBytes.size() * 4 + 64);
        size_t room = std::min(wanted, largestInflated - result.size());
        result.resize(result.size() + room);
        // Set anew in each round, because resize may have moved the buffer.
        stream.next_out = result.data() + stream.total_out;
        stream.avail_out = static_cast<uInt>(room);
        state = inflate(&stream, Z_NO_FLUSH);
        result.resize(stream.total_out);
    }
    Require(state == Z_STREAM_END, "The compressed data is damaged");
    return result;
}

std::optional<Bytes> FirstZipEntry(ByteView inArchive) {
    zip_error_t error{};
    zip_source_t* source = zip_source_buffer_create(inArchive.data(), inArchive.size(), 0, &error);
    Require(source, "Too little memory for the archive");
    std::unique_ptr<zip_t, void (*)(zip_t*)> archive(zip_open_from_source(source, ZIP_RDONLY, &error),
                                                     zip_discard);
    // libzip takes over the source only if opening succeeds; after a failure it still belongs to
    // the caller.
    if (!archive) zip_source_free(source);
    Require(archive != nullptr, "The data is no zip archive");
    if (zip_get_num_entries(archive.get(), 0) == 0) return std::nullopt;

    zip_stat_t entry{};
    Require(zip_stat_index(archive.get(), 0, 0, &entry) == 0 && entry.valid & ZIP_STAT_SIZE,
            "The archive is damaged");
    // Checked before the buffer is allocated, as the size is merely what the archive claims.
    Require(entry.size <= largestInflated, "The archive's first file is suspiciously large");
    // Declared after `archive`, so that it is closed first.
    std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive.get(), 0, 0), zip_fclose);
    Require(file != nullptr, "The archive's first file can't be opened");
    Bytes result(entry.size);
    Require(zip_fread(file.get(), result.data(), result.size()) == static_cast<zip_int64_t>(result.size()),
            "The archive's first file is damaged");
    return result;
}
