/*
 * Sets up the globals that the game runs on, with a clock stepped by hand and an embedded backend,
 * and clears the game, services and backend again at the end.
 */
#include "tools/reports/UnseenGame.h"

#include "backend/PlayfabFunctionUtilities.h"
#include "data/DebugUtility.h"
#include "data/TitleData.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "server/EmbeddedBackend.h"

#include <thread>

UnseenGame::DataFolder::DataFolder() { Files::SetDataFolder("build/report-data"); }

UnseenGame::UnseenGame() {
    Clock::StepByHand(DateTime(2026, 1, 1, 12));
    BackendKit::Set(std::make_unique<EmbeddedBackend>("build/report-data/backend.db"));
    DebugUtility::isPlaying = true;
    app.SetEnabled(false); // the app doesn't boot
    PlayfabFunctionUtilities::services = {.host = host};
    PlayFabInterfaces::TitleData::holder = nullptr; // back to the built-in design data
    Game::instance = game;
}

UnseenGame::~UnseenGame() {
    // Work in the background may still use the game and the backend, so it has to end before they
    // go.
    WaitForWorker();
    Game::instance = nullptr;
    PlayfabFunctionUtilities::services = {};
    BackendKit::Set(nullptr);
}

void UnseenGame::WaitForWorker() {
    while (BackgroundWork::IsUnderWay())
        std::this_thread::yield();
}
