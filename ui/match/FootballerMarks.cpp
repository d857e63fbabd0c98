/*
 * Gathers flat triangles for all marks in one mesh and draws them in a single call. For each new
 * picture Clear comes first, then Add for the footballers, then AddBall; Draw hands over whatever
 * has been gathered since. Colours lie in the vertices, so one plain material is enough.
 */
#include "ui/match/FootballerMarks.h"

#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(FootballerMarks)

void FootballerMarks::Clear() {
    mMesh->vertices.clear();
    // Add and AddRing append to part 0, so it has to exist before either is called.
    mMesh->parts.resize(1);
    mMesh->parts[0].clear();
}

void FootballerMarks::Add(const Mark& inMark) {
    constexpr float height = 0.02f, largest = 2.6f; // metres; size from afar, where 1 is that from near by
    // Marks grow as the view moves away: an overview of 0 gives size 1 and a radius of 0.62 m, 0.5
    // gives 1.8, and 1 gives 2.6 and about 1.61 m.
    float size = 1 + (largest - 1) * inMark.overview;
    float radius = 0.62f * size, width = 0.1f * size, tip = 0.34f * size, halfTip = 0.3f * size;
    glm::vec3 place(inMark.place.x, height, inMark.place.z);
    Colour32 colour = (inMark.isOwn ? own : opponent).Packed();
    if (inMark.overview > 0) {
        Colour shirt = inMark.shirt;
        shirt.a = inMark.overview;
        AddRing(place, 0, radius - width, shirt.Packed());
    }
    AddRing(place, radius - width, radius, colour);
    if (inMark.hasBall) AddRing(place, radius + 0.06f * size, radius + 0.2f * size, onBall.Packed());

    // The arrow starts 0.04 outside the outermost ring, which with the ball ends at 0.2. A yaw of
    // 0 points along z.
    float base = radius + (inMark.hasBall ? 0.24f : 0.04f) * size;
    glm::vec3 ahead(std::sin(inMark.yaw), 0, std::cos(inMark.yaw)), right(ahead.z, 0, -ahead.x);
    auto first = static_cast<uint32_t>(mMesh->vertices.size());
    for (glm::vec3 corner :
         {ahead * base - right * halfTip, ahead * (base + tip), ahead * base + right * halfTip})
        mMesh->vertices.push_back(
            {.position = place + corner, .colour = inMark.hasBall ? onBall.Packed() : colour});
    mMesh->parts[0].insert(mMesh->parts[0].end(), {first, first + 1, first + 2});
}

void FootballerMarks::AddBall(glm::vec3 inPlace, float inOverview) {
    // Slightly higher than the footballers' marks at 0.02, so the two don't lie in one plane.
    constexpr float height = 0.03f, radius = 0.9f;
    if (inOverview <= 0) return;
    inPlace.y = height;
    Colour light = own;
    light.a = inOverview;
    AddRing(inPlace, 0, radius, light.Packed());
}

void FootballerMarks::AddRing(glm::vec3 inPlace, float inInner, float inOuter, Colour32 inColour) {
    constexpr uint32_t corners = 20;
    auto first = static_cast<uint32_t>(mMesh->vertices.size());
    for (uint32_t i = 0; i < corners; i++) {
        float angle = glm::two_pi<float>() * static_cast<float>(i) / corners;
        glm::vec3 way(std::sin(angle), 0, std::cos(angle));
        mMesh->vertices.push_back({.position = inPlace + way * inInner, .colour = inColour});
        mMesh->vertices.push_back({.position = inPlace + way * inOuter, .colour = inColour});
        // The remainder joins corner 19 to corner 0 and closes the ring. An inner radius of 0
        // makes a full disc, as half of the triangles then have no area.
        uint32_t one = first + 2 * i, next = first + 2 * ((i + 1) % corners);
        mMesh->parts[0].insert(mMesh->parts[0].end(), {one, one + 1, next + 1, one, next + 1, next});
    }
}

void FootballerMarks::Draw(View& ioView) {
    if (!ioView.isTransparentRound || mMesh->vertices.empty()) return;
    mMesh->Changed();
    ioView.buffer.Draw(mMesh, 0, glm::mat4(1), Material::Get("Plain"));
}
