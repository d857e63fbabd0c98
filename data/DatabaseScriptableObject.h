#pragma once
// The base of databases whose rows name pictures, textures and templates of objects by key. A database says
// which file stands behind each key; whoever shows it loads it by that name, so that nothing is held here.

#include "platform/base/Record.h"

struct DatabaseScriptableObject {
    // Keys and their files under content/, such as "icons/attack.svg".
    OrderedMap<std::string, std::string> spriteIconCache;
    OrderedMap<std::string, std::string> textureCache;
    OrderedMap<std::string, std::string> gameObjectCache;
    RECORD(DatabaseScriptableObject, spriteIconCache, textureCache, gameObjectCache)

    // Empty for no key, and for one that the database doesn't list, which is logged.
    std::string GetCachedIcon(std::string_view inKey) const;
    std::string GetCachedTexture(std::string_view inKey) const;
    std::string GetCachedGameObject(std::string_view inKey) const;
};
