#pragma once
// The game's texts in one language, and the reader of the shipped tables, which hold all languages side by
// side. Only the language shown is kept: the tables are read again when it changes.

#include "platform/device/Device.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

struct LocalisationEntry {
    using Translations = std::vector<std::pair<SystemLanguage, std::string>>;

    std::string_view id;
    std::string_view text;
    // In the order of the languages. Null for most texts.
    const Translations* textAllLanguages = nullptr;
};

// The entries by prefix and number: VAV_F_Frontend_ and 10001186.
class PrefixTable {
public:
    bool HasPrefix(std::string_view inPrefix) const { return FindPrefix(inPrefix); }
    // The texts live as long as the table.
    std::optional<LocalisationEntry> Find(std::string_view inPrefix, int32_t inNumber) const;
    // Prefix by prefix, in the order in which they were added.
    std::vector<LocalisationEntry> GetTextEntries() const;

    // False if there is already a text with this prefix and number.
    bool Add(std::string_view inPrefix, int32_t inNumber, std::string_view inID, std::string_view inText,
             LocalisationEntry::Translations inAllLanguages);

private:
    // Offsets in mTexts.
    struct Row {
        uint32_t id;
        uint32_t text;
        uint32_t end;
    };
    struct Prefix {
        std::string name;
        std::vector<Row> rows;
        std::unordered_map<int32_t, uint32_t> rowByNumber;
    };

    const Prefix* FindPrefix(std::string_view inPrefix) const;
    LocalisationEntry EntryOf(const Row& inRow) const;

    // All texts in one string: thousands of separate small ones would need twice the memory.
    std::string mTexts;
    std::vector<Prefix> mPrefixes;
    std::unordered_map<uint32_t, LocalisationEntry::Translations> mTranslations; // by the offset of the id
};

namespace LocalisationReader {

// Adds the texts of a table in one language. Throws for a missing file and for an id without a number.
void LoadFromFile(const std::string& inPath, SystemLanguage inLanguage, PrefixTable& ioTable);

}
