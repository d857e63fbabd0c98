#pragma once

#include "club/SquadManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class Image;
class Label;
class UICompetitionsData;
class UIFootballerUpgradeWidget;
class UIPlayerData;

// A footballer to pick.
class UIMidAndPostSeasonSelectionEntry : public Component {
public:
    COMPONENT(UIMidAndPostSeasonSelectionEntry, Component, uiPlayerData, selectionButton, infoButton,
              amountOfCards, upgradeWidget, statsData)
    Required<UIPlayerData> uiPlayerData;
    Ref<UIPlayerData> statsData;
    Required<Button> selectionButton;
    Ref<Button> infoButton;
    Ref<UIFootballerUpgradeWidget> upgradeWidget; // shown if the footballer gets cards
    Ref<Label> amountOfCards;

    using OnPicked = std::function<void()>;
    void Setup(const SquadManager::FootballerPtr& inFootballer, int32_t inCardAmount, OnPicked inOnPicked);

protected:
    void Created() override;

private:
    OnPicked mOnPicked;
    SquadManager::FootballerPtr mFootballer;
};

// Free gifts at mid-season and after the season: cards for a footballer, or a new footballer. An introduction
// comes first, then the user picks one, then the picked footballer is revealed.
class MidandPostSeasonScreen : public UIScreen {
public:
    CLASS_ENUM(InternalState, Enter, TransferOrTraining, Reveal, Exit)

    COMPONENT(MidandPostSeasonScreen, UIScreen, stateContainers, transferContainers, trainingContainers,
              selectionEntries, discardAllButton, viewSquadButton, revealedPlayer, beginButton,
              packTierUnlockContainer, packTierLabel, basicPackImage, premiumPackImage, competitionsData,
              squadSizeLabel, revealedUpgrade)

    std::vector<Ref<Object>> stateContainers; // by InternalState, without the last
    std::vector<Ref<Object>> transferContainers, trainingContainers;
    std::vector<Ref<UIMidAndPostSeasonSelectionEntry>> selectionEntries;
    Ref<Button> discardAllButton, viewSquadButton; // shown when new footballers are offered
    Ref<Label> squadSizeLabel;
    std::vector<Ref<UICompetitionsData>> competitionsData; // the user's league
    // Shown after a promotion into a league with better packs
    Ref<Object> packTierUnlockContainer;
    Ref<Label> packTierLabel;
    Ref<Image> basicPackImage, premiumPackImage;
    Required<UIPlayerData> revealedPlayer;
    Ref<UIFootballerUpgradeWidget> revealedUpgrade; // what the training has brought him
    Ref<Button> beginButton;

    void OnStart() override;
    void OnEnter() override;
    void Leave(); // called once the user has seen the picked footballer

private:
    void SetState(InternalState inState);
    static bool ShouldShowPackTierUnlock();
    void ShowPackTier();
    void OfferTransfer(int32_t inFootballerID, int32_t inSeed);
    void ShowSquadSize();
    void OnPlayersSelected(const PlayFabInterfaces::SetupMidSeasonFootballersResult& inResult);
    void Show(size_t inEntry, const SquadManager::FootballerPtr& inFootballer, int32_t inCardAmount,
              std::function<void()> inPick);
    void PickTransfer(int32_t inFootballerID, int32_t inSeed);
    void PickTraining(int32_t inFootballerID, int32_t inCardAmount);
    void OnPickApplied(const SquadManager::FootballerPtr& inFootballer);

    bool mIsTransferPick = true;
};
