/*
 * Finds out what a picture's name stands for, and gets its place in the atlas. A sprite is at
 * first just a name; Find looks it up when something is first asked of it and keeps the result,
 * which sprites of the same name share. Sprites made from pixels or a texture bring their data
 * along and never look for a file. Show picks the way to draw from which part of the data is set.
 */
#include "platform/ui/Sprite.h"

#include "platform/base/ContentFile.h"
#include "platform/draw/Svg.h"
#include "platform/draw/Texture.h"
#include "platform/ui/DrawnPicture.h"
#include "platform/ui/FieldReader.h"

#include <filesystem>
#include <fstream>
#include <sstream>

RECORD_TYPE(Sprite)

struct Sprite::Data {
    // Empty for all but files; Show takes data without a texture, drawing or path to be pixels.
    std::string path;
    std::string key; // of pixels in the atlas
    ::Picture picture;
    std::shared_ptr<Texture> texture;
    DrawPicture draw;
    glm::vec2 size{0};
    bool isVector = false;
    bool takesInk = false;
};

namespace {

// The path of a picture's file, or empty if there is none. If a name has several files, the SVG
// wins over the PNG, and that over the JPEG. With the error code, a failed check counts as no file
// instead of throwing.
std::string PathOf(const std::string& inName) {
    std::error_code error;
    for (const char* suffix : {".svg", ".png", ".jpg"}) {
        std::string path = ContentFile::Folder() + "/" + inName + suffix;
        if (std::filesystem::exists(path, error)) return path;
    }
    return "";
}

// An icon needs only its own name: "goal" is icons/goal.
bool ReadSprite(void* outValue, std::string_view inText) {
    static std::unordered_map<std::string, std::string> names; // scenes repeat them by the hundred
    auto name = names.try_emplace(std::string(inText)).first;
    // A file directly under the content folder comes before an icon of the same name.
    for (const char* folder : {"", "icons/"})
        if (name->second.empty() && !PathOf(folder + name->first).empty())
            name->second = folder + name->first;
    // A name that wasn't found stays empty in the map, so it is looked for again the next time.
    if (name->second.empty()) return false;
    *static_cast<Sprite*>(outValue) = Sprite(name->second);
    return true;
}

// Registers the reader while static variables are set up; the constant itself is only there to
// make that happen.
const bool isFormAdded = FieldReader::AddOwn(Sprite::Type(), ReadSprite,
                                             "a picture of the content, such as goal or faces/unknown");

// Inside a function, so that the map exists even if another file's static variables add drawings
// to it.
std::unordered_map<std::string, std::pair<glm::vec2, DrawPicture>>& Drawings() {
    static std::unordered_map<std::string, std::pair<glm::vec2, DrawPicture>> drawings;
    return drawings;
}

// Whether nothing but white is painted.
bool IsWhite(const std::string& inSvg) {
    // Looks at attribute values that start with "#" and compares the six characters after it.
    // FFFFFF and ffffff pass; a short form such as fff counts as another colour.
    for (size_t at = inSvg.find("=\"#"); at != std::string::npos; at = inSvg.find("=\"#", at + 1))
        if (inSvg.compare(at + 3, 6, "FFFFFF") != 0 && inSvg.compare(at + 3, 6, "ffffff") != 0) return false;
    return true;
}

}

Sprite::Sprite(std::string inName, Picture inPicture) : mName(std::move(inName)), mIsMade(true) {
    static int count = 0;
    auto data = std::make_shared<Data>();
    // The number keeps two made pictures apart in the atlas even if they have the same name.
    data->key = fmt::format("made {}", ++count);
    // The size has to be read before the picture is moved away.
    data->size = glm::vec2(inPicture.width, inPicture.height);
    data->picture = std::move(inPicture);
    mData = std::move(data);
}

Sprite::Sprite(std::string inName, std::shared_ptr<Texture> inTexture)
    : mName(std::move(inName)), mIsMade(true) {
    auto data = std::make_shared<Data>();
    data->size = glm::vec2(inTexture->Width(), inTexture->Height());
    data->texture = std::move(inTexture);
    mData = std::move(data);
}

bool Sprite::Exists(const std::string& inName) { return !PathOf(inName).empty(); }

Sprite DrawnPicture(const std::string& inName, glm::vec2 inSize, DrawPicture inDraw) {
    // The first drawing under a name stays; later calls with that name don't replace it.
    Drawings().try_emplace(inName, inSize, std::move(inDraw));
    return Sprite(inName);
}

const Sprite::Data& Sprite::Find() const {
    if (mData) return *mData;
    static std::unordered_map<std::string, std::shared_ptr<const Data>> files;
    // If the lookup below throws, the entry stays null, and the next call tries again.
    auto& known = files[mName];
    if (!known) {
        auto data = std::make_shared<Data>();
        // Drawings come before files, so a drawing hides a file of the same name.
        if (auto drawing = Drawings().find(mName); drawing != Drawings().end()) {
            std::tie(data->size, data->draw) = drawing->second;
            mData = known = data;
            return *mData;
        }
        data->path = PathOf(mName);
        if (data->path.empty()) throw ContentError("There is no picture " + mName);
        data->isVector = data->path.ends_with(".svg");
        if (data->isVector) {
            std::string svg = (std::ostringstream() << std::ifstream(data->path).rdbuf()).str();
            data->takesInk = IsWhite(svg);
            data->size = FindSvgSize(svg);
        } else {
            // Decoded here only for its size; Show gives the atlas the path, not these pixels.
            Picture picture = LoadPicture(data->path);
            data->size = glm::vec2(picture.width, picture.height);
        }
        known = data;
    }
    mData = known;
    return *mData;
}

// Without a name there is nothing to find, and Find would throw.
std::string Sprite::Path() const { return mName.empty() ? "" : Find().path; }
glm::vec2 Sprite::Size() const { return mName.empty() ? glm::vec2(0) : Find().size; }
bool Sprite::TakesInk() const { return !mName.empty() && Find().takesInk; }

Atlas::Place Sprite::Show(Atlas& inAtlas, glm::ivec2 inSize) const {
    const Data& data = Find();
    if (data.texture) return {data.texture, {0, 0}, {1, 1}, data.texture->Width(), data.texture->Height()};
    // The size is part of the key, so each size is drawn for itself. The last function holds
    // copies of the drawing and the size, and so doesn't depend on this sprite.
    if (data.draw)
        return inAtlas.Soon(
            fmt::format("{} {}x{}", mName, inSize.x, inSize.y), [&] { return data.size; }, inSize,
            [draw = data.draw, inSize] { return draw(inSize); });
    if (data.path.empty()) return inAtlas.Get(data.key, [&] { return data.picture; });
    // Only a vector picture is asked for at the wanted size.
    return inAtlas.File(data.path, data.isVector ? inSize : glm::ivec2(0));
}
