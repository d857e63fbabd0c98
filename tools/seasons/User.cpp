/*
 * Acts as one user of the embedded backend: logs in, sends requests, plays fixtures and keeps
 * books of its own. Play simulates all matches of a list side by side, then reports them one after
 * another through their callbacks, which for career matches end in ReportCareerMatch. The balances
 * kept here are what the user should have, and Book compares them with the inventory. So a change
 * has to be booked before anything else is, or the next booking fails in its place.
 */
#include "tools/seasons/User.h"

#include "backend/AzureFunction.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "club/FootballerStats.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "data/DesignData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreUserData.h"
#include "match/base/MatchClub.h"
#include "server/Rewards.h"
#include "server/Wallet.h"
#include "tools/reports/GeneratedMatch.h"
#include "tools/reports/PlayedMatch.h"

#include <future>

using namespace PlayFabInterfaces;

// Counts only the three kinds that end up as a balance. The strings of other rewards aren't read,
// since they needn't be numbers and std::stoi would throw.
Amounts GetAmounts(const CompetitionsDatabase::CompetitionReward& inReward) {
    using enum CompetitionsDatabase::ItemType;
    Amounts amounts;
    for (size_t i = 0; i < inReward.rewardType.size(); i++) {
        auto type = inReward.rewardType[i];
        if (type == Money || type == Influence || type == SuperLeagueCupTicket)
            amounts[Rewards::GetCurrency(type)] += std::stoi(inReward.rewardString.at(i));
    }
    return amounts;
}

// Items that aren't a currency are left out, as they change no balance.
Amounts GetAmounts(const std::vector<RewardItemData>& inItems) {
    Amounts amounts;
    for (const RewardItemData& item : inItems)
        if (auto currency = item.GetCurrency()) amounts[*currency] += item.amount;
    return amounts;
}

// A currency that only one side has counts as 0 on the other: 100 money plus 50 money and 5
// influence gives 150 and 5.
Amounts operator+(Amounts inOne, const Amounts& inOther) {
    for (auto& [currency, amount] : inOther)
        inOne[currency] += amount;
    return inOne;
}

// The seed sets where the match numbers begin: seed 3 starts at 3000, so it shares none with seed
// 2 until that one has played 1000 matches.
User::User(const std::string& inFile, const std::string& inName, int inSeed)
    : bots(rules), backend(inFile), mNextMatch(1000 * inSeed) {
    mID = Ask<LoginResult>(&EmbeddedBackend::Login, LoginRequest{.credential = inName, .createAccount = true})
              .playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    mSquad = GetRecord<SquadUserData>();
    mStatistics = std::make_shared<PlayerStats>();
    // The opening balances are taken from the backend as they are. From here on they change only
    // through Book.
    for (auto& [code, amount] : Ask<std::map<std::string, int32_t>>(&EmbeddedBackend::GetUserInventory))
        mBalances[Wallet::GetCurrency(code)] = amount;
    mBooks["at first"] = mBalances;
}

User::~User() = default;

std::string User::Call(AzureFunction inFunction, RecordView inRequest) {
    return Ask<ExecuteFunctionResult>(
               &EmbeddedBackend::ExecuteFunction,
               ExecuteFunctionRequest{.functionName = NameOf(inFunction) + "_2024.1.0",
                                      .functionParameter = ToJsonText(inRequest, JsonForm::Stored)})
        .functionResult;
}

// Returns a reference, so the user's own name is static. An unknown club or an empty name is an
// error, which also checks the champions of all competitions.
const std::string& User::GetClubName(const std::string& inClubID) const {
    static const std::string own = "the user";
    if (inClubID == mID) return own;
    Require(bots.Has(inClubID), "Nobody knows club {}", inClubID);
    const std::string& name = bots.GetClub(inClubID).name;
    Require(!name.empty(), "Club {} has no name", inClubID);
    return name;
}

float User::GetOverall(const std::string& inClubID) const {
    return inClubID == mID ? ClubRecords::GetOverall(*mSquad, rules) : bots.GetOverall(inClubID);
}

// Expenses are negative, and an empty gain checks that nothing has changed. With 500 money and a
// change of -200, the inventory must show 300. All currencies in the inventory are compared, not
// only those in the gain.
void User::Book(const std::string& inWhat, const Amounts& inGain) {
    mBooks[inWhat] = mBooks[inWhat] + inGain;
    mBalances = mBalances + inGain;
    for (auto& [code, amount] : Ask<std::map<std::string, int32_t>>(&EmbeddedBackend::GetUserInventory)) {
        Currency currency = Wallet::GetCurrency(code);
        Require(amount == mBalances[currency], "{} should have left {} {}, but it is {}", inWhat,
                mBalances[currency], NameOf(currency), amount);
    }
}

