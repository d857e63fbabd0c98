#pragma once
// Texts in scene files: by id, such as 10001478 or VAV_F_Frontend_10001478, or as they stand.

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace SceneTexts {

// Eight digits or more; after a prefix that ends with "_", one is enough.
bool IsId(std::string_view inText);

// The text for an id; nullopt if there is none. Without a source, ids are shown as they are.
using Source = std::function<std::optional<std::string>(std::string_view id)>;
void SetSource(Source inSource);
std::optional<std::string> Find(std::string_view inId);

// Reads a language from the interface's tables, without filling in placeholders or genders: for tools and
// tests that look at scenes without the game.
Source ReadTable(std::string_view inLanguage);

}
