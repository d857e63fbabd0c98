#include "ui/match/UIMatchMentalitySlimWidget.h"

#include "app/Game.h"
#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "match/simulation/HighlightFrameData.h"
#include "match/simulation/SimulationManager.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"

COMPONENT_TYPE(UIMatchMentalitySlimWidget)

namespace {

constexpr int32_t balanced = 2;

MatchManager& Match() { return *Game::instance->matchManager; }

}

void UIMatchMentalitySlimWidget::Created() {
    for (int32_t i = 0; i < std::ssize(toggleEntries); i++)
        toggleEntries[i]->onChange.ListenAlways([this, i](bool inValue) {
            if (inValue && mAllowSimulationInput) OnToggle(i);
        });
}

void UIMatchMentalitySlimWidget::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    mAllowSimulationInput = false;
    if (auto data = Match().GetLatestTeamData(inTeam))
        toggleEntries.at(data->GetChosenMentality())->SetValue(true);
    mAllowSimulationInput = true;
    UpdateTimers();
}

// The newest frame that there is knows of orders that are not due yet.
void UIMatchMentalitySlimWidget::OnToggle(int32_t inMentality) {
    int team = Match().GetTeamID(*mTeam);
    const auto& frames = Match().GetSimulationManager().GetMatch().frames;
    if (frames.IsEmpty() || frames.Last().data->teamData[team]->GetChosenMentality() == inMentality) return;
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inMentality;
    order->teamID = team;
    Match().AddOrder(order);
}

void UIMatchMentalitySlimWidget::EnableBalancedToggle() { toggleEntries.at(balanced)->SetValue(true); }

void UIMatchMentalitySlimWidget::OnUpdate() {
    UpdateTimers();
    for (int32_t i = 0; i < std::ssize(toggleEntries); i++)
        if (i != balanced && toggleEntries[i]->Value() && !toggleEntries[i]->IsInteractable())
            return EnableBalancedToggle();
}

void UIMatchMentalitySlimWidget::UpdateTimers() {
    // What is ordered now holds from then on.
    constexpr float ahead = 1.2f;
    FramePtr frame =
        Match().GetSimulationManager().GetMatch().GetFrame(Fix::FromFloat(Match().GetCurrentTime() + ahead));
    if (!frame) return;
    int team = Match().GetTeamID(*mTeam);
    for (int32_t id : {0, 4})
        toggleEntries.at(id)->SetInteractable(frame->GetMentalityTimer(id, team).timeRemaining > 0);
}
