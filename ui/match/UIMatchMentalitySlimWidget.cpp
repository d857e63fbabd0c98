#include "ui/match/UIMatchMentalitySlimWidget.h"

#include "app/AudioManager.h"
#include "app/Game.h"
#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "match/simulation/HighlightFrameData.h"
#include "match/simulation/SimulationManager.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"

COMPONENT_TYPE(UIMatchMentalitySlimWidget)

namespace {

constexpr int32_t balanced = 2;

MatchManager& Match() { return *Game::instance->matchManager; }

}

void UIMatchMentalitySlimWidget::Created() {
    for (int32_t i = 0; i < std::ssize(toggleEntries); i++) {
        auto& entry = *toggleEntries[static_cast<size_t>(i)];
        entry.Setup(i);
        entry.toggle->onChange.ListenAlways([this, i](bool inValue) {
            if (inValue && mAllowSimulationInput) OnToggle(i);
        });
    }
}

void UIMatchMentalitySlimWidget::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    mAllowSimulationInput = false;
    if (auto data = Match().GetLatestTeamData(inTeam)) {
        mShown = data->GetChosenMentality();
        toggleEntries.at(static_cast<size_t>(mShown))->toggle->SetValue(true);
    }
    mAllowSimulationInput = true;
}

// The newest frame that there is knows of orders that are not due yet.
void UIMatchMentalitySlimWidget::OnToggle(int32_t inMentality) {
    if (std::exchange(mShown, inMentality) == inMentality && inMentality != balanced)
        return EnableBalancedToggle();
    int team = Match().GetTeamID(*mTeam);
    const auto& frames = Match().GetSimulationManager().GetMatch().frames;
    if (frames.IsEmpty() || frames.Last().data->teamData[team]->GetChosenMentality() == inMentality) return;
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inMentality;
    order->teamID = team;
    Match().AddOrder(order);
    // From all to nothing.
    if (inMentality != balanced)
        AudioManager::Get().Play(inMentality < balanced ? AudioManager::Sound::MentalityAttack
                                                        : AudioManager::Sound::MentalityDefend);
}

void UIMatchMentalitySlimWidget::EnableBalancedToggle() { toggleEntries.at(balanced)->toggle->SetValue(true); }

void UIMatchMentalitySlimWidget::OnUpdate() {
    int team = Match().GetTeamID(*mTeam);
    for (auto& entry : toggleEntries)
        entry->UpdateTimer(team);
    if (std::ranges::any_of(toggleEntries, [](const auto& inEntry) { return inEntry->IsUsedUp(); }))
        EnableBalancedToggle();
}
