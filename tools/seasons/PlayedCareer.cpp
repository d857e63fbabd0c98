/*
 * Plays a user's career day by day against the backend and compares what comes back with the rules
 * and the stored records. Requests change what is stored; Take and Refresh bring a new copy into
 * mCompetitions, which the next step reads. Seasons are made of days, with the play-offs and the
 * season's end after them, and a star month is made of seasons. Prizes are worked out here from
 * the design data and booked, and a repeated claim is booked as nothing.
 */
#include "tools/seasons/PlayedCareer.h"

#include "backend/AzureFunction.h"
#include "backend/SaveData.h"
#include "backend/contract/CompetitionFunctions.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "data/CompetitionsDesignData.h"
#include "server/Leaderboard.h"

#include <chrono>

using namespace PlayFabInterfaces;
using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

namespace {

constexpr int32_t matchesADay = 2;

}

PlayedCareer::PlayedCareer(const std::string& inFile, int inSeed)
    : mUser(inFile, "season", inSeed), mCups(mUser), mFile(inFile) {
    Take(mUser.Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
    Take(mUser.Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData);
    Check();
}

// Replaces the whole record, so references and pointers into the old one must not be used after a
// call.
void PlayedCareer::Take(std::shared_ptr<LeagueUserData> inCompetitions) {
    mCompetitions = std::move(inCompetitions);
    mCompetitions->OnParse(mUser.GetID());
}

void PlayedCareer::Refresh() {
    Take(mUser.Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData).leagueUserData);
}

// Plays until the user has no league match left, and reads place, points and champion from that
// table before the play-offs and the season's end replace it. The place counts from 0: it is an
// index into the standings and the rewards, and only the message adds 1.
PlayedCareer::Season PlayedCareer::PlaySeason() {
    const std::string& user = mUser.GetID();
    Season season{.leagueID = GetSeason().leagueID};
    const auto& leagues = *mUser.rules.databases.leaguesDatabase;
    const LeagueEntry& league = *leagues.GetLeague(season.leagueID);
    while (GetSeason().leagueData->AnyMatchesLeftToPlay(user))
        PlayDay(season.days++);

    const LeagueData& table = *GetSeason().leagueData;
    Checks::CheckEverybodyMet(table, league.leagueFormat == LeagueFormat::TwoLegs ? 2 : 1);
    auto standings = table.BuildStandingsData({}, user);
    season.champion = mUser.GetClubName(standings.front().playfabID);
    season.position = GetSeason().GetPlayerPosition(user);
    season.points = standings.at(static_cast<size_t>(season.position)).points;
    season.result = league.GetPointZone(season.position);
    PlayPlayOffs();

    Take(mUser.Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd).leagueUserData);
    Require(mCompetitions->previousSeasonPlayerPosition == season.position,
            "The season ended in place {} instead of {}", mCompetitions->previousSeasonPlayerPosition + 1,
            season.position + 1);
    season.hasPromoted = mCompetitions->HasPromoted(user);
    // Whoever moves from league 3 to 4 must count as promoted, and whoever stays in 3 or drops to
    // 2 must not. The last league is left out, as none follows it in the list.
    Require(season.hasPromoted == (GetSeason().leagueID > season.leagueID) ||
                season.leagueID == leagues.data.back().ID,
            "The season in league {} led to league {}", season.leagueID, GetSeason().leagueID);
    // `league` is still the one that was played, while GetSeason() already gives the next.
    Amounts prize = GetAmounts(league.rewards.at(static_cast<size_t>(season.position)));
    if (mCompetitions->previousSeasonBeatRival) prize = prize + GetAmounts(league.rivalReward);
    mUser.Book("seasons", prize);
    mUser.Call(AzureFunction::OnSeasonEnd, RequestBase());
    mUser.Book("seasons", {}); // claimed again, it brings nothing

    Take(mUser.Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
    Check();
    return season;
}

// Plays for a place in the next league. The season can't end before the user is out or has won.
void PlayedCareer::PlayPlayOffs() {
    if (!GetSeason().playOffsData) return;
    // Looks up the next match anew each time, from the record that Refresh brings. Without the
    // Refresh the same match would be found again.
    while (const MatchData* next = GetSeason().playOffsData->GetNextPlayerMatchData(mUser.GetID())) {
        mUser.Call(AzureFunction::OnSeasonEnd, RequestBase());
        mUser.Book("seasons", {});
        mUser.Play({{.home = next->x, .away = next->y, .report = [this](auto match) {
                         mUser.ReportCareerMatch(MatchType::CareerLeagueMatch, match);
                     }}});
        Refresh();
        Check();
    }
    Require(GetSeason().playOffsData->IsFinished(), "The play-offs have no winner");
}

