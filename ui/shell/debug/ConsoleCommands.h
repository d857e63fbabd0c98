#pragma once

#include "platform/base/Colour.h"
#include "platform/base/DeveloperBuild.h"
#include "platform/base/Log.h"

#include <functional>
#include <string>
#include <vector>

namespace ConsoleCommands {

// Receives every line of the log, in any thread, and shows the user the unhandled errors: at once, or as soon
// as there are screens.
void UnhandledExceptionTrapper(Log::Kind inKind, const std::string& inCondition,
                               const std::string& inStackTrace);

// What developers can do from their menu, see UIMenuDialogBox.
struct CommandData {
    std::function<void()> call;
    std::string buttonName; // changed by switches
    std::string gameState;  // the state in which it is offered; empty: in all
    std::string gameScreen;
    Colour backingColor{1, 1, 1, 1};
    bool isHeading = false;
};
inline std::vector<CommandData> commands;

void AddCommand(std::function<void()> inCall, std::string inButtonName, std::string inGameState = "",
                std::string inGameScreen = "", Colour inColor = {1, 1, 1, 1}, bool inIsHeading = false);
void AddDeveloperCommands(); // called once, and only in developer builds

}
