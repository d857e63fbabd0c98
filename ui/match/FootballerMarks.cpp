#include "ui/match/FootballerMarks.h"

#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(FootballerMarks)

void FootballerMarks::Clear() {
    mMesh->vertices.clear();
    mMesh->parts.assign(1, {});
}

void FootballerMarks::Add(glm::vec3 inPlace, float inYaw, bool inIsOwn, bool inHasBall) {
    constexpr float height = 0.02f, radius = 0.62f, width = 0.1f, tip = 0.34f, halfTip = 0.3f; // metres
    inPlace.y = height;
    Colour32 colour = (inIsOwn ? own : opponent).Packed();
    AddRing(inPlace, radius - width, radius, colour);
    if (inHasBall) AddRing(inPlace, radius + 0.06f, radius + 0.2f, onBall.Packed());

    float base = inHasBall ? radius + 0.24f : radius + 0.04f;
    glm::vec3 ahead(std::sin(inYaw), 0, std::cos(inYaw)), right(ahead.z, 0, -ahead.x);
    auto first = static_cast<uint32_t>(mMesh->vertices.size());
    for (glm::vec3 corner :
         {ahead * base - right * halfTip, ahead * (base + tip), ahead * base + right * halfTip})
        mMesh->vertices.push_back(
            {.position = inPlace + corner, .colour = inHasBall ? onBall.Packed() : colour});
    mMesh->parts[0].insert(mMesh->parts[0].end(), {first, first + 1, first + 2});
}

void FootballerMarks::AddRing(glm::vec3 inPlace, float inInner, float inOuter, Colour32 inColour) {
    constexpr uint32_t corners = 20;
    auto first = static_cast<uint32_t>(mMesh->vertices.size());
    for (uint32_t i = 0; i < corners; i++) {
        float angle = glm::two_pi<float>() * static_cast<float>(i) / corners;
        glm::vec3 way(std::sin(angle), 0, std::cos(angle));
        mMesh->vertices.push_back({.position = inPlace + way * inInner, .colour = inColour});
        mMesh->vertices.push_back({.position = inPlace + way * inOuter, .colour = inColour});
        uint32_t one = first + 2 * i, next = first + 2 * ((i + 1) % corners);
        mMesh->parts[0].insert(mMesh->parts[0].end(), {one, one + 1, next + 1, one, next + 1, next});
    }
}

void FootballerMarks::Draw(View& ioView) {
    if (!ioView.isTransparentRound || mMesh->vertices.empty()) return;
    mMesh->Changed();
    ioView.buffer.Draw(mMesh, 0, glm::mat4(1), Material::Get("Plain"));
}
