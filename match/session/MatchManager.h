#pragma once
// The match that the user plays or watches. It moves the clock, has the match simulated ahead of it, takes
// the orders of both managers and goes from kick-off to the final whistle. Each match has one of its own.
//
// Screens read the match as it is at the clock's time: GetCurrentFrame, GetStatistics,
// GetCurrentMatchHistoryData. These are cheap enough to call in every frame.

#include "match/base/MatchEvent.h"
#include "match/session/GameTimer.h"
#include "match/session/MatchHighlightManager.h"
#include "match/session/MatchState.h"
#include "match/session/MatchSurroundings.h"
#include "platform/scene/Routine.h"

class BaseStrategyOrder;
class LocalTacticalStatusHub;
class MatchHighlightSaveData;
class MatchStatistics;
class SimulationManager;
class SimulationTeamData;
class StrategyOrderController;
class Team;
struct MatchHistoryEntry;
struct MatchInputs;
struct MatchRecord;
struct MatchStage;
struct PenaltiesData;
struct SimulationData;
struct SquadUserData;

class MatchManager : public Referable {
public:
    using MatchState = ::MatchState;
    using Result = MatchServices::Result;
    using TeamPtr = std::shared_ptr<Team>;
    using OrderPtr = std::shared_ptr<BaseStrategyOrder>;

    static inline MatchServices services;
    MatchSettings settings; // set before the match starts
    MatchViewer viewer;     // set by the match screen
    // The talk before kick-off, which only live matches have. If the user picks none, it is the first one.
    int32_t selectedFirstHalfOption = -1;

    MatchManager();
    ~MatchManager() override;

    // The steps to kick-off, in this order, taken by the GameState that plays the match. Before OnStart:
    // match.settings = App::instance->networkManager->GetMatchSettings();
    void SetupTeam(TeamPtr inTeam, int inIndex); // the home team is 0 and kicks off
    bool AllTeamsReady() const;
    void CalculateHomeTeam(); // who plays at home, and in which kits
    static void CalculateHomeTeam(Team& ioHome, Team& ioAway);
    void SetRandomSeed(int32_t inSeed) { mRandomSeed = inSeed; }
    void OnStart(); // an opponent who isn't online gets a bot as manager
    bool IsReadyToContinueStart();
    void ContinueStart();
    void ReCalculate();
    void StartMatch();
    // Called in each frame from then on. Throws what has failed on the worker's thread.
    void OnUpdate();
    void StoreReplay(); // once
    bool IsStored() const { return mIsStored; }
    // The end of the match: saves it, drops all listeners and stops all routines.
    void OnMatchEnd();
    void ReleaseFrames(); // after the final whistle, while its result is still shown
    // The app quits or reloads, perhaps in the middle of a match.
    void OnApplicationQuit();
    void OnReload() { OnApplicationQuit(); }

    // Instead of all that: sets up a past match that is only watched. It has no consequences, and the caller
    // moves its clock.
    void SetupReplay(const MatchRecord& inMatch, std::unique_ptr<SimulationManager> inSimulationManager);
    void SetReplayTime(float inTime);

    // For a match that was interrupted: it gets the saved data before OnStart, and its state once it has
    // caught up.
    void SetReconnectionData(const MatchRecord& inMatch, float inMatchTime,
                             std::vector<float> inPlayerPauseTimers);
    void ReconnetSetState(MatchState inState, std::optional<int> inForfeitingTeam = {});

    void SetState(MatchState inState);
    MatchState GetMatchState() const { return mMatchState; }
    bool IsActive() const { return mMatchState != MatchState::None; }
    bool IsPlayingOnline() const { return static_cast<bool>(settings.online); }
    bool IsPlayingBotInEvent() const;
    // Whether to show what the opponent is doing: they are online, or a bot that pretends to be.
    bool IsShowingLiveStatus() const { return IsPlayingOnline() || IsPlayingBotInEvent(); }

    // The teams. A Team argument only tells whose team is meant: any object of the user's club stands for the
    // user's team.
    const std::array<TeamPtr, 2>& GetTeams() const { return mTeams; }
    Team& GetTeamByID(int inIndex) const { return *mTeams.at(inIndex); }
    Team& GetHomeTeam() const { return GetTeamByID(0); }
    Team& GetAwayTeam() const { return GetTeamByID(1); }
    Team& GetPlayerTeam() const;
    Team* GetOpponent(const Team& inTeam) const;
    int GetTeamID(const Team& inTeam) const;

