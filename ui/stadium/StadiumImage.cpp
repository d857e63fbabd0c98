/*
 * Puts a rendered portrait of the stadium scene into an Image, first with plain light if need be
 * and again once the light is baked. Setup forgets the picture taken, so that Step takes another.
 */
#include "ui/stadium/StadiumImage.h"

#include "platform/draw/Picture.h"
#include "platform/scene/Object.h"
#include "platform/ui/Image.h"
#include "stadium/world/StadiumScene.h"

COMPONENT_TYPE(StadiumImage)

void StadiumImage::Setup() { mLight = Light::None; }

void StadiumImage::Step() {
    auto* scene = StadiumScene::Find();
    auto& image = GetObject().Get<Image>();
    const Rectangle& place = image.GetRectangle();
    if (!scene || !scene->IsReady() || place.Width() < 1) return;
    // Again once the baked light is there, which may take a while.
    auto light = scene->IsLit() ? Light::Baked : Light::Plain;
    // Relies on the order None, Plain, Baked.
    if (mLight >= light) return;
    constexpr float widest = 1080;
    // A place of 2160 by 1080 is rendered at 1080 by 540.
    float width = std::min(widest, place.Width());
    static int32_t count = 0; // another picture, another name
    image.SetPicture(Sprite("own ground " + std::to_string(++count),
                            scene->RenderPortrait(static_cast<int>(width),
                                                  static_cast<int>(place.Height() / place.Width() * width))));
    mLight = light;
}
