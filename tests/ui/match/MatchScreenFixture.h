/*
 * Brings the user interface up to an open match screen with a match begun, for tests to derive
 * from. The constructor sets up user data and texts before it loads the main scene, waits for the
 * boot screens, and only then starts the match and changes to its screen. The services and the
 * source of texts are global, so the destructor resets them for the next test.
 */
#pragma once
// The match screen, with the match of SessionFixture.h on it.

#include "data/Localisation.h"
#include "economy/CareerXPUserData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/SceneTexts.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/framework/UIServices.h"
#include "ui/match/MatchScreen.h"

class ShownMatchScreen : public SessionTest {
protected:
    ShownMatchScreen() {
        uiServices = {};
        player->data->careerXPUserData = std::make_shared<CareerXPUserData>();
        player->data->teamUserData->unlockedHalfTimeTactics = {0};
        Localisation::OnStart();
        SceneTexts::SetSource(SceneTexts::ReadTable("English"));
        world.LoadNow("Main");
        UIManager::instance->LoadBootUpScreens();
        RunUntil([] { return UIManager::instance->CurrentScreen() && UIManager::instance->IsIdle(); });
        StartMatch();
        UIManager::instance->ChangeScreen<MatchScreen>(false);
        RunUntil(
            [] { return UIManager::instance->GetScreen<MatchScreen>() && UIManager::instance->IsIdle(); });
        screen = UIManager::instance->GetScreen<MatchScreen>();
    }
    ~ShownMatchScreen() override {
        uiServices = {};
        SceneTexts::SetSource(nullptr);
    }

    // Gives up after 1000 frames of 0.05 seconds, 50 seconds in all, rather than wait for ever.
    // The failed assertion leaves only this function, and the caller goes on.
    void RunUntil(const std::function<bool()>& inHolds) {
        for (int frames = 0; !inHolds(); frames++) {
            ASSERT_LT(frames, 1000);
            Frames(1, 0.05);
        }
    }
    // Asking moves the world on by inSeconds, so a running match is later afterwards.
    bool IsClockRunning(double inSeconds = 0.5) {
        float before = Match().GetCurrentTime();
        Frame(inSeconds);
        return Match().GetCurrentTime() > before;
    }
    void Press(const Required<Button>& inButton) {
        Frame(0.5); // a second press right after the first is ignored
        EXPECT_TRUE(inButton->GetObject().IsActiveWithParents());
        inButton->Click();
    }

    Interface ui{world};
    MatchScreen* screen = nullptr;
};
