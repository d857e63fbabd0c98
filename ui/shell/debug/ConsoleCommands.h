#pragma once

#include "platform/base/Colour.h"
#include "platform/base/DeveloperBuild.h"
#include "platform/base/Log.h"

#include <functional>
#include <string>
#include <vector>

namespace ConsoleCommands {

// Hears of every line of the log, in any thread, and shows the player those that are errors nobody has dealt
// with: at once, or as soon as there are screens.
void UnhandledExceptionTrapper(Log::Kind inKind, const std::string& inCondition,
                               const std::string& inStackTrace);

// What developers can do from their menu, see UIMenuDialogBox.
struct CommandData {
    std::function<void()> call;
    std::string buttonName; // a switch rewrites it
    std::string gameState;  // where it is offered; empty: everywhere
    std::string gameScreen;
    Colour backingColor{1, 1, 1, 1};
    bool isHeading = false;
};
inline std::vector<CommandData> commands;

void AddCommand(std::function<void()> inCall, std::string inButtonName, std::string inGameState = "",
                std::string inGameScreen = "", Colour inColor = {1, 1, 1, 1}, bool inIsHeading = false);
void AddDeveloperCommands(); // once, and only in builds that no player gets

}
