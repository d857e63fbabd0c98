#include "platform/device/Host.h"

#include "platform/base/Log.h"
#include "platform/base/Memory.h"
#include "platform/device/Device.h"
#include "platform/draw/Picture.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"

#include <SDL.h>
#include <chrono>
#include <cstdlib>
#include <malloc.h>
#include <set>
#include <thread>

namespace {

constexpr glm::ivec2 phoneSize{1080, 1920};

// The largest window of a phone's shape that leaves the desktop's bars in sight.
glm::ivec2 FittingSize() {
    SDL_Rect room{};
    if (SDL_GetDisplayUsableBounds(0, &room) != 0 || room.h <= 0) return phoneSize;
    int height = std::min(phoneSize.y, room.h * 9 / 10);
    return {height * phoneSize.x / phoneSize.y, height};
}

// Checked first, because SDL would try every way there is and complain of each.
bool HasDisplay() {
#if defined(__linux__) && !defined(__ANDROID__)
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
#else
    return true;
#endif
}

constexpr std::pair<int, InputEvent::EditKey> editKeys[] = {
    {SDLK_BACKSPACE, InputEvent::EditKey::Backspace}, {SDLK_DELETE, InputEvent::EditKey::Delete},
    {SDLK_LEFT, InputEvent::EditKey::Left},           {SDLK_RIGHT, InputEvent::EditKey::Right},
    {SDLK_HOME, InputEvent::EditKey::Home},           {SDLK_END, InputEvent::EditKey::End},
    {SDLK_RETURN, InputEvent::EditKey::Return},       {SDLK_KP_ENTER, InputEvent::EditKey::Return},
};

}

struct Host::Window {
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;

    // False if there is no display or none that can draw.
    bool Open(const char* inDriver, const std::string& inTitle, glm::ivec2 inSize) {
        Close();
        if (inDriver) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, inDriver, SDL_HINT_OVERRIDE);
        // Touches don't count as mouse events, nor the other way round.
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
        SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
        glm::ivec2 size = inSize.x > 0 ? inSize : inDriver ? phoneSize : FittingSize();
        window =
            SDL_CreateWindow(inTitle.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (window) context = SDL_GL_CreateContext(window);
        return context;
    }

