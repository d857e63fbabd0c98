/*
 * Packs text by deflating it and putting the MD5 text of the compressed bytes in front, and
 * unpacks it only if that hash still matches.
 */
#include "platform/base/SealedText.h"

#include "platform/base/Compression.h"

#include <stdexcept>

namespace {

constexpr size_t hashLength = 32; // of the rest

}

Bytes SealText(std::string_view inText) {
    Bytes content = Deflate(AsBytes(inText));
    std::string hash = Md5Text(content);
    content.insert(content.begin(), hash.begin(), hash.end());
    return content;
}

std::string UnsealText(ByteView inBytes) {
    // The length is tested first because first and subspan need at least 32 bytes.
    if (inBytes.size() < hashLength ||
        Md5Text(inBytes.subspan(hashLength)) != AsText(inBytes.first(hashLength)))
        throw std::runtime_error("The file is damaged");
    return std::string(AsText(Inflate(inBytes.subspan(hashLength))));
}
