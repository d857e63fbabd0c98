/*
 * Passes a sun's light and its sky to the values that the screen shares with the shaders, in each
 * LateStep. Other kinds of light, or a run without a screen, change nothing.
 */
#include "platform/draw/Light.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"

#include <glm/exponential.hpp>
#include <glm/geometric.hpp>

COMPONENT_TYPE(Light)

namespace {

// Intensity is applied after the power, so doubling it doubles the light; a shown 0.5 becomes
// about 0.22 before that.
glm::vec4 Linear(const Colour& inColour, float inIntensity) {
    glm::vec3 shown(inColour.r, inColour.g, inColour.b);
    return glm::vec4(glm::pow(shown, glm::vec3(2.2f)) * inIntensity, 0);
}

}

void Light::LateStep() {
    Screen* screen = Screen::Find();
    if (kind != Kind::Sun || !screen) return;
    ShaderValues& values = screen->values;
    values.Set("_SunDirection", glm::vec4(GetObject().GetTransform().Forward(), 0));
    // Linear leaves w at 0, so adding the spread there doesn't touch the colour.
    values.Set("_SunColor", Linear(colour, intensity) + glm::vec4(0, 0, 0, spread));
    values.Set("_AmbientColor", Linear(sky, skyIntensity));
    glm::vec4 around = Linear(horizon, skyIntensity), ground = around * 0.5f; // it reflects half
    glm::vec4 east(0), north(0);
    if (surroundings) {
        // The weights add up to 1, so a grey horizon of 0.4 has a brightness of 0.4; a ground
        // share of 0.25 then gives 0.1.
        float brightness = glm::dot(glm::vec3(around), glm::vec3(0.3f, 0.59f, 0.11f));
        around = glm::vec4(brightness * surroundings->colour, 0);
        east = glm::vec4(brightness * surroundings->east, 0);
        north = glm::vec4(brightness * surroundings->north, 0);
        ground = glm::vec4(brightness * surroundings->ground, 0);
    }
    values.Set("_HorizonColor", around);
    values.Set("_EastColor", east);
    values.Set("_NorthColor", north);
    values.Set("_GroundColor", ground);
}
