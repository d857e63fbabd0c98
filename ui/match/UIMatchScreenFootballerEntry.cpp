/*
 * Fills the cards of an eleven with footballers and the names of their slots. ShowEleven handles a
 * whole team: it gives the formation to the pitch widget and then calls Setup on each entry with
 * the starter of the same index. Setup also switches the swapping look off, so a caller that wants
 * it has to call SetSwapping afterwards.
 */
#include "ui/match/UIMatchScreenFootballerEntry.h"

#include "club/Team.h"
#include "platform/ui/Animator.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMatchScreenFootballerEntry)

void UIMatchScreenFootballerEntry::Setup(const std::shared_ptr<Footballer>& inFootballer,
                                         int32_t inFormationSlot, const Formation* inFormation) {
    constexpr int32_t benchText = 10001305;
    // This compares with the old footballer, so it has to come before the assignment. The first
    // footballer on a card appears without the animation; another one, or null, in his place plays
    // it.
    if (animator && mFootballer && mFootballer != inFootballer) animator->Play("Swap");
    mFootballer = inFootballer;
    SetSwapping(false);
    GameUtility::SetActive(container, inFootballer != nullptr);
    GameUtility::SetActive(emptyContainer, !inFootballer);
    std::string place =
        inFormationSlot < 0 || !inFormation
            ? Localisation::Localise(benchText)
            : Footballer::GetFootballerPositionShortHand(
                  inFormation->positionData.at(static_cast<size_t>(inFormationSlot)).slotPosition);
    GameUtility::SetTextOptional(slotPosition, place);
    GameUtility::SetTextOptional(slotPositionArray, place);
    if (inFootballer && playerData)
        playerData->Setup(inFootballer, {.formation = inFormation, .formationPosition = inFormationSlot});
}

void UIMatchScreenFootballerEntry::SetSwapping(bool inIsSwapping) {
    GameUtility::SetActive(swappingContainer, inIsSwapping);
}

void UIMatchScreenFootballerEntry::ShowEleven(
    const Team& inTeam, const Ref<UIFootballersPitchPositionsWidget>& inPitch,
    const std::vector<Ref<Rectangle>>& inPlaces,
    const std::vector<Ref<UIMatchScreenFootballerEntry>>& inEntries) {
    const Formation* formation = inTeam.GetFormation();
    // Without a formation, the pitch and the cards keep what they showed before.
    if (!formation) return;
    if (inPitch) inPitch->Setup(inPlaces, true, *formation);
    for (size_t i = 0; i < inEntries.size(); i++) {
        auto slot = static_cast<int32_t>(i);
        // The index is also the slot, so entry 3 gets the starter of slot 3 and the entries must
        // be in slot order.
        inEntries[i]->Setup(inTeam.squadManager.GetStartingEleven(slot), slot, formation);
    }
}
