#pragma once
// The superstars who would come to the club. New names are revealed one by one first.

#include "club/SquadManager.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class UIPackRevealScreenFootballerCard;
class UIPlayerData;
class UIPlayerMarketScreenFootballerWidget;
class UITeamData;

class PlayerMarketScreen : public UIScreen {
public:
    CLASS_ENUM(State, PlayerReveal, TransferList, SignPlayer)

    COMPONENT(PlayerMarketScreen, UIScreen, stateContainers, nextRefresh, topList, playerList,
              revealFootballer, revealPlayerContinueButton, revealPlayerSkipButton, teamData,
              signedPlayerData, signedPlayerContinueButton, transferListEmptyContainers, viewSquadButton,
              starTokenLabel, goToStoreButton, infoButton, contractLengthLabel, helpTextLabel,
              signedContractLabel, tokensLeftLabel)
    std::vector<Ref<Object>> stateContainers; // by State

    Ref<Label> nextRefresh;
    Required<GridList> topList, playerList; // the first two, and the others
    std::vector<Ref<Object>> transferListEmptyContainers;
    std::vector<Ref<Button>> viewSquadButton;
    Ref<Label> starTokenLabel;
    Ref<Button> goToStoreButton;
    Ref<Button> infoButton;
    Ref<Label> contractLengthLabel, helpTextLabel; // for how long they sign, and renew

    Required<UIPackRevealScreenFootballerCard> revealFootballer;
    Ref<Button> revealPlayerContinueButton, revealPlayerSkipButton;

    Ref<UITeamData> teamData; // the club that he joins
    Required<UIPlayerData> signedPlayerData;
    Ref<Button> signedPlayerContinueButton;
    Ref<Label> signedContractLabel, tokensLeftLabel;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    void OnUpdate() override;

private:
    using FootballerPtr = SquadManager::FootballerPtr;

    void SetState(State inState);
    void SetupPlayerReveal();
    void ShowTransferList();
    void ShowSignedPlayer();
    void ShowNextRefresh();
    void OnRevealPlayerContinueButton();
    void OnRevealPlayerSkipButton();
    void OnClickSuperstar(const UIPlayerMarketScreenFootballerWidget& inWidget);
    void SignSuperstar(const FootballerPtr& inFootballer, int32_t inSeed);

    State mState = State::TransferList;
    int32_t mSignFootballerID = -1;
    bool mRefreshingTransferList = false;
    int32_t scBeforePurchase = -1; // money before the last signing
    int32_t hcBeforePurchase = -1; // influence before the last signing
};
