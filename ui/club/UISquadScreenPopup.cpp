/*
 * Swaps the squad screen for a pop-up and back: Show makes the screen's main canvas transparent
 * and turns its background container on, and Hide reverses both.
 */
#include "ui/club/UISquadScreenPopup.h"

#include "ui/club/SquadScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISquadScreenPopup)

namespace {

void ShowScreen(bool inValue) {
    SquadScreen* screen = UIManager::instance ? UIManager::instance->GetScreen<SquadScreen>() : nullptr;
    if (!screen) return;
    GameUtility::SetCanvasGroupAlpha(screen->mainCanvasGroup, inValue ? 1 : 0);
    GameUtility::SetActive(screen->backgroundContainer, !inValue);
}

}

void UISquadScreenPopup::Show() {
    ShowScreen(false);
    GetObject().SetActive(true);
}

void UISquadScreenPopup::Hide() {
    ShowScreen(true);
    GetObject().SetActive(false);
}

bool UISquadScreenPopup::IsVisible() const {
    // Without an opacity group, being active is enough; a group faded to 0 counts as hidden.
    const auto* group = GetObject().Find<OpacityGroup>();
    return GetObject().IsActiveWithParents() && (!group || group->Opacity() > 0);
}
