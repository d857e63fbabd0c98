#pragma once
// The components of one object that the interface works with: looked up once, used in every frame.

#include "platform/ui/Rectangle.h"

class Canvas;
class ClipRectangle;
class Graphic;
class LayoutGroup;
class Mask;
class OpacityGroup;
class ScrollView;

struct Rectangle::Parts {
    size_t componentCount = 0; // at the look-up, to notice components that were added since
    Canvas* canvas = nullptr;
    OpacityGroup* opacity = nullptr;
    ClipRectangle* clip = nullptr;
    Mask* mask = nullptr;
    LayoutGroup* group = nullptr;
    ScrollView* scroll = nullptr;
    std::vector<Graphic*> graphics;
    std::vector<Component*> handlers; // of pointers
};
