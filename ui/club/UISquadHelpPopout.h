#pragma once

#include "ui/club/UISquadScreenPopup.h"

#include <vector>

class Button;

// Explains the squad, page by page.
class UISquadHelpPopout : public UISquadScreenPopup {
public:
    COMPONENT(UISquadHelpPopout, UISquadScreenPopup, leftButton, rightButton, closeButtons, openButton, pages,
              paginationContainers, nameContainers)
    Required<Button> leftButton, rightButton;
    std::vector<Ref<Button>> closeButtons;
    Ref<Button> openButton;
    std::vector<Ref<Object>> pages, paginationContainers, nameContainers; // by page

    void OnStart(); // called by its host, once
    void Open();

private:
    void SetIndex(int32_t inIndex);

    int32_t mPageIndex = 0;
};
