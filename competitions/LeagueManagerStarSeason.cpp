// Star leagues, whose season is a month.

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/TimeManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"

using PlayFabInterfaces::OnStarLeagueEndResult;

// The order of the tests matters: TimeToStarSeasonEnd reads the career data without a null check,
// so it may run only after `season` is known to exist. A start time of 0 is never over, and a
// remaining time of exactly zero already counts as over.
bool LeagueManager::IsStarSeasonOver() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    return season && IsInSuperStarLeague() && season->startTimeUTC > 0 && TimeToStarSeasonEnd() <= TimeSpan();
}

// Needs career league data. The result turns negative once the end has passed, which
// IsStarSeasonOver relies on.
TimeSpan LeagueManager::TimeToStarSeasonEnd() const {
    return GameUtility::GetNextMonth(DateTime(GetCareerLeagueData()->startTimeUTC)) - TimeManager::UTCNow();
}

void LeagueManager::EndStarSeason(OnStarSeasonEnded inOnEnded) {
    PlayfabFunctionUtilities::Execute(AzureFunction::EndStarSeason,
                                      OnAnswer<OnStarLeagueEndResult>(*this, std::move(inOnEnded)));
}

void LeagueManager::OnEndStarSeason(const OnStarLeagueEndResult& inResult, Action inOnComplete) {
    ParseData(inResult.leagueUserData);
    TakeRecords(inResult.playerUserData, inResult.squadUserData, inResult.footballerPackUserData);
    // When the result is shown again after a restart, there is nothing more to pay.
    if (inResult.financeResult && inResult.financeResult->success)
        Game::instance->financesManager->ParseResult(*inResult.financeResult);
    // Comes last, once the new records and the payment have been taken over, and carries the
    // caller's callback along.
    SetupOfflineCompetitions(std::move(inOnComplete));
}
