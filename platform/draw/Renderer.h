#pragma once
// Base of the components that cameras see.

#include "platform/base/Colour.h"
#include "platform/draw/CommandBuffer.h"
#include "platform/scene/Component.h"

// What a camera tells the renderers that it draws.
struct View {
    CommandBuffer& buffer;
    glm::mat4 toClip;        // from the world
    glm::mat4 camera;        // to the world: its right, up, forward and place
    bool isSmooth;           // if false, speed matters more than fine edges and lines
    bool isTransparentRound; // the second round, after all that is opaque, from far to near

    // False if no corner of a box can be in sight.
    bool CanSee(const Mesh::Bounds& inBounds, const glm::mat4& inPlace) const;
};

class Renderer : public Component {
public:
    COMPONENT(Renderer, Component, layer)

    Renderer();
    ~Renderer() override;

    int32_t layer = 0; // 0 to 31; cameras choose which they see

    // Does a piece of what has to be drawn before a camera can draw, such as a shadow. False if there is
    // nothing left.
    virtual bool Prepare() { return false; }
    virtual void Draw(View&) {}

    // In the order in which they were created, including those that are off.
    static const std::vector<Renderer*>& All() { return sAll; }

private:
    static inline std::vector<Renderer*> sAll;
};
