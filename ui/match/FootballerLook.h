#pragma once
// How somebody looks in 3D: as in his portrait, which is a drawing of plain shapes.

#include "platform/base/Colour.h"

#include <string>
#include <string_view>

struct FootballerLook {
    Colour skin{0.85f, 0.64f, 0.47f, 1};
    Colour hair{0.19f, 0.13f, 0.1f, 1};
    std::string hairMesh; // of the skeleton; empty for a bald head
    bool hasBeard = false;

    // By the key of his picture. Where there is none, some look that is always the same.
    static FootballerLook Get(const std::string& inImageKey);
    static FootballerLook Read(std::string_view inDrawing);
};
