/*
 * Derives from the stamina cost of a mentality the label that tells how much it tires the team,
 * with text and colour both following the same three-step rating.
 */
#include "match/session/Mentality.h"

#include "data/Localisation.h"
#include "ui/framework/UIColors.h"

RECORD_TYPE(Mentality)
RECORD_TYPE(Mentality::StatBonus)

Mentality::FitnessImpact Mentality::GetFitnessImpact() const {
    // The limits belong to the higher step: 1.5 is High, 1.25 is Medium and 1.2 is Low.
    if (staminaCost01 >= 1.5f) return FitnessImpact::High;
    return staminaCost01 >= 1.25f ? FitnessImpact::Medium : FitnessImpact::Low;
}

std::string Mentality::GetFitnessImpactText() const {
    // The text ids follow the order of the enum, High first, so reordering it would mix up the
    // labels.
    return Localisation::Localise(10001239 + Number(GetFitnessImpact()));
}

const Colour& Mentality::GetFitnessImpactColor() const {
    const UIColors& colours = UIColors::Instance();
    switch (GetFitnessImpact()) {
    case FitnessImpact::High:
        return colours.statNegativeColor;
    case FitnessImpact::Medium:
        return colours.statNeutralColor;
    case FitnessImpact::Low:
        break;
    }
    return colours.statPositiveColor;
}
