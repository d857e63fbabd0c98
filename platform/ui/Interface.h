#pragma once
// All that is flat on the screen: it lays it out, draws it, and brings it the player's touches. There is one,
// made after the host and before the first scene:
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

    // The topmost element at a point that takes touches; null where there is none. Device pixels.
    Object* ElementAt(glm::vec2 inPoint) const;

    void Paint(Painter& outPainter, Atlas& inAtlas) const;
    // One canvas of the world, in its own units.
    static void Paint(const Rectangle& inCanvas, Brush& ioBrush);

private:
    static inline Interface* sCurrent = nullptr;

    World& mWorld;
    Pointers mPointers;
    Subscription mInput;
    Subscription mPainting;
};
