/*
 * Shows an order with what it costs. The base class fills the entry first; a substitution then
 * gets a cost text of its own and a description with both footballers' names.
 */
#include "ui/match/UIQueuedOrderEntry.h"

#include "club/Team.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIQueuedOrderEntry)

void UIQueuedOrderEntry::Setup(OrderPtr inOrder) {
    constexpr int32_t freeText = 10001210, namesText = 10008001, substitutionText = 10008002,
                      breakText = 10001260; // in the break it doesn't wait for a set piece
    UIHighlightMatchOrderEntry::Setup(std::move(inOrder));
    // Setup above has taken inOrder, so the order is read back through Order(). Other kinds of
    // order give null here: they show the free text and keep their description.
    auto* change = dynamic_cast<const SubstitutionOrder*>(Order().get());
    const MatchManager& match = CurrentMatch::Get();
    int32_t costText = !change ? freeText : match.IsBreak() ? breakText : substitutionText;
    GameUtility::SetTextOptional(costLabel, Localisation::Localise(costText));
    if (!change) return;
    const Team& team = match.GetPlayerTeam();
    GameUtility::SetTextOptional(
        description,
        Localisation::Localise(
            namesText, {.stringValue1 = team.GetFootballer(change->newDatabaseID)->GetLastName(),
                        .stringValue2 = team.GetFootballer(change->targetDatabaseID)->GetLastName()}));
}
