#pragma once
// What the match screens write about an order, in the user's language. Main thread only.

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

// Whether the order asks for what the team is doing already, so that there is nothing to report.
bool IsRepeated(const BaseStrategyOrder& inOrder, const MatchHighlightSaveData& inMatch);

}
