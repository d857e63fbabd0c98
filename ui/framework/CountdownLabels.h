#pragma once
// Labels that count the time down to something by themselves.
//
//     GameUtility::AutoUpdateTimer(job.TimeLeft(), [this] { Refresh(); },
//                                  [](TimeSpan left) { return GameUtility::GetSimpleTimeSpanString(left); },
//                                  {label});

#include "platform/base/DateTime.h"
#include "platform/base/Ref.h"

#include <functional>
#include <string>
#include <vector>

class Label;

namespace GameUtility {

// Writes the text for what is left once a second, and calls the action, which may be empty, when nothing is.
// Ends without it once no label is to be seen, or another countdown has taken them over.
void AutoUpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                     std::function<std::string(TimeSpan)> inText, std::vector<Ref<Label>> inLabels);

// None is there and drawn.
bool ObjectsInactive(const std::vector<Ref<Label>>& inLabels);

}
