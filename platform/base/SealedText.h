#pragma once
// A text for a file of the game's own: compressed, and with a hash in front, by which a damaged one is known.

#include "platform/base/Bytes.h"

#include <string>
#include <string_view>

Bytes SealText(std::string_view inText);
std::string UnsealText(ByteView inBytes); // throws for what is damaged
