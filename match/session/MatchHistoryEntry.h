#pragma once
// One match as it is remembered: sides, score, statistics and what happened.

#include "data/SharedValues.h"
#include "match/base/MatchEvent.h"
#include "match/engine/PlayerData.h"
#include "match/session/MatchData.h"

#include <array>

class Team;
struct SimulationData;
struct TeamCustomisationUserData;

struct MatchHistoryEntry {
    using Result = MatchHistory::Result;
    // By MatchStat: possession, shots ... passes.
    using Stats = std::array<float, 16>;

    struct TeamData {
        std::string name;
        std::string stadiumName;
        bool isPlayerTeam = false;
        bool isVirtualManager = false;
        int32_t sponsorID = 0;
        float teamQuality = 0; // 0 to 1
        std::shared_ptr<TeamCustomisationUserData> teamCustomisationUserData;
        std::string playfabID;
        bool isVip = false;
        RECORD(TeamData, name, stadiumName, isPlayerTeam, isVirtualManager, sponsorID, teamQuality,
               teamCustomisationUserData, playfabID, isVip)

        TeamData() = default;
        explicit TeamData(const Team& inTeam);
    };

    struct BaseHistoryEvent {
        int32_t footballerID = 0;
        float timeStamp = 0;                         // match minutes, cut to hundredths
        int32_t teamIndex = 0;                       // 0 or 1 as in the match; -1 for none
        std::shared_ptr<Vector2Class> pitchPosition; // never set by the game
        RECORD(BaseHistoryEvent, footballerID, timeStamp, teamIndex, pitchPosition)

        void SetTimeStamp(float inTime);
    };
    struct MatchHistoryEvent : BaseHistoryEvent {
        MatchEvent matchEvent = MatchEvent::None;
        DERIVED_RECORD(MatchHistoryEvent, BaseHistoryEvent, matchEvent)

        MatchHistoryEvent() = default;
        explicit MatchHistoryEvent(const SimulationData& inEvent);
    };
    struct SubstituitonHistoryEvent : BaseHistoryEvent {
        int32_t subbedInFootballerID = 0; // who came on for footballerID
        DERIVED_RECORD(SubstituitonHistoryEvent, BaseHistoryEvent, subbedInFootballerID)

        SubstituitonHistoryEvent() = default;
        explicit SubstituitonHistoryEvent(const SimulationData& inSubstitution);
    };
    struct MentalityHistoryEvent : BaseHistoryEvent {
        int32_t mentalityID = 0;
        DERIVED_RECORD(MentalityHistoryEvent, BaseHistoryEvent, mentalityID)
    };
    struct GoalData : BaseHistoryEvent {
        Vector2Class goalPosition;
        int32_t footballerTeamID = 0;
        bool isPenaltyGoal = false;
        DERIVED_RECORD(GoalData, BaseHistoryEvent, goalPosition, footballerTeamID, isPenaltyGoal)

        GoalData() = default;
        explicit GoalData(const SimulationData& inGoal);
        // Of a match that was made up.
        GoalData(int32_t inFootballerID, float inTime, int32_t inTeamIndex);
    };

    struct PlayerMatchData {
        int32_t footballerID = 0;
        float timeInPlay = 0;
        float fitness = 0;
        float form = 0;
        int32_t goals = 0;
        int32_t assists = 0;
        int32_t shots = 0;
        int32_t shotsOnTarget = 0;
        int32_t attacksStoped = 0;
        int32_t goalKeeperSave = 0;
        bool isCaptain = false;
        PlayerData::Injury injury = PlayerData::Injury::None;
        RECORD(PlayerMatchData, footballerID, timeInPlay, fitness, form, goals, assists, shots, shotsOnTarget,
               attacksStoped, goalKeeperSave, isCaptain, injury)
    };

    int32_t ID = 0;
    int32_t seed = 0;
    std::string highlightID; // names the replay
    std::shared_ptr<TeamData> homeTeam;
    std::shared_ptr<TeamData> awayTeam;
    int32_t homeScore = 0;
    int32_t awayScore = 0;
    Stats homeStats{};
    Stats awayStats{};
    std::vector<GoalData> homeFootballerScorers;
    std::vector<GoalData> awayFootballerScorers;
    bool isManOfTheMatchAway = false;
    int32_t manOfTheMatchID = 0;
    std::vector<MatchHistoryEvent> matchEvents;
    std::vector<SubstituitonHistoryEvent> substituitionEvents;
    std::vector<MentalityHistoryEvent> mentalityHistoryEvents;
    std::vector<PlayerMatchData> homeTeamPlayerData;
    std::vector<PlayerMatchData> awayTeamPlayerData;
    int32_t homeFirstHalfPick = 0; // team talks
    int32_t awayFirstHalfPick = 0;
    int32_t homeHalfTimePick = 0;
    int32_t awayHalfTimePick = 0;
    int32_t leagueID = 0;
    int64_t matchTimeUTC = 0;    // 100 ns since 1601
    float halfTimeTimeStamp = 0; // match minutes
    bool isForfeit = false;
    std::shared_ptr<PenaltiesData> penaltiesResult;

    // The two sides. Both are set, except while an entry is still being filled.
    bool IsPlayerAtHome() const; // this account's club
    const std::shared_ptr<TeamData>& GetPlayerTeamData() const;
    int GetPoints(const TeamData& inSide) const; // inSide has to belong to this entry
    int GetPointsForPlayer() const { return GetPoints(*GetPlayerTeamData()); }
    Result GetResult(const TeamData& inSide) const;
    Result GetResultForPlayer() const { return GetResult(*GetPlayerTeamData()); }
    // The home team for a draw; null if neither side has this result.
    std::shared_ptr<TeamData> GetTeamWithResult(Result inResult) const;

    const GoalData*
    GetWinningGoal() const;             // the winner's last one, else the home team's; null if there is none
    std::string GetScoreString() const; // "2–1"
    // "Rovers win 4–3 on penalties", in the user's language; empty if there were none.
    std::string GetPenaltiesText() const;
    std::vector<MatchHistoryEvent> GetMatchHistoryEvents(MatchEvent inEvent, int inTeamIndex) const;
    float GetMinute(float inTime) const; // as the clock showed it: the second half begins at 45 again

    // Keeps only the cards: the backend needs no other events.
    void TrimEventsForMatchEndRequest();
    // Makes up the statistics of a match that nobody has played.
    void RandomizeStats();

    RECORD(MatchHistoryEntry, ID, seed, highlightID, homeTeam, awayTeam, homeScore, awayScore, homeStats,
           awayStats, homeFootballerScorers, awayFootballerScorers, isManOfTheMatchAway, manOfTheMatchID,
           matchEvents, substituitionEvents, mentalityHistoryEvents, homeTeamPlayerData, awayTeamPlayerData,
           homeFirstHalfPick, awayFirstHalfPick, homeHalfTimePick, awayHalfTimePick, leagueID, matchTimeUTC,
           halfTimeTimeStamp, isForfeit, penaltiesResult)
};
