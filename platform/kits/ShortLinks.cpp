/*
 * Answers each request with its own link, even when the preference makes it fail or be cancelled,
 * and copies the answer into the deferred call.
 */
#include "platform/kits/ShortLinks.h"

#include "platform/base/MainThread.h"
#include "platform/base/Preferences.h"

void ShortLinks::Make(const Request& inRequest, std::function<void(const Answer&)> inOnAnswer) {
    auto behaviour = static_cast<Behaviour>(Preferences::GetInt("Links"));
    Answer answer{.link = inRequest.link, .isCancelled = behaviour == Behaviour::Cancels};
    if (behaviour == Behaviour::Fails) answer.error = "There is no connection.";
    MainThread::Later([answer, inOnAnswer] { inOnAnswer(answer); });
}
