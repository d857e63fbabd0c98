/*
 * Records one match per rival seed, then simulates each record again and again with the tutorial's
 * orders added after longer and longer delays, and prints a row of wins, draws and losses per
 * suitable rival. Recording runs one match after another, since every record goes through the one
 * game object, while the simulations need nothing but a finished record and are spread over
 * threads. At the end a match with the fixed rival seed is recorded, simulated once with the same
 * orders, and stored together with them as the tutorial match.
 */
#include "tools/reports/FirstMatches.h"

#include "backend/SaveData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/FirstMatch.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/HighlightFileManager.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchRecord.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Files.h"
#include "server/Bots.h"
#include "tools/reports/UnseenGame.h"

#include <atomic>
#include <fmt/format.h>
#include <thread>

namespace {

using Goals = std::array<int, 2>;

constexpr int endOfMatch = 130; // minutes; it is over long before

Goals GetGoals(const SimulationManager& inManager, float inTime) {
    auto count = [&](int team) {
        return inManager.GetMatch().GetMatchEventCount(team, Fix::FromFloat(inTime), MatchEvent::Goal);
    };
    return {count(0), count(1)};
}

// Calculates a stretch, moves the current time to the newest frame, and repeats until the time is
// reached or the match is over. The end shows in the newest frame: secondHalfEnd stays at
// Fix::MaxValue until the second half has ended. Before the first stretch there may be no frame at
// all, hence the check of the size.
void PlayUntil(SimulationManager& ioManager, float inTime) {
    auto isOver = [&] {
        const auto& frames = ioManager.GetMatch().frames;
        return frames.Size() > 0 && frames.Last().data->halfTimeStamps.secondHalfEnd != Fix::MaxValue;
    };
    while (ioManager.GetCurrentTime() < inTime && !isOver()) {
        ioManager.Calculate();
        // The frames may run ahead of the time asked for, but the clock does not: with frames up
        // to 47.2 and a limit of 46 it is set to 46, which ends the loop.
        ioManager.SetCurrentTime(
            std::min(inTime, ioManager.GetMatch().frames.Last().data->timeStamp.ToFloat()));
    }
}

// What the tutorial advises: the star comes on, and the team attacks more. `inDelay` is the time that the
// user takes before the restart.
void AddAdvice(SimulationManager& ioManager, float inDelay) {
    auto change = std::make_shared<SubstitutionOrder>();
    change->targetDatabaseID = FirstMatch::leavingFootballer;
    change->newDatabaseID = FirstMatch::starFootballer;
    change->isHalfTimeOrder = true;
    change->SetTimeStamp(Fix::FromFloat(FirstMatch::startTime + 0.75f + inDelay));
    ioManager.AddOrder(change, true);
    auto attack = std::make_shared<TacticsChangeOrder>();
    attack->id = FirstMatch::attackingMentality;
    // This delay grows faster than that of the substitution, so the orders keep their sequence: a
    // delay of 0.3 puts them 1.05 and 1.95 minutes after the start time.
    attack->SetTimeStamp(Fix::FromFloat(FirstMatch::startTime + 1.5f + inDelay * 1.5f));
    ioManager.AddOrder(attack, true);
}

struct Story {
    Goals goalsAtStart{};
    // Stays empty when the user's club is not behind at the start, and the report then leaves the
    // rival out.
    std::vector<Goals> results; // for users who take longer and longer
    int starScores = 0;         // in how many of the results
};

// A first simulation without orders finds the score at the start time. Only if team 0 is behind
// there does each user get a simulation of his own, built afresh from the same record, so that no
// orders carry over from one to the next.
Story Tell(const MatchRecord& inRecord) {
    constexpr int users = 24;
    Story story;
    SimulationManager start(inRecord.MakeSaveData());
    PlayUntil(start, FirstMatch::startTime);
    story.goalsAtStart = GetGoals(start, FirstMatch::startTime);
    if (story.goalsAtStart[0] >= story.goalsAtStart[1]) return story;
    for (int user = 0; user < users; user++) {
        SimulationManager match(inRecord.MakeSaveData());
        // The 24 users wait from 0 to 1.15 minutes, in steps of 0.05.
        AddAdvice(match, 0.05f * static_cast<float>(user));
        PlayUntil(match, endOfMatch);
        story.results.push_back(GetGoals(match, endOfMatch));
        auto goals = match.GetMatch().GetMatchEvents(0, Fix::FromFloat(endOfMatch), MatchEvent::Goal);
        // Adds one at most per match, however many goals the star scores in it.
        story.starScores += std::ranges::any_of(goals, [](const SimulationData& goal) {
            return goal.footballer.id == FirstMatch::starFootballer;
        });
    }
    return story;
}

class FirstMatches : UnseenGame {
public:
    // Starts a match against the rival that the seed yields and returns its record. The match seed
    // is the same for all rivals, so the rival's club is what sets the records apart. Teams, home
    // side, seed and settings all have to be in place before OnStart.
    MatchRecord Record(int32_t inRivalSeed) {
        game.matchManager = std::make_unique<MatchManager>();
        MatchManager& match = *game.matchManager;
        auto user = MakeClub(mBots.GetSaveData(FirstMatch::homeID), FirstMatch::homeID, true);
        game.player->team = user;
        match.SetupTeam(user, 0);
        match.SetupTeam(MakeClub(mBots.GetFirstRival(inRivalSeed), FirstMatch::awayID, false), 1);
        match.CalculateHomeTeam();
        match.SetRandomSeed(FirstMatch::seed);
        match.settings = {.matchType = MatchType::TutorialMatch, .isNewGame = true, .isTutorialActive = true};
        match.OnStart();
        // Taken before the match is shut down, and kept by value because the next call replaces
        // the match manager.
        MatchRecord record = match.GetMatchRecord();
        match.OnApplicationQuit();
        return record;
    }

private:
    static std::shared_ptr<Team> MakeClub(SaveData inData, const std::string& inID, bool inIsPlayerTeam) {
        auto team = std::make_shared<Team>();
        team->isPlayerTeam = team->isMatchBuffed = inIsPlayerTeam;
        team->data = std::make_shared<SaveData>(std::move(inData));
        team->SetPlayFabID(inID);
        // Needs the club's data, which is why that is set first.
        team->squadManager.GenerateFootballers();
        team->OnStart();
        return team;
    }

