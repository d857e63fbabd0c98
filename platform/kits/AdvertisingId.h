#pragma once
// The id by which advertisers recognise a phone, and whether its owner allows that. A desktop has neither.

#include "platform/base/MainThread.h"

#include <functional>
#include <string>

namespace AdvertisingId {

struct Answer {
    std::string id;
    bool isTrackingEnabled = false;
    std::string error; // why there is no id
};

inline void Ask(std::function<void(const Answer&)> inCallback) {
    MainThread::Later(
        [callback = std::move(inCallback)] { callback({.error = "This platform has no advertising id"}); });
}

}
