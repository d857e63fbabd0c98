/*
 * Builds the text of an error from the signature of the function that threw it: its innermost
 * class in brackets, its name, then the message.
 */
#include "net/framework/VAVException.h"

#include <fmt/format.h>

namespace {

// Out of "void Socket::WritePacket(Pooled<RawPacket>)".
std::string Describe(std::string_view inFunction, std::string_view inMessage) {
    std::string_view name = inFunction.substr(0, inFunction.find('('));
    // Cuts off the return type. Without one, find_last_of() gives npos, and npos + 1 is 0, so
    // nothing is removed.
    name.remove_prefix(name.find_last_of(" *&") + 1);
    size_t colons = name.rfind("::");
    if (colons == std::string_view::npos) return fmt::format("[] {} - {}", name, inMessage);
    std::string_view scope = name.substr(0, colons);
    // Keeps only the innermost scope: "A::B::Run" becomes "[B] Run".
    size_t outer = scope.rfind("::");
    if (outer != std::string_view::npos) scope.remove_prefix(outer + 2);
    return fmt::format("[{}] {} - {}", scope, name.substr(colons + 2), inMessage);
}

}

VAVException::VAVException(std::string_view inMessage, std::source_location inPlace)
    : std::runtime_error(Describe(inPlace.function_name(), inMessage)) {}
