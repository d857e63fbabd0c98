#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

// Asks the user to sign in with Facebook, which adds their friends from there.
class UIFacebookLoginDialogBox : public UIDialogBox {
public:
    COMPONENT(UIFacebookLoginDialogBox, UIDialogBox, loginButton)
    Ref<Button> loginButton;

    void OnStart() override;
    // `inOnClosed` is called when the dialog closes, whether the user signed in or not; at once if this
    // sign-in is switched off.
    void Show(std::function<void()> inOnClosed);
    void Hide() override;

    // The sign-in itself. `inOnLinked` is called once the career is linked. If the account already has
    // another career, and the user chooses that, the game restarts with it.
    static void LoginWithFacebook(std::function<void()> inOnLinked);

private:
    std::function<void()> mOnClosed;
};
