/*
 * Runs the half-time panel as a small state machine that also writes the text of the navigation
 * bar's button. A press on ready moves it from Regular to HalfTimeReveal, and that step tells the
 * match that the user is ready. From then on the match decides when play goes on, and the updates
 * turn the button's text into a countdown.
 */
#include "ui/match/MatchManagementPanels.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "data/Localisation.h"
#include "platform/scene/Object.h"
#include "ui/match/UIMatchOverviewWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenTopBarWidget.h"

COMPONENT_TYPE(UIMatchScreenSquadWidget)
COMPONENT_TYPE(UIMatchScreenPlayingStyleWidget)
COMPONENT_TYPE(UIMatchScreenPenaltyPanel)
COMPONENT_TYPE(UIMatchScreenHalftimeWidget)

namespace {

constexpr int32_t continueText = 10001196, waitingText = 10001293, secondHalfText = 10001508;

MatchScreen& Screen() { return *UIManager::instance->GetScreen<MatchScreen>(); }
UIMatchScreenNavigationWidget& Bar() { return *Screen().navigationWidget; }

}

void UIMatchScreenHalftimeWidget::OnEnterHalftime() {
    SetState(State::Regular);
    if (overviewWidget) overviewWidget->Setup(false);
}

void UIMatchScreenHalftimeWidget::SetState(State inState) {
    mState = inState;
    // The others say themselves how the match stands.
    Screen().topBarWidget->GetObject().SetActive(inState == State::HalfTimeAction);
    if (inState == State::Regular) {
        Bar().SetContinueButtonInteractive(true);
        Bar().SetContinueButtonLabel(Localisation::Localise(continueText));
    } else if (inState == State::HalfTimeReveal) {
        Bar().SetContinueButtonInteractive(false);
        Bar().SetContinueButtonLabel(Localisation::Localise(waitingText));
        MatchManager& match = *Game::instance->matchManager;
        // The match screen sets this state as well once SecondHalfReveal has begun, and then there
        // is nothing left to report.
        if (match.GetMatchState() == MatchManager::MatchState::HalfTime) match.ReadyToStartSecondHalf();
    }
}

void UIMatchScreenHalftimeWidget::OnReadyButton() {
    if (mState == State::Regular) SetState(State::HalfTimeReveal);
}

void UIMatchScreenHalftimeWidget::OnUpdate() {
    const MatchManager& match = *Game::instance->matchManager;
    if (match.GetMatchState() != MatchManager::MatchState::SecondHalfReveal) return;
    // The number is stored before the text is looked up. It is rounded up, so 2.3 seconds read as
    // 3 and 0.2 still as 1.
    StringVariableParser::intValue1 = static_cast<int32_t>(std::ceil(match.GetStateChangeTimer()));
    Bar().SetContinueButtonLabel(Localisation::Localise(secondHalfText));
}
