/*
 * Runs the 3D stand on which a kit is dressed, printed, photographed and shown live. A kit is put
 * on with SetKit, then BakeKitTexture renders the print into one overlay for the shirt, and
 * ShowRealtimeKit switches on the scene and one camera. Capture renders a single picture into a
 * texture of the caller. Loaded pictures and the overlay are kept between calls until
 * HideRealtimeKit drops them, after which a kit has to be put on and printed anew.
 */
#include "ui/club/kitscene/KitScene.h"

#include "club/TeamLooksDatabases.h"
#include "platform/base/GameMaths.h"
#include "platform/draw/Camera.h"
#include "platform/draw/FirstUse.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Sprite.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/club/kitscene/KitCamera.h"
#include "ui/club/trophies/Trophy.h"

#include <algorithm>
#include <cmath>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(ImageRenderer)
COMPONENT_TYPE(KitRealtimeRender)
COMPONENT_TYPE(KitScene)

namespace {

// 768 is 3 * 256 and so no power of two, nor is its sixteenth, 48. The small texture below is thus
// of the same kind with far fewer pixels.
constexpr int textureSize = 768;
// The first texture whose size is no power of two along both sides, which drivers tell apart
FIRST_USE(cloth, Loading,
          [] { Texture(textureSize / 16, textureSize / 16, {.hasMipmaps = true}).MakeMipmaps(); })

Picture InSquare(const Picture& inPicture) {
    // A picture of 400 by 200 gives a square of 400 with left 0 and top 100, so its rows 0 to 199
    // land in rows 100 to 299. The rest stays 0. If the difference is odd, the spare row or column
    // comes after the picture.
    int size = std::max(inPicture.width, inPicture.height);
    Picture square{size, size, std::vector<uint32_t>(static_cast<size_t>(size) * static_cast<size_t>(size))};
    int left = (size - inPicture.width) / 2, top = (size - inPicture.height) / 2;
    for (int row = 0; row < inPicture.height; row++)
        std::copy_n(inPicture.pixels.begin() + row * inPicture.width, inPicture.width,
                    square.pixels.begin() + (top + row) * size + left);
    return square;
}

}

// Pictures

void ImageRenderer::Capture(const std::shared_ptr<RenderTarget>& inTexture, size_t inCamera,
                            const Colour& inBackgroundColor) {
    Camera& camera = *cameras.at(inCamera);
    camera.background = inBackgroundColor;
    camera.target = inTexture;
    camera.Render();
    // Without this the camera would keep drawing into the caller's texture. The background stays
    // as set until the next capture.
    camera.target = nullptr;
}

// The live view

void KitRealtimeRender::Setup() {
    mActive = nullptr;
    for (auto& camera : cameras)
        camera->GetObject().SetActive(false);
}

void KitRealtimeRender::Show(size_t inCamera, glm::vec4 inPixelRect) {
    // The previous camera goes off first, so that no two are live. The rectangle is set after
    // mActive, without which SetCameraRect does nothing, and before the camera is switched on.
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
    if (!mActive) return;
    // From pixels to fractions of the screen: on 1000 by 2000, an area of 0, 500, 1000, 1000
    // becomes 0, 0.25, 1, 0.5.
    mActive->part = inPixelRect / glm::vec4(size, size);
    // Height over width, but at least 1, so a wide area keeps the angle as it is. In one twice as
    // high as wide, 41 degrees become about 73.6, which leaves 41 across the width. The width must
    // not be 0.
    float upright = std::max(1.0f, inPixelRect.w / inPixelRect.z);
    mActive->fieldOfView = glm::degrees(2 * std::atan(std::tan(glm::radians(angle / 2)) * upright));
}

// The first corner is the lower left one, the third the upper right one.
glm::vec4 KitRealtimeRender::GetRectTransformPixelRect(const Rectangle& inRectTransform) {
    auto corners = inRectTransform.Corners();
    return {corners[0], corners[2] - corners[0]};
}

// The scene

