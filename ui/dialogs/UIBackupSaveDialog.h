#pragma once

#include "backend/PlayfabAccountManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

// Offers to link the career to an account of another service, so that it can be restored on any device.
class UIBackupSaveDialog : public UIDialogBox {
public:
    using AccountType = PlayfabAccountManager::AccountType;
    using Action = std::function<void()>;

    COMPONENT(UIBackupSaveDialog, UIDialogBox, FacebookButton, AppleButton, GoogleButton, FacebookLinked,
              AppleLinked, GoogleLinked)
    Ref<Button> FacebookButton, AppleButton, GoogleButton;
    Ref<Object> FacebookLinked, AppleLinked, GoogleLinked;

    // The action is called when the dialog closes, or at once if there is no account to link with.
    static void Offer(Action inOnComplete);
    static bool CanLink();   // whether there is an account that isn't linked yet
    static bool HasGoogle(); // whether this device has it
    // The other account has a career of its own: asks the user whether to switch to it.
    static void OfferLogin(const Action& inOnConfirm, const Action& inOnCancel);

    void OnStart() override;
    void Setup(Action inOnComplete);
    void Hide() override;

private:
    void AttemptLink(AccountType inType);
    static void OnLinkSuccess();

    Action onComplete;
};
