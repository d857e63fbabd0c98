#pragma once
// Light from where its object stands, along the object's z axis.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <glm/vec3.hpp>
#include <optional>

class Light : public Component {
public:
    // A sun lights every mesh in each frame, together with the sky. The others are there to be baked into
    // textures.
    CLASS_ENUM(Kind, Sun, Spot, Point)
    COMPONENT(Light, Component, kind, colour, intensity, range, angle, sky, horizon, skyIntensity, spread)

    Kind kind = Kind::Sun;
    Colour colour{1, 0.867f, 0.69f, 1}; // late afternoon
    float intensity = 1.34f;
    float range = 10;
    float angle = 30; // of the whole cone, in degrees

    // Of a sun's day
    Colour sky{0.525f, 0.69f, 0.737f, 1};
    Colour horizon{0.973f, 0.851f, 0.643f, 1};
    float skyIntensity = 0.56f;
    float spread = 0; // the share of its light that comes from all sides

    // What the land around adds to that sky, as shares of the horizon's brightness. Without any, all sides
    // are alike.
    struct Surroundings {
        glm::vec3 colour;      // on what looks to the side
        glm::vec3 east, north; // so much more on what looks there, and less on the other side
        glm::vec3 ground;      // on what looks down
    };
    std::optional<Surroundings> surroundings;

protected:
    void LateStep() override;
};
