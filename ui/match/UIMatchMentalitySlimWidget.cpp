/*
 * Keeps a row of toggles in step with the team's mentality in the match, in both directions. A
 * press reaches OnToggle, which adds an order; a change made elsewhere is noticed in OnUpdate and
 * shown without one. OnEnter has to supply the team before either can happen.
 */
#include "ui/match/UIMatchMentalitySlimWidget.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/UISetters.h"
#include "ui/match/UIMatchScreenMentalityDropdownEntry.h"

COMPONENT_TYPE(UIMatchMentalitySlimWidget)

namespace {

// Serves both as the mentality to order and as the index in toggleEntries.
constexpr int32_t balanced = 2;

MatchManager& Match() { return *Game::instance->matchManager; }

}

void UIMatchMentalitySlimWidget::Created() {
    for (int32_t i = 0; i < std::ssize(toggleEntries); i++) {
        auto& entry = *toggleEntries[static_cast<size_t>(i)];
        entry.Setup(i);
        entry.toggle->onChange.ListenAlways([this, i](bool inValue) {
            if (!inValue || !mAllowSimulationInput) return;
            GameUtility::ForEach(toggleEntries[static_cast<size_t>(i)]->animator,
                                 [](Animator& animator) { animator.Play("Pulse"); });
            OnToggle(i);
        });
    }
}

void UIMatchMentalitySlimWidget::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    // Not a valid mentality, so the first OnUpdate treats the team's own as new and shows it if
    // needed.
    mOrdered = -1;
    if (Match().GetStrategyOrderController()) Show(Match().GetMentality(inTeam));
}

void UIMatchMentalitySlimWidget::Show(int32_t inMentality) {
    mAllowSimulationInput = false;
    mShown = inMentality;
    toggleEntries.at(static_cast<size_t>(mShown))->SwitchOn();
    mAllowSimulationInput = true;
}

void UIMatchMentalitySlimWidget::OnToggle(int32_t inMentality) {
    // A press on the toggle that is already on leads back to balanced, whose own change event then
    // comes through here and gives the order. Pressing balanced again does nothing.
    if (std::exchange(mShown, inMentality) == inMentality) {
        if (inMentality != balanced) EnableBalancedToggle();
        return;
    }
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inMentality;
    order->teamID = Match().GetTeamID(*mTeam);
    Match().AddOrder(order);
}

bool UIMatchMentalitySlimWidget::IsLocked() {
    using Tutorial = TutorialManager;
    const Tutorial& tutorial = *Game::instance->tutorialManager;
    return Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState &&
           tutorial.IsPastTutorialStep(Tutorial::matchOfOldTutorialStep, Tutorial::mainTutorialFlow) &&
           !tutorial.IsPastTutorialStep(Tutorial::firstChangeTutorialStep, Tutorial::mainTutorialFlow);
}

void UIMatchMentalitySlimWidget::EnableBalancedToggle() {
    toggleEntries.at(balanced)->toggle->SetValue(true);
}

void UIMatchMentalitySlimWidget::OnUpdate() {
    // The coach gives such orders too.
    int32_t ordered = Match().GetMentality(*mTeam);
    // Reacts only when the match's value changes, not whenever it differs from the toggle. After a
    // press on 4 the match may still report 2 for a while, and comparing with mShown alone would
    // throw the toggle back.
    if (std::exchange(mOrdered, ordered) != ordered && ordered != mShown) Show(ordered);
    int team = Match().GetTeamID(*mTeam);
    bool isLocked = IsLocked();
    for (auto& entry : toggleEntries)
        entry->UpdateTimer(team, isLocked);
    if (std::ranges::any_of(toggleEntries, [](const auto& inEntry) { return inEntry->IsUsedUp(); }))
        EnableBalancedToggle();
}
