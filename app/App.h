#pragma once

#include "app/UserDataManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/TeamCacheManager.h"
#include "data/Databases.h"
#include "platform/scene/Component.h"

// The root object of the running game: what outlives a career.
class App : public Component {
public:
    COMPONENT(App, Component)
    App();
    ~App() override;

    static inline App* instance = nullptr;

    UserDataManager userDataManager{*this, {}};
    PlayfabAccountManager playfabAccountManager;
    TeamCacheManager teamCacheManager;
    Databases databases;
    bool isReloading = false; // from one career to the next
};
