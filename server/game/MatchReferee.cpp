/*
 * Finds out how a match ends by simulating all of it again from the clubs, the seed, the rules and
 * the orders. PlayAgain builds the teams and from them the inputs, queues the orders and only then
 * lets the simulation run, since the score is read from the finished match. A lock covers the
 * whole of it.
 */
#include "server/game/MatchReferee.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchRules.h"
#include "match/session/MatchSurroundings.h"
#include "match/simulation/SimulationManager.h"
#include "net/messages/OrderPayloads.h"
#include "platform/base/Log.h"

#include <mutex>

namespace {

MatchRules::Teams MakeTeams(const RefereedMatch& inMatch) {
    MatchRules::Teams teams;
    for (size_t i = 0; i < teams.size(); i++) {
        teams[i] = std::make_shared<Team>();
        // Both clubs must be non-null here.
        teams[i]->data = NetworkDataUtilities::ToPlayfabData(*inMatch.clubs[i]);
        teams[i]->data->Validate();
        teams[i]->squadManager.GenerateFootballers();
    }
    return teams;
}

// Orders that both games drop are dropped here too.
void AddOrder(const OrderPayload& inPayload, const MatchInputs& inInputs, SimulationManager& ioMatch) {
    // An exception costs only the order that it comes from; the match still takes the others.
    try {
        auto order = OrderPayloads::Read(inPayload);
        if ((order->teamID == 0 || order->teamID == 1) && order->IsValid(inInputs))
            ioMatch.AddOrder(std::move(order), false);
    } catch (const std::exception& failure) {
        Log::Warning(std::string("No order: ") + failure.what());
    }
}

// A minute further than the final whistle, as the games do.
void PlayToTheEnd(SimulationManager& ioMatch) {
    auto isOver = [&](const SimulatedMatch& match) {
        if (match.frames.IsEmpty()) return false;
        const HighlightFrameData& last = *match.frames.Last().data;
        Fix end = last.halfTimeStamps.secondHalfEnd;
        // While the end is still Fix::MaxValue, the first test fails and nothing is added to it.
        // With an end at 93, play goes on until the last frame is later than 94.
        return end != Fix::MaxValue && last.timeStamp > end + 1;
    };
    for (ioMatch.Calculate(); !isOver(ioMatch.GetMatch()); ioMatch.Calculate())
        ioMatch.SetCurrentTime(SimulatedMatch::GetTimeStamp(ioMatch.GetMatch().frames.Size()).ToFloat());
}

}

TrimmedMatchHistory MatchReferee::PlayAgain(const RefereedMatch& inMatch) {
    static std::mutex one; // the databases are read when they are first needed
    std::lock_guard lock(one);
    MatchRules::Teams teams = MakeTeams(inMatch);
    auto inputs = MatchRules::MakeInputs(teams, inMatch.seed, {.matchType = MatchType::FriendlyMatch});
    inputs->rules = inMatch.rules;
    SimulationManager match(std::make_shared<MatchHighlightSaveData>(inputs));
    for (const OrderPayload& order : inMatch.orders)
        AddOrder(order, *inputs, match);
    PlayToTheEnd(match);

    TrimmedMatchHistory result;
    result.homePlayfabID = inMatch.playfabIDs[0];
    result.awayPlayfabID = inMatch.playfabIDs[1];
    auto getGoals = [&](int side) {
        return match.GetMatch().GetMatchEventCount(side, Fix::MaxValue, MatchEvent::Goal);
    };
    result.homeScore = getGoals(0);
    result.awayScore = getGoals(1);
    // Without a draw, penaltiesResult stays null: 2:1 has none even if the match requires a
    // winner.
    if (inMatch.requiresPenalties && result.homeScore == result.awayScore)
        result.penaltiesResult =
            std::make_shared<PenaltiesData>(MatchRules::CalculatePenalties(teams, inMatch.seed, match));
    return result;
}
