/*
 * Presses the continue button of the privacy notice and of the screen that founds a club, if the
 * UI shows them at that moment. Neither function waits, so a call that comes too early has no
 * effect and can be repeated.
 */
#include "tools/match/NewCareer.h"

#include "app/NewGameState.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "platform/scene/Object.h"
#include "ui/dialogs/UIPrivacyPolicyDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

void NewCareer::AcceptNotice() {
    const UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->dialogBoxManager) return;
    for (auto& dialog : ui->dialogBoxManager->Dialogs())
        if (auto* notice = dynamic_cast<UIPrivacyPolicyDialogBox*>(dialog.Find());
            notice && notice->IsShown())
            return notice->OnContinueButton();
}

void NewCareer::SkipFounding() {
    AcceptNotice();
    const UIManager* ui = UIManager::instance.Find();
    // While the UI is busy no screen counts as shown.
    const UIScreen* screen = ui && ui->IsIdle() ? ui->CurrentScreen() : nullptr;
    if (!screen || screen->GetObject().Name() != NameOf(UIManager::Screen::CreateTeamScreen)) return;
    NewGameState::tutorialOn = false;
    Game::instance->gameStateManager->OnContinueButton();
}
