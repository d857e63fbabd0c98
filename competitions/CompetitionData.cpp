/*
 * Turns the stored fixtures of a club's competitions into answers about rounds, deadlines, results
 * and the next start. MixedCompetitionData decides whether the group or the knockout speaks for a
 * club; MixedCompetitionDataBase passes its playerID to it and adds the dates, while CareerCupData
 * asks its single knockout directly. RoundWindows turns a round into a time, after the group's
 * windows have been added for a knockout match. OnParse has to run first, as it sets the playerID
 * that the other methods ask with and creates a career's missing knockout. Time spans are measured
 * anew at each call.
 */
#include "competitions/CompetitionData.h"

#include "backend/TimeManager.h"
#include "career/Game.h"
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

// For functions that derived classes have to override.
[[noreturn]] void ThrowNotImplemented() { throw std::logic_error("Not implemented for this competition"); }

float GetWindowInDays() {
    return PlayFabInterfaces::CompetitionsDesignData::Instance().matchPlayWindowInDays;
}

// The time until the `inCount`-th starting day after today begins.
TimeSpan GetTimeToStartingDay(int32_t inCount, DateTime inNow) {
    DayOfWeek startingDay = PlayFabInterfaces::CompetitionsDesignData::Instance().competitionStartingDay;
    // Gives 1 to 7 and not 0, so on a starting day itself the next one is a week away. For
    // starting day 1 on weekday 3 it is (1 - 3 + 6) % 7 + 1 = 5; adding 6 keeps the left side of
    // the remainder from going negative.
    int32_t days = (Number(startingDay) - Number(inNow.Weekday()) + 6) % 7 + 1;
    return inNow.Date() + TimeSpan::Days(days + 7 * (inCount - 1)) - inNow;
}

// At midnight exactly this is a full day, not zero.
TimeSpan GetTimeToMidnight(DateTime inNow) { return inNow.Date() + TimeSpan::Days(1) - inNow; }

// Whether the club has failed to qualify. That is known once all matches of its own group are played.
bool HasFailedInGroup(const MixedCompetitionData& inCup, std::string_view inClub) {
    constexpr ptrdiff_t qualified = 2;
    const LeagueData* group = inCup.GetPlayerGroupStage(inClub);
    // Once the knockout is drawn, its own matches tell who is in it, so the table is consulted
    // only before that. The last check is needed because GetPlayerGroupStage falls back to a group
    // that the club doesn't play in.
    if (!inCup.knockoutData || inCup.knockoutData->IsSetup() || !group || !group->IsFinished() ||
        !group->IsPlayerInCompetition(inClub))
        return false;
    auto table = group->BuildStandingsData({}, {});
    // The position in the table counts from 0, so the clubs at 0 and 1 qualify and the one at 2 is
    // the first to fail.
    return std::ranges::find(table, inClub, &LeagueStandingsEntry::playfabID) - table.begin() >= qualified;
}

}

void MixedCompetitionData::OnParse(const std::string& inPlayerID) {
    if (knockoutData) knockoutData->OnParse();
    for (const auto& group : groupStagesData)
        if (group) group->OnParse();
    // The opponent's side stays empty. By that IsInKnockout recognises the tie as a knockout
    // match, which places it in the windows after the groups.
    undrawnTie.x = inPlayerID;
    if (knockoutData && !knockoutData->matchData.empty()) undrawnTie.r = knockoutData->matchData[0].r;
}

// Because of the fallback to the first group, a result that isn't null doesn't prove that the club
// plays in it. Callers for whom that matters also ask IsPlayerInCompetition.
const LeagueData* MixedCompetitionData::GetPlayerGroupStage(std::string_view inClub) const {
    auto isOwn = [&](const auto& group) { return group && group->IsPlayerInCompetition(inClub); };
    auto own = std::ranges::find_if(groupStagesData, isOwn);
    if (own != groupStagesData.end()) return own->get();
    return groupStagesData.empty() ? nullptr : groupStagesData[0].get();
}

