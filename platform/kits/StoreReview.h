#pragma once
// The phone's own dialog in which a user rates the game in its store. The phone decides whether it shows
// one. A desktop has no store.

#include "platform/base/MainThread.h"

#include <functional>
#include <string>

namespace StoreReview {

// Call `launch` if there was no error.
inline std::function<void(std::function<void(const std::string& error)>)> request = [](auto onAnswer) {
    MainThread::Later([onAnswer] { onAnswer("This platform has no reviews"); });
};
inline std::function<void()> launch = [] {};

}
