/*
 * Simulates a match to its end and turns it into goals, figures and faults that can be compared
 * between many matches. Injuries, cards and substitutions are ordered in advance from the match's
 * own seed, and mentalities are reset on the way as their time runs out. An Observer is shown each
 * new frame as it is calculated, for figures that the events do not tell; the rest is counted from
 * the events afterwards. A helper at the end spreads such work over all cores.
 */
#include "tools/reports/PlayedMatch.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

#include <atomic>
#include <thread>

namespace {

using enum MatchEvent;

struct EventRow {
    const char* name;
    MatchEventSet events;
    bool isShare = false; // shown as the share of them that succeeded
};
// A shot on target is an event of its own kind, so both kinds are needed to count all shots.
constexpr MatchEventSet shots = {Shot, ShotOnTarget};
constexpr MatchEventSet passes = {Pass, ThroughtPass, LongBall, Cross};
constexpr EventRow eventRows[] = {
    {"goals", Goal},
    {"shots", shots},
    {"shots on target", ShotOnTarget},
    {"saves", GoalKeeperSave},
    {"post or bar", {Woodwork, HitCrossbar}},
    {"passes", passes},
    {"passes that arrive", passes, true},
    {"crosses", Cross},
    {"headers", Header},
    {"dribbles", Dribble},
    {"tackles", Tackle},
    {"tackles won", Tackle, true},
    {"fouls", Foul},
    {"yellow cards", YellowCard},
    {"red cards", RedCard},
    {"offsides", Offside},
    {"penalties", Penalty},
    {"corners", Corner},
    {"throw-ins", ThrowIn},
    {"goal kicks", GoalKick},
    {"injuries", {MinorInjury, MajorInjury}},
};

// Distances on the pitch are in units of its width, so 0.01 is 0.68 metres and 0.03 about 2.
double ToMetres(Fix inPitchWidths) { return inPitchWidths.ToDouble() * 68; }

// Looks at each frame of open play.
class Observer {
public:
    // Expects each frame once and in order, as every call adds a thirtieth of a second. Frames
    // outside open play count towards the total time only, and they set the resting times back to
    // zero, so waiting for a throw-in is not taken for being stuck.
    void See(const HighlightFrameData& inFrame) {
        constexpr double secondsPerFrame = 1.0 / 30;
        mSeconds += secondsPerFrame;
        if (inFrame.playState->playType != LiveMatch) {
            mBallRests = 0;
            mRests = {};
            return;
        }
        mLiveSeconds += secondsPerFrame;

        FixVec2 ball = inFrame.ballController.position;
        // Compares with the place where the current rest began, not with the last frame. A ball
        // that creeps along thus still ends its rest once it is some 2 metres away.
        if (FixVec2::PitchDistance(ball, mBallPlace) > 0.03) {
            mBallPlace = ball;
            mBallRests = 0;
        }
        // Lengthens the current rest and compares it with the longest in one step.
        mLongestBallRest = std::max(mLongestBallRest, mBallRests += secondsPerFrame);

        for (int i = 0; i < 22; i++) {
            const FootballerController& controller = inFrame.footballers[i / 11][i % 11];
            if (controller.playerData.IsOutOfTheMatch()) continue;
            // Goalkeepers are measured by their distance from their own goal line, with the
            // direction of play taken out, and are kept out of the running and resting figures.
            if (controller.IsGoalKeeper()) {
                mKeeperMetres += controller.GetNonInvertedPosition(inFrame).x.ToDouble() * 105;
                continue;
            }
            if (FixVec2::PitchDistance(controller.position, mPlaces[i]) > 0.01) {
                mPlaces[i] = controller.position;
                mRests[i] = 0;
            }
            mLongestRest = std::max(mLongestRest, mRests[i] += secondsPerFrame);
            mRunMetres += ToMetres(FixVec2::PitchDistance(controller.position, mLast[i]));
            mLast[i] = controller.position;
        }
    }

