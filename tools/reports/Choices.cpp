/*
 * Plays many generated matches in which both clubs choose at random, and prints for each option
 * how often the clubs that had it won and lost. Lots lists the options and draws a Plan for each
 * club. Trial turns two plans into the inputs and orders of a match, plays it, and files the final
 * score under the options that were in force, separately for each situation. Only the filing is
 * done under a lock, so matches can be played side by side. Print reads without the lock and must
 * wait until all of them are over.
 */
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

#include <cmath>
#include <fmt/format.h>
#include <mutex>

namespace {

constexpr int balanced = 2;
constexpr Fix kickOff = 1.5, breakTime = 48, theHour = 61.5; // match minutes, with the first half's stoppage
constexpr float edge = 10; // by which the stronger club is better, in points

// The choices of a manager that are compared, one by one. The details of the playing style follow.
enum Subject { Mentalities, Formations, PlayingStyles, TalksBefore, TalksAtBreak, Injured, FirstDetail };
// The details take one index each after the six named subjects: the strategy with number n is
// subject 6 + n. Plans, options and results all share this index.
constexpr int subjectCount = FirstDetail + Number(TeamStrategy::Count);

// One option of each subject.
using Plan = std::array<int, subjectCount>;

// Details that go far in one direction, or were the best once: none of these should beat all others, or be
// beaten by all.
struct DetailSet {
    const char* name;
    // Strategies that aren't named here keep the option of the generated match's first club.
    std::map<TeamStrategy, int> details;
};
const DetailSet detailSets[] = {
    {"high press and line, narrow, expressive, man to man",
     {{TeamStrategy::Pressing, 2},
      {TeamStrategy::DefensiveLine, 2},
      {TeamStrategy::TeamWidth, 0},
      {TeamStrategy::TeamStructure, 2},
      {TeamStrategy::Marking, 2}}},
    {"deep, compact, stand off",
     {{TeamStrategy::Pressing, 0}, {TeamStrategy::DefensiveLine, 0}, {TeamStrategy::TeamStructure, 0}}},
    {"high but compact, narrow, direct, patient, wings",
     {{TeamStrategy::Pressing, 0},
      {TeamStrategy::PassingStyle, 2},
      {TeamStrategy::DefensiveLine, 2},
      {TeamStrategy::Tempo, 0},
      {TeamStrategy::Shooting, 2},
      {TeamStrategy::TeamStructure, 0},
      {TeamStrategy::TeamWidth, 0},
      {TeamStrategy::PassingFocus, 2}}},
    {"high press, deep line, hard, narrow, wings",
     {{TeamStrategy::Pressing, 2},
      {TeamStrategy::Tackling, 2},
      {TeamStrategy::DefensiveLine, 0},
      {TeamStrategy::TeamWidth, 0},
      {TeamStrategy::PassingFocus, 2}}},
};
// Detail set i has the id 1000 + i. A club's own style is 2000 in a plan, and becomes 2000 or 2001
// in the match, as the two clubs differ in their details.
constexpr int firstSet = 1000, ownStyle = 2000; // ids of playing styles that the game doesn't have

// The overalls of a club of the game: the eleven by their slots, then the bench.
using Overalls = std::vector<float>;

std::vector<Overalls> ReadClubs(const Rules& inRules) {
    constexpr size_t most = 300;
    Bots bots(inRules);
    auto scale = static_cast<float>(inRules.Get<PlayFabInterfaces::FootballersDesignData>().statUIScale);
    const auto& ids = bots.GetAllIDs();
    std::vector<Overalls> clubs;
    // Takes clubs at even distances over the whole list. 1000 ids give a step of 3 and thus 334
    // clubs, so the limit is approximate; below 600 the step is 1 and all are read.
    for (size_t i = 0; i < ids.size(); i += std::max<size_t>(1, ids.size() / most)) {
        SaveData data = bots.GetSaveData(ids[i]);
        // Sized for the eleven first, because these are written by slot and not in the order of
        // the list. The bench is appended after them.
        Overalls& overalls = clubs.emplace_back(data.squadUserData->startingEleven.size());
        for (const auto& footballer : data.squadUserData->startingEleven)
            overalls.at(static_cast<size_t>(footballer->fPosID)) =
                ClubRecords::GetOverall(*footballer, inRules) / scale;
        for (const auto& footballer : data.squadUserData->subFootballers)
            overalls.push_back(ClubRecords::GetOverall(*footballer, inRules) / scale);
    }
    return clubs;
}

class Lots {
public:
    struct Option {
        std::string name;
        int id;
    };

