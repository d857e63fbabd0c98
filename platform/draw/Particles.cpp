/*
 * Moves small pieces on the processor and builds one mesh of squares from them at each drawing.
 * LateStep ages and moves the pieces and removes those past their lifetime; then it either keeps a
 * box full or emits new ones until playing ends. Draw leaves the pieces as they are and acts only
 * in the transparent round.
 */
#include "platform/draw/Particles.h"

#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(Particles)

void Particles::Enabled() {
    if (playsWhenEnabled) Play();
}

void Particles::Play() {
    mIsEmitting = true;
    // Only the counters start again; pieces still flying from an earlier play stay.
    mPlayed = mWaiting = 0;
    for (int i = 0; i < burst; i++)
        Emit();
}

void Particles::Emit() {
    auto any = [](float inHalf) { return EngineRandom::Range(-inHalf, inHalf); };
    glm::mat4 place = Transform::WorldMatrix(GetObject());
    // A circle at distance 1 along z: a spread of 45 degrees gives it the radius 1. The limit of
    // 89 keeps the tangent from growing without bound.
    glm::vec2 aside = EngineRandom::InsideUnitCircle() * std::tan(glm::radians(std::min(spread, 89.0f)));
    glm::vec3 way = glm::normalize(GetObject().GetTransform().WorldRotation() * glm::vec3(aside, 1));
    // The small addition keeps normalize from dividing by zero if all three numbers are 0.
    if (spread >= 180) way = glm::normalize(glm::vec3(any(1), any(1), any(1)) + 1e-4f);
    mPieces.push_back({place * glm::vec4(any(box.x), any(box.y), any(box.z), 1), way * speed, 0});
}

void Particles::FillBox() {
    auto any = [](float inHalf) { return EngineRandom::Range(-inHalf, inHalf); };
    auto count = static_cast<size_t>(perSecond * lifetime);
    if (mPieces.size() > count) mPieces.resize(count);
    glm::vec3 centre = GetObject().GetTransform().WorldPosition();
    glm::vec3 half = box * glm::vec3(magnified, 1, magnified), size = 2.0f * half;
    // The exchange stores the new value and gives the old. Going from 1 to 3, pieces move three
    // times as far from the centre sideways, so the larger box is filled evenly at once.
    float wider = magnified / std::exchange(mFilledMagnified, magnified);
    for (Piece& piece : mPieces)
        piece.place = centre + (piece.place - centre) * glm::vec3(wider, 1, wider);
    while (mPieces.size() < count) {
        // Emit is used for the velocity; its place, from the turned and unmagnified box, is
        // replaced.
        Emit();
        mPieces.back().place = centre + glm::vec3(any(half.x), any(half.y), any(half.z));
    }
    // Shifts by whole box sizes: at size 10, an offset of 7 rounds to one box and becomes -3.
    // Every side of the box must be above 0, as it is a divisor.
    for (Piece& piece : mPieces)
        piece.place -= size * glm::round((piece.place - centre) / size);
}

void Particles::LateStep() {
    float seconds = Clock::FrameSeconds() * simulationSpeed;
    for (Piece& piece : mPieces) {
        piece.age += fillsBox ? 0 : seconds;
        piece.velocity.y -= gravity * seconds;
        piece.place += piece.velocity * seconds;
    }
    std::erase_if(mPieces, [&](const Piece& inPiece) { return inPiece.age >= lifetime; });

    if (fillsBox) return FillBox();
    if (!mIsEmitting) return;
    // The fraction is carried over: 30 a second over 0.05 seconds is 1.5, so one piece comes now
    // and 0.5 waits.
    mWaiting += perSecond * seconds;
    for (; mWaiting >= 1; mWaiting--)
        Emit();
    mPlayed += seconds;
    // Without a duration, playing ends here at once if there was only a burst.
    if (duration > 0 ? mPlayed >= duration : perSecond <= 0) Stop();
}

void Particles::Draw(View& ioView) {
    if (!ioView.isTransparentRound || mPieces.empty()) return;
    mMesh->vertices.clear();
    mMesh->parts.assign(1, {});
    Mesh::Part& part = mMesh->parts[0];
    glm::vec3 right = ioView.camera[0] * (size * magnified / 2),
              up = ioView.camera[1] * (size * magnified / 2);
    for (const Piece& piece : mPieces) {
        if (clearWithin > 0 && glm::distance(piece.place, glm::vec3(ioView.camera[3])) < clearWithin)
            continue;
        Colour32 colour = Blend(newest, oldest, piece.age / lifetime).Packed();
        // Halved because corners run from -1 to 1: at speed 10 and a stretch of 0.1 the piece is 1
        // long.
        if (stretch > 0) up = piece.velocity * (stretch * magnified / 2);
        // Paper turns as it falls.
        float turned = material == "Plain" && !fillsBox ? piece.velocity.x * 40 + piece.age * 2 : 0;
        glm::vec3 across = right * std::cos(turned) + up * std::sin(turned);
        glm::vec3 along = up * std::cos(turned) - right * std::sin(turned);
        auto first = static_cast<uint32_t>(mMesh->vertices.size());
        for (glm::vec2 corner : {glm::vec2(-1, -1), glm::vec2(-1, 1), glm::vec2(1, 1), glm::vec2(1, -1)})
            mMesh->vertices.push_back({.position = piece.place + across * corner.x + along * corner.y,
                                       .colour = colour,
                                       .uv = corner});
        part.insert(part.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    }
    // The same mesh is refilled each time; without this call the card would keep the earlier
    // vertices.
    mMesh->Changed();
    ioView.buffer.Draw(mMesh, 0, glm::mat4(1), Material::Get(material));
}
