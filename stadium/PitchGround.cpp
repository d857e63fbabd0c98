/*
 * Shows the pitch as a mesh with a picture that is drawn once and then kept. Setup and SetDetailed
 * throw the picture away when something changes, and a lack of materials tells Prepare to make it
 * again. Each call of Prepare takes one step of Mowing, until the picture is in a material; Draw
 * takes whatever steps are left, builds the mesh if there is none and draws it.
 */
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

// What all pitches have in common; pattern, wear and paving are set on copies. Stripes begin at a
// goal line, and 105 / 7.5 makes exactly 14 of them.
constexpr PitchLook look{.grass = {0xFF44A56F, 0xFF4CB37D},
                         .line = 0xD8EAF6F7,
                         .lineWidth = 0.18f,
                         .ground = PitchGround::groundSize,
                         .stripe = 7.5f,
                         .firstStripe = -pitchSize.x / 2};

}

// Draws strip after strip, since the samples of the whole picture would take four times its memory.
class PitchGround::Mowing {
public:
    // The picture is as wide to high as the ground, 3 to 2, but for rounding: 2048 gives 1365 rows
    // and so strips of 273.
    Mowing(const PitchLook& inLook, int inWidth)
        : mLook(inLook), mStrip(inWidth, inWidth * 2 / 3 / strips, {.samples = 4}) {}

    // True when the picture is done.
    bool Step() {
        // The first step only makes the target, the next five draw a strip each, and the seventh
        // finishes the picture.
        if (!mGround) {
            mGround = std::make_unique<RenderTarget>(mStrip.Width(), strips * mStrip.Height(),
                                                     RenderTarget::Options{.texture = {.hasMipmaps = true}});
            return false;
        }
        if (mNext == strips) {
            mGround->Finish();
            return true;
        }
        BatchPainter& painter = Screen::Get().GetWorldPainter();
        mStrip.Begin();
        // Scaled, the ground is five strips high, from -5 to 5, and the shift brings one of them
        // to between -1 and 1. Strip 0 moves up by 4 and so shows -5 to -3, which is -40 to -24
        // metres.
        glm::mat4 place = glm::translate(glm::mat4(1), glm::vec3(0, strips - 1 - 2 * mNext, 0));
        painter.Begin(glm::scale(place, glm::vec3(glm::vec2(1, strips) / (groundSize / 2.0f), 1)));
        DrawPitch(painter, mLook);
        painter.Finish();
        mStrip.Finish();
        mGround->Begin();
        painter.Begin(mGround->Width(), mGround->Height());
        painter.Fill(mStrip.GetTexture(), {0, mNext * mStrip.Height(), mStrip.Width(), mStrip.Height()});
        painter.Finish();
        mNext++;
        return false;
    }
    // Only valid after the first Step, and complete once Step has returned true.
    const std::shared_ptr<Texture>& GetPicture() const { return mGround->GetTexture(); }

    // Draws the whole picture at once, for those who can't spread it over frames.
    static std::shared_ptr<Texture> Mow(const PitchLook& inLook, int inWidth) {
        Mowing mowing(inLook, inWidth);
        while (!mowing.Step())
            continue;
        return mowing.GetPicture();
    }

private:
    static constexpr int strips = 5;

    // A copy, since the steps go on after the caller's look is gone.
    PitchLook mLook;
    RenderTarget mStrip;
    std::unique_ptr<RenderTarget> mGround;
    int mNext = 0;
};

namespace {

// The size that a picture of width 128 gets: 128 * 2 / 3 is 85, in five strips of 17.
FIRST_USE(mipmaps, Splash, [] { Texture(128, 85, {.hasMipmaps = true}).MakeMipmaps(); })
FIRST_USE(mowing, Splash, [] { PitchGround::Mowing::Mow(look, 128); })

}

void PitchGround::Setup(const StadiumPitchUserData& inRecord, float inWear) {
    // Wear is rounded to quarters, so 0.6 becomes step 2 and is drawn as 0.5. Small changes thus
    // keep the picture.
    Look look{.pattern = inRecord.id,
              .wear = static_cast<int>(std::lround(std::clamp(inWear, 0.0f, 1.0f) * wearSteps)),
              .paving = inRecord.pavedSurround ? inRecord.color : -1};
    if (std::exchange(mLook, look) != look) Forget();
}

void PitchGround::SetDetailed(bool inValue) {
    if (std::exchange(mIsDetailed, inValue) != inValue) Forget();
}

void PitchGround::GoOnBelowStands(bool inValue) {
    // Only the shape changes, so the picture stays and Draw builds a new mesh.
    if (std::exchange(mGoesOnBelowStands, inValue) != inValue) SetMesh(nullptr);
}

