#include "competitions/CompetitionData.h"

#include "app/Game.h"
#include "app/TimeManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/MatchList.h"
#include "data/CompetitionsDesignData.h"

#include <cmath>

RECORD_TYPE(ScoutingData)
RECORD_TYPE(MixedCompetitionData)
RECORD_TYPE(SuperCupSharedData)
RECORD_TYPE(ChampionsCupSharedData)
RECORD_TYPE(EliteLeagueSharedData)
RECORD_TYPE(VIPLeagueSharedData)
RECORD_TYPE(CompetitionDataBase)
RECORD_TYPE(CareerCupData)
RECORD_TYPE(MixedCompetitionDataBase)
RECORD_TYPE(SuperLeagueCupData)
RECORD_TYPE(MixedOnlineCompetitionDataBase)
RECORD_TYPE(SuperCupData)
RECORD_TYPE(ChampionsCupData)
RECORD_TYPE(EliteLeagueData)
RECORD_TYPE(VIPLeagueData)

using namespace ExtensionMethodsUtility;

namespace {

// A record of another class has to answer this.
[[noreturn]] void ThrowNotImplemented() { throw std::logic_error("Not implemented for this competition"); }

float GetWindowInDays() {
    return PlayFabInterfaces::CompetitionsDesignData::Instance().matchPlayWindowInDays;
}

// To the start of the so-manieth starting day after today.
TimeSpan GetTimeToStartingDay(int32_t inCount, DateTime inNow) {
    DayOfWeek startingDay = PlayFabInterfaces::CompetitionsDesignData::Instance().competitionStartingDay;
    int32_t days = (Number(startingDay) - Number(inNow.Weekday()) + 6) % 7 + 1;
    return inNow.Date() + TimeSpan::Days(days + 7 * (inCount - 1)) - inNow;
}

TimeSpan GetTimeToMidnight(DateTime inNow) { return inNow.Date() + TimeSpan::Days(1) - inNow; }

}

void MixedCompetitionData::OnParse() {
    if (knockoutData) knockoutData->OnParse();
    for (const auto& group : groupStagesData)
        if (group) group->OnParse();
}

RoundWindows::RoundWindows(int64_t inStartTimeUTC, float inDaysEach)
    : mStart(inStartTimeUTC), mDaysEach(inDaysEach) {
    if (std::trunc(inDaysEach) == inDaysEach) mStart = mStart.Date();
}

DateTime RoundWindows::GetStart(int32_t inRound) const {
    return mStart + TimeSpan::Days(mDaysEach * static_cast<float>(inRound));
}

CompetitionsDatabase::Competition CompetitionDataBase::GetCompetition() const { ThrowNotImplemented(); }
TimeSpan CompetitionDataBase::GetTimeToNewStart() const { ThrowNotImplemented(); }
CompetitionsDatabase::Classification CompetitionDataBase::GetClassification() const { ThrowNotImplemented(); }
bool CompetitionDataBase::HasGroupStage() const { ThrowNotImplemented(); }
bool CompetitionDataBase::IsPlayerInGroupStage() const { ThrowNotImplemented(); }
const LeagueData* CompetitionDataBase::GetPlayerGroupStage() const { ThrowNotImplemented(); }

TimeSpan CompetitionDataBase::GetTimeToNewCompetitionInstance(Competition inCompetition) {
    DateTime now = TimeManager::UTCNow();
    switch (inCompetition) {
    case Competition::Cup: {
        const LeagueUserData* data =
            Game::instance ? Game::instance->leagueManager->GetLeagueData() : nullptr;
        return data && data->careerCupData ? data->careerCupData->GetTimeToNewStart() : TimeSpan();
    }
    case Competition::SuperCup:
    case Competition::FriendsCompetition: {
        const auto& cups = PlayFabInterfaces::SuperCupGlobalData::Instance();
        return DateTime(cups.lastSetupTimeUTC).Date() + TimeSpan::Days(cups.dayInterval) - now;
    }
    case Competition::ChampionsCup:
    case Competition::VIPLeague:
        return GetTimeToStartingDay(1, now);
    case Competition::EliteLeague: {
        constexpr int32_t weeks = 4;
        int32_t week = PlayFabInterfaces::EliteLeagueGlobalData::Instance().weeklyTick;
        return week < weeks ? GetTimeToStartingDay(weeks - week, now) : GetTimeToMidnight(now);
    }
    case Competition::SuperLeagueCup:
        return GetTimeToMidnight(now);
    default:
        return TimeSpan();
    }
}

