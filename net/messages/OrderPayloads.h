#pragma once
// The managers' orders as they are sent.

#include "match/engine/StrategyOrders.h"
#include "net/messages/MatchMessages.h"

namespace OrderPayloads {

std::shared_ptr<OrderPayload> Write(const BaseStrategyOrder& inOrder);
std::shared_ptr<BaseStrategyOrder> Read(const OrderPayload& inOrder); // throws for what is no order

}
