#pragma once
// One advert, from loading to closing. Each step is reported with the id of its request, which shows where
// adverts get lost.

#include "platform/base/Event.h"
#include "platform/base/Ref.h"
#include "platform/kits/AdvertKit.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

class AdvertPlacement : public Referable {
public:
    using Format = AdvertKit::Format;
    CLASS_ENUM(State, None, Loading, Ready, RequestingShow, Showing)

    AdvertPlacement(Format inFormat, std::string inName) : mFormat(inFormat), mName(std::move(inName)) {}

    // Do nothing and return false if the state doesn't allow it.
    bool Preload();
    bool Show();
    State GetState() const { return mState; }

    using Impression = std::optional<AdvertKit::Impression>;
    std::function<void(bool)> onLoaded;
    std::function<void(const Impression&)> onShown; // empty: it couldn't be shown
    std::function<void()> onRewarded, onDismissed;

    // What is reported to analytics: the event's name and its values in order.
    using Values = std::vector<std::pair<std::string, std::string>>;
    struct Report {
        std::string name;
        Values payload;
    };
    static inline Event<const Report&> onReport;

private:
    void OnShown(const Impression& inImpression);
    void OnDismissed();
    void Send(const std::string& inStep, Values inValues = {}) const;

    Format mFormat;
    std::string mName;
    State mState = State::None;
    std::string mRequestID; // of this load and the steps after it
    std::string mNetwork;   // whose advert it was
};
