/*
 * Turns areas of the layout into textured, coloured triangles for the painter. A caller gets a
 * Frame from FrameOf, may shrink it with Inner, and hands it with a Paint to a drawing method.
 * Shape, Ring and Picture divide the frame by cuts along both axes, left in mAcross and mUp, and
 * Grid builds the mesh from these; Sweep builds a fan of its own. The cuts, vertices and indices
 * are shared scratch space, so both lists of cuts have to be filled anew before each call of Grid.
 */
#include "platform/ui/Brush.h"

#include "platform/base/Maths.h"

#include <glm/common.hpp>

#include <numbers>

namespace {

// A disc, or a ring of it, with smooth edges.
Picture DrawDisc(int inRadius, int inWidth) {
    Picture picture{inRadius * 2, inRadius * 2, {}};
    auto radius = static_cast<float>(inRadius);
    for (int y = 0; y < picture.height; y++) {
        for (int x = 0; x < picture.width; x++) {
            float distance =
                std::hypot(static_cast<float>(x) + 0.5f - radius, static_cast<float>(y) + 0.5f - radius);
            // Softens the rim over one pixel: with radius 10, cover falls from 1 at distance 9.5
            // to 0 at 10.5.
            float cover = Maths::Clamp01(radius - distance + 0.5f);
            // The inner rim is softened alike: radius 10 and width 2 put it at distance 8, with
            // cover 0 at 7.5 and 1 at 8.5.
            if (inWidth > 0)
                cover *= Maths::Clamp01(distance - (radius - static_cast<float>(inWidth)) + 0.5f);
            // Pixels without cover are white too, so filtering at the rim brings in no other
            // colour; only the top byte, the alpha, carries the shape.
            picture.pixels.push_back(0x00FFFFFF | static_cast<uint32_t>(cover * 255 + 0.5f) << 24);
        }
    }
    return picture;
}

Colour Multiply(const Colour& inA, const Colour& inB) {
    return {inA.r * inB.r, inA.g * inB.g, inA.b * inB.b, inA.a * inB.a};
}

}

Brush::Frame Brush::FrameOf(const Rectangle& inRectangle, const Area& inArea) const {
    Affine place = toTarget * inRectangle.ToWorld();
    place.origin += shift;
    glm::vec2 from = place * inArea.min, to = place * inArea.max;
    // A mirrored area has `to` below `from`, so it takes the general way further down, which keeps
    // its direction.
    if (place.IsUpright() && to.x >= from.x && to.y >= from.y && snaps) {
        // Both edges are rounded rather than the size, so neighbours that share an edge still
        // meet: 10.4 to 20.6 becomes 10 to 21, and what starts at 20.6 starts at 21. An area from
        // 10.1 to 10.4 would round to nothing, but gets 1 pixel; one of size 0 stays empty.
        glm::vec2 low = glm::floor(from + 0.5f);
        // What is thinner than a pixel stays visible.
        glm::vec2 size = glm::max(glm::floor(to + 0.5f) - low, glm::ceil(glm::min(to - from, glm::vec2(1))));
        return {{{1, 0}, {0, 1}, low}, size};
    }
    // The scale moves from the axes into the size. This leaves axes of length 1, so that a unit of
    // the frame is a device pixel here as well.
    glm::vec2 scale(std::hypot(place.right.x, place.right.y), std::hypot(place.up.x, place.up.y));
    // Avoids a division by zero. The drawing methods draw nothing for an empty frame.
    if (scale.x == 0 || scale.y == 0) return {{}, {0, 0}};
    return {{place.right / scale.x, place.up / scale.y, from}, inArea.Size() * scale};
}

Brush::Frame Brush::Inner(const Frame& inFrame, const Insets& inDistances) {
    Frame inner = inFrame;
    // The origin is the lower left corner, so only these two margins move it. Going through
    // `toTarget` moves it along the frame's own axes, also when the frame is turned. Margins
    // larger than the frame give a negative size, for which nothing is drawn.
    inner.toTarget.origin = inFrame.toTarget * glm::vec2(inDistances.left, inDistances.bottom);
    inner.size -= glm::vec2(inDistances.left + inDistances.right, inDistances.top + inDistances.bottom);
    return inner;
}

const Atlas::Place& Brush::Disc(int inRadius, int inWidth) {
    // Both numbers belong in the name, which keeps a ring apart from a disc of the same radius.
    return atlas.Get(fmt::format("disc {} {}", inRadius, inWidth),
                     [&] { return DrawDisc(inRadius, inWidth); });
}

Colour32 Brush::ColourAt(const Frame& inFrame, const Paint& inPaint, glm::vec2 inPoint) const {
    // Needs a size above zero both ways, which the drawing methods check before they get here.
    glm::vec2 share = inPoint / inFrame.size;
    // Points count upwards but colours run from the top down: at the top edge share.y is 1, so the
    // place is 0 and gives `from`.
    float place = inPaint.isSideways ? share.x : 1 - share.y;
    Colour colour = inPaint.from == inPaint.to ? inPaint.from : Blend(inPaint.from, inPaint.to, place);
    if (inPaint.gradient) colour = Multiply(colour, inPaint.gradient->At(place));
    colour.a *= opacity;
    return colour.Packed();
}

