#pragma once
// Pictures of users by backend id, until the app closes: the user's own from Facebook, and those of others.

#include "platform/ui/Sprite.h"

#include <functional>
#include <map>
#include <string>

class FacebookProfilePictureCache {
public:
    using OnPicture = std::function<void(const Sprite&)>; // may be empty

    bool Contains(const std::string& inKey) const { return mPictures.contains(inKey); }
    const Sprite& GetProfilePicture(const std::string& inKey) const { return mPictures.at(inKey); }
    // Doesn't replace an existing picture.
    void Store(const std::string& inKey, const Sprite& inSprite);
    // If there is no such picture, removes all of them.
    void Remove(const std::string& inKey);

    // Calls back at once, or when the picture has been downloaded. Without an address, the backend is asked
    // for it. Users without a picture get that of an unknown person.
    void RequestSprite(const std::string& inKey, const std::string& inAvatarURL, OnPicture inCallback);

private:
    std::map<std::string, Sprite> mPictures;
};
