#pragma once
// Makes addresses short enough to be read aloud, and gives them a preview where they are sent. No such
// service stands behind it in this build: the address stays as it is. The preference "Links" makes it behave
// as a service may, by the numbers of Behaviour.

#include "platform/base/Enum.h"

#include <functional>
#include <string>

namespace ShortLinks {

ENUM(Behaviour, Makes, Cancels, Fails)

struct Request {
    std::string link;
    std::string prefix; // of the short ones
    std::string appID;  // who opens it; in the app store it has the same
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
