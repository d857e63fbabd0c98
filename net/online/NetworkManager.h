#pragma once
// Which match is played next: what it counts for, and against whom. Whoever offers a match sets its type; the
// session, the match screens and the reports after it ask here.
//
// Matches against other users go through the game server. There is no way to them yet.

#include "competitions/CompetitionsDatabase.h"
#include "net/MatchType.h"

#include <memory>

struct MatchData;
struct MatchSettings;

class NetworkManager {
public:
    using Competition = CompetitionsDatabase::Competition;
    // Of a match against another user. Stored by number with an interrupted one.
    CLASS_ENUM(State, None, LogingIn, CreatingLobby, InvitingPlayer, WaitLobbyStart, StartingLobby,
               SendSaveData, WaitingForPlayer, MatchmakingJoininQueue, MatchmakingWaitingLobbyReady,
               MatchmakingWaitingLobbyStart, LoadingIntoMatch, PreMatch, PreMatchReady, MatchStarted,
               HalfTimeStart, HalfTimeReady, MatchComplete, PushMatchResults, EventResultValidation,
               MatchResult, SessionEnded)

    void OnStart() {}
    void OnUpdate() {}
    void OnApplicationSuspension(bool /*inIsPaused*/) {}
    void OnReload() { Reset(true); }
    void OnApplicationQuit() {}

    // The opponent is for a match that no competition has drawn; else his id is empty.
    void SetMatchType(MatchType inMatchType, std::string inOpponentID = {});
    MatchType GetMatchType() const { return mMatchType; }
    const std::string& GetOpponentID() const { return mOpponentID; }
    // The fixture, as it was when the type was set. None if there is no match to be played.
    const std::shared_ptr<const MatchData>& GetMatchData() const { return mMatchData; }
    // The fixture as it stands now: another one once that is played.
    std::shared_ptr<const MatchData> GetNextMatchData() const;

    Competition GetCompetition() const;
    static MatchType GetNetworkMatchType(Competition inCompetition);
    bool RequiresPenalties() const; // a draw is no result
    // For the session, before it starts.
    MatchSettings GetMatchSettings() const;

    // Into the next match, without the game server. Nothing happens if there is none.
    void GoToMatch();
    // Starts the match that the current screen offers. False if it offers none.
    bool OnFrontendContinue() { return false; }

    State GetState() const { return mState; }
    void SetState(State inState) { mState = inState; }
    bool IsPlayingOnlineMatch() const { return mState != State::None; }
    bool AreMatchResultsReady() const { return false; }
    void OnMatchResultsPosted() {}
    // The match is over.
    void Reset(bool inResetMatchType);

    bool isPlayingBot = false; // he stands in for an opponent online

private:
    State mState = State::None;
    MatchType mMatchType = MatchType::TutorialMatch;
    std::string mOpponentID;
    std::shared_ptr<const MatchData> mMatchData;
};
