#pragma once
// What the match screens write about an order, in the player's language. Main thread only.

#include <functional>
#include <string>

class BaseStrategyOrder;
class MatchHighlightSaveData;
struct Databases;

namespace OrderTexts {

// The last name of a footballer of the order's team, by his id; empty if there is none.
using GetLastName = std::function<std::string(int32_t inId)>;

// "Not Implemented" where no screen shows such orders.
std::string GetTitle(const BaseStrategyOrder& inOrder, Databases& inDatabases);
std::string GetDescription(const BaseStrategyOrder& inOrder, Databases& inDatabases,
                           const GetLastName& inGetLastName);

// A manager may ask for what his team does already. That is no news.
bool IsRepeated(const BaseStrategyOrder& inOrder, const MatchHighlightSaveData& inMatch);

}
