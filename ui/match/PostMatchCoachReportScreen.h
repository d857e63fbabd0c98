#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class SubstitutionOrder;
class Team;
class UIFootballersPitchPositionsWidget;
class UIHalfTimeOptionEntry;
class UIKitMakerWidget;
class UIMatchScreenFootballerEntry;
class UIPlayerData;
class UITeamEmblemWidget;

// A substitution of the match: who went off, who came on, and when.
class UICoachReportSubEntry : public Component {
public:
    COMPONENT(UICoachReportSubEntry, Component, subbedOut, subbedIn, timeLabel)
    Required<UIPlayerData> subbedOut, subbedIn;
    Required<Label> timeLabel;

    void Setup(const Team& inTeam, const SubstitutionOrder& inSubOrder);
};

// What both managers did in the match just played: their line-ups, team talks and substitutions.
class PostMatchCoachReportScreen : public UIScreen {
public:
    CLASS_ENUM(State, PlayerTeam, OpponentTeam)

    COMPONENT(PostMatchCoachReportScreen, UIScreen, pitchPositionsWidget, footballerRectTransforms,
              footballerEntries, subsGrid, noSubsContainer, teamName, formationName, uiTeamEmblemWidget,
              kitWidget, leftButton, rightButton, stateContainers, teamTalk, noTeamTalk, firstHalfTalk)
    Ref<UIFootballersPitchPositionsWidget> pitchPositionsWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot, like the entries
    std::vector<Ref<UIMatchScreenFootballerEntry>> footballerEntries;
    Required<GridList> subsGrid; // of UICoachReportSubEntry
    Ref<Object> noSubsContainer;
    Required<Label> teamName, formationName;
    Required<UITeamEmblemWidget> uiTeamEmblemWidget;
    Ref<UIKitMakerWidget> kitWidget;
    Required<Button> leftButton, rightButton;         // to the user's team, and to the other one
    std::vector<Ref<Object>> stateContainers;         // by State
    std::vector<Ref<UIHalfTimeOptionEntry>> teamTalk; // before the match and at half time
    std::vector<Ref<Object>> noTeamTalk;              // in place of a talk that wasn't given
    Ref<Object> firstHalfTalk;                        // hidden if there was no talk before the match

    void OnStart() override;
    void OnEnter() override;
    void SetState(State inState);

private:
    void SetupTeam(Team& inTeam);
    void ShowFormation(const Team& inTeam);
    void ShowTalks(int inTeam);
    void ShowSubstitutions(const Team& inTeam, int inTeamID);

    std::shared_ptr<Team> mPlayerTeam, mOpponentTeam;
};
