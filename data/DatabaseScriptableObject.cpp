/*
 * Looks up file names by key in three separate maps, one each for icons, textures and object
 * templates. All three go through one helper, so they treat empty and unknown keys alike.
 */
#include "data/DatabaseScriptableObject.h"

#include "platform/base/Log.h"

RECORD_TYPE(DatabaseScriptableObject)

namespace {

std::string FindFile(const OrderedMap<std::string, std::string>& inFiles, std::string_view inKey) {
    // An empty key returns early and so causes no warning.
    if (inKey.empty()) return {};
    auto found = inFiles.find(inKey);
    if (found != inFiles.end()) return found->second;
    Log::Warning("Key not found in cached data: " + std::string(inKey));
    return {};
}

}

std::string DatabaseScriptableObject::GetCachedIcon(std::string_view inKey) const {
    return FindFile(spriteIconCache, inKey);
}
std::string DatabaseScriptableObject::GetCachedTexture(std::string_view inKey) const {
    return FindFile(textureCache, inKey);
}
std::string DatabaseScriptableObject::GetCachedGameObject(std::string_view inKey) const {
    return FindFile(gameObjectCache, inKey);
}
