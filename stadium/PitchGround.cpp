#include "stadium/PitchGround.h"

#include "data/Databases.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/Screen.h"
#include "stadium/PitchDrawing.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "ui/framework/UIColors.h"

#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(PitchGround)

namespace {

constexpr PitchLook look{.grass = {0xFF44A56F, 0xFF4CB37D},
                         .line = 0xD8EAF6F7,
                         .lineWidth = 0.18f,
                         .ground = PitchGround::groundSize,
                         .stripe = 7.5f,
                         .firstStripe = -pitchSize.x / 2};

std::shared_ptr<Texture> Mow(const PitchLook& inLook, int inWidth) {
    // One strip after another: the samples of the whole would take four times its memory.
    constexpr int strips = 5;
    int height = inWidth * 2 / 3 / strips;
    RenderTarget strip(inWidth, height, {.samples = 4});
    RenderTarget ground(inWidth, strips * height, {.texture = {.hasMipmaps = true}});
    BatchPainter& painter = Screen::Get().GetWorldPainter();
    glm::vec2 scale = glm::vec2(1, strips) / (PitchGround::groundSize / 2.0f);
    for (int i = 0; i < strips; i++) {
        strip.Begin();
        glm::mat4 place = glm::translate(glm::mat4(1), glm::vec3(0, strips - 1 - 2 * i, 0));
        painter.Begin(glm::scale(place, glm::vec3(scale, 1)));
        DrawPitch(painter, inLook);
        painter.Finish();
        strip.Finish();
        ground.Begin();
        painter.Begin(inWidth, ground.Height());
        painter.Fill(strip.GetTexture(), {0, i * height, inWidth, height});
        painter.Finish();
    }
    ground.Finish();
    return ground.GetTexture();
}

FIRST_USE(mipmaps, Splash, [] { Texture(128, 85, {.hasMipmaps = true}).MakeMipmaps(); })
FIRST_USE(mowing, Splash, [] { Mow(look, 128); })

}

void PitchGround::Setup(const StadiumPitchUserData& inRecord, float inWear) {
    Look look{.pattern = inRecord.id,
              .wear = static_cast<int>(std::lround(std::clamp(inWear, 0.0f, 1.0f) * wearSteps)),
              .paving = inRecord.pavedSurround ? inRecord.color : -1};
    if (std::exchange(mLook, look) != look) SetMaterials({});
}

void PitchGround::SetDetailed(bool inValue) {
    if (std::exchange(mIsDetailed, inValue) != inValue) SetMaterials({});
}

Sprite PitchGround::Draw(const StadiumPitchDatabaseEntry& inEntry) {
    PitchLook mown = look;
    mown.pattern = static_cast<PitchPattern>(Number(inEntry.channel));
    return Sprite("pitch " + std::to_string(inEntry.ID), Mow(mown, 420));
}

// The grounds of several scenes mostly look alike.
std::shared_ptr<Texture> PitchGround::GetPicture() const {
    static std::pair<Look, bool> last;
    static std::weak_ptr<Texture> shown;
    auto picture = shown.lock();
    if (picture && last == std::pair(mLook, mIsDetailed)) return picture;
    PitchLook mown = look;
    mown.pattern = static_cast<PitchPattern>(
        Number(Databases::Get().stadiumPitchDatabase->GetStadiumPitchEntry(mLook.pattern).channel));
    mown.wear = static_cast<float>(mLook.wear) / wearSteps;
    const auto& colours = UIColors::Instance().AITeamColors;
    auto colour = static_cast<size_t>(mLook.paving);
    if (colour < colours.size()) mown.paving = colours[colour].Packed();
    picture = Mow(mown, mIsDetailed ? 2048 : 1024);
    last = {mLook, mIsDetailed};
    shown = picture;
    return picture;
}

// Mown when it is first seen.
bool PitchGround::Prepare() {
    if (!GetMaterials().empty()) return false;
    auto material = Material::Get("Textured: Pitch");
    material->values.Set("_BaseMap", GetPicture());
    SetMaterials({material});
    return true;
}

void PitchGround::Draw(View& ioView) {
    Prepare();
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
    MeshRenderer::Draw(ioView);
}
