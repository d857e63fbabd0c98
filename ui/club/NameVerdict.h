#pragma once
// The note below a name while it is typed: whether it can be used, and why not.

#include "platform/base/Ref.h"

#include <string>

class Label;

namespace NameVerdict {

// For the names of managers, grounds and towns. Characters that no font of the game has, such as emoji,
// aren't allowed.
bool IsAllowed(const std::string& inName);
void Show(const Ref<Label>& inLabel, const std::string& inName, bool inIsValid, size_t inShortest = 0);

}