    void Close() {
        if (context) SDL_GL_DeleteContext(context);
        if (window) SDL_DestroyWindow(window);
        context = nullptr;
        window = nullptr;
        if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    ~Window() { Close(); }

    glm::ivec2 Pixels() const {
        glm::ivec2 size;
        SDL_GL_GetDrawableSize(window, &size.x, &size.y);
        return size;
    }

    // `inAcross` and `inDown` are shares of the window's width and height.
    glm::vec2 Place(float inAcross, float inDown) const {
        return glm::vec2(inAcross, 1 - inDown) * glm::vec2(Pixels());
    }

    glm::vec2 MousePlace(int inX, int inY) const {
        glm::ivec2 size;
        SDL_GetWindowSize(window, &size.x, &size.y);
        return Place(static_cast<float>(inX) / static_cast<float>(size.x),
                     static_cast<float>(inY) / static_cast<float>(size.y));
    }
};

Host::Host(World& inWorld, Options inOptions)
    : mWorld(inWorld), mWindow(std::make_unique<Window>()), mUnsafe(inOptions.unsafe) {
    if (sCurrent) throw std::logic_error("There is a host already");
#ifdef __GLIBC__
    // Large blocks, which are mostly needed for loading, go back to the system instead of staying in the
    // heap. What the graphics driver allocates for each drawing stays: its vertices, and blocks of 64 KB.
    mallopt(M_MMAP_THRESHOLD, 1024 * 1024);
    mallopt(M_TRIM_THRESHOLD, 16 * 1024 * 1024);
    // Otherwise each thread of the graphics driver would have a heap of its own.
    mallopt(M_ARENA_MAX, 2);
#endif
    mIsOffscreen =
        inOptions.isOffscreen || !HasDisplay() || !mWindow->Open(nullptr, inOptions.title, inOptions.size);
    if (mIsOffscreen && !mWindow->Open("offscreen", inOptions.title, inOptions.size))
        throw std::runtime_error(std::string("There is nothing to draw on: ") + SDL_GetError());
    if (mIsOffscreen && !inOptions.isOffscreen)
        Log::Info(
            "There is no display: the game is drawn off screen, its screens are saved to build/pictures");
    SDL_GL_SetSwapInterval(0);
    SDL_DisableScreenSaver();
    glm::ivec2 size = mWindow->Pixels();
    mScreen = std::make_unique<Screen>(size.x, size.y);
    sCurrent = this;

    mWorld.AddToFrame(World::Phase::Input, [this] { ReadInput(); });
    mWorld.AddToFrame(World::Phase::Input, [this] { RaiseInput(); });
    mWorld.AddToFrame(World::Phase::Draw, [this] { Draw(); });
    mWorld.AddToFrame(World::Phase::End, [this] { Show(); });
}

Host::~Host() { sCurrent = nullptr; }

Host& Host::Get() {
    if (!sCurrent) throw std::logic_error("There is no host");
    return *sCurrent;
}

void Host::Run() {
    using Clock = std::chrono::steady_clock;
    auto next = Clock::now();
    while (!mHasQuit) {
        mWorld.Step();
        if (frameCap <= 0) continue;
        // After a late frame, the next ones are later, too: lost frames aren't made up for.
        next = std::max(next + std::chrono::nanoseconds(1'000'000'000 / frameCap), Clock::now());
        std::this_thread::sleep_until(next);
    }
}

void Host::SetIcon(const Picture& inPicture) {
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(inPicture.pixels.data()), inPicture.width,
                                           inPicture.height, 32, inPicture.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(mWindow->window, icon); // takes a copy
    SDL_FreeSurface(icon);
}

void Host::ReadInput() {
    using Kind = InputEvent::Kind;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            int pointer = event.button.button == SDL_BUTTON_LEFT    ? 0
                          : event.button.button == SDL_BUTTON_RIGHT ? 1
                                                                    : 2;
            Send({.kind = event.type == SDL_MOUSEBUTTONDOWN ? Kind::PointerDown : Kind::PointerUp,
                  .pointer = pointer,
                  .position = mWindow->MousePlace(event.button.x, event.button.y)});
            break;
        }
        case SDL_MOUSEMOTION:
            Send(
                {.kind = Kind::PointerMove, .position = mWindow->MousePlace(event.motion.x, event.motion.y)});
            break;
        case SDL_MOUSEWHEEL:
            Send({.kind = Kind::Scroll,
                  .position = mWindow->MousePlace(event.wheel.mouseX, event.wheel.mouseY),
                  .scroll = {event.wheel.preciseX, event.wheel.preciseY}});
            break;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            auto finger = mFingers.find(event.tfinger.fingerId);
            if (finger == mFingers.end()) {
                int free = 0;
                while (std::any_of(mFingers.begin(), mFingers.end(),
                                   [&](auto& each) { return each.second == free; }))
                    free++;
                finger = mFingers.emplace(event.tfinger.fingerId, free).first;
            }
            Send({.kind = event.type == SDL_FINGERDOWN ? Kind::PointerDown
                          : event.type == SDL_FINGERUP ? Kind::PointerUp
                                                       : Kind::PointerMove,
                  .pointer = finger->second,
                  .position = mWindow->Place(event.tfinger.x, event.tfinger.y)});
            if (event.type == SDL_FINGERUP) mFingers.erase(finger);
            break;
        }
        case SDL_TEXTINPUT:
            Send({.kind = Kind::Text, .text = event.text.text});
            break;
        case SDL_KEYDOWN:
            for (auto& [key, editKey] : editKeys)
                if (event.key.keysym.sym == key) Send({.kind = Kind::Key, .key = editKey});
            if (event.key.keysym.sym == SDLK_v && (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)))
                Send({.kind = Kind::Text, .text = Device::Clipboard()});
            break;
        case SDL_KEYUP:
            if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
                Send({.kind = Kind::Back});
            // Function keys are sent by name: only developers use them.
            if (event.key.keysym.sym >= SDLK_F1 && event.key.keysym.sym <= SDLK_F12)
                Send({.kind = Kind::Key, .text = SDL_GetKeyName(event.key.keysym.sym)});
            break;
        case SDL_WINDOWEVENT:
            // Only a hidden window counts as left: otherwise the game would restart for a user who has looked
            // at another window for five minutes.
            if (bool isHidden =
                    SDL_GetWindowFlags(mWindow->window) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED);
                isHidden != std::exchange(mIsHidden, isHidden))
                Send({.kind = isHidden ? Kind::FocusLost : Kind::FocusGained});
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Send({.kind = Kind::Pause});
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            Send({.kind = Kind::Resume});
            break;
        case SDL_APP_LOWMEMORY:
            Send({.kind = Kind::LowMemory});
            break;
        case SDL_QUIT:
            // As on a phone, where programs are paused before they end: the game saves then.
            Send({.kind = Kind::Pause});
            Send({.kind = Kind::Quit});
            break;
        }
    }
    if (glm::ivec2 size = mWindow->Pixels(); size != glm::ivec2(mScreen->Width(), mScreen->Height()))
        mScreen->Resize(size.x, size.y);
}

void Host::RaiseInput() {
    std::set<int> pressed;
    bool isHeldBack = false;
    for (auto& event : std::exchange(mInput, {})) {
        // Code that looks at the fingers once a frame would miss a tap that begins and ends in the same one.
        if (event.kind == InputEvent::Kind::PointerDown) pressed.insert(event.pointer);
        isHeldBack |= event.kind == InputEvent::Kind::PointerUp && pressed.contains(event.pointer);
        if (isHeldBack && event.kind <= InputEvent::Kind::Back) {
            mInput.push_back(std::move(event));
            continue;
        }
        // An error in one event mustn't stop the later ones, such as the lifting of a finger.
        try {
            onInput(event);
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
    }
}

void Host::Draw() {
    // After a frame that took long, such as one that builds a screen, drawing waits for the next one. If the
    // frames stay late, as on a slow phone, only the first few aren't drawn.
    constexpr int mostPutOff = 3;
    mLateFrames = mWorld.HasTime() ? 0 : mLateFrames + 1;
    mHasDrawn = !mPictures.empty();
    if (mHasDrawn)
        mScreen->Draw();
    else if (drawsEachFrame && (mLateFrames == 0 || mLateFrames > mostPutOff))
        mHasDrawn = mScreen->DrawInTime();
    else if (!drawsEachFrame)
        mScreen->GetAtlas().EndFrame(); // the interface still asks it for pictures
}

void Host::Show() {
    if (!mHasDrawn) return;
    for (auto& name : std::exchange(mPictures, {}))
        SavePng(mScreen->Read(), name.ends_with(".png") ? name : "build/pictures/" + name + ".png");
    SDL_GL_SwapWindow(mWindow->window);
    constexpr int framesBetween = 10; // it takes up to a millisecond
    if (++mDrawnFrames % framesBetween == 0) ReturnFreeMemory();
}
