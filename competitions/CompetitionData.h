#pragma once
// A club's competitions as the backend stores them. Times are server time in ticks, clubs are account ids.

#include "competitions/KnockoutData.h"

// When the rounds of a competition are played: one after the other, each `inDaysEach` days long. The first
// one begins at midnight if that is a whole number.
struct RoundWindows {
    RoundWindows(int64_t inStartTimeUTC, float inDaysEach);

    DateTime GetStart(int32_t inRound) const;
    DateTime GetEnd(int32_t inRound) const { return GetStart(inRound + 1); }

private:
    DateTime mStart;
    float mDaysEach;
};

// The opponent that has been scouted.
struct ScoutingData : PlayfabData {
    std::string teamID;
    int32_t round = 0;
    int64_t startTimeUTC = 0; // of the cup, as a report from an earlier cup is useless; 0 in a league
    DERIVED_RECORD(ScoutingData, PlayfabData, teamID, round, startTimeUTC)

    bool IsAbout(std::string_view inTeam, int32_t inRound, int64_t inStartTimeUTC) const {
        return teamID == inTeam && round == inRound && startTimeUTC == inStartTimeUTC;
    }
};

// Groups, then a knockout; either may be missing.
struct MixedCompetitionData : CompetitionFormatData {
    std::shared_ptr<KnockoutData> knockoutData;
    std::vector<std::shared_ptr<LeagueData>> groupStagesData;
    DERIVED_RECORD(MixedCompetitionData, CompetitionFormatData, knockoutData, groupStagesData)

    MatchData undrawnTie; // not stored; stands for the user's first knockout match until that is drawn

    virtual void OnParse(const std::string& inPlayerID);

    // The club's own group, or the first one if it has none. Null if there are no groups.
    const LeagueData* GetPlayerGroupStage(std::string_view inClub) const;
    bool IsGroupStageComplete() const;
    bool HasLeftGroup(std::string_view inClub) const; // others may still be playing in it
    bool IsInKnockout(const MatchData& inMatch) const;

    virtual bool IsSetup(std::string_view inClub) const;
    virtual bool IsFinished() const;
    virtual bool IsFinished(std::string_view inClub) const; // for one club: out, or champion

    // Rounds of the groups until those are played, then rounds of the knockout.
    int32_t GetCurrentRound(std::string_view inClub) const;
    int32_t GetMaxRoundNumber(std::string_view inClub) const;

    // Null if there is none.
    const MatchData* GetPreviousPlayerMatch(std::string_view inClub) const;
    const MatchData* GetNextPlayerMatchData(std::string_view inClub, std::string_view inOpponent = {}) const;
    std::vector<MatchData> GetAllMatchesForRound(std::string_view inClub, const MatchData& inMatch) const;

    virtual CompetitionsDatabase::Classification GetClassification(std::string_view inClub) const;
};

// Data that all clubs of an online competition share, stored in a shared group under the name of the class.
struct SuperCupSharedData : MixedCompetitionData {
    DERIVED_RECORD(SuperCupSharedData, MixedCompetitionData)
};
struct ChampionsCupSharedData : MixedCompetitionData {
    DERIVED_RECORD(ChampionsCupSharedData, MixedCompetitionData)
};
struct EliteLeagueSharedData : MixedCompetitionData {
    DERIVED_RECORD(EliteLeagueSharedData, MixedCompetitionData)
};
struct VIPLeagueSharedData : MixedCompetitionData {
    DERIVED_RECORD(VIPLeagueSharedData, MixedCompetitionData)
};

// A club's part in a competition. The functions answer for this club.
struct CompetitionDataBase : PlayfabData {
    using Competition = CompetitionsDatabase::Competition;
    using Classification = CompetitionsDatabase::Classification;

    int64_t startTimeUTC = 0;
    bool hasClaimedRewards = false;
    int32_t revealedKnockoutRound = -1; // the first round whose result the user hasn't seen
    int32_t revealedGroupStageRound = -1;
    int32_t rewardedKnockoutRound = -1;
    int32_t rewardedGroupStageRound = -1;
    std::shared_ptr<ScoutingData> scoutingData;
    std::string groupID; // the shared group, if it is played online
    int32_t competitionID = 0;
    DERIVED_RECORD(CompetitionDataBase, PlayfabData, startTimeUTC, hasClaimedRewards, revealedKnockoutRound,
                   revealedGroupStageRound, rewardedKnockoutRound, rewardedGroupStageRound, scoutingData,
                   groupID, competitionID)

