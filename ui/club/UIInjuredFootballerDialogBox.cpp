/*
 * Fills a dialog with one entry for each injured footballer, under a title in the singular or
 * plural, and then opens it.
 */
#include "ui/club/UIInjuredFootballerDialogBox.h"

#include "platform/ui/LayoutGroup.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIInjuredFootballerDialogBox)

void UIInjuredFootballerDialogBox::OnStart() {
    injuredFootballerList->HideAllEntries();
    UIDialogBox::OnStart();
}

void UIInjuredFootballerDialogBox::Show(const SquadManager::Footballers& inInjuredFootballers) {
    constexpr int32_t one = 10001349, several = 10001348;
    injuredFootballerList->HideAllEntries();
    // Two footballers get two columns, five get three and a second row.
    injuredFootballerList->GetObject().Get<LayoutGroup>().SetColumns(
        std::min(3, static_cast<int32_t>(inInjuredFootballers.size())));
    for (const auto& footballer : inInjuredFootballers) {
        auto* entry = injuredFootballerList->GetOrCreateNextItem<UIPlayerData>();
        entry->Setup(footballer);
        entry->GetObject().SetActive(true);
    }
    GameUtility::SetTextOptional(headerTitle,
                                 Localisation::Localise(inInjuredFootballers.size() == 1 ? one : several));
    // The overload without arguments, from UIDialogBox; the list and the title are filled by now.
    Show();
}
