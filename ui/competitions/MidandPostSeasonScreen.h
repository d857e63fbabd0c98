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
    Ref<UIFootballerUpgradeWidget> upgradeWidget; // of who gets cards
    Ref<Label> amountOfCards;

    using OnPicked = std::function<void()>;
    void Setup(const SquadManager::FootballerPtr& inFootballer, int32_t inCardAmount, OnPicked inOnPicked);

protected:
    void Created() override;

private:
    OnPicked mOnPicked;
    SquadManager::FootballerPtr mFootballer;
};

// What half a season and its end bring: a footballer who gets cards, or a new one, for nothing. First it says
// what it is about, then the player picks, then he sees whom he has picked.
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
    Ref<Button> discardAllButton, viewSquadButton; // of the transfers
    Ref<Label> squadSizeLabel;
    std::vector<Ref<UICompetitionsData>> competitionsData; // the user's league
    // After the way up into a league where the packs are better.
    Ref<Object> packTierUnlockContainer;
    Ref<Label> packTierLabel;
    Ref<Image> basicPackImage, premiumPackImage;
    Required<UIPlayerData> revealedPlayer;
    Ref<UIFootballerUpgradeWidget> revealedUpgrade; // what the training has brought him
    Ref<Button> beginButton;

    void OnStart() override;
    void OnEnter() override;
    void Leave(); // once he has seen whom he has picked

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