    explicit Lots(Databases& inDatabases) {
        // Used only to collect the tactics; no match is played with it.
        MatchInputs tactics;
        AddTactics(tactics, inDatabases);
        for (const Mentality& mentality : inDatabases.mentalitiesDatabase->data)
            options[Mentalities].push_back({mentality.name, mentality.ID});
        for (const Formation& formation : tactics.formations)
            options[Formations].push_back({formation.name, formation.id});
        for (const Playstyle& style : tactics.playstyles)
            options[PlayingStyles].push_back({Localisation::Localise(style.nameID), style.id});
        for (int i = 0; i < std::ssize(detailSets); i++)
            options[PlayingStyles].push_back({detailSets[i].name, firstSet + i});
        // A talk keeps its id under both subjects, which are counted apart.
        for (const HalfTimeTacticEntry& talk : tactics.halfTimeTactics) {
            std::string name = Localisation::Localise(talk.nameID);
            options[TalksBefore].push_back({"before: " + name, talk.id});
            options[TalksAtBreak].push_back({"at half time: " + name, talk.id});
        }
        for (int count : {0, 1, 3})
            options[Injured].push_back({fmt::format("injured in the eleven: {}", count), count});
        for (const Strategy& strategy : tactics.strategies) {
            // An answer's id is its place among those that have a text: with three texts the ids
            // are 0, 1 and 2.
            auto& answers = options[FirstDetail + Number(strategy.strategyType)];
            for (const std::string* option :
                 {&strategy.option1, &strategy.option2, &strategy.option3, &strategy.option4})
                if (!option->empty())
                    answers.push_back({fmt::format("{}: {}", NameOf(strategy.strategyType),
                                                   Localisation::Localise(*option)),
                                       static_cast<int>(answers.size())});
        }
    }

    // Half of the clubs choose each detail separately. Most are balanced, and few have injured footballers,
    // as in the game: what a choice is worth depends on what the others do.
    Plan Draw(SeededRandom& ioRandom) const {
        Plan plan{};
        // Draws for every subject first, and overrides some of them afterwards. Details are
        // therefore drawn even if the club ends up with a ready-made style, and Play has to leave
        // them out.
        for (int i = 0; i < subjectCount; i++)
            plan[i] = options[i][ioRandom.Next(static_cast<int>(options[i].size()))].id;
        if (ioRandom.Next(2) == 0) plan[Mentalities] = balanced;
        if (ioRandom.Next(2) == 0) plan[PlayingStyles] = ownStyle;
        // One club in eight keeps its draw, and two of the three counts aren't zero, so about one
        // club in twelve has injured footballers.
        if (ioRandom.Next(8) != 0) plan[Injured] = 0;
        return plan;
    }

    std::array<std::vector<Option>, subjectCount> options;
};

// What both clubs begin with in a late match: formation 0, playing style 0, a balanced mentality
// and nobody injured.
constexpr Plan MakeUsualPlan() {
    Plan plan{};
    plan[Mentalities] = balanced;
    return plan;
}

class Results {
public:
    // A draw raises only the count, so wins and losses needn't add up to a hundred per cent.
    void Add(int inScored, int inLetIn) {
        mCount++;
        mWins += inScored > inLetIn;
        mLosses += inScored < inLetIn;
    }
    // Wins and losses in per cent, and the standard error of their difference.
    std::string ToText() const {
        if (mCount == 0) return "";
        double wins = 1.0 * mWins / mCount, losses = 1.0 * mLosses / mCount, lead = wins - losses;
        // A match counts as 1, -1 or 0, so its variance is wins + losses - lead². With 40 wins and
        // 30 losses in 100 matches that is 0.7 - 0.01 = 0.69, and the root of 0.69 / 100 gives
        // "40.0:30.0 ±8.3".
        return fmt::format("{:.1f}:{:.1f} ±{:.1f}", 100 * wins, 100 * losses,
                           100 * std::sqrt((wins + losses - lead * lead) / mCount));
    }

private:
    int mCount = 0, mWins = 0, mLosses = 0;
};

enum Situation { Equal, Weaker, Stronger, Level, Ahead, Behind, SituationCount };
// In the order of the enum, as Print sets these above the columns by position. Early matches fill
// the first three and late ones the others.
constexpr const char* situationNames[] = {"equal clubs", "weaker club", "stronger club",
                                          "level at 60", "ahead at 60", "behind at 60"};

// Positive if the team leads, negative if it is behind. A goal at exactly the given time counts.
int GetLead(const PlayedMatch& inMatch, int inTeam, Fix inTime) {
    int lead = 0;
    for (const SimulationData& event : inMatch.events)
        if (event.matchEvent == MatchEvent::Goal && event.timeStamp <= inTime)
            lead += event.team == inTeam ? 1 : -1;
    return lead;
}

class Trial {
public:
    explicit Trial(int inSeed) : mSeed(inSeed) {}

