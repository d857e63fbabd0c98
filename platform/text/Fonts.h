#pragma once
// The fonts of all scripts.

#include <string_view>

namespace Fonts {

// Of the player, such as "ja" or "zh-cn". Japanese, Korean and Chinese write some signs differently, and a
// line with Arabic in it runs from right to left if the language does. Set all texts anew after a change.
void SetLanguage(std::string_view inLocale);

// Whether there is a glyph for each character.
bool CanShow(std::string_view inText);

}
