#include "platform/draw/Light.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"

#include <glm/exponential.hpp>

COMPONENT_TYPE(Light)

namespace {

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
    values.Set("_SunColor", Linear(colour, intensity) + glm::vec4(0, 0, 0, spread));
    values.Set("_AmbientColor", Linear(sky, skyIntensity));
    values.Set("_HorizonColor", Linear(horizon, skyIntensity));
}
