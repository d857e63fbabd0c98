/*
 * Rates the user's team by area and, for a chosen area, lists its issues with their remedies.
 * OnUpdate fetches the issues when the match has reached a new minute and hands them to one entry
 * per area; a click there calls ShowArea, which turns the same list into action entries. A remedy
 * gives its order straight to the match. The other methods ask for a refresh within the same
 * minute by setting mCurrentMinute to -1.
 */
#include "ui/match/UIMatchScreenCoachFeedbackPanel.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/ShownForm.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UITeamIssueActionEntry)
COMPONENT_TYPE(UITeamIssueEntry)
COMPONENT_TYPE(UIMatchScreenCoachFeedbackPanel)

using TeamArea = TeamIssue::Area;

namespace {

// Footballers on the pitch whose form is low, whether there is somebody better or not.
std::vector<TeamIssue> FindLowForm() {
    const MatchManager& match = CurrentMatch::Get();
    std::vector<TeamIssue> issues;
    FramePtr frame = match.GetCurrentFrame();
    if (!frame) return issues;
    const Team& team = match.GetPlayerTeam();
    for (const FootballerController& footballer : frame->footballers[match.GetTeamID(team)]) {
        const PlayerData& data = footballer.playerData;
        if (!TeamIssuesHelper::IsInLowForm(match, team, data)) continue;
        int32_t id = data.footballerDatabaseID;
        issues.push_back(
            {TeamIssue::Category::LowForm, id, ShownForm::GetForm(match, *team.GetFootballer(id), data)});
    }
    return issues;
}

// 1 is fine, less is worse.
float GetScore(TeamArea inArea, int32_t inIssueCount) {
    // In attack a single issue already gives 0. In midfield and defence one gives 0.5, two give 0
    // and three -0.5, which SetLabels rates as serious like 0.
    auto issues = static_cast<float>(inIssueCount);
    switch (inArea) {
    case TeamArea::Attack:
        return 1 - issues;
    case TeamArea::Midfield:
    case TeamArea::Defence:
        return 1 - 0.5f * issues;
    case TeamArea::Form: {
        // The issue count is ignored here, since it leaves out those for whom there is nobody
        // better. One or two footballers in low form give 0.5, three or more give 0.
        size_t low = FindLowForm().size();
        return low == 0 ? 1 : low < 3 ? 0.5f : 0;
    }
    case TeamArea::Stamina:
        return 1;
    case TeamArea::Count:
        break;
    }
    return 0;
}

}

// A remedy

void UITeamIssueActionEntry::Created() {
    button->onClick.ListenAlways([this] { OnButton(); });
}

void UITeamIssueActionEntry::Setup(const TeamIssue& inIssue) {
    const MatchManager& match = CurrentMatch::Get();
    const Team& team = match.GetPlayerTeam();
    mIssue = inIssue;
    // The grid hands out used entries again, so whatever a former issue left behind has to be
    // reset: this flag, the sign that it is done and the disabled button.
    mIsDone = false;
    GetObject().SetActive(true);
    descriptionLabel->SetText(mIssue.GetDescription(team));
    std::string header = mIssue.GetSolutionHeader();
    GameUtility::SetActive(remedyContainer, mIssue.CanHelp(match));
    GameUtility::SetActive(actionDoneContainer, false);
    headerLabel->SetText(header);
    buttonText->SetText(mIssue.GetButtonActionDescription());
    actionResultCurrentLabel->SetText(mIssue.GetSolutionCurrentStateDescription(match));
    actionResultTargetLabel->SetText(mIssue.GetSolutionDescription(team));
    button->SetInteractable(true);
}

void UITeamIssueActionEntry::OnButton() {
    // The flag is set before the order is given, so nothing that the order sets off can give it
    // again. The confirm button also comes through here, for entries that may have been pressed
    // already.
    if (std::exchange(mIsDone, true)) return;
    mIssue.OnClick(CurrentMatch::Get());
    GameUtility::SetActive(actionDoneContainer, true);
    button->SetInteractable(false);
}

// An area

void UITeamIssueEntry::Created() {
    button->onClick.ListenAlways([this] {
        if (mWidget) mWidget->ShowArea(mArea);
    });
}

void UITeamIssueEntry::Setup(TeamArea inArea, const std::vector<TeamIssue>& inIssues,
                             UIMatchScreenCoachFeedbackPanel& inWidget) {
    mArea = inArea;
    mWidget = inWidget;
    GetObject().SetActive(true);
    std::vector<TeamIssue> issues;
    std::ranges::copy_if(inIssues, std::back_inserter(issues),
                         [&](const TeamIssue& inIssue) { return inIssue.GetArea() == inArea; });
    // Counted before the list is filled up with low form below. The count then stays 0, and
    // SetLabels offers no details.
    auto count = static_cast<int32_t>(issues.size());
    // Nobody better can come on for them, but footballers in low form are still the reason.
    if (count == 0 && inArea == TeamArea::Form) issues = FindLowForm();
    std::string description;
    for (const TeamIssue& issue : issues) {
        if (!description.empty()) description += "\n";
        description += issue.GetDescription(CurrentMatch::Get().GetPlayerTeam());
    }
    descriptionLabel->SetText(description);
    descriptionLabel->GetObject().SetActive(!description.empty());
    SetLabels(count);
}

