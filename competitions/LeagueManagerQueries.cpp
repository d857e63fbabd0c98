// The state of the competitions other than the career league, for leading the user to them.

#include "backend/FriendsManager.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/CompetitionsDesignData.h"

using enum CompetitionsDatabase::Competition;

namespace {

using Competition = LeagueManager::Competition;
using Record = std::shared_ptr<CompetitionDataBase>;

// Also null if the club only watches.
Record GetOwn(Competition inCompetition) {
    const LeagueManager& league = *Game::instance->leagueManager;
    // GetCompetition makes up a record for a club that only watches the Elite League, so that one
    // is read straight from the user's records.
    if (inCompetition != EliteLeague) return league.GetCompetition(inCompetition);
    return league.GetLeagueData() ? league.GetLeagueData()->eliteLeagueData : nullptr;
}

// The first of these competitions that the club takes part in and whose record fits.
template <class Fits>
Competition FindFirst(std::initializer_list<Competition> inKinds, Competition inElse, Fits inFits) {
    // The order of the list is the priority, as the first fit wins. A missing record is skipped
    // before inFits runs, so the predicates need no null check.
    for (Competition kind : inKinds)
        if (Record record = GetOwn(kind); record && inFits(*record)) return kind;
    return inElse;
}

// Counts competitions, not matches: one with three unseen matches still adds 1.
template <class Fits> int32_t CountOf(std::initializer_list<Competition> inKinds, Fits inFits) {
    return static_cast<int32_t>(std::ranges::count_if(inKinds, [&](Competition kind) {
        Record record = GetOwn(kind);
        return record && inFits(*record);
    }));
}

// Whether something has happened on the backend since the record was read.
bool IsRefreshDue(const CompetitionDataBase& inRecord) {
    // A record that isn't set up can only wait for its start. With a startTimeUTC of 0 there is no
    // start to wait for, so nothing is due.
    if (!inRecord.IsSetup())
        return inRecord.startTimeUTC > 0 && DateTime(inRecord.startTimeUTC) <= TimeManager::UTCNow();
    Competition kind = inRecord.GetCompetition();
    // These two cups don't go by the clock of the next match, so they must be answered before the
    // time check below.
    if (kind == Cup || kind == SuperLeagueCup)
        return inRecord.AnyMatchNeedsSim() || (kind == Cup && inRecord.RequireNewCup());
    const MatchData* next = inRecord.GetNextPlayerMatchData();
    if (!next) return false;
    // A club without an opponent may get one as soon as the round begins.
    bool isDrawn = !next->GetOpponentID(inRecord.playerID).empty();
    // For a round from 18:00 to 19:00, a club with an opponent is due from 19:00 and one without
    // from 18:00. A span of exactly zero is already due.
    return (isDrawn ? inRecord.GetTimeSpanToMatchEnd(next) : inRecord.GetTimeSpanToMatchStart(next)) <=
           TimeSpan();
}

bool IsMatchToday(const CompetitionDataBase& inRecord) {
    return !inRecord.IsFinishedForPlayer() && inRecord.IsNextFixtureToday();
}

}

std::shared_ptr<CompetitionDataBase> LeagueManager::GetCompetition(Competition inCompetition) const {
    const LeagueUserData* data = GetLeagueData();
    // The user's league data may be null, so each case that reads it checks first. The team's save
    // data is dereferenced for every kind and must exist before the call.
    const SaveData& records = *GetTeam().data;
    switch (inCompetition) {
    case Cup:
        return data ? data->careerCupData : nullptr;
    case SuperCup:
        return data ? data->superCupData : nullptr;
    case ChampionsCup:
        return data ? data->championsCupData : nullptr;
    case EliteLeague: {
        if (data && data->eliteLeagueData) return data->eliteLeagueData;
        // Everybody may watch the Elite League.
        const auto& current = PlayFabInterfaces::EliteLeagueDesignData::Instance();
        if (!current.data) return nullptr;
        // Each call builds a new record, so what a caller changes in it is gone on the next call.
        // Use GetOwn to tell a club that plays from one that watches.
        auto record = std::make_shared<EliteLeagueData>();
        record->groupID = current.sharedGroupID;
        record->startTimeUTC = current.data->startTimeUTC;
        record->hasClaimedRewards = true; // clubs that only watch get none
        record->sharedData = std::make_shared<EliteLeagueSharedData>(*current.data);
        record->OnParse(GetTeam().GetPlayfabID());
        return record;
    }
    case SuperLeagueCup:
        return records.superLeagueCupUserData ? records.superLeagueCupUserData->cupData : nullptr;
    case VIPLeague:
        return records.vipLeagueUserData ? records.vipLeagueUserData->vipLeagueData : nullptr;
    // All three kinds give the same record, that of the current friends competition, whichever of
    // them was asked for.
    case FriendsCompetition:
    case FriendsKnockout:
    case FriendsGroupStage:
        return Game::instance->friendsManager->GetCurrentFriendsCompetitionData();
    case FriendlyMatch:
    case TournamentEvent:
        return nullptr;
    case CareerLeague:
    case StarLeague:
    case Competition::Count:
        break;
    }
    // Kinds that break out of the switch throw instead of giving null, so code that loops over
    // competitions has to leave them out.
    throw std::invalid_argument("Not data for " + NameOf(inCompetition));
}

