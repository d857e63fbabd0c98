#pragma once
// The log. Any thread may write. Listeners are called in the writing thread.
//
// Error, Assertion and Exception open a dialog for the player: use them only for what the game's rules call
// an error.

#include "platform/base/Enum.h"

#include <exception>
#include <functional>
#include <string>
#include <string_view>

namespace Log {

ENUM(Kind, Error, Assertion, Warning, Information, Exception)

void Write(Kind inKind, std::string_view inText, std::string_view inDetails = {});

inline void Info(std::string_view inText) { Write(Kind::Information, inText); }
inline void Warning(std::string_view inText) { Write(Kind::Warning, inText); }
inline void Error(std::string_view inText) { Write(Kind::Error, inText); }
inline void Exception(const std::exception& inException) { Write(Kind::Exception, inException.what()); }

// Kinds that the filter holds back reach neither the output nor the listeners.
void SetFilter(std::function<bool(Kind)> inPasses);

// Listeners stay until their number is handed back.
using Listener = std::function<void(Kind, const std::string& text, const std::string& details)>;
int AddListener(Listener inListener);
void RemoveListener(int inNumber);

// Where the lines go; at first to the standard error output, with none nowhere. Returns the one it replaces.
using Output = std::function<void(std::string_view line)>;
Output SetOutput(Output inOutput);

}
