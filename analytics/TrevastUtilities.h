#pragma once
// Sends an event of TrevastEvents.h, and tells the game's own log of it.

#include "analytics/publisher/EventField.h"

namespace TrevastUtilities {

enum class Mirror : bool { No, Yes };

// False for accounts whose events don't count.
bool IsReporting();
void Send(const DescribedEvent& inEvent, Mirror inMirror);
void LogFailure(const std::exception& inFailure);

// What goes wrong while the event is put together never reaches the game.
template <class Build> void QueueTrevastEvent(Build inBuild, Mirror inMirror = Mirror::Yes) {
    if (!IsReporting()) return;
    try {
        Send(inBuild().Describe(), inMirror);
    } catch (const std::exception& failure) {
        LogFailure(failure);
    }
}

}
