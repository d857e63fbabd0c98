/*
 * Looks for a user's picture step by step: in the map, then at the given address, then at the
 * address that the backend knows. RequestSprite itself stores only the placeholder for users
 * without a picture.
 */
#include "backend/FacebookProfilePictureCache.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "platform/base/Log.h"
#include "ui/framework/UIColors.h"

void FacebookProfilePictureCache::Store(const std::string& inKey, const Sprite& inSprite) {
    if (!mPictures.emplace(inKey, inSprite).second)
        Log::Warning("Trying to store sprite that already exists in cache: " + inKey);
}

void FacebookProfilePictureCache::Remove(const std::string& inKey) {
    if (mPictures.erase(inKey)) return;
    Log::Warning("Not in cache! " + inKey);
    // A key that isn't found costs all pictures, so later requests have to fetch them again.
    mPictures.clear();
}

void FacebookProfilePictureCache::RequestSprite(const std::string& inKey, const std::string& inAvatarURL,
                                                OnPicture inCallback) {
    auto answer = [inCallback](const Sprite& picture) {
        if (inCallback) inCallback(picture);
    };
    if (inKey.empty()) {
        Log::Warning("Playfab ID does not exist");
        return answer(UIColors::Instance().unknowFootballerSprite);
    }
    if (Contains(inKey)) return answer(GetProfilePicture(inKey));
    PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    if (!inAvatarURL.empty()) return account.DownloadImage(inKey, inAvatarURL, answer);
    PlayfabUtilities::GetAvatarURL(
        inKey,
        [this, self = Ref(account), answer](const std::string& id, const std::string& address) {
            if (!self) return;
            if (!address.empty()) return self->DownloadImage(id, address, answer);
            const Sprite& unknown = UIColors::Instance().unknowFootballerSprite;
            // Once the placeholder is stored, later requests for this id are answered from the map
            // without asking the backend. If two requests were waiting together, the check spares
            // the second one the warning in Store.
            if (!Contains(id)) Store(id, unknown);
            answer(unknown);
        },
        false);
}
