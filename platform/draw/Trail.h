#pragma once
// A band behind something that moves: where it has been in the last moments.

#include "platform/base/Fields.h"
#include "platform/draw/Renderer.h"

#include <deque>

class Trail : public Renderer {
public:
    COMPONENT(Trail, Renderer, seconds, width, newest, oldest)

    float seconds = 0.5f; // until the oldest part is gone
    float width = 0.2f;
    Colour newest{1, 1, 1, 1};
    Colour oldest{1, 1, 1, 0};

    void Clear() { mPoints.clear(); }

    void Draw(View& ioView) override;

protected:
    void LateStep() override;
    void Disabled() override { Clear(); }

private:
    struct Point {
        glm::vec3 place;
        double time;
    };
    std::deque<Point> mPoints; // oldest first
    std::shared_ptr<Mesh> mMesh = std::make_shared<Mesh>();
};