bool LeagueManager::IsNextOnNeutralGround(Competition inCompetition) const {
    constexpr int32_t roundsBeforeFinal = 2;
    // With a GetMaxRoundNumber of 4 and rounds = 2, a next match with r = 2 is late (2 + 2 >= 4)
    // and one with r = 1 isn't. With rounds = 0, r must be 4. No record, a group stage, no next
    // match or a friends league all give false.
    auto isLate = [&](int32_t rounds) {
        Record cup = GetCompetition(inCompetition);
        const MatchData* next = cup && !cup->IsPlayerInGroupStage() ? cup->GetNextPlayerMatchData() : nullptr;
        return next && !FindFriendsLeague(*cup) && next->r + rounds >= cup->GetMaxRoundNumber();
    };
    switch (inCompetition) {
    case Cup:
    case SuperCup:
    case ChampionsCup:
    case EliteLeague:
    case VIPLeague:
        return isLate(roundsBeforeFinal);
    case FriendsCompetition:
        return isLate(0);
    case CareerLeague:
    case StarLeague:
        return IsInPlayoffs();
    case TournamentEvent: {
        const EventUserData* event = Game::instance->eventsManager->GetCurrentEvent();
        // In an event of 5 matches this holds at 4 wins, when the next match is the last. Without
        // a current event it is false.
        return event && event->currentWins + 1 == EventsManager::GetEntry(*event).GetMatchCount();
    }
    default:
        return false;
    }
}

std::shared_ptr<MixedCompetitionData>
LeagueManager::GetCompetitionSharedData(Competition inCompetition) const {
    auto record = GetCompetition(inCompetition);
    // A friends league isn't reached through MixedCompetitionDataBase, so it has a cast of its
    // own. A null record passes through both casts as null.
    if (auto league = std::dynamic_pointer_cast<FriendsLeagueData>(record)) return league->sharedData;
    auto cup = std::dynamic_pointer_cast<MixedCompetitionDataBase>(record);
    return cup ? cup->sharedData : nullptr;
}

CompetitionsDatabase::Classification LeagueManager::GetClassification(Competition inCompetition) const {
    // These kinds throw before a record is looked up. For the others, a missing record is normal
    // and gives None.
    if (inCompetition == FriendlyMatch || inCompetition == TournamentEvent || inCompetition == CareerLeague ||
        inCompetition == StarLeague)
        throw std::invalid_argument("No classification for competition: " + NameOf(inCompetition));
    auto record = GetCompetition(inCompetition);
    return record ? record->GetClassification() : CompetitionsDatabase::Classification::None;
}

TimeSpan LeagueManager::GetTimeToNewStart(Competition inCompetition) const {
    switch (inCompetition) {
    case Cup:
    case SuperCup:
    case ChampionsCup:
    case EliteLeague:
    case VIPLeague:
    case SuperLeagueCup:
        // This is a static call that needs no record, so it also answers for a club that hasn't
        // entered.
        return CompetitionDataBase::GetTimeToNewCompetitionInstance(inCompetition);
    default:
        throw std::invalid_argument("Time for competition start not setup: " + NameOf(inCompetition));
    }
}

bool LeagueManager::IsInCompetition(Competition inCompetition) const {
    auto hasEntered = [](PreCompetitionState state) {
        return state == PreCompetitionState::CollectEntryReward || state == PreCompetitionState::Entered;
    };
    // Needs the user's league data and its nextCompetitionStates; neither is checked for null
    // here.
    const NextCompetitionStates& next = *GetLeagueData()->nextCompetitionStates;
    switch (inCompetition) {
    case SuperCup:
        if (hasEntered(next.superCupState)) return true;
        break;
    case ChampionsCup:
        if (hasEntered(next.championsCupState)) return true;
        break;
    case VIPLeague:
        if (hasEntered(next.vipLeagueState)) return true;
        break;
    case EliteLeague:
    case SuperLeagueCup:
        break;
    // Kinds without a case of their own, such as Cup and the career leagues, always count as
    // entered.
    default:
        return true;
    }
    Record record = GetOwn(inCompetition);
    if (!record) return false;
    // Unclaimed rewards keep the club in. Once they are claimed, it is out as soon as the
    // competition is over for it, even if others play on.
    return !record->hasClaimedRewards || (!record->IsFinished() && !record->IsFinishedForPlayer());
}

