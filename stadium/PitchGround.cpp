#include "stadium/PitchGround.h"

#include "data/Databases.h"
#include "platform/draw/Screen.h"
#include "stadium/PitchDrawing.h"
#include "stadium/management/SurroundingsDatabases.h"

#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(PitchGround)

namespace {

constexpr PitchLook look{.grass = {0xFF44A56F, 0xFF4CB37D},
                         .line = 0xD8EAF6F7,
                         .lineWidth = 0.18f,
                         .ground = PitchGround::groundSize,
                         .stripe = 7.5f,
                         .firstStripe = -pitchSize.x / 2};

std::shared_ptr<Texture> Mow(const StadiumPitchDatabaseEntry& inEntry, int inWidth) {
    RenderTarget target(inWidth, inWidth * 2 / 3, {.samples = 4, .texture = {.hasMipmaps = true}});
    target.Begin();
    BatchPainter painter;
    glm::vec2 half = PitchGround::groundSize / 2.0f;
    painter.Begin(glm::scale(glm::mat4(1), glm::vec3(1.0f / half, 1)));
    PitchLook mown = look;
    mown.pattern = static_cast<PitchPattern>(Number(inEntry.channel));
    DrawPitch(painter, mown);
    painter.Finish();
    target.Finish();
    return target.GetTexture();
}

}

void PitchGround::SetPattern(int32_t inId) {
    if (std::exchange(mPattern, inId) != inId) SetMaterials({});
}

Sprite PitchGround::Draw(const StadiumPitchDatabaseEntry& inEntry) {
    return Sprite("pitch " + std::to_string(inEntry.ID), Mow(inEntry, 420));
}

void PitchGround::Draw(View& ioView) {
    if (!GetMesh()) {
        auto ground = std::make_shared<Mesh>();
        glm::vec2 half = groundSize / 2.0f;
        ground->AddFace(
            {{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}},
            0xFFFFFFFF);
        for (Mesh::Vertex& corner : ground->vertices)
            corner.uv = glm::vec2(corner.position.x, corner.position.z) / groundSize + 0.5f;
        SetMesh(ground);
    }
    // Mown when it is first seen.
    if (GetMaterials().empty()) {
        auto material = Material::Get("Textured: Pitch " + std::to_string(mPattern));
        const auto& entry = Databases::Get().stadiumPitchDatabase->GetStadiumPitchEntry(mPattern);
        if (!material->values.Find("_BaseMap"))
            material->values.Set("_BaseMap", Mow(entry, 2048));
        SetMaterials({material});
    }
    MeshRenderer::Draw(ioView);
}
