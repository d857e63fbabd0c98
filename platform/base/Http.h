#pragma once
// Web requests in the background. Each gets one answer, on the main thread in a later frame, even if it
// fails.

#include "platform/base/Bytes.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Http {

struct Request {
    std::string address;
    std::optional<Bytes> body;        // with one it is a POST, else a GET
    std::vector<std::string> headers; // "Content-Type: text/plain; charset=utf-8"
    float timeoutSeconds = 30;
};

struct Answer {
    int status = 0;    // 0: no answer came
    std::string error; // why it failed, be it the status or the connection; empty if it did not
    Bytes body;
};

// An address that is neither http nor https, nor has a handler below, fails without being tried.
void Send(Request inRequest, std::function<void(const Answer&)> inWhenDone);

// Percent-encodes a text for use as a part of an address, and back.
std::string Encode(std::string_view inText);
std::string Decode(std::string_view inText);

// The handler answers all requests whose address begins with `inBeginning`, on the main thread, instead of
// the network. A null handler removes it.
using Handler = std::function<Answer(const Request&)>;
void AnswerHere(const std::string& inBeginning, Handler inHandler);

}
