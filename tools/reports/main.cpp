// Plays matches and prints what a football expert would check.
//
//     matchreport N SEED [--clubs FILE] [--pictures DIR]
//     matchreport N SEED --choices
//     matchreport N SEED --managers
//     matchreport N SEED --first
//
// The clubs are made up, or come from a file such as tests/match/FixedMatch.json. With --pictures the first
// match is drawn as well, from above. With --choices it says what each choice of a manager is worth, in N
// matches of clubs that choose at random: 12,000 tell five points apart. With --managers it says what a bot
// does for the club that he manages. With --first it looks for a rival for the match with which a career
// begins, and records that match.

#include "data/Databases.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "tools/reports/Choices.h"
#include "tools/reports/FirstMatches.h"
#include "tools/reports/GeneratedMatch.h"
#include "tools/reports/ManagedMatches.h"
#include "tools/reports/MatchPictures.h"
#include "tools/reports/PlayedMatch.h"

#include <cmath>
#include <fmt/format.h>

namespace {

// By how much the home side's footballers are better; the matches use these in turn.
constexpr float edges[] = {0, 0.01f, 0.03f, 0.1f};

struct Options {
    int count = 0;
    int seed = 0;
    std::string clubs;    // a file
    std::string pictures; // a folder
};

std::shared_ptr<MatchInputs> ReadMatch(const std::string& inPath) {
    auto file = Files::Read(inPath);
    if (!file) throw std::runtime_error("There is no " + inPath);
    return FromJsonText<MatchInputs>({reinterpret_cast<const char*>(file->data()), file->size()},
                                     JsonForm::Stored);
}

std::vector<PlayedMatch> PlayMatches(const Options& inOptions) {
    Databases databases;
    std::vector<std::shared_ptr<MatchInputs>> inputs;
    for (int i = 0; i < inOptions.count; i++) {
        int seed = inOptions.seed + i;
        inputs.push_back(inOptions.clubs.empty() ? GenerateMatch(databases, seed, edges[i % std::size(edges)])
                                                 : ReadMatch(inOptions.clubs));
        inputs.back()->randomSeed = seed;
    }
    std::vector<PlayedMatch> matches(inputs.size());
    ForEachMatch(matches.size(), [&](size_t match) {
        matches[match] = PlayMatch(inputs[match], match == 0 && !inOptions.pictures.empty());
    });
    return matches;
}

void PrintFigures(const std::vector<PlayedMatch>& inMatches) {
    fmt::print("{:32}{:>9}{:>9}{:>9}{:>9}\n", "", "a match", "spread", "least", "most");
    for (size_t i = 0; i < inMatches[0].figures.size(); i++) {
        double sum = 0, squares = 0, least = INFINITY, most = -INFINITY;
        for (const PlayedMatch& match : inMatches) {
            double value = match.figures[i].value;
            sum += value;
            squares += value * value;
            least = std::min(least, value);
            most = std::max(most, value);
        }
        auto count = static_cast<double>(inMatches.size());
        double mean = sum / count;
        fmt::print("{:32}{:9.2f}{:9.2f}{:9.2f}{:9.2f}\n", inMatches[0].figures[i].name, mean,
                   std::sqrt(std::max(0.0, squares / count - mean * mean)), least, most);
    }
}

// Prints what must never happen, with the seeds of the matches in which it did.
void PrintFaults(const std::vector<PlayedMatch>& inMatches, int inSeed) {
    fmt::print("\n");
    for (size_t i = 0; i < inMatches[0].faults.size(); i++) {
        double count = 0;
        std::string seeds;
        for (size_t match = 0; match < inMatches.size(); match++) {
            double faults = inMatches[match].faults[i].value;
            if (faults > 0 && seeds.size() < 60) seeds += fmt::format(" {}", inSeed + match);
            count += faults;
        }
        fmt::print("{:32}{:9}{}\n", inMatches[0].faults[i].name, count,
                   seeds.empty() ? "" : "  seeds" + seeds);
    }
}

void PrintResults(const std::vector<PlayedMatch>& inMatches) {
    fmt::print("\n{:32}{:>9}{:>9}{:>9}{:>9}{:>9}\n", "home side better by", "wins", "draws", "losses",
               "scored", "let in");
    for (size_t edge = 0; edge < std::size(edges); edge++) {
        int count = 0, wins = 0, draws = 0, scored = 0, letIn = 0;
        for (size_t i = edge; i < inMatches.size(); i += std::size(edges)) {
            auto [home, away] = inMatches[i].goals;
            count++;
            wins += home > away;
            draws += home == away;
            scored += home;
            letIn += away;
        }
        if (count == 0) continue;
        auto share = [&](int inValue) { return inValue / static_cast<double>(count); };
        fmt::print("{:<32}{:8.0f}%{:8.0f}%{:8.0f}%{:9.2f}{:9.2f}\n", edges[edge], 100 * share(wins),
                   100 * share(draws), 100 * share(count - wins - draws), share(scored), share(letIn));
    }
}

const std::map<std::string_view, void (*)(int, int)> reports = {
    {"--choices", ReportChoices},
    {"--managers", ReportManagers},
    {"--first", ReportFirstMatches},
};

}

int main(int inCount, char** inArguments) {
    Options options;
    if (inCount > 2) {
        options.count = std::atoi(inArguments[1]);
        options.seed = std::atoi(inArguments[2]);
    }
    std::string_view subject = inCount == 4 ? inArguments[3] : "";
    for (int i = 3; i + 1 < inCount; i += 2)
        (std::string_view(inArguments[i]) == "--clubs" ? options.clubs : options.pictures) =
            inArguments[i + 1];
    if (options.count < 1 || (inCount % 2 == 0 && !reports.contains(subject))) {
        fmt::print(stderr, "matchreport N SEED [--clubs FILE] [--pictures DIR]\n"
                           "matchreport N SEED --choices, --managers or --first\n");
        return 1;
    }
    Log::SetFilter([](Log::Kind inKind) { return inKind != Log::Kind::Information; });
    if (!subject.empty()) {
        reports.at(subject)(options.count, options.seed);
        return 0;
    }
    auto matches = PlayMatches(options);
    PrintFigures(matches);
    PrintFaults(matches, options.seed);
    if (options.clubs.empty()) PrintResults(matches);
    if (!options.pictures.empty()) DrawMatch(matches[0], options.pictures);
}
