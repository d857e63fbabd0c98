#pragma once
// What the managers in this folder ask to be shown; the screens and dialogs in ui/economy/ say how.

#include "platform/kits/AdvertKit.h"

#include <functional>
#include <memory>
#include <string>

class StoreProduct;
namespace PlayFabInterfaces {
struct OpenFootballerPackResult;
}

struct PackToReveal {
    std::string pack;
    std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult> result;
};
struct PackToOpen { // one that the club holds
    std::string pack;
};
struct BundleOffer {
    std::string id;
};
struct VIPOffer {};
struct VIPOfferTaken {};
struct AdvertToWatch {
    AdvertKit::Viewer viewer;
};
struct AdvertNotice { // before the first one
    std::function<void()> onAgreed, onRefused;
};
