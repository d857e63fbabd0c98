// Fills a backend with clubs that somebody has led for a while, so that tables look realistic:
//
//     clubs 10000 FILE
//
// A game then plays in it with --backend FILE.

#include "backend/SaveData.h"
#include "club/CountryTag.h"
#include "club/TeamUserData.h"
#include "platform/base/Clock.h"
#include "platform/base/RecordJson.h"
#include "platform/base/SeededRandom.h"
#include "server/Bots.h"
#include "server/Leaderboard.h"
#include "server/Rules.h"
#include "server/Store.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

namespace {

// A club's numbers follow from how far it has come, and few come far.
void AddClub(Store& ioStore, const Rules& inRules, const Bots& inBots, int inNumber, DateTime inNow) {
    // The club's number is the seed, so the same number draws the same sequence in each run. A
    // draw added in the middle shifts the ones after it.
    SeededRandom random(inNumber);
    // Cubing a draw between 0 and 1 pushes it down: 0.5 becomes 0.125, and it takes a draw of
    // about 0.8 to get past a half.
    double progress = std::pow(random.NextDouble(), 3);
    const std::vector<std::string>& bots = inBots.GetAllIDs();
    const std::string& model = bots[static_cast<size_t>(random.Next(static_cast<int32_t>(bots.size())))];
    PlayerProfileModel profile = inBots.GetProfile(model, inNow);
    const InventedClub& club =
        inRules.clubs[static_cast<size_t>(random.Next(static_cast<int32_t>(inRules.clubs.size())))];

    // The ID is the number in fourteen hexadecimal digits after `C1`, so club 255 gets
    // C1000000000000FF and two numbers can't share an ID.
    Account account{.id = fmt::format("C1{:014X}", inNumber),
                    .created = inNow - TimeSpan::Days(random.Next(400)),
                    .lastLogin = inNow - TimeSpan::Hours(random.Next(200)),
                    .displayName = club.name,
                    .avatarUrl = profile.avatarUrl,
                    .countryTag = GetCountryTag(club.country)};
    account.careerStarted = account.created;
    ioStore.SaveAccount(account);
    for (auto& [name, text] : Bots::GetRecords(inBots.GetSaveData(model))) {
        if (name != TeamUserData::Type().name) {
            ioStore.SetRecord(account.id, name, text);
            continue;
        }
        // The other records are taken over from the bot as text. This one is parsed because the
        // team's name has to match the account's display name.
        auto team = FromJsonText<TeamUserData>(text, JsonForm::Stored);
        team->name = club.name;
        ioStore.SetRecord(account.id, name, ToJsonText(*team, JsonForm::Stored));
    }
    for (auto [name, most] : {std::pair("XPMonthly", 5200),
                              {"XPWeekly", 1400},
                              {"Fans", 3'000'000},
                              {"StadiumLikes", 400},
                              {"EliteCupWins", 9},
                              {"TeamOverall", 300},
                              {"PlayersCash", 900'000}})
        ioStore.SetStatistic(account.id, name, Leaderboard::GetVersion(name, inNow),
                             static_cast<int32_t>(most * progress * (0.6 + 0.4 * random.NextDouble())));
}

}

int main(int inCount, char** inArguments) {
    // atoi gives 0 for text that isn't a number, so that case ends in the usage line too, like a
    // wrong number of arguments.
    int count = inCount == 3 ? std::atoi(inArguments[1]) : 0;
    if (count <= 0) return std::fputs("clubs COUNT FILE\n", stderr), 1;
    Rules rules;
    Bots bots(rules);
    Store store(inArguments[2]);
    store.Open();
    DateTime now = Clock::DeviceUtcNow();
    // The clubs are added within a single change of the store, and `now` is read once before it,
    // so their dates and statistic versions refer to the same moment.
    store.Change([&] {
        for (int i = 0; i < count; i++)
            AddClub(store, rules, bots, i, now);
    });
    std::printf("%d clubs in %s\n", count, inArguments[2]);
}