    std::string playerID; // the club's, not stored: OnParse sets it

    virtual ~CompetitionDataBase() = default;

    virtual Competition GetCompetition() const;
    // Call once the record has been read.
    virtual void OnParse(const std::string& inPlayerID) { playerID = inPlayerID; }

    virtual bool IsSetup() const { return false; }
    virtual bool IsFinishedForPlayer() const { return false; }
    virtual bool IsFinished() const { return false; }
    virtual bool RequireNewCup() const { return false; } // over, rewarded, and the next one may begin

    // Each round has a window of time in which it has to be played. All spans are measured from now, so they
    // are negative for past times. For a null match they lead to the next instance of the competition.
    virtual TimeSpan GetTimeToNewStart() const;
    static constexpr int32_t eliteLeagueWeeks = 4; // from one Elite League to the next
    // The same for clubs that don't take part. Zero for competitions without dates of their own.
    static TimeSpan GetTimeToNewCompetitionInstance(Competition inCompetition);
    virtual TimeSpan GetTimeSpanToMatchStart(const MatchData* inMatch) const;
    virtual TimeSpan GetTimeSpanToMatchEnd(const MatchData* inMatch) const;
    bool IsOpen(const MatchData* inMatch) const; // it can be played now; false for null
    virtual bool IsNextFixtureToday() const { return false; }
    virtual bool AnyMatchNeedsSim() const { return false; } // a match wasn't played in its window

    // Fixtures. Null if there is none.
    virtual const MatchData* GetPreviousPlayerMatch() const { return nullptr; }
    virtual const MatchData* GetNextPlayerMatchData(std::string_view /*inOpponent*/ = {}) const {
        return nullptr;
    }
    virtual std::vector<MatchData> GetAllMatchesForRound(const MatchData& /*inMatch*/) const { return {}; }
    virtual int32_t GetCurrentRound() const { return 0; }
    virtual int32_t GetNextRoundNumber() const { return 0; }
    virtual int32_t GetMaxRoundNumber() const { return 0; }

    // Results that the user hasn't seen yet. `playfabIDs` are the clubs by the fixtures' short keys.
    struct UnseenResult {
        const MatchData* match = nullptr;
        std::map<std::string, std::string> playfabIDs;
    };
    virtual std::vector<MatchData> GetAllUnseenMatchResults() const { return {}; }
    virtual UnseenResult GetUnseenMatchResults() const { return {}; }

    virtual Classification GetClassification() const;
    virtual std::string GetChampion() const { return {}; } // empty until there is one

    virtual bool HasGroupStage() const;
    virtual bool IsPlayerInGroupStage() const;
    virtual const LeagueData* GetPlayerGroupStage() const;
};

// The cup of a career, played against bots, one round a day.
struct CareerCupData : CompetitionDataBase {
    std::shared_ptr<KnockoutData> knockoutData;
    DERIVED_RECORD(CareerCupData, CompetitionDataBase, knockoutData)

    // RequireNewCup for the backend, which names clubs by short keys and has its own time.
    bool IsOver(std::string_view inClub, DateTime inNow) const;

    Competition GetCompetition() const override { return Competition::Cup; }
    void OnParse(const std::string& inPlayerID) override;
    bool IsSetup() const override;
    bool IsFinishedForPlayer() const override;
    bool IsFinished() const override;
    bool RequireNewCup() const override;
    TimeSpan GetTimeToNewStart() const override;
    bool IsNextFixtureToday() const override;
    bool AnyMatchNeedsSim() const override;
    const MatchData* GetPreviousPlayerMatch() const override;
    const MatchData* GetNextPlayerMatchData(std::string_view inOpponent = {}) const override;
    std::vector<MatchData> GetAllMatchesForRound(const MatchData& inMatch) const override;
    int32_t GetCurrentRound() const override;
    int32_t GetNextRoundNumber() const override;
    int32_t GetMaxRoundNumber() const override;
    std::vector<MatchData> GetAllUnseenMatchResults() const override;
    UnseenResult GetUnseenMatchResults() const override;
    Classification GetClassification() const override;
    std::string GetChampion() const override;
    bool HasGroupStage() const override { return false; }
    bool IsPlayerInGroupStage() const override { return false; }
    const LeagueData* GetPlayerGroupStage() const override { return nullptr; }
};

