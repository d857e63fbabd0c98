#pragma once
// Pictures of users, by their backend ids, for this run: the user's own from Facebook, and those that others
// show.

#include "platform/ui/Sprite.h"

#include <functional>
#include <map>
#include <string>

class FacebookProfilePictureCache {
public:
    using OnPicture = std::function<void(const Sprite&)>; // may be empty

    bool Contains(const std::string& inKey) const { return mPictures.contains(inKey); }
    const Sprite& GetProfilePicture(const std::string& inKey) const { return mPictures.at(inKey); }
    // Who has a picture keeps it.
    void Store(const std::string& inKey, const Sprite& inSprite);
    // Of somebody who has none it forgets all.
    void Remove(const std::string& inKey);

    // At once, or once it has been downloaded. Without an address the backend is asked for it. Who has no
    // picture gets the one of an unknown person.
    void RequestSprite(const std::string& inKey, const std::string& inAvatarURL, OnPicture inCallback);

private:
    std::map<std::string, Sprite> mPictures;
};
