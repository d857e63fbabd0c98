#pragma once
// The log. Any thread may write. Listeners are called in the writing thread.
//
// Error, Assertion and Exception open a dialog for the user: use them only for errors that the user has
// to know of.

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

// A listener stays until the number that AddListener returned is passed to RemoveListener.
using Listener = std::function<void(Kind, const std::string& text, const std::string& details)>;
int AddListener(Listener inListener);
void RemoveListener(int inNumber);

// Where the lines go: by default standard error, with null nowhere. Returns the previous output.
using Output = std::function<void(std::string_view line)>;
Output SetOutput(Output inOutput);

}
