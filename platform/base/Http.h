#pragma once
// Web requests in the background. Each gets one answer, on the main thread in a later frame, also if it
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
    std::string error; // why it failed, by status or on the way; empty if it did not
    Bytes body;
};

// What is no address of the web is refused without looking further.
void Send(Request inRequest, std::function<void(const Answer&)> inWhenDone);

// A text as a part of an address.
std::string Encode(std::string_view inText);
std::string Decode(std::string_view inText);

// Addresses that begin so are answered inside the program, on the main thread; none takes the handler away.
using Handler = std::function<Answer(const Request&)>;
void AnswerHere(const std::string& inBeginning, Handler inHandler);

}
