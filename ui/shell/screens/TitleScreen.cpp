#include "ui/shell/screens/TitleScreen.h"

#include "app/App.h"
#include "app/UISetters.h"
#include "app/UserDataManager.h"
#include "backend/ClientVersionManager.h"
#include "platform/base/Preferences.h"

COMPONENT_TYPE(TitleScreen)

namespace {

constexpr const char* loggedOut = "LoggedOut";

}

void TitleScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(startGame, [this] { OnStartGame(); });
    GameUtility::AddOnClickListener(continueGame, [] {
        Preferences::Delete(loggedOut);
        App::instance->ReloadGame();
    });
}

void TitleScreen::OnEnter() {
    UIScreen::OnEnter();
    GameUtility::SetActive(newGameChallenge, false);
    bool hasCareer = App::instance->userDataManager->GetSaveData() &&
                     !App::instance->clientVersionManager->RequiresNewGame();
    SetMode(Preferences::Exists(loggedOut) || hasCareer ? Mode::LoggedOut : Mode::StartGame);
}

void TitleScreen::SetMode(Mode inMode) {
    GameUtility::SetActive(modeContainers, true, Number(inMode));
    loadingContainer->SetActive(inMode == Mode::None);
}

void TitleScreen::OnStartGame() {
    App::instance->StartFreshGame();
    GameUtility::SetActive(newGameChallenge, true);
    SetMode(Mode::None);
}
