#pragma once
// A program of the graphics card, made from the text of its two halves.

#include <cstdint>
#include <string>
#include <string_view>

class Program {
public:
    // `inHead` comes before both and can tell them apart by VERTEX and FRAGMENT. Throws with the compiler's
    // words.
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
