/*
 * Fills a set of statistics for both teams and refreshes them whenever the match time has moved
 * on. OnEnter prepares the rows and team colours and resets the remembered time; OnUpdate then
 * does the work while the widget is visible. Optional parts are checked before use, so a scene may
 * leave them out.
 */
#include "ui/match/UIMatchScreenStatsWidget.h"

#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIStatsOverlays.h"
#include "ui/match/UIStatsRowEntry.h"

COMPONENT_TYPE(UIMatchScreenStatsWidget)

void UIMatchScreenStatsWidget::OnEnter() {
    UIBase::OnEnter();
    // Makes the first visible update differ from the remembered time, so that it draws even if the
    // clock stands still.
    mTime = -1;
    for (auto& row : statsRowEntry)
        row->OnEnter();
    if (matchBarsWidget) matchBarsWidget->OnEnter();
    GameUtility::SetColor(teamAColorBackings, CurrentMatch::Get().GetTeamByID(0).GetTeamColor(false));
    GameUtility::SetColor(teamBColorBackings, CurrentMatch::Get().GetTeamByID(1).GetTeamColor(false));
}

void UIMatchScreenStatsWidget::OnUpdate() {
    UIBase::OnUpdate();
    // Tested before mTime is touched: a time that passes while the widget is hidden still counts
    // as undrawn when it reappears.
    if (!GetObject().IsActiveWithParents()) return;
    const MatchManager& match = CurrentMatch::Get();
    if (float now = match.GetCurrentTime(); std::exchange(mTime, now) == now) return;
    for (auto& row : statsRowEntry)
        row->UpdateData();
    if (matchBarsWidget) matchBarsWidget->OnUpdate();
    for (int team : {0, 1}) {
        auto side = static_cast<size_t>(team);
        float share = match.GetStatistics().GetStat(team, MatchStat::Possession);
        // One slider stands for both teams, so it takes the share of team 0; the labels below get
        // one share each.
        if (team == 0) GameUtility::SetSliderOptional(possessionSlider, share);
        if (side < possessionLabels.size())
            GameUtility::SetTextOptional(possessionLabels[side],
                                         UIStatsRowEntry::GetStatString(share, MatchStat::Possession));
        if (side < shotPositioningWidgets.size()) shotPositioningWidgets[side]->Setup(team);
    }
    if (shotPositioningList) ShowShotsOnPitch(*shotPositioningList);
}
