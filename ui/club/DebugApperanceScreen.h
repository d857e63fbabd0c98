#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class Toggle;
struct Databases;

// For developers: everything in the tables of kits, emblems and footballers. The tables are read again each
// time the screen opens, for this screen alone. The console command ShowScreen opens it.
class DebugApperanceScreen : public UIScreen {
public:
    COMPONENT(DebugApperanceScreen, UIScreen, kitLevelGrid, emblemLevelGrid, playerGrid, itemContainers,
              navigationToggles, refreshButton)

    Required<GridList> kitLevelGrid, emblemLevelGrid, playerGrid;
    std::vector<Ref<Object>> itemContainers;
    std::vector<Ref<Toggle>> navigationToggles; // each shows its container
    Required<Button> refreshButton;

    void OnStart() override;
    void OnEnter() override;

private:
    void RefreshDatabase();
    void SetupItems();

    std::vector<std::shared_ptr<Databases>> mRead; // cards still refer to the earlier ones
};

// All kits or all emblems of one quality.
class UIDebugAppearanceEntry : public Component {
public:
    COMPONENT(UIDebugAppearanceEntry, Component, kitGrid, emblemGrid, levelLabel, amountLabel)
    Ref<GridList> kitGrid, emblemGrid;
    Ref<Label> levelLabel, amountLabel;

    void Setup(int32_t inLevel, Databases& inDatabases);

private:
    size_t SetupItems(int32_t inLevel, Databases& inDatabases);
};
