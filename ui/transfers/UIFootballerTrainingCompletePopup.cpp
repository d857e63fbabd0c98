/*
 * Shows a footballer as he was before his training reward, then fills his upgrade bar to the new
 * number of cards. Setup must run before the reward is granted, SetupUpgradeFootballer after it,
 * and Show last. Hiding the popup leads through a tweet back to the training screen.
 */
#include "ui/transfers/UIFootballerTrainingCompletePopup.h"

#include "Code/Criteria/StringVariableParser.h"
#include "competitions/TweetManager.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Methods.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/TrainingScreen.h"

COMPONENT_TYPE(UIFootballerTrainingCompletePopup)
COMPONENT_METHOD(UIFootballerTrainingCompletePopup, StartAnimateUpgradeBar)

void UIFootballerTrainingCompletePopup::Created() {
    continueButton->onClick.ListenAlways([this] { Hide(); });
}

void UIFootballerTrainingCompletePopup::Setup(const FootballerPtr& inFootballer) {
    footballerData->Setup(inFootballer);
    upgradeWidget->Setup(inFootballer, false);
}

void UIFootballerTrainingCompletePopup::SetupUpgradeFootballer(const FootballerPtr& inFootballer,
                                                               int32_t inTrainingReward) {
    mUpgradedFootballer = inFootballer;
    GameUtility::SetTextOptional(cardCount, "×" + std::to_string(inTrainingReward));
}

void UIFootballerTrainingCompletePopup::StartAnimateUpgradeBar(const std::string& inText) {
    // "1.5;0.5" splits at index 3 into 1.5 and 0.5. Without a semicolon the whole text is the
    // first number and the second is 0; an unreadable number also becomes 0.
    size_t middle = inText.find(';');
    auto read = [](std::string_view text) { return Numbers::ParseFloat(text).value_or(0); };
    upgradeWidget->AnimateUpgradeBar(
        mUpgradedFootballer->GetUserData()->dupls,
        [this] {
            // Only now do the views take the footballer's new record; until then they show the one
            // from before the reward.
            footballerData->Setup(mUpgradedFootballer);
            upgradeWidget->Setup(mUpgradedFootballer, false);
        },
        read(std::string_view(inText).substr(0, middle)),
        middle == inText.npos ? 0 : read(std::string_view(inText).substr(middle + 1)));
}

void UIFootballerTrainingCompletePopup::Show() { GetObject().SetActive(true); }

void UIFootballerTrainingCompletePopup::Hide() {
    GetObject().SetActive(false);
    // The tweet's text needs its subject set first. This is a bare pointer, so the popup keeps the
    // footballer after hiding.
    StringVariableParser::subject = mUpgradedFootballer.get();
    TweetManager::ShowTweet(SourceEnum::Source::PlayerTrained, [] {
        UIManager& ui = *UIManager::instance;
        // The callback captures nothing of the popup, and returns to the training screen if
        // another one is open by then.
        if (ui.CurrentScreen() == ui.GetScreen<TrainingScreen>())
            ui.RefreshCurrentScreen(true);
        else
            ui.ChangeScreen<TrainingScreen>(true);
    });
}