// Also true if there are no groups at all. HasLeftGroup relies on this: it returns before it would
// use the null group.
bool MixedCompetitionData::IsGroupStageComplete() const {
    return std::ranges::none_of(groupStagesData,
                                [](const auto& group) { return group && group->AnyMatchesLeftToPlay(); });
}

bool MixedCompetitionData::IsInKnockout(const MatchData& inMatch) const {
    if (inMatch.x.empty() || inMatch.y.empty()) return true; // in a group all clubs are known
    // Groups and knockout each number their rounds from their own start, so the round alone can't
    // tell the stages apart. The clubs and h have to agree as well.
    return knockoutData && std::ranges::any_of(knockoutData->matchData, [&](const MatchData& match) {
               return match.r == inMatch.r && match.x == inMatch.x && match.y == inMatch.y &&
                      match.h == inMatch.h;
           });
}

bool MixedCompetitionData::IsSetup(std::string_view inClub) const {
    const LeagueData* group = GetPlayerGroupStage(inClub);
    return group ? group->IsSetup() : knockoutData && knockoutData->IsSetup();
}

bool MixedCompetitionData::IsFinished() const {
    auto isFinished = [](const auto& group) { return group && group->IsFinished(); };
    // all_of is true for an empty list, so the check before it keeps data without groups from
    // counting as finished.
    return !groupStagesData.empty() && std::ranges::all_of(groupStagesData, isFinished) && knockoutData &&
           knockoutData->IsFinished();
}

bool MixedCompetitionData::IsFinished(std::string_view inClub) const {
    const LeagueData* group = GetPlayerGroupStage(inClub);
    // A club with group matches left can't be finished. After those, it is finished if the final
    // table leaves it out, or if the knockout says so; while others still play in its group, the
    // table decides nothing yet.
    if (group && group->AnyMatchesLeftToPlay(inClub)) return false;
    return HasFailedInGroup(*this, inClub) || (knockoutData && knockoutData->IsFinished(inClub));
}

bool MixedCompetitionData::HasLeftGroup(std::string_view inClub) const {
    if (IsGroupStageComplete()) return true;
    const LeagueData* group = GetPlayerGroupStage(inClub);
    // A club that has played all its own matches has left, even if others in the group haven't. A
    // club that was only given the first group as a fallback has not.
    return group->IsPlayerInCompetition(inClub) && group->IsFinished(inClub);
}

// Uses the same switch from group to knockout as GetMaxRoundNumber, so that a round and its
// maximum belong to the same stage. Change the condition in both or in neither.
int32_t MixedCompetitionData::GetCurrentRound(std::string_view inClub) const {
    if (HasLeftGroup(inClub)) return knockoutData ? knockoutData->GetCurrentRound(inClub) : 0;
    return GetPlayerGroupStage(inClub)->GetCurrentRound(inClub);
}

int32_t MixedCompetitionData::GetMaxRoundNumber(std::string_view inClub) const {
    if (HasLeftGroup(inClub)) return knockoutData ? knockoutData->GetMaxRoundNumber() : 0;
    return GetPlayerGroupStage(inClub)->GetMaxRoundNumber();
}

const MatchData* MixedCompetitionData::GetPreviousPlayerMatch(std::string_view inClub) const {
    const LeagueData* group = GetPlayerGroupStage(inClub);
    // The knockout is asked only once all groups are complete. If the club has no earlier match
    // there, its last group match is the answer.
    const MatchData* match =
        IsGroupStageComplete() && knockoutData ? knockoutData->GetPreviousPlayerMatch(inClub) : nullptr;
    return match || !group ? match : group->GetPreviousPlayerMatch(inClub);
}

