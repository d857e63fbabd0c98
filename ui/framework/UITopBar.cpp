/*
 * Runs the bar that shows balances and leads to the profile, friends and tasks. OnStart binds the
 * currency widgets and buttons; ApplyOptions then shows or hides the parts for a screen, combining
 * its options with feature toggles, the state of the game and the tutorial. The functions for
 * balances pass amounts from uiServices to the widgets and do nothing while no game is active.
 * mShowToDoPanel keeps the last screen's choice, so that the task button can be updated without
 * its options.
 */
#include "ui/framework/UITopBar.h"

#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/NumberFormat.h"
#include "platform/base/DeveloperBuild.h"
#include "platform/device/Device.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Label.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigationScreenOptions.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITopBar)

using Features = PlayFabInterfaces::FeatureToggleDesignData::Features;

namespace {

constexpr const char* creditsPage = "https://gorvane.example/credits";

// A feature counts as off while there is no design data for it.
bool IsFeatureActive(Features inFeature) {
    const auto* features = PlayFabInterfaces::FeatureToggleDesignData::Find();
    return features && features->IsFeatureActive(inFeature);
}

// The dialog is found by its class name, so its header isn't needed here. If there is none,
// nothing opens.
void ShowDialog(std::string_view inClassName) {
    UIDialogBox* dialog = UIManager::instance->dialogBoxManager->GetDialog(inClassName);
    if (dialog) dialog->Show();
}

}

// Meant to run once: a second call would add the click listeners again.
void UITopBar::OnStart() {
    financesWidget->Setup(Currency::Money);
    influenceWidget->Setup(Currency::Influence);
    careerXPWidget->Setup(Currency::CareerXP);
    matchTicketsWidget->Setup(Currency::MatchTicket);
    GameUtility::SetActive(debugMenu, isDeveloperBuild);
    GameUtility::AddOnClickListener(profileButton, [this] { OpenPlayerProfile(); });
    GameUtility::AddOnClickListener(friendsButton, [this] { OnFriendsList(); });
    GameUtility::AddOnClickListener(toDoButton, [this] { OnToDoButton(); });
    GameUtility::AddOnClickListener(creditsButton, [this] { OnCreditsButton(); });
    GameUtility::AddOnClickListener(debugMenu, [this] { OnDebugMenu(); });
}

void UITopBar::ApplyOptions(const UINavigationScreenOptions& inOptions) {
    GameUtility::SetActive(financesWidget->container, inOptions.showFinancesPanel);
    GameUtility::SetActive(influenceWidget->container, inOptions.showInfluencePanel);
    // Tickets depend on three options and the feature, so a screen that hides money or influence
    // hides them as well.
    GameUtility::SetActive(matchTicketsWidget->container,
                           inOptions.showFinancesPanel && inOptions.showInfluencePanel &&
                               inOptions.showMatchTicketPanel && IsFeatureActive(Features::MatchTickets));
    GameUtility::SetActive(optionsContainer, inOptions.showOptionsPanel);
    GameUtility::SetActive(profileContainer, inOptions.showProfilePanel);
    // The results of a match, a cup or a month only allow the user to continue.
    bool isAtClub = uiServices.gameState() == GameStateKind::FrontendState &&
                    uiServices.isPastCupTutorial() && inOptions.financeWidgetsInteractable;
    GameUtility::SetActive(settingsContainer, inOptions.financeWidgetsInteractable);
    // Without a running career the feature alone decides. During one, the button also needs the
    // frontend state, the cup tutorial passed and widgets that can be used.
    GameUtility::SetActive(friendsButton, IsFeatureActive(Features::FriendsSystem) &&
                                              (!uiServices.isGameActive() || isAtClub));
    if (inOptions.showProfilePanel && uiServices.isGameActive() && playerTeamData)
        uiServices.showOwnTeam(*playerTeamData);
    // Stored before the call, because UpdateToDoContainer reads it.
    mShowToDoPanel = inOptions.showToDoPanel;
    UpdateToDoContainer();
    // Applying options clears the tutorial's arrow, so it has to be switched on after this call.
    SetArrowActive(false);

    if (financeWidgetsCanvas) financeWidgetsCanvas->SetUsable(inOptions.financeWidgetsInteractable);
    for (auto& widget : {financesWidget, influenceWidget, matchTicketsWidget})
        widget->SetInteractable(inOptions.financeWidgetsInteractable);
    if (inOptions.showFinancesPanel) UpdateFinancesLabel();
    // Goes through a copy, so an OnEnter that changes textHelpInfos can't disturb the loop.
    for (auto& entry : std::vector(textHelpInfos))
        if (entry) entry->OnEnter();
    if (optionsHelpCenterWidget) optionsHelpCenterWidget->OnEnter();
}

