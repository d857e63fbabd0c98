/*
 * Tells text ids from plain text and looks ids up through one source that the whole program
 * shares. ReadTable makes such a source from CSV tables, but it has no effect until it is handed
 * to SetSource.
 */
#include "platform/ui/SceneTexts.h"

#include "platform/base/ContentFile.h"
#include "platform/base/Csv.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <unordered_map>

namespace {

SceneTexts::Source source;

}

bool SceneTexts::IsId(std::string_view inText) {
    // Without a "_", rfind gives npos, and npos + 1 wraps round to 0: the whole text is then the
    // number.
    size_t digits = inText.rfind('_') + 1; // 0 without one
    std::string_view number = inText.substr(digits);
    // A short number in a scene is just a number.
    return number.size() >= (digits == 0 ? 8 : 1) &&
           std::all_of(number.begin(), number.end(), [](char c) { return c >= '0' && c <= '9'; });
}

void SceneTexts::SetSource(Source inSource) { source = std::move(inSource); }

std::optional<std::string> SceneTexts::Find(std::string_view inId) {
    return source ? source(inId) : std::string(inId);
}

SceneTexts::Source SceneTexts::ReadTable(std::string_view inLanguage) {
    // Shared, because a std::function can be copied and all copies should use one table.
    auto texts = std::make_shared<std::unordered_map<std::string, std::string>>();
    for (const char* table : {"Frontend", "Boot", "Tutorial"}) {
        std::ifstream file(ContentFile::Folder() + "/Data/Localisation/" + table + ".csv");
        std::string text = (std::ostringstream() << file.rdbuf()).str();
        CsvReader reader(text);
        size_t column = 0;
        if (reader.ReadRow())
            while (column < reader.FieldCount() && reader.Field(column) != inLanguage)
                column++;
        // An id that is in two tables keeps the text of the later one.
        while (reader.ReadRow())
            (*texts)[std::string(reader.Field(0))] = reader.Field(column);
    }
    return [texts](std::string_view id) -> std::optional<std::string> {
        std::string key(id);
        // A bare 10001478 is looked up as VAV_F_Frontend_10001478.
        if (id.find('_') == std::string_view::npos) key = "VAV_F_Frontend_" + key;
        auto found = texts->find(key);
        return found != texts->end() ? std::optional(found->second) : std::nullopt;
    };
}
