#pragma once

#include "ui/framework/UIScreen.h"

#include <functional>

class Label;
class UISuperstarContractList;

// Before a match: the superstars whose contract runs out, to be renewed. Who has no match left goes when it
// begins.
class SuperstarsContractScreen : public UIScreen {
public:
    COMPONENT(SuperstarsContractScreen, UIScreen, contractExtensionLabel, contracts)
    Ref<Label> contractExtensionLabel;
    Required<UISuperstarContractList> contracts;

    using Action = std::function<void()>;
    // After the screen has been entered. The continue button leads on by `inOnClose`.
    void Setup(bool inIsPreMatch, Action inOnClose);
    // At once where nobody's contract runs out.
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