// The groups are played first, one round a window, then the knockout.
struct MixedCompetitionDataBase : CompetitionDataBase {
    std::shared_ptr<MixedCompetitionData> sharedData;
    DERIVED_RECORD(MixedCompetitionDataBase, CompetitionDataBase, sharedData)

    void OnParse(const std::string& inPlayerID) override;
    bool IsSetup() const override;
    bool IsFinishedForPlayer() const override;
    bool IsFinished() const override;
    bool RequireNewCup() const override;
    TimeSpan GetTimeToNewStart() const override;
    TimeSpan GetTimeSpanToMatchStart(const MatchData* inMatch) const override;
    TimeSpan GetTimeSpanToMatchEnd(const MatchData* inMatch) const override;
    bool IsNextFixtureToday() const override;
    bool AnyMatchNeedsSim() const override;
    const MatchData* GetPreviousPlayerMatch() const override;
    const MatchData* GetNextPlayerMatchData(std::string_view inOpponent = {}) const override;
    std::vector<MatchData> GetAllMatchesForRound(const MatchData& inMatch) const override;
    int32_t GetCurrentRound() const override;
    int32_t GetNextRoundNumber() const override;
    int32_t GetMaxRoundNumber() const override;
    std::vector<MatchData> GetAllUnseenMatchResults() const override;
    UnseenResult GetUnseenMatchResults() const override;
    Classification GetClassification() const override;
    std::string GetChampion() const override;
    bool HasGroupStage() const override { return true; }
    bool IsPlayerInGroupStage() const override;
    const LeagueData* GetPlayerGroupStage() const override;

private:
    // The windows before the first one of the match's stage.
    int32_t GetWindowsBefore(const MatchData& inMatch) const;
    bool IsGroupFinished() const;
};

struct SuperLeagueCupData : MixedCompetitionDataBase {
    DERIVED_RECORD(SuperLeagueCupData, MixedCompetitionDataBase)

    Competition GetCompetition() const override { return Competition::SuperLeagueCup; }
    TimeSpan GetTimeToNewStart() const override;
};

// Played among users. The backend's record only names the shared group, from which the rest is fetched.
struct MixedOnlineCompetitionDataBase : MixedCompetitionDataBase {
    DERIVED_RECORD(MixedOnlineCompetitionDataBase, MixedCompetitionDataBase)

    bool isReady = false; // not stored; the data asked for last have arrived

    bool IsSetup() const override { return !groupID.empty() && MixedCompetitionDataBase::IsSetup(); }
    TimeSpan GetTimeToNewStart() const override { return GetTimeToNewCompetitionInstance(GetCompetition()); }
};

struct SuperCupData : MixedOnlineCompetitionDataBase {
    using SharedData = SuperCupSharedData;
    DERIVED_RECORD(SuperCupData, MixedOnlineCompetitionDataBase)

    Competition GetCompetition() const override { return Competition::SuperCup; }
};
struct ChampionsCupData : MixedOnlineCompetitionDataBase {
    using SharedData = ChampionsCupSharedData;
    DERIVED_RECORD(ChampionsCupData, MixedOnlineCompetitionDataBase)

    Competition GetCompetition() const override { return Competition::ChampionsCup; }
};
struct EliteLeagueData : MixedOnlineCompetitionDataBase {
    using SharedData = EliteLeagueSharedData;
    DERIVED_RECORD(EliteLeagueData, MixedOnlineCompetitionDataBase)

    Competition GetCompetition() const override { return Competition::EliteLeague; }
};
struct VIPLeagueData : MixedOnlineCompetitionDataBase {
    using SharedData = VIPLeagueSharedData;
    DERIVED_RECORD(VIPLeagueData, MixedOnlineCompetitionDataBase)

    Competition GetCompetition() const override { return Competition::VIPLeague; }
};
