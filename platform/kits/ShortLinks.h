#pragma once
// Makes addresses short enough to be read aloud, and gives them a preview where they are sent. This build has
// no service for it: the address stays as it is. The preference "Links", a number of Behaviour, simulates
// what a service may do.

#include "platform/base/Enum.h"

#include <functional>
#include <string>

namespace ShortLinks {

ENUM(Behaviour, Makes, Cancels, Fails)

struct Request {
    std::string link;
    std::string prefix; // of the short links
    std::string appID;  // of the app that opens the link, the same as in the app store
    std::string previewTitle, previewDescription, previewImage; // the last one is an address
};
struct Answer {
    std::string link;
    std::string error; // empty: it worked
    bool isCancelled = false;
};

// Answers on the main thread in a later frame.
void Make(const Request& inRequest, std::function<void(const Answer&)> inOnAnswer);

}
