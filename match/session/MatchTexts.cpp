/*
 * Turns what happens in a match into sentences for the user. An event is looked up in a fixed
 * table that gives its commentary source, the static fields of StringVariableParser are filled
 * with the people and the order it concerns, and then one line is drawn at random from the
 * database. The context has to be set before the draw, because neither the criteria nor the
 * localisation gets the event as an argument. The half-time remarks take a path of their own and
 * depend only on the counts of one footballer.
 */
#include "match/session/MatchTexts.h"

#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/StringVariableParser.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "match/engine/PlayerData.h"
#include "match/engine/SimulationData.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchCommentaryDatabase.h"
#include "match/session/OrderTexts.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"

namespace MatchTexts {

namespace {

using SourceEnum::Source;

struct Row {
    MatchEvent event;
    Source source;
};
// An event without a row has no commentary. Several events may share a source, as Pass and
// ThroughtPass do, but a second row for the same event would never be reached, since the search
// stops at the first.
constexpr Row rows[] = {
    {MatchEvent::FirstHalfStart, Source::FirstHalfStart},
    {MatchEvent::FirstHalfEnd, Source::FirstHalfEnd},
    {MatchEvent::SecondHalfStart, Source::SecondHalfStart},
    {MatchEvent::SecondHalfEnd, Source::SecondHalfEnd},
    {MatchEvent::ExtraTime, Source::ExtraTime},
    {MatchEvent::AttacksStopped, Source::AttacksStopped},
    {MatchEvent::Shot, Source::Shot},
    {MatchEvent::ShotOnTarget, Source::ShotOnTarget},
    {MatchEvent::Foul, Source::Foul},
    {MatchEvent::Pass, Source::Pass},
    {MatchEvent::ThroughtPass, Source::Pass},
    {MatchEvent::LongBall, Source::LongBall},
    {MatchEvent::Cross, Source::Cross},
    {MatchEvent::Tackle, Source::Tackle},
    {MatchEvent::Dribble, Source::Dribble},
    {MatchEvent::Woodwork, Source::Woodwork},
    {MatchEvent::Injury, Source::Injury},
    {MatchEvent::Rebound, Source::Rebound},
    {MatchEvent::Offside, Source::Offside},
    {MatchEvent::YellowCard, Source::YellowCard},
    {MatchEvent::RedCard, Source::RedCard},
    {MatchEvent::Goal, Source::Goal},
    {MatchEvent::Penalty, Source::Penalty},
    {MatchEvent::FreeKick, Source::FreeKick},
    {MatchEvent::GoalKick, Source::GoalKick},
    {MatchEvent::Corner, Source::Corner},
    {MatchEvent::BallOutCorner, Source::Corner},
    {MatchEvent::Substitution, Source::Substitution},
    {MatchEvent::TacticalChange, Source::TacticalChange},
    {MatchEvent::OutOfPhysical, Source::OutOfPhysical},
    {MatchEvent::SecondYellow, Source::SecondYellow},
    {MatchEvent::CounterAttack, Source::CounterAttack},
    {MatchEvent::Mistake, Source::Mistake},
    {MatchEvent::SwapPlayer, Source::SwapPlayer},
    {MatchEvent::BallOut, Source::BallOutForThrowIn},
    {MatchEvent::BallOutGoalKick, Source::BallOutForGoalKick},
    {MatchEvent::Deflection, Source::Deflection},
    {MatchEvent::GoalKeeperSave, Source::GoalkeeperSave},
    {MatchEvent::GoalkeeperSweep, Source::GoalkeeperSweep},
    {MatchEvent::MinorInjury, Source::MinorInjury},
    {MatchEvent::MajorInjury, Source::MajorInjury},
    {MatchEvent::BallCleared, Source::Clearance},
};

// The squad is asked first, so an id that isn't in it gives null instead of reaching
// GetFootballer.
Ref<const Person> Find(const Team& inTeam, int32_t inId) {
    return inTeam.squadManager.HasFootballer(inId) ? inTeam.GetFootballer(inId).get() : nullptr;
}

// Sets whom and what the line is about.
void SetContext(const SimulationData& inEvent, const Teams& inTeams) {
    using Parser = StringVariableParser;
    // The parser's fields are static and outlive this call, so the references of the previous
    // event have to go before new ones are set.
    Parser::ClearReferences();
    // A copy, so that the parser's event stays valid after the caller's is gone.
    Parser::currentCommentaryEvent = std::make_shared<SimulationData>(inEvent);
    if (inEvent.footballer) Parser::subject = Find(*inTeams[inEvent.footballer.team], inEvent.footballer.id);
    // The casts below are unchecked: they rely on a Substitution event carrying a
    // SubstitutionOrder and a SwapPlayer event a SwapPlayersOrder.
    if (!inEvent.teamOrder) return;
    const BaseStrategyOrder& order = *inEvent.teamOrder;
    const Team& team = *inTeams.at(order.teamID);
    if (inEvent.matchEvent == MatchEvent::Substitution) {
        auto& substitution = static_cast<const SubstitutionOrder&>(order);
        // The one who comes on is the subject and the one who goes off the second. A swap below
        // fills the two the other way round, with the target first.
        Parser::subject = Find(team, substitution.newDatabaseID);
        Parser::subject2 = Find(team, substitution.targetDatabaseID);
    } else if (inEvent.matchEvent == MatchEvent::SwapPlayer) {
        auto& swap = static_cast<const SwapPlayersOrder&>(order);
        Parser::subject = Find(team, swap.targetDatabaseID);
        Parser::subject2 = Find(team, swap.newDatabaseID);
    } else if (inEvent.matchEvent == MatchEvent::TacticalChange) {
        // The empty name lookup will do here because changes of tactics or strategy are described
        // without names.
        Parser::stringValue1 = OrderTexts::GetDescription(order, Databases::Get(), nullptr);
        // This replaces a subject taken from the event itself, so the line speaks of the captain.
        Parser::subject = team.GetCaptain().get();
    }
}

}

std::string GetDescription(const SimulationData& inEvent, const Teams& inTeams) {
    auto row = std::ranges::find(rows, inEvent.matchEvent, &Row::event);
    // Leaving before SetContext keeps the parser's references as they were.
    if (row == std::end(rows)) return "";
    SetContext(inEvent, inTeams);
    return GetCommentary(row->source);
}

// A line can be drawn if its criteria have fewer than two characters, which counts as no
// condition, or if they hold at this moment.
std::string GetCommentary(Source inSource) {
    std::vector<std::string> lines;
    for (const auto& line : Databases::Get().matchCommentaryDatabase->data)
        if (line.source == inSource &&
            (line.criteriaExpression.size() < 2 || CriteriaManager::Evaluate(line.criteriaExpression)))
            lines.push_back(line.localisationID);
    // With enough to choose from, the same is not said twice in a row.
    constexpr size_t enough = 4;
    // Kept per source for as long as the program runs, and without a lock.
    static std::map<Source, std::string> lastLines;
    // Of four lines three remain to choose from; with three or fewer a repetition is accepted, so
    // that the choice doesn't become too small.
    if (lines.size() >= enough) std::erase(lines, lastLines[inSource]);
    // The chosen id is stored in the same expression that localises it, ready to be left out by
    // the next call for this source.
    if (!lines.empty())
        return Localisation::Localise(lastLines[inSource] = ExtensionMethodsUtility::GetRandomElement(lines));
    // The match goes on without it.
    Log::Warning("Could not find commentary for source: " + NameOf(inSource));
    return "";
}

// The first fact that applies decides, from the most to the least remarkable. Someone with 2 goals
// and 3 shots on target is praised for the 2 goals; with no goals, and 1 of 4 shots on target, he
// gets the text about shots with the numbers 1 and 4. On the negative side a major injury comes
// before cards.
std::string GetHalfTimeDescription(const PlayerData& inFootballer, bool inIsPositive) {
    constexpr int32_t goalsText = 10001243, shotsText = 10001244, stoppedText = 10001245, wellText = 10001246,
                      cardsText = 10001247, poorText = 10001248, hurtText = 10001637;
    auto say = [](int32_t inText, int32_t inFirst, int32_t inSecond = 0) {
        return Localisation::Localise(inText, {.intValue1 = inFirst, .intValue2 = inSecond});
    };
    const PlayerData& data = inFootballer;
    if (!inIsPositive) {
        if (data.injury == PlayerData::Injury::Major) return Localisation::Localise(hurtText);
        return data.yellowCards > 0 ? say(cardsText, data.yellowCards) : Localisation::Localise(poorText);
    }
    if (data.goalsScored > 0) return say(goalsText, data.goalsScored);
    if (data.shotsOnTarget > 0) return say(shotsText, data.shotsOnTarget, data.shots);
    return data.attackStoped > 0 ? say(stoppedText, data.attackStoped) : Localisation::Localise(wellText);
}

}
