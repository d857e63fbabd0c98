/*
 * Shows the remaining time on entry and then refreshes it about once a second, from the recovery
 * time in the squad's data and the current UTC time.
 */
#include "ui/club/UIFitnessFullTimerWidget.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/BaseGameManager.h"
#include "club/SquadUserData.h"
#include "club/Team.h"
#include "data/TimeFormat.h"
#include "platform/base/Clock.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFitnessFullTimerWidget)

void UIFitnessFullTimerWidget::OnEnter() {
    UIBase::OnEnter();
    SetTimeLabel();
}

void UIFitnessFullTimerWidget::OnUpdate() {
    UIBase::OnUpdate();
    mUpdateTime -= Clock::FrameSeconds();
    if (mUpdateTime > 0) return;
    mUpdateTime = 1;
    SetTimeLabel();
}

void UIFitnessFullTimerWidget::SetTimeLabel() {
    const auto& squad = BaseGameManager::GetTeam().data->squadUserData;
    // Without squad data the recovery time is 0, long past, so the difference is negative, the
    // text stays empty and the containers are hidden.
    TimeSpan left = DateTime(squad ? squad->fitnessRecoverTimeUTC : 0) - TimeManager::UTCNow();
    std::string text;
    if (left > TimeSpan()) text = GameUtility::GetShortTimeSpanString(left);
    GameUtility::SetActive(timeContainers, !text.empty());
    GameUtility::SetTextOptional(timeLabel, text);
}
