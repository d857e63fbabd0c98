#pragma once
// Sends an event of TrevastEvents.h, and writes it to the game's own log.

#include "analytics/publisher/EventField.h"

namespace TrevastUtilities {

enum class Mirror : bool { No, Yes };

// False for test accounts, whose events don't count.
bool IsReporting();
void Send(const DescribedEvent& inEvent, Mirror inMirror);
void LogFailure(const std::exception& inFailure);

// If building the event fails, that is only logged.
template <class Build> void QueueTrevastEvent(Build inBuild, Mirror inMirror = Mirror::Yes) {
    if (!IsReporting()) return;
    try {
        Send(inBuild().Describe(), inMirror);
    } catch (const std::exception& failure) {
        LogFailure(failure);
    }
}

}
