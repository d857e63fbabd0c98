#pragma once

#include "match/session/TeamIssuesHelper.h"
#include "platform/base/Colour.h"
#include "platform/base/Event.h"
#include "platform/ui/Sprite.h"
#include "ui/match/UIStatsOverlays.h"

class Button;
class UIMatchScreenCoachFeedbackPanel;

// One thing that is wrong, with the coach's remedy. It can be ordered once.
class UITeamIssueActionEntry : public Component {
public:
    COMPONENT(UITeamIssueActionEntry, Component, button, buttonText, descriptionLabel, headerLabel,
              actionResultCurrentLabel, actionResultTargetLabel, actionDoneContainer, remedyContainer)
    Required<Button> button;
    Required<Label> buttonText, descriptionLabel, headerLabel;
    Required<Label> actionResultCurrentLabel, actionResultTargetLabel; // as it is, and as it will be
    Ref<Object> actionDoneContainer;
    Ref<Object> remedyContainer; // hidden if there is no remedy

    void Setup(const TeamIssue& inIssue);
    void OnButton();

protected:
    void Created() override;

private:
    TeamIssue mIssue;
    bool mIsDone = false;
};

// One area of the team and how it does.
class UITeamIssueEntry : public Component {
public:
    COMPONENT(UITeamIssueEntry, Component, icon, headerLabel, classificationLabel, descriptionLabel, button,
              helpLabel, infoContainer, classificationColors, classificationIcons)
    Ref<Image> icon;
    Required<Label> headerLabel, classificationLabel, descriptionLabel;
    Required<Button> button;
    Ref<Label> helpLabel; // what the area is about
    Ref<Object> infoContainer;
    // Fine, warning, serious
    std::vector<Colour> classificationColors;
    std::vector<Sprite> classificationIcons;

    void Setup(TeamIssue::Area inArea, const std::vector<TeamIssue>& inIssues,
               UIMatchScreenCoachFeedbackPanel& inWidget);

protected:
    void Created() override;

private:
    void SetLabels(int32_t inIssueCount);

    TeamIssue::Area mArea = TeamIssue::Area::Count;
    Ref<UIMatchScreenCoachFeedbackPanel> mWidget;
};

// What the coach thinks of the user's team: five areas, and behind each what is wrong with it.
class UIMatchScreenCoachFeedbackPanel : public UIStatsOverlayBase {
public:
    CLASS_ENUM(Mode, IssueAreas, SpecificArea)

    COMPONENT(UIMatchScreenCoachFeedbackPanel, UIStatsOverlayBase, noIssuesContainer, currentIssuesContainer,
              specificAreaContainers, issueAreaContainers, teamIssuesGridList, recomendationGrid, areaLabel,
              backButton, confirmButton)
    Ref<Object> noIssuesContainer, currentIssuesContainer;
    std::vector<Ref<Object>> specificAreaContainers, issueAreaContainers; // by the mode
    Required<GridList> teamIssuesGridList;                                // of UITeamIssueEntry
    Required<GridList> recomendationGrid;                                 // of UITeamIssueActionEntry
    Ref<Label> areaLabel;
    Required<Button> backButton;
    Ref<Button> confirmButton; // orders all remedies at once

    void OnEnter() override;
    void OnUpdate() override; // each minute of the match

    void ShowArea(TeamIssue::Area inArea);
    static std::string GetAreaName(TeamIssue::Area inArea);

protected:
    void Created() override;
    void Enabled() override;

private:
    void ShowAreas();
    void SetMode(Mode inMode);
    void OnConfirmButton();

    int mCurrentMinute = -1;
    std::vector<TeamIssue> mCurrentTeamIssues;
    TeamIssue::Area mArea = TeamIssue::Area::Count;
    Subscription mOnOrder;
};
