#include "ui/match/UIMatchScreenTacticalPauseWidget.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/UISetters.h"
#include "data/DesignData.h"
#include "match/session/MatchManager.h"
#include "platform/base/RandomUtility.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenPitchWidget.h"

COMPONENT_TYPE(UIMatchScreenTacticalPauseWidget)

void UIMatchScreenTacticalPauseWidget::OnStart() {
    UIBase::OnStart();
    tacticalPauseButton->onClick.ListenAlways([this] { OnTacticalPause(); });
    readyButton->onClick.ListenAlways([this] { OnReadyButton(); });
}

void UIMatchScreenTacticalPauseWidget::OnEnter() {
    UIBase::OnEnter();
    GameUtility::SetActive(tacticalPauseActiveContainers, false);
}

void UIMatchScreenTacticalPauseWidget::OnTacticalPause() {
    CurrentMatch::Get().StartTacticalPause();
    if (!CurrentMatch::Get().IsInTacticalPause()) return;
    GameUtility::SetActive(tacticalPauseActiveContainers, true);
    GameUtility::SetActive(waitingForOpponentContainer, false);
    readyButton->SetInteractable(true);
    pitch->OnEnter();
}

// The other manager takes his time, too.
void UIMatchScreenTacticalPauseWidget::OnReadyButton() {
    constexpr float shortest = 2, longest = 5;
    readyButton->SetInteractable(false);
    GameUtility::SetActive(waitingForOpponentContainer, true);
    mResume = StartRoutine([](float inSeconds) -> Routine {
        co_await Seconds(inSeconds);
        if (CurrentMatch::Get().IsInTacticalPause()) CurrentMatch::Get().ReadyToResumeTacticalPause();
    }(RandomUtility::GetRandomRange(shortest, longest)));
}

void UIMatchScreenTacticalPauseWidget::OnUpdate() {
    constexpr int32_t secondsText = 10001520;
    UIBase::OnUpdate();
    const MatchManager& match = CurrentMatch::Get();
    tacticalPauseButton->GetObject().SetActive(match.GetTacticalPausesLeft() > 0);
    if (!match.IsInTacticalPause()) {
        mResume.Stop();
        return GameUtility::SetActive(tacticalPauseActiveContainers, false);
    }
    float left = match.GetEventPauseTimer();
    slider->SetValue(left / static_cast<float>(PlayFabInterfaces::DesignData::Instance().tacticalPauseEventDuration));
    StringVariableParser::intValue1 = static_cast<int32_t>(left);
    countdownText->SetText(Localisation::Localise(secondsText));
    pitch->OnUpdate();
}
