/*
 * Runs the Facebook sign-in behind a loading dialog, and holds a closing callback for the box that
 * offers it. The sign-in is static and touches no member, so it also works without the box being
 * open.
 */
#include "ui/competitions/leaderboards/UIFacebookLoginDialogBox.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/FeatureToggleDesignData.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFacebookLoginDialogBox)

void UIFacebookLoginDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(loginButton, [this] {
        LoginWithFacebook([self = Ref(*this)] {
            // The box may be gone by the time the link succeeds, so the reference is tested first.
            if (self) self->Hide();
        });
    });
}

void UIFacebookLoginDialogBox::Show(std::function<void()> inOnClosed) {
    using PlayFabInterfaces::FeatureToggleDesignData;
    // With the feature off, the callback runs before Show returns and isn't stored.
    if (!FeatureToggleDesignData::Instance().IsFeatureActive(
            FeatureToggleDesignData::Features::EnableFacebookLogin))
        return inOnClosed();
    mOnClosed = std::move(inOnClosed);
    UIDialogBox::Show();
}

void UIFacebookLoginDialogBox::Hide() {
    UIDialogBox::Hide();
    // Taken out before it runs, so a second Hide can't call it again, and a Show from inside it
    // can store a new one.
    if (auto onClosed = std::exchange(mOnClosed, nullptr)) onClosed();
}

void UIFacebookLoginDialogBox::LoginWithFacebook(std::function<void()> inOnLinked) {
    UILoadingDialogBox::ShowDialog();
    auto hide = [] { UILoadingDialogBox::HideDialog(); };
    App::instance->playfabAccountManager->AttemptLinkOrOfferLogin(
        PlayfabAccountManager::AccountType::Facebook,
        {.onLinkSuccess =
             [=, onLinked = std::move(inOnLinked)] {
                 hide();
                 onLinked();
             },
         .onLoginAccepted = [] { PlayfabAccountManager::ReloadIntoAccount(); },
         .onLoginDenied = hide,
         .onLoginError = hide,
         .onCancel = hide});
}
