#pragma once

#include <cstdint>
#include <string>
#include <vector>

class Footballer;

// Why the club can't release him when `inLeaving` go too; empty if it can.
std::string GetReleaseRefusal(const Footballer& inFootballer, const std::vector<int32_t>& inLeaving = {});
