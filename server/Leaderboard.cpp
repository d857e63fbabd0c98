/*
 * Builds one page of a ranking from three sources: players whose value the store has, bots whose
 * value is calculated for the moment, and newcomers who count as 0. Get settles the period and the
 * page, then either sorts the caller's friends or fills a Ranking, whose Add calls have to come
 * before its queries. GetTop and GetAround merge some of the store's players with the sorted bots.
 * Both rest on one order: higher values first, and players before bots on equal ones.
 */
#include "server/Leaderboard.h"

#include "club/Achievements.h"
#include "data/BotDesignData.h"
#include "platform/base/SeededRandom.h"
#include "platform/base/Text.h"
#include "server/Bots.h"
#include "server/Store.h"

#include <algorithm>
#include <cmath>

namespace {

const DateTime firstMonday(2024, 1, 1); // the bots have existed since then, too

// When a period of a statistic began, and how long it lasts. Empty for statistics that never end.
std::optional<std::pair<DateTime, TimeSpan>> GetPeriod(std::string_view inStatistic, int32_t inVersion) {
    if (inStatistic == "XPWeekly")
        return std::pair(firstMonday + TimeSpan::Days(7 * inVersion), TimeSpan::Days(7));
    // Months count from January 2024, so 13 gives 2024 + 1 and 1 + 1, February 2025. The length is
    // 30 days for each, so bots gain nothing more on a 31st.
    if (inStatistic == "XPMonthly")
        return std::pair(DateTime(2024 + inVersion / 12, 1 + inVersion % 12, 1), TimeSpan::Days(30));
    return std::nullopt;
}

// Nothing is stored: the value is worked out afresh from the id, the period and the time, so
// repeated requests agree. A statistic that isn't known here has no period and gives 0.
int32_t GetBotValue(std::string_view inStatistic, int32_t inVersion, const std::string& inID,
                    const Bots& inBots, const Rules& inRules, DateTime inNow) {
    float overall = inBots.GetOverall(inID);
    // 0 to 1, different for each statistic and period. With the hash alone, bots would have almost the same
    // order in neighbouring periods.
    float luck = static_cast<float>(
        SeededRandom(Text::Hash(fmt::format("{}{}{}", inVersion, inID, inStatistic))).NextDouble());
    auto isOfSuperLeagueCup = [&] {
        return inRules.Get<PlayFabInterfaces::BotDesignData>().IsSuperLeagueCupBot(inID);
    };
    if (inStatistic == "TeamOverall") return static_cast<int32_t>(overall);
    if (inStatistic == "Fans") return GetBotFans(inID, inBots.GetStadiumCapacity(inID));
    if (inStatistic == "StadiumLikes") return GetBotLikes(inID, isOfSuperLeagueCup());
    if (inStatistic == "PlayersCash") return static_cast<int32_t>(overall * 500 * (0.5f + luck));
    if (inStatistic == "FootballerGoals" || inStatistic == "AchievementPoints") {
        Achievements bot{.stats = GetBotStats(inID, isOfSuperLeagueCup()),
                         .ageInDays = static_cast<int32_t>((inNow - firstMonday).TotalDays())};
        return inStatistic == "FootballerGoals" ? bot.stats.goalsScored : bot.CountEarned();
    }
    if (inStatistic == "EliteCupWins") return overall > 200 ? static_cast<int32_t>(luck * 4) : 0;

    // Up to six matches a day, all within its first six hours; strong clubs win more of them. So nobody leads
    // the board just by being the first to play in a month.
    auto period = GetPeriod(inStatistic, inVersion);
    if (!period) return 0;
    // Before the period begins this is 0, and after its end the full length, so the bots' values
    // for past periods stand still.
    double passed = std::clamp((inNow - period->first).TotalDays(), 0.0, period->second.TotalDays());
    // Two days and three hours into a week, days is 2 and ofToday 0.125 * 4 = 0.5. With luck 0.5
    // and a rank of 0.5, won is 0.7 and the value 2.5 * 0.5 * 6 * 0.7 * 20 = 105.
    double days = std::floor(passed), ofToday = std::min((passed - days) * 4, 1.0);
    float won = 0.4f + 0.6f * inBots.GetRank01(overall);
    return static_cast<int32_t>((days + ofToday) * luck * 6 * won * 20);
}

}

