/*
 * Keeps a queue of draw functions for each moment; List adds at the back, and DrawNext takes one
 * from the front and runs it.
 */
#include "platform/draw/FirstUse.h"

#include "platform/base/Log.h"

#include <deque>
#include <utility>

namespace FirstUse {
namespace {

std::deque<std::function<void()>>& ListOf(When inWhen) {
    // Created on the first call, so List works from static initialisers in whatever order they
    // run.
    static std::deque<std::function<void()>> lists[2];
    return lists[static_cast<size_t>(inWhen)];
}

}

bool List(When inWhen, std::function<void()> inDraw) {
    ListOf(inWhen).push_back(std::move(inDraw));
    return true;
}

bool DrawNext(When inWhen) {
    auto& list = ListOf(inWhen);
    if (list.empty()) return false;
    // Taken off the list before it runs, so one that throws isn't tried again.
    auto draw = std::move(list.front());
    list.pop_front();
    try {
        draw();
    } catch (const std::exception& exception) {
        Log::Exception(exception); // a failure doesn't stop the others
    }
    return true;
}

}
