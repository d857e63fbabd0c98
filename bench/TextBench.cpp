/*
 * Times the layout of short labels whose text alternates, stays the same or is new in each call,
 * and then a frame of a scrolling list. The list's 96 cells are painted into CountingPainter,
 * which only adds up corners, so no real drawing enters the time.
 */
#include "bench/Bench.h"

#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/text/TextLayout.h"

#include <fmt/format.h>
#include <glm/mat3x2.hpp>

namespace {

// Only counts what would be drawn.
class CountingPainter final : public Painter {
public:
    size_t corners = 0;

    void Triangles(const std::shared_ptr<Texture>&, std::span<const PaintVertex> inVertices,
                   std::span<const uint16_t>) override {
        corners += inVertices.size();
    }
    void PushClip(glm::vec4) override {}
    void PushMask(const std::shared_ptr<Texture>&, glm::vec4, glm::vec4) override {}
    void Pop() override {}
};

}

BENCH(text_layout) {
    auto layOut = [](TextLayout& text, std::string_view letters, const TextFormat& format = {.wraps = true}) {
        text.Set(letters, format);
        // The preferred size depends on the letters and format just set, so this has to follow
        // Set.
        text.Place(text.PreferredSize(400));
        return text.LineCount();
    };

    constexpr std::string_view texts[] = {"Kestrel Bay win 3-1 at home 45", "Vellmark draw 2-2 in the north"};
    TextLayout label;
    size_t turn = 0;
    int number = 100'000;
    // Alternates between two texts, so the label never receives the one it already holds, unlike
    // in the next measurement.
    Bench::Time("30-letters", [&] { return layOut(label, texts[turn++ % 2]); });
    Bench::Time("30-letters-unchanged", [&] { return layOut(label, texts[0]); });
    // The rising number makes each text a new one. Its formatting is part of the time.
    Bench::Time("30-letters-never-seen",
                [&] { return layOut(label, fmt::format("Kestrel Bay win 3-1 at {}", number++)); });

    // One frame of a long list that scrolls: 24 rows of four labels are painted, one row is new.
    World world;
    Host host(world, {.size = {64, 64}, .isOffscreen = true});
    CountingPainter painter;
    std::array<std::array<TextLayout, 4>, 24> rows;
    Bench::Time("scrolling-list-frame", [&] {
        // The new row moves down by one in each frame and wraps around: number 100,007 gives row
        // 23 and 100,008 gives row 0.
        auto& newRow = rows[static_cast<size_t>(++number) % rows.size()];
        layOut(newRow[0], fmt::format("{}", number), {.font = TextFont::Heading, .size = 34});
        layOut(newRow[1], fmt::format("Club number {}", number), {.weight = 700});
        // This text and the next come back after 40 and 100 numbers, while the two above are new
        // in each frame.
        layOut(newRow[2], fmt::format("+{}", number % 40), {.font = TextFont::Heading, .size = 34});
        layOut(newRow[3], fmt::format("{}", number % 100), {.font = TextFont::Heading, .size = 34});
        for (auto& row : rows)
            for (TextLayout& cell : row)
                cell.Paint(painter, Screen::Get().GetAtlas(), glm::mat3x2(1, 0, 0, 1, 20, 40), 0xFF000000);
        return painter.corners;
    });
}
