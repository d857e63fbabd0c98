#pragma once

#include "ui/competitions/ViewedCompetition.h"
#include "ui/framework/UIScreen.h"

class GridList;
class Label;
class Team;
class UICompetitionsData;
class UIFinancesButton;
class UIFixtureEntry;
class UILeagueMatchRewardWidget;
class UIMatchTicketsWidget;
struct LeagueStandingsEntry;
struct MatchData;
struct ScoutingData;

// The last screen before a match: the opponent, the other matches of the round, and problems of the squad.
// Continue starts the match. Set the competition with SetupCompetition before opening it.
class FixtureScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(FixtureScreen, UIScreen, playerMatchFixture, fixturesGrid, fixturesContainer, prizeContainers,
              prizeLabel, prizeGrid, fixtureRoundLabel, leagueContainers, leagueMatchRewardWidget,
              competitionsData, competitionsContainers, liveMatchContainer, injuredContainer, injuredList,
              contractEndingContainer, contractEndingList, outOfPositionContainer, scoutOpponent,
              scoutingAvailableContainers, scoutingDoneContainers, matchTicketContainer)
    Required<UIFixtureEntry> playerMatchFixture;
    Required<GridList> fixturesGrid; // of UIFixtureEntry: the others of the round
    Ref<Object> fixturesContainer;
    std::vector<Ref<Object>> prizeContainers; // for a final: what the user can win
    Ref<Label> prizeLabel;
    Required<GridList> prizeGrid; // of UICompetitionsRewardsEntry
    Ref<Label> fixtureRoundLabel;
    // For the career league, and for all others
    std::vector<Ref<Object>> leagueContainers, competitionsContainers;
    Ref<UILeagueMatchRewardWidget> leagueMatchRewardWidget;
    Ref<UICompetitionsData> competitionsData;
    Ref<Object> liveMatchContainer; // against another user

    // What is wrong with the squad. Nobody injured may start.
    Ref<Object> injuredContainer, contractEndingContainer, outOfPositionContainer;
    Required<GridList> injuredList, contractEndingList; // of UISquadIssueEntry

    Required<UIFinancesButton> scoutOpponent; // a report on the opponent, paid for once
    std::vector<Ref<Object>> scoutingAvailableContainers, scoutingDoneContainers;

    Ref<UIMatchTicketsWidget> matchTicketContainer; // shown where a match costs a ticket

    void SetupCompetition(Competition inCompetition) { mCompetition = inCompetition; }
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    UIManager::NavigationResult OnContinueButton() override;
    bool IsOutdated() const override { return mCompetition.IsGone(); }

private:
    using Standings = std::vector<LeagueStandingsEntry>;

    bool IsLeague() const;
    bool CostsTicket() const;
    void ShowMatch();
    void ShowLeagueRound();
    void ShowCupRound();
    void ShowRound(const MatchData& inOwn, const std::vector<MatchData>& inMatches,
                   const Standings& inStandings);
    void ShowPrize(bool inIsFinal);
    void ShowKits();
    void ShowSquadIssues();
    void RecoverSquad();
    void SetupScouting(const std::string& inOpponentID, const ScoutingData* inReport, int64_t inStartTimeUTC);
    void OnScoutOpponentButton(bool inWatchAd);
    void LoadScoutReportScreen();

    std::shared_ptr<Team> mTeam; // the opponent's, once it is loaded
    std::string mHomeID;
    std::string mOpponentID;
    int32_t mRound = 0; // play-offs continue the league's count
    ViewedCompetition mCompetition = Competition::CareerLeague;
};
