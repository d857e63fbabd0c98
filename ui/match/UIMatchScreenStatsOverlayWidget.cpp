/*
 * Presents match statistics on tabbed pages in a pop-out panel and ties the match clock to that
 * panel. Opening or closing it runs through OnToggleValueChanged, which stops or restarts the
 * clock and adjusts the top bar and navigation. While the panel is visible, OnUpdate redraws the
 * statistics, but not again for a match time that has already been drawn. OnEnter resets that
 * remembered time.
 */
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"

#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenTopBarWidget.h"
#include "ui/match/UIMatchScreenTransitionGoal.h"
#include "ui/match/UIMatchTeams.h"
#include "ui/match/UIStatsOverlays.h"
#include "ui/match/UIStatsRowEntry.h"

COMPONENT_TYPE(UIMatchScreenStatsOverlayWidget)

using InputSource = GameTimer::InputSource;

void UIMatchScreenStatsOverlayWidget::OnStart() {
    UIMatchScreenPopoutPanel::OnStart();
    for (size_t i = 0; i < tabs.size(); i++)
        tabs[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) GameUtility::SetActive(pages, true, static_cast<int32_t>(i));
        });
    // The last tab doubles as the toggle of teamStats and is handed over before its OnStart runs.
    // Both front() and back() need at least one tab.
    teamStats->toggle = tabs.back();
    teamStats->OnStart();
    // Comes after the listeners were added, so that they can react and show the first page.
    tabs.front()->SetValue(true);
}

void UIMatchScreenStatsOverlayWidget::OnEnter() {
    mTime = -1;
    for (auto& container : modeContainers)
        container->OnEnter();
    for (auto& row : stats)
        row->OnEnter();
    teamStats->OnEnter();
}

void UIMatchScreenStatsOverlayWidget::OnToggleValueChanged(bool inIsOpen) {
    // Silent, so that a refused opening isn't reported as a closing, which would go on to restart
    // the clock below.
    if (inIsOpen && CurrentMatch::IsActive() && !UIMatchScreenNavigationWidget::CanPause())
        return toggle->SetValueSilently(false);
    UIMatchScreenPopoutPanel::OnToggleValueChanged(inIsOpen);
    if (!CurrentMatch::IsActive()) return;
    GameTimer& timer = CurrentMatch::Get().gameTimer;
    inIsOpen ? timer.Pause(InputSource::SquadPanel) : timer.Play(InputSource::SquadPanel);
    MatchScreen& screen = *UIManager::instance->GetScreen<MatchScreen>();
    screen.topBarWidget->SetCompact(inIsOpen);
    screen.navigationWidget->ShowPauseTime(inIsOpen);
    if (inIsOpen) screen.transitionGoal->Close();
}

void UIMatchScreenStatsOverlayWidget::OnUpdate() {
    if (!panelContainer->IsActiveWithParents()) return;
    // Pausing can become impossible while the panel is open, so this is checked on each visible
    // update.
    if (!UIMatchScreenNavigationWidget::CanPause()) return Close();
    // The exchange stores the new time and returns the former one. After -1 from OnEnter, a time
    // of 12.5 is drawn once; further updates at 12.5 stop here.
    if (float now = CurrentMatch::Get().GetCurrentTime(); std::exchange(mTime, now) == now) return;
    for (auto& container : modeContainers)
        container->OnUpdate();
    for (auto& row : stats)
        row->UpdateData();
    ShowShotsOnPitch(*shotPositioningList);
    teamStats->OnUpdate();
}
