/*
 * Celebrates an upgrade and then leads back to the squad screen. Setup fills in the old figures,
 * SetupUpgradeFootballer keeps the upgraded footballer, and Show restarts the animation, which
 * calls the registered methods at its own moments to reveal the new figures. The continue button
 * first skips to the end and then starts ClosePanel, which fades the panel and calls Hide. Hide
 * takes mUpgradedFootballer away, and the bar, the stats and the pro containers do nothing without
 * it.
 */
#include "ui/club/UIStartingElevenUpgradePopup.h"

#include "Code/Criteria/StringVariableParser.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerUpgradeDatabase.h"
#include "competitions/TweetManager.h"
#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"
#include "ui/club/SquadScreen.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIStartingElevenUpgradePopup)
COMPONENT_METHOD(UIStartingElevenUpgradePopup, StartAnimateUpgradeBar)
COMPONENT_METHOD(UIStartingElevenUpgradePopup, TriggerParticles)
COMPONENT_METHOD(UIStartingElevenUpgradePopup, TriggerStatsUpdate)
COMPONENT_METHOD(UIStartingElevenUpgradePopup, EnableSquadCanvas)
COMPONENT_METHOD(UIStartingElevenUpgradePopup, EnableProContainers)

using namespace GameUtility;

namespace {

constexpr float closingSeconds = 0.45f; // a second tap still hits it, not the cards below

std::string GetOverall(const Footballer& inFootballer) {
    return std::to_string(inFootballer.GetOverallForUI(OverallType::Database));
}

}

void UIStartingElevenUpgradePopup::Created() {
    continueButton->onClick.ListenAlways([this] { OnContinueButton(); });
}

void UIStartingElevenUpgradePopup::Setup(const FootballerPtr& inFootballer) {
    const auto& userData = inFootballer->GetUserData();
    // Needs the level from before the upgrade, because the gain belongs to the step that starts
    // there. Without user data that is level 0, and without an entry the label says +0.
    const auto* step = Databases::Get().footballerUpgradeDatabase->GetFootballerUpgradeDatabaseEntry(
        inFootballer->GetData().rarity, userData ? userData->uLvl : 0);
    SetTextOptional(oldOVR, GetOverall(*inFootballer));
    SetTextOptional(gainOVRLabels, "+" + std::to_string(step ? step->gainOVR : 0));
    footballerData->Setup(inFootballer);
    if (upgradeWidget) upgradeWidget->Setup(inFootballer, false);
    // The last celebration may have left them on.
    SetActive(proContainers, false);
}

void UIStartingElevenUpgradePopup::SetupUpgradeFootballer(const FootballerPtr& inFootballer) {
    // Only the new overall is written now. The card and the upgrade bar show the old state until
    // TriggerStatsUpdate.
    mUpgradedFootballer = inFootballer;
    SetTextOptional(newOVR, GetOverall(*inFootballer));
}

void UIStartingElevenUpgradePopup::Show() {
    // ClosePanel leaves the panel at opacity 0, the animator off and the closing flag set, so all
    // three are put back.
    panelCanvasGroup->SetOpacity(1);
    animator->SetEnabled(true);
    mClosingPanel = false;
    UISquadScreenPopup::Show();
    animator->Reset(); // back to its start, as closing only stops it
}

void UIStartingElevenUpgradePopup::OnContinueButton() {
    if (animator->IsIn("Idle")) return;
    // Time is a share of the animation: a tap at 0.4 skips to the end, one at 1 or later closes.
    if (animator->Time() < 1) {
        animator->PlayAgain(1);
        // Must come before EnableProContainers, or it would cut off the sound that this starts.
        AudioManager::Get().StopAll();
        EnableProContainers();
        TriggerStatsUpdate();
    } else if (!std::exchange(mClosingPanel, true)) {
        // The flag is already set by the test above, so more taps during the fade don't start a
        // second routine.
        StartRoutine(ClosePanel());
    }
}

Routine UIStartingElevenUpgradePopup::ClosePanel() {
    animator->SetEnabled(false);
    EnableSquadCanvas();
    OnUpgradeAnimatonEnd();
    co_await NextFrame();
    for (float seconds = 0; seconds < closingSeconds;) {
        seconds += Clock::FrameSeconds();
        // After 0.09 seconds the opacity is 0.8. A long frame can go past the end, where the
        // result would be negative without the lower limit.
        panelCanvasGroup->SetOpacity(std::max(0.0f, 1 - seconds / closingSeconds));
        if (seconds < closingSeconds) co_await NextFrame();
    }
    Hide();
}

void UIStartingElevenUpgradePopup::Hide() {
    UISquadScreenPopup::Hide();
    // Only once: this is also called while it is hidden.
    if (FootballerPtr upgraded = std::exchange(mUpgradedFootballer, nullptr)) {
        EnableSquadCanvas(); // in case the back key closes it before the animation does this
        StringVariableParser::subject = upgraded.get();
        // The callback captures nothing, so it doesn't depend on this pop-up. It refreshes the
        // squad screen if that is current, and changes to it otherwise.
        TweetManager::ShowTweet(SourceEnum::Source::PlayerUpgraded, [] {
            UIManager& ui = *UIManager::instance;
            if (ui.CurrentScreen() == ui.GetScreen<SquadScreen>())
                ui.RefreshCurrentScreen(true);
            else
                ui.ChangeScreen<SquadScreen>(true);
        });
    }
    // Runs at every Hide during a game, even if no upgrade was shown.
    if (Game::IsActive()) Game::instance->tutorialManager->TryShowTutorial();
}

void UIStartingElevenUpgradePopup::StartAnimateUpgradeBar(const std::string& inText) {
    if (!upgradeWidget || !mUpgradedFootballer) return;
    // "1;0.5" is read as 1 and 0.5. Without a semicolon the whole text is the first number and the
    // second is 0; a part that can't be read also gives 0.
    size_t middle = inText.find(';');
    auto read = [](std::string_view text) { return Numbers::ParseFloat(text).value_or(0); };
    upgradeWidget->AnimateUpgradeBar(
        mUpgradedFootballer->GetUserData()->dupls, nullptr, read(std::string_view(inText).substr(0, middle)),
        middle == inText.npos ? 0 : read(std::string_view(inText).substr(middle + 1)));
}

void UIStartingElevenUpgradePopup::TriggerParticles() {
    UINavigation* navigation = UIManager::instance->navigation.Find();
    if (navigation && navigation->particleWidget)
        navigation->particleWidget->TriggerParticlesGained(upgradeParticleInformation);
}

// Runs from the animation and again when the user skips; the second time only fills in the same
// values.
void UIStartingElevenUpgradePopup::TriggerStatsUpdate() {
    if (!mUpgradedFootballer) return;
    footballerData->Setup(mUpgradedFootballer);
    if (upgradeWidget) upgradeWidget->Setup(mUpgradedFootballer, false);
}

void UIStartingElevenUpgradePopup::EnableSquadCanvas() {
    if (SquadScreen* screen = UIManager::instance->GetScreen<SquadScreen>()) screen->SetSquadCanvas(true);
}

void UIStartingElevenUpgradePopup::EnableProContainers() {
    if (!mUpgradedFootballer || !mUpgradedFootballer->IsProFootballer()) return;
    SetActive(proContainers, true);
    AudioManager::Get().Play(AudioManager::Sound::ProPlayerUpgrade);
}
