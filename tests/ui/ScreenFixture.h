/*
 * Brings up the screen manager on scenes that the test writes, and lets time pass only when a
 * frame is stepped. The written scenes name ProbeScreen as their class, so entering and leaving is
 * reported through static fields, which a test can read or hook without holding the screen. The
 * constructor's order matters: services and clock are set and content is written before the world
 * loads. The destructor removes the hooks and services, since these outlive the fixture.
 */
#pragma once
// The frame of the screens as the game starts it, with screens of the test's own instead of the game's.

#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "tests/LogLines.h"
#include "tests/platform/ui/WrittenContent.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UIServices.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

// Writes down what happens to it, and does what the test wants on the occasion.
class ProbeScreen : public UIScreen {
public:
    COMPONENT(ProbeScreen, UIScreen)

    static inline std::string calls;
    static inline std::function<void(const std::string& call)> onCall; // such as "HomeScreen.Enter"
    static inline std::function<void()> heldChange;
    static inline bool holdsChange = false;

    void OnEnter() override {
        // The base class goes first, so a hook sees the screen already entered.
        UIScreen::OnEnter();
        Tell("Enter");
    }
    void OnExit() override {
        UIScreen::OnExit();
        Tell("Exit");
    }
    // While holdsChange is set, changes are refused and the means to retry is kept for the test to
    // call. A second refusal replaces the first one's.
    bool AllowScreenChange(std::function<void()> inRetry) override {
        if (holdsChange) heldChange = std::move(inRetry);
        return !holdsChange;
    }

private:
    void Tell(const std::string& inWhat) {
        std::string call = GetObject().Name() + "." + inWhat;
        // Each call ends with a space, as in "HomeScreen.Enter ". It is noted before the hook
        // runs, so the hook can already read it.
        calls += call + " ";
        if (onCall) onCall(call);
    }
};

class ScreenFixture : public testing::Test {
protected:
    using Screen = UIManager::Screen; // not the display's class of that name

    // None leaves host null.
    enum class Display { None, Offscreen };
    explicit ScreenFixture(Display inDisplay = Display::None) {
        if (inDisplay == Display::Offscreen)
            host = std::make_unique<Host>(world, Host::Options{.size = {1080, 1920}, .isOffscreen = true});
        ui = std::make_unique<Interface>(world);
        uiServices = {};
        UILoadingDialogBox::ResetAndHide(); // the last test may have ended while it was shown
        Clock::StepByHand(DateTime(2026, 1, 1));
        for (const char* name :
             {"LegalScreen", "HomeScreen", "LegendsScreen", "SquadScreen", "CompetitionScreen", "StoreScreen",
              "FriendsScreen", "NewsScreen", "ProbeScreen"})
            Write(name, "<label text='A screen'/>");
        world.LoadNow("Main");
        // Looked up only after the main scene is loaded; until then manager is null.
        manager = UIManager::instance.Find();
        manager->LoadBootUpScreens();
        Settle();
    }
    ~ScreenFixture() override {
        // A hook may capture locals of the test that has just ended.
        ProbeScreen::onCall = nullptr;
        ProbeScreen::heldChange = nullptr;
        ProbeScreen::holdsChange = false;
        uiServices = {};
        Clock::Reset();
    }

    void Write(const std::string& inName, const std::string& inContent,
               const std::string& inAttributes = "") {
        content.Write("scenes/" + inName, "<screen class='ProbeScreen' " + inAttributes + "><column>" +
                                              inContent + "</column></screen>");
    }
    void Frame(int inCount = 1) {
        for (int i = 0; i < inCount; i++) {
            // Time moves before the world does, so the step sees the new time. Twenty frames make
            // a second.
            Clock::Pass(0.05);
            world.Step();
        }
    }
    // Until nothing is loaded or unloaded any more.
    void Settle() {
        // At least five frames pass before the first look, which gives a change just asked for
        // time to begin. It must not be called with a dialog that stays open, as the loop waits
        // for that too.
        do
            Frame(5);
        while (!manager->IsIdle() || manager->dialogBoxManager->IsShowingAnyDialog(false));
    }
    void Go(UIManager::Screen inScreen, bool inAddToBackStack = true) {
        manager->ChangeScreen(inScreen, inAddToBackStack);
        Settle();
    }
    std::string Current() const {
        const UIScreen* screen = manager->CurrentScreen();
        return screen ? screen->GetObject().Name() : "none";
    }

    LogLines log;
    WrittenContent content;
    // Declared before host and ui, which are built on it and so are destroyed first.
    World world;
    std::unique_ptr<Host> host;
    std::unique_ptr<Interface> ui;
    UIManager* manager = nullptr;
};
