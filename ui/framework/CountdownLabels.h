#pragma once
// Labels that count down by themselves.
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

// Writes the text for the remaining time once a second, and calls the action, which may be empty, when the
// time is up. Ends without calling it once no label is visible, or when another countdown takes them over.
void AutoUpdateTimer(TimeSpan inTime, std::function<void()> inOnTimerReachZero,
                     std::function<std::string(TimeSpan)> inText, std::vector<Ref<Label>> inLabels);

// True if none of them exists and is visible.
bool ObjectsInactive(const std::vector<Ref<Label>>& inLabels);

}
