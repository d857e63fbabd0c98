// Plays seasons of a career by itself and prints how they went. It ends with the first thing that doesn't add
// up.
//
//     season N SEED

#include "competitions/EventsDatabase.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "tools/seasons/Checks.h"
#include "tools/seasons/PlayedCareer.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>

namespace {

// Play stays away for this long after the last season but one, so the career has to catch up on
// these days before its final season.
constexpr int32_t absence = 40; // days, before the last season

// Checks that there is a text for whatever a player reads about a competition.
void CheckTexts(Databases& inDatabases) {
    // Taking the ID and a label apart lets one check serve three tables whose fields have
    // different names. The label only ends up in the message.
    auto check = [](const std::string& text, std::string_view what) {
        Require(Localisation::HasID(text), "{} has no name", what);
    };
    for (const auto& league : inDatabases.leaguesDatabase->data)
        check(league.nameID, fmt::format("League {}", league.ID));
    for (const auto& entry : inDatabases.competitionsDatabase->data)
        check(entry.nameID, NameOf(entry.competition));
    for (const auto& event : inDatabases.eventsDatabase->eventsDatabaseEntries)
        check(event.name, event.ID);
}

// Positions count from 0, so the champion's position of 0 prints as place 1. The four blanks are
// as wide as "up  ", which keeps the columns after them aligned.
void Print(const PlayedCareer::Season& inSeason, Databases& inDatabases) {
    const auto& league = *inDatabases.leaguesDatabase->GetLeague(inSeason.leagueID);
    fmt::print("{:<18} {:2} days  place {}, {:2} points  {:<10}  {} champion: {}\n",
               Localisation::Localise(league.nameID), inSeason.days, inSeason.position + 1, inSeason.points,
               NameOf(inSeason.result), inSeason.hasPromoted ? "up  " : "    ", inSeason.champion);
}

void PrintBooks(const User& inUser) {
    // The order has to match the headings printed below, since the amounts are printed by
    // position.
    constexpr Currency currencies[] = {Currency::Money, Currency::Influence, Currency::SuperLeagueCupTicket,
                                       Currency::SuperstarToken};
    // Takes a function for the amounts, because the rows above read from the books and the last
    // row reads the balances.
    auto print = [&](const std::string& what, auto getAmount) {
        fmt::print("{:<16}", what);
        for (Currency currency : currencies)
            fmt::print("{:>12}", getAmount(currency));
        fmt::print("\n");
    };
    fmt::print("\n{:<16}{:>12}{:>12}{:>12}{:>12}\n", "", "money", "influence", "cup tickets", "star tokens");
    // The books hold only the currencies that a reason touched, and at() throws for others, hence
    // the 0.
    for (auto& [what, amounts] : inUser.GetBooks())
        print(what, [&](Currency currency) { return amounts.contains(currency) ? amounts.at(currency) : 0; });
    print("now", [&](Currency currency) { return inUser.GetBalance(currency); });
}

void Play(const std::string& inFile, int inCount, int inSeed) {
    PlayedCareer career(inFile, inSeed);
    Databases& databases = career.GetUser().rules.databases;
    CheckTexts(databases);
    for (int i = 0; i < inCount; i++) {
        Print(career.PlaySeason(), databases);
        // With 3 seasons this holds for i = 1, so the absence falls between the second and the
        // third. With a single season it would need i = -1, and nobody goes away.
        if (i == inCount - 2)
            fmt::print("{} days away, whose results come in {:.2f} s\n", absence, career.StayAway(absence));
    }
    if (inCount > 1) {
        fmt::print("\nA month among the stars\n");
        auto month = career.PlayStarMonth();
        for (const auto& season : month.seasons)
            Print(season, databases);
        fmt::print("It goes on in league {}.\n", month.nextLeagueID);
    }
    fmt::print("\nCup:");
    for (auto cup : career.GetCareerCups())
        fmt::print(" {}", NameOf(cup));
    fmt::print("\n");
    for (const auto& cup : career.GetCups())
        fmt::print("{:<20} {:<12} champion: {}\n", cup.name, cup.place, cup.champion);
    PrintBooks(career.GetUser());
}

}

int main(int argc, char** argv) {
    // A missing argument counts as 1. Text that isn't a number leaves the value empty, which ends
    // the program with 2, while a failed check ends it with 1.
    auto count = argc > 1 ? Numbers::ParseInt(argv[1]) : 1;
    auto seed = argc > 2 ? Numbers::ParseInt(argv[2]) : 1;
    if (!count || !seed || *count < 1) {
        fmt::print(stderr, "season N SEED\n");
        return 2;
    }
    // mkdtemp writes the real name over the X's in this very string, so the database path and the
    // removal below both use the folder that was made.
    std::string folder = std::filesystem::temp_directory_path() / "gorvane-season-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    Log::SetOutput([](std::string_view) {});
    Clock::StepByHand(DateTime(2026, 1, 5, 10)); // a Monday
    EngineRandom::Seed(static_cast<uint64_t>(*seed));
    Localisation::LoadData();

    int result = 0;
    // Real time, since the clock of the game is stepped by hand.
    auto start = std::chrono::steady_clock::now();
    try {
        Play(folder + "/backend.db", static_cast<int>(*count), static_cast<int>(*seed));
        std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
        fmt::print("Everything adds up, in {:.1f} s.\n", seconds.count());
    } catch (const std::exception& fault) {
        // Brings out the seasons printed so far before the message, as the two streams are
        // buffered differently.
        std::fflush(stdout);
        fmt::print(stderr, "It doesn't add up: {}\n", fault.what());
        result = 1;
    }
    // Reached after a failed check too. The career lives inside Play, so it is destroyed before
    // its database file goes.
    std::filesystem::remove_all(folder);
    return result;
}
