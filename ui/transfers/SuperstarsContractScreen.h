#pragma once

#include "ui/framework/UIScreen.h"

#include <functional>

class Label;
class UISuperstarContractList;

// Shown before a match: lets the user renew superstars' contracts that are running out. Superstars with no
// match left leave when the match begins.
class SuperstarsContractScreen : public UIScreen {
public:
    COMPONENT(SuperstarsContractScreen, UIScreen, contractExtensionLabel, contracts)
    Ref<Label> contractExtensionLabel;
    Required<UISuperstarContractList> contracts;

    using Action = std::function<void()>;
    // Call it after the screen has been entered. The continue button runs `inOnClose`.
    void Setup(bool inIsPreMatch, Action inOnClose);
    // Goes on at once if nobody's contract runs out.
    static void BeforeMatch(Action inGoOn);

    void OnEnter() override;
    UIManager::NavigationResult OnContinueButton() override;

private:
    void OnScreenChanged(const UIScreen* inScreen);
    void Leave(const Action& inOnLeft);

    bool mIsPreMatch = false;
    Action mOnClose;
    Subscription mOnScreenChanged;
};
