#pragma once
// The user plays a match. This state does everything around the match: it prepares both teams, shows the
// opponent, starts and updates the match, reports the result to the backend and shows the screens that
// follow. The match itself is run by the MatchManager.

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

    // Called before the state is entered. Without save data the opponent is loaded by id. `inSentClub` is the
    // user's club as it was sent to the opponent's device in an online match: it plays in that form, even if
    // it has changed since.
    void SetupMatchVsAI(const std::string& inOpponentID, bool inIsAwayGame,
                        std::shared_ptr<SaveData> inOpponentSaveData = nullptr,
                        std::shared_ptr<SaveData> inSentClub = nullptr);
    void SetSeed(int32_t inSeed) { mSeed = inSeed; }

    // Called by this state, the continue button or the game server; only the first call counts.
    void StartMatch();
    // Cancels the match and returns to club management.
    void CallOff();
    // Called by the match screen when the match is over.
    void OnMatchEnd();

    InternalState GetInternalState() const { return mState; }
    void SetState(InternalState inState);
    int32_t GetSeed() const { return mSeed; }
    Stadium GetStadiumType() const { return mStadiumType; }
    int32_t GetAttendance() const { return mFanAttendance; }  // -1 once a match elsewhere is reported
    float GetPreMatchTimer() const { return mPreMatchTimer; } // seconds until an online match starts
    float GetPreMatchTimer01() const;
    // Null until the backend has answered.
    const MatchEndResultPtr& GetMatchEndResult() const { return mMatchEndResult; }
    void SetMatchEndResults(MatchEndResultPtr inResult) { mMatchEndResult = std::move(inResult); }

    // Applies the changes that a match has brought to the career.
    static MatchEndResultPtr OnMatchEndResultCommon(const std::string& inAnswer);
    // The scorers, each once, in the order of their first goals.
    static std::vector<PlayFabInterfaces::StatisticsData>
    GetStatisticsData(std::span<const MatchHistoryEntry::GoalData> inGoals);
    static void Update3DPlayerUsage();
    // Shows the user's own stadium again. Called when the coach's report opens, which hides the change.
    static void ReturnToOwnGround();
    // Makes the club stronger in early matches, and after several defeats in a row.
    static void ApplyTutorialLeagueBoost(Team& ioTeam);
    // May be above the capacity of the stadium, if many fans want to come.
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
    std::string mMatchEndAnswer; // the backend's answer, until the career is ready to apply it
    MatchEndResultPtr mMatchEndResult;
    float mTransitionTimer = 0; // seconds until the current step ends by itself
    int32_t mFanAttendance = 0;
    bool mStartedLoadingScreens = false;
    float mTeamsReadyTime = 0; // seconds
    bool mStartingMatch = false;
};
