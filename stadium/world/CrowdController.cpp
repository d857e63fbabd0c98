/*
 * Turns the stands into one flat list of seats in world coordinates and draws figures for them,
 * stand by stand. SetupMatch fills the list through FillStand and records the range of each stand
 * that has seats as a block. Draw uploads the list once as a texture and then draws by block,
 * while FindSeat reads the list directly. Because places are fixed at setup, a changed stadium
 * needs SetupMatch again. Step only moves the entrance and excitement values that Draw hands to
 * the shader.
 */
#include "stadium/world/CrowdController.h"

#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/base/EngineRandom.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "stadium/LowPoly.h"
#include "stadium/world/StadiumController.h"
#include "stadium/world/StandRows.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <random>

COMPONENT_TYPE(CrowdController)

namespace {

// A row of the texture is 1024 texels wide, an even number, so both values of a seat lie in the
// same row.
constexpr int texelsPerSeat = 2, seatsPerRow = 512;
constexpr float fadeSeconds = 2;
constexpr float mostFans = 14'000; // larger stadiums keep seats empty: drawing all would be too slow

// The first texture coordinate says what it is: 1 shirt, 2 skin, 3 hair, 4 an arm that goes up. Plain ones
// have an edge in front instead of a face, and no arms: from afar they look alike.
std::shared_ptr<Mesh> MakeSpectator(bool inIsPlain) {
    auto fan = std::make_shared<Mesh>();
    // Labels the vertices whose uv.x is still 0, so it has to be called before faces of the next
    // kind are added.
    auto mark = [&](float inKind, float inShade) {
        for (Mesh::Vertex& vertex : fan->vertices)
            if (vertex.uv.x == 0) vertex.uv = {inKind, inShade};
    };
    // Leaves out the back and the underside. A plain box is two faces that run from the back
    // corners to an edge at x = 0 in front, so a plain figure has 6 faces in all and a detailed
    // one 10.
    auto box = [&](glm::vec3 low, glm::vec3 high) {
        glm::vec3 a = low, b = high;
        for (float x : {a.x, b.x})
            if (inIsPlain)
                LowPoly::AddFace(*fan, {{x, a.y, b.z}, {x, b.y, b.z}, {0, b.y, a.z}, {0, a.y, a.z}},
                                 {x, 0, -1}, 0);
        if (inIsPlain) return;
        LowPoly::AddFace(*fan, {{a.x, a.y, a.z}, {a.x, b.y, a.z}, {b.x, b.y, a.z}, {b.x, a.y, a.z}},
                         {0, 0, -1}, 0);
        for (float x : {a.x, b.x})
            LowPoly::AddFace(*fan, {{x, a.y, a.z}, {x, b.y, a.z}, {x, b.y, b.z}, {x, a.y, b.z}}, {x, 0, 0},
                             0);
    };
    auto top = [&](glm::vec3 low, glm::vec3 high) {
        LowPoly::AddFace(*fan,
                         {{low.x, high.y, low.z},
                          {low.x, high.y, high.z},
                          {high.x, high.y, high.z},
                          {high.x, high.y, low.z}},
                         {0, 1, 0}, 0);
    };
    const float half = inIsPlain ? 0.32f : 0.25f; // of the body's width
    const glm::vec3 bodyLow{-half, 0.25f, -0.14f}, bodyHigh{half, 0.98f, 0.14f};
    constexpr glm::vec3 headLow{-0.15f, 1.02f, -0.14f}, headHigh{0.15f, 1.36f, 0.14f};
    box(bodyLow, bodyHigh);
    top(bodyLow, bodyHigh);
    mark(1, 1);
    box(headLow, headHigh);
    mark(2, 1);
    top(headLow, headHigh);
    mark(3, 1);
    if (inIsPlain) return fan;
    for (float side : {-0.36f, 0.27f})
        LowPoly::AddFace(*fan,
                         {{side, 0.5f, -0.1f},
                          {side, 0.96f, -0.1f},
                          {side + 0.09f, 0.96f, -0.1f},
                          {side + 0.09f, 0.5f, -0.1f}},
                         {0, 0, -1}, 0);
    mark(4, 1);
    return fan;
}

std::shared_ptr<Mesh> MakeFan() { return MakeSpectator(false); }
std::shared_ptr<Mesh> MakePlainFan() { return MakeSpectator(true); }

}

