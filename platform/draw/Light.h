#pragma once
// Light from where its object stands, along the object's z axis.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

#include <glm/vec3.hpp>
#include <optional>

class Light : public Component {
public:
    // A sun lights every mesh in each frame, together with the sky. The other kinds are only baked into
    // textures.
    CLASS_ENUM(Kind, Sun, Spot, Point)
    COMPONENT(Light, Component, kind, colour, intensity, range, angle, sky, horizon, skyIntensity, spread)

    Kind kind = Kind::Sun;
    Colour colour{1, 0.867f, 0.69f, 1}; // late afternoon
    float intensity = 1.34f;
    float range = 10;
    float angle = 30; // of the whole cone, in degrees

    // The sky around a sun
    Colour sky{0.525f, 0.69f, 0.737f, 1};
    Colour horizon{0.973f, 0.851f, 0.643f, 1};
    float skyIntensity = 0.56f;
    float spread = 0; // the share of its light that comes from all sides

    // Light from the sides and from below that includes what the land around reflects, as shares of the
    // horizon's brightness. Without it, all sides are alike.
    struct Surroundings {
        glm::vec3 colour;      // on faces that look to the side
        glm::vec3 east, north; // more on faces that look there, less on the opposite ones
        glm::vec3 ground;      // on faces that look down
    };
    std::optional<Surroundings> surroundings;

protected:
    void LateStep() override;
};
