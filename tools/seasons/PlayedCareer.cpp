#include "tools/seasons/PlayedCareer.h"

#include "backend/contract/CompetitionFunctions.h"
#include "club/FootballerStats.h"
#include "club/SquadUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/DesignData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "match/simulation/MatchClub.h"
#include "platform/base/MainThread.h"
#include "tools/reports/GeneratedMatch.h"
#include "tools/reports/PlayedMatch.h"
#include "tools/seasons/Checks.h"

#include <future>

using namespace PlayFabInterfaces;
using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

namespace {

constexpr int32_t matchesADay = 2;
constexpr int32_t lastLeague = 15;

int32_t GetMoney(const CompetitionsDatabase::CompetitionReward& inReward) {
    int32_t money = 0;
    for (size_t i = 0; i < inReward.rewardType.size(); i++)
        if (inReward.rewardType[i] == CompetitionsDatabase::ItemType::Money)
            money += std::stoi(inReward.rewardString.at(i));
    return money;
}

}

PlayedCareer::PlayedCareer(const std::string& inFile, int inSeed)
    : mBots(mRules), mBackend(inFile), mNextMatch(1000 * inSeed) {
    mUser = Ask<LoginResult>(&EmbeddedBackend::Login, LoginRequest{.credential = "season", .createAccount = true})
                .playfabID;
    Call<std::shared_ptr<void>>(AzureFunction::RequestNewGameUserDataSetup);
    Take(Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
    Take(Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData);
    auto records = Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{.playfabID = mUser});
    mSquad = FromJsonText<SquadUserData>(records.at("SquadUserData"), JsonForm::Stored);
    mMoney = mFirstMoney = Ask<std::map<std::string, int32_t>>(&EmbeddedBackend::GetUserInventory).at("MN");
    Check();
}

template <class Result, class Operation, class... Request>
Result PlayedCareer::Ask(Operation inOperation, const Request&... inRequest) {
    std::optional<Result> result;
    std::optional<PlayFabError> error;
    (mBackend.*inOperation)(
        inRequest..., [&](const Result& answer) { result = answer; },
        [&](const PlayFabError& answer) { error = answer; });
    MainThread::Run();
    if (error) throw Fault("The backend fails: " + error->message);
    return result.value();
}

template <class Answer, class Request>
Answer PlayedCareer::Call(AzureFunction inFunction, const Request& inRequest) {
    std::string answer =
        Ask<ExecuteFunctionResult>(&EmbeddedBackend::ExecuteFunction,
                                   ExecuteFunctionRequest{.functionName = NameOf(inFunction) + "_2024.1.0",
                                                          .functionParameter =
                                                              ToJsonText(inRequest, JsonForm::Stored)})
            .functionResult;
    if constexpr (std::is_same_v<Answer, std::shared_ptr<void>>)
        return nullptr;
    else
        return *FromJsonText<Answer>(answer, JsonForm::Plain);
}

void PlayedCareer::Take(std::shared_ptr<LeagueUserData> inCompetitions) {
    mCompetitions = std::move(inCompetitions);
    mCompetitions->OnParse(mUser);
}

// The balance has to be what it was, and this.
void PlayedCareer::Book(const std::string& inWhat, int32_t inMoney) {
    mIncome[inWhat] += inMoney;
    int32_t money = Ask<std::map<std::string, int32_t>>(&EmbeddedBackend::GetUserInventory).at("MN");
    Require(money == mMoney + inMoney, "{} should have brought {}, but it was {}", inWhat, inMoney, money - mMoney);
    mMoney = money;
}

std::string PlayedCareer::GetName(const std::string& inClubID) {
    if (inClubID == mUser) return "the user";
    std::string name = mBots.Has(inClubID) ? mBots.GetClub(inClubID).name : "";
    Require(!name.empty(), "Club {} has no name", inClubID);
    return name;
}

