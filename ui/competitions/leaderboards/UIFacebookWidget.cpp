#include "ui/competitions/leaderboards/UIFacebookWidget.h"

#include "career/App.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/competitions/leaderboards/UIFacebookLoginDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFacebookWidget)

using namespace PlayFabInterfaces;

void UIFacebookWidget::Created() {
    loginButton->onClick.ListenAlways(
        [] { UIFacebookLoginDialogBox::LoginWithFacebook([] { App::instance->ReloadGame(); }); });
}

void UIFacebookWidget::Setup() {
    const SocialSignIn& signIn = SocialSignIn::Get();
    bool isOffered = FeatureToggleDesignData::Instance().IsFeatureActive(
                         FeatureToggleDesignData::Features::EnableFacebookLogin) &&
                     signIn.IsAvailable();
    loginContainer->SetActive(isOffered && !signIn.IsFacebookLoggedIn());
    GameUtility::SetTextOptional(
        loginRewardLabel, GameUtility::GetAutoScaledCurrencyString(
                              static_cast<float>(FreeRewardDesignData::Instance().facebookInfluenceReward),
                              GameUtility::CurrencyMode::Full, Currency::Influence));
}
