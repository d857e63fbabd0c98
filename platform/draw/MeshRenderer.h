#pragma once
// Shows a mesh where its object stands.

#include "platform/draw/Renderer.h"

class MeshRenderer : public Renderer {
public:
    COMPONENT(MeshRenderer, Renderer, model, materials, moves)

    std::string model;                  // a listed mesh, see Mesh::Get
    std::vector<std::string> materials; // for each part of the mesh; the last one for all further parts
    bool moves = false; // then it casts no shadow: shadows are drawn once, and stay where they are

    // Instead of `model` and `materials`.
    void SetMesh(std::shared_ptr<Mesh> inMesh) { mMesh = std::move(inMesh); }
    void SetMaterials(std::vector<std::shared_ptr<Material>> inMaterials) {
        mMaterials = std::move(inMaterials);
    }
    const std::shared_ptr<Mesh>& GetMesh();
    const std::vector<std::shared_ptr<Material>>& GetMaterials();

    // Of this renderer alone; they override the material's.
    ShaderValues values;

    void Draw(View& ioView) override;

    // Prepares meshes that cast a shadow and haven't been drawn yet, while the frame has time. False if there
    // are more.
    static bool PrepareCasters();
    // All that cast a shadow now.
    static std::vector<MeshRenderer*> FindCasters();
    // Equal as long as their shadows are. A mesh with a name is compared by that, as it may have been made
    // again.
    struct Caster {
        std::string model;
        std::shared_ptr<Mesh> mesh; // of one without a name
        glm::mat4 place;
        bool operator==(const Caster&) const = default;
    };
    static std::vector<Caster> DescribeCasters();
    static void DrawCasters(CommandBuffer& ioBuffer, const std::shared_ptr<Material>& inMaterial);
    // With this material instead of its own
    void DrawWith(CommandBuffer& ioBuffer, const std::shared_ptr<Material>& inMaterial);

private:
    std::shared_ptr<Mesh> mMesh;
    std::vector<std::shared_ptr<Material>> mMaterials;
};