PlayedCareer::Season PlayedCareer::PlaySeason() {
    Season season{.leagueID = GetSeason().leagueID};
    const LeagueEntry& league = *mRules.databases.leaguesDatabase->GetLeague(season.leagueID);
    while (GetSeason().leagueData->AnyMatchesLeftToPlay(mUser))
        PlayDay(season.days++);

    const LeagueData& table = *GetSeason().leagueData;
    Checks::CheckEverybodyMet(table, league.leagueFormat == LeagueFormat::TwoLegs ? 2 : 1);
    auto standings = table.BuildStandingsData({}, mUser);
    season.champion = GetName(standings.front().playfabID);
    season.position = GetSeason().GetPlayerPosition(mUser);
    season.points = standings.at(static_cast<size_t>(season.position)).points;
    season.result = league.GetPointZone(season.position);
    PlayPlayOffs();

    Take(Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd).leagueUserData);
    Require(mCompetitions->previousSeasonPlayerPosition == season.position, "The season ended in place {} instead of {}",
            mCompetitions->previousSeasonPlayerPosition + 1, season.position + 1);
    season.hasPromoted = mCompetitions->HasPromoted(mUser);
    Require(season.hasPromoted == (GetSeason().leagueID > season.leagueID) || season.leagueID == lastLeague,
            "The season in league {} led to league {}", season.leagueID, GetSeason().leagueID);
    int32_t rival = mCompetitions->previousSeasonBeatRival ? GetMoney(league.rivalReward) : 0;
    Book("seasons", GetMoney(league.rewards.at(static_cast<size_t>(season.position))) + rival);
    Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd);
    Book("seasons", 0); // the same again

    Take(Call<SetupCareerLeagueResult>(AzureFunction::RequestSetupCareerLeague).leagueUserData);
    Check();
    return season;
}

// For a place in the next league. Nothing ends before the user is out or has won.
void PlayedCareer::PlayPlayOffs() {
    if (!GetSeason().playOffsData) return;
    while (const MatchData* next = GetSeason().playOffsData->GetNextPlayerMatchData(mUser)) {
        Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd);
        Book("seasons", 0);
        PlayMatches({{MatchType::CareerLeagueMatch, *next}});
        Check();
    }
    Require(GetSeason().playOffsData->IsFinished(), "The play-offs have no winner");
}

void PlayedCareer::StayAway(int32_t inDays) {
    int32_t played = GetSeason().leagueData->GetMatchesPlayed(mUser);
    mBackend.PassTime(TimeSpan::Days(inDays));
    Refresh();
    Require(GetSeason().leagueData->GetMatchesPlayed(mUser) == played, "The league went on without the user");
    Book("absences", 0);
    Check();
}

void PlayedCareer::PlayDay(int32_t inDay) {
    Refresh();
    FinishCup();
    std::vector<std::pair<MatchType, MatchData>> matches;
    for (const MatchData& match : GetSeason().leagueData->matchData)
        if (match.IsPlayerMatch(mUser) && !match.h && matches.size() < matchesADay)
            matches.emplace_back(MatchType::CareerLeagueMatch, match);
    bool staysAway = inDay % 5 == 4;
    const auto& cup = mCompetitions->careerCupData;
    const MatchData* next = cup ? cup->knockoutData->GetNextPlayerMatchData(mUser) : nullptr;
    if (next && !staysAway) {
        RoundWindows windows(cup->startTimeUTC, mRules.Get<CompetitionsDesignData>().matchPlayWindowInDays);
        if (windows.GetStart(next->r) <= mBackend.GetNow()) matches.emplace_back(MatchType::CareerCupMatch, *next);
    }
    PlayMatches(std::move(matches));
    Check();
    mBackend.PassTime(TimeSpan::Days(1));
}

// The game helps its players in the first rounds of a cup, and in some matches of the league.
bool PlayedCareer::IsBuffed(MatchType inType, int32_t inRound) const {
    constexpr int32_t buffedCupRounds = 4;
    if (inType == MatchType::CareerCupMatch) return inRound < buffedCupRounds;
    auto round = static_cast<size_t>(inRound);
    return !GetSeason().playOffsData && round < GetSeason().matchesBuffed.size() && GetSeason().matchesBuffed[round];
}

// They don't depend on each other, so they are played at once.
void PlayedCareer::PlayMatches(std::vector<std::pair<MatchType, MatchData>> inMatches) {
    auto getOverall = [&](const std::string& club) {
        return club == mUser ? ClubRecords::GetOverall(*mSquad, mRules) : mBots.GetOverall(club);
    };
    std::vector<std::future<std::array<int, 2>>> goals;
    for (auto& [type, match] : inMatches) {
        float edge = (getOverall(match.x) - getOverall(match.y)) / FootballerStats::GetStatScale();
        std::shared_ptr<MatchInputs> inputs = GenerateMatch(mRules.databases, mNextMatch++, edge);
        inputs->clubs[match.x == mUser ? 0 : 1].isMatchBuffed = IsBuffed(type, match.r);
        goals.push_back(std::async(std::launch::async, [inputs] { return PlayMatch(inputs).goals; }));
    }
    for (size_t i = 0; i < inMatches.size(); i++)
        Report(inMatches[i].first, inMatches[i].second, goals[i].get());
}

