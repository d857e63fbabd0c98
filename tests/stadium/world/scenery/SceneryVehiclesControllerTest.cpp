/*
 * Puts vehicles on the roads of generated landscapes, moves them in fixed time steps and checks
 * where they are after each. MakeTraffic turns a seed into land, the land into waypoint nodes and
 * the nodes into a controller. The nodes belong to the fixture and are replaced by each call, so
 * the indices in vehicles and connections are only meaningful for the landscape made last.
 */
#include "stadium/world/scenery/SceneryVehiclesController.h"

#include "data/Database.h"
#include "platform/scene/World.h"
#include "stadium/world/scenery/SceneryPipeline.h"

#include <gtest/gtest.h>

namespace {

class SceneryVehiclesControllerTest : public testing::Test {
protected:
    // The offset moves the map's corner to -300 on both axes, which a test must add back to
    // compare a vehicle with its cells. The controllers live in the fixture's scene, so the
    // returned reference stays good for a second call.
    SceneryVehiclesController& MakeTraffic(int inSeed) {
        auto landscape = SceneryPipeline(*mDatabase).Generate({.seed = inSeed, .urbanValue = 0.6f});
        mNodes = RoadNode::CalculateWaypoints(landscape.map);
        auto& traffic = mScene.AddRoot("traffic").Add<SceneryVehiclesController>();
        traffic.vehicles = {"car", "van", "bus", "car", "lorry"};
        traffic.Setup(inSeed, mNodes, {-300, 0, -300});
        return traffic;
    }

    Database<SceneryTileDatabase> mDatabase{"SceneryTileDatabase"};
    World mWorld;
    Scene& mScene = mWorld.LoadNow("Traffic");
    std::vector<RoadNode> mNodes;
};

TEST_F(SceneryVehiclesControllerTest, RoadsLeadFromTurnToTurn) {
    for (int seed = 0; seed < 50; seed++) {
        MakeTraffic(seed);
        size_t deadEnds = 0;
        for (size_t i = 0; i < mNodes.size(); i++) {
            deadEnds += mNodes[i].isDeadEnd;
            ASSERT_TRUE(!mNodes[i].isDeadEnd || mNodes[i].connections.size() == 1);
            // Counted from the start of the arch: with arch 5 and archLength 3, a dead end at x 5,
            // 6 or 7 fails and one at 8 passes.
            int onArch = mNodes[i].x - mNodes[i].arch;
            ASSERT_FALSE(mNodes[i].isDeadEnd && onArch >= 0 && onArch < mNodes[i].archLength)
                << seed << ": cars turn back on a bridge";
            for (size_t next : mNodes[i].connections) {
                ASSERT_TRUE(mNodes[next].x == mNodes[i].x || mNodes[next].y == mNodes[i].y);
                // Only at the edge of the map a road has one direction: cars come in there.
                const auto& back = mNodes[next].connections;
                // True for 0 and 29, the first and last index along a side.
                bool isAtEdge = mNodes[i].x % 29 == 0 || mNodes[i].y % 29 == 0;
                ASSERT_TRUE(isAtEdge || std::ranges::find(back, i) != back.end()) << seed << ": " << i;
            }
        }
        EXPECT_GT(deadEnds, 0u) << seed;
    }
}

TEST_F(SceneryVehiclesControllerTest, NobodyTurnsBackOnTheWay) {
    auto& traffic = MakeTraffic(3);
    // Same seed, so mNodes still fits the first controller. This one is driven after the other has
    // finished, and must arrive at exactly the same places.
    auto& same = MakeTraffic(3);
    for (int i = 0; i < 2000; i++) {
        traffic.Drive(0.5f);
        // At a node with one connection, turning back is the only way on, so it is allowed there.
        for (const auto& vehicle : traffic.GetVehicles())
            ASSERT_TRUE(mNodes[vehicle.current].connections.size() < 2 || vehicle.next != vehicle.previous);
    }
    for (int i = 0; i < 2000; i++)
        same.Drive(0.5f);
    for (size_t i = 0; i < traffic.GetVehicles().size(); i++)
        EXPECT_EQ(traffic.GetVehicles()[i].place, same.GetVehicles()[i].place);
}

// Its road runs 6 to 14 m from the corner between the two ways.
TEST_F(SceneryVehiclesControllerTest, NobodyLeavesTheRoadInABend) {
    auto& traffic = MakeTraffic(3);
    auto wayTo = [&](const RoadNode& from, size_t to) {
        return glm::normalize(glm::vec2(mNodes[to].x - from.x, mNodes[to].y - from.y));
    };
    int seen = 0;
    for (int i = 0; i < 2000; i++) {
        traffic.Drive(0.1f);
        for (const auto& vehicle : traffic.GetVehicles()) {
            glm::vec4 seenAt = traffic.PlaceOf(vehicle)[3];
            glm::vec2 place(seenAt.x + 300, seenAt.z + 300);
            for (const RoadNode& node : mNodes) {
                // The middle of a cell of 20 units: node 2, 3 gives 50, 70.
                glm::vec2 middle = 20.0f * glm::vec2(node.x, node.y) + 10.0f;
                if (node.connections.size() != 2 || glm::distance(place, middle) > 9) continue;
                if (node.isForked) {
                    // At a fork a vehicle must keep near one of the two axes through the middle: 8
                    // and 1 aside passes, 5 and 5 has cut the corner.
                    glm::vec2 aside = glm::abs(place - middle);
                    ASSERT_LT(std::min(aside.x, aside.y), 4) << node.x << ", " << node.y;
                    continue;
                }
                glm::vec2 a = wayTo(node, node.connections[0]), b = wayTo(node, node.connections[1]);
                // The ways run along the axes, so the product is exactly 0 in a bend and -1 on a
                // straight road.
                if (glm::dot(a, b) != 0) continue;
                // With ways (1, 0) and (0, 1) the corner is 10, 10 from the middle, and a vehicle
                // in the middle of the road keeps 10 from it. The limits of 7 and 13 leave 1 to
                // each edge.
                float fromCorner = glm::distance(place, middle + 10.0f * (a + b));
                ASSERT_GT(fromCorner, 7) << node.x << ", " << node.y;
                ASSERT_LT(fromCorner, 13) << node.x << ", " << node.y;
                seen++;
            }
        }
    }
    // Without this the test would also pass if no vehicle ever came through a bend.
    EXPECT_GT(seen, 100);
}

TEST_F(SceneryVehiclesControllerTest, OneAircraftAfterAnotherCrossesTheSky) {
    auto& traffic = MakeTraffic(3);
    int launched = 0;
    glm::vec3 start = traffic.GetAirVehicle()->start;
    for (int i = 0; i < 200; i++) {
        traffic.Drive(0.5f);
        const auto& aircraft = *traffic.GetAirVehicle();
        glm::vec3 place = aircraft.GetPlace();
        ASSERT_LE(std::hypot(place.x, place.z), 500.1f);
        ASSERT_GE(place.y, traffic.airVehicleHeight);
        ASSERT_LT(place.y, traffic.airVehicleHeight + 10);
        // A new start means a new flight: exchange gives back the old start while storing the
        // present one.
        launched += std::exchange(start, aircraft.start) != aircraft.start;
    }
    EXPECT_GT(launched, 3);
}

}
