#pragma once
// The program's place on the machine: its window or, without a display, a surface that nobody sees; what the
// player does there, and the beat of the frames.
//
//     World world;
//     Host host(world, {});
//     host.onInput.ListenAlways([](const InputEvent& event) { ... });
//     host.Run();
//
// A script steps the world itself, moves the clock by hand and calls Send for what a player would do.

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
        // Of the window in pixels; by default a phone's, as large as the display allows.
        glm::ivec2 size{0, 0};
        bool isOffscreen = false; // even if there is a display
        // What a notch takes at the upper edge and a phone's own bar at the lower one, in pixels.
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
    // Frames a second that Run does not exceed; -1 for none.
    int frameCap = 60;

    // Raised at the start of a frame for all that has come since the last, in order. Only the end of a tap that
    // began in the same frame waits for the next one, with all that the player does after it.
    Event<const InputEvent&> onInput;
    void Send(InputEvent inEvent) { mInput.push_back(std::move(inEvent)); }

    void SetIcon(const Picture& inPicture); // of the window

    bool IsOffscreen() const { return mIsOffscreen; }
    glm::ivec2 Unsafe() const { return mUnsafe; }
    void SetUnsafe(glm::ivec2 inPixels) { mUnsafe = inPixels; }
    // Writes what the next frame to be drawn shows to build/pictures/NAME.png, or to a path that ends with
    // .png.
    void SavePicture(std::string inName) { mPictures.push_back(std::move(inName)); }
    // Off: only frames of which a picture is saved are drawn.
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
    std::map<int64_t, int> mFingers; // the system's number of a finger to ours
    std::vector<std::string> mPictures;
};
