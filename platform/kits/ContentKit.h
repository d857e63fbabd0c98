#pragma once
// Content that isn't in the app's package: fetched by its address when it is first needed, and kept on the
// device. In this build all of it ships with the game, so that nothing is transferred and a fetch is over in a
// later frame. The preference "ExtraContent" makes it behave as a network may, by the numbers of Behaviour.
//
// Answers come on the main thread in a later frame.

#include "platform/base/Enum.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class ContentKit {
public:
    CLASS_ENUM(Behaviour, IsThere, TakesTime, Fails)

    struct Load {
        enum class State { Running, Loaded, Failed };
        std::string address;
        State state = State::Running;
        int64_t downloadedBytes = 0;
        std::function<void(const Load&)> onDone;
    };

    static ContentKit& Get();

    void GetDownloadSize(const std::string& inAddress, std::function<void(int64_t bytes)> inOnAnswer);
    std::shared_ptr<Load> Fetch(const std::string& inAddress, std::function<void(const Load&)> inOnDone);
    void ClearCache() {} // never a file of the package

    static Behaviour GetBehaviour();
};
