#pragma once
// Brings the user back into a match that was interrupted by a crash, an empty battery, or the phone needing
// the memory. During a match, a file on the device keeps what is needed to simulate it again. The next start
// does so up to where the match stood; for a match against another user it also enters the lobby again. A
// match that was left for too long ends without the user, with a made-up result.

#include "app/MatchSimulationState.h"
#include "career/BaseGameManager.h"
#include "net/online/ClientError.h"
#include "platform/scene/Routine.h"

struct MatchData;
struct MatchHistoryEntry;
struct ReconnectUserData;
struct ReconnectionData;

class ReconnectionManager : public BaseGameManager {
public:
    CLASS_ENUM(State, None = -1, CheckReconnect = 0, JoinLobby, Reconnecting, RegeneratingMatchData, Ready)

    static constexpr float reconnectMaxTimeMinutes = 5;

    ReconnectionManager();
    ~ReconnectionManager() override;

    void OnStart() override;
    bool AreOnStartDependenciesReady() const override;
    void OnUpdate() override;

    State GetState() const { return mState; }
    void SetState(State inState);

    // The way back: the career's first GameState checks for a match, prepares it and enters the match state,
    // which goes on at the saved step once everything is loaded.
    bool RequiresReconnect() const { return mState == State::Reconnecting; }
    bool IsReturning() const { return RequiresReconnect() || mState == State::RegeneratingMatchData; }
    void PrepareForReconnect();
    float CalculatingMatch01() const { return mLoadingTime; } // how far the match has been simulated again
    MatchSimulationState::InternalState GetSavedStep() const;
    void OnLoadComplete();
    void OnLobbyError(Error inError);

    // While a match is played
    void OnMatchUpdate(const MatchSimulationState& inMatch); // each frame
    void OnAnyMatchInputs() { mSaveTimer = 0; }
    void SaveNow(); // for when there may be no further frame
    void SaveFile();
    void MatchStateComplete() { RemoveLocalData(); } // nothing is left to come back to
    // Whether there is a match whose result the backend hasn't got yet. Until it has, it must not make one
    // up.
    bool HasUnfinishedMatch() const;
    static void RemoveLocalFiles();

    // The last result that was made up, until a screen has shown it.
    struct GeneratedResult {
        std::shared_ptr<MatchHistoryEntry> matchHistory;
        CompetitionsDatabase::Competition competition = CompetitionsDatabase::Competition::Cup;
        std::string tournamentID; // the shared group, if it was among friends
    };
    std::optional<GeneratedResult> genResult;

private:
    void LoadFile();
    void WriteFile();
    // True: the match goes on.
    bool TryLoadFile();
    bool HasLobby() const; // the backend knows of a match against another user
    void JoinLobby();
    bool TryInviteBack();
    bool IsResultKnown(const ReconnectionData& inData) const;
    std::shared_ptr<const MatchData> FindResult(const ReconnectionData& inData) const;
    void Settle(const ReconnectionData& inData);
    void ReportMatch(const ReconnectionData& inData);
    void ReportFriendsMatch(const MatchHistoryEntry& inEntry);
    std::function<void()> ForgetMatchLater();
    void EndEventMatch(const ReconnectionData& inData);
    Routine RegenerateMatch();
    void TellOfLostMatch(int32_t inText, int32_t inTitleText);
    void LeaveMatch();
    void ClearUserData();
    void RemoveLocalData();

    State mState = State::None;
    std::shared_ptr<ReconnectionData> mReconnectionData;     // what the file holds
    std::shared_ptr<const ReconnectUserData> mReconnectData; // the backend's
    float mSaveTimer = 0;                                    // seconds to the next save
    double mSafeFrom = 0; // from this real time on, the way back counts as successful
    float mLoadingTime = 0;
    RoutineHandle mRegeneration;
    std::string mMatchEndAnswer; // the backend's answer to a made-up result, until the career uses it
    bool mHasNewResult = false;  // that no screen shows yet
};
