#pragma once

#include "competitions/CompetitionData.h"
#include "ui/competitions/ViewedCompetition.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Label;
class UICompetitionsData;

// One group of a cup after the other, at first the user's: its table and its matches. A league among friends
// is shown as one group, with the user's matches.
class GroupStageScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;
    static constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZ"; // the groups' names

    COMPONENT(GroupStageScreen, UIScreen, teamEntriesList, divider, fixturesGridList, fixtureDividers,
              competitionsData, knockoutButton, groupUpButton, groupDownButton, groupLabel, groupContainers,
              leagueSpace)
    Required<GridList> teamEntriesList;       // of UILeagueTeamEntry
    Ref<Object> divider;                      // below the two that go on, or the leader, in the same column
    Required<GridList> fixturesGridList;      // of UIFixtureEntry
    std::vector<Ref<Object>> fixtureDividers; // one before each match day
    Ref<UICompetitionsData> competitionsData;
    Ref<Button> knockoutButton;
    Required<Button> groupUpButton, groupDownButton;
    Required<Label> groupLabel;
    std::vector<Ref<Object>> groupContainers; // the ways to the other groups and to the knockout
    Ref<Object> leagueSpace;

    // With the way to the user's next match, if that is wished.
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
