#include "ui/match/UIMatchPreparationWidget.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "ui/framework/UIColors.h"
#include "ui/shell/home/UINotificationWidget.h"

COMPONENT_TYPE(UIMatchPreparationWidget)
RECORD_TYPE(UIMatchPreparationWidget::Issue)

void UIMatchPreparationWidget::OnStart() {
    UIBase::OnStart();
    GameUtility::AddOnClickListener(nextIssueButton, [this] {
        if (const Issue* issue = FindNextIssue()) UIManager::instance->ChangeScreen(issue->screen, true);
    });
}

void UIMatchPreparationWidget::OnEnter() {
    UIBase::OnEnter();
    float preparation = TeamStatisticsHelper::GetMatchPreparation(BaseGameManager::GetTeam());
    slider->SetValue(preparation);
    GameUtility::SetColor(backing, UIColors::Instance().statisticQualityGradient.At(preparation));
    classificationLabel->SetText(Localisation::Localise(GetClassificationText(preparation)));
    const Issue* next = FindNextIssue();
    GameUtility::SetActive(issuesContainer, next != nullptr);
    if (next) GameUtility::SetTextOptional(nextIssueLabel, UINotificationWidget::GetNotificationLabel(next->notification));
}

const UIMatchPreparationWidget::Issue* UIMatchPreparationWidget::FindNextIssue() const {
    auto found = std::ranges::find_if(notificationQueue, [](const Issue& inIssue) {
        return Game::instance->notificationsManager->HasNotification(inIssue.notification);
    });
    return found == notificationQueue.end() ? nullptr : &*found;
}

int32_t UIMatchPreparationWidget::GetClassificationText(float inPreparation) {
    struct Level {
        float below;
        int32_t text;
    };
    constexpr Level levels[] = {{0.3f, 10001472}, {0.6f, 10001473}, {0.8f, 10001612}, {0.99f, 10001613}};
    constexpr int32_t criticalText = 10001506, perfectText = 10001614;
    if (inPreparation <= 0) return criticalText;
    for (const Level& level : levels)
        if (inPreparation < level.below) return level.text;
    return perfectText;
}
