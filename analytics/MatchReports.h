#pragma once
// Reports about the user's matches. CurrentMatchInfo keeps the data of the latest one.

#include "analytics/TrevastManager.h"
#include "competitions/CompetitionsDatabase.h"

struct MatchInfo {
    bool isSetup = false; // the match counts: its events are reported
    std::string matchID;
    CompetitionsDatabase::Competition competitionType = CompetitionsDatabase::Competition::CareerLeague;
    std::string competition;
    std::string homeaway;
    std::string roundText;
    int32_t roundNumber = 0;
    std::string result;
    std::string opponentTeamTalk;
    std::string playerTeamTalk;
    std::vector<std::string> playerStartingEleven;
    std::vector<std::string> opponentStartingEleven;
    std::vector<std::string> playerStartingElevenFitnessStart;
    std::vector<std::string> playerStartingElevenFitnessEnd;
    std::string metadata; // text, then the managers' orders
};

namespace MatchReports {

using Competition = CompetitionsDatabase::Competition;

const MatchInfo& CurrentMatchInfo();

// The user enters a match of the competition.
void OnMatchStart(Competition inCompetition, std::string inMetadata = {});
// For events during the match, whose names begin with "Match".
void SendMatchAnalyticsEvent(TrevastManager::AnalyticsEvent inEvent);
void OnMatchEnd(const std::string& inResult);
// One of the user's matches was decided without them.
void OnMatchSkipped(Competition inCompetition, int32_t inRound, const std::string& inRoundText,
                    const std::string& inResult);

}