const MatchData* MixedCompetitionData::GetNextPlayerMatchData(std::string_view inClub,
                                                              std::string_view inOpponent) const {
    if (!IsSetup(inClub)) return nullptr;
    const LeagueData* group = GetPlayerGroupStage(inClub);
    if (group && !group->IsFinished(inClub)) return group->GetNextPlayerMatchData(inClub, inOpponent);
    // Without this check a club that has failed would be offered the undrawn tie below.
    if (!knockoutData || HasFailedInGroup(*this, inClub)) return nullptr;
    const MatchData* next = knockoutData->GetNextPlayerMatchData(inClub, inOpponent);
    // The tie stands in only while the knockout has matches but no draw. After the draw, a null
    // means that the club has no match left. The tie is a member, so the pointer is valid no
    // longer than this object.
    return next || knockoutData->IsSetup() || knockoutData->matchData.empty() ? next : &undrawnTie;
}

std::vector<MatchData> MixedCompetitionData::GetAllMatchesForRound(std::string_view inClub,
                                                                   const MatchData& inMatch) const {
    const LeagueData* group = GetPlayerGroupStage(inClub);
    // The group is asked by the match itself, not by its round, since the same round number may
    // exist in the knockout.
    if (group && group->Contains(inMatch)) return group->GetFixtureMatches(inMatch.r);
    return knockoutData ? knockoutData->GetAllMatchesForRound(inMatch) : std::vector<MatchData>();
}

CompetitionsDatabase::Classification MixedCompetitionData::GetClassification(std::string_view inClub) const {
    // Being past the groups isn't enough: until the club has a match in the knockout, it is
    // classified under the group stage.
    bool isInKnockout = knockoutData && HasPlayerMatches(knockoutData->matchData, inClub);
    return isInKnockout ? knockoutData->GetClassification(inClub)
                        : CompetitionsDatabase::Classification::GroupStage;
}

RoundWindows::RoundWindows(int64_t inStartTimeUTC, float inDaysEach)
    : mStart(inStartTimeUTC), mDaysEach(inDaysEach) {
    // With windows of 1 day, a start at 15:00 moves back to midnight of that day. With windows of
    // 0.5 days it stays at 15:00, and the next round begins at 03:00.
    if (std::trunc(inDaysEach) == inDaysEach) mStart = mStart.Date();
}

DateTime RoundWindows::GetStart(int32_t inRound) const {
    return mStart + TimeSpan::Days(mDaysEach * static_cast<float>(inRound));
}

// These throw instead of being pure virtual, so the base remains a type that can be created. A new
// competition that leaves one out compiles and fails only when it is called.
CompetitionsDatabase::Competition CompetitionDataBase::GetCompetition() const { ThrowNotImplemented(); }
TimeSpan CompetitionDataBase::GetTimeToNewStart() const { ThrowNotImplemented(); }
CompetitionsDatabase::Classification CompetitionDataBase::GetClassification() const { ThrowNotImplemented(); }
bool CompetitionDataBase::HasGroupStage() const { ThrowNotImplemented(); }
bool CompetitionDataBase::IsPlayerInGroupStage() const { ThrowNotImplemented(); }
const LeagueData* CompetitionDataBase::GetPlayerGroupStage() const { ThrowNotImplemented(); }

// The online competitions implement GetTimeToNewStart through this function. Their cases must
// therefore not ask the record for GetTimeToNewStart, or the two would call each other without
// end.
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
        // The record is from when the app started, and further cups may have begun since.
        const auto& cups = PlayFabInterfaces::SuperCupGlobalData::Instance();
        DateTime last = DateTime(cups.lastSetupTimeUTC).Date();
        // With an interval of 3 days and a last setup 7.5 days ago, floor(2.5) = 2 further cups
        // have begun. The next one starts 9 days after the last setup, 1.5 days from now. The
        // lower limit of 0 covers a setup time that is still ahead.
        double begun = std::floor(std::max(0.0, (now - last).TotalDays()) / cups.dayInterval);
        return last + TimeSpan::Days((begun + 1) * cups.dayInterval) - now;
    }
    case Competition::ChampionsCup:
    case Competition::VIPLeague:
        return GetTimeToStartingDay(1, now);
    case Competition::EliteLeague: {
        int32_t week = PlayFabInterfaces::EliteLeagueGlobalData::Instance().weeklyTick;
        // At tick 1 the start is 4 - 1 = 3 starting days away, at tick 3 it is the next one. From
        // tick 4 on it is midnight, as a count of 0 would lead to a past day.
        return week < eliteLeagueWeeks ? GetTimeToStartingDay(eliteLeagueWeeks - week, now)
                                       : GetTimeToMidnight(now);
    }
    case Competition::SuperLeagueCup: {
        const SuperLeagueCupUserData* data =
            Game::instance ? Game::instance->leagueManager->GetSuperLeagueCupUserData() : nullptr;
        return data && data->cupData ? data->cupData->GetTimeToNewStart() : GetTimeToMidnight(now);
    }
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

