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

    void Setup(const MatchData& inData, const std::string& inRound); // empty: the round of the entry above

private:
    std::shared_ptr<void> mPenalties;
};

// Matches that were played without the user: in cups, among friends, or in the league after a lost
// connection. Claiming pays their rewards, and marks them as seen.
class UIMissedResultsDialogBox : public UIDialogBox {
public:
    using Competition = CompetitionsDatabase::Competition;

    CLASS_ENUM(Mode, CareerLeague, Competitions, Friends)

    COMPONENT(UIMissedResultsDialogBox, UIDialogBox, titleLabel, competitionRounds, competitionsData,
              statusContainers, claimRewardsButton, claimLabel)
    Required<Label> titleLabel;
    // By Competition. The user's tournaments with friends use five slots that are free for them: see
    // ShowFriends.
    std::vector<Ref<GridList>> competitionRounds; // of UIMissedResultsFixtureEntry
    std::vector<Ref<UICompetitionsData>> competitionsData;
    std::vector<Ref<Label>> statusContainers; // how the club stands in it now
    Required<Button> claimRewardsButton;
    Required<Label> claimLabel;

    // False if there is nothing to tell.
    static bool TryShow(Mode inMode);

    void OnStart() override;
    void Show() override { Show(Mode::Competitions); }
    void Show(Mode inMode);

private:
    void ShowLeague();
    void ShowCups();
    void ShowFriends();
    void ShowCompetition(size_t inSlot, const CompetitionDataBase* inCup, int32_t inFriendsLeague);
    void ShowResults(size_t inSlot, const CompetitionDataBase& inCup, int32_t inFriendsLeague,
                     const std::vector<MatchData>& inResults);
    void OnClaimRewardsButton();
    void RevealResults();
    void OnComplete();

    std::vector<PlayFabInterfaces::RevealMatchResultsData> mRevealData;
    std::vector<PlayFabInterfaces::MatchRewardsData> mMatchRewardsData;
    Mode mMode = Mode::Competitions;
    Competition mScrollTarget = Competition::Count; // the competition that the user is led to afterwards
};
