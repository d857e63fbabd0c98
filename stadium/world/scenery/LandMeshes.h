#pragma once
// The models of a landscape, combined into a few meshes, so that those beside or behind the camera needn't be
// drawn. Any thread may make them.

#include "stadium/world/light/Lamp.h"
#include "stadium/world/light/LightCharts.h"
#include "stadium/world/light/LightmapUVPacker.h"
#include "stadium/world/scenery/SceneryPipeline.h"

#include <stop_token>
#include <unordered_map>

class LandMeshes {
public:
    static constexpr size_t count = 16;

    struct Part {
        std::shared_ptr<Mesh> mesh;
        std::shared_ptr<Mesh> charts; // its faces as they lie in the baked light, see RuntimeLightmapper
        std::vector<Lamp> lamps;      // along its streets
    };

    // With a place for every face in a texture of that many texels a side; 0 for none.
    explicit LandMeshes(const SceneryPipeline::Landscape& inLandscape, int inLightmapSize = 0,
                        const std::stop_token& inStop = {});

    // Makes the next part, which is a share of the work; empty once all are made.
    std::optional<Part> MakeNext();
    // Room in that texture for the stadium, whose stands change more often than the land.
    const LightmapUVPacker::Square& GetRoomForStands() const { return mStands; }

private:
    struct Model {
        std::shared_ptr<Mesh> mesh;
        float surface = 0;
        std::vector<Lamp> lamps;
        std::map<int, std::pair<LightCharts, std::shared_ptr<Mesh>>>
            bySide; // as it lies in squares of that size
    };
    struct Tile {
        Model* model;
        glm::mat4 place;
        LightmapUVPacker::Square square;
    };

    Model& Read(const std::string& inName);
    void Pack(const std::stop_token& inStop);
    void AddLit(const Tile& inTile, std::vector<Mesh::Piece>& outPieces, Mesh& outCharts) const;

    const int mLightmapSize;
    LightmapUVPacker::Square mStands;
    std::unordered_map<std::string, Model> mModels;
    std::array<std::vector<Tile>, count> mTiles;
    size_t mNext = 0;
};
