/*
 * Checks the developer commands in two ways: through the menu's dialog, by finding buttons and
 * clicking them, and by calling commands straight from the list. Both rest on
 * ConsoleCommands::commands, which is empty until AddDeveloperCommands() fills it.
 */
#include "data/DebugUtility.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"
#include "ui/shell/debug/UIMenuDialogBox.h"

class DeveloperMenuTest : public AppFixture {
protected:
    // The list is static and outlives the fixture, and the first test expects to find it empty.
    ~DeveloperMenuTest() override { ConsoleCommands::commands.clear(); }
};

TEST_F(DeveloperMenuTest, OffersCommandsWhereTheyBelongAndSwitchesTellWhatComesNext) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_TRUE(ConsoleCommands::commands.empty()); // a player's build has none
    ConsoleCommands::AddDeveloperCommands();
    // This one belongs to another screen, so the menu must leave it out. Its colour comes with an
    // alpha of 0, which AddCommand() has to turn into 1. It can do without a function because
    // nothing here calls it.
    ConsoleCommands::AddCommand(nullptr, "Elsewhere", "", "SquadScreen", {0, 0, 0, 0});
    EXPECT_EQ(ConsoleCommands::commands.back().backingColor.a, 1);

    auto* menu = UIManager::instance->dialogBoxManager->GetDialog<UIMenuDialogBox>();
    menu->Show();
    EXPECT_EQ(Current(), "HomeScreen"); // lighting its tab leads nowhere
    std::map<std::string, Ref<UIMenuButtonEntry>> shown;
    for (auto& entry : menu->GetObject().FindAllBelow<UIMenuButtonEntry>())
        shown[entry->buttonLabel->Text()] = entry;
    EXPECT_TRUE(shown.contains("Skip 5 matches"));
    EXPECT_FALSE(shown.contains("Elsewhere"));

    // The entry is kept because its label changes with the click, while the map still has it under
    // the old one.
    Ref<UIMenuButtonEntry> entry = shown.at("Always play home");
    entry->button->Click();
    EXPECT_TRUE(DebugUtility::forcePlayHome);
    EXPECT_EQ(entry->buttonLabel->Text(), "Disable always home");
    entry->button->Click();
    EXPECT_FALSE(DebugUtility::forcePlayHome);
}

TEST_F(DeveloperMenuTest, WhatTheBackendChangesIsThereAtOnce) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    ConsoleCommands::AddDeveloperCommands();
    // ASSERT_NE leaves just the lambda, so a missing name fails the test but doesn't end it.
    auto run = [&](std::string_view name) {
        auto command =
            std::ranges::find(ConsoleCommands::commands, name, &ConsoleCommands::CommandData::buttonName);
        ASSERT_NE(command, ConsoleCommands::commands.end());
        command->call();
    };
    calls.clear();
    int before = logins;
    run("Complete all training");
    // The home screen is open already, so the new login is waited for first. Otherwise RunTo()
    // could be satisfied before the reload has begun.
    ASSERT_TRUE(RunUntil([&] { return logins > before; })); // the career is loaded again
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    EXPECT_THAT(calls, testing::Contains("DebugCompleteTraining"));
    run("Money and influence");
    ASSERT_TRUE(RunUntil([&] { return std::ranges::count(calls, "ModifyFinances") > 0; }));
}
