#pragma once
// All orders of a match, by time stamp, then number, then team: the order in which they are executed.

#include "match/engine/StrategyOrders.h"

#include <memory>
#include <mutex>
#include <vector>

class StrategyOrderController {
public:
    using OrderList = std::vector<std::shared_ptr<BaseStrategyOrder>>;

    // A list never changes: a new order makes a new list. So any thread can read it while it holds the
    // pointer.
    std::shared_ptr<const OrderList> GetOrders() const;

    // With inSetID the order gets the next number; orders from the game server already have one.
    void AddOrder(std::shared_ptr<BaseStrategyOrder> inOrder, bool inSetID);
    // Makes the orders pending again that were executed after this minute; -1 for all of them.
    void OnRecalculate(float inTime);

    // Whether executed or not, in list order.
    template <class Order> std::vector<std::shared_ptr<Order>> GetAllOrders() const;
    template <class Order> int GetOrderCount(int inTeam) const;
    // Those not yet executed, with a time stamp before this time. A frame must not know the orders of its own
    // moment: when one comes late, the match goes on from this frame without making it anew.
    template <class Order>
    std::vector<std::shared_ptr<Order>> GetPendingOrders(Fix inTime = Fix::MaxValue) const;

private:
    mutable std::mutex mMutex;
    std::shared_ptr<const OrderList> mOrders = std::make_shared<OrderList>();
    int32_t mOrderID = 0;
};

template <class Order> std::vector<std::shared_ptr<Order>> StrategyOrderController::GetAllOrders() const {
    std::vector<std::shared_ptr<Order>> result;
    auto orders = GetOrders();
    for (const auto& order : *orders)
        if (auto found = std::dynamic_pointer_cast<Order>(order)) result.push_back(std::move(found));
    return result;
}

template <class Order> int StrategyOrderController::GetOrderCount(int inTeam) const {
    auto isOfTeam = [&](const auto& inOrder) { return inOrder->teamID == inTeam; };
    return static_cast<int>(std::ranges::count_if(GetAllOrders<Order>(), isOfTeam));
}

template <class Order>
std::vector<std::shared_ptr<Order>> StrategyOrderController::GetPendingOrders(Fix inTime) const {
    auto result = GetAllOrders<Order>();
    std::erase_if(result, [&](const auto& inOrder) {
        return inOrder->IsExecutedInSim() || inOrder->GetTimeStamp() >= inTime;
    });
    return result;
}
