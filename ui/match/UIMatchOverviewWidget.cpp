/*
 * Fills the overview of the current match in one pass: the team headers, then the rows of figures,
 * then one line about penalties or a forfeit. Setup runs all of it and can be repeated in each
 * frame, as it reads everything afresh from CurrentMatch. Penalties and forfeit share one
 * container and label, so the later of the two steps decides what is seen.
 */
#include "ui/match/UIMatchOverviewWidget.h"

#include "club/Team.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenTeamHeader.h"
#include "ui/match/UIStatsRowEntry.h"

COMPONENT_TYPE(UIMatchOverviewWidget)

void UIMatchOverviewWidget::Setup(bool inIsMatchEnd) {
    MatchManager& match = CurrentMatch::Get();
    Fix now = Fix::FromFloat(match.GetCurrentTime());
    for (size_t i = 0; i < teamHeaders.size(); i++) {
        Team& team = match.GetTeamByID(static_cast<int>(i));
        // A header is entered again just when it shows another team or the match has ended; the
        // other frames merely update its data.
        if (inIsMatchEnd || !teamHeaders[i]->IsFor(team)) teamHeaders[i]->OnEnter(team);
        teamHeaders[i]->OnUpdateSimData(CurrentMatch::GetSimulated(), now, inIsMatchEnd);
    }
    for (auto& row : stats)
        row->OnEnter();
    ShowPenalties();
    // Has to follow ShowPenalties, which hides the shared container when there are no penalties.
    // The test asks whether there is a forfeiting team, so team 0 counts as well.
    if (match.GetForfeitingTeam()) ShowForfeit(*match.GetForfeitingTeam());
}

// Shows the score that counts after a forfeit; the goals that were really scored stay listed below it.
void UIMatchOverviewWidget::ShowForfeit(int inTeam) {
    constexpr int32_t ownText = 10076006, otherText = 10076007;
    MatchManager& match = CurrentMatch::Get();
    auto entry = match.GetCurrentMatchHistoryData();
    // Without a history entry the loop ends at once and the labels keep their scores.
    for (size_t i = 0; entry && i < teamHeaders.size(); i++)
        GameUtility::SetTextOptional(teamHeaders[i]->scoreLabel,
                                     std::to_string(i == 0 ? entry->homeScore : entry->awayScore));
    GameUtility::SetActive(penaltiesResultContainer, true);
    GameUtility::SetTextOptional(
        penaltiesResultLabel,
        Localisation::Localise(inTeam == match.GetTeamID(match.GetPlayerTeam()) ? ownText : otherText));
}

void UIMatchOverviewWidget::ShowPenalties() {
    MatchManager& match = CurrentMatch::Get();
    const PenaltiesData* penalties = match.GetPenaltiesData();
    GameUtility::SetActive(penaltiesResultContainer, penalties != nullptr);
    if (!penalties) return;
    GameUtility::SetTextOptional(
        penaltiesResultLabel,
        penalties->GetResultText(match.GetTeamByID(0).GetName(), match.GetTeamByID(1).GetName()));
}
