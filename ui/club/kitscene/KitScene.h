#pragma once

#include "stadium/world/GraphicsManager.h"
#include "ui/club/kitscene/KitBaker.h"

#include <map>

class Label;
class KitCamera;
class Rectangle;
class UITeamEmblemWidget;
struct TeamEmblemDatabaseEntry;

// Pictures of a kit from cameras that stand still. On the object of the scene's root, as the next.
class ImageRenderer : public Component {
public:
    COMPONENT(ImageRenderer, Component, cameras)
    std::vector<Ref<Camera>> cameras; // by KitScene::CameraName

    void Capture(const std::shared_ptr<RenderTarget>& inTexture, size_t inCamera,
                 const Colour& inBackgroundColor);
};

// One of the cameras, live in a part of the screen: left, bottom, width and height in pixels.
class KitRealtimeRender : public Component {
public:
    COMPONENT(KitRealtimeRender, Component, cameras, angle)
    std::vector<Ref<Camera>> cameras; // by KitScene::CameraName
    float angle = 41;                 // in degrees, of the shorter side

    void Setup(); // hides them
    void Show(size_t inCamera, glm::vec4 inPixelRect);
    void Hide();
    void SetCameraRect(glm::vec4 inPixelRect);
    static glm::vec4 GetRectTransformPixelRect(const Rectangle& inRectTransform);

private:
    Ref<Camera> mActive;
};

// A kit in 3D, with its own light and cameras: it can be looked at, pictured and printed on. Nothing of it is
// there while nobody looks.
class KitScene : public GraphicsScene {
public:
    CLASS_ENUM(CameraName, FullKitBackCamera, FullKitFrontCamera, TopShirtPlayerCam, TopShirtOpponentCam,
               ShirtFrontCamera, ShirtEmblemCamera)
    static constexpr int KIT_OVERLAY_TEXTURE_SIZE = 2048;

    COMPONENT(KitScene, GraphicsScene, kitObject, baker, capture, realtime, kitCamera, shirt, shorts, socks,
              emblemWidget)
    Ref<Object> kitObject;
    Required<KitBaker> baker;
    Required<ImageRenderer> capture;
    Required<KitRealtimeRender> realtime;
    Required<KitCamera> kitCamera;
    Required<KitProperties> shirt, shorts, socks;
    Required<UITeamEmblemWidget> emblemWidget; // as it is printed, seen by the baker's camera alone

    void Setup() override;

    // A picture of the content, as databases name it, in the middle of a square; null for none.
    std::shared_ptr<Texture> TryLoadTexture(const std::string& inTextureFile);
    // Dresses the stand, and prints on the shirt what is given: see KitProperties::GetAnchors.
    void SetKit(const TeamKitDatabaseEntry& inEntry);
    void BakeKitTexture(KitProperties::Texts inTexts, KitProperties::Textures inBadges,
                        KitProperties::Textures inKitSuppliers, KitProperties::Textures inKitSponsors);
    std::shared_ptr<Texture> DrawEmblem(const TeamEmblemDatabaseEntry& inEmblem,
                                        const TeamKitDatabaseEntry& inKit);

    void Capture(const std::shared_ptr<RenderTarget>& inTexture, CameraName inCameraName,
                 const Colour& inBackground);
    void ShowRealtimeKit(CameraName inCameraName, glm::vec4 inPixelRect);
    void HideRealtimeKit();
    void UpdateCameraRect(glm::vec4 inPixelRect) { realtime->SetCameraRect(inPixelRect); }

private:
    std::map<std::string, std::shared_ptr<Texture>> mKitTextures; // while it is shown
    std::shared_ptr<RenderTarget> mCaptureKitOverlay;
};
