#include "ui/competitions/leaderboards/UIFacebookWidget.h"

#include "app/App.h"
#include "app/NumberFormat.h"
#include "app/UISetters.h"
#include "backend/PlayfabAccountManager.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/dialogs/UILoadingDialogBox.h"

COMPONENT_TYPE(UIFacebookWidget)

using namespace PlayFabInterfaces;

void UIFacebookWidget::Created() {
    loginButton->onClick.ListenAlways([this] { OnButtonClick(); });
}

void UIFacebookWidget::Setup() {
    const SocialSignIn& signIn = SocialSignIn::Get();
    bool isOffered =
        FeatureToggleDesignData::Instance().IsFeatureActive(FeatureToggleDesignData::Features::EnableFacebookLogin) &&
        signIn.IsAvailable();
    loginContainer->SetActive(isOffered && !signIn.IsFacebookLoggedIn());
    GameUtility::SetTextOptional(loginRewardLabel,
                                 GameUtility::GetAutoScaledCurrencyString(
                                     static_cast<float>(FreeRewardDesignData::Instance().facebookInfluenceReward),
                                     GameUtility::CurrencyMode::Full, Currency::Influence));
}

void UIFacebookWidget::OnButtonClick() {
    UILoadingDialogBox::ShowDialog();
    auto stay = [] { UILoadingDialogBox::HideDialog(); };
    App::instance->playfabAccountManager->AttemptLinkOrOfferLogin(
        PlayfabAccountManager::AccountType::Facebook,
        {.onLinkSuccess = [] { App::instance->ReloadGame(); },
         .onLoginAccepted = [] { PlayfabAccountManager::ReloadIntoAccount(); },
         .onLoginDenied = stay,
         .onLoginError = stay,
         .onCancel = stay});
}
