#pragma once
// Many small pictures in few textures, so that they can be drawn together. Pictures are made on first use, at
// the size at which they are shown, and are never moved while a frame is drawn.

#include "platform/draw/Picture.h"
#include "platform/draw/Skyline.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class Texture;

class Atlas {
public:
    struct Place {
        std::shared_ptr<Texture> texture;
        glm::vec2 uvMin; // bottom left
        glm::vec2 uvMax; // top right
        int width = 0;
        int height = 0;
    };

    // The picture of this key; `inMake` is asked for it when it is not in the atlas (any more).
    // Ask again in each frame in which it is drawn: that keeps it.
    const Place& Get(const std::string& inKey, const std::function<Picture()>& inMake);
    // A picture file, as LoadPicture gives it.
    const Place& File(const std::string& inPath, glm::ivec2 inLargest = {0, 0});
    // Other threads make this one while the frame that shows it is put together: here it only gets room, as
    // much as its own shape fills of the largest size. `inMake` shares nothing with others.
    const Place& Soon(const std::string& inKey, const std::function<glm::vec2()>& inOwnSize,
                      glm::ivec2 inLargest, const std::function<Picture()>& inMake);
    // One opaque white pixel, for plain colours; in the texture last asked for, to be drawn together with it.
    const Place& White();

    // What other threads have made goes to the card.
    void TakeDone();
    // Between two frames: makes room.
    void EndFrame();
    size_t TextureCount() const { return mPages.size(); }

private:
    struct Page {
        std::shared_ptr<Texture> texture;
        Skyline room;
        Place white;
        int64_t lastUse = 0;
        int64_t usedArea = 0; // in the last frame of its use
    };
    struct Entry {
        Place place;
        Page* page;
        int64_t lastUse = 0;
    };

    Page& AddPage(glm::ivec2 inSize);
    Page& Store(const Picture& inPicture, Place& outPlace);
    void Use(Page& inPage);
    void Drop(const Page& inPage);

    std::vector<std::unique_ptr<Page>> mPages;
    std::unordered_map<std::string, Entry> mEntries;
    Page* mLastPage = nullptr;
    int64_t mFrame = 1;
    bool mHasGrown = false;
};
