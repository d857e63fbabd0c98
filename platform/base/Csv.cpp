/*
 * Splits the text in place: ReadRow stores views of the raw fields and moves mNext past them, and
 * Field takes off the quotes when asked. Text is copied into mUnquoted just where the unquoted
 * field isn't one continuous piece of the input.
 */
#include "platform/base/Csv.h"

#include "platform/base/Text.h"
#include "platform/base/TextLines.h"

#include <algorithm>
#include <cstring>
#include <stdexcept>

CsvReader::CsvReader(std::string_view inText) : mText(inText) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (mText.starts_with(byteOrderMark)) mText.remove_prefix(byteOrderMark.size());
    mNext = mRow = mText.data();
}

bool CsvReader::ReadRow() {
    mFields.clear();
    mUnquoted.clear();
    const char* end = mText.data() + mText.size();
    const char* at = mNext;
    while (at != end && (*at == '\n' || *at == '\r'))
        at++;
    // Set after the empty lines are skipped, so Line() names the row's own first line.
    mRow = at;
    if (at == end) return false;

    while (true) {
        const char* start = at;
        // Commas and line breaks between the quotes are jumped over here, before the search for
        // the field's end.
        if (at != end && *at == '"') at = EndOfQuotes(at);
        while (at != end && *at != ',' && *at != '\n')
            at++;
        bool isLast = at == end || *at == '\n';
        // Drops the \r of a Windows line end. The comparison with `start` keeps an empty field
        // from looking at the character before it.
        const char* fieldEnd = isLast && at != start && at[-1] == '\r' ? at - 1 : at;
        mFields.emplace_back(start, static_cast<size_t>(fieldEnd - start));
        if (isLast) break;
        at++;
    }
    mNext = at;
    return true;
}

// The position after the quote that closes the given one.
const char* CsvReader::EndOfQuotes(const char* inQuote) const {
    const char* end = mText.data() + mText.size();
    const char* at = inQuote + 1;
    while (at != end) {
        at = static_cast<const char*>(std::memchr(at, '"', static_cast<size_t>(end - at)));
        if (!at) break;
        at++;
        // Two quotes in a row stand for one in the text, so the search goes on behind both.
        if (at == end || *at != '"') return at;
        at++;
    }
    throw std::runtime_error("The quotes that open in line " + std::to_string(Line()) + " are never closed");
}

std::string_view CsvReader::Field(size_t inIndex) {
    if (inIndex >= mFields.size()) return {};
    std::string_view field = mFields[inIndex];
    if (!field.starts_with('"')) return field;
    size_t close = field.rfind('"');
    std::string_view inner = field.substr(1, close - 1);
    if (close + 1 == field.size() && inner.find('"') == std::string_view::npos) return inner;
    std::string text = Text::Replace(inner, "\"\"", "\"");
    // A deque doesn't move its strings when it grows, so views returned earlier for this row stay
    // valid.
    return mUnquoted.emplace_back(text.append(field.substr(close + 1)));
}

size_t CsvReader::Line() const {
    return static_cast<size_t>(GameUtility::LineFromPos(mText, static_cast<size_t>(mRow - mText.data())));
}
