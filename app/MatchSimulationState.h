#pragma once
// The user plays a match. This state leads through all that lies around it: both teams are got ready, the
// opponent is shown, the match starts and is stepped, its result goes to the backend, and after the screens
// that follow it the career goes on. The match itself is the MatchManager's.

#include "backend/contract/CompetitionFunctions.h"
#include "career/GameState.h"
#include "match/session/MatchHistoryEntry.h"

#include <span>

class MatchManager;
class Team;
struct ExecuteFunctionResult;

class MatchSimulationState : public GameState {
public:
    // Stored by number with an interrupted match.
    CLASS_ENUM(InternalState, None = -1, PrepareTeams = 0, RevealOpponentTeam, LoadingIntoMatch, PreMatch,
               MatchInProgress, PostMatchRewards, PostMatchRewardsMultiplayer, PostMatchLeague,
               PostMatchFriendly, PostMatchNewsPaper, PostMatchCoachReport, EndSeason, LoadingOutOfMatch)
    // Where it is played. Brackwell is the one special stadium, which belongs to nobody.
    CLASS_ENUM(Stadium, Home, Away, Brackwell)
    using MatchEndResult = PlayFabInterfaces::OnMatchEndResult;
    using MatchEndResultPtr = std::shared_ptr<const MatchEndResult>;

    State GetState() const override { return State::MatchSimulationState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::matchScreenSet; }
    void OnEnter() override;
    void OnUpdate() override;
    void OnContinueButton() override;

    // Before the state is entered. An opponent without records is looked up by his id. Online the user's club
    // plays as the other game has got it, whatever has changed since.
    void SetupMatchVsAI(const std::string& inOpponentID, bool inIsAwayGame,
                        std::shared_ptr<SaveData> inOpponentSaveData = nullptr,
                        std::shared_ptr<SaveData> inSentClub = nullptr);
    void SetSeed(int32_t inSeed) { mSeed = inSeed; }

    // Once, whoever asks for it first: the continue button or the game server.
    void StartMatch();
    // There will be no match: back to the club.
    void CallOff();
    // The match screen tells that the match is over.
    void OnMatchEnd();

    InternalState GetInternalState() const { return mState; }
    void SetState(InternalState inState);
    int32_t GetSeed() const { return mSeed; }
    Stadium GetStadiumType() const { return mStadiumType; }
    int32_t GetAttendance() const { return mFanAttendance; }  // -1 once it is reported from elsewhere
    float GetPreMatchTimer() const { return mPreMatchTimer; } // seconds until an online match starts
    float GetPreMatchTimer01() const;
    // Null until the backend has answered.
    const MatchEndResultPtr& GetMatchEndResult() const { return mMatchEndResult; }
    void SetMatchEndResults(MatchEndResultPtr inResult) { mMatchEndResult = std::move(inResult); }

    // Takes over what a match has changed in the career.
    static MatchEndResultPtr OnMatchEndResultCommon(const std::string& inAnswer);
    // The scorers, each once, in the order of their first goals.
    static std::vector<PlayFabInterfaces::StatisticsData>
    GetStatisticsData(std::span<const MatchHistoryEntry::GoalData> inGoals);
    static void Update3DPlayerUsage();
    // Behind the coach's report nobody sees how the stadium changes. What follows shows the own one.
    static void ReturnToOwnGround();
    // The club is stronger than usual: in early matches, and after defeats in a row.
    static void ApplyTutorialLeagueBoost(Team& ioTeam);
    // Above what the stadium holds, if many want to come.
    static int32_t CalculateAttendance(int32_t inSeed, int32_t inCapacity, const PlayerUserData* inHome);

private:
    // The steps up to kick-off
    void UpdatePrepareTeams();
    void EnterRevealOpponentTeam();
    void UpdateRevealOpponentTeam();
    void EnterLoadingIntoMatch();
    void UpdateLoadingIntoMatch();
    void EnterPreMatch();
    void UpdatePreMatch();
    void ContinueStartWhenReady();
    void ContinueStartMatch();
    void EnterMatchInProgress();

    // The result
    void ReportCareerMatch();
    void ReportEventMatch();
    void ReportMultiplayerMatch();
    void ReadMatchEndAnswer();
    void OnMatchEndComplete();

    // The steps after full time
    void LeaveFullTime();
    void EnterPostMatchRewards();
    void RequestSharedGains();
    void TryLeaveMultiplayerRewards();
    void EnterPostMatchLeague();
    void EnterPostMatchFriendly();
    void LeaveCoachReport();
    void GoToPostCompetition();
    void EnterLoadingOutOfMatch();
    void EndMatch();

    Stadium mStadiumType = Stadium::Home;
    InternalState mState = InternalState::None;
    int32_t mSeed = 0;
    float mPreMatchTimer = 20;
    std::string mMatchEndAnswer; // as it came, until the career takes it
    MatchEndResultPtr mMatchEndResult;
    float mTransitionTimer = 0; // seconds left of a step that only shows something
    int32_t mFanAttendance = 0;
    bool mStartedLoadingScreens = false;
    float mTeamsReadyTime = 0; // seconds
    bool mStartingMatch = false;
};
