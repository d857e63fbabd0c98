/*
 * Puts the clock, the cloud calls and the error dialogs in the hands of a test. The constructor
 * gives the services a host component and callbacks that record errors in members; a test then
 * queues calls and runs Frames, which moves time and works through the queue. The destructor
 * drains that queue before it takes the services away.
 */
#pragma once
// A running game without screens, in front of a backend that answers as the test says.

#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "data/DebugUtility.h"
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "tests/FakeBackend.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

class BackendFixture : public testing::Test {
protected:
    BackendFixture() {
        Clock::StepByHand(DateTime(2026, 1, 1, 12));
        DebugUtility::isPlaying = true;
        backend.titleID = PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH;
        PlayfabFunctionUtilities::services = {.host = host};
        PlayfabUtilities::services.showError = [this](const PlayFabError& error) {
            shownErrors.push_back(error.code);
        };
        PlayfabUtilities::services.showNoConnectionError = [this] { noConnectionErrors++; };
    }
    ~BackendFixture() override {
        PlayfabFunctionUtilities::ClearRequests();
        Wait(20); // lets the queue forget the calls it has sent
        PlayfabFunctionUtilities::services = {};
        PlayfabUtilities::services = {};
        DebugUtility::isPlaying = false;
        BackendKit::Set(nullptr);
        Clock::Reset();
    }

    // The clock moves first, then the world, then the queue, so a call that the world queues is
    // looked at in the same step.
    void Frames(int inCount, double inSeconds = 0.01) {
        for (int i = 0; i < inCount; i++) {
            Clock::Pass(inSeconds);
            world.Step();
            PlayfabFunctionUtilities::ProcessQueuedCloudScriptRequests();
        }
    }
    // Takes steps of 0.1 seconds, so Wait(20) is 200 frames.
    void Wait(int inSeconds) { Frames(inSeconds * 10, 0.1); }

    LogLines log;
    World world;
    Component& host = world.LoadNow("Test").AddRoot("App").Add<Component>();
    FakeBackend& backend = FakeBackend::Install();
    std::vector<PlayFabErrorCode> shownErrors;
    int noConnectionErrors = 0;
};
