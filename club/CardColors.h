#pragma once

#include "platform/ui/Gradient.h"

// The colours of a footballer's card.
struct CardColors {
    static constexpr Colour white{1, 1, 1, 1};

    Colour cardOutlineColor = white;
    Colour cardInsertColor = white; // behind the name
    Colour cardGlowColor = white;
    Colour cardPatternColor = white;
    Colour cardBackingColor = white;
    Colour cardTextColor = white;
    Colour cardOVRTextColor = white;
    Colour cardCohesionArrowColor = white;
    Gradient cardGradients; // from its top down
    Colour tierNameTextColor = white;
    Colour tierNumberTextColor = white;
    Colour tierBackingColor = white;
};
