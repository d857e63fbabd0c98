#pragma once

#include "stadium/world/ArtSceneManager.h"
#include "ui/club/kitscene/KitBaker.h"

#include <map>

class KitCamera;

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
    COMPONENT(KitRealtimeRender, Component, cameras)
    std::vector<Ref<Camera>> cameras; // by KitScene::CameraName

    void Setup(); // hides them
    void Show(size_t inCamera, glm::vec4 inPixelRect);
    void Hide();
    void SetCameraRect(glm::vec4 inPixelRect);

private:
    Ref<Camera> mActive;
};

// A kit in 3D, with its own light and cameras: it can be looked at, pictured and printed on.
class KitScene : public ArtScene {
public:
    CLASS_ENUM(CameraName, FullKitBackCamera, FullKitFrontCamera, TopShirtPlayerCam, TopShirtOpponentCam,
               ShirtFrontCamera, ShirtEmblemCamera)
    static constexpr int KIT_OVERLAY_TEXTURE_SIZE = 2048;

    COMPONENT(KitScene, ArtScene, kitObject, baker, capture, realtime, kitCamera, shirt, shorts, socks)
    Ref<Object> kitObject;
    Required<KitBaker> baker;
    Required<ImageRenderer> capture;
    Required<KitRealtimeRender> realtime;
    Ref<KitCamera> kitCamera;
    Ref<KitProperties> shirt, shorts, socks;

    void OnStart() override;

    // From content/Kits/Textures; null, and not looked for again, if there is none.
    std::shared_ptr<Texture> TryLoadTexture(const std::string& inTextureFile);
    void Capture(const std::shared_ptr<RenderTarget>& inTexture, CameraName inCameraName,
                 const Colour& inBackground);
    void ShowRealtimeKit(CameraName inCameraName, glm::vec4 inPixelRect);
    void HideRealtimeKit() { realtime->Hide(); }
    void UpdateCameraRect(glm::vec4 inPixelRect) { realtime->SetCameraRect(inPixelRect); }

private:
    std::map<std::string, std::shared_ptr<Texture>> mKitTextures;
};
