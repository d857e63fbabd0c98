/*
 * Turns a strategy order into a typed payload of bytes and back. Write stores the order's type
 * next to the bytes, and Read uses that type to choose the class to create and fill. Read chooses
 * by name in a switch and Write by position in a table, so a new kind of order needs an entry in
 * both.
 */
#include "net/messages/OrderPayloads.h"

#include "net/framework/SerializerAPI.h"
#include "net/framework/VAVException.h"

namespace {

// The returned pointer still refers to a whole T and destroys it as one, although the caller sees
// the base class.
template <class T> std::shared_ptr<BaseStrategyOrder> ReadOrder(const Bytes& inPayload) {
    auto order = std::make_shared<T>();
    SerializerAPI::Deserialize(*order, inPayload);
    return order;
}

template <class T> void WriteOrder(const BaseStrategyOrder& inOrder, Bytes& outBytes) {
    // The cast isn't checked at run time, so inOrder must really be a T; GetOrderType has to agree
    // with the object's class.
    SerializerAPI::Serialize(static_cast<const T&>(inOrder), outBytes);
}

}

std::shared_ptr<BaseStrategyOrder> OrderPayloads::Read(const OrderPayload& inOrder) {
    switch (inOrder.type) {
    case OrderType::SubstitutionOrder:
        return ReadOrder<SubstitutionOrder>(inOrder.payload);
    case OrderType::TacticsChangeOrder:
        return ReadOrder<TacticsChangeOrder>(inOrder.payload);
    case OrderType::SwapPlayersOrder:
        return ReadOrder<SwapPlayersOrder>(inOrder.payload);
    case OrderType::AddMatchEventOrder:
        return ReadOrder<AddMatchEventOrder>(inOrder.payload);
    case OrderType::StrategyChangeOrder:
        return ReadOrder<StrategyChangeOrder>(inOrder.payload);
    case OrderType::HalfTimeTacticOrder:
        return ReadOrder<HalfTimeTacticOrder>(inOrder.payload);
    case OrderType::SetTeamRoleOrder:
        return ReadOrder<SetTeamRoleOrder>(inOrder.payload);
    case OrderType::AddInjuryOrder:
        return ReadOrder<AddInjuryOrder>(inOrder.payload);
    case OrderType::AddCardOrder:
        return ReadOrder<AddCardOrder>(inOrder.payload);
    }
    // Reached when the received number matches none of the cases.
    throw VAVException("There is no such order");
}

std::shared_ptr<OrderPayload> OrderPayloads::Write(const BaseStrategyOrder& inOrder) {
    constexpr void (*writers[])(const BaseStrategyOrder&, Bytes&) = {
        // by OrderType
        WriteOrder<SubstitutionOrder>,  WriteOrder<TacticsChangeOrder>,  WriteOrder<SwapPlayersOrder>,
        WriteOrder<AddMatchEventOrder>, WriteOrder<StrategyChangeOrder>, WriteOrder<HalfTimeTacticOrder>,
        WriteOrder<SetTeamRoleOrder>,   WriteOrder<AddInjuryOrder>,      WriteOrder<AddCardOrder>};
    auto payload = std::make_shared<OrderPayload>();
    payload->type = inOrder.GetOrderType();
    // The type's number is the index, so the table must follow the numbering of OrderType: number
    // 2 writes a SwapPlayersOrder. The number has to lie between 0 and 8.
    writers[Number(payload->type)](inOrder, payload->payload);
    return payload;
}
