#pragma once

#include "competitions/CompetitionData.h"
#include "ui/competitions/ViewedCompetition.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class UICompetitionsData;

// The groups of a cup, one at a time, starting with the user's: table and matches. A league among friends is
// shown as a single group, with only the user's matches.
class GroupStageScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;
    static constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ"; // the groups' names

    COMPONENT(GroupStageScreen, UIScreen, teamEntriesList, divider, fixturesGridList, fixtureDividers,
              competitionsData, knockoutButton, groupUpButton, groupDownButton, groupLabel, groupContainers,
              leagueSpace)
    Required<GridList> teamEntriesList;       // of UILeagueTeamEntry
    Ref<Object> divider;                      // in their column, below the two that qualify or the leader
    Required<GridList> fixturesGridList;      // of UIFixtureEntry
    std::vector<Ref<Object>> fixtureDividers; // one before each match day
    Ref<UICompetitionsData> competitionsData;
    Ref<Button> knockoutButton;
    Required<Button> groupUpButton, groupDownButton;
    Required<Label> groupLabel;
    std::vector<Ref<Object>> groupContainers; // buttons to the other groups and to the knockout
    Ref<Object> leagueSpace;

    // `isMatchFlow`: the continue button leads to the user's next match.
    void SetupCompetition(Competition inCompetition, bool isMatchFlow = false) {
        mCompetition = inCompetition;
        mIsMatchFlow = isMatchFlow;
    }
    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnContinueButton() override;
    bool IsOutdated() const override { return mCompetition.IsGone(); }

private:
    void ShowGroups();
    void GoToCupScreen();
    void SetGroup(int32_t inIndex);

    ViewedCompetition mCompetition = Competition::SuperLeagueCup;
    bool mIsMatchFlow = false;
    std::vector<std::shared_ptr<LeagueData>> mGroupsData;
    int32_t mGroupIndex = -1; // the user's, until another one is chosen
    bool mIsLeague = false;
};
