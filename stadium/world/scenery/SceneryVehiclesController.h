#pragma once
// The cars on the roads of the land. They don't move while one looks, so that the view can stand still too;
// before each photo they have driven on.

#include "platform/base/SeededRandom.h"
#include "platform/draw/MeshRenderer.h"
#include "stadium/world/scenery/RoadGraph.h"

class SceneryVehiclesController : public MeshRenderer {
public:
    COMPONENT(SceneryVehiclesController, MeshRenderer, vehicles, vehicleSpeed)

    std::vector<std::string> vehicles = MakeVehicles(); // models
    float vehicleSpeed = 10;                            // metres a second

    // The same cars for the same seed and roads. The corner is that of the land's first cell.
    void Setup(int32_t inSeed, std::vector<RoadNode> inNodes, glm::vec3 inCorner);
    void Drive(float inSeconds);

    struct Vehicle {
        static constexpr size_t none = SIZE_MAX;
        size_t current = none, next = none, previous = none; // nodes
        float driven = 0;                                    // metres from the current node
        glm::vec2 place{0}, forward{1, 0};
    };
    const std::vector<Vehicle>& GetVehicles() const { return mVehicles; }

private:
    static std::vector<std::string> MakeVehicles();
    void Drive(Vehicle& ioVehicle, float inSeconds);
    size_t ChooseNext(const Vehicle& inVehicle);
    glm::vec2 PlaceOf(size_t inNode) const;
    void Combine();

    std::vector<RoadNode> mNodes;
    glm::vec3 mCorner{0};
    std::vector<Vehicle> mVehicles;
    SeededRandom mRandom{0};
    std::vector<std::shared_ptr<Mesh>> mModels;
};