bool CompetitionDataBase::IsOpen(const MatchData* inMatch) const {
    // The start belongs to the window and the end doesn't, so at the moment when one round gives
    // way to the next, only the later one is open.
    return inMatch && GetTimeSpanToMatchStart(inMatch) <= TimeSpan() &&
           GetTimeSpanToMatchEnd(inMatch) > TimeSpan();
}

void MixedCompetitionDataBase::OnParse(const std::string& inPlayerID) {
    CompetitionDataBase::OnParse(inPlayerID);
    if (sharedData) sharedData->OnParse(inPlayerID);
}

bool MixedCompetitionDataBase::IsGroupFinished() const {
    const LeagueData* group = GetPlayerGroupStage();
    return group && group->IsFinished();
}

int32_t MixedCompetitionDataBase::GetWindowsBefore(const MatchData& inMatch) const {
    const LeagueData* group = GetPlayerGroupStage();
    bool isInKnockout = IsGroupFinished() || (sharedData && sharedData->IsInKnockout(inMatch));
    // The highest round number counts from 0, so one more is the number of group windows: if it is
    // 2, the group takes windows 0 to 2 and knockout round 1 gets window 3 + 1 = 4. Once the group
    // is finished, whatever match is passed in is treated as a knockout match.
    return group && isInKnockout ? group->GetMaxRoundNumber() + 1 : 0;
}

// Most methods below test this before they use sharedData without a null check. Overrides may
// demand more, but must keep that guarantee.
bool MixedCompetitionDataBase::IsSetup() const { return sharedData && sharedData->IsSetup(playerID); }
bool MixedCompetitionDataBase::IsFinishedForPlayer() const {
    return IsSetup() && sharedData->IsFinished(playerID);
}
// A record without a competition counts as finished, so that RequireNewCup can ask for a first
// one. It still needs hasClaimedRewards to be set.
bool MixedCompetitionDataBase::IsFinished() const { return !IsSetup() || sharedData->IsFinished(); }
bool MixedCompetitionDataBase::RequireNewCup() const { return IsFinished() && hasClaimedRewards; }

TimeSpan MixedCompetitionDataBase::GetTimeToNewStart() const {
    DateTime now = TimeManager::UTCNow();
    if (IsFinishedForPlayer()) return GetTimeToMidnight(now);
    const LeagueData* group = GetPlayerGroupStage();
    int32_t days = 1;
    if (group) days += group->GetMaxRoundNumber();
    if (sharedData && sharedData->knockoutData) days += sharedData->knockoutData->GetMaxRoundNumber();
    return DateTime(startTimeUTC) + TimeSpan::Days(days) - now;
}

TimeSpan MixedCompetitionDataBase::GetTimeSpanToMatchStart(const MatchData* inMatch) const {
    if (!inMatch) return GetTimeToNewStart();
    RoundWindows windows(startTimeUTC, GetWindowInDays());
    return windows.GetStart(GetWindowsBefore(*inMatch) + inMatch->r) - TimeManager::UTCNow();
}

TimeSpan MixedCompetitionDataBase::GetTimeSpanToMatchEnd(const MatchData* inMatch) const {
    RoundWindows windows(startTimeUTC, GetWindowInDays());
    // Before the first window opens, there is no running round whose end could be awaited, so the
    // answer is the time to the start that the derived class gives.
    if (!inMatch || windows.GetStart(0) > TimeManager::UTCNow()) return GetTimeToNewStart();
    return windows.GetEnd(GetWindowsBefore(*inMatch) + inMatch->r) - TimeManager::UTCNow();
}

