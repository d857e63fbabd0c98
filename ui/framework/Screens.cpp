/*
 * Defines the names for the screen values listed in the header.
 */
#include "ui/framework/Screens.h"

ENUM_NAMES(UIManager::Screen)
