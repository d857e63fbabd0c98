#pragma once
// Input from the user, the phone or a script.

#include "platform/base/Enum.h"

#include <glm/vec2.hpp>
#include <string>

struct InputEvent {
    CLASS_ENUM(Kind, PointerDown, PointerMove, PointerUp, Scroll, Text, Key, Back, // the user's
               Pause, Resume, FocusLost, FocusGained, LowMemory, Quit) // the phone's or the desktop's
    CLASS_ENUM(EditKey, None, Backspace, Delete, Left, Right, Home, End, Return)

    Kind kind = Kind::PointerMove;
    // 0 is the first finger or the left mouse button, 1 the second finger or the right button, and so on. A
    // mouse that moves without a button is pointer 0 as well.
    int pointer = 0;
    glm::vec2 position{0}; // device pixels from the bottom left
    glm::vec2 scroll{0};   // steps of the wheel, to the right and away from the user
    std::string text;      // typed or pasted, UTF-8
    EditKey key = EditKey::None;
};
