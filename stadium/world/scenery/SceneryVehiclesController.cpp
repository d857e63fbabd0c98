/*
 * Drives vehicles along a graph of road nodes and sends one aircraft at a time across the sky.
 * Setup places the vehicles and spreads them out; after that each Drive moves everything by a time
 * step and Combine merges all models into a single mesh. A vehicle's state is the node it left,
 * the one it heads for, the one before and the metres driven between them. Bends, the side of the
 * road and the height of bridges are added only when it is drawn, so they don't affect the route.
 * One random generator serves road and air, so the order of calls decides what comes next.
 */
#include "stadium/world/scenery/SceneryVehiclesController.h"

#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"
#include "stadium/world/scenery/SceneryPipeline.h"

#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include <algorithm>

COMPONENT_TYPE(SceneryVehiclesController)

namespace {

// Models look to the east.
float TurnTo(glm::vec2 inWay) { return glm::degrees(std::atan2(-inWay.y, inWay.x)); }

}

// Mostly cars, in some colours.
std::vector<std::string> SceneryVehiclesController::MakeVehicles() {
    // Four rounds of eight names give 32. The last name is a lorry in rounds 0 and 2 and a bus in
    // rounds 1 and 3, so there are two of each.
    std::vector<std::string> all;
    for (int i = 0; i < 4; i++)
        for (const char* model : {"car", "car E8804A=2F8FB3", "car E8804A=F7F1E4", "van", "car E8804A=24794A",
                                  "car E8804A=8C9499", "car E8804A=C4442F", i % 2 ? "bus" : "lorry"})
            all.emplace_back(model);
    return all;
}

// Several vehicles may start at the same node, so each is driven with steps of its own length:
// over the 30 steps the first gets 18 seconds, the eleventh 48.
void SceneryVehiclesController::Setup(int32_t inSeed, std::vector<RoadNode> inNodes, glm::vec3 inCorner) {
    mRandom = SeededRandom(inSeed);
    mNodes = std::move(inNodes);
    mCorner = inCorner;
    std::vector<size_t> entrances;
    // Dead ends aren't used as starting points.
    for (size_t i = 0; i < mNodes.size(); i++)
        if (mNodes[i].connections.size() > 1) entrances.push_back(i);
    mVehicles.clear();
    // One vehicle per name and in the same order, as Combine finds the model by the vehicle's
    // index.
    if (!entrances.empty())
        for (size_t i = 0; i < vehicles.size(); i++)
            mVehicles.push_back(
                {.current =
                     entrances[static_cast<size_t>(mRandom.Next(static_cast<int32_t>(entrances.size())))]});
    Launch();
    // Drives them until they are spread over the land.
    for (int i = 0; i < 30; i++)
        for (size_t each = 0; each < mVehicles.size(); each++)
            Drive(mVehicles[each], 0.6f + 0.1f * static_cast<float>(each));
    Combine();
}

void SceneryVehiclesController::Drive(float inSeconds) {
    for (Vehicle& vehicle : mVehicles)
        Drive(vehicle, inSeconds);
    Fly(inSeconds);
    Combine();
}

// Gives the corner of the node's cell, relative to mCorner; half a cell is added when the vehicle
// is drawn.
glm::vec2 SceneryVehiclesController::PlaceOf(size_t inNode) const {
    return SceneryPipeline::tileSize * glm::vec2(mNodes[inNode].x, mNodes[inNode].y);
}