// Lets days pass without a match and returns the seconds that the backend then takes to answer, by
// the real clock. The user's league must stand still meanwhile, unlike the elite league, for which
// the raised statistic makes the user one of the best.
double PlayedCareer::StayAway(int32_t inDays) {
    int32_t played = GetSeason().leagueData->GetMatchesPlayed(mUser.GetID());
    constexpr const char* ranking = "XPMonthly";
    constexpr int32_t enoughForTheBest = 10'000;
    // Done before the time passes, so that it counts for the version of the ranking that runs now.
    OpenStore().RaiseStatistic(mUser.GetID(), ranking,
                               Leaderboard::GetVersion(ranking, mUser.backend.GetNow()), enoughForTheBest);
    mUser.backend.PassTime(TimeSpan::Days(inDays));
    auto start = std::chrono::steady_clock::now();
    Refresh();
    std::chrono::duration<double> waited = std::chrono::steady_clock::now() - start;
    Require(GetSeason().leagueData->GetMatchesPlayed(mUser.GetID()) == played,
            "The league went on without the user");
    Require(mCompetitions->eliteLeagueData != nullptr, "The elite league was played without one of the best");
    mUser.Book("absences", {});
    Check();
    return waited.count();
}

// Plays one day, from refreshing the record to passing the rest of the 24 hours. On days 4, 9, 14
// and so on the user plays league matches only, and so misses what the cups have on.
void PlayedCareer::PlayDay(int32_t inDay) {
    DateTime begin = mUser.backend.GetNow();
    Refresh();
    // Comes before the fixtures are collected, so that a cup that begins today can already give a
    // match.
    FinishCup();
    std::vector<Fixture> matches = GetLeagueMatches();
    bool staysAway = inDay % 5 == 4;
    if (!staysAway) {
        AddCupMatch(matches);
        std::ranges::move(mCups.StartDay(), std::back_inserter(matches));
    }
    mUser.Play(matches);
    Refresh();
    Check();
    mCups.EndDay();
    // If the matches took 3 hours, 21 remain, so that days don't drift.
    mUser.backend.PassTime(begin + TimeSpan::Days(1) - mUser.backend.GetNow());
}

// The game helps its players in some matches of a league, and in the first rounds of the cup.
std::vector<Fixture> PlayedCareer::GetLeagueMatches() {
    std::vector<Fixture> matches;
    const std::vector<bool>& buffed = GetSeason().matchesBuffed;
    // Takes the first fixtures without a result, in the order of the list. With 7 left the user
    // plays 2, 2, 2 and 1.
    for (const MatchData& match : GetSeason().leagueData->matchData)
        if (match.IsPlayerMatch(mUser.GetID()) && !match.h && matches.size() < matchesADay)
            matches.push_back({.home = match.x,
                               .away = match.y,
                               .isBuffed = buffed.at(static_cast<size_t>(match.r)),
                               .report = [this](auto played) {
                                   mUser.ReportCareerMatch(MatchType::CareerLeagueMatch, played);
                               }});
    return matches;
}

void PlayedCareer::AddCupMatch(std::vector<Fixture>& ioMatches) {
    constexpr int32_t buffedRounds = 4;
    const auto& cup = mCompetitions->careerCupData;
    const MatchData* next = cup->knockoutData->GetNextPlayerMatchData(mUser.GetID());
    if (!next) return;
    RoundWindows windows(cup->startTimeUTC, mUser.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays);
    // The next round may be known before its time has come; the match then waits for a later day.
    if (windows.GetStart(next->r) > mUser.backend.GetNow()) return;
    ioMatches.push_back(
        {.home = next->x, .away = next->y, .isBuffed = next->r < buffedRounds, .report = [this](auto match) {
             mUser.ReportCareerMatch(MatchType::CareerCupMatch, match);
         }});
}

// Collects what the user has reached, and begins the next cup once there may be one.
void PlayedCareer::FinishCup() {
    // Take may free what `cup` refers to, so after the claim the code goes through mCompetitions
    // again.
    const auto& cup = mCompetitions->careerCupData;
    if (!cup->IsFinishedForPlayer()) return;
    if (!cup->hasClaimedRewards) {
        auto place = cup->GetClassification();
        const auto& entry = *mUser.rules.databases.competitionsDatabase->GetCompetitionEntry(
            CompetitionsDatabase::Competition::Cup);
        for (const Amounts& gain :
             {GetAmounts(entry.GetReward(place)), Amounts()}) { // paid once, even if claimed twice
            Take(mUser
                     .Call<ClaimCompetitionRewardsResult>(AzureFunction::ClaimCompetitionRewards,
                                                          RequestClaimCompetitionRewards())
                     .leagueUserData);
            mUser.Book("cups", gain);
        }
        Require(mCompetitions->careerCupData->hasClaimedRewards, "The cup's reward can't be claimed");
        mCareerCups.push_back(place);
    }
    // A cup can be finished for the user before it is over. The reward is claimed by then, so
    // later days come straight to this line.
    if (!mCompetitions->careerCupData->IsOver(mUser.GetID(), mUser.backend.GetNow())) return;
    int32_t before = mCompetitions->careerCupData->competitionID;
    Take(mUser.Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData);
    Require(mCompetitions->careerCupData->competitionID != before, "No new cup begins");
}

