/*
 * Looks at the user interface and the tutorial to tell what a first-time player would touch next,
 * and in which situation the game is. The touches come from two ordered lists of buttons, of which
 * the first that can be touched right now wins. Nothing here sends input or keeps state: the
 * caller asks again after each touch, and so is led from button to button.
 */
#include "tools/drive/Newcomer.h"

#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "data/Localisation.h"
#include "net/online/NetworkManager.h"
#include "platform/ui/Control.h"
#include "tools/drive/Elements.h"
#include "tools/drive/Player.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

namespace {

// Gives a place only if a touch there would reach the control: it must exist, be visible and
// usable, and have nothing lying over it. Otherwise the search goes on with the next button of the
// list.
std::optional<glm::vec2> FindPlace(const Command::Word& inPath) {
    std::string why;
    const Object* object = Elements::Find(inPath.text, inPath.isQuoted, why);
    const auto* control = object ? object->Find<Control>() : nullptr;
    if (!control || !Elements::IsVisible(*object) || !control->CanBeUsed() ||
        !Elements::FindCover(*object).empty())
        return std::nullopt;
    return Elements::MiddleOf(*object);
}

// Also false while the interface isn't idle, so the questions built on it answer no during a
// change of screens.
bool IsOn(UIManager::Screen inScreen) {
    const UIManager* ui = UIManager::instance.Find();
    return ui && ui->IsIdle() && ui->CurrentScreen() &&
           ui->CurrentScreen()->GetObject().Name() == NameOf(inScreen);
}

// In the order in which a newcomer notices them.
const Command::Word waysOn[] = {
    {"UIPrivacyPolicyDialogBox.continueButton", false},
    {"UIDailyLoginRewardWidget.continueButton", false},
    {"UIDailyLoginRewardWidget.collectButton", false},
    {"UISkipTutorialDialogBox.closeButtons[1]", false},
    {"UITutorialStep.buttonMask.fakeButton", false},
    {"UITutorialStep.gotItButton", false},
    {"CreateTeamScreen.continueButton", false},
    {"StadiumUpgradeScreen.reigonSelectionWidget.tutorialConfirmButton", false},
    {"StadiumUpgradeScreen.completePanel.continueButton", false},
    {"PreMatchScreen.kickOffbutton", false},
    {"PackRevealScreen.revealSequenceButtons[0]", false},
    {"PackRevealScreen.revealSequenceButtons[1]", false},
    {"PackRevealScreen.skipButton", false},
    {"MatchScreen.navigationWidget.confirmButton", false},
    {"MatchScreen.navigationWidget.backButton", false},
    {"UINavigation.bottomBar.buttonContinue", false},
};
// The last step comes first. Opening the menu brings up the skip button, and that one the dialog,
// so repeated calls walk through the list from its end to its beginning.
const Command::Word waysOutOfMatch[] = {
    {"UIConfirmDialogBox.confirmButton", false},
    {"MatchScreen.menuWidget.skipToEndButton", false},
    {"MatchScreen.menuWidget.openButton", false},
};

std::optional<glm::vec2> FindFirst(std::span<const Command::Word> inWays) {
    for (const Command::Word& way : inWays)
        if (auto place = FindPlace(way)) return place;
    return std::nullopt;
}

}

std::optional<glm::vec2> Newcomer::FindNextTouch() { return FindFirst(waysOn); }

std::optional<glm::vec2> Newcomer::FindWayHome() {
    // The question whether to leave the game uses the same dialog as skipping a match. Without the
    // last condition, the first entry of waysOutOfMatch would confirm leaving the game.
    bool canSkip = IsOn(UIManager::Screen::MatchScreen) &&
                   !App::instance->networkManager->IsPlayingOnlineMatch() && !IsAskedToQuit();
    auto place = canSkip ? FindFirst(waysOutOfMatch) : std::nullopt;
    return place ? place : FindNextTouch();
}

int32_t Newcomer::StepThatShows() {
    return Game::IsActive() ? Game::instance->tutorialManager->GetCurrentStepID() : 0;
}

bool Newcomer::IsWatchingMatch() {
    return IsOn(UIManager::Screen::MatchScreen) && StepThatShows() == 0 &&
           Game::instance->gameStateManager->GetState() == GameStateKind::MatchSimulationState;
}

bool Newcomer::IsAtPrizeShot() { return IsOn(UIManager::Screen::PrizeShotScreen); }

bool Newcomer::IsElsewhere() {
    const UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->IsIdle() || !Game::IsActive()) return false;
    // In the frontend any screen but the home screen counts. In other states, such as a match,
    // only an open dialog does.
    return ui->dialogBoxManager->IsShowingAnyDialog(false) ||
           (Game::instance->gameStateManager->GetState() == GameStateKind::FrontendState &&
            !IsOn(UIManager::Screen::HomeScreen));
}

bool Newcomer::IsAskedToQuit() {
    constexpr int32_t titleText = 10001851;
    std::string why;
    // The dialog is shared by several questions, so its title tells them apart. It is compared
    // with the text in the current language.
    const Object* title = Elements::Find("UIConfirmDialogBox.titleText", false, why);
    return title && Elements::TextOf(*title) == Localisation::Localise(titleText);
}

bool Newcomer::IsDone() {
    return Game::IsActive() && Game::instance->tutorialManager->IsMainTutorialFinished();
}