void Brush::Grid(const Frame& inFrame, const Paint& inPaint, const std::shared_ptr<Texture>& inTexture,
                 bool inHasCentre) {
    if (inPaint.gradient) {
        // The graphics card only blends evenly between vertices, so each colour gets a line of them.
        Cuts& cuts = inPaint.isSideways ? mAcross : mUp;
        // A key at 0.25 in a frame 100 pixels high needs a cut at 75. Between cuts at 0 and 100,
        // its share is 0.75, and the texture coordinate is blended by the same share, so the
        // picture isn't distorted.
        for (const GradientKey& key : inPaint.gradient->keys) {
            float place = inPaint.isSideways ? key.at * inFrame.size.x : (1 - key.at) * inFrame.size.y;
            for (size_t i = 1; i < cuts.size(); i++) {
                // Relies on ascending cuts. A key that falls exactly on a cut or on the frame's
                // edge adds nothing, since there are vertices there already.
                if (cuts[i - 1].place >= place || cuts[i].place <= place) continue;
                float share = Maths::InverseLerp(cuts[i - 1].place, cuts[i].place, place);
                cuts.insert(cuts.begin() + static_cast<ptrdiff_t>(i),
                            Cut{place, Maths::Lerp(cuts[i - 1].uv, cuts[i].uv, share)});
                break;
            }
        }
    }
    mVertices.clear();
    mIndices.clear();
    // With a single colour, it is worked out once instead of for each vertex.
    bool isEven = inPaint.from == inPaint.to && !inPaint.gradient;
    Colour32 colour = isEven ? ColourAt(inFrame, inPaint, {0, 0}) : 0;
    // Goes row by row from the bottom, so the vertex at column i of row j has the number j * width
    // + i, which the indices below count on.
    for (const Cut& up : mUp) {
        for (const Cut& across : mAcross) {
            glm::vec2 point(across.place, up.place);
            mVertices.push_back({inFrame.toTarget * point,
                                 {across.uv, up.uv},
                                 isEven ? colour : ColourAt(inFrame, inPaint, point)});
        }
    }
    auto width = static_cast<uint16_t>(mAcross.size());
    for (size_t j = 0; j + 1 < mUp.size(); j++) {
        for (size_t i = 0; i + 1 < mAcross.size(); i++) {
            if (!inHasCentre && i == 1 && j == 1) continue;
            auto corner = static_cast<uint16_t>(j * width + i);
            auto above = static_cast<uint16_t>(corner + width);
            // Two triangles for each cell: with 4 vertices in a row, the cell at i = 1, j = 0
            // gives 1, 5, 6 and 1, 6, 2. The plus signs turn the 16-bit values into int, because
            // all elements of the list need the same type.
            for (int index : {+corner, +above, above + 1, +corner, above + 1, corner + 1})
                mIndices.push_back(static_cast<uint16_t>(index));
        }
    }
    painter.Triangles(inTexture, mVertices, mIndices);
}

void Brush::Shape(const Frame& inFrame, const Paint& inPaint, float inRadius, Surface::Corners inCorners) {
    glm::vec2 size = inFrame.size;
    if (size.x <= 0 || size.y <= 0) return;
    bool isSplitAcross = inCorners == Surface::Corners::Left || inCorners == Surface::Corners::Right;
    bool isSplitUp = inCorners == Surface::Corners::Top || inCorners == Surface::Corners::Bottom;
    // Where only one of two opposite sides is round, the radius may take up the whole length. A
    // frame of 100 x 40 allows 40 with round corners at the top only, but 20 with all of them
    // round.
    float most = std::min(isSplitAcross ? size.x : size.x / 2, isSplitUp ? size.y : size.y / 2);
    // Rounds to whole pixels, but never beyond the room: 7.6 becomes 8, or 7 if the frame is only
    // 15 high.
    int radius = static_cast<int>(std::min(inRadius + 0.5f, most));
    if (radius < 1) return Picture(inFrame, inPaint, atlas.White());

    const Atlas::Place& disc = Disc(radius, 0);
    glm::vec2 middle = (disc.uvMin + disc.uvMax) * 0.5f;
    auto length = static_cast<float>(radius);
    // On a side without round corners, the middle of the disc is stretched to the edge.
    auto cut = [&](Cuts& outCuts, float size, float low, float centre, float high, bool isLowRound,
                   bool isHighRound) {
        outCuts.clear();
        outCuts.push_back({0, isLowRound ? low : centre});
        if (isLowRound) outCuts.push_back({length, centre});
        // A size of 100 with radius 10 and two round sides is cut at 0, 10, 90 and 100. At a size
        // of 20 the inner cuts would coincide, so the second is left out.
        if (isHighRound && (!isLowRound || size > 2 * length)) outCuts.push_back({size - length, centre});
        outCuts.push_back({size, isHighRound ? high : centre});
    };
    cut(mAcross, size.x, disc.uvMin.x, middle.x, disc.uvMax.x, inCorners != Surface::Corners::Right,
        inCorners != Surface::Corners::Left);
    cut(mUp, size.y, disc.uvMin.y, middle.y, disc.uvMax.y, inCorners != Surface::Corners::Top,
        inCorners != Surface::Corners::Bottom);
    Grid(inFrame, inPaint, disc.texture);
}

