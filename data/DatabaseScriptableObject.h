#pragma once
// The base of databases whose rows name pictures, textures and templates of objects by key. A database maps
// each key to a file name; the code that shows the file loads it by that name, so no pictures are kept in
// memory here.

#include "platform/base/Record.h"

struct DatabaseScriptableObject {
    // Keys and their files under content/, such as "icons/attack.svg".
    OrderedMap<std::string, std::string> spriteIconCache;
    OrderedMap<std::string, std::string> textureCache;
    OrderedMap<std::string, std::string> gameObjectCache;
    RECORD(DatabaseScriptableObject, spriteIconCache, textureCache, gameObjectCache)

    // Empty for an empty key, and for an unknown one, which is logged.
    std::string GetCachedIcon(std::string_view inKey) const;
    std::string GetCachedTexture(std::string_view inKey) const;
    std::string GetCachedGameObject(std::string_view inKey) const;
};
