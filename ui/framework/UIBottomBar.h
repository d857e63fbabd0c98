#pragma once
// The lower bar: the tabs of the main screens, or back, continue and refresh.

#include "ui/framework/UIManager.h"

class Button;
class Image;
class Label;
class Toggle;
struct UINavigationScreenOptions;

// The button in the bar that sells something. It checks the balance itself.
class BuyButton : public Component {
public:
    COMPONENT(BuyButton, Component)

    virtual void Setup(const std::string& inActionLabelText, int32_t inCurrencyCost, int32_t inInfluenceCost,
                       const std::string& inRealMoneyCost, std::function<void()> inOnButtonAction,
                       std::function<void()> inOnRushVideoAction, bool inButtonInteractableByDefault,
                       bool inWatchedRushAd) = 0;
    virtual void SetInteractable(bool inIsInteractable) = 0;
};

class UIBottomBar : public Component {
public:
    // The screens of a tab, of which the first is its home, and the one that was shown last.
    struct BottomBarScreens {
        std::vector<UIManager::Screen> screens;
        int32_t index = -1;
        RECORD(BottomBarScreens, screens, index)
    };

    COMPONENT(UIBottomBar, Component, menuContainer, navigationToggles, navigationScreens,
              continueButtonContainer, continueButtonFullScreenHitArea, backButtonContainer,
              refreshButtonContainer, backButtonArrowContainer, backButtonTextContainer,
              bottomBarInputBlocker, loadingContinueButton, anyBottomBarButtonEnabledContainer,
              buttonContinue, continueButtonTimerFill, continueButtonLabel, titleLabel, titleNoteLabel,
              backButton, liveGameContainers, refreshButton, buyButton)

    Ref<Object> menuContainer;                       // holds the tabs
    std::vector<Ref<Toggle>> navigationToggles;      // the tabs
    std::vector<BottomBarScreens> navigationScreens; // the screens of each tab
    Ref<Object> continueButtonContainer, continueButtonFullScreenHitArea, backButtonContainer,
        refreshButtonContainer;
    Ref<Object> backButtonArrowContainer, backButtonTextContainer; // two looks: beside continue, and alone
    Ref<Object> bottomBarInputBlocker;                             // swallows touches
    Ref<Object> loadingContinueButton;
    Ref<Object> anyBottomBarButtonEnabledContainer;
    Required<Button> buttonContinue;
    Ref<Image> continueButtonTimerFill;
    Required<Label> continueButtonLabel;
    Required<Label> titleLabel, titleNoteLabel; // beside the button, if the screen sets them
    Required<Button> backButton;
    std::vector<Ref<Object>> liveGameContainers;
    Ref<Button> refreshButton;
    Ref<BuyButton> buyButton;

    void OnStart();
    void ApplyOptions(const UINavigationScreenOptions& inOptions);

    // For screens and states of the game
    void SetContinueButtonActive(bool inValue);
    void SetTitle(const std::string& inTitle, const std::string& inNote);
    void SetContinueButtonLabel(const std::string& inValue, bool inIsLoading);
    void SetContinueButtonLiveMode(bool inValue);
    void SetContinueButtonTimerFill(float inValue01);
    void SetContinueButtonInteractable(bool inValue);
    void SetBackButtonInteractable(bool inValue);
    void SetBackButtonActive(bool inValue);
    void SetBuyButtonActive(bool inValue);
    void SetBuyButtonInteractable(bool inValue);
    bool IsSelling() const; // whether the buy button is shown
    // Shows the buy button in place of the tabs until the next screen.
    void SetupBuyButton(const std::string& inActionLabelText, int32_t inCurrencyCost, int32_t inInfluenceCost,
                        const std::string& inRealMoneyCost, std::function<void()> inOnButtonAction,
                        std::function<void()> inOnRushVideoAction, bool inButtonInteractableByDefault,
                        bool inWatchedRushAd);
    void SetActive(bool inValue);
    void ShowTab(UIManager::Screen inScreen); // highlights the tab without changing the screen
    Toggle* GetMenuOptionToggle(UIManager::Screen inScreen) const; // null if no tab has it

    // Makes the bar ignore touches for a moment, so that a second tap doesn't hit a button of the next
    // screen, or tabs that have just reappeared.
    void TriggerAntiSpamCooldown();
    void DisableBlocker();

protected:
    void Disabled() override { DisableBlocker(); } // a hidden bar stops ignoring touches
    void Destroyed() override { mScreenChanged.End(); }

private:
    void OnValueChanged(bool inValue, BottomBarScreens& ioScreens);
    void OnScreenChanged(UIScreen* inScreen);
    void OpenTab(UIManager::Screen inScreen);
    void BlockFor(float inSeconds);
    Routine Block();

    Subscription mScreenChanged;
    bool mHasTabs = false;               // by the screen's options
    bool mTriggeredChangeScreen = false; // the bar itself is changing the tab or the screen
    UIManager::Screen mOpeningTab = UIManager::noScreen;
    double mBlockedUntil = 0; // real seconds
};
