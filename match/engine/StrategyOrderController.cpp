/*
 * Keeps the sorted list of orders and replaces it as a whole when one is added.
 */
#include "match/engine/StrategyOrderController.h"

#include <tuple>

std::shared_ptr<const StrategyOrderController::OrderList> StrategyOrderController::GetOrders() const {
    std::lock_guard lock(mMutex);
    return mOrders;
}

void StrategyOrderController::AddOrder(std::shared_ptr<BaseStrategyOrder> inOrder, bool inSetID) {
    std::lock_guard lock(mMutex);
    if (inSetID) inOrder->orderID = mOrderID;
    // Orders that bring their own number move the counter as well.
    mOrderID++;
    auto orders = std::make_shared<OrderList>(*mOrders);
    auto getRank = [](const auto& inItem) {
        return std::tuple(inItem->rawTimeStamp, inItem->orderID, inItem->teamID);
    };
    // Orders of equal rank stay in the order of their arrival.
    orders->insert(std::ranges::upper_bound(*orders, getRank(inOrder), {}, getRank), inOrder);
    mOrders = std::move(orders);
}

void StrategyOrderController::OnRecalculate(float inTime) {
    // The lock is released again before the orders are touched.
    auto orders = GetOrders();
    for (const auto& order : *orders)
        order->OnRecalculate(inTime);
}
