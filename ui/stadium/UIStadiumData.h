#pragma once

#include "platform/scene/Component.h"

class Image;
class Label;
class Slider;
class Stadium;

// A stadium at a glance: its name and place, how good it is, how many it holds. Any part may be missing.
class UIStadiumData : public Component {
public:
    COMPONENT(UIStadiumData, Component, stadiumName, theStadiumName, stadiumLocation, ratingLabel, fanOpinionLabel,
              facilitiesLabel, fanOpinionValue, facilitiesValue, capacityValue, maxCapacityValue, ticketPrice,
              totalWageBudget, likeCounterLabel, flag, ratingImage, capacityFillImage, capacitySlider)

    Ref<Label> stadiumName, theStadiumName, stadiumLocation;
    Ref<Label> ratingLabel, fanOpinionLabel, facilitiesLabel; // in words
    Ref<Label> fanOpinionValue, facilitiesValue;
    Ref<Label> capacityValue, maxCapacityValue; // of the user's own stadium, as the slider
    Ref<Label> ticketPrice, totalWageBudget, likeCounterLabel;
    Ref<Image> flag, ratingImage, capacityFillImage;
    Ref<Slider> capacitySlider;

    void Setup(const Stadium& inStadium);
};
