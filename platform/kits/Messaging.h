#pragma once
// Push messages from other players. On phones the system delivers them; here the backend keeps a mailbox for
// each player, if several games share it. Otherwise IsReady stays false, and the game does without.

#include <functional>
#include <string>
#include <vector>

namespace Messaging {

struct Message {
    std::string id; // the same if it comes twice; may be empty
    std::string type;
    std::string result; // JSON
};

// What has come since the last call.
using Source = std::function<std::vector<Message>()>;
inline Source source;
// A message with an id is delivered again after each login, until it has been answered.
inline std::function<void(const std::string& id)> onAnswered;

// The address for messages to this device. Here they arrive wherever the user has logged in.
inline std::string GetToken() { return "mailbox"; }

inline bool IsReady() { return static_cast<bool>(source); }
inline std::vector<Message> TakeMessages() { return source ? source() : std::vector<Message>(); }
inline void SetAnswered(const std::string& inID) {
    if (onAnswered && !inID.empty()) onAnswered(inID);
}

}
