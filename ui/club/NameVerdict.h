#pragma once
// What stands below a name while it is typed.

#include "platform/base/Ref.h"

#include <string>

class Label;

namespace NameVerdict {

// Of a manager, a ground or a town. Some signs, such as emoji, are in no font of the game.
bool IsAllowed(const std::string& inName);
void Show(const Ref<Label>& inLabel, const std::string& inName, bool inIsValid, size_t inShortest = 0);

}
