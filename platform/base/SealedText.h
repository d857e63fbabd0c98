#pragma once
// Text for the game's own files: compressed, with a hash in front that reveals damage.

#include "platform/base/Bytes.h"

#include <string>
#include <string_view>

Bytes SealText(std::string_view inText);
std::string UnsealText(ByteView inBytes); // throws if it is damaged