int32_t Leaderboard::GetVersion(std::string_view inStatistic, DateTime inNow) {
    if (inStatistic == "XPWeekly")
        return static_cast<int32_t>((inNow - firstMonday).ticks / TimeSpan::ticksPerDay / 7);
    // Has to stay the inverse of GetPeriod: March 2025 gives 12 + 3 - 1 = 14, which turns back
    // into 2025 and month 3.
    if (inStatistic == "XPMonthly") return (inNow.Year() - 2024) * 12 + inNow.Month() - 1;
    return 0;
}

namespace {

using Score = Store::Score;

// The places of all players and bots in one statistic.
class Ranking {
public:
    Ranking(Store& ioStore, const Bots& inBots, const Rules& inRules, const Store::StatisticOfPeriod& inOf,
            DateTime inNow)
        : mStore(ioStore), mOf(inOf) {
        for (const std::string& id : inBots.GetAllIDs())
            if (!mStore.GetStatistic(id, inOf)) // else it is among the store's players
                mBots.push_back({id, GetBotValue(inOf.name, inOf.period, id, inBots, inRules, inNow)});
        std::ranges::stable_sort(mBots, std::greater(), &Score::value);
    }

    // An account without a value comes last, so that the user is always on the board.
    void Add(const std::string& inAccountID) {
        // Somebody with a stored value must not be added, or he would be on the board twice. Two
        // calls with the same id would do that as well, so Get avoids them.
        if (!mStore.GetStatistic(inAccountID, mOf)) mNewcomers.push_back({inAccountID, 0});
    }

    int64_t Count() const { return mStore.CountPlayers(mOf) + std::ssize(mBots) + std::ssize(mNewcomers); }

    // Bots and newcomers can only push players further down, so the store's first inFirst +
    // inCount are enough: for five places from position 10 that is 15 players, even if no bot is
    // among them.
    std::vector<Score> GetTop(int32_t inFirst, int32_t inCount) const {
        std::vector<Score> scores = Merge(mStore.GetScores(mOf, 0, inFirst + inCount));
        return Slice(std::move(scores), inFirst, inCount);
    }

    // The page with this player in its middle, and the position at which it begins.
    std::pair<std::vector<Score>, int64_t> GetAround(const std::string& inID, int32_t inCount) const {
        std::optional<Score> score = Find(inID);
        if (!score) return {};
        bool isBot = Has(mBots, inID);
        // A bot comes after all players with the same value.
        constexpr const char* behindAll = "~";
        // The tilde sorts after letters and digits, so a player whose id consists of those and who
        // has the bot's value counts as before it.
        Score place{isBot ? behindAll : score->accountID, score->value};
        std::vector<Score> players = mStore.GetScoresAround(mOf, place, inCount);
        // Merge adds bots and newcomers by itself, so only a player from the store has to be put
        // in here.
        if (!isBot && !Has(mNewcomers, inID)) players.push_back(*score);
        std::vector<Score> scores = Merge(std::move(players));
        // The list may lack players far above, so this index can be smaller than the true
        // position, which is counted separately below.
        int64_t index = std::ranges::find(scores, inID, &Score::accountID) - scores.begin();

        auto isBefore = [&](const Score& other) { return IsBefore(other, place); };
        int64_t position = mStore.CountPlayersBefore(mOf, place.value, place.accountID) +
                           std::ranges::count_if(mNewcomers, isBefore);
        // The bots are in falling order, so counting stops at the first that isn't ahead. A bot
        // also counts those with its own value that are sorted before it; a player doesn't.
        for (const Score& bot : mBots) {
            if (bot.accountID == inID || bot.value < score->value || (!isBot && bot.value == score->value))
                break;
            position++;
        }
        // With a count of 11, up to 5 places come before the player. At position 3 there are only
        // 3, so the page begins at 0 and he isn't in its middle.
        int64_t before = std::min<int64_t>({position, index, inCount / 2});
        return {Slice(std::move(scores), static_cast<int32_t>(index - before), inCount), position - before};
    }

private:
    static bool Has(const std::vector<Score>& inScores, const std::string& inID) {
        return std::ranges::find(inScores, inID, &Score::accountID) != inScores.end();
    }

    static bool IsBefore(const Score& inOne, const Score& inOther) {
        return inOne.value != inOther.value ? inOne.value > inOther.value
                                            : inOne.accountID < inOther.accountID;
    }

