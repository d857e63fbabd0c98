#pragma once

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "competitions/LeagueTeamData.h"
#include "competitions/LeaguesDatabase.h"
#include "platform/base/DateTime.h"
#include "platform/base/Event.h"

#include <functional>
#include <set>

namespace PlayFabInterfaces {
struct MatchRewardsData;
struct OnSeasonEndResult;
struct OnStarLeagueEndResult;
struct OpenFootballerPackResult;
struct RevealMatchResultsData;
}
struct CareerLeagueData;
struct CompetitionDataBase;
struct MatchData;
struct MixedCompetitionData;
struct NextCompetitionStates;
struct VIPLeagueData;

// Looks after the competitions of the user's club: has the league and the cup of his career set up, takes
// over their new records, and knows what is next.
//
//     LeagueManager& league = *Game::instance->leagueManager;
//     if (const MatchData* match = league.GetNextCareerMatchData()) ... match->GetOpponentID(user)
//     league.GetLeagueData()->careerLeagueData->leagueData->BuildStandingsData({}, user)
//     league.GetLeagueData()->careerLeagueData->GetPreviousMatch(user)
//
// Records are replaced whole by the next answer of the backend: ask for them anew.
class LeagueManager : public BaseGameManager {
public:
    using Action = std::function<void()>;
    using Competition = CompetitionsDatabase::Competition;
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    void OnStart() override;
    bool AreOnStartDependenciesReady() const override;

    bool IsReady() const override; // not while an online competition is being fetched
    void SetReady(bool inIsReady) override;
    void OnAlwaysUpdate() override;

    // The user's records. Null if there is none.
    LeagueUserData* GetLeagueData() const;
    SuperLeagueCupUserData* GetSuperLeagueCupUserData() const;
    VIPLeagueData* GetVIPLeagueData() const;

    // His career league
    CareerLeagueData* GetCareerLeagueData() const;
    const LeagueEntry* GetCurrentLeagueDatabaseEntry() const;
    const MatchData* GetNextCareerMatchData() const; // null if there is none
    int32_t MatchesPlayedInCareerLeague() const;
    float GetCurrentLeagueProgress01() const;
    bool IsReadyToEndSeason() const { return !GetNextCareerMatchData(); }
    bool IsInPlayoffs() const;
    const MatchData* GetNextPlayOffMatchData() const; // null if there is none
    bool IsInSuperStarLeague() const;
    static LeaguesDatabase::PointZone GetPointZone(int32_t inPosition, const LeagueEntry& inLeague) {
        return inLeague.GetPointZone(inPosition);
    }

    // The other competitions, by kind: the cups, and the leagues that are played like them. Null where the
    // club has no part in one. All but the career league and the events have a record.
    std::shared_ptr<CompetitionDataBase> GetCompetition(Competition inCompetition) const;
    std::shared_ptr<MixedCompetitionData> GetCompetitionSharedData(Competition inCompetition) const;
    CompetitionsDatabase::Classification GetClassification(Competition inCompetition) const;
    // Whether the club's next match there is in the great arena, where nobody is at home: from a cup's
    // quarter-finals on, but only the final among friends; in play-offs; and the last one of an event.
    bool IsNextOnNeutralGround(Competition inCompetition) const;
    TimeSpan GetTimeToNewStart(Competition inCompetition) const;
    bool IsInCompetition(Competition inCompetition) const; // also between entry and draw, and until rewarded
    int32_t GetAmountOFCompetitionsEntered() const;
    bool HasReachedLeague(const LeagueEntry& inLeague) const;

    // Where the user is led to. Count if there is nothing of the kind.
    Competition GetUnseenResultsCompetition() const;
    Competition GetCompetitionWithResults() const; // over, and its rewards wait
    Competition GetNextMatchCompetition() const;   // today; else the career's cup
    int32_t GetAmountUnseenResultsCompetition() const;
    int32_t GetAmountNextMatchTodayCompetition() const;

