#pragma once
// Push messages of other players. On phones the system delivers them; here the backend has a box for each
// player, if several games share it. Without one the kit never gets ready, and who waits for it leaves it
// alone.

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
// A question with an id comes again after each login, until it is answered.
inline std::function<void(const std::string& id)> onAnswered;

// By which messages reach this device. Here they reach the player wherever he has logged in.
inline std::string GetToken() { return "mailbox"; }

inline bool IsReady() { return static_cast<bool>(source); }
inline std::vector<Message> TakeMessages() { return source ? source() : std::vector<Message>(); }
inline void SetAnswered(const std::string& inID) {
    if (onAnswered && !inID.empty()) onAnswered(inID);
}

}
