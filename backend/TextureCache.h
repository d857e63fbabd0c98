#pragma once
// Downloaded pictures, by name: in memory while the game runs, and as PNG files in a folder for the next
// time. A file that is missing or damaged is downloaded again.

#include "platform/base/Bytes.h"
#include "platform/base/Record.h"
#include "platform/draw/Picture.h"
#include "platform/ui/Sprite.h"

#include <functional>
#include <map>
#include <optional>
#include <string>

class Json;

class TextureCache {
public:
    using OnSprite = std::function<void(const Sprite&)>;
    using OnMissing = std::function<void(const std::string& key, OnSprite callback)>;

    // An entry of "metadata.json" in the folder. The rectangle is the picture's part of the file, measured
    // from the lower left corner.
    struct SpriteInfo {
        std::string key;
        std::string texturePath;
        float x = 0, y = 0, width = 0, height = 0;
        float pivotX = 0.5f, pivotY = 0.5f;
        float pixelsPerUnit = 100;
        RECORD(SpriteInfo, key, texturePath, x, y, width, height, pivotX, pivotY, pixelsPerUnit)
    };

    explicit TextureCache(std::string inPath, uint64_t inLargestSize = 64 << 20); // bytes

    bool Contains(const std::string& inKey) const;
    // Throws if it is there already.
    void Store(const std::string& inKey, const Sprite& inSprite, Bytes inPng);
    // Calls back at once. If the picture isn't in the cache, calls the second function instead.
    void RequestSprite(const std::string& inKey, const OnSprite& inCallback,
                       const OnMissing& inErrorCallback);
    // Writes the list of pictures shown in this run. If the folder is too large, deletes the oldest others.
    void SaveLocalCache() const;

private:
    struct Entry {
        Sprite sprite;
        Bytes png; // empty once it is stored
        SpriteInfo info;
    };

    void Read(const Json& inInfo);
    std::optional<Sprite> Load(const SpriteInfo& inInfo);
    std::string PathOf(const std::string& inKey) const { return mPath + "/" + inKey + ".zip"; }
    void DeleteOldFiles(const std::vector<SpriteInfo>& inListed) const;

    const std::string mPath;
    const uint64_t mLargestSize;
    std::map<std::string, Entry> mLookup;
    std::map<std::string, SpriteInfo> mSavedCacheMetaData;
    std::map<std::string, Picture> mSharedPictures; // by path; only files with several sprites
};
