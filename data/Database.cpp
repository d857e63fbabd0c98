/*
 * Loads a database by name into the caller's pointer. Names listed in textTables come from a CSV
 * table of the localisation folder, which is first turned into the same JSON shape as the others;
 * the rest come from a JSON file. Both ways end in the same record reader, so the types needn't
 * know their source.
 */
#include "data/Database.h"

#include "data/Localisation.h"
#include "platform/base/Csv.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

namespace {

// Tweets and match comments are stored in the tables of their texts. The first columns of these tables say
// when a line fits, so they are read as databases too.
struct TextTable {
    std::string_view database;
    std::string_view table;
    const char* list; // the field with its rows
};
constexpr TextTable textTables[] = {{"MatchCommentaryDatabase", "Commentary", "data"},
                                    {"TweetsDatabase", "Tweets", "tweets"},
                                    {"TwitterHandlesDatabase", "TwitterHandles", "twitterHandles"}};

Json ReadTextTable(const TextTable& inTable) {
    auto file = Files::Read(Localisation::folder + std::string(inTable.table) + ".csv");
    if (!file) return {};
    CsvReader reader(AsText(*file));
    std::vector<std::string> columns;
    reader.ReadRow();
    // Only the columns before the English text are kept. A header of source, ID, English becomes
    // the fields source and localisationID, and because these columns lead the row, their indices
    // also fit the rows below.
    for (size_t i = 0; i < reader.FieldCount() && reader.Field(i) != "English"; i++)
        columns.emplace_back(reader.Field(i) == "ID" ? "localisationID" : reader.Field(i));
    Json::Array rows;
    while (reader.ReadRow()) {
        Json::Object row;
        for (size_t i = 0; i < columns.size(); i++)
            row.push_back({columns[i], reader.Field(i)});
        rows.emplace_back(std::move(row));
    }
    // The rows are wrapped in an object, under the field name that the database type gives its
    // list.
    return Json::Object{{inTable.list, std::move(rows)}};
}

}

void DatabaseFiles::Load(const std::string& inName, const ValueType& inType, void* outDatabase) {
    auto table = std::ranges::find(textTables, inName, &TextTable::database);
    if (table != std::end(textTables))
        return FromJson(ReadTextTable(*table), inType, outDatabase, JsonForm::Stored);
    std::string path = folder + "/" + inName + ".json";
    auto file = Files::Read(path);
    if (!file) return;
    try {
        FromJsonText(AsText(*file), inType, outDatabase, JsonForm::Stored);
    } catch (const JsonError& error) {
        // The path is added because the parser's message alone doesn't tell which file is broken.
        throw JsonError(path + ": " + error.what());
    }
}
