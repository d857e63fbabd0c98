#pragma once
// A picture that images show, by name: "icons/goal" is content/icons/goal.svg, .png or .jpg.

#include "platform/base/Record.h"
#include "platform/draw/Atlas.h"

class Sprite {
public:
    Sprite() = default; // no picture
    explicit Sprite(std::string inName) : mName(std::move(inName)) {}
    Sprite(std::string inName, Picture inPicture); // not from a file, such as a face or a club's badge
    Sprite(std::string inName, std::shared_ptr<Texture> inTexture); // such as what a camera sees

    const std::string& Name() const { return mName; }
    explicit operator bool() const { return !mName.empty(); }
    bool operator==(const Sprite& inOther) const {
        return mName == inOther.mName && (mData == inOther.mData || !mIsMade || !inOther.mIsMade);
    }

    std::string Path() const; // of its file; empty for one that has none
    static bool Exists(const std::string& inName);
    glm::vec2 Size() const; // of the original picture
    // Whether it is all white, and so shown in the colour of the text beside it.
    bool TakesInk() const;
    // At a size in device pixels.
    Atlas::Place Show(Atlas& inAtlas, glm::ivec2 inSize) const;

    RECORD(Sprite, mName)

private:
    struct Data;
    const Data& Find() const; // throws if there is no such file

    std::string mName;
    mutable std::shared_ptr<const Data> mData;
    bool mIsMade = false; // not from a file
};
