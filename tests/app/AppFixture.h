#pragma once
// The whole game without a window, in front of a backend that keeps one account in memory.

#include "app/App.h"
#include "app/Game.h"
#include "app/GameStateManager.h"
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"
#include "tests/FakeBackend.h"
#include "tests/LogLines.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

class AppFixture : public testing::Test {
protected:
    AppFixture();
    ~AppFixture() override;

    // From the first frame on, without the splash.
    void Start();
    void Frame(int inCount = 1);
    // False if it does not come to that within a game minute.
    bool RunUntil(const std::function<bool()>& inHolds);
    bool RunTo(UIManager::Screen inScreen) {
        return RunUntil([&] { return Current() == NameOf(inScreen) && UIManager::instance->IsIdle(); });
    }
    std::string Current() const; // the screen; empty without one
    std::vector<std::string> Errors() const;

    LogLines log;
    World world;
    Interface ui{world};
    FakeBackend& backend = FakeBackend::Install();
    std::map<std::string, std::string> records; // of the account, by class
    std::vector<std::string> calls;             // of cloud functions
    int logins = 0;
    App* app = nullptr;

private:
    std::string Execute(const std::string& inFunction, const std::string& inRequest);
};
