#pragma once

#include <functional>

// Where there is no share sheet, what the player shares is put on the clipboard. He has to be told.
namespace ShareSheet {

inline std::function<void()> onCopied = [] {};
// A picture could not be stored; whoever shares it hears nothing until it is.
inline std::function<void(std::function<void()> inTryAgain)> onNoRoom = [](auto) {};

}
