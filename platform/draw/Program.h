#pragma once
// A program of the graphics card, compiled from the text of its two shaders.

#include <cstdint>
#include <string>
#include <string_view>

class Program {
public:
    // `inHead` is put in front of both, and can tell them apart by VERTEX and FRAGMENT. Throws with the
    // compiler's message.
    Program(std::string_view inHead, std::string_view inVertex, std::string_view inFragment);
    ~Program();
    Program(const Program&) = delete;
    Program& operator=(const Program&) = delete;

    void Use() const;
    int Place(const char* inUniform) const; // -1 if there is none
    uint32_t Handle() const { return mHandle; }

private:
    uint32_t mHandle;
};