    // Each club makes all choices at random, so that one match tells something about all of them. They apply
    // from the kick-off. If late, the talk comes in the break and the rest after an hour, at any score.
    void Play(int inMatch, bool inIsLate);
    void Print() const;

private:
    std::shared_ptr<MatchInputs> MakeMatch(int inSeed, const std::array<Plan, 2>& inPlans, bool inIsLate,
                                           float inEdge);
    static SimulationManager::Orders MakeOrders(const std::array<Plan, 2>& inPlans, bool inIsLate);
    // Callers must hold mMutex, since the map may grow here.
    void Add(Situation inSituation, const Plan& inPlan, int inSubject, int inScored, int inLetIn) {
        mResults[inSituation][inSubject][inPlan[inSubject]].Add(inScored, inLetIn);
    }

    int mSeed;
    // Must stay above mLots and mClubs: members are initialised in this order, and both read the
    // rules.
    Rules mRules;
    Lots mLots{mRules.databases};
    std::vector<Overalls> mClubs = ReadClubs(mRules);
    std::mutex mMutex;
    // By situation, subject and option id. An id that never came up has no entry.
    std::array<std::array<std::map<int, Results>, subjectCount>, SituationCount> mResults;
};

// Each footballer is as good as his opposite number, but for the home side's edge, in a position he prefers.
std::shared_ptr<MatchInputs> Trial::MakeMatch(int inSeed, const std::array<Plan, 2>& inPlans, bool inIsLate,
                                              float inEdge) {
    std::shared_ptr<MatchInputs> inputs = GenerateMatch(mRules.databases, inSeed, 0);
    // A copy and not a reference, because adding styles to the list can move its elements.
    const Playstyle usual = inputs->GetPlaystyle(0);
    auto addStyle = [&](int inID, const std::map<TeamStrategy, int>& inDetails) {
        Playstyle& style = inputs->playstyles.emplace_back(usual);
        style.id = inID;
        for (auto [strategy, option] : inDetails)
            style.strategies.at(Number(strategy)) = option;
    };
    for (int i = 0; i < std::ssize(detailSets); i++)
        addStyle(firstSet + i, detailSets[i].details);

    // Both clubs get the overalls of the same club, so apart from the edge neither is better.
    const Overalls& overalls = mClubs[static_cast<size_t>(inSeed) % mClubs.size()];
    for (int team = 0; team < 2; team++) {
        std::map<TeamStrategy, int> details;
        for (int i = 0; i < Number(TeamStrategy::Count); i++)
            details[static_cast<TeamStrategy>(i)] = inPlans[team][FirstDetail + i];
        // Added in late matches too, where the order that comes after an hour refers to it.
        addStyle(ownStyle + team, details);

        MatchClub& club = inputs->clubs[team];
        // In a late match the drawn choices stay out of the inputs, and come through MakeOrders.
        const Plan& plan = inIsLate ? MakeUsualPlan() : inPlans[team];
        club.formationID = plan[Formations];
        club.playstyleID = plan[PlayingStyles] == ownStyle ? ownStyle + team : plan[PlayingStyles];
        club.mentalityID = plan[Mentalities];
        // Cut to the shorter of the two lists, so that each footballer left has an overall.
        club.footballers.resize(std::min(club.footballers.size(), overalls.size()));
        // Prefers his slot's position in every formation, so that a change of formation puts
        // nobody out of place. Substitutes follow the slots again from the start: number 14 is
        // treated like slot 3. One injured footballer means slot 3, and three mean slots 3, 6 and
        // 9.
        for (size_t i = 0; i < club.footballers.size(); i++) {
            MatchFootballer& footballer = club.footballers[i];
            footballer.preferedPosition.clear();
            for (const Formation& formation : inputs->formations)
                footballer.preferedPosition.push_back(formation.positionData[i % 11].slotPosition);
            footballer.overall = footballer.designOverall = overalls[i] + (team == 0 ? inEdge : 0);
            // One of each line
            if (i < 11 && i % 3 == 0 && static_cast<int>(i) / 3 - 1 < plan[Injured] && i > 0)
                footballer.fitness = MatchFootballer::Fitness::Injured;
        }
    }
    return inputs;
}

SimulationManager::Orders Trial::MakeOrders(const std::array<Plan, 2>& inPlans, bool inIsLate) {
    SimulationManager::Orders orders;
    // A template, so that the shared copy keeps the order's own type. The order comes by value,
    // and the caller's stays as it was.
    auto add = [&]<class Order>(Order inOrder, int inTeam, int inID, Fix inTime) {
        inOrder.teamID = inTeam;
        inOrder.id = inID;
        inOrder.SetTimeStamp(inTime);
        orders.push_back(std::make_shared<Order>(inOrder));
    };
    for (int team : {0, 1}) {
        const Plan& plan = inPlans[team];
        // Only an early match has a talk before it; the talk at the break is given in both kinds.
        if (!inIsLate) add(HalfTimeTacticOrder(), team, plan[TalksBefore], kickOff);
        add(HalfTimeTacticOrder(), team, plan[TalksAtBreak], breakTime);
        // After the talk the second half begins balanced.
        add(TacticsChangeOrder(), team, plan[Mentalities], inIsLate ? theHour : breakTime);
        if (!inIsLate) continue;
        // With neither flag set, as above, the id is that of a mentality.
        TacticsChangeOrder formation, style;
        formation.isFormation = style.isPlayStyle = true;
        add(formation, team, plan[Formations], theHour);
        add(style, team, plan[PlayingStyles] == ownStyle ? ownStyle + team : plan[PlayingStyles], theHour);
    }
    return orders;
}

void Trial::Play(int inMatch, bool inIsLate) {
    // Plans and match follow from this number alone, so the results don't depend on which match is
    // played first.
    int seed = mSeed + inMatch;
    SeededRandom random(seed);
    std::array<Plan, 2> plans = {mLots.Draw(random), mLots.Draw(random)};
    // The home side gets its edge only in early matches with an odd number. Of four matches in a
    // row, the first is equal, the second has the edge, and the last two are late and equal.
    bool isEqual = inIsLate || inMatch % 2 == 0;
    float scale = mRules.Get<PlayFabInterfaces::FootballersDesignData>().statUIScale;
    // The edge is given in displayed points, while overalls are kept divided by the scale, as in
    // ReadClubs.
    auto inputs = MakeMatch(seed, plans, inIsLate, isEqual ? 0 : edge / scale);
    PlayedMatch match = PlayMatch(inputs, false, MakeOrders(plans, inIsLate));

    // Taken only after the match has been played, which would otherwise let just one run at a
    // time.
    std::scoped_lock lock(mMutex);
    for (int team = 0; team < 2; team++)
        for (int subject = 0; subject < subjectCount; subject++) {
            // The drawn details had no effect on a club with another style, and would only blur
            // the figures.
            if (subject >= FirstDetail && plans[team][PlayingStyles] != ownStyle) continue;
            Situation situation = isEqual ? Equal : team == 0 ? Stronger : Weaker;
            if (inIsLate) {
                // Neither is applied in a late match.
                if (subject == TalksBefore || subject == Injured) continue;
                // The lead is taken at the moment the choice comes into force, so that the choice
                // can't have caused it.
                int lead = GetLead(match, team, subject == TalksAtBreak ? breakTime : theHour);
                // Leads of two goals or more are left out.
                if (std::abs(lead) > 1) continue;
                situation = lead == 0 ? Level : lead > 0 ? Ahead : Behind;
            }
            // The final score counts, with the goals from before the choice.
            Add(situation, plans[team], subject, match.goals[team], match.goals[1 - team]);
        }
}

void Trial::Print() const {
    fmt::print("{:52}", "won : lost in a hundred");
    for (const char* name : situationNames)
        fmt::print("{:>17}", name);
    fmt::print("\n");
    for (int subject = 0; subject < subjectCount; subject++) {
        for (const auto& [name, id] : mLots.options[subject]) {
            fmt::print("{:52}", name);
            for (const auto& results : mResults) {
                auto found = results[subject].find(id);
                // A cell without results stays empty, as for the injured in the three late
                // columns.
                fmt::print("{:>17}", found == results[subject].end() ? "" : found->second.ToText());
            }
            fmt::print("\n");
        }
        fmt::print("\n");
    }
}

}

void ReportChoices(int inCount, int inSeed) {
    // Has to come before the trial, whose options are given their localised names as it is made.
    Localisation::LoadData();
    Trial trial(inSeed);
    ForEachMatch(static_cast<size_t>(inCount), [&](size_t match) {
        // Half of the matches are for late choices: these are counted by who leads, and leads are rare.
        trial.Play(static_cast<int>(match), match % 4 >= 2);
    });
    trial.Print();
}
