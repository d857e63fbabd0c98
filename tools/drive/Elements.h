#pragma once
// Finds and describes what a player sees on the screen.

#include "platform/scene/Object.h"

#include <glm/vec2.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A command could not be carried out. The text says what there was instead.
struct Failure : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace Elements {

// Finds something by the class of what is shown and the names of its fields and children, "HomeScreen.play"
// or "MatchScreen.menuWidget.speedControls[1]", or by the text that it shows, in the game's language or in
// English. Null if there is none; `outWhy` says how far the search got.
Object* Find(const std::string& inPath, bool inIsText, std::string& outWhy);

bool IsVisible(const Object& inObject);
std::string TextOf(const Object& inObject);      // of all labels in it, without tags
bool IsLeftInEnglish(const std::string& inText); // while the game speaks another language
// What lies over the object and would take a touch; empty if nothing does.
std::string FindCover(const Object& inObject);
// Scrolls the lists around the object until it is in view.
void ScrollTo(const Object& inObject);
glm::vec2 MiddleOf(const Object& inObject); // device pixels

// What the player looks at: the uppermost dialog, or else the screen.
const Object& View();
// The current screen and the open dialogs.
std::string DescribeScreen();
// Each element that is drawn: name, place from the upper left corner, text, and the file that it comes from.
std::string DescribeTree();

}
