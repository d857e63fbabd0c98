/*
 * Runs short scripts against a screen written for them, and checks what the commands do and what
 * they say when they fail. Do reads the text into commands and gives them to the player in turn; a
 * thrown Failure becomes a string, so success is simply an empty one. The buttons' listeners show
 * whether a press really arrived.
 */
#include "tools/drive/Player.h"

#include "platform/ui/Button.h"
#include "tests/ui/ScreenFixture.h"
#include "tools/drive/Elements.h"
#include "ui/framework/Screens.h"

#include <sstream>

namespace {

class PlayerTest : public ScreenFixture {
protected:
    // The player is built from *host, which the base class only makes for the offscreen display.
    // The content is written before Go, so that the screen is loaded with it.
    PlayerTest() : ScreenFixture(Display::Offscreen) {
        Write("HomeScreen", R"(
            <row height="150"/> <!-- below the bar -->
            <label id="news" text="Cup &lt;b>won&lt;/b>"/>
            <button id="play" text="Play match"/>
            <button id="sell" text="Sell" isInteractable="false"/>
            <input id="club" limit="20" text="Old name"/>
            <scroll id="list" padding="0 0 0 200">
                <row height="1500"/>
                <button id="last" text="Last"/>
            </scroll>)");
        Go(UIManager::Screen::HomeScreen);
    }

    // What went wrong; empty if nothing did.
    std::string Do(const std::string& inScript) {
        std::istringstream script(inScript);
        // Reading is inside the block too, so a malformed script is reported like a failed
        // command. Commands after the failing one aren't run.
        try {
            for (const Command& command : Command::ReadAll(script))
                player.Do(command);
        } catch (const Failure& failure) {
            return failure.what();
        }
        return "";
    }
    // The result is used unchecked, so the id must be on HomeScreen.
    Button& GetButton(const std::string& inId) {
        std::string why;
        return Elements::Find("HomeScreen." + inId, false, why)->Get<Button>();
    }

    Player player{world, *host};
};

}

TEST_F(PlayerTest, PlaysWithHandsAndEyes) {
    int plays = 0, lasts = 0;
    GetButton("play").onClick.ListenAlways([&] { plays++; });
    GetButton("last").onClick.ListenAlways([&] { lasts++; });
    EXPECT_EQ(Do(R"(
        wait HomeScreen 2        # it is there already
        press HomeScreen.play
        press "Play match"
        press HomeScreen.last
        type HomeScreen.club "Harbour Town"
        expect HomeScreen.club "Harbour Town"
        expect HomeScreen.news "Cup won"
        expect HomeScreen.sell locked
        expect UIConfirmDialogBox hidden
        pass 3h
    )"),
              "");
    // Once by id and once by the text on it: both find the same button.
    EXPECT_EQ(plays, 2);
    EXPECT_EQ(lasts, 1);
    // At least, not exactly: the fixture starts the clock at midnight, and its frames take time as
    // well as the pass.
    EXPECT_GE(Clock::DeviceUtcNow(), DateTime(2026, 1, 1, 3));
}

TEST_F(PlayerTest, SaysWhatItSawInstead) {
    const struct {
        const char* script;
        const char* message;
    } cases[] = {
        {"wait SquadScreen 1", "SquadScreen did not come; the current screen is HomeScreen"},
        {"press HomeScreen.buy", "HomeScreen has no buy; it has"},
        {"press \"Buy\"", "nothing shows the text \"Buy\""},
        {"press HomeScreen.sell", "it is locked"},
        {"expect HomeScreen.news \"Cup lost\"", "it shows \"Cup won\""},
        {"expect HomeScreen.play hidden", "it is visible"},
        {"type HomeScreen.play \"x\"", "nothing can be written there"},
        {"press", "'press' wants 1 words after it"},
        {"jump", "there is no such command"},
        {"pass soon", "\"soon\" is no time"},
    };
    // Only the telling part of each message is compared, and the script names the case that fails.
    for (auto& [script, message] : cases)
        EXPECT_THAT(Do(script), testing::HasSubstr(message)) << script;

    manager->dialogBoxManager->GetDialog("UIBlockDialogBox")->Show();
    EXPECT_THAT(Do("press HomeScreen.play"), testing::HasSubstr("of DialogBoxes lies over it"));
    // Otherwise the dialog would still cover the button in the next step.
    manager->dialogBoxManager->CloseAll();

    GetButton("play").onClick.ListenAlways([] { Log::Error("The shop is shut"); });
    // The press itself works; the error logged by the listener is what makes the command fail.
    EXPECT_THAT(Do("press HomeScreen.play"),
                testing::HasSubstr("errors in the game's log:\n    The shop is shut"));
}
