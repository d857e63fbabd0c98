#pragma once
// Texts with several variants, one after the other: "^TARGET=GENDER,...>text</gender>".

#include <string_view>

// The text to show: the last variant, since no target's gender is known. Other texts come back unchanged.
// Throws for a "^" that no ">" follows.
std::string_view GetGenderText(std::string_view inText);
