/*
 * LateStep collects the places where the object has been and drops those that are too old. Draw
 * builds the band anew from them, since its shape depends on the camera and its colours on the
 * time.
 */
#include "platform/draw/Trail.h"

#include "platform/base/Clock.h"
#include "platform/scene/Transform.h"

COMPONENT_TYPE(Trail)

void Trail::LateStep() {
    double now = Clock::GameSeconds();
    while (!mPoints.empty() && mPoints.front().time < now - seconds)
        mPoints.pop_front();
    glm::vec3 place = Transform::WorldMatrix(GetObject())[3];
    // While the object rests no points are added, so the band shrinks away as the old ones go.
    if (mPoints.empty() || mPoints.back().place != place) mPoints.push_back({place, now});
}

void Trail::Draw(View& ioView) {
    if (!ioView.isTransparentRound || mPoints.size() < 2) return;
    mMesh->vertices.clear();
    mMesh->parts.assign(1, {});
    Mesh::Part& part = mMesh->parts[0];
    glm::vec3 eye = ioView.camera[3];
    for (size_t i = 0; i < mPoints.size(); i++) {
        const Point& point = mPoints[i];
        // From the point before to the point after; at either end, the point itself replaces the
        // missing neighbour.
        glm::vec3 way = mPoints[std::min(i + 1, mPoints.size() - 1)].place - mPoints[i ? i - 1 : 0].place;
        // Its broad side to the camera.
        glm::vec3 across = glm::cross(way, eye - point.place);
        float length = glm::length(across);
        across = length > 0 ? across * (width / 2 / length) : glm::vec3(0);

        auto age = static_cast<float>(Clock::GameSeconds() - point.time) / seconds;
        Colour32 colour = Blend(newest, oldest, age).Packed();
        mMesh->vertices.push_back({.position = point.place - across, .colour = colour});
        mMesh->vertices.push_back({.position = point.place + across, .colour = colour});
        // Each point has two vertices: point 3 adds 6 and 7 and the triangles 4, 5, 6 and 6, 5, 7.
        auto next = static_cast<uint32_t>(2 * i);
        if (i > 0) part.insert(part.end(), {next - 2, next - 1, next, next, next - 1, next + 1});
    }
    mMesh->Changed();
    ioView.buffer.Draw(mMesh, 0, glm::mat4(1), Material::Get("Plain"));
}
