#pragma once
// The cars on the roads of the land, and an aircraft above it. They drive on devices that can draw them all
// the time. On others they wait, so that the view can stand still, and move on before each photo.

#include "platform/base/SeededRandom.h"
#include "platform/draw/MeshRenderer.h"
#include "stadium/world/scenery/RoadGraph.h"

#include <optional>

class SceneryVehiclesController : public MeshRenderer {
public:
    COMPONENT(SceneryVehiclesController, MeshRenderer, vehicles, vehicleSpeed, airVehicles, airVehicleSpeeds,
              airVehicleHeight)

    std::vector<std::string> vehicles = MakeVehicles();                      // models
    float vehicleSpeed = 10;                                                 // metres a second
    std::vector<std::string> airVehicles = {"plane", "plane C4442F=2F8FB3"}; // one of them at a time
    std::vector<float> airVehicleSpeeds = {70, 55};                          // of each
    float airVehicleHeight = 100;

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
    glm::mat4 PlaceOf(const Vehicle& inVehicle) const; // where it is seen

    // From one point far outside straight to another
    struct AirVehicle {
        size_t kind = 0;
        float flown = 0; // metres
        glm::vec3 start{0}, end{0};
        glm::vec3 GetPlace() const;
    };
    const std::optional<AirVehicle>& GetAirVehicle() const { return mAirVehicle; }

private:
    static std::vector<std::string> MakeVehicles();
    void Drive(Vehicle& ioVehicle, float inSeconds);
    size_t ChooseNext(const Vehicle& inVehicle);
    glm::vec2 PlaceOf(size_t inNode) const;
    size_t GetWayOn(size_t inNode, size_t inFrom) const;
    void FollowBend(const Vehicle& inVehicle, glm::vec2& ioPlace, glm::vec2& ioForward) const;
    void Launch();
    void Fly(float inSeconds);
    void Combine();

    std::vector<RoadNode> mNodes;
    glm::vec3 mCorner{0};
    std::vector<Vehicle> mVehicles;
    std::optional<AirVehicle> mAirVehicle;
    SeededRandom mRandom{0};
    std::vector<std::shared_ptr<Mesh>> mModels, mAirModels;
};
