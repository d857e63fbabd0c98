#pragma once
// Which match is played next, what it counts for, and against whom. Whoever offers a match sets its type; the
// session, the match screens and the reports after it ask here.
//
// A match against another user goes through the game server. It passes through a series of states: the login,
// the lobby where the two users meet, the match, and its result. The parts have files of their own:
//
//     NetworkManager.cpp             the match and its competition
//     NetworkManagerLobby.cpp        invitations, lobbies, and how it all ends
//     NetworkManagerMatch.cpp        the states of a match
//     NetworkManagerMatchmaking.cpp  an opponent for an event: another user, or else a bot

#include "competitions/CompetitionsDatabase.h"
#include "net/MatchType.h"
#include "net/online/ClientAPI.h"
#include "platform/device/Device.h"
#include "platform/scene/Routine.h"

#include <deque>

class MatchNetworkManager;
struct ChatMessage;
struct GetLeaderboardResult;
struct LobbyCodeEntry;
struct MatchData;
struct MatchSettings;
struct MultiplayerMatchEnd;
struct OpponentSaveDataSetup_Server;
struct SaveData;
namespace PlayFabInterfaces {
struct EventsMatchMakingData;
struct ServerFallbackVersionData;
struct SpecificVersionData;
}
namespace PushNotificationInterfaces {
struct MatchInviteNotification;
}

class NetworkManager : public ClientAPI, public Referable, private ILobbyListener {
public:
    using Competition = CompetitionsDatabase::Competition;
    using MatchInvite = PushNotificationInterfaces::MatchInviteNotification;
    // The states of a match against another user. Their numbers are stored with an interrupted match.
    CLASS_ENUM(State, None, LogingIn, CreatingLobby, InvitingPlayer, WaitLobbyStart, StartingLobby,
               SendSaveData, WaitingForPlayer, MatchmakingJoininQueue, MatchmakingWaitingLobbyReady,
               MatchmakingWaitingLobbyStart, LoadingIntoMatch, PreMatch, PreMatchReady, MatchStarted,
               HalfTimeStart, HalfTimeReady, MatchComplete, PushMatchResults, EventResultValidation,
               MatchResult, SessionEnded)

    NetworkManager();
    ~NetworkManager() override;

    // Where this version's game server is, and those to try when it doesn't answer.
    void SetupEndPoints(const PlayFabInterfaces::SpecificVersionData& inVersion,
                        const PlayFabInterfaces::ServerFallbackVersionData& inFallback);
    void OnUpdate() override;
    void OnReload() { Reset(true); }
    void OnApplicationQuit() { Reset(true); }

    // ---- The match

    // In a competition the opponent may be left out: then it is the next match that the user has to play
    // there.
    void SetMatchType(MatchType inMatchType, std::string inOpponentID = {});
    MatchType GetMatchType() const { return mMatchType; }
    const std::string& GetOpponentID() const { return mOpponentID; }
    // The same for a match that was interrupted, with the clubs as they were.
    void ResumeMatch(MatchType inMatchType, const std::string& inOpponentID, const std::string& inHomeID,
                     const std::string& inAwayID);
    // The fixture, as it was when the type was set. Null if there is no match to be played.
    const std::shared_ptr<const MatchData>& GetMatchData() const { return mMatchData; }
    // The fixture according to the present data: another one once that match has been played.
    std::shared_ptr<const MatchData> GetNextMatchData() const;

    Competition GetCompetition() const;
    static Competition FindCompetition(MatchType inMatchType); // whatever league the user is in
    static MatchType GetNetworkMatchType(Competition inCompetition);
    // Whether it is played against another user, over the game server. Never true for a bot.
    static bool IsPlayedLive(MatchType inMatchType, const std::string& inOpponentID);
    std::string GetSharedGroupID() const; // of the competition; empty if it has none
    bool RequiresPenalties() const;       // a draw goes on to a shoot-out
    // For MatchManager::settings, before the match starts.
    MatchSettings GetMatchSettings() const;

    // Starts the next match, without the game server. Does nothing if there is none.
    void GoToMatch();
    // Starts the match that the current screen offers. False if it offers none.
    bool OnFrontendContinue();

    bool isPlayingBot = false; // it stands in for an online opponent

    // ---- Another user

    State GetState() const { return mState; }
    void SetState(State inState);
    bool IsPlayingOnlineMatch() const { return mState != State::None; }
    // Sends the result to the game server, once: at full time, or as soon as a shoot-out is decided. A user
    // who closes the game after that has finished the match, and the other one doesn't have to wait.
    void TellResult();

