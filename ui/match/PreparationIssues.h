#pragma once

#include "ui/framework/UIManager.h"

#include <vector>

// What keeps the club from being prepared for its next match, and the screen where something can be done
// about it.
struct PreparationIssue {
    int32_t text;
    UIManager::Screen screen;

    static std::vector<PreparationIssue> FindAll(); // the issue that costs most comes first
};
