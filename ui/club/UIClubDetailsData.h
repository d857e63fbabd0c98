/*
 * Declares the component that shows a club's stadium, founding date and country.
 */
#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class Team;

// Where a club plays, and since when.
class UIClubDetailsData : public Component {
public:
    COMPONENT(UIClubDetailsData, Component, stadiumNameLabel, dateFoundedLabel, stadiumCapacityLabel,
              countryLabel, countryFlag)

    Ref<Label> stadiumNameLabel, dateFoundedLabel, stadiumCapacityLabel, countryLabel;
    Ref<Image> countryFlag;

    // Copies the values into the labels once, so call it again when the team's data changes.
    void Setup(const Team& inTeam);
};