void UITopBar::UpdateToDoContainer() {
    // An empty gameState equals no kind, so the button is then hidden too.
    GameUtility::SetActive(toDoContainer, uiServices.isGameActive() && mShowToDoPanel &&
                                              !uiServices.isTutorialActive() &&
                                              uiServices.gameState() == GameStateKind::FrontendState &&
                                              uiServices.isAnyTaskAvailable());
}

void UITopBar::ShowOnlineFriends(int32_t inCount) {
    GameUtility::SetTextOptional(onlineFriendsLabel, std::to_string(inCount));
    // At 0 the whole parent disappears, not just the number.
    if (onlineFriendsLabel) onlineFriendsLabel->GetObject().Parent()->SetActive(inCount > 0);
}

void UITopBar::UpdateFinancesLabel() {
    if (!uiServices.isGameActive()) return;
    // Offsets of zero show money and influence as they are; the other two balances have no offset.
    UpdateFinancesLabel(0, 0);
    matchTicketsWidget->OnValueChange(uiServices.balance(Currency::MatchTicket));
    careerXPWidget->OnValueChange(uiServices.balance(Currency::CareerXP));
}

// The amounts are added for display only: with a balance of 500 and inMoney of -200 the widget
// gets 300, while the balance itself stays 500.
void UITopBar::UpdateFinancesLabel(int32_t inMoney, int32_t inInfluence) {
    if (!uiServices.isGameActive()) return;
    financesWidget->OnValueChange(uiServices.balance(Currency::Money) + inMoney);
    influenceWidget->OnValueChange(uiServices.balance(Currency::Influence) + inInfluence);
    ShowMaxCash();
}

// Without a label or design data, nothing changes.
void UITopBar::ShowMaxCash() {
    const auto* design = PlayFabInterfaces::DesignData::Find();
    if (!maxCashLabel || !design) return;
    // Only shown to users who are close to the limit.
    constexpr float near = 0.8f;
    auto cap = static_cast<float>(design->cashAmountCap);
    // With a cap of 1000 the label appears from a balance of 800. This compares the balance
    // itself, without the offset that UpdateFinancesLabel may have added to the widget.
    GameUtility::SetActive(maxCashLabel,
                           static_cast<float>(uiServices.balance(Currency::Money)) >= near * cap);
    maxCashLabel->SetText("<sprite=0> " +
                          GameUtility::GetAutoScaledCurrencyString(cap, GameUtility::CurrencyMode::Full));
}

void UITopBar::SetArrowActive(bool inValue) { GameUtility::SetActive(tutorialArrowContainer, inValue); }

void UITopBar::SetActive(bool inValue) { GetObject().SetActive(inValue); }

void UITopBar::OpenPlayerProfile() { uiServices.openPlayerProfile(); }

void UITopBar::OnFriendsList() { uiServices.openFriends(); }

void UITopBar::OnToDoButton() { ShowDialog("UIToDoListDialogBox"); }

void UITopBar::OnCreditsButton() { Device::OpenWebAddress(creditsPage); }

void UITopBar::OnDebugMenu() { ShowDialog("UIMenuDialogBox"); }
