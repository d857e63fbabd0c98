#include "server/Leaderboard.h"

#include "platform/base/Text.h"
#include "server/Bots.h"
#include "server/Store.h"

namespace {

const DateTime firstMonday(2024, 1, 1);

// When a period of a statistic began, and how long it takes. None for those that never end.
std::optional<std::pair<DateTime, TimeSpan>> GetPeriod(std::string_view inStatistic, int32_t inVersion) {
    if (inStatistic == "XPWeekly")
        return std::pair(firstMonday + TimeSpan::Days(7 * inVersion), TimeSpan::Days(7));
    if (inStatistic == "XPMonthly")
        return std::pair(DateTime(2024 + inVersion / 12, 1 + inVersion % 12, 1), TimeSpan::Days(30));
    return std::nullopt;
}

int32_t GetBotValue(std::string_view inStatistic, int32_t inVersion, const std::string& inID,
                    const Bots& inBots, DateTime inNow) {
    float overall = inBots.GetOverall(inID);
    // 0 to 1, another one for each statistic.
    float luck =
        static_cast<float>(static_cast<uint32_t>(Text::Hash(inID + std::string(inStatistic))) % 1000) / 1000;
    if (inStatistic == "TeamOverall") return static_cast<int32_t>(overall);
    if (inStatistic == "Fans") return static_cast<int32_t>(overall * overall * (0.5f + luck));
    if (inStatistic == "StadiumLikes") return static_cast<int32_t>(luck * 20);
    if (inStatistic == "EliteCupWins") return overall > 200 ? static_cast<int32_t>(luck * 4) : 0;

    // Up to six matches a day, a good half of them won.
    auto period = GetPeriod(inStatistic, inVersion);
    if (!period) return 0;
    double passed = std::clamp((inNow - period->first).TotalDays(), 0.0, period->second.TotalDays());
    return static_cast<int32_t>(passed * luck * 6 * 20);
}

}

int32_t Leaderboard::GetVersion(std::string_view inStatistic, DateTime inNow) {
    if (inStatistic == "XPWeekly")
        return static_cast<int32_t>((inNow - firstMonday).ticks / TimeSpan::ticksPerDay / 7);
    if (inStatistic == "XPMonthly") return (inNow.Year() - 2024) * 12 + inNow.Month() - 1;
    return 0;
}

GetLeaderboardResult Leaderboard::Get(const GetLeaderboardRequest& inRequest, const std::string& inCallerID,
                                      Store& ioStore, const Bots& inBots, DateTime inNow) {
    const std::string& statistic = inRequest.statisticName;
    GetLeaderboardResult result;
    result.version = inRequest.version.value_or(GetVersion(statistic, inNow));

    std::vector<PlayerLeaderboardEntry>& board = result.leaderboard;
    std::map<std::string, int32_t> values = ioStore.GetStatistic(statistic, result.version);
    values.try_emplace(inCallerID); // the user is always on the board
    for (auto& [id, value] : values)
        if (!inRequest.onlyFriends || id == inCallerID)
            board.push_back({.playfabID = id, .statValue = value});
    if (!inRequest.onlyFriends)
        for (const std::string& id : inBots.GetAllIDs())
            board.push_back(
                {.playfabID = id, .statValue = GetBotValue(statistic, result.version, id, inBots, inNow)});
    std::ranges::stable_sort(board, std::greater(), &PlayerLeaderboardEntry::statValue);
    board.push_back({.playfabID = countingAccount});
    for (size_t i = 0; i < board.size(); i++)
        board[i].position = static_cast<int32_t>(i);

    auto count = static_cast<ptrdiff_t>(std::max(0, inRequest.maxResultsCount));
    ptrdiff_t first = std::max(0, inRequest.startPosition);
    if (inRequest.aroundPlayfabID) {
        const std::string& id = inRequest.aroundPlayfabID->empty() ? inCallerID : *inRequest.aroundPlayfabID;
        auto player = std::ranges::find(board, id, &PlayerLeaderboardEntry::playfabID);
        first = std::max<ptrdiff_t>(0, player - board.begin() - count / 2);
        if (player == board.end()) count = 0;
    } else {
        board.pop_back();
    }
    first = std::min(first, std::ssize(board));
    board.erase(board.begin(), board.begin() + first);
    board.resize(static_cast<size_t>(std::min(count, std::ssize(board))));
    return result;
}
