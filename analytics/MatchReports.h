#pragma once
// What is reported of the user's matches. The match that is on is remembered until its report is asked for.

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

// The user goes into a match of it.
void OnMatchStart(Competition inCompetition, std::string inMetadata = {});
// During the match. Only those that begin with "Match".
void SendMatchAnalyticsEvent(TrevastManager::AnalyticsEvent inEvent);
void OnMatchEnd(const std::string& inResult);
// One of the user's matches that was decided without him.
void OnMatchSkipped(Competition inCompetition, int32_t inRound, const std::string& inRoundText,
                    const std::string& inResult);

}
