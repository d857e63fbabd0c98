#include "ui/match/UIMatchPreparationWidget.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/PreparationIssues.h"

COMPONENT_TYPE(UIMatchPreparationWidget)

void UIMatchPreparationWidget::OnStart() {
    UIBase::OnStart();
    GameUtility::AddOnClickListener(nextIssueButton, [] {
        auto issues = PreparationIssue::FindAll();
        if (!issues.empty()) UIManager::instance->ChangeScreen(issues.front().screen, true);
    });
}

void UIMatchPreparationWidget::OnEnter() {
    UIBase::OnEnter();
    float preparation = TeamStatisticsHelper::GetMatchPreparation(BaseGameManager::GetTeam());
    slider->SetValue(preparation);
    GameUtility::SetColor(backing, UIColors::Instance().statisticQualityGradient.At(preparation));
    classificationLabel->SetText(Localisation::Localise(GetClassificationText(preparation)));
    auto issues = PreparationIssue::FindAll();
    GameUtility::SetActive(issuesContainer, !issues.empty());
    if (!issues.empty())
        GameUtility::SetTextOptional(nextIssueLabel, Localisation::Localise(issues.front().text));
}

int32_t UIMatchPreparationWidget::GetClassificationText(float inPreparation) {
    struct Level {
        float below;
        int32_t text;
    };
    constexpr Level levels[] = {{0.3f, 10001472}, {0.6f, 10001473}, {0.8f, 10001612}, {0.99f, 10001613}};
    constexpr int32_t noneText = 10022013, perfectText = 10001614;
    if (inPreparation <= 0) return noneText;
    for (const Level& level : levels)
        if (inPreparation < level.below) return level.text;
    return perfectText;
}
