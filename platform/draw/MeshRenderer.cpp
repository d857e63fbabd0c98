/*
 * Finds the mesh and materials of a renderer by name on first use and hands the mesh's parts to a
 * command buffer, with its own materials or, for shadows, with one given material. The static
 * functions go through all renderers and pick mesh renderers that are on and don't move.
 * PrepareCasters spreads the work on their meshes over several calls; DescribeCasters and
 * DrawCasters share the choice made by FindCasters.
 */
#include "platform/draw/MeshRenderer.h"

#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

COMPONENT_TYPE(MeshRenderer)

const std::shared_ptr<Mesh>& MeshRenderer::GetMesh() {
    // A mesh from SetMesh wins, and a later change of the name has no effect once a mesh is held.
    if (!mMesh && !model.empty()) mMesh = Mesh::Get(model);
    return mMesh;
}

const std::vector<std::shared_ptr<Material>>& MeshRenderer::GetMaterials() {
    if (mMaterials.empty())
        for (auto& name : materials)
            mMaterials.push_back(Material::Get(name));
    return mMaterials;
}

std::vector<MeshRenderer*> MeshRenderer::FindCasters() {
    std::vector<MeshRenderer*> casters;
    for (Renderer* renderer : All())
        if (auto* caster = dynamic_cast<MeshRenderer*>(renderer);
            caster && caster->IsOn() && !caster->moves && caster->GetMesh())
            casters.push_back(caster);
    return casters;
}

bool MeshRenderer::PrepareCasters() {
    for (Renderer* renderer : All()) {
        auto* caster = dynamic_cast<MeshRenderer*>(renderer);
        if (!caster || !caster->IsOn() || caster->moves) continue;
        // Has to be asked before GetMesh fills mMesh. A mesh fetched just now goes on to the time
        // check even if it is on the card, as fetching may have taken long.
        bool isNew = !caster->mMesh;
        const auto& mesh = caster->GetMesh();
        if (!mesh || (!isNew && mesh->IsOnCard())) continue;
        mesh->GetBounds();
        // Checked after the work, so a call gets one mesh further even when no time is left.
        if (!World::Get().HasTime()) return false;
    }
    return true;
}

std::vector<MeshRenderer::Caster> MeshRenderer::DescribeCasters() {
    std::vector<Caster> casters;
    for (MeshRenderer* caster : FindCasters())
        casters.push_back({caster->model, caster->model.empty() ? caster->GetMesh() : nullptr,
                           Transform::WorldMatrix(caster->GetObject())});
    return casters;
}

void MeshRenderer::DrawCasters(CommandBuffer& ioBuffer, const std::shared_ptr<Material>& inMaterial) {
    for (MeshRenderer* caster : FindCasters())
        caster->DrawWith(ioBuffer, inMaterial);
}

void MeshRenderer::DrawWith(CommandBuffer& ioBuffer, const std::shared_ptr<Material>& inMaterial) {
    if (!GetMesh()) return;
    glm::mat4 place = Transform::WorldMatrix(GetObject());
    for (size_t part = 0; part < GetMesh()->parts.size(); part++)
        ioBuffer.Draw(GetMesh(), part, place, inMaterial, values);
}

void MeshRenderer::Draw(View& ioView) {
    auto& mesh = GetMesh();
    auto& looks = GetMaterials();
    glm::mat4 place = Transform::WorldMatrix(GetObject());
    if (!mesh || looks.empty() || !ioView.CanSee(mesh->GetBounds(), place)) return;
    for (size_t part = 0; part < mesh->parts.size(); part++) {
        // With two materials and four parts, parts 1 to 3 share the second. The test for an empty
        // list above keeps size() - 1 from wrapping round.
        auto& material = looks[std::min(part, looks.size() - 1)];
        if (material->shader->IsTransparent() == ioView.isTransparentRound)
            ioView.buffer.Draw(mesh, part, place, material, values);
    }
}
