/*
 * Words an order for the match screens, as a title and as a description, and finds out whether it
 * changes anything at all. The type that the order reports picks the case, the order is then cast
 * to its class, and the ids in it are looked up in the tactics databases or handed to the caller's
 * name lookup. Order types without a text of their own end in the same placeholder. The check for
 * repetition works differently: it goes through the order list of the match to find what the team
 * was doing before.
 */
#include "match/session/OrderTexts.h"

#include "club/TeamRoles.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/session/TacticsDatabases.h"

namespace OrderTexts {

namespace {

constexpr const char* notImplemented = "Not Implemented";

// An unchecked cast: GetOrderType must have been looked at before. IsRepeated takes orders of
// unknown type and therefore uses dynamic_cast.
template <class Order> const Order& As(const BaseStrategyOrder& inOrder) {
    return static_cast<const Order&>(inOrder);
}

// Turns the null of a failed lookup into an exception that names the id, so callers can use the
// row directly.
template <class Row> const Row& Need(const Row* inRow, int32_t inId) {
    if (!inRow) throw std::out_of_range("There is no tactic " + std::to_string(inId));
    return *inRow;
}

// One order class covers three kinds of tactic, and the flags tell in which database the id
// belongs. With neither flag set it is a mentality. The name of a formation is shown as it is,
// while the others are keys to be localised.
std::string GetTacticName(const TacticsChangeOrder& inOrder, Databases& inDatabases) {
    int32_t id = inOrder.id;
    if (inOrder.isPlayStyle)
        return Localisation::Localise(Need(inDatabases.playstylesDatabase->GetPlaystyle(id), id).nameID);
    if (inOrder.isFormation) return Need(inDatabases.formationsDatabase->GetData(id), id).name;
    return Localisation::Localise(Need(inDatabases.mentalitiesDatabase->GetData(id), id).nameID);
}

// Options count from 0, the fields from 1: option 2 is option3. A number outside 0 to 3 gives the
// first option.
const std::string& GetOption(const Strategy& inStrategy, int32_t inOption) {
    switch (inOption) {
    case 1:
        return inStrategy.option2;
    case 2:
        return inStrategy.option3;
    case 3:
        return inStrategy.option4;
    default:
        return inStrategy.option1;
    }
}

// The names go into a localised text, so each language can decide on their order and on what
// stands between them.
std::string JoinNames(std::string inFirst, std::string inSecond) {
    return Localisation::Localise(10001259,
                                  {.stringValue1 = std::move(inFirst), .stringValue2 = std::move(inSecond)});
}

bool IsPauseEnd(const BaseStrategyOrder& inOrder) {
    return As<AddMatchEventOrder>(inOrder).matchEvent == MatchEvent::TacticalPauseEnd;
}

}

std::string GetTitle(const BaseStrategyOrder& inOrder, Databases& inDatabases) {
    switch (inOrder.GetOrderType()) {
    case OrderType::SubstitutionOrder:
        return Localisation::Localise(10001260);
    case OrderType::TacticsChangeOrder:
        return GetTacticName(As<TacticsChangeOrder>(inOrder), inDatabases);
    case OrderType::SwapPlayersOrder:
        return Localisation::Localise(10001261);
    case OrderType::AddMatchEventOrder:
        return IsPauseEnd(inOrder) ? Localisation::Localise(10001256) : notImplemented;
    case OrderType::StrategyChangeOrder: {
        // An unknown strategy throws here, whereas an unknown half-time talk below falls back to
        // the first one in its database.
        int32_t strategy = Number(As<StrategyChangeOrder>(inOrder).teamStrategy);
        return Localisation::Localise(inDatabases.strategiesDatabase->GetStategyEntry(strategy).name);
    }
    case OrderType::HalfTimeTacticOrder: {
        int32_t id = As<HalfTimeTacticOrder>(inOrder).id;
        return Localisation::Localise(inDatabases.halfTimeTacticsDatabase->GetData(id).nameID);
    }
    case OrderType::SetTeamRoleOrder:
        return Localisation::Localise(10001258);
    // Without a default case a compiler can warn when an order type is added and not handled here.
    case OrderType::AddInjuryOrder:
    case OrderType::AddCardOrder:
        break;
    }
    return notImplemented;
}

// The name lookup is called for substitutions, swaps and team roles only. For those it must not be
// empty, as calling an empty std::function throws.
std::string GetDescription(const BaseStrategyOrder& inOrder, Databases& inDatabases,
                           const GetLastName& inGetLastName) {
    switch (inOrder.GetOrderType()) {
    case OrderType::SubstitutionOrder:
        return inGetLastName(As<SubstitutionOrder>(inOrder).newDatabaseID);
    case OrderType::TacticsChangeOrder:
        return GetTacticName(As<TacticsChangeOrder>(inOrder), inDatabases);
    case OrderType::SwapPlayersOrder: {
        auto& swap = As<SwapPlayersOrder>(inOrder);
        return JoinNames(inGetLastName(swap.targetDatabaseID), inGetLastName(swap.newDatabaseID));
    }
    case OrderType::AddMatchEventOrder:
        return IsPauseEnd(inOrder) ? Localisation::Localise(10001257) : notImplemented;
    case OrderType::StrategyChangeOrder: {
        auto& change = As<StrategyChangeOrder>(inOrder);
        const Strategy& strategy =
            inDatabases.strategiesDatabase->GetStategyEntry(Number(change.teamStrategy));
        return Localisation::Localise(GetOption(strategy, change.strategyOption));
    }
    case OrderType::SetTeamRoleOrder: {
        auto& change = As<SetTeamRoleOrder>(inOrder);
        // The texts must stand in the order of the role enum: the role with number 2 takes text
        // 10004122.
        constexpr int32_t captainText = 10004120; // the other roles follow
        return JoinNames(inGetLastName(change.footballerID),
                         Localisation::Localise(captainText + Number(change.role)));
    }
    case OrderType::HalfTimeTacticOrder:
    case OrderType::AddInjuryOrder:
    case OrderType::AddCardOrder:
        break;
    }
    return notImplemented;
}

// Starts from what the club brought into the match and follows the team's earlier changes of the
// same kind. If it began with mentality 2 and ordered 0 and then 2, that last order isn't
// repeated, since 0 came before it; another 2 after it would be. Orders other than tactics changes
// never count as repeated.
bool IsRepeated(const BaseStrategyOrder& inOrder, const MatchHighlightSaveData& inMatch) {
    auto* change = dynamic_cast<const TacticsChangeOrder*>(&inOrder);
    if (!change) return false;
    const MatchClub& club = inMatch.inputs->clubs.at(change->teamID);
    int32_t before = change->isFormation   ? club.formationID
                     : change->isPlayStyle ? club.playstyleID
                                           : club.mentalityID;
    for (const auto& other : inMatch.strategyOrderController.GetAllOrders<TacticsChangeOrder>()) {
        // Compared by address, so the caller has to pass the very object from the list. For an
        // order that isn't in the list, all those listed count as earlier.
        if (other.get() == change) break;
        if (other->teamID == change->teamID && other->isFormation == change->isFormation &&
            other->isPlayStyle == change->isPlayStyle)
            before = other->id;
    }
    return before == change->id;
}

}
