#pragma once
// What the user sees: the window's surface and what draws on it. There is one, while the window is open.

#include "platform/base/Event.h"
#include "platform/draw/Atlas.h"
#include "platform/draw/BatchPainter.h"
#include "platform/draw/RenderTarget.h"
#include "platform/draw/ShaderValues.h"

class Camera;

class Screen {
public:
    // For the current context. The size is in device pixels.
    Screen(int inWidth, int inHeight);
    ~Screen();
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;

    static Screen& Get(); // throws if there is none
    static Screen* Find() { return sCurrent; }

    int Width() const { return mWindow->Width(); }
    int Height() const { return mWindow->Height(); }
    void Resize(int inWidth, int inHeight);

    Atlas& GetAtlas() { return mAtlas; }
    BatchPainter& GetWorldPainter() { return mWorldPainter; } // for what cameras see

    Colour background{0.157f, 0.314f, 0.247f, 1};
    // For all shaders, if neither the renderer nor the material has a value of the same name.
    ShaderValues values;

    // Listeners draw flat elements over the cameras' picture, in pixels from the bottom left, in the order in
    // which they were added.
    Event<Painter&> onPaint;

    void Draw();
    // Draws as much as the frame has time for. False if there is more; until then the last picture stays.
    bool DrawInTime();
    size_t DrawCalls() const { return mPainter.DrawCalls(); } // for the flat elements of the last frame
    // What has been drawn. To call before the window shows it.
    Picture Read() { return mWindow->Read(); }

private:
    static inline Screen* sCurrent = nullptr;

    void Paint(const std::vector<Camera*>& inCameras);
    void Finish();

    std::shared_ptr<RenderTarget> mWindow;
    Atlas mAtlas;
    BatchPainter mPainter;
    BatchPainter mWorldPainter;
};