void SceneryVehiclesController::Drive(Vehicle& ioVehicle, float inSeconds) {
    const auto& ways = mNodes[ioVehicle.current].connections;
    if (ways.empty()) return;
    // Needed for the first step after Setup; later ChooseNext has already set it on arrival.
    if (ioVehicle.next == Vehicle::none)
        ioVehicle.next = ways[static_cast<size_t>(mRandom.Next(static_cast<int32_t>(ways.size())))];
    glm::vec2 from = PlaceOf(ioVehicle.current), to = PlaceOf(ioVehicle.next);
    float distance = glm::distance(from, to);
    // A step ends at the next node at the latest and the rest of it is dropped, so a node is never
    // skipped.
    ioVehicle.driven = std::clamp(ioVehicle.driven + inSeconds * vehicleSpeed, 0.0f, distance);
    // Connected nodes must lie apart, or this divides by zero.
    ioVehicle.place = glm::mix(from, to, ioVehicle.driven / distance);
    // Just after a corner it still faces partly in the old direction.
    glm::vec2 ahead = glm::normalize(to - from), before = ahead;
    if (ioVehicle.previous != Vehicle::none) before = glm::normalize(from - PlaceOf(ioVehicle.previous));
    // The turn takes 2 metres: after 1 metre a vehicle going from east to north looks to the
    // northeast.
    glm::vec2 way = glm::mix(before, ahead, std::min(ioVehicle.driven * 0.5f, 1.0f));
    // On turning back the two directions cancel out halfway. Such a short vector can't be
    // normalised, so the old direction is kept.
    if (glm::length(way) > 0.1f) ioVehicle.forward = glm::normalize(way);
    if (ioVehicle.driven < distance) return;
    ioVehicle.driven = 0;
    // ChooseNext reads previous and current, so both have to move on first.
    ioVehicle.previous = std::exchange(ioVehicle.current, ioVehicle.next);
    ioVehicle.next = ChooseNext(ioVehicle);
}

// Nobody turns back where there is another way.
size_t SceneryVehiclesController::ChooseNext(const Vehicle& inVehicle) {
    const auto& ways = mNodes[inVehicle.current].connections;
    // In a dead end the only way is the one back.
    if (ways.size() < 2) return ways.empty() ? Vehicle::none : ways.front();
    size_t next = inVehicle.previous;
    // Ends only if some connection leads elsewhere than back, so a node mustn't list the same
    // neighbour twice as its only ways.
    while (next == inVehicle.previous)
        next = ways[static_cast<size_t>(mRandom.Next(static_cast<int32_t>(ways.size())))];
    return next;
}

void SceneryVehiclesController::Launch() {
    mAirVehicle.reset();
    if (airVehicles.empty()) return;
    constexpr float farOut = 500;
    auto draw = [&](size_t below) { return mRandom.Next(static_cast<int32_t>(below)); };
    // The numbers are drawn in separate initialisers, which fixes their order.
    auto from = static_cast<float>(draw(360)), to = static_cast<float>(draw(360));
    auto startRise = static_cast<float>(draw(10)), endRise = static_cast<float>(draw(10));
    auto point = [&](float degrees, float rise) {
        float angle = glm::radians(degrees);
        // Angles go clockwise from north: 0 is at z = 500, 90 at x = 500.
        return glm::vec3(farOut * std::sin(angle), airVehicleHeight + rise, farOut * std::cos(angle));
    };
    mAirVehicle = {.kind = static_cast<size_t>(draw(airVehicles.size())),
                   .start = point(from, startRise),
                   .end = point(to, endRise)};
}

void SceneryVehiclesController::Fly(float inSeconds) {
    if (!mAirVehicle) return;
    mAirVehicle->flown += inSeconds * airVehicleSpeeds.at(mAirVehicle->kind);
    // Also true at once if start and end coincide, so the next flight begins.
    if (mAirVehicle->flown >= glm::distance(mAirVehicle->start, mAirVehicle->end)) Launch();
}

glm::vec3 SceneryVehiclesController::AirVehicle::GetPlace() const {
    float distance = glm::distance(start, end);
    return distance > 0 ? glm::mix(start, end, std::min(flown / distance, 1.0f)) : start;
}

// The node to which the road leads on, if this one leaves no choice; none if it does.
size_t SceneryVehiclesController::GetWayOn(size_t inNode, size_t inFrom) const {
    // An unset inFrom isn't among the connections, so a vehicle that has just started gets none
    // here.
    const auto& ways = mNodes[inNode].connections;
    if (mNodes[inNode].isForked || ways.size() != 2 || std::ranges::find(ways, inFrom) == ways.end())
        return Vehicle::none;
    return ways[0] == inFrom ? ways[1] : ways[0];
}