void PitchGround::Forget() {
    // A picture that is half drawn has the old look, so it must go too.
    mMowing = nullptr;
    SetMaterials({});
}

Sprite PitchGround::Draw(const StadiumPitchDatabaseEntry& inEntry) {
    PitchLook mown = look;
    mown.pattern = static_cast<PitchPattern>(Number(inEntry.channel));
    return Sprite("pitch " + std::to_string(inEntry.ID), Mowing::Mow(mown, 420));
}

PitchLook PitchGround::GetPitchLook() const {
    PitchLook mown = look;
    mown.pattern = static_cast<PitchPattern>(
        Number(Databases::Get().stadiumPitchDatabase->GetStadiumPitchEntry(mLook.pattern).channel));
    mown.wear = static_cast<float>(mLook.wear) / wearSteps;
    const auto& colours = UIColors::Instance().kitColors;
    // As an unsigned number, -1 is larger than any index, so the test below fails and the paving
    // stays 0, which is grass.
    auto colour = static_cast<size_t>(mLook.paving);
    if (colour < colours.size()) mown.paving = colours[colour].Packed();
    return mown;
}

// The picture is drawn when the pitch is first seen. Several scenes share it, since their pitches mostly look
// alike.
bool PitchGround::Prepare() {
    // False means that nothing was left to do; each call that did some work returns true, even the
    // last.
    if (!GetMaterials().empty()) return false;
    static std::pair<Look, bool> last;
    // A weak pointer, so that the picture is freed once no pitch uses it. Only the latest one is
    // remembered.
    static std::weak_ptr<Texture> shown;
    auto picture = last == std::pair(mLook, mIsDetailed) ? shown.lock() : nullptr;
    if (!picture) {
        if (!mMowing) mMowing = std::make_shared<Mowing>(GetPitchLook(), mIsDetailed ? 2048 : 1024);
        if (!mMowing->Step()) return true;
        picture = mMowing->GetPicture();
        last = {mLook, mIsDetailed};
        shown = picture;
    }
    // Frees the targets used for drawing; the picture lives on in the material.
    mMowing = nullptr;
    auto material = Material::Get("Textured: Pitch");
    material->values.Set("_BaseMap", picture);
    SetMaterials({material});
    return true;
}

void PitchGround::Draw(View& ioView) {
    // Without this, a pitch that was not prepared in time would have no material below.
    while (Prepare())
        continue;
    if (!GetMesh()) {
        // In cells, because some light is only worked out at their corners. Below the stands the ground rises
        // a little, since the land and its paths are as high as the pitch.
        auto ground = std::make_shared<Mesh>();
        // 12 by 8 cells of 10 metres.
        constexpr glm::ivec2 cells = groundSize / 10.0f;
        auto corner = [&](int inColumn, int inRow) {
            constexpr float belowStands = 12, rise = 0.3f;
            // A corner outside the grid is first clamped to its rim, then moved out by 12 metres
            // and raised: column -1 lies at -60 - 12 = -72.
            glm::ivec2 cell(inColumn, inRow), inside = glm::clamp(cell, glm::ivec2(0), cells);
            glm::vec2 place = (glm::vec2(inside) / glm::vec2(cells) - 0.5f) * groundSize +
                              glm::vec2(cell - inside) * belowStands;
            return glm::vec3(place.x, cell == inside ? 0 : rise, place.y);
        };
        const int beyond = mGoesOnBelowStands ? 1 : 0;
        for (int x = -beyond; x < cells.x + beyond; x++)
            for (int y = -beyond; y < cells.y + beyond; y++)
                ground->AddFace({corner(x, y), corner(x, y + 1), corner(x + 1, y + 1), corner(x + 1, y)},
                                0xFFFFFFFF);
        // Stretches the picture over the ground: (-60, -40) becomes (0, 0) and (60, 40) becomes
        // (1, 1).
        for (Mesh::Vertex& vertex : ground->vertices)
            vertex.uv = glm::vec2(vertex.position.x, vertex.position.z) / groundSize + 0.5f;
        SetMesh(ground);
    }
    auto picture = std::get<std::shared_ptr<Texture>>(*GetMaterials().front()->values.Find("_BaseMap"));
    // The call holds the picture itself, so it still exists when the buffer is executed, even if
    // Forget comes in between.
    ioView.buffer.Call([picture, isSmooth = ioView.isSmooth] { picture->SmoothAslant(isSmooth); });
    MeshRenderer::Draw(ioView);
}
