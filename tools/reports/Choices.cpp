#include "tools/reports/Choices.h"

#include "backend/SaveData.h"
#include "club/SquadUserData.h"
#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "match/session/TacticsDatabases.h"
#include "server/Bots.h"
#include "server/ClubRecords.h"
#include "tools/reports/GeneratedMatch.h"
#include "tools/reports/PlayedMatch.h"

#include <fmt/format.h>
#include <mutex>

namespace {

constexpr int balanced = 2;
constexpr Fix kickOff = 1.5, breakTime = 48, theHour = 61.5; // match minutes, with the first half's stoppage

struct Choice {
    std::string name;
    int formation = 0;
    int playstyle = 0;
    int mentality = balanced;
    int talk = 0;
    int talkBefore = -1; // none: so it is in a career's matches
    std::map<TeamStrategy, int> details;
    int injured = 0; // so many of the eleven
};

std::vector<std::pair<std::string, int>> ListOptions(const Strategy& inStrategy) {
    std::vector<std::pair<std::string, int>> options;
    for (const std::string* option :
         {&inStrategy.option1, &inStrategy.option2, &inStrategy.option3, &inStrategy.option4})
        if (!option->empty())
            options.emplace_back(
                fmt::format("{}: {}", NameOf(inStrategy.strategyType), Localisation::Localise(*option)),
                static_cast<int>(options.size()));
    return options;
}

std::shared_ptr<MatchInputs> ReadTactics(Databases& inDatabases) {
    auto inputs = std::make_shared<MatchInputs>();
    AddTactics(*inputs, inDatabases);
    return inputs;
}

std::vector<Choice> ListChoices(Databases& inDatabases) {
    std::vector<Choice> choices = {{"as the other club"}};
    for (const Mentality& mentality : inDatabases.mentalitiesDatabase->data)
        if (mentality.ID != balanced) choices.push_back({.name = mentality.name, .mentality = mentality.ID});
    auto tactics = ReadTactics(inDatabases);
    for (const Formation& formation : tactics->formations)
        if (formation.id != 0) choices.push_back({.name = formation.name, .formation = formation.id});
    for (const Playstyle& style : tactics->playstyles)
        if (style.id != 0)
            choices.push_back({.name = Localisation::Localise(style.nameID), .playstyle = style.id});
    for (const HalfTimeTacticEntry& talk : tactics->halfTimeTactics) {
        std::string name = Localisation::Localise(talk.nameID);
        if (talk.id != 0) choices.push_back({.name = "at half time: " + name, .talk = talk.id});
        if (talk.id != 0) choices.push_back({.name = "before: " + name, .talkBefore = talk.id});
    }
    for (int count : {1, 3})
        choices.push_back({.name = fmt::format("injured in the eleven: {}", count), .injured = count});
    return choices;
}

// The overalls of a club of the game: the eleven by their slots, then the bench.
using Overalls = std::vector<float>;

std::vector<Overalls> ReadClubs(const Rules& inRules) {
    constexpr size_t most = 300;
    Bots bots(inRules);
    auto scale = static_cast<float>(inRules.Get<PlayFabInterfaces::FootballersDesignData>().statUIScale);
    const auto& ids = bots.GetAllIDs();
    std::vector<Overalls> clubs;
    for (size_t i = 0; i < ids.size(); i += std::max<size_t>(1, ids.size() / most)) {
        SaveData data = bots.GetSaveData(ids[i]);
        Overalls& overalls = clubs.emplace_back(data.squadUserData->startingEleven.size());
        for (const auto& footballer : data.squadUserData->startingEleven)
            overalls.at(static_cast<size_t>(footballer->fPosID)) =
                ClubRecords::GetOverall(*footballer, inRules) / scale;
        for (const auto& footballer : data.squadUserData->subFootballers)
            overalls.push_back(ClubRecords::GetOverall(*footballer, inRules) / scale);
    }
    return clubs;
}

class Trial {
public:
    Trial(int inCount, int inSeed) : mCount(inCount), mSeed(inSeed) {}