// To change what is stored, behind the backend's back.
Store PlayedCareer::OpenStore() const {
    Store store(mFile);
    store.Open();
    return store;
}

// Puts the user into the first star league, which would take a year to reach.
void PlayedCareer::JoinStars() {
    const auto& leagues = mUser.rules.databases.leaguesDatabase->data;
    const LeagueEntry& first = *std::ranges::find_if(leagues, &LeagueEntry::isSuperStarLeague);
    auto competitions = mUser.GetRecord<LeagueUserData>();
    // Only the ID is set here. The matches come from the setup request at the end, so the records
    // have to be stored before it.
    competitions->careerLeagueData = std::make_shared<CareerLeagueData>();
    competitions->careerLeagueData->leagueID = first.ID;
    competitions->starLeagueStartTimeUTC = 0; // even if the user has been there before
    std::string model = mUser.bots.DrawLeague(first).back();
    Store store = OpenStore();
    store.SetRecord(mUser.GetID(), "LeagueUserData", ToJsonText(*competitions, JsonForm::Stored));
    auto player = mUser.GetRecord<PlayerUserData>();
    player->monthlySeasonStats = std::make_shared<PlayerStats>();
    store.SetRecord(mUser.GetID(), "PlayerUserData", ToJsonText(*player, JsonForm::Stored));
    auto squad = mUser.bots.GetSaveData(model).squadUserData;
    store.SetRecord(mUser.GetID(), "SquadUserData", ToJsonText(*squad, JsonForm::Stored));
    mUser.TakeSquad(squad);
    Take(mUser.Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
}

// Plays whole seasons for as long as the month lasts, so the last may run into the next month.
// Before each season the star season must refuse to end; afterwards it must end exactly once.
PlayedCareer::StarMonth PlayedCareer::PlayStarMonth() {
    JoinStars();
    StarMonth result;
    auto end = [&] { return mUser.Call<OnStarLeagueEndResult>(AzureFunction::EndStarSeason); };
    int32_t month = mUser.backend.GetNow().Month();
    while (mUser.backend.GetNow().Month() == month) {
        Require(!end().financeResult->success, "A star season ends before its month");
        result.seasons.push_back(PlaySeason());
        // PlaySeason has already moved the user on, so a league reached by the last promotion
        // counts too.
        result.highestLeagueID = std::max(result.highestLeagueID, GetSeason().leagueID);
    }

    const auto& design = mUser.rules.Get<StarLeagueDesignData>();
    // If no row has this league, the index equals the size: then the base reward is due, and the
    // next league isn't checked.
    auto row = static_cast<size_t>(std::ranges::find(design.rewardLeagueIndex, result.highestLeagueID) -
                                   design.rewardLeagueIndex.begin());
    bool hasRow = row < design.rewardLeagueIndex.size();
    auto answer = end();
    Require(answer.financeResult->success, "A star season doesn't end with its month");
    mUser.Book("star season",
               GetAmounts(hasRow ? design.rewardsForHighestLeagueWon[row] : design.baseStarLeagueReward));
    Require(!end().financeResult->success, "A star season ends twice");
    mUser.Book("star season", {});
    Take(answer.leagueUserData);
    result.nextLeagueID = GetSeason().leagueID;
    Require(!hasRow || result.nextLeagueID == design.newLeagueOnSeasonEnd[row],
            "After the stars comes league {}", result.nextLeagueID);
    Take(mUser.Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
    Check();
    return result;
}

// Reads the record anew, so it doesn't depend on a Refresh before it. Parts that don't exist yet
// are skipped. Only cup rounds are checked for being overdue, since the league waits for the user.
void PlayedCareer::Check() {
    // As the backend keeps them, by short keys.
    auto stored = mUser.GetRecord<LeagueUserData>();
    if (const auto& league = stored->careerLeagueData->leagueData) {
        Checks::CheckTable(*league);
        for (auto& [key, club] : league->playfabIDs)
            mUser.GetClubName(club);
    }
    if (const auto& playOffs = stored->careerLeagueData->playOffsData) Checks::CheckBracket(*playOffs);
    if (const auto& cup = stored->careerCupData) {
        Checks::CheckBracket(*cup->knockoutData);
        RoundWindows windows(cup->startTimeUTC,
                             mUser.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays);
        Checks::CheckNothingIsDue(cup->knockoutData->matchData, windows, mUser.backend.GetNow());
        for (auto& [key, club] : cup->knockoutData->playfabIDs)
            mUser.GetClubName(club);
    }
}
