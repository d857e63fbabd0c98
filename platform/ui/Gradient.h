#pragma once
// Colours from 0 to 1. In files: "red, amber, green" evenly spaced, or "red 0, amber 20, green 100" in
// percent.

#include "platform/base/Fields.h"

struct GradientKey {
    float at = 0;
    Colour colour;

    bool operator==(const GradientKey&) const = default;
    RECORD(GradientKey, at, colour)
};

struct Gradient {
    // Ascending. Two at one place make a sharp edge; before the first and after the last their colours hold.
    std::vector<GradientKey> keys;

    Colour At(float inPlace) const; // white without keys
    bool operator==(const Gradient&) const = default;
    RECORD(Gradient, keys)
};