    // Time
    float GetCurrentTime() const; // match minutes; it runs on through stoppage time and the break
    void SetCurrentTime(float inTime);
    float GetCurrentTime01() const;
    // Events at exactly the clock's time are before this.
    Fix GetEndOfMoment() const;
    bool IsSecondHalf() const;
    // The break begins on the way to the tunnel. Substitutions made in it don't wait for a stoppage.
    bool IsBreak() const;
    float GetStateChangeTimer() const { return mStateChangeTimer; } // seconds until the next state
    float GetStateChangeTimer01() const { return mStateChangeTimer / mStateChangeDuration; }
    // Seconds left of the slow-down, or of a time-out.
    float GetEventPauseTimer() const { return mEventPauseTimer; }
    // Seconds for which the clock has waited for the game server.
    float GetTimeWaitingForServerUpdate() const { return mTimeWaitingForServerUpdate; }
    GameTimer gameTimer;

    // The match at the clock's time. There is no frame and no team data before the match has started.
    FramePtr GetCurrentFrame() const;
    std::shared_ptr<const SimulationTeamData> GetLatestTeamData(const Team& inTeam) const;
    const MatchStatistics& GetStatistics() const;
    // The simulation itself: other frames and all events. Throws before the start.
    SimulationManager& GetSimulationManager() const;
    // Replaces the one that OnStart makes, for tests and tools.
    void SetSimulationManager(std::unique_ptr<SimulationManager> inSimulationManager);
    MatchHighlightManager matchHighlightManager;

    // Orders (MatchManagerOrders.cpp). Each takes effect a little after the clock's time. Online, it goes to
    // the game server and comes back by OnServerOrder.
    void AddOrder(OrderPtr inOrder);
    void OnServerOrder(OrderPtr inOrder); // of either manager; an invalid one is dropped
    const StrategyOrderController* GetStrategyOrderController() const; // null before the start
    // The team's last order that had been executed by then.
    OrderPtr GetStrategyOrderOnTimestamp(float inTime, int inTeam) const;
    int32_t GetMentality(const Team& inTeam) const; // the last one ordered, even before it is due
    void OnSkipToEnd();
    bool IsSkipToEnd() const { return gameTimer.isSkipToEnd; }
    bool hasSkippedTalk = false; // the user skipped ahead or gave up before the half-time talk
    // The user gives up: the match ends at once, and counts as lost.
    void Forfeit();
    void OnForfeit(int inTeam, int32_t inGoals); // either team, which loses by this many goals
    std::optional<int> GetForfeitingTeam() const { return mForfeitingTeam; }
    int32_t GetForfeitGoals(int inTeam) const; // by how many the team would lose if it gave up now

    // Pauses, half time and chat
    void ReadyToStartSecondHalf();
    void ShortenBreak(float inSecondsLeft); // for a user who was away while it went on for the other one
    void ReadyToStartSecondHalfFromServer() { mIsReadyToStartSecondHalfFromServer = true; }
    // A time-out: the match stands still for half a minute. There are none where somebody else would have to
    // wait.
    int32_t GetTacticalPausesLeft() const;
    void StartTacticalPause();
    void ReadyToResumeTacticalPause();
    bool IsInTacticalPause() const { return mIsInTacticalPause; }
    PlayerConnectionStatus GetConnectionStatus(int inTeam) const;
    UserMatchState GetOpponentMatchState() const;
    float GetPlayerPauseTimer(int inTeam) const; // seconds left for making changes in this half
    float GetPlayerPauseTimer01(int inTeam) const;
    std::vector<float> GetPlayerPauseTimers() const; // empty except in an event match against a bot
    void SendChatMessage(const ChatMessage& inMessage);
    void OnChatMessage(const ChatMessage& inMessage) { OnChatMessageEvent(inMessage); }
    // What a bot does that pretends to be an online opponent. The callback comes after the pause, but not
    // always.
    void DoBotPause(std::function<void()> inCallback);
    void DoBotDisconnection();

