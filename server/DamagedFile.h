#pragma once
// What can still be read of a damaged SQLite file: each row whose own pages are whole, wherever they lie.
// Neither the file's head nor the pages that lead to the rows are needed, so the rows don't say which table
// they belong to.

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

namespace DamagedFile {

// Nothing, a whole number or a text.
using Value = std::variant<std::monostate, int64_t, std::string>;
using Row = std::vector<Value>;

// The rows of all tables and indices. Changes in the log beside the file are included.
std::vector<Row> ReadRows(const std::string& inPath);

}