    void AddFigures(std::vector<PlayedMatch::Figure>& outFigures) const {
        // Turns the seconds back into a number of frames. The sum for the goalkeepers covers two
        // men per frame: 180 metres over 30 frames are 3 metres each.
        double frames = mLiveSeconds * 30;
        outFigures.push_back({"open play, % of the time", 100 * mLiveSeconds / mSeconds});
        outFigures.push_back({"goalkeeper off his line, m", mKeeperMetres / frames / 2});
        // The metres are those of all outfield players together, hence the division by 20.
        outFigures.push_back({"running speed, m/s", mRunMetres / mLiveSeconds / 20});
        outFigures.push_back({"longest on the spot, s", mLongestRest});
        outFigures.push_back({"longest the ball is stuck, s", mLongestBallRest});
    }

private:
    double mSeconds = 0, mLiveSeconds = 0, mKeeperMetres = 0, mRunMetres = 0;
    FixVec2 mBallPlace;
    double mBallRests = 0, mLongestBallRest = 0;
    // mPlaces holds where each footballer began his current rest, mLast where he was in the
    // previous frame of open play. The first serves the resting time, the second the distance run.
    std::array<FixVec2, 22> mPlaces, mLast;
    std::array<double, 22> mRests{};
    double mLongestRest = 0;
};

// Three starters go off, each for somebody from the bench who can play in his slot.
void AddSubstitutions(SimulationManager& ioManager, int inTeam, SeededRandom& ioRandom) {
    const MatchInputs& inputs = *ioManager.GetSaveData().inputs;
    const MatchClub& club = inputs.clubs[inTeam];
    const Formation& formation = inputs.GetFormation(club.formationID);
    std::vector<int> changed;
    // Gives 1 to 10. Steps of three then reach three different slots, and never slot 0: a first of
    // 4 leads to the slots 5, 8 and 1.
    int first = 1 + ioRandom.Next(10);
    for (int i = 0; i < 3; i++) {
        const MatchFootballer& leaving = club.GetFootballerInSlot(1 + (first + 3 * i) % 10);
        // Somebody without a slot is on the bench. The list of those already chosen keeps one man
        // from coming on twice.
        auto coming = std::ranges::find_if(club.footballers, [&](const MatchFootballer& inFootballer) {
            return inFootballer.formationPosition < 0 &&
                   std::ranges::find(changed, inFootballer.id) == changed.end() &&
                   inFootballer.CanPlay(formation.positionData[leaving.formationPosition].slotPosition);
        });
        // Without a fitting substitute the starter stays on, and the team makes fewer changes.
        if (coming == club.footballers.end()) continue;
        changed.push_back(coming->id);
        auto order = std::make_shared<SubstitutionOrder>();
        order->teamID = inTeam;
        order->targetDatabaseID = leaving.id;
        order->newDatabaseID = coming->id;
        // A whole minute from 30 to 84.
        order->SetTimeStamp(30 + ioRandom.Next(55));
        ioManager.AddOrder(order, true);
    }
}

// One generator runs through the injuries, cards and substitutions of both teams, so the same seed
// repeats all of them as long as this order is kept.
void AddOrders(SimulationManager& ioManager, int inSeed) {
    SeededRandom random(inSeed);
    for (int team = 0; team < 2; team++) {
        for (const auto& order : ioManager.CalculateMatchInjuries(team, false, random)) {
            // The order takes effect one and a half minutes after the time of the injury itself;
            // cards below are handled in the same way.
            order->SetTimeStamp(Fix::FromFloat(static_cast<AddInjuryOrder&>(*order).injuryTime + 1.5f));
            ioManager.AddOrder(order, true);
        }
        for (const auto& order : ioManager.CalculateMatchCards(team, random)) {
            order->SetTimeStamp(Fix::FromFloat(static_cast<AddCardOrder&>(*order).cardTime + 1.5f));
            ioManager.AddOrder(order, true);
        }
        AddSubstitutions(ioManager, team, random);
    }
}

// Whether a footballer is in two places, or back after he had gone off.
bool HasDouble(const HighlightFrameData& inFrame) {
    // Collects everybody on the pitch first and then those who went off, in one list. A handle
    // that is already in it means that the footballer is on the pitch twice or on both sides.
    std::vector<FootballerHandle> seen;
    auto isDouble = [&](const FootballerController& inController) {
        bool isKnown = std::ranges::find(seen, inController.GetHandle()) != seen.end();
        seen.push_back(inController.GetHandle());
        return isKnown;
    };
    for (const auto& team : inFrame.footballers)
        if (std::ranges::any_of(team, isDouble)) return true;
    return std::ranges::any_of(inFrame.subbedFootballers,
                               [&](const auto& inController) { return isDouble(*inController); });
}

// As in the game, a team that has used up its time for all-out attack or defence is balanced again.
void EndSpentMentalities(SimulationManager& ioManager, const HighlightFrameData& inNewest) {
    constexpr int balanced = 2;
    for (int team = 0; team < 2; team++) {
        int mentality = inNewest.teamData[team]->GetChosenMentality();
        // Only the two extremes, 0 and 4, run out. A team with another mentality, or with time
        // left on its timer, is passed over.
        if ((mentality != 0 && mentality != 4) ||
            inNewest.GetMentalityTimer(mentality, team).timeRemaining > 0)
            continue;
        auto order = std::make_shared<TacticsChangeOrder>();
        order->teamID = team;
        order->id = balanced;
        order->SetTimeStamp(inNewest.timeStamp);
        ioManager.AddOrder(order, true);
    }
}

// Whether the ball was kicked from farther away than a tackle reaches.
bool IsKickedFromAfar(const SimulationData& inEvent) {
    // The ball's position has three dimensions with y as the height, so x and z give its place on
    // the pitch.
    FixVec2 ball = {inEvent.ballPosition.x, inEvent.ballPosition.z};
    return inEvent.matchEvent == BallKick &&
           ToMetres(FixVec2::PitchDistance(ball, inEvent.footballerPosition)) > 3.5;
}

}

