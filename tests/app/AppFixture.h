#pragma once
// The whole game, unseen, in front of a backend that keeps one account in memory.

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
    // What is sent counts for some seconds, also for the next game in this process.
    static void ForgetCalls();

protected:
    AppFixture();
    ~AppFixture() override;

    // By name, before the start. All others are as they are built in.
    void SwitchFeatures(const std::map<std::string, bool>& inFeatures);
    // Without the splash.
    void Start();
    void Send(InputEvent::Kind inKind); // what the device tells
    void Wait(TimeSpan inSpan);         // in one frame
    void Frame(int inCount = 1);
    // False if it does not come to that within a game minute.
    bool RunUntil(const std::function<bool()>& inHolds);
    // A new career is taken as it is, without founding a club.
    bool RunTo(UIManager::Screen inScreen) {
        return RunUntil([&] {
            NewCareer::SkipFounding();
            return Current() == NameOf(inScreen) && UIManager::instance->IsIdle();
        });
    }
    std::string Current() const; // the screen; empty without one
    std::vector<std::string> Errors() const;
    bool HasLogged(const std::string& inLine) const;

    LogLines log;
    World world;
    Host host{world, {.size = {540, 960}, .isOffscreen = true}};
    Interface ui{world};
    FakeBackend& backend = FakeBackend::Install();
    std::map<std::string, std::string> records; // of the account, by class
    std::vector<std::string> calls;             // of cloud functions
    int logins = 0;
    std::map<std::string, std::string> titleData; // {} where nothing stands
    App* app = nullptr;

private:
    std::string Execute(const std::string& inFunction, const std::string& inRequest);
};
