#include "tools/reports/Choices.h"

#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "tools/reports/GeneratedMatch.h"
#include "tools/reports/PlayedMatch.h"

#include <fmt/format.h>
#include <mutex>

namespace {

constexpr int balanced = 2;
constexpr Fix breakTime = 48, theHour = 61.5; // match minutes, with those of the first half's stoppage

struct Choice {
    std::string name;
    int formation = 0;
    int playstyle = 0;
    int mentality = balanced;
    int talk = -1;
};

std::vector<Choice> ListChoices(Databases& inDatabases) {
    std::vector<Choice> choices = {{"as the other club"}};
    for (const Mentality& mentality : inDatabases.mentalitiesDatabase->data)
        if (mentality.ID != balanced) choices.push_back({.name = mentality.name, .mentality = mentality.ID});
    MatchInputs inputs;
    AddTactics(inputs, inDatabases);
    for (const Formation& formation : inputs.formations)
        if (formation.id != 0) choices.push_back({.name = formation.name, .formation = formation.id});
    for (const Playstyle& style : inputs.playstyles)
        if (style.id != 0)
            choices.push_back({.name = fmt::format("style {}", style.id), .playstyle = style.id});
    for (const HalfTimeTacticEntry& talk : inputs.halfTimeTactics)
        choices.push_back({.name = "talk: " + talk.icon, .talk = talk.id});
    return choices;
}

// Everybody is as good as his opposite number, and plays where he likes to.
std::shared_ptr<MatchInputs> MakeMatch(Databases& inDatabases, int inSeed, int inTeam,
                                       const Choice& inChoice) {
    std::shared_ptr<MatchInputs> inputs = GenerateMatch(inDatabases, inSeed, 0);
    for (int team = 0; team < 2; team++) {
        MatchClub& club = inputs->clubs[team];
        const Choice& choice = team == inTeam ? inChoice : Choice();
        club.formationID = choice.formation;
        club.playstyleID = choice.playstyle;
        club.mentalityID = choice.mentality;
        const Formation& formation = inputs->GetFormation(choice.formation);
        for (size_t i = 0; i < club.footballers.size(); i++) {
            club.footballers[i].preferedPosition = {formation.positionData[i % 11].slotPosition};
            club.footballers[i].overall = inputs->clubs[0].footballers[i].overall;
        }
    }
    return inputs;
}

template <class Order> SimulationManager::Orders MakeOrder(int inTeam, int inID, Fix inTime) {
    auto order = std::make_shared<Order>();
    order->teamID = inTeam;
    order->id = inID;
    order->SetTimeStamp(inTime);
    return {order};
}

class Results {
public:
    void Add(int inScored, int inLetIn) {
        std::scoped_lock lock(mMutex);
        mCount++;
        mWins += inScored > inLetIn;
        mLosses += inScored < inLetIn;
        mScored += inScored;
        mLetIn += inLetIn;
    }
    void Print(std::string_view inName) const {
        auto share = [&](int inValue) { return inValue / static_cast<double>(std::max(1, mCount)); };
        fmt::print("{:32}{:9}{:8.1f}%{:8.1f}%{:8.1f}%{:9.2f}{:9.2f}\n", inName, mCount, 100 * share(mWins),
                   100 * share(mCount - mWins - mLosses), 100 * share(mLosses), share(mScored),
                   share(mLetIn));
        std::fflush(stdout);
    }

private:
    std::mutex mMutex;
    int mCount = 0, mWins = 0, mLosses = 0, mScored = 0, mLetIn = 0;
};

int CountGoals(const PlayedMatch& inMatch, int inTeam, Fix inTime) {
    return static_cast<int>(std::ranges::count_if(inMatch.events, [&](const SimulationData& inEvent) {
        return inEvent.matchEvent == MatchEvent::Goal && inEvent.team == inTeam &&
               inEvent.timeStamp <= inTime;
    }));
}

// The same matches, in which a club is a goal ahead or behind at the hour, go on in different ways.
void ReportSecondThoughts(Databases& inDatabases, int inCount, int inSeed) {
    enum { Ahead, Behind };
    std::array<std::map<int, Results>, 2> results;
    for (auto& situation : results)
        for (const Mentality& mentality : inDatabases.mentalitiesDatabase->data)
            situation[mentality.ID];
    ForEachMatch(inCount, [&](size_t match) {
        int seed = inSeed + static_cast<int>(match);
        auto inputs = MakeMatch(inDatabases, seed, 0, {});
        PlayedMatch asBefore = PlayMatch(inputs);
        int lead = CountGoals(asBefore, 0, theHour) - CountGoals(asBefore, 1, theHour);
        if (std::abs(lead) != 1) return;
        for (int team = 0; team < 2; team++)
            for (auto& [mentality, result] : results[(lead > 0) == (team == 0) ? Ahead : Behind]) {
                auto goals =
                    mentality == balanced
                        ? asBefore.goals
                        : PlayMatch(inputs, false, MakeOrder<TacticsChangeOrder>(team, mentality, theHour))
                              .goals;
                result.Add(goals[team], goals[1 - team]);
            }
    });
    for (int situation : {Ahead, Behind})
        for (const auto& [mentality, result] : results[situation])
            result.Print(fmt::format("a goal {} at 60: {}", situation == Ahead ? "ahead" : "behind",
                                     inDatabases.mentalitiesDatabase->GetData(mentality)->name));
}

}

void ReportChoices(int inCount, int inSeed) {
    Databases databases;
    fmt::print("{:32}{:>9}{:>9}{:>9}{:>9}{:>9}{:>9}\n", "", "matches", "wins", "draws", "losses", "scored",
               "let in");
    for (const Choice& choice : ListChoices(databases)) {
        Results results;
        ForEachMatch(inCount, [&](size_t match) {
            int team = static_cast<int>(match % 2);
            auto inputs = MakeMatch(databases, inSeed + static_cast<int>(match), team, choice);
            SimulationManager::Orders orders;
            if (choice.talk >= 0) orders = MakeOrder<HalfTimeTacticOrder>(team, choice.talk, breakTime);
            auto goals = PlayMatch(inputs, false, orders).goals;
            results.Add(goals[team], goals[1 - team]);
        });
        results.Print(choice.name);
    }
    ReportSecondThoughts(databases, inCount, inSeed);
}
