#pragma once
// Measures how long pictures take to draw, beside one plain picture over the whole screen. That one is the
// measure for all drawing, because it shows how fast the machine is.

#include "platform/draw/BatchPainter.h"
#include "platform/draw/RenderTarget.h"

#include <GLES3/gl3.h>
#include <chrono>

namespace Frames {

constexpr int width = 1080, height = 1920;

template <class Work> double BestMilliseconds(int inRounds, Work inWork) {
    std::chrono::duration<double, std::milli> best = decltype(best)::max();
    for (int i = 0; i < inRounds; i++) {
        auto start = std::chrono::steady_clock::now();
        inWork();
        glFinish();
        best = std::min<decltype(best)>(best, std::chrono::steady_clock::now() - start);
    }
    return best.count();
}

inline double FillMilliseconds() {
    auto picture = std::make_shared<Texture>(
        Picture{width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height, 0xFF50A060)});
    auto target = RenderTarget::Window(width, height);
    BatchPainter painter;
    return BestMilliseconds(60, [&] {
        target->Begin();
        painter.Begin(width, height);
        painter.Fill(picture, {0, 0, width, height});
        painter.Finish();
    });
}

}
