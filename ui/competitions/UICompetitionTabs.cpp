/*
 * Wires the row of tabs once on creation: it hides the events tab while events are closed, marks
 * the tab of the current screen and makes the others change the screen.
 */
#include "ui/competitions/UICompetitionTabs.h"

#include "competitions/OnlineCups.h"
#include "platform/ui/Button.h"
#include "ui/framework/Screens.h"

COMPONENT_TYPE(UICompetitionTabs)
RECORD_TYPE(UICompetitionTabs::Tab)

void UICompetitionTabs::Created() {
    for (const Tab& tab : tabs) {
        if (tab.screen == UIManager::Screen::EventsScreen)
            tab.button->GetObject().SetActive(IsOpen(CompetitionsDatabase::Competition::TournamentEvent));
        if (tab.screen == current) tab.button->SetStyle("chip-here");
        // The screen is copied into the handler, which outlives the loop variable.
        tab.button->onClick.ListenAlways([this, screen = tab.screen] {
            if (screen != current) UIManager::instance->ChangeScreen(screen, false);
        });
    }
}