void UITeamIssueEntry::SetLabels(int32_t inIssueCount) {
    constexpr int32_t texts[] = {10001473, 10001472, 10001506};                     // fine, warning, serious
    constexpr int32_t helps[] = {10082040, 10082041, 10082042, 10082043, 10082044}; // by area
    headerLabel->SetText(UIMatchScreenCoachFeedbackPanel::GetAreaName(mArea));
    // Texts are picked by the number of the area, here and in GetAreaName: a new area needs one in
    // both lists, at its own place.
    GameUtility::SetTextOptional(helpLabel, Localisation::Localise(helps[Number(mArea)]));
    float score = GetScore(mArea, inIssueCount);
    // A score of 1 is fine, 0.5 a warning, 0 or less serious. Comparing with exactly 1 works, as
    // GetScore returns it without rounding.
    size_t state = score == 1 ? 0 : score > 0.3f ? 1 : 2;
    // If low form is all, nobody better is on the bench, and there are no details to open.
    bool hasDetails = score != 1 && inIssueCount > 0;
    button->SetInteractable(hasDetails);
    GameUtility::SetActive(infoContainer, hasDetails);
    classificationLabel->SetText(Localisation::Localise(texts[state]));
    if (state < classificationColors.size()) {
        classificationLabel->SetColour(classificationColors[state]);
        GameUtility::SetColor(icon, classificationColors[state]);
    }
    if (state < classificationIcons.size()) GameUtility::SetSpriteOptional(icon, classificationIcons[state]);
}

// The panel

void UIMatchScreenCoachFeedbackPanel::Created() {
    backButton->onClick.ListenAlways([this] { ShowAreas(); });
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
    SetMode(Mode::IssueAreas);
}

std::string UIMatchScreenCoachFeedbackPanel::GetAreaName(TeamArea inArea) {
    constexpr int32_t names[] = {10017550, 10017551, 10017552, 10017553, 10017554};
    return Localisation::Localise(names[Number(inArea)]);
}

void UIMatchScreenCoachFeedbackPanel::OnEnter() {
    UIStatsOverlayBase::OnEnter();
    mCurrentMinute = -1;
    SetMode(Mode::IssueAreas);
    // What is ordered elsewhere may solve an issue as well.
    mOnOrder = CurrentMatch::Get().OnOrderAddedEvent.Listen([this](const BaseStrategyOrder&) {
        // Not while the panel is on: the next OnUpdate would go back to the list of areas as soon
        // as one remedy of an open area had been ordered.
        if (!IsOn()) mCurrentMinute = -1;
    });
}

void UIMatchScreenCoachFeedbackPanel::Enabled() {
    // Catches up on a pending refresh as soon as the panel is seen. Without an active match there
    // is nothing to ask.
    if (mCurrentMinute < 0 && CurrentMatch::IsActive()) OnUpdate();
}

// Updated although the clock stands still, as the user may have just solved an issue.
void UIMatchScreenCoachFeedbackPanel::ShowAreas() {
    mCurrentMinute = -1;
    OnUpdate();
}

void UIMatchScreenCoachFeedbackPanel::OnUpdate() {
    auto minute = static_cast<int>(CurrentMatch::Get().GetCurrentTime());
    // With -1 this lets any minute through. If the kick-off puts the clock back, say from 47 to
    // 45, nothing is refreshed until 48 unless somebody asks for it.
    if (minute <= mCurrentMinute) return;
    mCurrentMinute = minute;
    mCurrentTeamIssues =
        TeamIssuesHelper::GetCurrentTeamIssues(CurrentMatch::Get(), CurrentMatch::Get().GetPlayerTeam());
    teamIssuesGridList->HideAllEntries();
    for (int32_t i = 0; i < Number(TeamArea::Count); i++)
        teamIssuesGridList->GetOrCreateNextItem<UITeamIssueEntry>()->Setup(static_cast<TeamArea>(i),
                                                                           mCurrentTeamIssues, *this);
    // An empty list isn't enough: footballers in low form without a better substitute are missing
    // from it.
    bool isWell = mCurrentTeamIssues.empty() && FindLowForm().empty();
    GameUtility::SetActive(noIssuesContainer, isWell);
    GameUtility::SetActive(currentIssuesContainer, !isWell);
    // A new minute therefore also closes an open area, whose entries were made from the former
    // issues.
    SetMode(Mode::IssueAreas);
}

void UIMatchScreenCoachFeedbackPanel::SetMode(Mode inMode) {
    GameUtility::SetActive(specificAreaContainers, inMode == Mode::SpecificArea);
    GameUtility::SetActive(issueAreaContainers, inMode == Mode::IssueAreas);
}

void UIMatchScreenCoachFeedbackPanel::ShowArea(TeamArea inArea) {
    mArea = inArea;
    GameUtility::SetTextOptional(areaLabel, GetAreaName(inArea));
    recomendationGrid->HideAllEntries();
    bool hasRemedy = false;
    for (const TeamIssue& issue : mCurrentTeamIssues) {
        if (issue.GetArea() != inArea) continue;
        // One issue that can be helped is enough to show the confirm button.
        hasRemedy |= issue.CanHelp(CurrentMatch::Get());
        recomendationGrid->GetOrCreateNextItem<UITeamIssueActionEntry>()->Setup(issue);
    }
    GameUtility::SetActive(confirmButton, hasRemedy);
    SetMode(Mode::SpecificArea);
}

// Nothing is ordered twice: an entry ignores the button once its remedy is under way.
void UIMatchScreenCoachFeedbackPanel::OnConfirmButton() {
    // Goes only through the entries in use, as the grid may still hold hidden ones from an area
    // with more issues.
    for (int32_t i = 0; i < recomendationGrid->NextIndex(); i++)
        recomendationGrid->Get<UITeamIssueActionEntry>(i)->OnButton();
    ShowAreas();
}
