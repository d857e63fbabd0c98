/*
 * Keeps sprites in memory and saves them to a folder with a JSON list for the next run. The
 * constructor reads the list into mSavedCacheMetaData without opening a picture; RequestSprite
 * decodes a listed one on first use and puts it into mLookup, where Store puts new ones.
 * SaveLocalCache lists what mLookup holds, so pictures not used in this run drop off the list, and
 * their files stay until the folder grows too large.
 */
#include "backend/TextureCache.h"

#include "data/DebugUtility.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

#include <algorithm>
#include <filesystem>

RECORD_TYPE(TextureCache::SpriteInfo)

namespace {

// Keys are used as file names.
bool IsName(const std::string& inKey) {
    // The length 3 makes the null character part of the set; without it the view would end before
    // it. Ruling out a leading dot also rules out "." and "..".
    return !inKey.empty() && inKey.size() <= 200 && inKey[0] != '.' &&
           inKey.find_first_of(std::string_view("/\\\0", 3)) == inKey.npos;
}

std::string MetadataPath(const std::string& inFolder) { return inFolder + "/metadata.json"; }

// A rectangle that reaches out of the picture is moved back into it.
Picture Cut(const Picture& inWhole, const TextureCache::SpriteInfo& inInfo) {
    // The size is clamped first, then the start to what is left. In a whole of 100, start 90 and
    // length 20 become start 80 and size 20; a length of 300 becomes the full 100 from 0.
    auto fit = [](float start, float length, int whole) {
        auto within = [](float value, int least, int most) {
            // Clamped while still a float, because casting a value that an int can't hold is
            // undefined.
            return static_cast<int>(std::clamp(value, static_cast<float>(least), static_cast<float>(most)));
        };
        int size = within(length, 1, whole);
        return std::pair(within(start, 0, whole - size), size);
    };
    auto [x, width] = fit(inInfo.x, inInfo.width, inWhole.width);
    auto [y, height] = fit(inInfo.y, inInfo.height, inWhole.height);
    Picture part{width, height, {}};
    // Rows are stored from the top, but y counts from the bottom: in a picture 100 high, y = 10
    // and height = 20 take rows 70 to 89.
    for (int row = inWhole.height - y - height; row < inWhole.height - y; row++) {
        auto first = inWhole.pixels.begin() + static_cast<ptrdiff_t>(row) * inWhole.width + x;
        part.pixels.insert(part.pixels.end(), first, first + width);
    }
    return part;
}

}

TextureCache::TextureCache(std::string inPath, uint64_t inLargestSize)
    : mPath(std::move(inPath)), mLargestSize(inLargestSize) {
    auto file = Files::Read(MetadataPath(mPath));
    if (!file || file->empty()) return;
    // An exception ends the reading, but the entries before the bad one stay usable.
    try {
        const Json infos = Json::Parse(AsText(*file));
        for (const Json& info : infos.Items())
            Read(info);
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("The list of pictures can't be read", error);
    }
}

void TextureCache::Read(const Json& inInfo) {
    // A missing field is an error, so that no entry is taken with a default such as a width of 0.
    for (const Field& field : SpriteInfo::Type().fields)
        if (!inInfo.Find(field.name)) throw JsonError(std::string(field.name) + " is missing");
    SpriteInfo info;
    FromJson(inInfo, ValueTypeOf<SpriteInfo>, &info, JsonForm::Plain);
    // Only the file's name counts, because the folder may have moved.
    std::string file = std::filesystem::path(info.texturePath).filename().string();
    // An unsuitable name skips just this entry, while a missing field or a repeated key ends the
    // reading of the list.
    if (!IsName(info.key) || !IsName(file)) return;
    info.texturePath = mPath + "/" + file;
    if (!mSavedCacheMetaData.emplace(info.key, info).second) throw JsonError(info.key + " is there twice");
}