// The way between nodes is straight, but in the cell of a bend the road is a quarter of a circle.
void SceneryVehiclesController::FollowBend(const Vehicle& inVehicle, glm::vec2& ioPlace,
                                           glm::vec2& ioForward) const {
    constexpr float half = SceneryPipeline::tileSize / 2;
    if (inVehicle.next == Vehicle::none) return;
    glm::vec2 from = PlaceOf(inVehicle.current), to = PlaceOf(inVehicle.next);
    bool isBehind = inVehicle.driven < half; // or still before the next one
    // Metres past the bend, negative before it. With nodes 20 metres apart, 15 driven gives -5.
    float beyond = isBehind ? inVehicle.driven : inVehicle.driven - glm::distance(from, to);
    size_t before = isBehind ? inVehicle.previous : inVehicle.current;
    size_t bend = isBehind ? inVehicle.current : inVehicle.next;
    size_t after = GetWayOn(bend, before);
    // Must come before the directions are worked out: it also rules out nodes that aren't set. A
    // vehicle that turned back isn't on the bend either.
    if (beyond < -half || after == Vehicle::none || (isBehind && after != inVehicle.next)) return;
    glm::vec2 in = glm::normalize(PlaceOf(bend) - PlaceOf(before)),
              out = glm::normalize(PlaceOf(after) - PlaceOf(bend));
    // In and out are parallel, so the road goes straight on.
    if (std::abs(glm::dot(in, out)) > 0.5f) return;
    // Runs from 0 degrees at the cell's near edge (-10) over 45 at the node to 90 at the far edge
    // (10), where the arc meets the straight way again.
    float angle = glm::radians(45 * (1 + beyond / half));
    ioPlace = PlaceOf(bend) + half * ((1 - std::cos(angle)) * out - (1 - std::sin(angle)) * in);
    ioForward = std::cos(angle) * in + std::sin(angle) * out;
}

// In the middle of the cell, on the right of the road, and on top of an arched bridge.
glm::mat4 SceneryVehiclesController::PlaceOf(const Vehicle& inVehicle) const {
    constexpr float half = SceneryPipeline::tileSize / 2, aside = 2, archHeight = 2.5f;
    glm::vec2 place = inVehicle.place, forward = inVehicle.forward;
    FollowBend(inVehicle, place, forward);
    // Added after the bend, so the lane follows the curve. Heading east, (1, 0), it shifts by 2
    // metres to the south.
    place += half + aside * glm::vec2(forward.y, -forward.x);
    const RoadNode& node = mNodes[inVehicle.current];
    float length = SceneryPipeline::tileSize * static_cast<float>(node.archLength), height = 0.05f, slope = 0;
    // Arches run along x. Without one the length is 0 and the test below fails, which also avoids
    // dividing by zero.
    float onArch = place.x - SceneryPipeline::tileSize * static_cast<float>(node.arch);
    if (onArch > 0 && onArch < length) {
        float share = onArch / length;
        // A parabola: 0 at both ends, 2.5 metres in the middle, 1.875 at a quarter.
        height += 4 * archHeight * share * (1 - share);
        // The derivative of that height; forward.x turns its sign when driving west. At the start
        // of a 40 metre arch it is 10 / 40 = 0.25.
        slope = 4 * archHeight * (1 - 2 * share) / length * forward.x;
    }
    return glm::rotate(LowPoly::Place(mCorner + glm::vec3(place.x, height, place.y), TurnTo(forward)),
                       std::atan(slope), glm::vec3(0, 0, 1));
}

void SceneryVehiclesController::Combine() {
    // Models are read once, on the first call. A repeated name shares the mesh of its first
    // occurrence, and the list stays parallel to the names.
    auto read = [](const std::vector<std::string>& names, std::vector<std::shared_ptr<Mesh>>& outModels) {
        if (!outModels.empty()) return;
        for (const std::string& name : names) { // many are alike
            auto first = static_cast<size_t>(std::ranges::find(names, name) - names.begin());
            outModels.push_back(first < outModels.size() ? outModels[first] : ModelFile::Read(name));
        }
    };
    read(vehicles, mModels);
    read(airVehicles, mAirModels);
    std::vector<Mesh::Piece> pieces;
    for (size_t i = 0; i < mVehicles.size(); i++)
        if (mModels[i]) pieces.push_back({mModels[i].get(), 0, PlaceOf(mVehicles[i])});
    if (mAirVehicle && mAirModels[mAirVehicle->kind]) {
        glm::vec3 way = mAirVehicle->end - mAirVehicle->start;
        pieces.push_back({mAirModels[mAirVehicle->kind].get(), 0,
                          LowPoly::Place(mAirVehicle->GetPlace(), TurnTo({way.x, way.z}))});
    }
    SetMesh(Mesh::Combine(pieces));
}