    // Results (MatchManagerResults.cpp)
    Result GetTeamResult(const Team& inTeam) const;
    const PenaltiesData* GetPenaltiesData() const { return mPenaltiesData.get(); } // null without a shoot-out
    float GetTeamOVRDelta(const Team& inTeam) const; // by how much its squad is better than the other's
    // The match so far; null before it has started. The second one makes a new object, which the caller may
    // change.
    std::shared_ptr<const MatchHistoryEntry> GetCurrentMatchHistoryData() const;
    std::shared_ptr<MatchHistoryEntry> BuildMatchHistoryEntry() const;
    MatchRecord GetMatchRecord() const; // from which it can be continued or watched again
    // The stadium and the light in which the match was first shown. Replays use the same.
    void SetStage(const MatchStage& inStage);
    const MatchStage* GetStage() const; // null if none has been set
    void SendMatchEndAnalyticsEvent() const;
    void ParseResult(const std::shared_ptr<SquadUserData>& inSquadUserData);

    // Raised on the main thread. All listeners are dropped at the end of the match.
    Event<MatchState> OnMatchStateChanged;
    Event<const SimulationData&> OnMatchPauseEvent;     // the clock slows down for it
    Event<const BaseStrategyOrder&> OnOrderQueuedEvent; // ordered while the clock stands still
    Event<const BaseStrategyOrder&> OnOrderAddedEvent;
    Event<const ChatMessage&> OnChatMessageEvent;

    // Starts a routine that is stopped at the end of the match at the latest.
    void StartRoutine(Routine inRoutine);

private:
    // The way to kick-off
    std::shared_ptr<MatchInputs> MakeInputs() const;
    void AddPreMatchOrders(int inTeam);

    // The steps of a frame
    void AdvanceClock();
    void FollowClock();
    void ShortenStoppage();
    void UpdateSkipSpeed();
    void ShowNextFrame();
    void UpdatePausableEvents();
    void CheckForCaptainRedCard();
    void UpdateSlowDown();
    void UpdateStatusHub();
    void UpdateState();

    bool IsOnWayToTunnel() const;
    bool EnterHalfTime();
    void EnterHalfTimeOver();
    bool AreTeamsReadyForBreak() const;
    bool IsOver() const;
    bool RequiresPenalties() const;
    void CalculatePenalties();
    void SendStartAnalytics() const;
    void SendMatchAnalytics(const char* inEvent) const;

    Routine UnpauseBotAction(int inTeam, float inSeconds, std::function<void()> inCallback);
    Routine Reconnect(int inTeam);
    void StopRoutines();

    std::array<TeamPtr, 2> mTeams;
    int32_t mRandomSeed = 2100777469;
    std::string mHighlightID;
    std::unique_ptr<MatchRecord> mRecord; // as it started; without orders, unless it is resumed
    std::unique_ptr<SimulationManager> mSimulationManager;
    std::optional<float> mResumedTime; // from where an interrupted match goes on
    std::vector<float> mReconnectPlayerTimers;
    bool mWaitingOnStart = false;
    bool mIsReplay = false;
    bool mIsStored = false;

    MatchState mMatchState = MatchState::None;
    float mStateChangeTimer = 0;
    float mStateChangeDuration = 0;
    bool mIsReadyToStartSecondHalfFromServer = false;

    FramePtr mCurrentFrame;                       // shown last
    std::vector<SimulationData> mEventsTriggered; // those that have already slowed the clock down
    float mEventPauseTimer = 0;                   // seconds; also of a time-out
    bool mIsInTacticalPause = false;
    float mSkipHighlightTime = 0; // until then a skipped match runs slowly enough to show what has happened
    float mTimeWaitingForServerUpdate = 0;
    std::optional<int> mForfeitingTeam;
    int32_t mForfeitGoals = 0;
    int32_t mDismissedCaptainID = -1; // the user's captain who was sent off last

    std::unique_ptr<LocalTacticalStatusHub> mStatusHub; // only against a bot that pretends to be online
    std::unique_ptr<MatchStatistics> mStatistics;
    std::shared_ptr<PenaltiesData> mPenaltiesData;
    mutable std::shared_ptr<const MatchHistoryEntry> mCurrentData;
    mutable float mCurrentDataTime = -1;
    std::vector<RoutineHandle> mRoutines;
};
