/*
 * Puts each picture of the window together: cameras render first, Paint collects their pictures
 * and the listeners' flat elements, and Finish draws them. Draw does this in one go. DrawInTime
 * may give up before Finish, the only step that touches the window, and is then called again in a
 * later frame.
 */
#include "platform/draw/Screen.h"

#include "platform/draw/Camera.h"
#include "platform/scene/World.h"

Screen::Screen(int inWidth, int inHeight) : mWindow(RenderTarget::Window(inWidth, inHeight)) {
    if (sCurrent) throw std::logic_error("There is a screen already");
    sCurrent = this;
    RenderTarget::ForgetDeleted();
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

void Screen::Draw() {
    std::vector<Camera*> cameras = Camera::AllOn();
    for (Camera* camera : cameras)
        camera->Render();
    Paint(cameras);
    Finish();
}

bool Screen::DrawInTime() {
    mAtlas.TakeDone();
    // Also while a picture takes several frames
    if (RenderTarget::FreeDeleted() && !World::Get().HasTime()) return false;
    std::vector<Camera*> cameras = Camera::AllOn();
    for (Camera* camera : cameras)
        if (!camera->RenderInTime()) return false;
    Paint(cameras);
    // Pictures of a new screen are still being made
    if (!mPainter.CanFinish(World::Get().FrameEnd())) return false;
    Finish();
    return true;
}

void Screen::Paint(const std::vector<Camera*>& inCameras) {
    mPainter.Begin(Width(), Height());
    // Cameras with a target of their own don't appear in the window. The listeners come afterwards
    // and so paint on top.
    for (const Camera* camera : inCameras)
        if (!camera->target) mPainter.Fill(camera->ScreenPicture(), camera->PartInPixels());
    onPaint(mPainter);
}

void Screen::Finish() {
    mWindow->Clear(background);
    mPainter.Finish();
    mAtlas.EndFrame();
    RenderTarget::FreeDeleted();
}