void PlayedCareer::Report(MatchType inType, const MatchData& inFixture, std::array<int, 2> inGoals) {
    RequestOnMatchEnd request;
    request.matchType = inType;
    bool isHome = inFixture.x == mUser;
    request.fanAttendance = isHome ? 400 : -1;
    auto entry = std::make_shared<MatchHistoryEntry>();
    entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
    entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
    entry->homeTeam->playfabID = inFixture.x;
    entry->awayTeam->playfabID = inFixture.y;
    entry->homeScore = inGoals[0];
    entry->awayScore = inGoals[1];
    for (const auto& starter : mSquad->startingEleven)
        (isHome ? entry->homeTeamPlayerData : entry->awayTeamPlayerData)
            .push_back({.footballerID = starter->id, .timeInPlay = 90});
    request.matchHistoryEntry = entry;

    auto answer = Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, request);
    Require(answer.financeResult->success, "A match of the user doesn't count");
    mSquad = answer.squadUserData;
    Take(answer.leagueUserData);

    auto result = GetPlayed(inType)->GetResult(mUser);
    const auto& design = mRules.Get<DesignData>();
    int32_t money = result == MatchHistory::Result::Win    ? static_cast<int32_t>(design.matchMoneyRewardWin)
                    : result == MatchHistory::Result::Draw ? static_cast<int32_t>(design.matchMoneyRewardDraw)
                                                           : 0;
    const auto& tiers = mRules.Get<FreeRewardDesignData>().leagueMatchRewardsPerTier;
    auto tier = static_cast<size_t>(answer.freeRewardUserData->currentLeagueRewardTier - 1);
    if (inType == MatchType::CareerLeagueMatch && tier < tiers.size() && tiers[tier].currency == Currency::Money)
        money += tiers[tier].amount;
    Book("matches", money);
}

const MatchData* PlayedCareer::GetPlayed(MatchType inType) const {
    if (inType == MatchType::CareerCupMatch) return mCompetitions->careerCupData->GetPreviousPlayerMatch();
    // The last match of the league may have led into the play-offs.
    const MatchData* playOff =
        GetSeason().playOffsData ? GetSeason().playOffsData->GetPreviousPlayerMatch(mUser) : nullptr;
    return playOff ? playOff : GetSeason().leagueData->GetPreviousPlayerMatch(mUser);
}

// Collects what the user has reached, and begins the next cup once there may be one.
void PlayedCareer::FinishCup() {
    const auto& cup = mCompetitions->careerCupData;
    if (!cup->IsFinishedForPlayer()) return;
    if (!cup->hasClaimedRewards) {
        auto result = cup->GetClassification();
        auto& cups = mRules.databases.competitionsDatabase->data;
        auto entry = std::ranges::find(cups, CompetitionsDatabase::Competition::Cup,
                                       &CompetitionsDatabase::CompetitionDatabaseEntry::competition);
        auto reward =
            std::ranges::find(entry->rewards, result, &CompetitionsDatabase::CompetitionReward::classification);
        Require(reward != entry->rewards.end(), "There is no reward for {} in the cup", NameOf(result));
        for (int32_t money : {GetMoney(*reward), 0}) { // paid once, however often it is claimed
            Take(Call<ClaimCompetitionRewardsResult>(AzureFunction::ClaimCompetitionRewards,
                                                     RequestClaimCompetitionRewards())
                     .leagueUserData);
            Book("cups", money);
        }
        Require(mCompetitions->careerCupData->hasClaimedRewards, "The cup's reward can't be claimed");
        mCups.push_back(result);
    }
    if (!mCompetitions->careerCupData->IsOver(mUser, mBackend.GetNow())) return;
    int32_t before = mCompetitions->careerCupData->competitionID;
    Take(Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData);
    Require(mCompetitions->careerCupData->competitionID != before, "No new cup begins");
}

void PlayedCareer::Refresh() { Take(Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData).leagueUserData); }

void PlayedCareer::Check() {
    // As the backend keeps them, by short keys.
    auto records = Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{.playfabID = mUser});
    auto stored = FromJsonText<LeagueUserData>(records.at("LeagueUserData"), JsonForm::Stored);
    if (const auto& league = stored->careerLeagueData->leagueData) {
        Checks::CheckTable(*league);
        for (auto& [key, club] : league->playfabIDs)
            GetName(club);
    }
    if (const auto& playOffs = stored->careerLeagueData->playOffsData) Checks::CheckBracket(*playOffs);
    if (const auto& cup = stored->careerCupData) {
        Checks::CheckBracket(*cup->knockoutData);
        Checks::CheckNothingIsDue(*cup, cup->knockoutData->matchData,
                                  mRules.Get<CompetitionsDesignData>().matchPlayWindowInDays, mBackend.GetNow());
        for (auto& [key, club] : cup->knockoutData->playfabIDs)
            GetName(club);
    }
}
