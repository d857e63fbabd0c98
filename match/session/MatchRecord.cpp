/*
 * Turns a match into a record from which it can be simulated again, and back. SetClub and
 * SetOrders fill the record from a running match, while MakeSaveData and MakeTeams build new
 * objects from it, so that replaying leaves the record itself unchanged. For storage the record
 * becomes JSON text, which is then sealed, and FromBytes undoes these steps in reverse.
 */
#include "match/session/MatchRecord.h"

#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "club/Team.h"
#include "match/session/MatchManager.h"
#include "platform/base/RecordJson.h"
#include "platform/base/SealedText.h"

RECORD_TYPE(MatchStage)
RECORD_TYPE(MatchRecord)
RECORD_TYPE(MatchRecord::Club)
RECORD_TYPE(MatchRecord::Orders)

namespace {

// Calls the function with the list of each class.
template <class Orders, class Function> void ForEachList(Orders& ioOrders, Function inFunction) {
    // A new class of orders needs a line here besides its list in Orders, or both SetOrders and
    // MakeSaveData would pass over it.
    inFunction(ioOrders.substitutions);
    inFunction(ioOrders.tacticsChanges);
    inFunction(ioOrders.swaps);
    inFunction(ioOrders.matchEvents);
    inFunction(ioOrders.strategyChanges);
    inFunction(ioOrders.halfTimeTactics);
    inFunction(ioOrders.teamRoles);
    inFunction(ioOrders.injuries);
    inFunction(ioOrders.cards);
}

}

void MatchRecord::SetClub(int inIndex, const Team& inTeam) {
    clubs.at(inIndex) = {std::make_shared<SaveData>(DeepCopy(*inTeam.data)), inTeam.GetPlayfabID()};
}

void MatchRecord::SetOrders(const StrategyOrderController& inOrders) {
    ForEachList(orders, [&]<class Order>(std::vector<std::shared_ptr<Order>>& outList) {
        outList = inOrders.GetAllOrders<Order>();
    });
}

std::shared_ptr<MatchHighlightSaveData> MatchRecord::MakeSaveData() const {
    auto match = std::make_shared<MatchHighlightSaveData>(inputs);
    ForEachList(orders, [&]<class Order>(const std::vector<std::shared_ptr<Order>>& inList) {
        // A copy counts as not executed yet.
        for (const auto& order : inList)
            match->strategyOrderController.AddOrder(std::make_shared<Order>(*order), false);
    });
    return match;
}

std::array<std::shared_ptr<Team>, 2> MatchRecord::MakeTeams() const {
    std::array<std::shared_ptr<Team>, 2> teams;
    for (int i : {0, 1}) {
        auto team = teams[i] = std::make_shared<Team>();
        team->isPlayerTeam = inputs->clubs[i].isPlayerTeam;
        team->isMatchBuffed = inputs->clubs[i].isMatchBuffed;
        team->data = std::make_shared<SaveData>(DeepCopy(*clubs[i].data));
        team->SetPlayFabID(clubs[i].playfabID);
        // Needs the data set above, from which the squad is generated.
        team->squadManager.GenerateFootballers();
        team->OnStart();
    }
    // Waits until both teams are complete, since it takes the two together.
    MatchManager::CalculateHomeTeam(*teams[0], *teams[1]);
    return teams;
}

Bytes MatchRecord::ToBytes() const { return SealText(ToJsonText(*this, JsonForm::Stored)); }

MatchRecord MatchRecord::FromBytes(ByteView inBytes) {
    auto record = FromJsonText<MatchRecord>(UnsealText(inBytes), JsonForm::Stored);
    // Text that can't be read as a record ends in the same exception as a different version.
    if (!record || record->version != MatchHighlightSaveData::version)
        throw std::runtime_error("The saved match is of another version of the app");
    return *record;
}