void Brush::Ring(const Frame& inFrame, const Paint& inPaint, float inRadius, float inWidth) {
    glm::vec2 size = inFrame.size;
    int width = std::max(1, static_cast<int>(inWidth + 0.5f));
    // The radius can't be less than the width, as the band has to fit into the disc.
    int radius = std::max(width, static_cast<int>(std::min(inRadius + 0.5f, std::min(size.x, size.y) / 2)));
    auto length = static_cast<float>(radius);
    // Draws nothing if the corners don't fit: width 3 in a frame of 5 x 20 gives radius 3, which
    // needs 6 pixels.
    if (size.x < 2 * length || size.y < 2 * length) return;
    const Atlas::Place& ring = Disc(radius, width);
    glm::vec2 middle = (ring.uvMin + ring.uvMax) * 0.5f;
    mAcross = {{0, ring.uvMin.x}, {length, middle.x}, {size.x - length, middle.x}, {size.x, ring.uvMax.x}};
    mUp = {{0, ring.uvMin.y}, {length, middle.y}, {size.y - length, middle.y}, {size.y, ring.uvMax.y}};
    Grid(inFrame, inPaint, ring.texture, false);
}

void Brush::Picture(const Frame& inFrame, const Paint& inPaint, const Atlas::Place& inPicture,
                    const Insets& inEdges, float inEdgeScale) {
    glm::vec2 size = inFrame.size;
    if (size.x <= 0 || size.y <= 0) return;
    auto cut = [&](Cuts& outCuts, float size, float pixels, float low, float high, float lowEdge,
                   float highEdge) {
        // Texture coordinates per pixel of the picture.
        float step = pixels > 0 ? (high - low) / pixels : 0;
        // If there isn't enough room, both edges shrink alike.
        float scale = std::min(inEdgeScale, size / std::max(1.0f, lowEdge + highEdge));
        outCuts.clear();
        outCuts.push_back({0, low});
        // Only the place is scaled, not the texture coordinate, so a shrunk edge still shows all
        // of its pixels. Edges of 20 and 30 in a size of 40 get the scale 0.8 and become 16 and
        // 24, which meet at 16.
        if (lowEdge > 0) outCuts.push_back({lowEdge * scale, low + lowEdge * step});
        if (highEdge > 0) outCuts.push_back({size - highEdge * scale, high - highEdge * step});
        outCuts.push_back({size, high});
    };
    cut(mAcross, size.x, static_cast<float>(inPicture.width), inPicture.uvMin.x, inPicture.uvMax.x,
        inEdges.left, inEdges.right);
    cut(mUp, size.y, static_cast<float>(inPicture.height), inPicture.uvMin.y, inPicture.uvMax.y,
        inEdges.bottom, inEdges.top);
    Grid(inFrame, inPaint, inPicture.texture);
}

void Brush::Sweep(const Frame& inFrame, const Paint& inPaint, const Atlas::Place& inPicture, float inShare) {
    if (inShare <= 0 || inFrame.size.x <= 0 || inFrame.size.y <= 0) return;
    // Points on the edge by eighths of a turn; between them the edge is straight.
    auto onEdge = [](float inEighths) {
        float angle = inEighths * std::numbers::pi_v<float> / 4;
        glm::vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the larger part pushes the point from the circle out to the square: one
        // eighth gives the upper right corner (1, 1), two give the middle of the right side (1,
        // 0.5).
        return way / std::max(std::abs(way.x), std::abs(way.y)) * 0.5f + 0.5f;
    };
    float end = std::min(1.0f, inShare) * 8;
    std::vector<glm::vec2> points{{0.5f, 0.5f}, onEdge(0)};
    // The corners lie at the odd eighths and are needed only once the hand has passed them. A
    // share of 0.5 ends at 4, which gives the centre, the top, two corners and the middle of the
    // bottom: three triangles.
    for (float eighths : {1.0f, 3.0f, 5.0f, 7.0f})
        if (eighths < end) points.push_back(onEdge(eighths));
    points.push_back(onEdge(end));

    mVertices.clear();
    mIndices.clear();
    for (glm::vec2 point : points)
        mVertices.push_back({inFrame.toTarget * (point * inFrame.size),
                             inPicture.uvMin + (inPicture.uvMax - inPicture.uvMin) * point,
                             ColourAt(inFrame, inPaint, point * inFrame.size)});
    // Every triangle starts at point 0, the centre.
    for (size_t i = 2; i < points.size(); i++)
        for (size_t index : {size_t(0), i - 1, i})
            mIndices.push_back(static_cast<uint16_t>(index));
    painter.Triangles(inPicture.texture, mVertices, mIndices);
}
