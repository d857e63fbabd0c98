#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "match/session/MatchData.h"
#include "ui/framework/UIParticle.h"
#include "ui/framework/UIScreen.h"

class Label;
class StadiumScene;
class UICompetitionsData;
class UIFixtureEntry;
class UILeagueMatchRewardWidget;
class UIMatchIncomeEntry;
class UIMatchResultWidget;
class UIStatWidget;
class UITeamData;
class UIWinLossEntry;
struct CompetitionDataBase;
struct MatchHistoryEntry;

// The first screen after the final whistle: the result, what it has brought, and how the league or the
// cup goes on.
class PostMatchLeagueScreen : public UIScreen {
public:
    COMPONENT(PostMatchLeagueScreen, UIScreen, resultContainers, matchResult, playedRoundLabel,
              pointsContainer, pointsLabel, xpLabel, fansContainer, fansLabel, confettiParticlesContainer,
              xpParticles, leagueMatchRewardWidget, leagueContainer, nextMatchContainer, seasonOverContainer,
              nextTeamData, homeAwayLabel, previousPositionLabel, positionLabel, cupContainer,
              competitionData, nextRoundLabel, fixtureEntry, cupHomeAwayLabel, containersOffForChampionState,
              knockedOutContainer, standingLabel, wonCupContainer, championTeamData, experienceBar,
              matchIncome, nextTeamForm, animators, stadiumArea, titleContainer, titleLabel, titleArea,
              trophyArea, panels, leagueNameLabel)

    std::vector<Ref<Object>> resultContainers; // by MatchHistoryEntry::Result: loss, draw, win
    Required<UIMatchResultWidget> matchResult;
    Required<Label> leagueNameLabel, playedRoundLabel;
    Ref<Object> pointsContainer, fansContainer;
    Required<Label> pointsLabel, xpLabel, fansLabel;
    Required<UIStatWidget> experienceBar; // to the next reward of the career road
    Ref<Object> confettiParticlesContainer;
    TriggerInformation xpParticles; // what flies to the counter of the career road
    Required<UILeagueMatchRewardWidget> leagueMatchRewardWidget;
    Required<UIMatchIncomeEntry> matchIncome;            // for the result, beside that reward
    std::vector<Ref<Object>> leagueContainer;            // only for a match of the career league
    Ref<Object> nextMatchContainer, seasonOverContainer; // one of them
    Required<UITeamData> nextTeamData;                   // the next opponent
    std::vector<Ref<UIWinLossEntry>> nextTeamForm;       // his last results, the newest last
    Required<Label> homeAwayLabel;
    Required<Label> previousPositionLabel, positionLabel; // in the table, before the match and now
    std::vector<Ref<Object>> cupContainer;                // only for a match of a cup, with all that follows
    Required<UICompetitionsData> competitionData;
    Required<Label> nextRoundLabel;
    Required<UIFixtureEntry> fixtureEntry;
    Required<Label> cupHomeAwayLabel;
    std::vector<Ref<Object>> containersOffForChampionState;
    Ref<Object> knockedOutContainer, wonCupContainer; // one of them, where it is over for the user
    Required<Label> standingLabel;                    // in a league his place
    Required<UITeamData> championTeamData;
    Ref<Object> titleContainer; // in place of the result, for who has won the league or the cup
    Required<Label> titleLabel;
    Required<Rectangle> titleArea;  // the stadium has it all while nothing but the title counts
    Required<Rectangle> trophyArea; // above the panels: champions are seen down to the plinth
    Required<Object> panels;        // which come after that
    std::vector<Ref<Animator>> animators;
    Required<Rectangle> stadiumArea; // in which the user's team stands before the fans

    void OnStart() override;
    void OnEnter() override;
    void OnLateUpdate() override;
    void OnExit() override;
    // At first it only ends what still moves.
    UIManager::NavigationResult OnContinueButton() override;

private:
    void ShowTeam();
    void ShowGains(const MatchHistoryEntry& inMatch);
    void ShowExperience();
    void ShowLeague(const MatchHistoryEntry& inMatch);
    void ShowNextMatch();
    void ShowForm(const std::string& inClub);
    void ShowCup(const CompetitionDataBase& inCup);
    void ShowTitle(int32_t inText, CompetitionsDatabase::Competition inCompetition, int32_t inLeagueID);
    std::string_view GetJingle(bool inHasWonMatch) const;
    void ShowNextCupMatch(const CompetitionDataBase& inCup);
    Routine TriggerXP();
    bool SkipAnimations();
    void EndMoment();

    Ref<StadiumScene> mStadium; // while they are in it
    bool mIsTitle = false;      // that was won with this match
    bool mIsMoment = false;     // of the title
    double mMomentEndedAt = -1;
    int32_t mExperience = 0;       // that the match has brought
    int32_t mExperienceFlying = 0; // what of it is still on its way to the top bar
};
