#pragma once
// Comma-separated values, row by row. A field in double quotes may hold commas, line breaks and, doubled,
// quotes.
//
//     CsvReader reader(text);
//     while (reader.ReadRow()) Use(reader.Field(0), reader.Field(1));

#include <cstddef>
#include <deque>
#include <string>
#include <string_view>
#include <vector>

class CsvReader {
public:
    // The text has to outlive the reader. A byte-order mark is skipped.
    explicit CsvReader(std::string_view inText);

    // False at the end. Empty lines are skipped. Throws if a quote is never closed.
    bool ReadRow();

    size_t FieldCount() const { return mFields.size(); }
    // Empty beyond the row's end. Valid until the next row is read.
    std::string_view Field(size_t inIndex);

    // The line on which the row begins, counted from 1.
    size_t Line() const;

private:
    const char* EndOfQuotes(const char* inQuote) const;

    std::string_view mText;
    const char* mNext;
    const char* mRow;
    std::vector<std::string_view> mFields; // as written, with their quotes
    std::deque<std::string> mUnquoted;
};
