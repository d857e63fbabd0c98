#pragma once
// Marks on the grass under the footballers in the stadium: which team each is in, where he looks, and who has
// the ball. Down there they hide neither a face nor the ball.

#include "platform/base/Fields.h"
#include "platform/draw/Renderer.h"

#include <glm/vec3.hpp>

class FootballerMarks : public Renderer {
public:
    COMPONENT(FootballerMarks, Renderer, own, opponent, onBall)

    Colour own, opponent, onBall;

    void Clear();
    struct Mark {
        glm::vec3 place;
        float yaw;
        bool isOwn, hasBall;
        Colour shirt;
        float overview; // 0 to 1: in the view of the whole pitch he gets a disc in the colour of his shirt
    };
    void Add(const Mark& inMark);
    void AddBall(glm::vec3 inPlace, float inOverview); // after all footballers

    void Draw(View& ioView) override;

private:
    void AddRing(glm::vec3 inPlace, float inInner, float inOuter, Colour32 inColour);

    std::shared_ptr<Mesh> mMesh = std::make_shared<Mesh>();
};
