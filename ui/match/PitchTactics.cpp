/*
 * Shows a team's mentality as one of three arrows and its play style as a caption with an
 * animation. Show can be called again and again: the arrow is set each time, the caption and the
 * animation just when the id of the style changes.
 */
#include "ui/match/PitchTactics.h"

#include "match/engine/SimulationTeamData.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Label.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(PitchTactics)

void PitchTactics::Created() {
    OnEnter();
    if (mentalityContainer) mMentalityCanvasGroup = mentalityContainer->GetObject().Add<OpacityGroup>();
}

void PitchTactics::OnEnter() {
    // No style is known now, so the next Show sets texts and animation again.
    mCurrentPlayStyleID = -1;
    GameUtility::SetActive(std::vector{attackContainer, mixedContainer, defenseContainer}, false);
}

void PitchTactics::Show(const SimulationTeamData& inTeam) {
    // Mentality 0 and 1 pick the attack arrow, 2 the mixed one, 3 and 4 the defence; other values
    // would read outside the table.
    constexpr int arrows[] = {0, 0, 1, 2, 2}; // by mentality
    GameUtility::SetActive(std::vector{attackContainer, mixedContainer, defenseContainer}, true,
                           arrows[inTeam.GetMentalityID()]);
    const Playstyle& style = inTeam.GetPlayStyle();
    if (std::exchange(mCurrentPlayStyleID, style.id) == style.id) return;
    if (playstleAnimation)
        playstleAnimation->Play(playstleAnimation->IsIn("Outro_Playstyle") ? "Intro_Playstyle"
                                                                           : "Active_Playstyle");
    for (auto& label : playstyleLabels)
        label->SetTextId(style.nameID);
}

void PitchTactics::UpdateMentalityArrowDirection(bool inIsUpwards) {
    if (mentalityContainer) mentalityContainer->SetScale({1, inIsUpwards ? 1 : -1});
}

void PitchTactics::SetMentalityActive(bool inValue) {
    // Works on the opacity, so the choice of arrow made by Show stays.
    if (mMentalityCanvasGroup) mMentalityCanvasGroup->SetOpacity(inValue ? 1 : 0);
}
