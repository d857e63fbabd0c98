/*
 * Writes a match number as decimal text, without trailing zeros.
 */
#include "match/base/Fix.h"

#include <cstdlib>

#include <fmt/format.h>

std::string Fix::ToText() const {
    // Widened first, as the size of INT32_MIN doesn't fit into 32 bits.
    int64_t size = std::abs(static_cast<int64_t>(mRaw));
    std::string text = fmt::format("{}{}", mRaw < 0 ? "-" : "", size >> 16);
    if (int64_t part = size & 0xFFFF) {
        // Rounds to six digits: a part of 32768 gives 500000, then ".5". The largest part, 65535,
        // gives 999985, so nothing carries into the whole number.
        text += fmt::format(".{:06}", (part * 1'000'000 + 32768) >> 16);
        text.erase(text.find_last_not_of('0') + 1);
    }
    return text;
}
