#include "ui/economy/StoreScreen.h"

#include "ui/framework/UIManager.h"

COMPONENT_TYPE(StoreScreen)

void StoreScreen::Open(Mode inMode) {
    UIManager::instance->ChangeScreen<StoreScreen>(
        true, nullptr, [inMode](StoreScreen& screen) { screen.SetStoreScrollTarget(inMode); });
}
