/*
 * Adds a button to a leaderboard row that opens the listed user's stadium, with a way back to the
 * screen it was opened from.
 */
#include "ui/stadium/UIStadiumLikesLeaderBoardEntry.h"

#include "app/UISetters.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/stadium/StadiumViewScreen.h"

COMPONENT_TYPE(UIStadiumLikesLeaderBoardEntry)

void UIStadiumLikesLeaderBoardEntry::Created() {
    UILeaderBoardEntry::Created();
    GameUtility::AddOnClickListener(viewStadiumButton, [this] { ViewStadium(); });
}

void UIStadiumLikesLeaderBoardEntry::Setup(const PlayerLeaderboardEntry& inData) {
    UILeaderBoardEntry::Setup(inData);
    GameUtility::SetActive(viewStadiumButton, !IsOwn());
}

void UIStadiumLikesLeaderBoardEntry::ViewStadium() {
    // Back to the screen that shows this row, or home if it is gone.
    auto back = ValueOf<UIManager::Screen>(UIManager::instance->CurrentScreen()->DynamicType().name);
    // The id and the way back are copied, as the callbacks may outlive this row. The way back is
    // read before the change, while the current screen is still the old one.
    UIManager::instance->ChangeScreen<StadiumViewScreen>(false, [id = mEntryID, back](StadiumViewScreen& screen) {
        screen.SetupScene(
            id, [back] { UIManager::instance->ChangeScreen(back.value_or(UIManager::Screen::HomeScreen), false); });
    });
}
