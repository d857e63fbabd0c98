#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "ui/club/PortraitGenerator.h"

class Image;

// A made-up face above what the person wears: a footballer his shirt, a fan hat and scarf, a builder his
// overall. Scenes take it from the template "Portrait".
class UIPortraitWidget : public Component {
public:
    using AgeGroup = ::AgeGroup;
    CLASS_ENUM(PersonType, Footballer = 0, Fan = 2, Builder = 3, Count)

    COMPONENT(UIPortraitWidget, Component, portraitHead, portraitHair, portraitFacialHair,
              footballerOutfitContainer, footballerOutfit, footballerOutfitCollar, fanOutfitContainer,
              fanOutfit, fanHat, fanScarf, fanOutfitCollar, fanHatSecondary, fanScarfSecondary,
              builderContainer)

    Required<Image> portraitHead, portraitHair, portraitFacialHair;
    Ref<Object> footballerOutfitContainer;
    Ref<Image> footballerOutfit, footballerOutfitCollar;
    Ref<Object> fanOutfitContainer;
    Ref<Image> fanOutfit, fanHat, fanScarf;
    Ref<Image> fanOutfitCollar, fanHatSecondary, fanScarfSecondary;
    Ref<Object> builderContainer;

    // Without a club's colours the outfit has the theme's.
    void SetupPortrait(const Person& inPerson, PersonType inPersonType, bool inUseTeamColors,
                       Colour inPrimaryColor, Colour inSecondaryColor);
    void SetupDefaultPortrait();              // always the same face
    void ResetPerson() { mPerson = nullptr; } // makes the next SetupPortrait generate the face again

private:
    void ShowFace(const PortraitGenerator::Face& inFace);

    Ref<const Person> mPerson; // whose face is shown
};
