/*
 * Runs a time-out from its explanation to the resumption of play. OnTacticalPause asks the match
 * for it and, if granted, prepares the pitch, tactics and opponent pages. OnReadyButton leads to
 * PlayOn, directly or after the question about unapplied changes, and PlayOn reports readiness
 * after a delay. OnUpdate watches the match itself and calls End when the time-out is over,
 * whichever way that came about. mIsActive marks a time-out that End still has to finish.
 */
#include "ui/match/UIMatchScreenTacticalPauseWidget.h"

#include "club/Team.h"
#include "data/DesignData.h"
#include "match/session/MatchManager.h"
#include "platform/base/RandomUtility.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenDropdownSquadData.h"
#include "ui/match/UIMatchScreenFormationWidget.h"
#include "ui/match/UIMatchScreenPitchWidget.h"
#include "ui/match/UIMatchScreenStatsOverlayWidget.h"
#include "ui/match/UIMatchScreenTeamTacticsWidget.h"
#include "ui/match/UIMatchScreenTransitionGoal.h"

COMPONENT_TYPE(UIMatchScreenTacticalPauseWidget)

using GameUtility::SetActive;

namespace {

int32_t GetDuration() { return PlayFabInterfaces::DesignData::Instance().tacticalPauseEventDuration; }

std::string FormatSeconds(int32_t inText, int32_t inSeconds) {
    return Localisation::Localise(inText, {.intValue1 = inSeconds});
}

}

void UIMatchScreenTacticalPauseWidget::OnStart() {
    UIBase::OnStart();
    toggle->onChange.ListenAlways([this](bool isOpen) { OnToggleValueChanged(isOpen); });
    closeTacticalPausePopoutButton->onClick.ListenAlways([this] { CloseTacticalPausePanel(); });
    tacticalPauseButton->onClick.ListenAlways([this] { OnTacticalPause(); });
    readyButton->onClick.ListenAlways([this] { OnReadyButton(); });
    // Changes are applied or dropped before PlayOn, so that the matter is settled when the wait
    // begins.
    popupApplyChangesButton->onClick.ListenAlways([this] {
        teamTactics->OnApplyChanges();
        PlayOn();
    });
    popupCancelChangesButton->onClick.ListenAlways([this] {
        teamTactics->OnCancelChanges();
        PlayOn();
    });
    for (size_t i = 0; i < tabs.size(); i++)
        tabs[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) SetActive(pages, true, static_cast<int32_t>(i));
        });
}

void UIMatchScreenTacticalPauseWidget::OnEnter() {
    constexpr int32_t durationText = 10001519;
    UIBase::OnEnter();
    // Cleared on entering, so that the first update outside a time-out doesn't apply tactics
    // through End.
    mIsActive = false;
    SetActive(tacticalPauseActiveContainers, false);
    CloseTacticalPausePanel();
    secondsLabel->SetText(FormatSeconds(durationText, GetDuration()));
}

void UIMatchScreenTacticalPauseWidget::OnToggleValueChanged(bool inIsOpen) {
    SetActive(popoutContainer, inIsOpen);
    if (!inIsOpen) return;
    MatchScreen& screen = *UIManager::instance->GetScreen<MatchScreen>();
    screen.statsOverlay->Close(); // which would cover it, as would a goal
    screen.transitionGoal->Close();
}

void UIMatchScreenTacticalPauseWidget::CloseTacticalPausePanel() {
    toggle->SetValue(false);
    // Hidden directly as well, so that the explanation disappears even if the toggle was already
    // off and reports no change.
    SetActive(popoutContainer, false);
}

bool UIMatchScreenTacticalPauseWidget::ClosePopups() {
    // Closes at most one popup per call, in this order, and the explanation only if none of these
    // was visible.
    for (Object* popup : {&*applyChangesPopupContainer, &teamTactics->formationWidget->GetObject(),
                          &pitch->playerSelectedWidget->playerPanel->GetObject()}) {
        if (!popup->IsActiveWithParents()) continue;
        popup->SetActive(false);
        return true;
    }
    // Has to be read before closing, which switches the toggle off.
    bool isOpen = toggle->Value();
    CloseTacticalPausePanel();
    return isOpen;
}

void UIMatchScreenTacticalPauseWidget::OnTacticalPause() {
    CloseTacticalPausePanel();
    MatchManager& match = CurrentMatch::Get();
    match.StartTacticalPause();
    // The request may be refused; then nothing of the display is changed beyond the closed
    // explanation.
    if (!match.IsInTacticalPause()) return;
    UIManager::instance->GetScreen<MatchScreen>()->transitionGoal->Close(); // of a goal scored meanwhile
    mIsActive = true;
    SetActive(tacticalPauseActiveContainers, true);
    // PlayOn leaves the waiting sign on and the button disabled, so a further time-out has to
    // reset both.
    SetActive(waitingForOpponentContainer, false);
    applyChangesPopupContainer->SetActive(false);
    readyButton->SetInteractable(true);
    tabs.front()->SetValue(true);
    pitch->OnEnter();
    teamTactics->OnEnter();
    if (Team* team = match.GetOpponent(match.GetPlayerTeam())) opponent->Setup(*team);
}

void UIMatchScreenTacticalPauseWidget::OnReadyButton() {
    teamTactics->HasChanges() ? applyChangesPopupContainer->SetActive(true) : PlayOn();
}

// Waits for a moment, as if the other manager needed it.
void UIMatchScreenTacticalPauseWidget::PlayOn() {
    applyChangesPopupContainer->SetActive(false);
    readyButton->SetInteractable(false);
    SetActive(waitingForOpponentContainer, true);
    // The handle is kept so that End can stop the wait. The routine captures nothing and looks the
    // match up again after the delay.
    mResume = StartRoutine([]() -> Routine {
        co_await Seconds(RandomUtility::GetRandomRange(2.0f, 5.0f));
        // The countdown may have run out during the wait, in which case there is nothing left to
        // resume.
        if (CurrentMatch::Get().IsInTacticalPause()) CurrentMatch::Get().ReadyToResumeTacticalPause();
    }());
}

// Changes that were planned up to the last second count.
void UIMatchScreenTacticalPauseWidget::End() {
    // OnUpdate calls this on each update outside a time-out; the exchange lets just the first call
    // after one through, so changes are applied once.
    if (!std::exchange(mIsActive, false)) return;
    mResume.Stop();
    teamTactics->OnApplyChanges();
    SetActive(tacticalPauseActiveContainers, false);
}

void UIMatchScreenTacticalPauseWidget::OnUpdate() {
    constexpr int32_t secondsText = 10001520;
    UIBase::OnUpdate();
    const MatchManager& match = CurrentMatch::Get();
    bool canPause = match.GetTacticalPausesLeft() > 0 && !match.IsInTacticalPause();
    toggle->GetObject().SetActive(canPause);
    // Otherwise the explanation would stay open with its toggle hidden.
    if (!canPause && toggle->Value()) CloseTacticalPausePanel();
    if (!match.IsInTacticalPause()) return End();
    float left = match.GetEventPauseTimer();
    // Runs from 1 down to 0: 15 seconds left of 60 would give 0.25. The duration must not be 0.
    slider->SetValue(left / static_cast<float>(GetDuration()));
    // The cast drops the fraction, so 9.8 seconds are shown as 9.
    countdownText->SetText(FormatSeconds(secondsText, static_cast<int32_t>(left)));
    pitch->OnUpdate();
    opponent->OnUpdate();
}
