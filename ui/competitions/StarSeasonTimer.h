#pragma once

#include "platform/base/Ref.h"

#include <functional>
#include <vector>

class Label;

// Counts the time down that is left of the month in which a star league is played. When it is over, the home
// screen leads on to what it has brought; the action, if there is one, is for who has to make room for that.
void CountDownStarSeason(std::vector<Ref<Label>> inLabels, std::function<void()> inOnEnd = nullptr);
