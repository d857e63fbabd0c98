/*
 * Packs pictures into shared texture pages and finds them again by key. A request goes through
 * Get: on a miss it makes the picture, Store finds room on a page and copies the pixels, and Use
 * marks the page as needed in this frame. Soon reserves the room first and has the pixels
 * delivered later by another thread. EndFrame reads those marks, drops pages and moves the frame
 * counter on, so a Place reference must not be kept beyond it.
 */
#include "platform/draw/Atlas.h"

#include "platform/base/Files.h"
#include "platform/draw/Svg.h"
#include "platform/draw/Texture.h"

#include <glm/common.hpp>

namespace {

constexpr glm::ivec2 pageSize(2048, 1024);
// A larger picture has a texture to itself.
constexpr int largestShared = 680;
constexpr int64_t framesKept = 300;
// The white pixel is at the bottom of each texture, surrounded by more white ones.
constexpr int whiteSide = 3;

// A picture with its edge pixels repeated around it, so that a stretched picture does not take on its
// neighbour's colours.
Picture Framed(const Picture& inPicture, glm::ivec2 inSize) {
    // The result measures inSize plus the frame, whatever size inPicture has: missing columns and
    // rows repeat the last pixel, surplus ones are cut off. If inSize is 4 wide, a row has 6
    // pixels: a picture 4 wide gives 1 + 4 + 1, one 10 wide gives 1 + 5 + 0.
    Picture framed{inSize.x + 2, inSize.y + 2, {}};
    framed.pixels.reserve(static_cast<size_t>(framed.width) * framed.height);
    for (int y = 0; y < framed.height; y++) {
        const uint32_t* row =
            &inPicture
                 .pixels[static_cast<size_t>(std::clamp(y - 1, 0, inPicture.height - 1)) * inPicture.width];
        int copied = std::min(inPicture.width, framed.width - 1);
        framed.pixels.push_back(row[0]);
        framed.pixels.insert(framed.pixels.end(), row, row + copied);
        framed.pixels.insert(framed.pixels.end(), static_cast<size_t>(framed.width - 1 - copied),
                             row[inPicture.width - 1]);
    }
    return framed;
}

glm::vec2 FindOwnSize(const std::string& inPath) {
    auto file = Files::Read(inPath);
    if (!file) throw std::runtime_error("No picture: " + inPath);
    return FindSvgSize(AsText(*file));
}

}

const Atlas::Place& Atlas::Get(const std::string& inKey, const std::function<Picture()>& inMake) {
    auto found = mEntries.find(inKey);
    if (found == mEntries.end()) {
        // Made first: it may ask for other pictures, or fail.
        Picture picture = inMake();
        Entry entry;
        entry.page = &Store(picture, entry.place);
        found = mEntries.insert_or_assign(inKey, std::move(entry)).first;
    }
    Entry& entry = found->second;
    // Use comes before the area is added, as it sets usedArea to zero at the page's first use in a
    // frame. The check of lastUse then counts a picture once per frame, however often it is asked
    // for.
    Use(*entry.page);
    if (entry.lastUse != mFrame)
        entry.page->usedArea += static_cast<int64_t>(entry.place.width) * entry.place.height;
    entry.lastUse = mFrame;
    return entry.place;
}

const Atlas::Place& Atlas::File(const std::string& inPath, glm::ivec2 inLargest) {
    std::string key = fmt::format("{} {}x{}", inPath, inLargest.x, inLargest.y);
    if (!inPath.ends_with(".svg") || inLargest.x <= 0 || inLargest.y <= 0)
        return Get(key, [&] { return LoadPicture(inPath, inLargest); });
    return Soon(
        key, [&] { return FindOwnSize(inPath); }, inLargest, [=] { return LoadPicture(inPath, inLargest); });
}

