#pragma once

#include "stadium/management/StadiumUserData.h"

namespace StadiumTexts {

std::string GetStandName(Direction inDirection); // "North stand", or the pitch
std::string GetLevel(int32_t inLevel);           // "Level 2"

}
