#pragma once
// Texts in several variants: "^TARGET=GENDER,...>text</gender>", one behind the other.

#include <string_view>

// The text to show: the last variant, since no target's gender is known. Other texts come back unchanged.
// Throws for a "^" that no ">" follows.
std::string_view GetGenderText(std::string_view inText);
