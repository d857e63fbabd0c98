#pragma once
// Lays out and draws everything flat on the screen, and passes the user's touches on to it. There is one,
// created after the host and before the first scene:
//
//     World world;
//     Host host(world, {});
//     Interface interface(world);

#include "platform/base/Event.h"
#include "platform/ui/Pointer.h"

class Atlas;
class Brush;
class Painter;
class Rectangle;
class Scene;
class World;

class Interface {
public:
    // Takes input and screen from the host, if there is one, and builds the world's scenes from their files.
    explicit Interface(World& inWorld);
    ~Interface();
    Interface(const Interface&) = delete;
    Interface& operator=(const Interface&) = delete;

    static Interface& Get(); // throws if there is none
    static Interface* Find() { return sCurrent; }

    Pointers& GetPointers() { return mPointers; }
    const Pointers& GetPointers() const { return mPointers; }

    // The topmost element that takes touches at a point in device pixels; null if there is none.
    Object* ElementAt(glm::vec2 inPoint) const;

    void Paint(Painter& outPainter, Atlas& inAtlas) const;
    // Draws a canvas that lies in the 3D world, in its own units.
    static void Paint(const Rectangle& inCanvas, Brush& ioBrush);

private:
    static inline Interface* sCurrent = nullptr;

    World& mWorld;
    Pointers mPointers;
    Subscription mInput;
    Subscription mPainting;
};
