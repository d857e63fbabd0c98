/*
 * Builds one mesh of flat quads beside a touchline and moves their far edges in each frame.
 * Created adds a quad and an entry in mBars together, so the vertices from i * 4 on belong to bar
 * i, and Step relies on that order. SetValue only stores the level to reach and may start a burst;
 * Step turns both into heights.
 */
#include "stadium/world/DiagramCrowdController.h"

#include "platform/base/Clock.h"
#include "stadium/PitchDrawing.h"

#include <cmath>

COMPONENT_TYPE(DiagramCrowdController)

namespace {

constexpr int bars = 70;
constexpr float barWidth = pitchSize.x / bars, gap = 0.4f; // metres, as the next ones
constexpr float behindLine = 0.7f, highest = 2.9f;

}

void DiagramCrowdController::Created() {
    auto mesh = std::make_shared<Mesh>();
    constexpr float low = pitchSize.y / 2 + behindLine;
    for (int i = 0; i < bars; i++) {
        // Half a gap is left at either end, which keeps the row centred on the pitch.
        float left = barWidth * static_cast<float>(i) - pitchSize.x / 2 + gap / 2,
              right = left + barWidth - gap;
        mesh->AddFace({{left, 0, low}, {left, 0, low + highest}, {right, 0, low + highest}, {right, 0, low}},
                      0);
        mBars.push_back({.speed = 0.1f + 0.9f * static_cast<float>(mRandom.NextDouble())});
    }
    SetMesh(std::move(mesh));
}

void DiagramCrowdController::Setup(const Colour& inTeamColour) {
    Colour dark{inTeamColour.r / 2, inTeamColour.g / 2, inTeamColour.b / 2};
    for (size_t i = 0; i < GetMesh()->vertices.size(); i++) {
        // The corners run near left, far left, far right, near right, so 1 and 2 are the edge that
        // moves.
        bool isTop = i % 4 == 1 || i % 4 == 2;
        GetMesh()->vertices[i].colour = (isTop ? inTeamColour : dark).Packed();
    }
    for (Bar& bar : mBars)
        bar.height = 0;
    mDestinationValue = mExcitement = 0;
}

void DiagramCrowdController::SetValue(float inValue) {
    constexpr float noticed = 0.02f; // it also creeps up, as an opponent's attack is forgotten
    // Compared with the last value, not with the bars: steps from 0.50 to 0.51 to 0.52 never start
    // a burst, however far they add up.
    if (inValue > mDestinationValue + noticed) {
        mExcitement = 1;
        mExcitedBar = static_cast<size_t>(mRandom.NextDouble() * bars);
    }
    mDestinationValue = inValue;
}

void DiagramCrowdController::Step() {
    constexpr float reach = 9;             // bars on either side that join in
    constexpr float sway = 0.2f, pace = 5; // nobody stands quite still
    float seconds = Clock::FrameSeconds();
    mExcitement = std::max(0.0f, mExcitement - seconds / excitementTime);
    // Wrapped while still a double, since a large float would be too coarse for a smooth sine.
    auto time = static_cast<float>(std::fmod(Clock::GameSeconds(), 3600));
    for (size_t i = 0; i < mBars.size(); i++) {
        Bar& bar = mBars[i];
        float most = seconds * barSpeed * bar.speed;
        bar.height += std::clamp(mDestinationValue - bar.height, -most, most);
        // The burst fades like a bell curve: nine bars away, exp(-1) leaves about 0.37 of it.
        float away = (static_cast<float>(i) - static_cast<float>(mExcitedBar)) / reach;
        float height = bar.height * (1 + sway * std::sin(time * pace * bar.speed + static_cast<float>(i))) +
                       mExcitement * excitementAmplitude * std::exp(-away * away);
        // Cut at 1: a bar at 0.7 with a fresh burst of 0.6 stops at `highest`.
        for (size_t top : {1, 2})
            GetMesh()->vertices[i * 4 + top].position.z =
                GetMesh()->vertices[i * 4].position.z + highest * std::min(height, 1.0f);
    }
    GetMesh()->Changed();
}
