#include "platform/draw/Screen.h"

Screen::Screen(int inWidth, int inHeight) : mWindow(RenderTarget::Window(inWidth, inHeight)) {
    if (sCurrent) throw std::logic_error("There is a screen already");
    sCurrent = this;
}

Screen::~Screen() { sCurrent = nullptr; }

Screen& Screen::Get() {
    if (!sCurrent) throw std::logic_error("There is no screen");
    return *sCurrent;
}

void Screen::Resize(int inWidth, int inHeight) { mWindow = RenderTarget::Window(inWidth, inHeight); }

void Screen::Draw() {
    mWindow->Clear(background);
    mPainter.Begin(Width(), Height());
    onPaint(mPainter);
    mPainter.Finish();
    mAtlas.EndFrame();
}
