#pragma once

#include "platform/draw/CommandBuffer.h"
#include "ui/club/kitscene/KitProperties.h"

#include <map>

class Camera;
class Label;

// Bakes what lies on a kit into its texture. Each piece is thrown at the meshes from its anchor, and drawn
// where it meets them.
class KitBaker : public Component {
public:
    static constexpr int DECAL_TARGET_SIZE = 2048, TEXT_TARGET_SIZE = 1024;

    COMPONENT(KitBaker, Component, renderText, renderCamera)
    Ref<Label> renderText; // seen by this camera alone
    Ref<Camera> renderCamera;

    // How large a texture is on this device: half of it where pictures are plain.
    static int GetSize(int inFullSize);
    // Without a target one of this size is made. All that was on it goes.
    void BakeKitBadges(std::shared_ptr<RenderTarget>& ioKit, int inWidth, int inHeight,
                       std::span<const Ref<MeshRenderer>> inKitMeshes, std::span<const KitAnchor> inAnchors);
    // One is kept for each anchor, and only made anew where it says something else: what takes long can be
    // done before the bake.
    std::shared_ptr<Texture> BakeTextDecal(const KitAnchor& inAnchor);
    void BakeText(const std::string& inMessage, int32_t inFontSize, const Colour& inColour,
                  const std::shared_ptr<RenderTarget>& inTexture);
    // Any flat element that only this camera sees, such as an emblem.
    std::shared_ptr<Texture> BakeElement(Object& inElement);
    static Colour GetTextColor(std::span<const KitAnchor> inAnchors); // of the first text; white without one
    void Forget() { mTexts.clear(); }                                 // they are large

private:
    void Draw(Object& inElement, const std::shared_ptr<RenderTarget>& inTarget);

    std::map<const Object*, std::pair<KitAnchor, std::shared_ptr<RenderTarget>>> mTexts; // by anchor
};