    // Must stay above mBots, which is constructed from it: members are initialised in the order of
    // their declaration.
    Rules mRules;
    Bots mBots{mRules};
};

}

void ReportFirstMatches(int inCount, int inSeed) {
    FirstMatches matches;
    std::vector<MatchRecord> records;
    for (int i = 0; i < inCount; i++)
        records.push_back(matches.Record(inSeed + i));
    // Has its full size before the threads start, so each of them writes to elements of its own
    // and no lock is needed.
    std::vector<Story> stories(records.size());
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    // The library may report 0 when it does not know the number of cores; there is one thread even
    // then.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
        threads.emplace_back([&] {
            for (size_t match = next++; match < records.size(); match = next++)
                stories[match] = Tell(records[match]);
        });
    // Destroying a jthread joins it, so all stories are complete before the first one is read.
    threads.clear();
    fmt::print("{:>8}{:>8}{:>8}{:>8}{:>8}{:>12}\n", "rival", "score", "wins", "draws", "losses",
               "star scores");
    for (size_t i = 0; i < stories.size(); i++) {
        const auto& results = stories[i].results;
        auto wins = std::ranges::count_if(results, [](const Goals& goals) { return goals[0] > goals[1]; });
        auto draws = std::ranges::count_if(results, [](const Goals& goals) { return goals[0] == goals[1]; });
        if (!results.empty())
            fmt::print("{:8}{:6}:{}{:8}{:8}{:8}{:12}\n", inSeed + static_cast<int>(i),
                       stories[i].goalsAtStart[0], stories[i].goalsAtStart[1], wins, draws,
                       std::ssize(results) - wins - draws, stories[i].starScores);
    }

    MatchRecord record = matches.Record(FirstMatch::rivalSeed);
    SimulationManager match(record.MakeSaveData());
    // Here the user takes 0.3 minutes, a delay that lies within the range tried above.
    AddAdvice(match, 0.3f);
    PlayUntil(match, endOfMatch);
    // The record was made before there were any orders, so those given to the simulation are
    // copied into it before it is written.
    record.SetOrders(match.GetSaveData().strategyOrderController);
    Goals goals = GetGoals(match, endOfMatch);
    bool isStored = Files::Replace(HighlightFileManager::tutorialMatchFile, record.ToBytes());
    fmt::print("\n{} against rival {}: {}:{}\n", isStored ? "Recorded" : "Could not store the match",
               FirstMatch::rivalSeed, goals[0], goals[1]);
}
