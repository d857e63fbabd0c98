#include "ui/transfers/ItemRevealScreen.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamManager.h"
#include "club/TeamTacticType.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/Animator.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/economy/CareerRoadScreen.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ItemRevealScreen)

using namespace GameUtility;

bool ItemRevealScreen::TryReveal(const CareerXPDatabase::CareerXPDatabaseEntry& inStep) {
    using enum CareerXPRewardType;
    auto gives = [&](std::initializer_list<CareerXPRewardType> types) {
        return std::ranges::any_of(inStep.careerXPRewardEntries, [&](const auto& reward) {
            return std::ranges::find(types, reward.rewardType) != types.end();
        });
    };
    const TeamCustomisationManager& looks = *Game::instance->teamCustomisationManager;
    const TeamManager& teams = *Game::instance->teamManager;
    UIManager::Callback<ItemRevealScreen> setItem;
    if (looks.HasNewKit() && gives({RandomKit, MysteryKit, UniqueKit}))
        setItem = [id = looks.GetNewKitID()](ItemRevealScreen& screen) { screen.SetKitItemID(id); };
    else if (looks.HasNewBadge() && gives({RandomBadge, MysteryBadge, UniqueBadge}))
        setItem = [id = looks.GetNewBadgeID()](ItemRevealScreen& screen) { screen.SetBadgeItemID(id); };
    else if (teams.HasNewPlaystyle() && gives({Playstyle}))
        setItem = [id = teams.NewPlaystyleID()](ItemRevealScreen& screen) { screen.SetPlaystyleItemID(id); };
    if (setItem) UIManager::instance->ChangeScreen<ItemRevealScreen>(true, setItem);
    return setItem != nullptr;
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
    SetActive(revealButton, false);
    SetActive(completeButton, true);
    SetActive(equipButton, true);
}

void ItemRevealScreen::OnEquipButton() {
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
    case InternalState::Count:
        return;
    }
}

void ItemRevealScreen::OnCompleteButton() { UIManager::instance->ChangeScreen<CareerRoadScreen>(true); }