    // The way through a competition: enter it, take what entering brings, have the results of missed matches
    // shown and paid, and collect the prize of the place. A second tap asks for nothing, and the action is
    // not called if the backend could not be reached.
    void EnterCompetition(Competition inCompetition, Action inOnComplete);
    using OnPackOpened = std::function<void(std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>)>;
    void ClaimEntryReward(Competition inCompetition, OnPackOpened inOnComplete);
    void RequestRevealRound(std::vector<PlayFabInterfaces::RevealMatchResultsData> inRounds,
                            Action inOnComplete);
    using OnFansChanged = std::function<void(int32_t inFansVariation)>;
    void RequestMatchRewards(std::vector<PlayFabInterfaces::MatchRewardsData> inMatches,
                             OnFansChanged inOnComplete);
    // For all matches of a competition that he has missed and not seen yet. False if there are none.
    bool RequestMissedRewards(Competition inCompetition, OnFansChanged inOnComplete);
    void ClaimCompetitionRewards(Competition inCompetition, Action inOnComplete);
    // The action is called once the user has paid for the report on a club, or has it for an advert.
    void ScoutOpponentTeam(Competition inCompetition, const std::string& inTeamID, int32_t inRound,
                           Action inOnComplete, bool inWatchAd = false);

    // Take over what an answer of the backend has brought. Nothing happens for none.
    void ParseData(std::shared_ptr<LeagueUserData> inData);
    void ParseData(std::shared_ptr<VIPLeagueUserData> inData);
    void ParseSuperLeagueCupUserData(std::shared_ptr<SuperLeagueCupUserData> inData);
    void ParseNextCompetitionState(std::shared_ptr<NextCompetitionStates> inStates);

    // Sets up what the career's league and cup lack, then reads the file of the other clubs. The action,
    // which may be empty, is called when all of that is there.
    void SetupOfflineCompetitions(Action inOnComplete);
    // Has all records read again; not ready until then.
    void RefreshAllData();
    // The same if a round's time is over and the user has not played his match, at most twice a minute. False
    // if there was no need.
    bool RequiresRefresh();

    // The user goes into his new season.
    void OnSeasonStart();
    // He has played all matches of the last one: the backend ranks and rewards him. The action is called when
    // his new records are there.
    void OnSeasonEnd(Action inOnComplete);
    std::shared_ptr<const PlayFabInterfaces::OnSeasonEndResult>
        endSeasonResult; // of the last season that ended

    // Star leagues begin anew each month. What the backend answers is taken over when the player has seen the
    // month that is over.
    using OnStarSeasonEnded = std::function<void(const PlayFabInterfaces::OnStarLeagueEndResult&)>;
    bool IsStarSeasonOver() const;
    TimeSpan TimeToStarSeasonEnd() const;
    void EndStarSeason(OnStarSeasonEnded inOnEnded);
    void OnEndStarSeason(const PlayFabInterfaces::OnStarLeagueEndResult& inResult, Action inOnComplete);

    // Competitions whose records are being read again, for who shows them. The event is raised as one begins.
    std::vector<Competition> competitionsBeingRefreshed;
    Event<Competition> OnCompetitionRefreshCallback;

    // Null if the club is in none of the competitions.
    const CompetitionTeamData* IsPlayerInLeague(std::string_view inPlayfabID) const;

    std::shared_ptr<LeagueTeamData> leagueTeamData;

private:
    bool RequireLeagueSetup() const;
    bool RequireCupSetup() const;
    void SetupLeague(Action inOnComplete);
    void SetupCup(Action inOnComplete);
    void FetchLeagueTeamsData(Action inOnComplete);
    void BeginCareer();
    void ClaimCompetitionPrize(Competition inCompetition, Action inOnComplete);
    void RefreshOnlineCompetitionsData();
    void ResolveCompetitionMatches(); // of those among users whose time is over
    void OnCompetitionRefresh(Competition inCompetition);
    void CheckOfflineCompetitionResults(); // and then ready
    void ResolveCupMatches();
    void SendMatchRewards(std::vector<PlayFabInterfaces::MatchRewardsData> inMatches,
                          OnFansChanged inOnComplete);

    std::set<AzureFunction> mRunning;
    DateTime mRefreshTimeUTC;
    bool mIsFetchingSharedData = false; // what comes may have matches to resolve
    bool mHasCupMatchesToResolve = false;
};
