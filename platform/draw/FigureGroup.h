#pragma once
// Figures of one skeleton, drawn all at once: a handful of draw calls for two teams. Each has a pose, a
// place, colours, and wears some of the skeleton's meshes. Their shadows fall on the ground at the height of
// 0.

#include "platform/draw/Renderer.h"
#include "platform/draw/Skeleton.h"

class FigureGroup : public Renderer {
public:
    COMPONENT(FigureGroup, Renderer, skeleton, material, shadowMaterial, shadowMesh)

    static constexpr size_t colourSlots = 9;
    struct Figure {
        bool isShown = false;
        Skeleton::Pose pose;
        glm::mat4 place{1};
        std::array<glm::vec4, colourSlots> colours{};
        uint32_t wears = 0; // a bit for each mesh of the skeleton
    };

    std::string skeleton;       // its file
    std::string material;       // a shader that places them by _Figures and _Rows
    std::string shadowMaterial; // the same for their shadows on the ground; empty for no shadows
    std::string shadowMesh = "far";

    const Skeleton& GetSkeleton() const { return Skeleton::Get(skeleton); }
    std::vector<Figure> figures; // as the next picture shows them
    float nearest = 0; // metres from the camera; nearer figures would fill the picture and are left out

    void Draw(View& ioView) override;

protected:
    void Disabled() override { mPoses = nullptr; }

private:
    void CopyPoses();

    std::shared_ptr<Texture> mPoses; // a row for each figure: three texels a bone, then the colours
};