MODEL("Fan", MakeFan)
MODEL("PlainFan", MakePlainFan)

Direction CrowdController::ChooseAwayStand(const StadiumUserData::Stands& inStands) {
    using enum Direction;
    for (Direction direction : {East, West, South, North}) {
        const StadiumStandUserData& stand = inStands.at(static_cast<size_t>(Number(direction)));
        if (stand.level > 0 && !stand.buildJob) return direction;
    }
    return North;
}

Direction CrowdController::SetupMatch(const StadiumUserData::Stands& inStands, float inHomeCrowd,
                                      float inAwayCrowd, bool inUseHalfCrowd) {
    mHomeCrowd = inHomeCrowd;
    mAwayCrowd = inAwayCrowd;
    mUseHalfCrowd = inUseHalfCrowd;
    mAwayDirection = ChooseAwayStand(inStands);
    // Draw builds the texture only when there is none, so the old one has to go, or the new blocks
    // would point into old seats.
    mSeats = nullptr;
    mPlaces.clear();
    mBlocks.clear();
    for (auto& stand : stadiumController->stadiumSections) {
        size_t first = mPlaces.size();
        FillStand(*stand, mPlaces);
        bool isAtHome = !mUseHalfCrowd || stand->GetObject().GetTransform().WorldPosition().x < 0;
        // Blocks count in seats, the list in texels. If the first stand has 300 seats and the
        // second 200, the second begins at texel 600, which gives first = 300 and count = 400 / 2
        // = 200.
        Block block{&*stand, first / texelsPerSeat, (mPlaces.size() - first) / texelsPerSeat, {}, isAtHome};
        // A stand without seats has no first place to start the bounds from.
        if (block.count == 0) continue;
        block.bounds = {mPlaces[first], mPlaces[first]};
        for (size_t i = first; i < mPlaces.size(); i += texelsPerSeat) {
            block.bounds.low = glm::min(block.bounds.low, glm::vec3(mPlaces[i]));
            block.bounds.high = glm::max(block.bounds.high, glm::vec3(mPlaces[i]) + 2.0f);
        }
        mBlocks.push_back(block);
    }
    return mAwayDirection;
}

