#pragma once
// Content that isn't in the app's package: fetched by its address when it is first needed, and kept on the
// device. A catalogue says where the content of each address is, and providers know how to get it.
//
// In this build all of it ships with the game: the standard provider transfers nothing and answers in a later
// frame. The preference "ExtraContent", a number of Behaviour, simulates what a network may do.

#include "platform/base/Enum.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct ContentLocation {
    std::string address;
    std::string primaryKey;
    std::vector<std::string> dependencies; // what has to be there first
    std::string providerData;              // how a bundle is loaded
};

class ContentProvider {
public:
    struct Answer {
        bool isProvided = false;
        std::string error;
    };
    using OnProvided = std::function<void(const Answer&)>;

    virtual ~ContentProvider() = default;
    // The standard way: straight from the address.
    virtual void Provide(const ContentLocation& inLocation, OnProvided inOnProvided);
};

class ContentKit {
public:
    CLASS_ENUM(Behaviour, IsThere, TakesTime, Fails)

    struct Load {
        enum class State { Running, Loaded, Failed };
        std::string address;
        State state = State::Running;
        int64_t downloadedBytes = 0;
        std::string error;
        std::function<void(const Load&)> onDone;
    };

    static ContentKit& Get();

    // One for each kind of content; the standard one unless another is set.
    std::unique_ptr<ContentProvider> catalogues, hashes, bundles;

    void Initialise(ContentProvider::OnProvided inOnReady); // reads the catalogue and its hash
    void GetDownloadSize(const std::string& inAddress, std::function<void(int64_t bytes)> inOnAnswer);
    std::shared_ptr<Load> Fetch(const std::string& inAddress, std::function<void(const Load&)> inOnDone);
    void ClearCache() {} // there is no cache: all content ships with the game

    static Behaviour GetBehaviour();

private:
    ContentKit();
};
