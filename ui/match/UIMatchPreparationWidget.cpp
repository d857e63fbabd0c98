#include "ui/match/UIMatchPreparationWidget.h"

#include "app/BaseGameManager.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIMatchPreparationWidget)

namespace {

struct Issue {
    int32_t text;
    UIManager::Screen screen; // where something can be done about it
};
// By Preparation
constexpr Issue issues[] = {{10022011, UIManager::Screen::PlayerRolesScreen},
                            {10011023, UIManager::Screen::SquadScreen},
                            {10022012, UIManager::Screen::SquadScreen},
                            {10001616, UIManager::Screen::SponsorScreen}};

// What costs most; null if nothing does.
const Issue* FindNextIssue() {
    auto losses = TeamStatisticsHelper::GetPreparationLosses(BaseGameManager::GetTeam());
    auto worst = std::ranges::max_element(losses);
    return *worst > 0 ? &issues[worst - losses.begin()] : nullptr;
}

}

void UIMatchPreparationWidget::OnStart() {
    UIBase::OnStart();
    GameUtility::AddOnClickListener(nextIssueButton, [] {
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
    if (next) GameUtility::SetTextOptional(nextIssueLabel, Localisation::Localise(next->text));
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
