/*
 * Shows how well the club is prepared as a slider, a colour and a word, and names one issue to
 * solve. OnEnter reads these values once, so they stay as they are until the widget is entered
 * again. The button looks for issues itself and opens the screen of the first one. GetText may
 * name a different issue, but one from that same screen, so text and button agree.
 */
#include "ui/match/UIMatchPreparationWidget.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/PreparationIssues.h"

COMPONENT_TYPE(UIMatchPreparationWidget)

namespace {

// The fixture screen already has a strip about footballers out of position. If that issue comes first here,
// the text names another one that is solved on the same screen.
int32_t GetText(const std::vector<PreparationIssue>& inIssues) {
    constexpr int32_t outOfPositionText = 10011023, changeLineUpText = 10086545;
    // The list must not be empty; OnEnter checks that before it calls.
    const PreparationIssue& first = inIssues.front();
    auto inSquad = BaseGameManager::GetTeam().squadManager.GetSquadIssues();
    bool hasStrip = std::ranges::any_of(inSquad, [](const auto& issue) {
        return issue.second == SquadManager::SquadIssueType::OutOfPosition;
    });
    if (first.text != outOfPositionText || !hasStrip) return first.text;
    // With out of position on screen A, a second issue on B and a third on A, the third one is
    // named.
    auto other = std::ranges::find_if(inIssues, [&](const PreparationIssue& issue) {
        return issue.text != first.text && issue.screen == first.screen;
    });
    return other != inIssues.end() ? other->text : changeLineUpText;
}

}

void UIMatchPreparationWidget::OnStart() {
    UIBase::OnStart();
    GameUtility::AddOnClickListener(nextIssueButton, [] {
        // Searched again at each click, as the issues may have changed since OnEnter.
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
        GameUtility::SetTextOptional(nextIssueLabel, Localisation::Localise(GetText(issues)));
}

int32_t UIMatchPreparationWidget::GetClassificationText(float inPreparation) {
    struct Level {
        float below;
        int32_t text;
    };
    // The limits rise and are exclusive, and the first one above the value wins: 0.3 already gets
    // the second text, and 0.99 or more gets the perfect one.
    constexpr Level levels[] = {{0.3f, 10001472}, {0.6f, 10001473}, {0.8f, 10001612}, {0.99f, 10001613}};
    constexpr int32_t noneText = 10022013, perfectText = 10001614;
    if (inPreparation <= 0) return noneText;
    for (const Level& level : levels)
        if (inPreparation < level.below) return level.text;
    return perfectText;
}
