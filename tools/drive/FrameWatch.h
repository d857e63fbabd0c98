#pragma once
// How long the frames of a game take while each is drawn, and how much memory the program needs, by screen.
// Work is what the processors do for a frame, as if nothing else ran on the machine: that of the main thread,
// and of all others by the number of cores.

#include <map>
#include <string>

class World;

class FrameWatch {
public:
    // One frame, with all that it draws.
    void Step(World& inWorld);
    void Print() const;

private:
    struct Frames {
        int count = 0;
        double sum = 0, longest = 0;         // milliseconds
        double workSum = 0, longestWork = 0; // the same
        double memory = 0;                   // the most that the program held, in MB
    };
    std::map<std::string, Frames> mFrames; // by screen
};