    // Everybody is as good as his opposite number, and plays where he likes to.
    std::shared_ptr<MatchInputs> MakeMatch(int inSeed, int inTeam, const Choice& inChoice) {
        std::shared_ptr<MatchInputs> inputs = GenerateMatch(rules.databases, inSeed, 0);
        const Overalls& overalls = mClubs[static_cast<size_t>(inSeed) % mClubs.size()];
        for (int team = 0; team < 2; team++) {
            MatchClub& club = inputs->clubs[team];
            const Choice& choice = team == inTeam ? inChoice : Choice();
            club.formationID = choice.formation;
            club.playstyleID = choice.playstyle;
            club.mentalityID = choice.mentality;
            if (!choice.details.empty()) {
                Playstyle style = inputs->GetPlaystyle(0);
                club.playstyleID = style.id = 1000;
                for (auto [strategy, option] : choice.details)
                    style.strategies.at(Number(strategy)) = option;
                inputs->playstyles.push_back(std::move(style));
            }
            const Formation& formation = inputs->GetFormation(choice.formation);
            club.footballers.resize(std::min(club.footballers.size(), overalls.size()));
            for (size_t i = 0; i < club.footballers.size(); i++) {
                MatchFootballer& footballer = club.footballers[i];
                footballer.preferedPosition = {formation.positionData[i % 11].slotPosition};
                footballer.overall = footballer.designOverall = overalls[i];
                // One of each line
                if (i < 11 && i % 3 == 0 && static_cast<int>(i) / 3 - 1 < choice.injured && i > 0)
                    footballer.fitness = MatchFootballer::Fitness::Injured;
            }
        }
        return inputs;
    }

    // The second half begins balanced, after each club's talk.
    static SimulationManager::Orders MakeOrders(int inTeam, const Choice& inChoice) {
        SimulationManager::Orders orders;
        for (int team : {0, 1}) {
            const Choice& choice = team == inTeam ? inChoice : Choice();
            if (inChoice.talkBefore >= 0)
                orders.push_back(
                    MakeOrder<HalfTimeTacticOrder>(team, std::max(0, choice.talkBefore), kickOff));
            orders.push_back(MakeOrder<HalfTimeTacticOrder>(team, choice.talk, breakTime));
            if (choice.mentality != balanced)
                orders.push_back(MakeOrder<TacticsChangeOrder>(team, choice.mentality, breakTime));
        }
        return orders;
    }

    template <class Order>
    static std::shared_ptr<BaseStrategyOrder> MakeOrder(int inTeam, int inID, Fix inTime) {
        auto order = std::make_shared<Order>();
        order->teamID = inTeam;
        order->id = inID;
        order->SetTimeStamp(inTime);
        return order;
    }

    // Wins less losses, in percent.
    double Report(const Choice& inChoice);
    void ReportSecondThoughts();

    Rules rules;

private:
    int mCount, mSeed;
    std::vector<Overalls> mClubs = ReadClubs(rules);
};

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
    double GetLead() const { return 100.0 * (mWins - mLosses) / std::max(1, mCount); }
    void Print(std::string_view inName) const {
        auto share = [&](int inValue) { return inValue / static_cast<double>(std::max(1, mCount)); };
        fmt::print("{:40}{:9}{:8.1f}%{:8.1f}%{:8.1f}%{:9.2f}{:9.2f}\n", inName, mCount, 100 * share(mWins),
                   100 * share(mCount - mWins - mLosses), 100 * share(mLosses), share(mScored),
                   share(mLetIn));
        std::fflush(stdout);
    }

private:
    std::mutex mMutex;
    int mCount = 0, mWins = 0, mLosses = 0, mScored = 0, mLetIn = 0;
};