bool MixedCompetitionDataBase::IsNextFixtureToday() const {
    const MatchData* next = GetNextPlayerMatchData();
    if (!next) return false;
    int32_t windows = next->r + GetWindowsBefore(*next);
    auto days = TimeSpan::Days(GetWindowInDays() * static_cast<float>(windows));
    // Only the dates are compared, so the time of day of the start doesn't matter with whole days:
    // a start on the 1st at 15:00 and 2 windows of one day give the 3rd.
    return (DateTime(startTimeUTC) + days).Date() == TimeManager::UTCNow().Date();
}

bool MixedCompetitionDataBase::AnyMatchNeedsSim() const {
    if (!IsSetup()) return false;
    // Looks at the matches of all clubs in the current stage, not just the user's, since the
    // others' results are needed for the table and the draw.
    const auto& matches =
        IsGroupFinished() ? sharedData->knockoutData->matchData : GetPlayerGroupStage()->matchData;
    return std::ranges::any_of(matches, [&](const MatchData& match) {
        return !match.IsMatchComplete() && GetTimeSpanToMatchEnd(&match) <= TimeSpan();
    });
}

const MatchData* MixedCompetitionDataBase::GetPreviousPlayerMatch() const {
    return IsSetup() ? sharedData->GetPreviousPlayerMatch(playerID) : nullptr;
}

const MatchData* MixedCompetitionDataBase::GetNextPlayerMatchData(std::string_view inOpponent) const {
    return IsSetup() ? sharedData->GetNextPlayerMatchData(playerID, inOpponent) : nullptr;
}

std::vector<MatchData> MixedCompetitionDataBase::GetAllMatchesForRound(const MatchData& inMatch) const {
    return IsSetup() ? sharedData->GetAllMatchesForRound(playerID, inMatch) : std::vector<MatchData>();
}

int32_t MixedCompetitionDataBase::GetCurrentRound() const {
    return sharedData ? sharedData->GetCurrentRound(playerID) : 0;
}

int32_t MixedCompetitionDataBase::GetNextRoundNumber() const {
    // A current round of -1, before the first match, gives round 0. Without a competition there is
    // no round at all, which noRound keeps distinct from round 0.
    return IsSetup() ? std::max(0, GetCurrentRound() + 1) : KnockoutData::noRound;
}

int32_t MixedCompetitionDataBase::GetMaxRoundNumber() const {
    return IsSetup() ? sharedData->GetMaxRoundNumber(playerID) : 0;
}

std::vector<MatchData> MixedCompetitionDataBase::GetAllUnseenMatchResults() const {
    std::vector<MatchData> unseen;
    if (!IsSetup()) return unseen;
    // Group results come first, so the list follows the order of play. Each stage has its own
    // revealed round, as both number their rounds separately.
    if (const LeagueData* group = GetPlayerGroupStage())
        unseen = ExtensionMethodsUtility::GetUnseenMatchResults(group->matchData, playerID,
                                                                revealedGroupStageRound);
    if (sharedData->knockoutData)
        std::ranges::copy(ExtensionMethodsUtility::GetUnseenMatchResults(sharedData->knockoutData->matchData,
                                                                         playerID, revealedKnockoutRound),
                          std::back_inserter(unseen));
    return unseen;
}

CompetitionDataBase::UnseenResult MixedCompetitionDataBase::GetUnseenMatchResults() const {
    if (!IsSetup()) return {};
    auto find = [&](const auto& stage, int32_t revealedRound) -> std::optional<UnseenResult> {
        const MatchData* unseen = GetUnseenMatchResult(stage.matchData, playerID);
        if (!unseen) return std::nullopt;
        // With revealedRound 2, a match of round 2 is reported, while one of round 1 gives a null
        // match with the stage's clubs. That is still a result and ends the search; only nullopt
        // passes on to the next stage.
        return UnseenResult{unseen->r >= revealedRound ? unseen : nullptr, stage.playfabIDs};
    };
    // The knockout goes first because it is played later, so its result is the more recent one.
    if (sharedData->knockoutData)
        if (auto unseen = find(*sharedData->knockoutData, revealedKnockoutRound)) return *unseen;
    if (const LeagueData* group = GetPlayerGroupStage())
        if (auto unseen = find(*group, revealedGroupStageRound)) return *unseen;
    return {};
}

