/*
 * Draws a kit's prints into one texture. Texts are rendered by a camera into textures that are
 * kept for each anchor; then the picture of each anchor is drawn over the kit's meshes, with a
 * projection made from the anchor's place, turn and size. These draws are recorded and run
 * together at the end, while a text is rendered at once, so its texture is filled before a
 * recorded draw reads it. BakeElement uses the same camera for other elements, without keeping the
 * result.
 */
#include "ui/club/kitscene/KitBaker.h"

#include "career/App.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Label.h"
#include "stadium/world/GraphicsQualityManager.h"

#include <glm/common.hpp>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(KitBaker)

namespace {

constexpr Colour kitBackgroundColor{0, 0, 0, 0};

// An anchor projects downwards, onto what is below it.
ShaderValues GetProjection(const Object& inAnchor) {
    // This turns forward to the anchor's own downward axis: (0, 0, 1) becomes (0, -1, 0).
    glm::quat quarter = glm::angleAxis(glm::radians(90.0f), glm::vec3(1, 0, 0));
    glm::mat4 anchor = Transform::WorldMatrix(inAnchor);
    glm::mat3 axes(anchor);
    glm::vec3 size = {glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])};
    // The scale is divided out, as a quaternion can only hold a turn; an anchor must therefore
    // have no size of 0.
    glm::mat3 turn = {axes[0] / size.x, axes[1] / size.y, axes[2] / size.z};
    glm::quat rotation = glm::quat_cast(turn) * quarter;
    glm::mat4 place = glm::translate(glm::mat4(1), glm::vec3(anchor[3])) * glm::mat4_cast(rotation);

    ShaderValues values;
    values.Set("_DecalProjection", glm::ortho(-0.5f, 0.5f, -0.5f, 0.5f, 0.0f, 1.0f));
    // The anchor's height becomes the depth: a size of (0.1, 0.2, 0.3) gives a box of (0.1, 0.3,
    // 0.2).
    values.Set("_DecalView", glm::inverse(glm::scale(place, glm::abs(quarter * size)))); // a size has no sign
    values.Set("_DecalForward", glm::vec4(rotation * glm::vec3(0, 0, 1), 0));
    constexpr float edgeMetres = 0.004f;
    // A share of the picture's width, at most 3%: a width of 0.2 gives 0.02, while 0.1 would give
    // 0.04 and gets 0.03.
    values.Set("_EdgeWidth", std::min(edgeMetres / size.x, 0.03f));
    return values;
}

// Everything that is printed in a single colour takes it from the first text.
KitAnchor FindText(std::span<const KitAnchor> inAnchors) {
    auto text = std::ranges::find(inAnchors, KitAnchor::DecalType::Text, &KitAnchor::type);
    return text != inAnchors.end() ? *text : KitAnchor();
}

std::shared_ptr<RenderTarget> MakeTextTarget() {
    int size = KitBaker::GetSize(KitBaker::TEXT_TARGET_SIZE);
    return std::make_shared<RenderTarget>(size, size, RenderTarget::Options{.texture = {.hasMipmaps = true}});
}

}

Colour KitBaker::GetTextColor(std::span<const KitAnchor> inAnchors) { return FindText(inAnchors).color; }

int KitBaker::GetSize(int inFullSize) {
    // Without an app the size stays full.
    bool isPlain = App::instance && !App::instance->qualityManager->UseFullTextures();
    return isPlain ? inFullSize / 2 : inFullSize;
}

void KitBaker::BakeKitBadges(std::shared_ptr<RenderTarget>& ioKit, int inWidth, int inHeight,
                             std::span<const Ref<MeshRenderer>> inKitMeshes,
                             std::span<const KitAnchor> inAnchors) {
    // The width and height count only here; a target that exists keeps its own.
    if (!ioKit) ioKit = std::make_shared<RenderTarget>(inWidth, inHeight);
    auto plain = Material::Get("KitDecalBake"), coloured = Material::Get("KitDecalBake: Coloured");
    coloured->values.Set("_UseTextureColor", 1.0f);
    coloured->values.Set("_TextureColor", GetTextColor(inAnchors));

    CommandBuffer steps;
    steps.SetTarget(ioKit);
    steps.ClearColour(kitBackgroundColor);
    for (const KitAnchor& anchor : inAnchors) {
        if (!anchor.transform) continue;
        auto picture = anchor.type == KitAnchor::DecalType::Text ? BakeTextDecal(anchor) : anchor.texture;
        if (!picture) continue;
        ShaderValues values = GetProjection(*anchor.transform);
        values.Set("_MainTex", picture);
        // A plain image gets no edge colour from here; the other types share that of the first
        // text.
        if (anchor.type != KitAnchor::DecalType::Image) values.Set("_EdgeColor", FindText(inAnchors).edge);
        const auto& material = anchor.type == KitAnchor::DecalType::ImageUseTextColor ? coloured : plain;
        for (const auto& mesh : inKitMeshes)
            if (mesh && mesh->GetMesh())
                steps.Draw(mesh->GetMesh(), 0, Transform::WorldMatrix(mesh->GetObject()), material, values,
                           0);
    }
    steps.Execute();
}

std::shared_ptr<Texture> KitBaker::BakeTextDecal(const KitAnchor& inAnchor) {
    if (!renderText || !renderCamera) return nullptr;
    auto& [last, target] = mTexts[inAnchor.transform.Find()];
    // The edge isn't compared, since it is only applied when the kit is baked.
    if (target && last.text == inAnchor.text && last.fontSize == inAnchor.fontSize &&
        last.color == inAnchor.color)
        return target->GetTexture();
    // An anchor keeps its target, so a new text replaces the old one in the same texture.
    if (!target) target = MakeTextTarget();
    last = inAnchor;
    BakeText(inAnchor.text, inAnchor.fontSize, inAnchor.color, target);
    return target->GetTexture();
}

void KitBaker::BakeText(const std::string& inMessage, int32_t inFontSize, const Colour& inColour,
                        const std::shared_ptr<RenderTarget>& inTexture) {
    renderText->SetText(inMessage);
    renderText->SetSize(static_cast<float>(inFontSize));
    renderText->SetColour(inColour);
    Draw(renderText->GetObject(), inTexture);
}

std::shared_ptr<Texture> KitBaker::BakeElement(Object& inElement) {
    auto target = MakeTextTarget();
    Draw(inElement, target);
    return target->GetTexture();
}

void KitBaker::Draw(Object& inElement, const std::shared_ptr<RenderTarget>& inTarget) {
    inElement.SetActive(true);
    // The element is rendered now, not in the next frame, so its layout must be done first.
    Rectangle::Of(inElement).LayOut();
    renderCamera->target = inTarget;
    renderCamera->background = kitBackgroundColor;
    renderCamera->Render();
    renderCamera->target = nullptr;
    // One left active would also appear in the next picture that this camera takes.
    inElement.SetActive(false);
}