    // Opens a lobby and sends its code to the opponent.
    void InvitePlayerToMatch(MatchType inMatchType, const std::string& inOpponentID);
    // Invites the opponent again once the last invitation has disappeared from their screen. False until
    // then.
    bool InviteAgain();
    // Whether the two have met in a lobby since then: nobody is waiting in an older one.
    bool HasMet(const std::string& inPlayfabID, DateTime inSince) const {
        return inPlayfabID == mMetID && inSince < mMetAt;
    }
    MatchInvite GetMatchInviteNotification() const;
    void ShareMatchInvite(); // as a link, for anybody the user likes
    void AcceptMatchInvite(const MatchInvite& inInvite, bool inChangeScreen);
    // Joins by a code that the host has passed on. The lobby says which match is played.
    void JoinMatchByCode(const std::string& inLobbyCode);
    const std::string& GetLobbyCode() const { return mLobbyCode; } // of the lobby that this game has opened
    // The same for a user who is waiting in a lobby of their own, as soon as they can leave it.
    void QueueJoinMatch(const MatchInvite& inInvite);
    bool CanCancelLobby() const;
    void CancelLobby(); // and back to the screen before

    // Lets the server find an opponent; if it has none, a bot plays. Calls back with the opponent's id.
    using OnOpponent = std::function<void(const std::string& playfabID, bool isBot)>;
    void StartMatchmaking(MatchType inMatchType, OnOpponent inOnOpponent);

    void SendChatMessage(const ChatMessage& inMessage);
    bool AreMatchResultsReady() const;
    void OnMatchResultsPosted();
    // The report on the running match, with the score at the moment.
    std::shared_ptr<MultiplayerMatchEnd> GetMultiplayerMatchEndRequest() const;

    // Ends everything: the match is over, or won't take place.
    void Reset(bool inResetMatchType);
    static std::string GetErrorText(Error inError);

private:
    void CreateSession();
    void Connect(std::function<void()> inThen, std::function<void(Error)> inOnError);
    std::function<void(Error)> ErrorAction();
    // Runs the work once the packets of this frame have been read. For anything that may end the session.
    void Later(std::function<void()> inWork) { mWork.push_back(std::move(inWork)); }
    template <class... Arguments>
    std::function<void(Arguments...)> Later(void (NetworkManager::*inWork)(Arguments...)) {
        return [=, this](Arguments... arguments) { Later([=, this] { (this->*inWork)(arguments...); }); };
    }

    // Lobbies
    static bool UsesGameServer(MatchType inMatchType);
    void CreateLobby();
    void OnCreateLobbyComplete(const LobbyData& inLobby);
    void Invite();
    void SendInvitation(SystemLanguage inLanguage);
    void OnInvitePlayerToMatch(const std::string& inAnswer);
    void OnResolveCode(const LobbyCodeEntry& inEntry, const MatchInvite& inInvite);
    void OnJoinLobbyComplete(const LobbyData& inLobby, const MatchInvite& inInvite);
    Routine JoinWhenFree(MatchInvite inInvite);
    void OnCancelLobbyComplete();
    void LeaveWaitingScreen();

    void OnLobbyStart() override;
    void OnLobbyEnd() override;
    void OnDataUpdate(const LobbyData& inLobby) override;
    void OnNewChatMessageReceived(const LobbyChatMessage& inMessage) override;
    void OnPlayerLeave(const LobbyPlayer& inPlayer) override;
    void OnError(Error inError) override;
    void ShowError(Error inError);
    static constexpr int32_t opponentLeftText = 10026000;
    void OnOpponentGone(int32_t inText); // there will be no match
    void OnErrorAction();
    void StartAnew();

    // The match
    void CreateMatch();
    void SendClub();
    void LoadIntoMatch(const OpponentSaveDataSetup_Server& inSetup);
    void InviteToMatch();
    void OnResultPosted();
    void OnMatchResultValidationComplete(std::optional<bool> inHasWon);
    void OnLobbyNotFound();
    void TellOfWaiting();
    void CheckConnection();

    // Matchmaking
    void JoinQueue();
    void OnMatchmakingLobbyReady(const LobbyData& inLobby);
    void OnMatchmakingError(Error inError);
    void FindBot();
    void AskLeaderboard(const std::string& inAroundID);
    Routine OnLeaderboardResult(GetLeaderboardResult inResult);
    void UseBot(const std::string& inPlayfabID);

    State mState = State::None;
    MatchType mMatchType = MatchType::TutorialMatch;
    std::string mOpponentID;
    std::shared_ptr<const MatchData> mMatchData;

    std::vector<std::string> mEndPoints, mFallbackEndPoints;
    std::string mLobbyCode;
    DateTime mInvitedAt;
    std::string mMetID;       // the last opponent in a lobby
    DateTime mMetAt;          // server time
    bool mRunApiTasks = true; // the match goes through the game server
    bool mIsLeavingLobby = false;
    std::unique_ptr<MatchNetworkManager> mMatch; // while there is a session
    std::shared_ptr<SaveData> mSentClub;         // the user's, as the opponent's game has it
    float mToldOfWaiting = 0;                    // how long the wait was when the user was last told
    bool mIsOpponentThere = true;
    int64_t mLastHeardMS = 0; // when the server was last heard from
    float mSilentSeconds = 0; // for how long the game has run since then
    std::deque<std::function<void()>> mWork;
    RoutineHandle mJoining;

    OnOpponent mOnOpponent; // until there is one
    bool mIsHomeMatch = true;
    int32_t mTargetOverall = 0;
    std::vector<std::string> mSearchedIDs;
};