std::optional<Sprite> TextureCache::Load(const SpriteInfo& inInfo) {
    const std::string& path = inInfo.texturePath;
    auto shared = mSharedPictures.find(path);
    if (shared != mSharedPictures.end()) return Sprite(inInfo.key, Cut(shared->second, inInfo));
    // A missing file and one that can't be decoded end alike: without a sprite, on which
    // RequestSprite forgets the entry.
    auto file = Files::Exists(path) ? Files::Read(path) : std::nullopt;
    auto picture = file ? DecodePicture(*file) : std::nullopt;
    if (!picture) return std::nullopt;
    Sprite sprite(inInfo.key, Cut(*picture, inInfo));
    auto liesThere = [&](const auto& each) { return each.second.texturePath == path; };
    // The whole picture is kept only if several listed sprites lie in this file; the next one is
    // then cut from it without decoding again.
    if (std::ranges::count_if(mSavedCacheMetaData, liesThere) > 1)
        mSharedPictures.emplace(path, std::move(*picture));
    return sprite;
}

bool TextureCache::Contains(const std::string& inKey) const {
    // A listed picture counts before its file has been opened, so RequestSprite may still find it
    // missing.
    return mLookup.contains(inKey) || mSavedCacheMetaData.contains(inKey);
}

void TextureCache::Store(const std::string& inKey, const Sprite& inSprite, Bytes inPng) {
    glm::vec2 size = inSprite.Size();
    SpriteInfo info{.key = inKey, .texturePath = PathOf(inKey), .width = size.x, .height = size.y};
    // Only mLookup is checked. A key that is merely in the saved list can be stored, and
    // RequestSprite then prefers the new sprite.
    if (!mLookup.emplace(inKey, Entry{inSprite, std::move(inPng), info}).second)
        throw std::logic_error("Trying to store sprite that already exists in cache: " + inKey);
}

void TextureCache::RequestSprite(const std::string& inKey, const OnSprite& inCallback,
                                 const OnMissing& inErrorCallback) {
    auto saved = mSavedCacheMetaData.find(inKey);
    if (!mLookup.contains(inKey) && saved != mSavedCacheMetaData.end()) {
        // The PNG is left empty because the file is already in the folder. If loading fails,
        // erasing the entry makes Contains false and lets the lookup below report the picture as
        // missing.
        if (auto sprite = Load(saved->second))
            mLookup.emplace(inKey, Entry{*sprite, {}, saved->second});
        else
            mSavedCacheMetaData.erase(saved);
    }
    auto held = mLookup.find(inKey);
    // The caller's callback is handed on, so that whoever fetches the picture can still answer it.
    if (held == mLookup.end()) return inErrorCallback ? inErrorCallback(inKey, inCallback) : void();
    if (inCallback) inCallback(held->second.sprite);
}

void TextureCache::SaveLocalCache() const {
    std::vector<SpriteInfo> infos;
    for (const auto& [key, entry] : mLookup) {
        // An empty PNG means that the file is there already, so the entry is listed without
        // writing. A new picture whose file can't be written is left off the list.
        if (!IsName(key) || (!entry.png.empty() && !Files::Replace(PathOf(key), entry.png))) continue;
        infos.push_back(entry.info);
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
    // Listed files are spared, so the folder can stay above the limit if they alone exceed it.
    // With the error code, a folder that can't be opened gives no files instead of an exception.
    for (const auto& file : fs::directory_iterator(mPath, error))
        if (file.path().extension() == ".zip" &&
            std::ranges::find(inListed, file.path().string(), &SpriteInfo::texturePath) == inListed.end())
            files.push_back({file.last_write_time(error), file.path()});
    std::ranges::sort(files);
    for (const auto& [time, path] : files) {
        if (size <= mLargestSize) return;
        // The minimum keeps the unsigned size from wrapping below zero, also when file_size fails
        // and returns the largest value.
        size -= std::min(size, static_cast<uint64_t>(fs::file_size(path, error)));
        Files::Delete(path.string());
    }
}
