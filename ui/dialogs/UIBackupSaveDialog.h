#pragma once

#include "backend/PlayfabAccountManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

// Offers to link the career to an account of another service, by which it can be found again on any device.
class UIBackupSaveDialog : public UIDialogBox {
public:
    using AccountType = PlayfabAccountManager::AccountType;
    using Action = std::function<void()>;

    COMPONENT(UIBackupSaveDialog, UIDialogBox, FacebookButton, AppleButton, GoogleButton, FacebookLinked,
              AppleLinked, GoogleLinked)
    Ref<Button> FacebookButton, AppleButton, GoogleButton;
    Ref<Object> FacebookLinked, AppleLinked, GoogleLinked;

    // Where there is nothing to link with, the action follows at once; else when the dialog closes.
    static void Offer(Action inOnComplete);
    static bool CanLink();   // to another one than is linked already
    static bool HasGoogle(); // this device
    // The other account has a career of its own, and this one isn't left for it without a question.
    static void OfferLogin(const Action& inOnConfirm, const Action& inOnCancel);

    void OnStart() override;
    void Setup(Action inOnComplete);
    void Hide() override;

private:
    void AttemptLink(AccountType inType);
    static void OnLinkSuccess();

    Action onComplete;
};