double Trial::Report(const Choice& inChoice) {
    Results results;
    ForEachMatch(static_cast<size_t>(mCount), [&](size_t match) {
        int team = static_cast<int>(match % 2);
        auto inputs = MakeMatch(mSeed + static_cast<int>(match), team, inChoice);
        auto goals = PlayMatch(inputs, false, MakeOrders(team, inChoice)).goals;
        results.Add(goals[team], goals[1 - team]);
    });
    results.Print(inChoice.name);
    return results.GetLead();
}

int CountGoals(const PlayedMatch& inMatch, int inTeam, Fix inTime) {
    return static_cast<int>(std::ranges::count_if(inMatch.events, [&](const SimulationData& inEvent) {
        return inEvent.matchEvent == MatchEvent::Goal && inEvent.team == inTeam &&
               inEvent.timeStamp <= inTime;
    }));
}

// The same matches, in which a club is a goal ahead or behind at the hour, go on in different ways.
void Trial::ReportSecondThoughts() {
    struct Change {
        std::string name;
        bool isPlayStyle;
        int id;
    };
    std::vector<Change> changes;
    for (const Mentality& mentality : rules.databases.mentalitiesDatabase->data)
        changes.push_back({mentality.name, false, mentality.ID});
    for (const Playstyle& style : ReadTactics(rules.databases)->playstyles)
        if (style.id != 0) changes.push_back({Localisation::Localise(style.nameID), true, style.id});

    enum { Ahead, Behind };
    std::array<std::vector<Results>, 2> results = {std::vector<Results>(changes.size()),
                                                   std::vector<Results>(changes.size())};
    ForEachMatch(static_cast<size_t>(mCount), [&](size_t match) {
        auto inputs = MakeMatch(mSeed + static_cast<int>(match), 0, {});
        PlayedMatch asBefore = PlayMatch(inputs, false, MakeOrders(0, {}));
        int lead = CountGoals(asBefore, 0, theHour) - CountGoals(asBefore, 1, theHour);
        if (std::abs(lead) != 1) return;
        for (int team = 0; team < 2; team++)
            for (size_t i = 0; i < changes.size(); i++) {
                auto orders = MakeOrders(0, {});
                orders.push_back(MakeOrder<TacticsChangeOrder>(team, changes[i].id, theHour));
                static_cast<TacticsChangeOrder&>(*orders.back()).isPlayStyle = changes[i].isPlayStyle;
                auto goals = changes[i].id == balanced && !changes[i].isPlayStyle
                                 ? asBefore.goals
                                 : PlayMatch(inputs, false, orders).goals;
                results[(lead > 0) == (team == 0) ? Ahead : Behind][i].Add(goals[team], goals[1 - team]);
            }
    });
    for (int situation : {Ahead, Behind})
        for (size_t i = 0; i < changes.size(); i++)
            results[situation][i].Print(
                fmt::format("a goal {} at 60: {}", situation == Ahead ? "ahead" : "behind", changes[i].name));
}

}

void ReportChoices(int inCount, int inSeed) {
    Localisation::LoadData();
    Trial trial(inCount, inSeed);
    fmt::print("{:40}{:>9}{:>9}{:>9}{:>9}{:>9}{:>9}\n", "", "matches", "wins", "draws", "losses", "scored",
               "let in");
    for (const Choice& choice : ListChoices(trial.rules.databases))
        trial.Report(choice);

    // The details one by one, then the best answer to each of them at once, in matches that didn't choose it.
    auto tactics = ReadTactics(trial.rules.databases);
    const std::vector<int32_t>& usual = tactics->GetPlaystyle(0).strategies;
    Choice best = {.name = "the best of each detail"};
    for (const Strategy& strategy : tactics->strategies) {
        double most = 0;
        for (const auto& [name, option] : ListOptions(strategy)) {
            if (option == usual.at(Number(strategy.strategyType))) continue;
            double lead = trial.Report({.name = name, .details = {{strategy.strategyType, option}}});
            if (lead <= most) continue;
            most = lead;
            best.details[strategy.strategyType] = option;
        }
    }
    Trial(inCount, inSeed + inCount).Report(best);
    trial.ReportSecondThoughts();
}
