#pragma once
// The whole game without a window, connected to a backend that keeps one account in memory.

#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "tests/FakeBackend.h"
#include "tests/LogLines.h"
#include "tools/match/NewCareer.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

class AppFixture : public testing::Test {
public:
    // The limit on calls counts the last seconds, even of an earlier game in this process: lets them pass.
    static void ForgetCalls();

protected:
    AppFixture();
    ~AppFixture() override;

    // By name, before the start. Features that aren't named keep their built-in setting.
    void SwitchFeatures(const std::map<std::string, bool>& inFeatures);
    // Starts without the splash.
    void Start();
    void Send(InputEvent::Kind inKind); // what the device tells
    void Wait(TimeSpan inSpan);         // passes in a single frame
    void Frame(int inCount = 1);
    // False if the condition isn't met within a minute of game time.
    bool RunUntil(const std::function<bool()>& inHolds);
    // A new career goes on without founding a club.
    bool RunTo(UIManager::Screen inScreen) {
        return RunUntil([&] {
            NewCareer::SkipFounding();
            return Current() == NameOf(inScreen) && UIManager::instance->IsIdle();
        });
    }
    std::string Current() const; // name of the current screen; empty if there is none
    std::vector<std::string> Errors() const;
    bool HasLogged(const std::string& inLine) const;

    LogLines log;
    World world;
    Host host{world, {.size = {540, 960}, .isOffscreen = true}};
    Interface ui{world};
    FakeBackend& backend = FakeBackend::Install();
    std::map<std::string, std::string> records; // of the account, by class name
    std::vector<std::string> calls;             // names of the cloud functions called
    int logins = 0;
    std::map<std::string, std::string> titleData; // "{}" for classes that aren't listed
    App* app = nullptr;

private:
    std::string Execute(const std::string& inFunction, const std::string& inRequest);
};
