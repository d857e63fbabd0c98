#pragma once

#include "platform/base/Ref.h"

#include <functional>
#include <vector>

class Label;

// Shows how much is left of the month in which a star league is played. At its end the home screen opens,
// which leads on to the results. `inOnEnd` is called before that, for example to close a dialog.
void CountDownStarSeason(std::vector<Ref<Label>> inLabels, std::function<void()> inOnEnd = nullptr);
