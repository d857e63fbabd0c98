// Plays seasons of a career by itself and prints how they went. It ends with the first thing that doesn't add
// up.
//
//     season N SEED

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

constexpr int32_t absence = 40; // days, between the first two seasons

void Print(const PlayedCareer::Season& inSeason, int inNumber) {
    const auto& league = *Databases::Get().leaguesDatabase->GetLeague(inSeason.leagueID);
    Require(Localisation::HasID(league.nameID), "League {} has no name", league.ID);
    fmt::print("{:2}  {:<18} {:2} days  place {}, {:2} points  {:<10}  {} champion: {}\n", inNumber,
               Localisation::Localise(league.nameID), inSeason.days, inSeason.position + 1, inSeason.points,
               NameOf(inSeason.result), inSeason.hasPromoted ? "up  " : "    ", inSeason.champion);
}

void Play(const std::string& inFile, int inCount, int inSeed) {
    PlayedCareer career(inFile, inSeed);
    for (int i = 0; i < inCount; i++) {
        Print(career.PlaySeason(), i + 1);
        if (i == 0) career.StayAway(absence);
    }
    fmt::print("\nCups: ");
    for (auto cup : career.GetCups())
        fmt::print("{} ", NameOf(cup));
    fmt::print("\n\nMoney at first {:>12}\n", career.GetFirstBalance());
    for (auto& [what, money] : career.GetIncome())
        fmt::print("From {:<9} {:>12}\n", what, money);
    fmt::print("Now            {:>12}\n", career.GetBalance());
}

}

int main(int argc, char** argv) {
    auto count = argc > 1 ? Numbers::ParseInt(argv[1]) : 1;
    auto seed = argc > 2 ? Numbers::ParseInt(argv[2]) : 1;
    if (!count || !seed || *count < 1) {
        fmt::print(stderr, "season N SEED\n");
        return 2;
    }
    std::string folder = std::filesystem::temp_directory_path() / "gorvane-season-XXXXXX";
    Files::SetDataFolder(mkdtemp(folder.data()));
    Log::SetOutput([](std::string_view) {});
    Clock::StepByHand(DateTime(2026, 1, 5, 10)); // a Monday
    EngineRandom::Seed(static_cast<uint64_t>(*seed));
    Localisation::LoadData();

    int result = 0;
    auto start = std::chrono::steady_clock::now();
    try {
        Play(folder + "/backend.db", static_cast<int>(*count), static_cast<int>(*seed));
        std::chrono::duration<double> seconds = std::chrono::steady_clock::now() - start;
        fmt::print("Everything adds up, in {:.1f} s.\n", seconds.count());
    } catch (const std::exception& fault) {
        std::fflush(stdout);
        fmt::print(stderr, "It doesn't add up: {}\n", fault.what());
        result = 1;
    }
    std::filesystem::remove_all(folder);
    return result;
}
