/*
 * Builds a developers' menu with one entry per console command, toggles that lead to screens, and
 * a separate label for the frame time. Entries are bound to commands by index on each Refresh, so
 * a command is looked up again whenever its button is clicked. Show remembers the screen beneath,
 * and Step compares it with the current one to decide when to hide. FPSDisplay doesn't depend on
 * the menu: its static flag and instance let Toggle work before its object has been loaded.
 */
#include "ui/shell/debug/UIMenuDialogBox.h"

#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMenuButtonEntry)
RECORD_TYPE(UIMenuDialogBox::ToggleData)
COMPONENT_TYPE(UIMenuDialogBox)
COMPONENT_TYPE(FPSDisplay)

namespace {

// "FrontendState" stands for any running career.
bool IsOffered(const ConsoleCommands::CommandData& inCommand) {
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    // The test of Game::IsActive() comes before Game::instance is read. Without a running game, a
    // command that names a state is therefore not offered.
    bool fitsState =
        inCommand.gameState.empty() ||
        (Game::IsActive() && (inCommand.gameState == "FrontendState" ||
                              inCommand.gameState == NameOf(Game::instance->gameStateManager->GetState())));
    return fitsState &&
           (inCommand.gameScreen.empty() || (screen && screen->DynamicType().name == inCommand.gameScreen));
}

}

void UIMenuButtonEntry::Setup(size_t inCommand) {
    const ConsoleCommands::CommandData& command = ConsoleCommands::commands.at(inCommand);
    GetObject().SetActive(IsOffered(command));
    headingLabel->GetObject().SetActive(command.isHeading);
    button->GetObject().SetActive(!command.isHeading);
    headingLabel->SetText(command.buttonName);
    buttonLabel->SetText(command.buttonName);
    // The list hands out the same entries again, so without this a click would also run the
    // command bound before.
    button->onClick.Clear();
    button->onClick.ListenAlways([self = Ref(*this), inCommand] {
        // A copy, because the command may add others, or close this menu.
        auto call = ConsoleCommands::commands.at(inCommand).call;
        if (call) call();
        if (self) self->buttonLabel->SetText(ConsoleCommands::commands.at(inCommand).buttonName);
    });
}

void UIMenuDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(quitToMainButton, [] { App::instance->QuitToMainMenu(); });
    for (const ToggleData& each : toggles)
        each.toggle->onChange.ListenAlways([this, screen = each.screen](bool isOn) {
            if (isOn && !mIgnoreToggleChange) UIManager::instance->ChangeScreen(screen, true);
        });
}

void UIMenuDialogBox::Show() {
    Refresh();
    mScreen = UIManager::instance->CurrentScreen();
    UIDialogBox::Show();
}

// Closes the menu when a command has opened another screen.
void UIMenuDialogBox::Step() {
    if (UIManager::instance->CurrentScreen() != mScreen.Find()) Hide();
}

void UIMenuDialogBox::Refresh() {
    debugButtonsList->HideAllEntries();
    for (size_t i = 0; i < ConsoleCommands::commands.size(); i++)
        debugButtonsList->GetOrCreateNextItem<UIMenuButtonEntry>()->Setup(i);
    GameUtility::SetActive(teamData, Game::IsActive());
    if (teamData && Game::IsActive()) teamData->Setup(BaseGameManager::GetTeam());
    GameUtility::SetTextOptional(versionLabel, PlayfabUtilities::GetVersion());
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    // SetValue can fire onChange. The flag keeps the listener from OnStart from taking that for a
    // user's choice and changing the screen.
    mIgnoreToggleChange = true;
    for (const ToggleData& each : toggles)
        each.toggle->SetValue(screen && screen->GetObject().Name() == NameOf(each.screen));
    mIgnoreToggleChange = false;
}

int32_t UIMenuDialogBox::GetTargetDilemmaID() const {
    constexpr int32_t lastStep = 233;
    return dilemmaIDInput ? Numbers::ParseInt(dilemmaIDInput->Text()).value_or(lastStep) : lastStep;
}

void FPSDisplay::Toggle() {
    sIsShown = !sIsShown;
    // Loading should run Created, which sets sInstance; hence the second test below.
    if (!sInstance) World::Get().LoadNow("FPSDisplay");
    if (sInstance) sInstance->GetObject().SetActive(sIsShown);
}

void FPSDisplay::Step() {
    // Moves a tenth of the way to the newest frame: from 20 ms, a frame of 30 ms gives 21 ms. The
    // lower bound in the next statement prevents a division by zero.
    mSeconds += (Clock::UnscaledFrameSeconds() - mSeconds) * 0.1f;
    label->SetText(fmt::format("{:.1f} ms ({:.0f} fps)", mSeconds * 1000, 1 / std::max(mSeconds, 0.0001f)));
}
