#include "backend/PlayFabStorageProviders.h"

#include "platform/base/Log.h"
#include "platform/kits/backend/BackendKit.h"

namespace {

constexpr std::string_view scheme = "playfab://";

}

void PlayFabStorageProvider::Provide(const ContentLocation& inLocation, OnProvided inOnProvided) {
    std::string key = inLocation.address;
    // Removes the scheme wherever it occurs, not just at the start; the rest is the key.
    for (size_t place; (place = key.find(scheme)) != key.npos;)
        key.erase(place, scheme.size());
    BackendKit::Get().GetContentDownloadUrl(
        {.key = key},
        [=](const std::string& address) {
            ContentLocation downloaded = inLocation;
            downloaded.address = address;
            // A plain ContentProvider, so the new address isn't taken for a key again.
            ContentProvider().Provide(downloaded, inOnProvided);
        },
        [=](const PlayFabError& error) {
            Log::Warning("No address of content: " + error.message);
            // The caller gets an answer after an error too, with its message.
            inOnProvided({.error = error.message});
        });
}

void PlayFabStorageJsonAssetProvider::Provide(const ContentLocation& inLocation, OnProvided inOnProvided) {
    if (inLocation.address.starts_with(scheme))
        PlayFabStorageProvider::Provide(inLocation, std::move(inOnProvided));
    else
        ContentProvider::Provide(inLocation, std::move(inOnProvided));
}
