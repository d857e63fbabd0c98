/*
 * Plain data with defaults: UIScreen picks a set by game state, and UINavigation::ApplyOptions
 * hands it to the bars. Left unchanged, it gives both bars, no background and no art scene.
 */
#pragma once

#include "backend/GameStateUserData.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"

ENUM(ScreenArtScene, None = -1, StadiumScene)

// A screen's settings for the bars, the background, the stadium behind it and the way back.
struct UINavigationScreenOptions {
    CLASS_ENUM(ContinueLabel, Continue, Home, PlayMatch)

    GameStateKind navigationOptionsState = GameStateKind::FrontendState; // in which these options apply
    // Applied even when the mode hides both bars.
    UIManager::BackgroundType backgroundType = UIManager::BackgroundType::None;
    // With Hidden, the bars are not given these options and keep what they were last told.
    UINavigation::Mode mode = UINavigation::Mode::ShowBoth;

    // The bottom bar
    bool showsContinueButton = false;
    bool makeContinueButtonHitAreaFullScreen = false;
    bool showSettingsButton = false;
    bool showHomeButton = true;
    bool showBackButton = true;
    bool showRefreshButton = false;
    bool showBottomBarNavigationMenu = true;
    ContinueLabel continueLabel = ContinueLabel::Home;

    // The top bar
    bool showTopBarBacking = true;
    bool showFinancesPanel = true;
    bool showInfluencePanel = true;
    bool showMatchTicketPanel = true;
    bool showBalancePanel = true;
    bool showFansPanel = true;
    bool showOptionsPanel = false;
    bool showProfilePanel = true;
    bool showToDoPanel = true;
    bool financeWidgetsInteractable = true;

    // Empties the manager's navigation stack whenever the options are applied, before the bars
    // change.
    bool clearBackNavigationOnEnter = false;
    bool addToBackStack = true;
    bool showMenuButton = true;
    bool showContinueToLabel = false;
    bool showNavigationBar = true;
    // Matters only with an art scene; with None the stadium is hidden anyway.
    bool enableArtGreyscale = false;
    // In a screen's default options, None is replaced by the artScene of the screen itself.
    ScreenArtScene artScene = ScreenArtScene::None;
    // Heard only while a game is active.
    bool playScreenTransitionSoundOnEnter = true;

    RECORD(UINavigationScreenOptions, navigationOptionsState, backgroundType, mode, showsContinueButton,
           makeContinueButtonHitAreaFullScreen, showSettingsButton, showHomeButton, showBackButton,
           showRefreshButton, showBottomBarNavigationMenu, continueLabel, showTopBarBacking,
           showFinancesPanel, showInfluencePanel, showMatchTicketPanel, showBalancePanel, showFansPanel,
           showOptionsPanel, showProfilePanel, showToDoPanel, financeWidgetsInteractable,
           clearBackNavigationOnEnter, addToBackStack, showMenuButton, showContinueToLabel, showNavigationBar,
           enableArtGreyscale, artScene, playScreenTransitionSoundOnEnter)
};