// Answers from the user's own books without asking the backend.
int32_t User::GetBalance(Currency inCurrency) const {
    auto balance = mBalances.find(inCurrency);
    return balance == mBalances.end() ? 0 : balance->second;
}

void User::TakeSquad(std::shared_ptr<SquadUserData> inSquad) { mSquad = std::move(inSquad); }

void User::Play(const std::vector<Fixture>& inMatches) {
    // All matches start before the first is reported, so their strengths come from the squad as it
    // was at the beginning.
    std::vector<std::future<std::array<int, 2>>> goals;
    for (const Fixture& match : inMatches) {
        float edge = (GetOverall(match.home) - GetOverall(match.away)) / FootballerStats::GetStatScale();
        std::shared_ptr<MatchInputs> inputs = GenerateMatch(rules.databases, mNextMatch++, edge);
        inputs->clubs[match.home == mID ? 0 : 1].isMatchBuffed = match.isBuffed;
        // The lambda holds its own pointer to the inputs, which keeps them alive while the thread
        // plays.
        goals.push_back(std::async(std::launch::async, [inputs] { return PlayMatch(inputs).goals; }));
    }
    for (size_t i = 0; i < inMatches.size(); i++) {
        // Waits for this match even if later ones are done, so the reports keep the order of the
        // list.
        auto [home, away] = goals[i].get();
        auto entry = std::make_shared<MatchHistoryEntry>();
        entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->homeTeam->playfabID = inMatches[i].home;
        entry->awayTeam->playfabID = inMatches[i].away;
        entry->homeScore = home;
        entry->awayScore = away;
        for (const auto& starter : mSquad->startingEleven)
            (inMatches[i].home == mID ? entry->homeTeamPlayerData : entry->awayTeamPlayerData)
                .push_back({.footballerID = starter->id, .timeInPlay = 90});
        backend.PassTime(TimeSpan::Seconds(10)); // a match can't be over sooner
        inMatches[i].report(entry);
    }
}

void User::ReportCareerMatch(MatchType inType, std::shared_ptr<MatchHistoryEntry> inMatch) {
    RequestOnMatchEnd request;
    request.matchType = inType;
    request.fanAttendance = inMatch->homeTeam->playfabID == mID ? 400 : -1;
    request.matchHistoryEntry = std::move(inMatch);
    auto answer = Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, request);
    Require(answer.financeResult->success, "A match of the user doesn't count: {}", NameOf(inType));
    mSquad = answer.squadUserData;

    const auto& design = rules.Get<DesignData>();
    const PlayerStats& now = *answer.playerUserData->allTimeStats;
    Amounts gain;
    // The result is read from the all-time statistics: one more win than before pays for a win,
    // one more draw for a draw, anything else nothing. The old statistics may be replaced only
    // after this.
    gain[Currency::Money] =
        static_cast<int32_t>(now.wins > mStatistics->wins     ? design.matchMoneyRewardWin
                             : now.draws > mStatistics->draws ? design.matchMoneyRewardDraw
                                                              : 0);
    mStatistics = answer.playerUserData->allTimeStats;
    const auto& tiers = rules.Get<FreeRewardDesignData>().leagueMatchRewardsPerTier;
    // Tiers count from 1, so tier 1 is entry 0. A tier of 0 turns into a huge index and fails the
    // comparison below, so it pays nothing.
    auto tier = static_cast<size_t>(answer.freeRewardUserData->currentLeagueRewardTier - 1);
    if (inType == MatchType::CareerLeagueMatch && tier < tiers.size())
        gain[tiers[tier].currency] += tiers[tier].amount;
    // Booked before the extra money is requested, because the inventory would already contain that
    // otherwise.
    Book("matches", gain);

    RequestDailyMatchReward extra;
    extra.collected = {true, true, true, true};
    bool isPaid =
        Call<DailyMatchRewardResult>(AzureFunction::RequestClaimMatchReward, extra).financeResult->success;
    // A VIP pass doubles the extra money. If the backend refuses it, 0 is booked, and the balance
    // must not have moved.
    int32_t share = GetRecord<StoreUserData>()->HasVIPPass(backend.GetNow()) ? 2 : 1;
    Book("match money",
         {{Currency::Money, isPaid ? share * rules.Get<FreeRewardDesignData>().matchCashAmount : 0}});
}