    std::optional<Score> Find(const std::string& inID) const {
        if (auto value = mStore.GetStatistic(inID, mOf)) return Score{inID, *value};
        for (const std::vector<Score>* scores : {&mNewcomers, &mBots})
            for (const Score& score : *scores)
                if (score.accountID == inID) return score;
        return std::nullopt;
    }

    std::vector<Score> Merge(std::vector<Score> inPlayers) const {
        inPlayers.insert(inPlayers.end(), mNewcomers.begin(), mNewcomers.end());
        std::ranges::sort(inPlayers, IsBefore);
        std::vector<Score> all;
        // On equal values merge takes from its first range, which puts players before bots.
        // GetAround counts positions by the same rule, so the two have to change together.
        std::ranges::merge(inPlayers, mBots, std::back_inserter(all), std::greater(), &Score::value,
                           &Score::value);
        return all;
    }

    // Neither number may be negative. A start behind the end gives an empty page, and a page that
    // reaches beyond the end gets shorter.
    static std::vector<Score> Slice(std::vector<Score> inScores, int32_t inFirst, int32_t inCount) {
        auto first = std::min<ptrdiff_t>(inFirst, std::ssize(inScores));
        inScores.erase(inScores.begin(), inScores.begin() + first);
        inScores.resize(static_cast<size_t>(std::min<ptrdiff_t>(inCount, std::ssize(inScores))));
        return inScores;
    }

    Store& mStore;
    Store::StatisticOfPeriod mOf;
    std::vector<Score> mBots, mNewcomers;
};

// Friends are few, and ranked only among themselves.
std::vector<Score> GetFriendScores(Store& ioStore, const Store::StatisticOfPeriod& inOf,
                                   const std::string& inCallerID) {
    std::vector<std::string> ids = ioStore.GetFriends(inCallerID);
    ids.push_back(inCallerID);
    std::vector<Score> scores;
    for (const std::string& id : ids)
        scores.push_back({id, ioStore.GetStatistic(id, inOf).value_or(0)});
    std::ranges::stable_sort(scores, std::greater(), &Score::value);
    return scores;
}

}

GetLeaderboardResult Leaderboard::Get(const GetLeaderboardRequest& inRequest, const std::string& inCallerID,
                                      Store& ioStore, const Bots& inBots, const Rules& inRules,
                                      DateTime inNow) {
    GetLeaderboardResult result;
    result.version = inRequest.version.value_or(GetVersion(inRequest.statisticName, inNow));
    const Store::StatisticOfPeriod of{inRequest.statisticName, result.version};
    int32_t count = std::max(0, inRequest.maxResultsCount);
    std::optional<std::string> around = inRequest.aroundPlayfabID;
    if (around && around->empty()) around = inCallerID;

    std::vector<Score> scores;
    int64_t position = std::max(0, inRequest.startPosition);
    if (inRequest.onlyFriends) {
        scores = GetFriendScores(ioStore, of, inCallerID);
        // Here the page begins with this person instead of having him in its middle. If he isn't
        // among the friends, position becomes the number of scores and the page is empty.
        if (around) position = std::ranges::find(scores, *around, &Score::accountID) - scores.begin();
        scores.erase(scores.begin(), scores.begin() + std::min<ptrdiff_t>(position, std::ssize(scores)));
        scores.resize(static_cast<size_t>(std::min<ptrdiff_t>(count, std::ssize(scores))));
    } else {
        Ranking ranking(ioStore, inBots, inRules, of, inNow);
        ranking.Add(inCallerID);
        if (around && *around != inCallerID && ioStore.GetAccount(*around)) ranking.Add(*around);
        if (around == countingAccount) {
            scores = {{countingAccount, 0}};
            // Positions count from 0, so the place behind the last one equals the number of all
            // who are ranked.
            position = ranking.Count();
        } else if (around) {
            std::tie(scores, position) = ranking.GetAround(*around, count);
        } else {
            scores = ranking.GetTop(static_cast<int32_t>(position), count);
        }
    }
    for (Score& score : scores)
        result.leaderboard.push_back({.playfabID = std::move(score.accountID),
                                      .position = static_cast<int32_t>(position++),
                                      .statValue = score.value});
    return result;
}
