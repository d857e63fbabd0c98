#pragma once
// The colours and pictures that screens choose by a value, from content/UIColors.xml. The general look is
// defined in the theme.

#include "club/FootballerTypes.h"
#include "economy/Currency.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/Sprite.h"

#include <functional>

class Person;

struct CardColors {
    Colour cardOutlineColor, cardInsertColor, cardGlowColor, cardPatternColor, cardBackingColor,
        cardTextColor, cardOVRTextColor, cardCohesionArrowColor;
    Gradient cardGradients;
    Colour tierNameTextColor, tierNumberTextColor, tierBackingColor;

    RECORD(CardColors, cardOutlineColor, cardInsertColor, cardGlowColor, cardPatternColor, cardBackingColor,
           cardTextColor, cardOVRTextColor, cardCohesionArrowColor, cardGradients, tierNameTextColor,
           tierNumberTextColor, tierBackingColor)
};

// Colours for levels of expertise. Not used yet.
struct ExpertiseColors {
    std::vector<Colour> colorsPerLevel;
    RECORD(ExpertiseColors, colorsPerLevel)
};

// Colours of an event, by the name of its theme.
struct EventsTheme {
    std::string key;
    Gradient eventGradient;
    Colour eventColor1, eventColor2, eventColor3; // light, regular, dark

    RECORD(EventsTheme, key, eventGradient, eventColor1, eventColor2, eventColor3)
};

struct UIColors {
    // Read on first use. Throws if the file is missing or broken.
    static const UIColors& Instance();

    // Changes, money and states
    Colour statPositiveColor, statNegativeColor, statNeutralColor;
    Colour financialPositiveColor, financialNegativeColor, financialNeutralColor;
    Colour inValidColour{1, 0, 0}, validColour{0, 1, 0};
    Colour greenColour, yellowColour, redColour;
    std::vector<Colour> fanApprovalColours;

    // Positions and tactics
    std::vector<Colour> preferedPositionColors;
    std::vector<Colour> footballerPositionColors;
    std::vector<Colour> positionPipColors;                     // best to worst, 5
    std::vector<Colour> positionColors, positionBackingColors; // good, average, bad
    std::vector<Colour> mentalityColors;                       // by id
    float outOfPositionAlpha = 0.6f, averagePositionAlpha = 0.7f;

    // Clubs and footballers
    std::vector<Colour> AITeamColors;
    std::vector<Colour> kitColors; // to choose from
    std::vector<Colour> defaultFootballerSpriteColours;
    Colour goalkeeperShirtColor;
    Colour teamNameBlackColor;
    std::vector<Colour> cardBackingRarityColors, cardLabelRarityColors; // by rarity
    std::vector<CardColors> cardColors;                                 // by tier
    std::vector<Colour> fitnessColors;
    Gradient formGradient;             // at form / 10
    Gradient statisticQualityGradient; // at 0 to 1, like the next one
    Gradient chanceGradient;

    // Leagues, competitions, offers
    std::vector<Colour> leagueTierColors, leagueBracketColors;
    std::vector<Colour> competitionsLightColor, competitionsRegularColor, competitionsDarkColor;
    std::vector<Gradient> competitionsGradients;
    std::vector<Colour> storeBundleLightColor, storeBundleRegularColor, storeBundleDarkColor;
    std::vector<Gradient> storeBundleGradients;
    std::vector<Colour> packRevealLightColor, packRevealRegularColor, packRevealDarkColor;
    std::vector<Gradient> packRevealGradients;
    Colour sponsorEasyColor, sponsorMediumColor, sponsorHardColor;
    std::vector<EventsTheme> eventsThemes;

    // The stadium
    std::vector<Colour> stadiumSectionLevels;
    Colour stadiumNormalColour, stadiumHighlightColour;

    // Pictures
    Sprite tutorialProfile;
    std::vector<Sprite> portraits;             // of bot managers
    std::vector<Sprite> profilePictureSprites; // of made-up managers
    std::vector<Sprite> portraitsList;         // of made-up people
    std::vector<Sprite> currencySprites;       // by currency
    std::vector<Sprite> cardSprites;           // by rarity
    std::vector<Sprite> nonCurrencyParticleSprites;
    std::vector<Sprite> matchEvemtSprites; // by event
    Sprite unknowFootballerSprite, unknowBadgeSprite;
    Sprite vipFlashSprite;
    std::string vipFlashMaterial;
    Colour vipFlashColor;

    RECORD(UIColors, statPositiveColor, statNegativeColor, statNeutralColor, financialPositiveColor,
           financialNegativeColor, financialNeutralColor, inValidColour, validColour, greenColour,
           yellowColour, redColour, fanApprovalColours, preferedPositionColors, footballerPositionColors,
           positionPipColors, positionColors, positionBackingColors, mentalityColors, outOfPositionAlpha,
           averagePositionAlpha, AITeamColors, kitColors, defaultFootballerSpriteColours,
           goalkeeperShirtColor, teamNameBlackColor, cardBackingRarityColors, cardLabelRarityColors,
           cardColors, fitnessColors, formGradient, statisticQualityGradient, chanceGradient,
           leagueTierColors, leagueBracketColors, competitionsLightColor, competitionsRegularColor,
           competitionsDarkColor, competitionsGradients, storeBundleLightColor, storeBundleRegularColor,
           storeBundleDarkColor, storeBundleGradients, packRevealLightColor, packRevealRegularColor,
           packRevealDarkColor, packRevealGradients, sponsorEasyColor, sponsorMediumColor, sponsorHardColor,
           eventsThemes, stadiumSectionLevels, stadiumNormalColour, stadiumHighlightColour, tutorialProfile,
           portraits, profilePictureSprites, portraitsList, currencySprites, cardSprites,
           nonCurrencyParticleSprites, matchEvemtSprites, unknowFootballerSprite, unknowBadgeSprite,
           vipFlashSprite, vipFlashMaterial, vipFlashColor)

    const Colour& GetMentalityColor(int32_t inTeamTacticID) const;
    // By Formation.ResultQuality
    const Colour& GetColorForPreferedPosition(int32_t inResult) const;
    const Colour& GetBackingColorForPreferedPosition(int32_t inResult) const;
    const Colour& GetColorForPositionPip(float inResult01) const;
    const Colour& GetLeagueTierColor(int32_t inID) const;
    // Black or white, whichever is easier to read on a background.
    static Colour GetLightOrDarkColor(const Colour& inColor);

    // These throw if the file names no picture.
    const Sprite& GetCurrencySprite(Currency inCurrency) const;
    const Sprite& GetCardSprite(Rarity inRarity) const;

    // The picture of a user. If it has to be downloaded, it is passed to the callback later, and a
    // placeholder is returned. Most bots have a portrait, always the same one.
    const Sprite& GetProfilePicture(const std::string& inPlayfabID, const std::string& inAvatarURL,
                                    std::function<void(const Sprite&)> inCallback, bool isBot) const;
    // The same for the same name on every device.
    const Sprite& GetRandomProfilePicture(const std::string& inManagersFullName) const;
    const Sprite& GetPortrait(const Person& inPerson) const;
};
