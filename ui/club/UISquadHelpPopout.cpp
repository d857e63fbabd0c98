/*
 * Pages through the help: the buttons and Open go through SetIndex, which shows the page, its
 * pagination mark and its name under the same index.
 */
#include "ui/club/UISquadHelpPopout.h"

#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISquadHelpPopout)

void UISquadHelpPopout::OnStart() {
    GameUtility::AddOnClickListener(closeButtons, [this] { Hide(); });
    leftButton->onClick.ListenAlways([this] { SetIndex(mPageIndex - 1); });
    rightButton->onClick.ListenAlways([this] { SetIndex(mPageIndex + 1); });
    GameUtility::AddOnClickListener(openButton, [this] { Open(); });
    Hide();
}

void UISquadHelpPopout::Open() {
    Show();
    SetIndex(0);
}

void UISquadHelpPopout::SetIndex(int32_t inIndex) {
    mPageIndex = inIndex;
    // The buttons keep the index in range, as SetIndex doesn't clamp it. With three pages, left is
    // off at 0 and right at 2.
    leftButton->SetInteractable(inIndex > 0);
    rightButton->SetInteractable(inIndex < std::ssize(pages) - 1);
    for (auto* containers : {&pages, &paginationContainers, &nameContainers})
        GameUtility::SetActive(*containers, true, inIndex);
}
