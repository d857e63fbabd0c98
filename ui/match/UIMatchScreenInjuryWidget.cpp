/*
 * Suggests replacing a footballer of the user's team who has a major injury but is still on the
 * pitch. OnUpdate goes back through the simulated events from the current frame, asks ShouldLeave
 * about each major injury, and shows the first footballer who fits or hides the widget. The
 * buttons feed back into this search: one puts the footballer off by his id, the other opens the
 * squad panel at his line.
 */
#include "ui/match/UIMatchScreenInjuryWidget.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/ui/Button.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

COMPONENT_TYPE(UIMatchScreenInjuryWidget)

void UIMatchScreenInjuryWidget::Created() {
    // Nothing is hidden here. The next update passes over this id and either shows another injured
    // footballer or hides the widget.
    hideButton->onClick.ListenAlways([this] { mPutOff.insert(mFootballer->databaseId); });
    subsButton->onClick.ListenAlways([this] { OnSubsButton(); });
}

void UIMatchScreenInjuryWidget::Setup(const std::shared_ptr<Footballer>& inFootballer) {
    mFootballer = inFootballer;
    subsButton->SetInteractable(true);
    if (playerData) playerData->Setup(mFootballer);
    GetObject().SetActive(true);
}

// The widget belongs to the panel that this leaves, so it is still there if the user comes back without
// having replaced him.
void UIMatchScreenInjuryWidget::OnSubsButton() {
    auto& screen = *UIManager::instance->GetScreen<MatchScreen>();
    screen.SetPanel(MatchScreen::Panel::Squad);
    screen.squadWidget->reservePlayerList->ShowLineOf(*mFootballer);
}

bool UIMatchScreenInjuryWidget::ShouldLeave(FootballerHandle inFootballer) const {
    const MatchManager& match = CurrentMatch::Get();
    const Team& team = match.GetPlayerTeam();
    if (inFootballer.team != match.GetTeamID(team) || mPutOff.contains(inFootballer.id)) return false;
    const FootballerController* found = match.GetCurrentFrame()->GetFootballerOnPitch(inFootballer);
    // The offer ends as soon as he is out of the match, no substitutions remain, or a substitution
    // that targets him is in the list.
    return found && found->playerData.injury == PlayerData::Injury::Major &&
           !found->playerData.IsOutOfTheMatch() && team.squadManager.HasSubsRemaining() &&
           std::ranges::none_of(team.squadManager.GetSubstitutions(), [&](const auto& inOrder) {
               return inOrder->targetDatabaseID == inFootballer.id;
           });
}

// The footballer who was injured last comes first.
void UIMatchScreenInjuryWidget::OnUpdate() {
    const MatchManager& match = CurrentMatch::Get();
    FramePtr frame = match.GetCurrentFrame();
    if (!frame) return;
    const SimulatedMatch& simulated = CurrentMatch::GetSimulated();
    std::shared_ptr<Footballer> hurt;
    // The result of FindEvent serves as a count: with 5, events 4 down to 0 are looked at, and
    // with 0 the loop does not run.
    for (int i = simulated.FindEvent(frame->timeStamp); i > 0 && !hurt; i--)
        if (const SimulationData& event = simulated.events[i - 1];
            event.matchEvent == MatchEvent::MajorInjury && ShouldLeave(event.footballer))
            hurt = CurrentMatch::FindFootballer(event.footballer);
    if (!hurt) return GetObject().SetActive(false);
    // Setup runs only for a new footballer or after the widget was hidden, not on each update.
    if (hurt != mFootballer || !GetObject().IsActive()) Setup(hurt);
    // While the live status is shown, the button is locked once the user's pause time is used up.
    // Otherwise it stays as Setup left it.
    if (match.IsShowingLiveStatus())
        subsButton->SetInteractable(match.GetPlayerPauseTimer01(match.GetTeamID(match.GetPlayerTeam())) > 0);
}
