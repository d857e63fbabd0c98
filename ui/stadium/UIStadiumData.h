#pragma once

#include "platform/scene/Component.h"
#include "stadium/management/StadiumUserData.h"

class Image;
class Label;
class Slider;
class Stadium;

// A stadium at a glance: its name and place, how good it is, how many seats it has. Any part may be missing.
class UIStadiumData : public Component {
public:
    COMPONENT(UIStadiumData, Component, stadiumName, theStadiumName, stadiumLocation, ratingLabel,
              fanOpinionLabel, facilitiesLabel, fanOpinionValue, facilitiesValue, capacityValue,
              maxCapacityValue, ticketPrice, totalWageBudget, likeCounterLabel, flag, ratingImage,
              capacityFillImage, capacitySlider)

    Ref<Label> stadiumName, theStadiumName, stadiumLocation;
    Ref<Label> ratingLabel, fanOpinionLabel, facilitiesLabel; // in words
    Ref<Label> fanOpinionValue, facilitiesValue;
    Ref<Label> capacityValue, maxCapacityValue; // of the user's own stadium, like the slider
    Ref<Label> ticketPrice, totalWageBudget, likeCounterLabel;
    Ref<Image> flag, ratingImage, capacityFillImage;
    Ref<Slider> capacitySlider;

    void Setup(const Stadium& inStadium);
    // The country of the user's own stadium: the club's, until the user has named the stadium.
    static Nationality::Country GetCountry(const StadiumUserData& inGround);
};

// One stand as it is or could be, or the pitch: its look, its level, and how far it is from the largest of
// its kind.
class UIStadiumSectionData : public Component {
public:
    COMPONENT(UIStadiumSectionData, Component, sectionName, standName, levelLabel, levelBacking,
              capacityValue, maxCapacityValue, capacitySlider)

    Ref<Label> sectionName, standName, levelLabel, capacityValue, maxCapacityValue;
    Ref<Image> levelBacking;
    Ref<Slider> capacitySlider;

    void Setup(const StadiumStandUserData& inStandData, Direction inDirection);
    void Setup(const StadiumPitchUserData& inUserData);

private:
    void ShowLevel(int32_t inLevel);
};
