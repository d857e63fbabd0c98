/*
 * Decides whether the Facebook offer and its reward are shown, and starts the sign-in on a click.
 * The state is read anew each time the widget is enabled, and a successful link reloads the whole
 * game instead of refreshing the widget.
 */
#include "ui/competitions/leaderboards/UIFacebookWidget.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "platform/kits/SocialSignIn.h"
#include "ui/competitions/leaderboards/UIFacebookLoginDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFacebookWidget)

using namespace PlayFabInterfaces;

void UIFacebookWidget::Created() {
    // Neither lambda captures the widget, so a sign-in may outlast it.
    loginButton->onClick.ListenAlways(
        [] { UIFacebookLoginDialogBox::LoginWithFacebook([] { App::instance->ReloadGame(); }); });
}

void UIFacebookWidget::Setup() {
    const SocialSignIn& signIn = SocialSignIn::Get();
    bool isOffered = FeatureToggleDesignData::Instance().IsFeatureActive(
                         FeatureToggleDesignData::Features::EnableFacebookLogin) &&
                     signIn.IsAvailable();
    loginContainer->SetActive(isOffered && !signIn.IsFacebookLoggedIn());
    // Given once, even to a user who has logged out and signs in again
    bool isGiven = Game::IsActive() && BaseGameManager::GetTeam().data->playerUserData->facebookBonusGained;
    // Without a running game there is no team to ask, so the bonus counts as not given and the
    // label shows.
    GameUtility::SetActive(loginRewardLabel, !isGiven);
    GameUtility::SetTextOptional(
        loginRewardLabel, GameUtility::GetAutoScaledCurrencyString(
                              static_cast<float>(FreeRewardDesignData::Instance().facebookInfluenceReward),
                              GameUtility::CurrencyMode::Full, Currency::Influence));
}
