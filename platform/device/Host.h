#pragma once
// Connects the program to the machine: its window or, without a display, a surface that nobody sees; the
// user's input; and the timing of the frames.
//
//     World world;
//     Host host(world, {});
//     host.onInput.ListenAlways([](const InputEvent& event) { ... });
//     host.Run();
//
// A script steps the world itself, moves the clock by hand and calls Send for what a user would do.

#include "platform/base/Event.h"
#include "platform/device/InputEvent.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Screen;
class World;
struct Picture;

class Host {
public:
    struct Options {
        std::string title;
        // Size of the window in pixels; by default a phone's shape, as large as the display allows.
        glm::ivec2 size{0, 0};
        bool isOffscreen = false; // even if there is a display
        // The height in pixels that a notch takes at the top, and a phone's own bar at the bottom.
        glm::ivec2 unsafe{0, 0};
    };

    Host(World& inWorld, Options inOptions);
    ~Host();
    Host(const Host&) = delete;
    Host& operator=(const Host&) = delete;

    static Host& Get(); // throws if there is none
    static Host* Find() { return sCurrent; }

    // Steps the world until Quit.
    void Run();
    void Quit() { mHasQuit = true; }
    bool HasQuit() const { return mHasQuit; }
    // The most frames a second that Run makes; -1 for no limit.
    int frameCap = 60;

    // Raised at the start of a frame for all input since the last one, in order. If a tap begins and ends in
    // the same frame, its end waits for the next one, with all of the user's input after it.
    Event<const InputEvent&> onInput;
    void Send(InputEvent inEvent) { mInput.push_back(std::move(inEvent)); }

    void SetIcon(const Picture& inPicture); // of the window

    bool IsOffscreen() const { return mIsOffscreen; }
    glm::ivec2 Unsafe() const { return mUnsafe; }
    void SetUnsafe(glm::ivec2 inPixels) { mUnsafe = inPixels; }
    // Saves the next frame that is drawn as build/pictures/NAME.png, or under the given path if that ends
    // with .png.
    void SavePicture(std::string inName) { mPictures.push_back(std::move(inName)); }
    // False: only frames that are saved as a picture are drawn.
    bool drawsEachFrame = true;
    static bool IsWatched() { return sCurrent && sCurrent->drawsEachFrame; }

private:
    struct Window;

    void ReadInput();
    void RaiseInput();
    void Draw();
    void Show();

    static inline Host* sCurrent = nullptr;

    World& mWorld;
    std::unique_ptr<Window> mWindow;
    std::unique_ptr<Screen> mScreen;
    bool mIsOffscreen = false;
    glm::ivec2 mUnsafe;
    bool mHasQuit = false;
    bool mHasDrawn = false;
    int mDrawnFrames = 0;
    int mLateFrames = 0; // in a row
    bool mIsHidden = false;
    std::vector<InputEvent> mInput;
    std::map<int64_t, int> mFingers; // from the system's finger numbers to ours
    std::vector<std::string> mPictures;
};
