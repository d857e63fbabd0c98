#pragma once
// The base of databases whose rows name pictures, textures and templates of objects by key.

#include "platform/base/Record.h"

struct DatabaseScriptableObject {
    RECORD(DatabaseScriptableObject)
};
