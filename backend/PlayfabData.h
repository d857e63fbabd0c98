#pragma once

#include "platform/base/Record.h"

#include <map>
#include <string>

// The base of every record that the backend stores for a user.
struct PlayfabData {
    RECORD(PlayfabData)
};

// Reads a record from JSON texts by class name into the shared_ptr at `outPointer`. That becomes null if
// there is no such text, or if it can't be read, which goes to the silent log.
void ReadUserData(const std::map<std::string, std::string>& inTexts, const ValueType& inPointerType,
                  void* outPointer);