void CrowdController::FillStand(const StadiumSectionController& inStand, std::vector<glm::vec4>& outSeats) {
    if (inStand.IsBeingBuilt()) return;
    // The seed depends only on the direction, so setting up the same stand again gives the same
    // random values.
    std::minstd_rand random(static_cast<uint32_t>(Number(inStand.direction)) + 7);
    auto chance = [&] { return static_cast<float>(random() % 4096) / 4096; };
    glm::mat4 place = Transform::WorldMatrix(inStand.GetObject());
    bool isAwayStand = inStand.direction == mAwayDirection;
    // Adds the two values of a seat in the order that FindSeat relies on. The last component of 1
    // lets the matrix move the place; the 0 keeps the direction free of that shift. With a half
    // crowd, the side of x = 0 overrules isAway.
    auto sit = [&](glm::vec3 seat, glm::vec2 outwards, bool isAway) {
        glm::vec3 world = place * glm::vec4(seat, 1);
        glm::vec3 way = place * glm::vec4(outwards.x, 0, outwards.y, 0);
        if (mUseHalfCrowd) isAway = world.x > 0;
        outSeats.emplace_back(world, chance());
        outSeats.emplace_back(way.x, way.z, isAway, chance());
    };
    StadiumPiece piece = Stadium::DirectionToPiece(inStand.direction);
    constexpr float width = 0.78f, aisleEvery = 10, aisle = 0.85f;
    if (piece == StadiumPiece::Corner) {
        StandRows::ForEachRow(inStand.GetLevel(), [&](int, float depth, float height) {
            if (depth < 2.5f) return;
            // The angle shrinks with depth, which keeps seats 0.78 apart along the arc. At depth
            // 7.8 the step is 0.1: the seat at 0.1 is 0.78 from the aisle at 0 and is left out,
            // while the one at 0.2 is 0.89 from the aisle at 18 degrees and stays.
            float step = width / depth;
            for (float angle = step; angle < glm::half_pi<float>() - step / 2; angle += step) {
                float fromAisle = std::remainder(angle, glm::radians(18.0f)) * depth;
                glm::vec2 outwards(std::sin(angle), std::cos(angle));
                if (std::abs(fromAisle) > aisle)
                    sit({outwards.x * depth, height, outwards.y * depth}, outwards, false);
            }
        });
        return;
    }
    float half = piece == StadiumPiece::Side ? 60 : 40;
    if (inStand.GetLevel() < 1) {
        // Without a stand, fans are close together on the terrace behind a goal, or on the bank.
        bool hasTerrace = piece == StadiumPiece::End;
        constexpr float terrace = 20;
        for (int step = 0; step < 5 && hasTerrace; step++)
            for (float x = -terrace + chance(); x < terrace; x += width + 0.5f * chance())
                sit({x, 0.62f + 0.42f * static_cast<float>(step), 3.75f + 1.1f * static_cast<float>(step)},
                    {0, 1}, false);
        // Fans scattered over the bank, higher up the further back they are. Behind a goal, places
        // that fall on the terrace are dropped, so fewer sit there than are drawn.
        for (int i = 0; i < static_cast<int>(half * 1.4f); i++) {
            float depth = 2.9f + 3.6f * chance(), x = (chance() * 2 - 1) * (half - 2);
            if (!hasTerrace || std::abs(x) > terrace + 2)
                sit({x, (depth - 2.5f) * 0.42f - 0.1f, depth}, {0, 1}, false);
        }
        return;
    }
    float bow = inStand.IsCurved() ? StandRows::GetBow(piece == StadiumPiece::Side) : 0;
    StandRows::ForEachRow(inStand.GetLevel(), [&](int row, float depth, float height) {
        for (float x = -half + 1; x < half - 0.6f; x += width) {
            if (std::abs(std::remainder(x + half, aisleEvery)) < aisle) continue;
            // Entrances
            constexpr float wayEvery = 20, firstWay = 15;
            // Measured from the stand's end, the ways in are centred at 15, 35, 55 and so on,
            // halfway between two aisles, which lie at multiples of 10.
            bool isWayIn = inStand.GetLevel() > 1 && row >= 3 && row < 8 &&
                           std::abs(std::remainder(x + half - firstWay, wayEvery)) < 1.9f;
            // The bow is full in the middle and 0 at both ends: with half = 60, a seat at x = 30
            // gets 1 - 900 / 3600 = 0.75 of it added to its depth. Away fans get only the middle
            // 44 of their stand.
            if (!isWayIn)
                sit({x, height, depth + bow * (1 - x * x / (half * half))}, {0, 1},
                    isAwayStand && std::abs(x) < 22);
        }
    });
}

// Takes the nearest of a random selection, so that it isn't always the same one. Away fans are few, so it may
// take many draws.
std::optional<glm::vec3> CrowdController::FindSeat(bool inIsHome, glm::vec3 inNear) const {
    constexpr int enough = 60, mostDraws = 10'000;
    std::optional<glm::vec3> best;
    auto count = static_cast<int>(mPlaces.size() / texelsPerSeat);
    // If 1 seat in 100 is for away fans, 60 hits take about 6,000 draws, which is within the
    // limit. The limit also ends the search when no seat matches; the result is then empty.
    for (int found = 0, draws = 0; found < enough && draws < mostDraws && count > 0; draws++) {
        auto seat = static_cast<size_t>(EngineRandom::Range(0, count)) * texelsPerSeat;
        bool isAway = mPlaces[seat + 1].z > 0;
        if (isAway == inIsHome) continue;
        found++;
        glm::vec3 place = mPlaces[seat];
        if (!best || glm::distance(place, inNear) < glm::distance(*best, inNear)) best = place;
    }
    return best;
}

