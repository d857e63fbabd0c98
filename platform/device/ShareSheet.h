#pragma once

#include <functional>

// Without a share sheet, what the user shares is put on the clipboard. They have to be told.
namespace ShareSheet {

inline std::function<void()> onCopied = [] {};
// A picture couldn't be stored. Device::Share only answers once `inTryAgain` has stored it.
inline std::function<void(std::function<void()> inTryAgain)> onNoRoom = [](auto) {};

}
