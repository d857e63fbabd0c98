#include "backend/TextureCache.h"

#include "app/DebugUtility.h"
#include "app/SpriteUtility.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <algorithm>
#include <filesystem>

RECORD_TYPE(TextureCache::SpriteInfo)

namespace {

// Names become files.
bool IsName(const std::string& inKey) {
    return !inKey.empty() && inKey.size() <= 200 && inKey[0] != '.' &&
           inKey.find_first_of(std::string_view("/\\\0", 3)) == inKey.npos;
}

std::string MetadataPath(const std::string& inFolder) { return inFolder + "/metadata.json"; }

}

TextureCache::TextureCache(std::string inPath, uint64_t inLargestSize)
    : mPath(std::move(inPath)), mLargestSize(inLargestSize) {
    auto file = Files::Read(MetadataPath(mPath));
    if (!file || file->empty()) return;
    try {
        std::vector<SpriteInfo> infos;
        FromJsonText(AsText(*file), ValueTypeOf<std::vector<SpriteInfo>>, &infos, JsonForm::Plain);
        for (SpriteInfo& info : infos)
            if (IsName(info.key)) mSavedCacheMetaData.emplace(info.key, info);
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("The list of pictures can't be read", error);
    }
}

bool TextureCache::Contains(const std::string& inKey) const {
    return mLookup.contains(inKey) || mSavedCacheMetaData.contains(inKey);
}

void TextureCache::Store(const std::string& inKey, const Sprite& inSprite, Bytes inPng) {
    if (!mLookup.emplace(inKey, Entry{inSprite, std::move(inPng)}).second)
        throw std::logic_error("Trying to store sprite that already exists in cache: " + inKey);
}

void TextureCache::RequestSprite(const std::string& inKey, const OnSprite& inCallback,
                                 const OnMissing& inErrorCallback) {
    if (!mLookup.contains(inKey) && mSavedCacheMetaData.contains(inKey)) {
        auto file = Files::Read(PathOf(inKey));
        auto sprite = file ? SpriteUtility::BytesToSprite(inKey, *file) : std::nullopt;
        if (sprite)
            mLookup[inKey].sprite = *sprite;
        else
            mSavedCacheMetaData.erase(inKey);
    }
    auto held = mLookup.find(inKey);
    if (held == mLookup.end()) return inErrorCallback ? inErrorCallback(inKey, inCallback) : void();
    if (inCallback) inCallback(held->second.sprite);
}

void TextureCache::SaveLocalCache() const {
    std::vector<SpriteInfo> infos;
    for (const auto& [key, entry] : mLookup) {
        if (!IsName(key) || (!entry.png.empty() && !Files::Replace(PathOf(key), entry.png))) continue;
        glm::vec2 size = entry.sprite.Size();
        infos.push_back({.key = key, .texturePath = PathOf(key), .width = size.x, .height = size.y});
    }
    DeleteOldFiles(infos);
    std::string text = ToJson(ValueTypeOf<std::vector<SpriteInfo>>, &infos, JsonForm::Plain).ToText();
    // Without it the pictures are downloaded again.
    (void)Files::Replace(MetadataPath(mPath), AsBytes(text));
}

void TextureCache::DeleteOldFiles(const std::vector<SpriteInfo>& inListed) const {
    uint64_t size = Files::Exists(mPath) ? Files::FolderSize(mPath) : 0;
    if (size <= mLargestSize) return;
    namespace fs = std::filesystem;
    std::vector<std::pair<fs::file_time_type, fs::path>> files;
    std::error_code error;
    for (const auto& file : fs::directory_iterator(mPath, error))
        if (file.path().extension() == ".zip" &&
            std::ranges::find(inListed, file.path().string(), &SpriteInfo::texturePath) == inListed.end())
            files.push_back({file.last_write_time(error), file.path()});
    std::ranges::sort(files);
    for (const auto& [time, path] : files) {
        if (size <= mLargestSize) return;
        size -= std::min(size, static_cast<uint64_t>(fs::file_size(path, error)));
        Files::Delete(path.string());
    }
}