void CrowdController::UpdateTeamColors(const Team& inHome, const Team& inAway) {
    mColours.Set("_TeamAColor", inHome.GetTeamColor(false));
    mColours.Set("_TeamASecondaryColor", inHome.GetTeamColor(true));
    mColours.Set("_TeamBColor", inAway.GetTeamColor(false));
    mColours.Set("_TeamBSecondaryColor", inAway.GetTeamColor(true));
}

void CrowdController::FadeInCrowd() {
    // Draw multiplies both shares by this value: with a home share of 0.8, the threshold is 0.4
    // after one second.
    mCrowdBeginAnimation.SetValue(0, 1, AnimatedFloat::Animation::Animate, 0, fadeSeconds,
                                  AnimatedFloat::Easing::Linear);
}

void CrowdController::TriggerCrowdReaction(bool inIsHomeTeam) {
    (inIsHomeTeam ? mHomeExcitement : mAwayExcitement) = 1;
}

void CrowdController::Step() {
    mCrowdBeginAnimation.Update();
    // At the default falloff of 0.4, excitement goes from 1 to 0 in 2.5 seconds.
    for (float* excitement : {&mHomeExcitement, &mAwayExcitement})
        *excitement = std::max(0.0f, *excitement - celebrationFalloff * Clock::FrameSeconds());
}

void CrowdController::Draw(View& ioView) {
    if (ioView.isTransparentRound || mPlaces.empty() || mDensity <= 0) return;
    if (!mSeats) {
        std::vector<glm::vec4> texels = mPlaces;
        constexpr size_t width = seatsPerRow * texelsPerSeat;
        // Fills up the last row, as the texture is a full rectangle: 3000 texels become 3072,
        // three rows. mPlaces itself stays unpadded because its size tells the number of seats.
        texels.resize((texels.size() + width - 1) / width * width);
        mSeats = std::make_shared<Texture>(static_cast<int>(width), static_cast<int>(texels.size() / width),
                                           Texture::Options{.holdsNumbers = true});
        mSeats->WriteNumbers(texels);
    }
    // 20,000 seats are 40,000 values, so the limit is 28,000 / 40,000 = 0.7; a block of 1000 seats
    // then draws 700 figures, and _Step is about 1.43. The early return above keeps this over 0,
    // so it can be divided by.
    float density = std::min(mDensity, mostFans * texelsPerSeat / static_cast<float>(mPlaces.size()));
    ShaderValues values = mColours;
    values.Set("_Seats", mSeats);
    values.Set("_HomeCrowdExcitement", mHomeExcitement);
    values.Set("_AwayCrowdExcitement", mAwayExcitement);
    values.Set("_CrowdThreshold", mHomeCrowd * mCrowdBeginAnimation.Value());
    values.Set("_AwayCrowdThreshold", mAwayCrowd * mCrowdBeginAnimation.Value());
    // Wraps every hour, because a float loses its fine steps as it grows.
    values.Set("_Time", static_cast<float>(std::fmod(Clock::GameSeconds(), 3600)));
    values.Set("_Step", 1 / density);
    auto mesh = Mesh::Get(mIsDetailed ? "Fan" : "PlainFan");
    for (const Block& block : mBlocks) {
        // The bounds are already in world coordinates, hence the identity matrix.
        if (block.stand->GetLayer() != 0 || !ioView.CanSee(block.bounds, glm::mat4(1))) continue;
        if (const auto& flags = block.stand->GetFlags(); flags && block.isAtHome)
            ioView.buffer.Draw(flags, 0, Transform::WorldMatrix(block.stand->GetObject()),
                               Material::Get("Flags"), values);
        values.Set("_FirstSeat", static_cast<float>(block.first));
        ioView.buffer.DrawMany(mesh, static_cast<size_t>(static_cast<float>(block.count) * density),
                               Material::Get(material), values);
    }
}
