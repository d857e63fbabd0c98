#pragma once

#include "platform/draw/CommandBuffer.h"
#include "ui/club/kitscene/KitProperties.h"

#include <map>

class Camera;
class Label;

// Bakes emblems, names and logos into a kit's texture. Each piece is projected from its anchor onto the kit's
// meshes.
class KitBaker : public Component {
public:
    static constexpr int DECAL_TARGET_SIZE = 2048, TEXT_TARGET_SIZE = 1024;

    COMPONENT(KitBaker, Component, renderText, renderCamera)
    Ref<Label> renderText; // seen by this camera alone
    Ref<Camera> renderCamera;

    // The size of a texture on this device: half of `inFullSize` below high graphics quality.
    static int GetSize(int inFullSize);
    // Clears the target first, or creates one of this size if it is null.
    void BakeKitBadges(std::shared_ptr<RenderTarget>& ioKit, int inWidth, int inHeight,
                       std::span<const Ref<MeshRenderer>> inKitMeshes, std::span<const KitAnchor> inAnchors);
    // Draws the text of an anchor. The texture is kept, and only drawn again if the text has changed, so that
    // this slow step can be done before the bake.
    std::shared_ptr<Texture> BakeTextDecal(const KitAnchor& inAnchor);
    void BakeText(const std::string& inMessage, int32_t inFontSize, const Colour& inColour,
                  const std::shared_ptr<RenderTarget>& inTexture);
    // Any flat element that only this camera sees, such as an emblem.
    std::shared_ptr<Texture> BakeElement(Object& inElement);
    static Colour GetTextColor(std::span<const KitAnchor> inAnchors); // of the first text; white without one
    void Forget() { mTexts.clear(); } // frees the textures of texts, which are large

private:
    void Draw(Object& inElement, const std::shared_ptr<RenderTarget>& inTarget);

    std::map<const Object*, std::pair<KitAnchor, std::shared_ptr<RenderTarget>>> mTexts; // by anchor
};
