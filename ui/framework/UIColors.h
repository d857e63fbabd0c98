#pragma once
// The colours and pictures that screens share. Pictures are named as images in scenes name them.

#include "club/CardColors.h"
#include "club/FootballerTypes.h"

#include <array>

class Person;

struct UIColors {
    UIColors();
    static UIColors& Instance();

    std::string unknowFootballerSprite = "icons/empty";       // for any person or item without a picture
    std::vector<std::string> portraitsList;                   // of made-up people
    std::array<CardColors, Number(Rarity::Count)> cardColors; // by Rarity

    // The same one for the same person, until he is a year older.
    const std::string& GetPortrait(const Person& inPerson) const;
};