const Atlas::Place& Atlas::Soon(const std::string& inKey, const std::function<glm::vec2()>& inOwnSize,
                                glm::ivec2 inLargest, const std::function<Picture()>& inMake) {
    std::optional<glm::ivec2> size;
    const Place& place = Get(inKey, [&] {
        // A picture of 20 x 10 in a room of 100 x 100 has the ratios 5 and 10; the smaller one
        // wins and gives 100 x 50.
        glm::vec2 own = glm::max(inOwnSize(), 1.0f), room = glm::vec2(inLargest) / own;
        size = glm::clamp(glm::ivec2(glm::ceil(own * std::min(room.x, room.y))), glm::ivec2(1), inLargest);
        return Picture{size->x, size->y, {}};
    });
    // The size is set only if Get had to make the entry. Otherwise the pixels were ordered by an
    // earlier call.
    if (!size) return place;
    glm::vec2 whole(place.texture->Width(), place.texture->Height());
    // Undoes the sum in Store: uvMin lies one pixel inside the frame, so 4 / 2048 becomes 4 again
    // and the frame begins at 3.
    glm::ivec2 corner = glm::ivec2(glm::round(place.uvMin * whole)) - 1;
    place.texture->WriteSoon(corner.x, corner.y, Workers::Piece<Picture>([inMake, size = *size] {
                                 return Texture::Prepare(Framed(inMake(), size));
                             }));
    return place;
}

const Atlas::Place& Atlas::White() {
    Use(mLastPage ? *mLastPage : AddPage(pageSize));
    return mLastPage->white;
}

void Atlas::Use(Page& inPage) {
    mLastPage = &inPage;
    if (inPage.lastUse != mFrame) inPage.usedArea = 0;
    inPage.lastUse = mFrame;
}

Atlas::Page& Atlas::AddPage(glm::ivec2 inSize) {
    auto texture = std::make_shared<Texture>(inSize.x, inSize.y, Texture::Options());
    auto page = std::make_unique<Page>(Page{texture, Skyline(inSize.x, inSize.y)});
    page->texture->Write(0, 0,
                         {whiteSide, whiteSide, std::vector<uint32_t>(whiteSide * whiteSide, 0xFFFFFFFF)});
    glm::vec2 centre = glm::vec2(whiteSide / 2.0f) / glm::vec2(inSize);
    page->white = {page->texture, centre, centre, 1, 1};
    page->room.Add({whiteSide, whiteSide});
    mPages.push_back(std::move(page));
    return *mPages.back();
}

Atlas::Page& Atlas::Store(const Picture& inPicture, Place& outPlace) {
    glm::ivec2 framed = glm::ivec2(inPicture.width, inPicture.height) + 2;
    Page* page = nullptr;
    std::optional<glm::ivec2> place;
    if (std::max(framed.x, framed.y) > largestShared) {
        // A picture of 1000 x 500 is 1002 x 502 with its frame and gets a page of 1002 x 505,
        // whose extra rows leave room for the white square.
        page = &AddPage(framed + glm::ivec2(0, whiteSide));
        place = page->room.Add(framed);
    }
    for (size_t i = 0; i < mPages.size() && !place; i++) {
        page = mPages[i].get();
        place = page->room.Add(framed);
    }
    if (!place) {
        page = &AddPage(pageSize);
        place = page->room.Add(framed);
        mHasGrown = true;
    }

    // Soon passes a picture without pixels, which only takes up room.
    if (!inPicture.pixels.empty())
        page->texture->Write(place->x, place->y, Framed(inPicture, {inPicture.width, inPicture.height}));
    glm::vec2 size(page->texture->Width(), page->texture->Height());
    glm::vec2 corner = *place + 1;
    outPlace = {page->texture, corner / size, (corner + glm::vec2(inPicture.width, inPicture.height)) / size,
                inPicture.width, inPicture.height};
    return *page;
}

void Atlas::Drop(const Page& inPage) {
    // The entries go first because they point to the page. The page itself goes last, since inPage
    // refers to it.
    std::erase_if(mEntries, [&](auto& inEntry) { return inEntry.second.page == &inPage; });
    if (mLastPage == &inPage) mLastPage = nullptr;
    std::erase_if(mPages, [&](auto& inEach) { return inEach.get() == &inPage; });
}

void Atlas::TakeDone() {
    for (auto& page : mPages)
        page->texture->TakeAwaited({});
}

void Atlas::EndFrame() {
    // Backwards, so that dropping a page doesn't move those still to be looked at.
    for (size_t i = mPages.size(); i-- > 0;) {
        const Page& page = *mPages[i];
        // If a new page was needed, pages that mostly hold pictures no longer shown are dropped. What is
        // still needed of them will be made again.
        int64_t area = static_cast<int64_t>(page.texture->Width()) * page.texture->Height();
        bool isMostlyOld =
            mHasGrown && i + 1 < mPages.size() && (page.lastUse != mFrame || page.usedArea < area / 3);
        // A page last used in frame 10 goes at the end of frame 311.
        if (isMostlyOld || page.lastUse + framesKept < mFrame) Drop(page);
    }
    mHasGrown = false;
    mFrame++;
}
