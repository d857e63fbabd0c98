#pragma once
// What is kept on the device of a match that is under way, in case the game is interrupted.

#include "app/MatchSimulationState.h"
#include "match/session/MatchRecord.h"
#include "match/session/MatchState.h"
#include "net/online/NetworkManager.h"
#include "platform/base/DateTime.h"

struct ReconnectionData {
    std::shared_ptr<MatchRecord> matchData;
    MatchType matchType = MatchType::CareerLeagueMatch;
    NetworkManager::State networkState = NetworkManager::State::None;
    int32_t activeFriendCompetitionIndex = 0;
    bool isOfflineMatch = false;
    DateTime timeUTC; // server time
    std::string opponentPlayfabID;
    float currentMatchTime = 0; // match minutes
    MatchState matchState = MatchState::None;
    float breakSecondsLeft = 0;
    std::shared_ptr<PenaltiesData> penalties; // of a shoot-out, with the kicks still to be seen
    int32_t kicksSeen = 0;
    MatchSimulationState::InternalState matchSimulationStateInternalState =
        MatchSimulationState::InternalState::MatchInProgress;
    // Null until the backend has answered.
    std::shared_ptr<PlayFabInterfaces::OnMatchEndResult> matchEndResult;
    int32_t reloadAttempt = 0; // how often the match was resumed
    std::string playfabID;     // whose match it is
    int32_t homeScore = 0;
    int32_t awayScore = 0;
    int32_t forfeitingTeam = -1; // who has given up
    // Of a match in an event
    std::string eventID;
    int32_t eventRound = -1;
    std::vector<float> eventTimers; // what is left of the pauses, against a bot
    std::string eventMatchID;
    RECORD(ReconnectionData, matchData, matchType, networkState, activeFriendCompetitionIndex, isOfflineMatch,
           timeUTC, opponentPlayfabID, currentMatchTime, matchState, breakSecondsLeft, penalties, kicksSeen,
           matchSimulationStateInternalState, matchEndResult, reloadAttempt, playfabID, homeScore, awayScore,
           forfeitingTeam, eventID, eventRound, eventTimers, eventMatchID)

    Bytes ToBytes() const;
    // Throws for data that is damaged, or was saved by another version of the app.
    static std::shared_ptr<ReconnectionData> FromBytes(ByteView inBytes);
};
