/*
 * Unveils one item in two steps: a tap on its cover starts the opening animation, then the user
 * puts the item to use or simply moves on. TryReveal looks up what a step of the career road has
 * given and opens the screen, handing over the setter for that kind of item and its id. The
 * setters fill their own widget and share SetItem, which stores the kind and the id that
 * OnEquipButton reads later. Both ways out lead back to the career road.
 */
#include "ui/transfers/ItemRevealScreen.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamManager.h"
#include "club/TeamTacticType.h"
#include "economy/CareerXPUserData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/Animator.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/economy/CareerRoadScreen.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ItemRevealScreen)

using namespace GameUtility;

// Of two rewards only the chosen one counts. A look that the club had already isn't revealed: fans came in
// its place.
bool ItemRevealScreen::TryReveal(const CareerXPDatabase::CareerXPDatabaseEntry& inStep) {
    // The history holds what the step really gave. Without an entry for it there is nothing to
    // unveil, and the caller gets false.
    const auto* given = BaseGameManager::GetTeam().data->careerXPUserData->GetHistoryEntry(inStep.ID);
    if (!given) return false;
    for (const CareerXPHistoryEntry& reward : given->rewardEntries) {
        void (ItemRevealScreen::*setItem)(int32_t) = nullptr;
        auto type = static_cast<CareerXPRewardType>(reward.rewardTypeIndex);
        if (type == CareerXPRewardType::UniqueKit) setItem = &ItemRevealScreen::SetKitItemID;
        if (type == CareerXPRewardType::UniqueBadge) setItem = &ItemRevealScreen::SetBadgeItemID;
        if (type == CareerXPRewardType::Playstyle) setItem = &ItemRevealScreen::SetPlaystyleItemID;
        // Rewards of other kinds are passed over. If a step gave one of those and then a badge
        // with id 7, the loop skips the first and opens the screen through SetBadgeItemID(7). The
        // first match ends the search.
        if (!setItem) continue;
        UIManager::instance->ChangeScreen<ItemRevealScreen>(
            true, [=, id = reward.rewardValue](ItemRevealScreen& screen) { (screen.*setItem)(id); });
        return true;
    }
    return false;
}

void ItemRevealScreen::OnStart() {
    UIScreen::OnStart();
    for (size_t i = 0; i < revealButton.size(); i++)
        AddOnClickListener(revealButton[i], [this, i] { OnRevealButton(i); });
    AddOnClickListener(equipButton, [this] { OnEquipButton(); });
    AddOnClickListener(completeButton, [this] { OnCompleteButton(); });
}

void ItemRevealScreen::SetKitItemID(int32_t inKitID) {
    SetItem(InternalState::Kit, inKitID);
    kitWidget->Setup(*Databases::Get().teamKitDatabase->GetEntry(inKitID), true);
    // The badge on the shirt takes the colours of the new kit. SetBadgeItemID uses those of the
    // kit selected at present instead.
    if (kitWidget->badge) kitWidget->badge->UpdateWidgetColour(inKitID);
}

void ItemRevealScreen::SetBadgeItemID(int32_t inBadgeID) {
    SetItem(InternalState::Badge, inBadgeID);
    emblemWidget->Setup(*Databases::Get().teamEmblemDatabase->GetEntry(inBadgeID));
    emblemWidget->UpdateWidgetColour(
        BaseGameManager::GetTeam().data->teamCustomisationUserData->selectedKitStyleID);
}

void ItemRevealScreen::SetPlaystyleItemID(int32_t inPlaystyleID) {
    SetItem(InternalState::Playstyle, inPlaystyleID);
    SetTextOptional(
        playstyleLabel,
        Localisation::Localise(Databases::Get().playstylesDatabase->GetPlaystyle(inPlaystyleID)->nameID));
    SetActive(playstyleContainers, true, inPlaystyleID);
}

// Puts the screen back to its covered state, so that the buttons to leave or equip stay hidden
// until the item has been revealed.
void ItemRevealScreen::SetItem(InternalState inState, int32_t inID) {
    mScreenState = inState;
    mNewItemID = inID;
    SetActive(revealContainers, true, Number(inState));
    SetActive(revealButton, true);
    SetActive(completeButton, false);
    SetActive(equipButton, false);
}

void ItemRevealScreen::OnRevealButton(size_t inIndex) {
    if (inIndex >= revealAnimator.size() || !revealAnimator[inIndex]) return;
    revealAnimator[inIndex]->SetTrigger("OpenPack");
    // The buttons change places as soon as the animation is triggered, not at its end, so a second
    // tap can't trigger it again.
    SetActive(revealButton, false);
    SetActive(completeButton, true);
    SetActive(equipButton, true);
}

void ItemRevealScreen::OnEquipButton() {
    // Runs when the manager calls back, and the screen may be gone by then, hence the check.
    auto complete = [self = Ref(*this)] {
        if (self) self->OnCompleteButton();
    };
    TeamCustomisationManager& looks = *Game::instance->teamCustomisationManager;
    switch (mScreenState) {
    case InternalState::Kit:
        return looks.SetNewKitSelection(mNewItemID, mNewItemID, complete);
    case InternalState::Badge:
        return looks.SetNewEmblemSelection(mNewItemID, complete);
    case InternalState::Playstyle:
        UILoadingDialogBox::ShowDialog();
        return Game::instance->teamManager->SetTeamTactic({TeamTacticType::Playstyle}, {mNewItemID},
                                                          [complete] {
                                                              complete();
                                                              UILoadingDialogBox::HideDialog();
                                                          });
    // The value before a setter has run: there is no item to equip.
    case InternalState::Count:
        return;
    }
}

void ItemRevealScreen::OnCompleteButton() { UIManager::instance->ChangeScreen<CareerRoadScreen>(true); }