TimeSpan CompetitionDataBase::GetTimeSpanToMatchStart(const MatchData* inMatch) const {
    if (!inMatch) return GetTimeToNewStart();
    return RoundWindows(startTimeUTC, GetWindowInDays()).GetStart(inMatch->r) - TimeManager::UTCNow();
}

TimeSpan CompetitionDataBase::GetTimeSpanToMatchEnd(const MatchData* inMatch) const {
    if (!inMatch) return GetTimeToNewStart();
    return RoundWindows(startTimeUTC, GetWindowInDays()).GetEnd(inMatch->r) - TimeManager::UTCNow();
}

void MixedCompetitionDataBase::OnParse(const std::string& inPlayerID) {
    CompetitionDataBase::OnParse(inPlayerID);
    if (sharedData) sharedData->OnParse();
}

void CareerCupData::OnParse(const std::string& inPlayerID) {
    CompetitionDataBase::OnParse(inPlayerID);
    if (!knockoutData) knockoutData = std::make_shared<KnockoutData>();
    knockoutData->OnParse();
}

bool CareerCupData::IsOver(std::string_view inClub, DateTime inNow) const {
    return knockoutData->IsFinished(inClub) && hasClaimedRewards &&
           DateTime(startTimeUTC).Date() != inNow.Date();
}

bool CareerCupData::IsSetup() const { return knockoutData->IsSetup(); }
bool CareerCupData::IsFinishedForPlayer() const { return knockoutData->IsFinished(playerID); }
bool CareerCupData::IsFinished() const { return knockoutData->IsFinished(); }
bool CareerCupData::RequireNewCup() const { return IsOver(playerID, TimeManager::UTCNow()); }

TimeSpan CareerCupData::GetTimeToNewStart() const {
    DateTime now = TimeManager::UTCNow();
    if (IsFinishedForPlayer()) return GetTimeToMidnight(now);
    return DateTime(startTimeUTC) + TimeSpan::Days(GetMaxRoundNumber() + 1) - now;
}

bool CareerCupData::IsNextFixtureToday() const {
    const MatchData* next = GetNextPlayerMatchData();
    if (!next) return false;
    auto days = TimeSpan::Days(GetWindowInDays() * static_cast<float>(next->r));
    return (DateTime(startTimeUTC) + days).Date() == TimeManager::UTCNow().Date();
}

bool CareerCupData::AnyMatchNeedsSim() const {
    const MatchData* next = GetNextPlayerMatchData();
    return next && GetTimeSpanToMatchEnd(next) <= TimeSpan();
}

const MatchData* CareerCupData::GetPreviousPlayerMatch() const {
    return knockoutData->GetPreviousPlayerMatch(playerID);
}
const MatchData* CareerCupData::GetNextPlayerMatchData(std::string_view inOpponent) const {
    return knockoutData->GetNextPlayerMatchData(playerID, inOpponent);
}
std::vector<MatchData> CareerCupData::GetAllMatchesForRound(const MatchData& inMatch) const {
    return knockoutData->GetAllMatchesForRound(inMatch);
}

int32_t CareerCupData::GetCurrentRound() const { return knockoutData->GetCurrentRound(playerID); }
int32_t CareerCupData::GetNextRoundNumber() const {
    return std::max(0, knockoutData->GetCurrentPlayerRound(playerID) + 1);
}
int32_t CareerCupData::GetMaxRoundNumber() const { return knockoutData->GetMaxRoundNumber(); }

std::vector<MatchData> CareerCupData::GetAllUnseenMatchResults() const {
    return ExtensionMethodsUtility::GetUnseenMatchResults(knockoutData->matchData, playerID,
                                                          revealedKnockoutRound);
}

CompetitionDataBase::UnseenResult CareerCupData::GetUnseenMatchResults() const {
    const auto& matches = knockoutData->matchData;
    const MatchData* unseen = GetUnseenMatchResult(matches, playerID);
    if (unseen && unseen->r < revealedKnockoutRound) unseen = nullptr;
    // Who is out is led to his reward by his last match.
    if (!unseen && IsFinishedForPlayer() && !hasClaimedRewards)
        unseen = GetLastPlayerMatch(matches, playerID);
    return {unseen, knockoutData->playfabIDs};
}

CompetitionsDatabase::Classification CareerCupData::GetClassification() const {
    return knockoutData->GetClassification(playerID);
}

std::string CareerCupData::GetChampion() const {
    const auto& matches = knockoutData->matchData;
    return matches.empty() ? "" : matches.back().GetWinner();
}
