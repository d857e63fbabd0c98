#pragma once

#include "platform/base/Record.h"

#include <map>
#include <string>

// The base of every record that the backend stores for a user.
struct PlayfabData {
    RECORD(PlayfabData)
};

// Fills a shared_ptr to a record from its JSON, out of texts by class name. It becomes none if there is no
// such text, or none that can be read, which is in the silent log.
void ReadUserData(const std::map<std::string, std::string>& inTexts, const ValueType& inPointerType,
                  void* outPointer);
