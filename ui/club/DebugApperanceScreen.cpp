/*
 * Rebuilds three grids from freshly read tables: one row for each kit quality, one for each emblem
 * quality, and a card for each footballer. Entering the screen and pressing the refresh button
 * both run RefreshDatabase, which reads the tables and hands the newest set to SetupItems. The row
 * entries then fill their own inner grids, count what they show and log any ID that turns up more
 * than once.
 */
#include "ui/club/DebugApperanceScreen.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/FootballerDatabase.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "platform/base/Log.h"
#include "ui/club/UILookSelectionEntry.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

#include <map>

COMPONENT_TYPE(DebugApperanceScreen)
COMPONENT_TYPE(UIDebugAppearanceEntry)

void DebugApperanceScreen::OnStart() {
    UIScreen::OnStart();
    // Toggles and containers are paired by index, so both lists need the same order. A toggle
    // without a container makes at() throw when it is used.
    for (size_t i = 0; i < navigationToggles.size(); i++)
        navigationToggles[i]->onChange.ListenAlways(
            [this, i](bool isOn) { GameUtility::SetActive(itemContainers.at(i), isOn); });
    refreshButton->onClick.ListenAlways([this] { RefreshDatabase(); });
}

void DebugApperanceScreen::OnEnter() {
    UIScreen::OnEnter();
    RefreshDatabase();
}

void DebugApperanceScreen::RefreshDatabase() {
    mRead.push_back(std::make_shared<Databases>());
    SetupItems();
}

void DebugApperanceScreen::SetupItems() {
    Databases& databases = *mRead.back();
    // Levels run from 0 up to and including the highest, so a highest level of 3 gives four rows,
    // even where a level has no entries.
    auto fill = [&](GridList& grid, int32_t highestLevel) {
        grid.HideAllEntries();
        for (int32_t level = 0; level <= highestLevel; level++)
            grid.GetOrCreateNextItem<UIDebugAppearanceEntry>()->Setup(level, databases);
    };
    fill(*kitLevelGrid, databases.teamKitDatabase->GetHighestQualityLevel());
    fill(*emblemLevelGrid, databases.teamEmblemDatabase->GetHighestQualityLevel());
    playerGrid->HideAllEntries();
    for (const FootballerDatabaseEntry& footballer : databases.footballerDatabase->data) {
        auto* card = playerGrid->GetOrCreateNextItem<UIPlayerData>();
        card->Setup(footballer);
        card->GetObject().SetActive(true);
    }
}

void UIDebugAppearanceEntry::Setup(int32_t inLevel, Databases& inDatabases) {
    GameUtility::SetTextOptional(amountLabel, std::to_string(SetupItems(inLevel, inDatabases)));
    GameUtility::SetTextOptional(levelLabel,
                                 Localisation::Localise(10001395) + " " + std::to_string(inLevel));
    GetObject().SetActive(true);
}

// Returns how many entries were shown, doubles included. With IDs 4, 7 and 7 the result is 3 and
// the log names 7 once.
size_t UIDebugAppearanceEntry::SetupItems(int32_t inLevel, Databases& inDatabases) {
    std::map<int32_t, int> ids;
    if (kitGrid) {
        kitGrid->HideAllEntries();
        for (const auto* kit : inDatabases.teamKitDatabase->GetEntriesForQualityLevel(inLevel)) {
            kitGrid->GetOrCreateNextItem<UIKitSelectionEntry>()->Setup(*kit, false, nullptr, nullptr,
                                                                       UIKitSelectionEntry::Tag::None);
            ids[kit->ID]++;
        }
    }
    if (emblemGrid) {
        // Emblems are drawn with the home kit that the club has saved.
        int32_t ownKit = BaseGameManager::GetTeam().data->teamCustomisationUserData->selectedKitStyleID;
        emblemGrid->HideAllEntries();
        for (const auto* emblem : inDatabases.teamEmblemDatabase->GetEntriesForQualityLevel(inLevel)) {
            emblemGrid->GetOrCreateNextItem<UIEmblemSelectionEntry>()->Setup(*emblem, false, nullptr, nullptr,
                                                                             ownKit);
            ids[emblem->ID]++;
        }
    }
    std::string doubles;
    size_t count = 0;
    for (auto [id, times] : ids) {
        count += static_cast<size_t>(times);
        if (times > 1) doubles += (doubles.empty() ? "" : ",") + std::to_string(id);
    }
    if (!doubles.empty()) Log::Error("Duplicate elements are: " + doubles);
    return count;
}
