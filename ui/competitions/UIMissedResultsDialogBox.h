#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "competitions/CompetitionData.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Label;
class UICompetitionsData;
class UIHomeScreenMatchHistoryEntry;
class UITeamData;

// A match that was played without the user.
class UIMissedResultsFixtureEntry : public Component {
public:
    COMPONENT(UIMissedResultsFixtureEntry, Component, teamData, resultsLabel, matchResult, roundLabel,
              penaltyScore)
    std::vector<Ref<UITeamData>> teamData; // home first, as the goals
    std::vector<Ref<Label>> resultsLabel;
    Ref<UIHomeScreenMatchHistoryEntry> matchResult;
    Ref<Label> roundLabel;
    Ref<Label> penaltyScore;

    void Setup(const MatchData& inData, int32_t inMaxRound, bool isGroupStage, bool showHeader);

private:
    std::shared_ptr<void> mPenalties;
};

// What has become of the club's cups while the user was away. Claiming pays for those matches, and marks them as
// seen.
class UIMissedResultsDialogBox : public UIDialogBox {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UIMissedResultsDialogBox, UIDialogBox, competitionRounds, competitionsData, statusContainers,
              claimRewardsButton)
    // By Competition
    std::vector<Ref<GridList>> competitionRounds; // of UIMissedResultsFixtureEntry
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<Label>> statusContainers; // how the club stands in it now
    Required<Button> claimRewardsButton;

    void OnStart() override;
    void Show() override;

private:
    void ShowCompetition(Competition inCompetition);
    void ShowResults(const CompetitionDataBase& inCup, const std::vector<MatchData>& inResults);
    void ShowStatus(const CompetitionDataBase& inCup, const MatchData& inLast);
    void OnClaimRewardsButton();
    void RevealResults();
    void OnComplete();

    std::vector<PlayFabInterfaces::RevealMatchResultsData> mRevealData;
    std::vector<PlayFabInterfaces::MatchRewardsData> mMatchRewardsData;
    Competition mScrollTarget = Competition::Count; // where the player is led to afterwards
};
