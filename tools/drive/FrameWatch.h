#pragma once
// Measures, for each screen, how long frames take when each one is drawn, and how much memory the program
// needs. Work is the processor time of a frame, whatever else runs on the machine: that of the main thread,
// plus that of all others divided by the number of cores.

#include <map>
#include <string>

class World;

class FrameWatch {
public:
    // Runs and measures one frame, including its drawing.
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
