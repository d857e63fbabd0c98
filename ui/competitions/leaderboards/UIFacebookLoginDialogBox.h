#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

// Asks the user to sign in with Facebook, which brings his friends from there. Whoever opens it hears when it
// is closed, whatever came of it.
class UIFacebookLoginDialogBox : public UIDialogBox {
public:
    COMPONENT(UIFacebookLoginDialogBox, UIDialogBox, loginButton)
    Ref<Button> loginButton;

    void OnStart() override;
    // At once where the game has no such sign-in.
    void Show(std::function<void()> inOnClosed);
    void Hide() override;

    // The sign-in itself. The action follows once the career is linked; into another career the game is
    // loaded anew.
    static void LoginWithFacebook(std::function<void()> inOnLinked);

private:
    std::function<void()> mOnClosed;
};
