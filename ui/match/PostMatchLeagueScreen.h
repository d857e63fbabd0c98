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
    TriggerInformation xpParticles; // they fly to the counter of the career road
    Required<UILeagueMatchRewardWidget> leagueMatchRewardWidget;
    Required<UIMatchIncomeEntry> matchIncome;            // for the result, beside that reward
    std::vector<Ref<Object>> leagueContainer;            // only for a match of the career league
    Ref<Object> nextMatchContainer, seasonOverContainer; // one of them
    Required<UITeamData> nextTeamData;                   // the next opponent
    std::vector<Ref<UIWinLossEntry>> nextTeamForm;       // that club's last results, the newest last
    Required<Label> homeAwayLabel;
    Required<Label> previousPositionLabel, positionLabel; // in the table, before the match and now
    std::vector<Ref<Object>> cupContainer;                // only for a cup match, with all that follows
    Required<UICompetitionsData> competitionData;
    Required<Label> nextRoundLabel;
    Required<UIFixtureEntry> fixtureEntry;
    Required<Label> cupHomeAwayLabel;
    std::vector<Ref<Object>> containersOffForChampionState;
    Ref<Object> knockedOutContainer, wonCupContainer; // one of them, if the cup is over for the user
    Required<Label> standingLabel;                    // how far the user has come; in a league the place
    Required<UITeamData> championTeamData;
    Ref<Object> titleContainer; // in place of the result, if the user has won the league or the cup
    Required<Label> titleLabel;
    Required<Rectangle> titleArea;  // for the stadium, while only the title is celebrated
    Required<Rectangle> trophyArea; // after that, above the panels: shows the champions and the trophy
    Required<Object> panels;        // shown after the celebration
    std::vector<Ref<Animator>> animators;
    Required<Rectangle> stadiumArea; // where the user's team is seen in front of the fans

    void OnStart() override;
    void OnEnter() override;
    void OnLateUpdate() override;
    void OnExit() override;
    // The first press only ends the animations that still run.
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

    Ref<StadiumScene> mStadium; // null unless it shows the user's team
    bool mIsTitle = false;      // a title was won with this match
    bool mIsMoment = false;     // and it is still being celebrated
    double mMomentEndedAt = -1;
    int32_t mExperience = 0;       // gained with this match
    int32_t mExperienceFlying = 0; // the part of it that still flies to the top bar
};
