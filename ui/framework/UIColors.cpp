#include "ui/framework/UIColors.h"

#include "club/Person.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Text.h"

namespace {

constexpr const char* ink = "#14231C";
constexpr const char* paper = "#F7F1E4";

struct CardLook {
    Rarity from; // up to the next row's
    const char *top, *bottom, *edge, *text;
};
constexpr CardLook cardLooks[] = {
    {Rarity::Common, "#C9C2AF", "#A29B88", "#857E6C", ink},
    {Rarity::Good, "#8DB27A", "#5E8B57", "#3F6A41", ink},
    {Rarity::Great, "#3A918A", "#1F6A6B", "#154B4F", paper},
    {Rarity::Rare, "#3F82BD", "#235A8C", "#173F66", paper},
    {Rarity::Epic, "#9068BD", "#5C3A87", "#3F2663", paper},
    {Rarity::Legendary, "#F6CB62", "#D98F24", "#9E6212", ink},
    {Rarity::Star_1, "#3B4F62", "#1D2A38", "#C9D4DC", paper},
    {Rarity::Superstar_1, "#D8533B", "#8E2419", "#F2B233", paper},
    {Rarity::Legend, "#FBF6EA", "#E3D3AC", "#B9822B", ink},
};

CardColors MakeCardColors(const CardLook& inLook) {
    Colour top = *Colour::FromHtml(inLook.top), bottom = *Colour::FromHtml(inLook.bottom);
    Colour edge = *Colour::FromHtml(inLook.edge), text = *Colour::FromHtml(inLook.text);
    return {.cardOutlineColor = edge,
            .cardInsertColor = *Colour::FromHtml(paper),
            .cardGlowColor = top,
            .cardPatternColor = top,
            .cardBackingColor = bottom,
            .cardTextColor = text,
            .cardOVRTextColor = text,
            .cardCohesionArrowColor = text,
            .cardGradients = {{{0, top}, {1, bottom}}},
            .tierNameTextColor = text,
            .tierNumberTextColor = text,
            .tierBackingColor = edge};
}

}

UIColors::UIColors() {
    for (const CardLook& look : cardLooks)
        std::fill(cardColors.begin() + Number(look.from), cardColors.end(), MakeCardColors(look));
}

UIColors& UIColors::Instance() {
    static UIColors colors;
    return colors;
}

const std::string& UIColors::GetPortrait(const Person& inPerson) const {
    if (portraitsList.empty()) return unknowFootballerSprite;
    auto seed =
        static_cast<uint32_t>(Text::Hash(inPerson.GetFullName())) + static_cast<uint32_t>(inPerson.GetAge());
    return ExtensionMethodsUtility::GetRandomElement(portraitsList, static_cast<int32_t>(seed));
}