PlayedMatch PlayMatch(std::shared_ptr<const MatchInputs> inInputs, bool inKeepFrames,
                      const SimulationManager::Orders& inOrders) {
    // All prepared orders, those passed in last, are added before the first calculation.
    SimulationManager manager(std::make_shared<MatchHighlightSaveData>(inInputs));
    AddOrders(manager, inInputs->randomSeed);
    for (const auto& order : inOrders)
        manager.AddOrder(order, true);
    PlayedMatch result;
    Observer observer;
    const HighlightFrameData* newest = nullptr;
    bool isStuck = false, hasDouble = false;
    // The first round runs without a newest frame. From then on the match continues until the
    // second half has an end or the time passes minute 130. The index is kept between rounds, so
    // no frame is observed twice.
    for (int seen = 0; !isStuck && (!newest || newest->halfTimeStamps.secondHalfEnd == Fix::MaxValue);) {
        manager.Calculate();
        const auto& frames = manager.GetMatch().frames;
        for (; seen < frames.Size(); seen++) {
            observer.See(*frames[seen].data);
            hasDouble |= HasDouble(*frames[seen].data);
            if (inKeepFrames) result.frames.push_back(frames[seen].data);
        }
        newest = &*frames.Last().data;
        // Moves the clock to the end of what has been calculated, so that the next round carries
        // on from there.
        manager.SetCurrentTime(newest->timeStamp.ToFloat());
        EndSpentMentalities(manager, *newest);
        isStuck = newest->timeStamp > 130;
    }

    const auto& events = manager.GetMatch().events;
    for (int i = 0; i < events.Size(); i++)
        result.events.push_back(events[i]);
    // The first two are 1 or 0 for a match, so adding them up over many matches gives the number
    // of matches concerned.
    result.faults = {
        {"matches that never end", isStuck ? 1.0 : 0},
        {"matches with a footballer twice", hasDouble ? 1.0 : 0},
        {"kicks from farther than a step",
         static_cast<double>(std::ranges::count_if(result.events, IsKickedFromAfar))},
    };
    for (const EventRow& row : eventRows) {
        int count = 0, successes = 0;
        for (const SimulationData& event : result.events) {
            count += row.events.Contains(event.matchEvent);
            successes += row.events.Contains(event.matchEvent) && event.intentSuccess;
        }
        // Either the plain count or the percentage that succeeded: 30 of 40 passes give 75.
        // Without such an event the divisor is 1 and the share 0.
        result.figures.push_back({row.name, row.isShare ? 100.0 * successes / std::max(1, count) : count});
    }
    for (int team = 0; team < 2; team++)
        result.goals[team] = manager.GetMatch().GetMatchEventCount(team, Fix::MaxValue, Goal);
    result.figures.push_back({"possession of the home side", 100 * newest->GetPossession01ForTeam(0)});
    result.figures.push_back(
        {"stoppage time, min", (newest->GetExtraTime(0) + newest->GetExtraTime(1)).ToDouble()});
    observer.AddFigures(result.figures);
    return result;
}

// Each thread takes the next free index until none is left, so a long match does not hold up the
// others. The work is called from several threads at once and in no fixed order, and should write
// only to what belongs to its index.
void ForEachMatch(size_t inCount, const std::function<void(size_t)>& inWork) {
    std::atomic<size_t> next = 0;
    // Declared after the counter and therefore destroyed before it. Destruction joins the threads,
    // so the function returns only when all the work is done.
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
        threads.emplace_back([&] {
            for (size_t match = next++; match < inCount; match = next++)
                inWork(match);
        });
}
