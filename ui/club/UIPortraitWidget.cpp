/*
 * Puts a portrait together from a head, hair, facial hair and the outfit of a builder, fan or
 * footballer. SetupPortrait chooses the pictures only when the person changes, but colours the
 * outfit at each call. ShowFace draws the face layers, both for it and for SetupDefaultPortrait,
 * which takes fixed parts from the database.
 */
#include "ui/club/UIPortraitWidget.h"

#include "club/UniquePerson.h"
#include "data/Databases.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPortraitWidget)

using GameUtility::SetActive;
using GameUtility::SetColor;

void UIPortraitWidget::SetupPortrait(const Person& inPerson, PersonType inPersonType, bool inUseTeamColors,
                                     Colour inPrimaryColor, Colour inSecondaryColor) {
    // Another call with the same person object only colours the outfit, so it has to pass the same
    // type as before: the containers aren't switched again.
    if (mPerson != &inPerson) {
        SetActive(builderContainer, inPersonType == PersonType::Builder);
        SetActive(fanOutfitContainer, inPersonType == PersonType::Fan);
        SetActive(footballerOutfitContainer, inPersonType == PersonType::Footballer);
        mPerson = inPerson;
        ShowFace(PortraitGenerator::GeneratePortrait(inPerson));
        bool isWhole = inPersonType == PersonType::Builder; // one picture, with face and helmet
        if (auto* builder = dynamic_cast<const UniquePerson*>(&inPerson); builder && builderContainer)
            builderContainer->Get<Image>().SetPicture(SpriteUtility::FromFile(builder->GetIcon()));
        portraitHead->GetObject().SetActive(!isWhole);
        // ShowFace has just turned on the layers that have a part, so a builder's must be hidden
        // after it.
        for (auto* layer : {&portraitHair, &portraitFacialHair})
            if (isWhole) (*layer)->GetObject().SetActive(false);
    }
    // Without team colours the arguments are ignored, and the list must have at least two entries,
    // or at() throws.
    if (!inUseTeamColors) {
        const std::vector<Colour>& colours = UIColors::Instance().defaultFootballerSpriteColours;
        inPrimaryColor = colours.at(0);
        inSecondaryColor = colours.at(1);
    }
    if (inPersonType == PersonType::Footballer) {
        SetColor(footballerOutfit, inPrimaryColor);
        SetColor(footballerOutfitCollar, inSecondaryColor);
    } else if (inPersonType == PersonType::Fan) {
        for (auto* image : {&fanOutfit, &fanHat, &fanScarf})
            SetColor(*image, inPrimaryColor);
        for (auto* image : {&fanOutfitCollar, &fanHatSecondary, &fanScarfSecondary})
            SetColor(*image, inSecondaryColor);
    }
}

void UIPortraitWidget::SetupDefaultPortrait() {
    const PortraitPartDatabase& parts = *Databases::Get().portraitPartDatabase;
    ShowFace({&parts.GetEntry(0), &parts.GetEntry(24), &parts.GetEntry(74)});
    // The head may still be hidden from a builder, and ShowFace doesn't turn it on.
    SetActive(portraitHead, true);
}

void UIPortraitWidget::ShowFace(const PortraitGenerator::Face& inFace) {
    // A head that is missing in the tables shows in red, so that tests of new tables reveal it.
    SetColor(portraitHead, inFace.head ? Colour{1, 1, 1} : Colour{1, 0, 0});
    // Without a head, the layer keeps its last picture under the red tint.
    if (inFace.head) portraitHead->SetPicture(SpriteUtility::FromFile(inFace.head->GetComponentImage()));
    auto show = [](Image& outLayer, const PortraitGenerator::Part* inPart) {
        if (inPart) outLayer.SetPicture(SpriteUtility::FromFile(inPart->GetComponentImage()));
        // A layer without a part is hidden, as it may still hold the last person's picture.
        outLayer.GetObject().SetActive(inPart != nullptr);
    };
    show(*portraitHair, inFace.hair);
    show(*portraitFacialHair, inFace.facialHair);
}
