/*
 * Reads the shipped tables into a PrefixTable and finds texts in it by prefix and number.
 * LoadFromFile locates the columns by their headers, splits each id at its last underscore and
 * passes the row to Add, which appends id and text to one long string and notes their offsets.
 * Find and GetTextEntries turn the offsets back into views of that string. Loading therefore has
 * to be finished before entries are handed out, as a further Add may move the string.
 */
#include "data/LocalisationReader.h"

#include "data/Localisation.h"
#include "platform/base/Csv.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <stdexcept>

namespace {

// The headers of invitations, which are sent to other users in their languages.
constexpr std::string_view idsWithFullLocLoaded[] = {"VAV_F_Frontend_10001186", "VAV_F_Frontend_10001187",
                                                     "VAV_F_Frontend_10001199"};

// The test mode for the longest text compares all translations, so every row needs them then.
// Otherwise keeping them for these few ids saves memory.
bool IsNeededInAllLanguages(std::string_view inID) {
    return Localisation::useLongestString ||
           std::find(std::begin(idsWithFullLocLoaded), std::end(idsWithFullLocLoaded), inID) !=
               std::end(idsWithFullLocLoaded);
}

}

// Searches one by one, which suits a small number of prefixes. The pointer is valid only until
// another prefix is added.
const PrefixTable::Prefix* PrefixTable::FindPrefix(std::string_view inPrefix) const {
    auto found = std::find_if(mPrefixes.begin(), mPrefixes.end(),
                              [&](const Prefix& prefix) { return prefix.name == inPrefix; });
    return found != mPrefixes.end() ? &*found : nullptr;
}

LocalisationEntry PrefixTable::EntryOf(const Row& inRow) const {
    std::string_view texts = mTexts;
    // The offset of the id serves as the key, since no two rows start at the same place.
    auto translations = mTranslations.find(inRow.id);
    return {texts.substr(inRow.id, inRow.text - inRow.id), texts.substr(inRow.text, inRow.end - inRow.text),
            translations != mTranslations.end() ? &translations->second : nullptr};
}

std::optional<LocalisationEntry> PrefixTable::Find(std::string_view inPrefix, int32_t inNumber) const {
    const Prefix* prefix = FindPrefix(inPrefix);
    if (!prefix) return std::nullopt;
    auto row = prefix->rowByNumber.find(inNumber);
    if (row == prefix->rowByNumber.end()) return std::nullopt;
    return EntryOf(prefix->rows[row->second]);
}

std::vector<LocalisationEntry> PrefixTable::GetTextEntries() const {
    std::vector<LocalisationEntry> entries;
    for (const Prefix& prefix : mPrefixes)
        for (const Row& row : prefix.rows)
            entries.push_back(EntryOf(row));
    return entries;
}

bool PrefixTable::Add(std::string_view inPrefix, int32_t inNumber, std::string_view inID,
                      std::string_view inText, LocalisationEntry::Translations inAllLanguages) {
    // The cast is allowed because Add itself isn't const, so the prefix isn't either.
    auto* prefix = const_cast<Prefix*>(FindPrefix(inPrefix));
    if (!prefix) prefix = &mPrefixes.emplace_back(Prefix{std::string(inPrefix), {}, {}});
    // The row's index is noted before the row exists, so it is the current size. A duplicate
    // leaves here before anything is appended, and the first text stays.
    if (!prefix->rowByNumber.emplace(inNumber, prefix->rows.size()).second) return false;

    auto id = static_cast<uint32_t>(mTexts.size());
    mTexts.append(inID).append(inText);
    // With 100 bytes stored, an id of 23 and a text of 5 give the offsets 100, 123 and 128. Being
    // 32 bits wide, they limit all texts together to 4 GiB.
    prefix->rows.push_back(
        {id, id + static_cast<uint32_t>(inID.size()), static_cast<uint32_t>(mTexts.size())});
    if (!inAllLanguages.empty()) mTranslations.emplace(id, std::move(inAllLanguages));
    return true;
}

void LocalisationReader::LoadFromFile(const std::string& inPath, SystemLanguage inLanguage,
                                      PrefixTable& ioTable) {
    auto file = Files::Read(inPath);
    if (!file) throw std::runtime_error("Missing text table: " + inPath);
    CsvReader rows(AsText(*file));
    rows.ReadRow();

    // Looks at the row just read, so it must be used while that is still the header row. It
    // searches from the right: of two equal headers the last one counts.
    auto columnOf = [&](std::string_view name) {
        size_t column = rows.FieldCount();
        while (column > 0 && rows.Field(column - 1) != name)
            column--;
        return column; // from 1; 0 for none
    };
    size_t idColumn = columnOf("ID");
    size_t textColumn = columnOf(Localisation::GetLanguageColumnName(inLanguage));
    // A table without an id column or without this language adds nothing, and that isn't an error.
    if (idColumn == 0 || textColumn == 0) return;
    std::vector<std::pair<SystemLanguage, size_t>> columns;
    for (SystemLanguage language : Localisation::supportedLanguages)
        if (size_t column = columnOf(Localisation::GetLanguageColumnName(language)))
            columns.emplace_back(language, column);

    while (rows.ReadRow()) {
        std::string_view id = rows.Field(idColumn - 1);
        if (id.empty()) continue;
        LocalisationEntry::Translations translations;
        if (IsNeededInAllLanguages(id))
            for (auto [language, column] : columns)
                translations.emplace_back(language, rows.Field(column - 1));

        // The prefix holds no digit.
        size_t numberAt = id.rfind('_') + 1;
        // For VAV_F_Frontend_10001186 the last underscore is at 14, so the number starts at 15.
        // Without an underscore npos + 1 wraps to 0, and the whole id is read as the number with
        // an empty prefix.
        auto number = Numbers::ParseInt(id.substr(numberAt));
        if (!number)
            throw std::runtime_error(inPath + ":" + std::to_string(rows.Line()) +
                                     ": No number at the end of " + std::string(id));
        // A duplicate is only logged, so one repeated id doesn't stop the rest of the table from
        // loading.
        if (!ioTable.Add(id.substr(0, numberAt), *number, id, rows.Field(textColumn - 1),
                         std::move(translations)))
            Log::Error("LOCALISATION: Duplicate string ID (" + std::string(id) + ") found in " + inPath);
    }
}
