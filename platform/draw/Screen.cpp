#include "platform/draw/Screen.h"

#include "platform/draw/Camera.h"

Screen::Screen(int inWidth, int inHeight) : mWindow(RenderTarget::Window(inWidth, inHeight)) {
    if (sCurrent) throw std::logic_error("There is a screen already");
    sCurrent = this;
}

Screen::~Screen() {
    Material::ForgetAll();
    Shader::ForgetAll();
    sCurrent = nullptr;
}

Screen& Screen::Get() {
    if (!sCurrent) throw std::logic_error("There is no screen");
    return *sCurrent;
}

void Screen::Resize(int inWidth, int inHeight) { mWindow = RenderTarget::Window(inWidth, inHeight); }

void Screen::Show(const Camera& inCamera) {
    glm::vec4 place = inCamera.PartInPixels();
    glm::vec2 low(place), high = low + glm::vec2(place.z, place.w);
    PaintVertex corners[] = {{low, {0, 0}, 0xFFFFFFFF},
                             {{low.x, high.y}, {0, 1}, 0xFFFFFFFF},
                             {high, {1, 1}, 0xFFFFFFFF},
                             {{high.x, low.y}, {1, 0}, 0xFFFFFFFF}};
    constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    mPainter.Triangles(inCamera.ScreenPicture()->GetTexture(), corners, indices);
}

void Screen::Draw() {
    std::vector<Camera*> cameras = Camera::AllOn();
    for (Camera* camera : cameras)
        camera->Render();

    mWindow->Clear(background);
    mPainter.Begin(Width(), Height());
    for (Camera* camera : cameras)
        if (!camera->target) Show(*camera);
    onPaint(mPainter);
    mPainter.Finish();
    mAtlas.EndFrame();
}
