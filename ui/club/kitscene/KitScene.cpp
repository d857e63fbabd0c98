#include "ui/club/kitscene/KitScene.h"

#include "platform/base/Files.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Screen.h"
#include "ui/club/kitscene/KitCamera.h"

COMPONENT_TYPE(ImageRenderer)
COMPONENT_TYPE(KitRealtimeRender)
COMPONENT_TYPE(KitScene)

namespace {

const std::string folder = "Kits/Textures/";

}

// Pictures

void ImageRenderer::Capture(const std::shared_ptr<RenderTarget>& inTexture, size_t inCamera,
                            const Colour& inBackgroundColor) {
    Camera& camera = *cameras.at(inCamera);
    camera.background = inBackgroundColor;
    camera.target = inTexture;
    camera.Render();
    camera.target = nullptr;
}

// Live

void KitRealtimeRender::Setup() {
    mActive = nullptr;
    for (auto& camera : cameras)
        camera->GetObject().SetActive(false);
}

void KitRealtimeRender::Show(size_t inCamera, glm::vec4 inPixelRect) {
    Hide();
    mActive = cameras.at(inCamera);
    SetCameraRect(inPixelRect);
    mActive->GetObject().SetActive(true);
}

void KitRealtimeRender::Hide() {
    if (mActive) mActive->GetObject().SetActive(false);
    mActive = nullptr;
}

void KitRealtimeRender::SetCameraRect(glm::vec4 inPixelRect) {
    glm::vec2 size(Screen::Get().Width(), Screen::Get().Height());
    if (mActive) mActive->part = inPixelRect / glm::vec4(size, size);
}

// The scene

void KitScene::OnStart() {
    for (auto* part : {&shirt, &shorts, &socks})
        if (*part) (*part)->Setup();
    realtime->Setup();
}

std::shared_ptr<Texture> KitScene::TryLoadTexture(const std::string& inTextureFile) {
    auto [entry, isNew] = mKitTextures.try_emplace(inTextureFile);
    if (isNew && Files::Exists(folder + inTextureFile))
        entry->second = std::make_shared<Texture>(LoadPicture(folder + inTextureFile));
    return entry->second;
}

void KitScene::Capture(const std::shared_ptr<RenderTarget>& inTexture, CameraName inCameraName,
                       const Colour& inBackground) {
    capture->Capture(inTexture, static_cast<size_t>(Number(inCameraName)), inBackground);
}

void KitScene::ShowRealtimeKit(CameraName inCameraName, glm::vec4 inPixelRect) {
    realtime->Show(static_cast<size_t>(Number(inCameraName)), inPixelRect);
}
