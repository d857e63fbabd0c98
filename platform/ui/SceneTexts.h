#pragma once
// Texts in scene files: by id, such as 10001478 or VAV_F_Frontend_10001478, or as they stand.

#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace SceneTexts {

// Eight digits or more, or any after a prefix that ends with "_".
bool IsId(std::string_view inText);

// What the player reads for an id; none if there is no such text. Without a source ids are shown as they are.
using Source = std::function<std::optional<std::string>(std::string_view id)>;
void SetSource(Source inSource);
std::optional<std::string> Find(std::string_view inId);

// A language as the tables of the interface have it, without placeholders and genders: for tools and tests
// that look at scenes without the game.
Source ReadTable(std::string_view inLanguage);

}