CompetitionsDatabase::Classification MixedCompetitionDataBase::GetClassification() const {
    return sharedData ? sharedData->GetClassification(playerID) : Classification::None;
}

std::string MixedCompetitionDataBase::GetChampion() const {
    bool hasFinal = IsSetup() && sharedData->knockoutData && !sharedData->knockoutData->matchData.empty();
    return hasFinal ? sharedData->knockoutData->matchData.back().GetWinner() : "";
}

bool MixedCompetitionDataBase::IsPlayerInGroupStage() const {
    const LeagueData* group = GetPlayerGroupStage();
    // Only the club's own matches count, so this turns false while others may still be playing in
    // the group.
    return group && group->AnyMatchesLeftToPlay(playerID);
}

const LeagueData* MixedCompetitionDataBase::GetPlayerGroupStage() const {
    return sharedData ? sharedData->GetPlayerGroupStage(playerID) : nullptr;
}

TimeSpan SuperLeagueCupData::GetTimeToNewStart() const {
    // Before the day of its start, the cup counts down to midnight of that day. From then on the
    // next cup is meant, and the general rule applies.
    TimeSpan toStart = DateTime(startTimeUTC).Date() - TimeManager::UTCNow();
    return toStart > TimeSpan() ? toStart : MixedCompetitionDataBase::GetTimeToNewStart();
}

void CareerCupData::OnParse(const std::string& inPlayerID) {
    CompetitionDataBase::OnParse(inPlayerID);
    // The other methods use knockoutData without a null check, so a record that was stored without
    // one gets an empty knockout here. Call OnParse before anything else.
    if (!knockoutData) knockoutData = std::make_shared<KnockoutData>();
    knockoutData->OnParse();
}

bool CareerCupData::IsOver(std::string_view inClub, DateTime inNow) const {
    // A club that is out and rewarded on the day its cup began has to wait for the next day. For a
    // start on the 3rd at 09:00, this is false until midnight, which is what GetTimeToNewStart
    // counts down to.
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
    // The highest round number counts from 0, so a cup whose last round is 3 takes 4 days.
    return DateTime(startTimeUTC) + TimeSpan::Days(GetMaxRoundNumber() + 1) - now;
}

bool CareerCupData::IsNextFixtureToday() const {
    const MatchData* next = GetNextPlayerMatchData();
    if (!next) return false;
    auto days = TimeSpan::Days(GetWindowInDays() * static_cast<float>(next->r));
    return (DateTime(startTimeUTC) + days).Date() == TimeManager::UTCNow().Date();
}

bool CareerCupData::AnyMatchNeedsSim() const {
    // Only the user's next match is checked, unlike in the mixed competitions, where overdue
    // matches of other clubs count too.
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
    // Builds on GetCurrentPlayerRound, not on GetCurrentRound as the mixed competitions do. A
    // value of -1 gives round 0.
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
    // Matches from rounds already revealed are dropped before the step below, so that the last
    // match can still come back for an unclaimed reward.
    if (unseen && unseen->r < revealedKnockoutRound) unseen = nullptr;
    // For a user who is out, the last match leads to the reward.
    if (!unseen && IsFinishedForPlayer() && !hasClaimedRewards)
        unseen = GetLastPlayerMatch(matches, playerID);
    return {unseen, knockoutData->playfabIDs};
}

CompetitionsDatabase::Classification CareerCupData::GetClassification() const {
    return knockoutData->GetClassification(playerID);
}

std::string CareerCupData::GetChampion() const {
    const auto& matches = knockoutData->matchData;
    // The last match is the final. An undrawn cup may have no matches, and back() must not be
    // called on an empty list.
    return matches.empty() ? "" : matches.back().GetWinner();
}
