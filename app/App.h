#pragma once

#include "app/UserDataManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/TeamCacheManager.h"
#include "backend/TitleDataManager.h"
#include "data/Databases.h"
#include "match/session/HighlightFileManager.h"
#include "platform/scene/Component.h"

// The root object of the running game: what outlives a career.
class App : public Component {
public:
    COMPONENT(App, Component)
    App();
    ~App() override;

    static inline App* instance = nullptr;

    UserDataManager userDataManager{*this, {}};
    TitleDataManager titleDataManager;
    PlayfabAccountManager playfabAccountManager{userDataManager, titleDataManager, {}};
    TeamCacheManager teamCacheManager;
    Databases databases;
    std::unique_ptr<HighlightFileManager> highlightFileManager = std::make_unique<HighlightFileManager>();
    bool isReloading = false; // from one career to the next
};
