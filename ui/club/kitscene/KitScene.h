#pragma once

#include "stadium/world/GraphicsManager.h"
#include "ui/club/kitscene/KitBaker.h"

#include <map>

class Label;
class KitCamera;
class Rectangle;
class UITeamEmblemWidget;
struct TeamEmblemDatabaseEntry;

// Takes pictures of a kit from fixed cameras. It is on the root object of the scene, as is the next.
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

    void Setup(); // hides all cameras
    void Show(size_t inCamera, glm::vec4 inPixelRect);
    void Hide();
    void SetCameraRect(glm::vec4 inPixelRect);
    static glm::vec4 GetRectTransformPixelRect(const Rectangle& inRectTransform);

private:
    Ref<Camera> mActive;
};

// A kit in 3D with its own light and cameras, to look at, to take pictures of and to print on. It is inactive
// while nothing shows it.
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

    // A picture from the content, by its name in the databases, centred in a square; null if it doesn't
    // exist.
    std::shared_ptr<Texture> TryLoadTexture(const std::string& inTextureFile);
    // SetKit puts the kit on the stand, BakeKitTexture prints on the shirt: see KitProperties::GetAnchors.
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
    std::map<std::string, std::shared_ptr<Texture>> mKitTextures; // kept while the scene is shown
    std::shared_ptr<RenderTarget> mCaptureKitOverlay;
};