void KitScene::Setup() {
    for (KitProperties* part : {shirt.Find(), shorts.Find(), socks.Find()})
        part->Setup();
    realtime->Setup();
    GetObject().SetActive(false);
}

std::shared_ptr<Texture> KitScene::TryLoadTexture(const std::string& inTextureFile) {
    // A new name starts with a null entry. If its sprite doesn't exist the null stays, so it isn't
    // looked for again until the map is cleared.
    auto [entry, isNew] = mKitTextures.try_emplace(inTextureFile);
    if (isNew && Sprite::Exists(inTextureFile))
        entry->second = std::make_shared<Texture>(
            InSquare(LoadPicture(Sprite(inTextureFile).Path(), {textureSize, textureSize})),
            Texture::Options{.hasMipmaps = true});
    return entry->second;
}

void KitScene::SetKit(const TeamKitDatabaseEntry& inEntry) {
    shirt->SetMask(TryLoadTexture(inEntry.GetBaseColourSprite()));
    // A single pixel of 0 replaces the print of the previous kit. This is why BakeKitTexture has
    // to come after SetKit: the other way round, its overlay would be lost.
    auto nothing = std::make_shared<Texture>(Picture{1, 1, {0}});
    for (KitProperties* part : {shirt.Find(), shorts.Find(), socks.Find()}) {
        part->SetColors(inEntry);
        part->SetOverlay(nothing);
    }
    // The room is the club's, too.
    Trophy::SetMaterialTeamColours(*Material::Get("Trophy:KitRoom"),
                                   GameUtility::ColorFromHEX(inEntry.primaryColour),
                                   GameUtility::ColorFromHEX(inEntry.secondaryColour));
    kitCamera->Refresh();
}

void KitScene::BakeKitTexture(KitProperties::Texts inTexts, KitProperties::Textures inBadges,
                              KitProperties::Textures inKitSuppliers, KitProperties::Textures inKitSponsors) {
    int size = KitBaker::GetSize(KIT_OVERLAY_TEXTURE_SIZE);
    // Made at the first print and drawn into again by later ones, until HideRealtimeKit lets go of
    // it.
    if (!mCaptureKitOverlay)
        mCaptureKitOverlay = std::make_shared<RenderTarget>(
            size, size, RenderTarget::Options{.texture = {.hasMipmaps = true}});
    baker->BakeKitBadges(mCaptureKitOverlay, size, size, shirt->GetFilters(),
                         shirt->GetAnchors(inTexts, inBadges, inKitSuppliers, inKitSponsors));
    shirt->SetOverlay(mCaptureKitOverlay->GetTexture());
    kitCamera->Refresh();
}

std::shared_ptr<Texture> KitScene::DrawEmblem(const TeamEmblemDatabaseEntry& inEmblem,
                                              const TeamKitDatabaseEntry& inKit) {
    emblemWidget->SetupWidget(inEmblem, &inKit);
    return baker->BakeElement(emblemWidget->GetObject());
}

void KitScene::Capture(const std::shared_ptr<RenderTarget>& inTexture, CameraName inCameraName,
                       const Colour& inBackground) {
    // The enum's number is the index into the cameras, so their order in the scene must follow
    // CameraName.
    capture->Capture(inTexture, static_cast<size_t>(Number(inCameraName)), inBackground);
}

void KitScene::ShowRealtimeKit(CameraName inCameraName, glm::vec4 inPixelRect) {
    GetObject().SetActive(true);
    realtime->Show(static_cast<size_t>(Number(inCameraName)), inPixelRect);
}

// Its textures are large.
void KitScene::HideRealtimeKit() {
    realtime->Hide();
    GetObject().SetActive(false);
    mKitTextures.clear();
    mCaptureKitOverlay = nullptr;
    baker->Forget();
    // The shirt's material holds these textures as well, so clearing the members above isn't
    // enough to free them.
    shirt->SetMask(nullptr);
    shirt->SetOverlay(nullptr);
}
