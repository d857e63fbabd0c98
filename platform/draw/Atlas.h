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

    // The picture of this key; if it isn't in the atlas (any more), `inMake` makes it. Ask again in each
    // frame that draws it: that keeps it there.
    const Place& Get(const std::string& inKey, const std::function<Picture()>& inMake);
    // A picture file, as LoadPicture gives it.
    const Place& File(const std::string& inPath, glm::ivec2 inLargest = {0, 0});
    // Like Get, but another thread makes the picture while the frame is put together. Until then it only has
    // its room, as large as fits into `inLargest` with the proportions of `inOwnSize`. `inMake` mustn't share
    // data with other threads.
    const Place& Soon(const std::string& inKey, const std::function<glm::vec2()>& inOwnSize,
                      glm::ivec2 inLargest, const std::function<Picture()>& inMake);
    // One opaque white pixel, for plain colours. It is in the texture used last, so that both are drawn
    // together.
    const Place& White();

    // Copies pictures that other threads have finished to the graphics card.
    void TakeDone();
    // To call between two frames: drops textures that are hardly used any more.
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