int32_t LeagueManager::GetAmountOFCompetitionsEntered() const {
    // Cup always counts in IsInCompetition, so the result is at least 1.
    constexpr Competition kinds[] = {Cup, SuperCup, ChampionsCup, EliteLeague, SuperLeagueCup, VIPLeague};
    return static_cast<int32_t>(
        std::ranges::count_if(kinds, [&](Competition kind) { return IsInCompetition(kind); }));
}

bool LeagueManager::HasReachedLeague(const LeagueEntry& inLeague) const {
    // Compares IDs, so a higher ID has to mean a higher league: with a highest league of 7, the
    // league with ID 5 has been reached.
    if (!IsInSuperStarLeague()) return GetLeagueData()->highestLeagueReached >= inLeague.ID;
    // Whoever plays in a super star league has all ordinary leagues behind them. Only super star
    // leagues are compared with the monthly stats below.
    if (!inLeague.isSuperStarLeague) return true;
    const auto& player = GetTeam().data->playerUserData;
    int32_t highest =
        player && player->monthlySeasonStats ? player->monthlySeasonStats->highestLeagueReached : 0;
    // Zero stands for missing stats as well, and then no super star league counts as reached.
    return highest != 0 && highest >= inLeague.ID;
}

Competition LeagueManager::GetUnseenResultsCompetition() const {
    return FindFirst(
        {SuperLeagueCup, EliteLeague, ChampionsCup, SuperCup, VIPLeague, Cup}, Competition::Count,
        [](const CompetitionDataBase& record) { return !record.GetAllUnseenMatchResults().empty(); });
}

Competition LeagueManager::GetCompetitionWithResults() const {
    return FindFirst({Cup, SuperCup, ChampionsCup, VIPLeague, EliteLeague}, Competition::Count,
                     [](const CompetitionDataBase& record) {
                         // Being out is enough; the competition itself may still go on for other
                         // clubs.
                         return record.IsFinishedForPlayer() && !record.hasClaimedRewards;
                     });
}

Competition LeagueManager::GetNextMatchCompetition() const {
    // Cup is what remains if no other kind fits, so the result can be Cup without a match today,
    // or without any record of it.
    return FindFirst({SuperLeagueCup, EliteLeague, ChampionsCup, VIPLeague, SuperCup}, Cup, IsMatchToday);
}

int32_t LeagueManager::GetAmountUnseenResultsCompetition() const {
    return CountOf({EliteLeague, ChampionsCup, SuperCup, Cup, SuperLeagueCup},
                   [](const CompetitionDataBase& record) { return record.GetUnseenMatchResults().match; });
}

int32_t LeagueManager::GetAmountNextMatchTodayCompetition() const {
    // Here Cup counts only with a match today, so this can be 0 while GetNextMatchCompetition
    // returns Cup.
    return CountOf({SuperLeagueCup, EliteLeague, ChampionsCup, SuperCup, Cup}, IsMatchToday);
}

bool LeagueManager::RequiresRefresh() {
    constexpr double secondsBetweenRefreshes = 30;
    DateTime now = TimeManager::UTCNow();
    // After a refresh at 12:00:00, a call at 12:00:20 stops here and one at 12:00:30 goes on.
    // Stopping leaves competitionsBeingRefreshed as it was.
    if ((now - mRefreshTimeUTC).TotalSeconds() < secondsBetweenRefreshes) return false;
    // The test for an empty list below decides whether to fetch, so entries of an earlier refresh
    // have to go first.
    competitionsBeingRefreshed.clear();
    for (Competition kind : {Cup, SuperCup, ChampionsCup, VIPLeague, EliteLeague, SuperLeagueCup}) {
        if (Record record = GetOwn(kind); record && IsRefreshDue(*record)) OnCompetitionRefresh(kind);
    }
    if (competitionsBeingRefreshed.empty()) return false;
    // Set only when a fetch begins, so checks that find nothing due don't hold back the next one.
    mRefreshTimeUTC = now;
    RefreshAllData();
    return true;
}
