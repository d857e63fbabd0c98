#pragma once
// What a player sees, and what he calls it.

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

// By the class of something that is shown and the names of its fields and children, "HomeScreen.play" or
// "MatchScreen.menuWidget.speedControls[1]", or by the text that it shows, as it is or in English.
// Null if there is none; `outWhy` says how far it went.
Object* Find(const std::string& inPath, bool inIsText, std::string& outWhy);

bool IsVisible(const Object& inObject);
std::string TextOf(const Object& inObject);      // of all labels in it, without tags
bool IsLeftInEnglish(const std::string& inText); // while the game speaks another language
// What is in the way of a finger; empty if nothing is.
std::string FindCover(const Object& inObject);
// Brings it into the view of the lists that it lies in.
void ScrollTo(const Object& inObject);
glm::vec2 MiddleOf(const Object& inObject); // device pixels

// What the player looks at: the uppermost dialog, or else the screen.
const Object& View();
// The current screen and the open dialogs.
std::string DescribeScreen();
// Each element that is drawn: name, place from the upper left corner, text, and the file that it comes from.
std::string DescribeTree();

}
