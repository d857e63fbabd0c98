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

// Looks after the competitions of the user's club: has the league and the cup of the career set up, takes
// over new records, and knows what comes next.
//
//     LeagueManager& league = *Game::instance->leagueManager;
//     if (const MatchData* match = league.GetNextCareerMatchData()) ... match->GetOpponentID(user)
//     league.GetLeagueData()->careerLeagueData->leagueData->BuildStandingsData({}, user)
//     league.GetLeagueData()->careerLeagueData->GetPreviousMatch(user)
//
// The backend's next answer replaces whole records, so ask for them again instead of keeping them.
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

    // The career league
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

    // The other competitions: cups, and leagues that are played like cups. Null for friendlies, events and
    // competitions without the club, but everybody can watch the Elite League. Throws for career leagues.
    std::shared_ptr<CompetitionDataBase> GetCompetition(Competition inCompetition) const;
    std::shared_ptr<MixedCompetitionData> GetCompetitionSharedData(Competition inCompetition) const;
    CompetitionsDatabase::Classification GetClassification(Competition inCompetition) const;
    // Whether the club's next match in it is in the great arena, on neutral ground: from a cup's
    // quarter-finals on, but only the final among friends; in play-offs; and the last one of an event.
    bool IsNextOnNeutralGround(Competition inCompetition) const;
    TimeSpan GetTimeToNewStart(Competition inCompetition) const;
    bool IsInCompetition(Competition inCompetition) const; // from entering it until its rewards are claimed
    int32_t GetAmountOFCompetitionsEntered() const;
    bool HasReachedLeague(const LeagueEntry& inLeague) const;

    // The competition to lead the user to; Count if there is none.
    Competition GetUnseenResultsCompetition() const;
    Competition GetCompetitionWithResults() const; // finished, with rewards to claim
    Competition GetNextMatchCompetition() const;   // with a match today, or else the career's cup
    int32_t GetAmountUnseenResultsCompetition() const;
    int32_t GetAmountNextMatchTodayCompetition() const;

    // The steps through a competition: enter it, claim the reward for entering, have missed results revealed
    // and paid, and claim the prize for the final place. A second tap does nothing, and the action isn't
    // called if the backend can't be reached.
    void EnterCompetition(Competition inCompetition, Action inOnComplete);
    using OnPackOpened = std::function<void(std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>)>;
    void ClaimEntryReward(Competition inCompetition, OnPackOpened inOnComplete);
    void RequestRevealRound(std::vector<PlayFabInterfaces::RevealMatchResultsData> inRounds,
                            Action inOnComplete);
    using OnFansChanged = std::function<void(int32_t inFansVariation)>;
    void RequestMatchRewards(std::vector<PlayFabInterfaces::MatchRewardsData> inMatches,
                             OnFansChanged inOnComplete);
    // For all missed matches of a competition that the user hasn't seen yet. False if there are none.
    bool RequestMissedRewards(Competition inCompetition, OnFansChanged inOnComplete);
    void ClaimCompetitionRewards(Competition inCompetition, Action inOnComplete);
    // The action is called once the user has paid for the report on a club, or has it for an advert.
    void ScoutOpponentTeam(Competition inCompetition, const std::string& inTeamID, int32_t inRound,
                           Action inOnComplete, bool inWatchAd = false);

    // Take over records from an answer of the backend. The first three ignore null.
    void ParseData(std::shared_ptr<LeagueUserData> inData);
    void ParseData(std::shared_ptr<VIPLeagueUserData> inData);
    void ParseSuperLeagueCupUserData(std::shared_ptr<SuperLeagueCupUserData> inData);
    void ParseNextCompetitionState(std::shared_ptr<NextCompetitionStates> inStates);

    // Has a missing league or cup of the career set up, then reads the file of the other clubs. The action,
    // which may be empty, is called when all of that is done.
    void SetupOfflineCompetitions(Action inOnComplete);
    // Fetches all records again; not ready until they are there.
    void RefreshAllData();
    // The same, at most twice a minute, if the backend must have changed something, such as at the end of a
    // round. Returns false if there was no need.
    bool RequiresRefresh();

    // The user begins the new season.
    void OnSeasonStart();
    // The user has played all matches of the season: the backend ranks and rewards the club. The action is
    // called when the new records are there.
    void OnSeasonEnd(Action inOnComplete);
    std::shared_ptr<const PlayFabInterfaces::OnSeasonEndResult>
        endSeasonResult; // of the last season that ended

    // Star leagues start again each month. OnEndStarSeason takes over the backend's answer once the user has
    // seen the past month.
    using OnStarSeasonEnded = std::function<void(const PlayFabInterfaces::OnStarLeagueEndResult&)>;
    bool IsStarSeasonOver() const;
    TimeSpan TimeToStarSeasonEnd() const;
    void EndStarSeason(OnStarSeasonEnded inOnEnded);
    void OnEndStarSeason(const PlayFabInterfaces::OnStarLeagueEndResult& inResult, Action inOnComplete);

    // Competitions whose records are being fetched again, for screens that show them. The event is raised
    // when a fetch begins.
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
    void ResolveCompetitionMatches(); // matches among users whose time is over
    void OnCompetitionRefresh(Competition inCompetition);
    void CheckOfflineCompetitionResults(); // then becomes ready
    void ResolveCupMatches();
    void SendMatchRewards(std::vector<PlayFabInterfaces::MatchRewardsData> inMatches,
                          OnFansChanged inOnComplete);

    std::set<AzureFunction> mRunning;
    DateTime mRefreshTimeUTC;
    bool mIsFetchingSharedData = false; // the data may have matches to resolve
    bool mHasCupMatchesToResolve = false;
};
