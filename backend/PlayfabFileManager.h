#pragma once
// Fetches portraits that don't come with the game. Each is a content file of the backend, a zip archive with
// one PNG. Requests for the same portrait share one download, and downloaded portraits are kept.

#include "backend/TextureCache.h"
#include "platform/scene/Routine.h"

#include <deque>
#include <memory>

class PlayfabFileManager {
public:
    static constexpr int32_t mApiCallLimit = 100; // requests for download addresses per minute

    void OnStart();
    void OnReload(); // drops requests whose download hasn't begun
    void OnApplicationQuit();

    // Calls back with the picture; not at all if it can't be fetched.
    void RetrieveImage(const std::string& inFileName, TextureCache::OnSprite inCallback);
    void LoadCachedImage(const std::string& inFileName); // ahead of use
    void RequestSpriteFromCDN(const std::string& inFileName, TextureCache::OnSprite inCallback);
    static std::string ImageNameToApiKey(const std::string& inFileName);

    std::unique_ptr<TextureCache> textureCache; // null before OnStart

private:
    struct Waiting {
        std::string fileName;
        TextureCache::OnSprite callback;
    };

    void RetrieveObject(const std::string& inKey);
    void Download(const std::string& inKey, const std::string& inAddress);
    void OnDownloaded(const Waiting& inWaiting, ByteView inArchive);
    Routine RequestTimerRoutine();

    int32_t mCallCount = 0;
    RoutineHandle mRequestRoutine;
    std::deque<std::string> mRequestQueue; // for the next minute
    std::map<std::string, std::vector<Waiting>> mActiveRequests;
};
