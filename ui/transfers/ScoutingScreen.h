#pragma once
// Sends a scout to look for footballers of one position, and signs those he has found. Everything that is
// shown is in the club's ScoutingUserData, which only the backend changes.

#include "club/FootballerTypes.h"
#include "ui/framework/UIScreen.h"

#include <functional>

class Button;
class Image;
class Label;
class ToggleGroup;
class UIFinancesButton;
class UIRushTimerButton;
class UIScoutingScreenFootballerWidget;
class UIScoutingScreenPositionWidget;
struct ScoutedFootballer;
struct ScoutingJob;
struct ScoutingUserData;
enum class ScoutingState : int32_t;

class ScoutingScreen : public UIScreen {
public:
    COMPONENT(ScoutingScreen, UIScreen, stateContainers, scoutingPositionContainer,
              noScoutingPositionContainer, scoutingPositions, scoutingPositionShorthands,
              scoutingPositionBackings, scoutingTimeRequired, scoutingPositionButtons, toggleGroup,
              viewSquadButton, startScoutingButton, rushScoutingTimerButton, scoutedFootballers,
              rerollContainers, rerollButton, claimRefundContainer, claimRefundButton, claimRefundAmount,
              restartButton, purchaseTimer)

    std::vector<Ref<Object>> stateContainers; // by ScoutingState
    // The position for which the scout looks
    std::vector<Ref<Object>> scoutingPositionContainer, noScoutingPositionContainer;
    std::vector<Ref<Label>> scoutingPositions, scoutingPositionShorthands;
    std::vector<Ref<Image>> scoutingPositionBackings;

    // Before the scout leaves
    Ref<Label> scoutingTimeRequired;
    std::vector<Ref<UIScoutingScreenPositionWidget>> scoutingPositionButtons; // by position
    Required<ToggleGroup> toggleGroup;
    std::vector<Ref<Button>> viewSquadButton;
    Required<UIFinancesButton> startScoutingButton;

    // While the scout is away
    Ref<UIRushTimerButton> rushScoutingTimerButton;

    // After the scout's return
    std::vector<Ref<UIScoutingScreenFootballerWidget>> scoutedFootballers;
    std::vector<Ref<Object>> rerollContainers;
    Ref<Button> rerollButton; // once, for an advert
    Ref<Object> claimRefundContainer;
    Ref<Button> claimRefundButton;
    Ref<Label> claimRefundAmount;
    Ref<Button> restartButton;
    Ref<Label> purchaseTimer;

    // Opens the screen, but first settles what has ended meanwhile.
    static void TryEnterScreen();
    bool IsAnyPositionSelected() const { return mSelectedPosition != FootballerPosition::Count; }

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    using Action = std::function<void()>;

    static const ScoutingUserData& GetScouting();
    void SetState(ScoutingState inState);
    void ShowChoice();
    void ShowFound(const ScoutingJob& inJob);
    void Reveal();
    void UpdateScoutingPosition(FootballerPosition inPosition);
    void OnToggleScoutingPosition(FootballerPosition inPosition);
    void Refresh();

    void OnStartScoutingButton(bool inIsTutorialScout);
    void OnRush(bool inWatchAd);
    void OnRushComplete(bool inWatchedAd);
    void OnPurchaseScoutedFootballer(int32_t inFootballerID, Action inCallback);
    void RequestPlayer(const ScoutedFootballer& inFootballer, Action inCallback);
    void OnRerollButton();
    void OnRestartButton(bool inClaimRefund);
    void OnDiscardButton();

    ScoutingState mCurrentState{}; // can run ahead of the record
    FootballerPosition mSelectedPosition = FootballerPosition::Count;
};
