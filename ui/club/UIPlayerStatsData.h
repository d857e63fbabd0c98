#pragma once

#include "club/PlayerUserData.h"
#include "platform/scene/Object.h"

class Image;
class Label;
class Team;

// What a club has done: matches, goals, streaks, and the badges that it has earned.
class UIPlayerStatsData : public Component {
public:
    COMPONENT(UIPlayerStatsData, Component, matchCountLabel, matchesLabel, winRateLabel, winLabel, drawLabel,
              lossesLabel, goalsScoredLabel, goalsSufferedLabel, averageAttendanceLabel,
              longestWinStreakLabel, longestUnbeattenStreakLabel, topScorerLabel, winsFill, drawsFill,
              lossesFill, achievementContainers, achievementCountLabel, playedContainers)

    Ref<Label> matchCountLabel, winRateLabel, winLabel, drawLabel, lossesLabel;
    Ref<Label> matchesLabel; // the word after the number of matches
    Ref<Label> goalsScoredLabel, goalsSufferedLabel, averageAttendanceLabel;
    Ref<Label> longestWinStreakLabel, longestUnbeattenStreakLabel;
    Ref<Label> topScorerLabel; // among the footballers who are in the squad now
    Ref<Image> winsFill, drawsFill, lossesFill;
    std::vector<Ref<Object>> achievementContainers; // in the order of the achievements
    Ref<Label> achievementCountLabel;
    std::vector<Ref<Object>> playedContainers; // hidden for bots, which don't play real matches

    void Setup(const Team& inTeam, PlayerUserData::StatType inType);
    void Setup(const Team& inTeam, const PlayerStats& inStats);

private:
    void SetupAchievements(const Team& inTeam, const PlayerStats& inStats);
};
