/*
 * Feeds SDL events and requests to a Host without a visible window and checks what the game
 * receives, and in which frame. The fixture records each input event in mEvents; a test pushes
 * events, steps the world and then looks at the list. Much of it is about timing: what is caused
 * during a frame, or can't share a frame with what came before, arrives in a later one.
 */
#include "platform/device/Host.h"
#include "platform/device/Device.h"
#include "platform/scene/World.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

class HostTest : public testing::Test {
protected:
    // The first step delivers whatever the start itself caused. Clearing the list afterwards lets
    // the tests count from zero.
    HostTest() {
        mHost.onInput.ListenAlways([this](const InputEvent& event) { mEvents.push_back(event); });
        mWorld.Step();
        mEvents.clear();
    }

    // Starts from a zeroed event, so a test fills in just the fields it needs. SDL copies the
    // event into its queue, which is why a local one will do.
    void Push(
        uint32_t inType, std::function<void(SDL_Event&)> inFill = [](SDL_Event&) {}) {
        SDL_Event event{};
        event.type = inType;
        inFill(event);
        SDL_PushEvent(&event);
    }

    // Order matters: the host is built with the world, and members are destroyed in reverse, so
    // the world outlives it.
    World mWorld;
    Host mHost{mWorld, {.size = {200, 400}, .isOffscreen = true}};
    std::vector<InputEvent> mEvents;
};

// The screen is 200 by 400. SDL counts from the top, the game from the bottom, so a mouse at y =
// 100 arrives at 400 - 100 = 300. Fingers come as fractions: (0.5, 0.5) becomes (100, 200).
TEST_F(HostTest, SystemEventsReachTheGame) {
    using Kind = InputEvent::Kind;
    auto finger = [&](uint32_t inType, SDL_FingerID inId, float inAcross, float inDown) {
        Push(inType, [=](SDL_Event& event) {
            event.tfinger.fingerId = inId;
            event.tfinger.x = inAcross;
            event.tfinger.y = inDown;
        });
    };
    Push(SDL_MOUSEBUTTONDOWN, [](SDL_Event& event) {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = 50;
        event.button.y = 100;
    });
    finger(SDL_FINGERDOWN, 7001, 0, 0);
    finger(SDL_FINGERDOWN, 7002, 0.5f, 0.5f);
    // This finger went down in the same frame, so its lifting waits for the next one, and the
    // input pushed after it waits as well. That keeps the order and lets the game see the finger
    // held for a frame.
    finger(SDL_FINGERUP, 7001, 0, 0);
    // Number 0 is free again once the first finger is lifted, while the second finger keeps 1.
    finger(SDL_FINGERDOWN, 7003, 1, 1);
    Push(SDL_KEYUP, [](SDL_Event& event) { event.key.keysym.sym = SDLK_ESCAPE; });
    // Has to be set before the step that handles the paste, which takes its text from the
    // clipboard.
    SDL_SetClipboardText("Kö");
    Push(SDL_KEYDOWN, [](SDL_Event& event) {
        event.key.keysym.sym = SDLK_v;
        event.key.keysym.mod = KMOD_LCTRL;
    });
    // Pushed last but not held back: Pause and Quit are the fourth and fifth event of the first
    // frame.
    Push(SDL_QUIT);
    mWorld.Step();
    EXPECT_EQ(mEvents.size(), 5u);
    mWorld.Step();

    struct Case {
        const char* what;
        Kind kind;
        int pointer;
        glm::vec2 position;
    };
    const Case cases[] = {
        {"a mouse's place counts from the bottom left", Kind::PointerDown, 0, {50, 300}},
        {"first finger", Kind::PointerDown, 0, {0, 400}},
        {"second finger", Kind::PointerDown, 1, {100, 200}},
        {"a closed window pauses the game first", Kind::Pause, 0, {0, 0}},
        {"then it ends", Kind::Quit, 0, {0, 0}},
        {"a frame later: the first, though it was lifted at once", Kind::PointerUp, 0, {0, 400}},
        {"a new one takes the free number", Kind::PointerDown, 0, {200, 0}},
        {"escape is the back key", Kind::Back, 0, {0, 0}},
        {"a text is pasted", Kind::Text, 0, {0, 0}},
    };
    // Stops the test on a wrong count, because the loop uses the same index for both lists.
    ASSERT_EQ(mEvents.size(), std::size(cases));
    for (size_t i = 0; i < mEvents.size(); i++) {
        EXPECT_EQ(mEvents[i].kind, cases[i].kind) << cases[i].what;
        EXPECT_EQ(mEvents[i].pointer, cases[i].pointer) << cases[i].what;
        EXPECT_EQ(mEvents[i].position, cases[i].position) << cases[i].what;
    }
    EXPECT_EQ(mEvents.back().text, "Kö");
}

TEST_F(HostTest, WhatAnEventCausesComesInTheNextFrame) {
    // Answers Back alone, so the text it sends doesn't cause another one.
    Subscription sending = mHost.onInput.Listen([&](const InputEvent& event) {
        if (event.kind == InputEvent::Kind::Back) mHost.Send({.kind = InputEvent::Kind::Text, .text = "a"});
    });
    mHost.Send({.kind = InputEvent::Kind::Back});
    mWorld.Step();
    EXPECT_EQ(mEvents.size(), 1u);
    mWorld.Step();
    EXPECT_EQ(mEvents.size(), 2u);
}

// Only http and https are accepted, in any case, and an address with a space or line break is
// refused even if it begins well. An address without a scheme isn't completed.
TEST_F(HostTest, OnlyWebAddressesAreOpened) {
    struct Case {
        const char* address;
        bool isOpened;
    };
    for (const Case& each : std::initializer_list<Case>{
             {"https://example.com/news?id=4", true},
             {"HTTP://example.com", true},
             {"file:///etc/passwd", false},
             {"javascript:alert(1)", false},
             {"https://example.com/ --help", false},
             {"https://example.com/\nfile:", false},
             {"example.com", false},
             {"", false},
         })
        EXPECT_EQ(Device::OpenWebAddress(each.address), each.isOpened) << each.address;
}

TEST_F(HostTest, SharingAnswersInALaterFrame) {
    std::optional<Device::ShareResult> result;
    Device::Share({}, [&](Device::ShareResult answer, const std::string&) { result = answer; });
    // The answer must not come from within the call, so a caller can finish its own work first. An
    // empty optional tells "not yet" from each possible answer.
    EXPECT_FALSE(result);
    mWorld.Step();
    EXPECT_EQ(result, Device::ShareResult::Cancelled);
}

}
