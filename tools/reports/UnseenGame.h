#pragma once
// The game without a screen, a boot or a career, for reports that play matches through its session.

#include "Code/Criteria/CriteriaManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "platform/scene/World.h"

class UnseenGame {
protected:
    UnseenGame();
    ~UnseenGame();

    static void WaitForWorker();

    // Set up before the app, which keeps its files there.
    struct DataFolder {
        DataFolder();
    } folder;
    World world;
    Component& host = world.LoadNow("Report").AddRoot("App").Add<Component>();
    App& app = host.GetObject().Add<App>();
    Game game;
    CriteriaManager criteria{*app.databases};
};
