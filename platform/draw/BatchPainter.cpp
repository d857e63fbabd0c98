/*
 * Collects triangles between Begin and Finish and draws them in as few calls as their order
 * allows. Pushes and pops keep a stack of layers, each with the clip and masks in force. Triangles
 * drops what lies outside the top layer, cuts what crosses its edge, and appends the rest to
 * shared lists of vertices and indices. Continue opens a new batch when the texture or the masks
 * change. Finish uploads the lists once and makes one draw call for each batch.
 */
#include "platform/draw/BatchPainter.h"

#include "platform/draw/Texture.h"

#include <GLES3/gl3.h>
#include <cstddef>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/gtc/type_ptr.hpp>

namespace {

// The colour is multiplied by its alpha here, as the blending in Finish expects. A mask's uv is a
// factor times the position plus an offset, which PushMask works out.
constexpr const char* vertexText = R"(
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 colour;
uniform mat4 toClip;
out vec2 pictureUv;
out vec4 tint;
#if MASKS > 0
uniform vec4 maskPlaces[MASKS];
out vec2 maskUvs[MASKS];
#endif

void main() {
    gl_Position = toClip * vec4(position, 0.0, 1.0);
    pictureUv = uv;
    tint = vec4(colour.rgb * colour.a, colour.a);
#if MASKS > 0
    for (int i = 0; i < MASKS; i++) maskUvs[i] = position * maskPlaces[i].xy + maskPlaces[i].zw;
#endif
}
)";

constexpr const char* fragmentText = R"(
uniform sampler2D picture;
in vec2 pictureUv;
in vec4 tint;
#if MASKS > 0
uniform sampler2D mask0;
in vec2 maskUvs[MASKS];
#endif
#if MASKS > 1
uniform sampler2D mask1;
#endif
out vec4 result;

void main() {
    result = texture(picture, pictureUv) * tint;
#if MASKS > 0
    result *= texture(mask0, maskUvs[0]).a;
#endif
#if MASKS > 1
    result *= texture(mask1, maskUvs[1]).a;
#endif
}
)";

// Mixes the four bytes one by one, so the order of the channels doesn't matter. Adding 0.5 rounds:
// halfway from 0 to 255 is 128. inPart has to lie between 0 and 1, or a byte would spill into the
// next.
Colour32 Blend(Colour32 inFrom, Colour32 inTo, float inPart) {
    Colour32 blended = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        auto from = static_cast<float>(inFrom >> shift & 255), to = static_cast<float>(inTo >> shift & 255);
        blended |= static_cast<Colour32>(from + (to - from) * inPart + 0.5f) << shift;
    }
    return blended;
}

}

struct BatchPainter::Pass {
    explicit Pass(size_t inMasks)
        : program(fmt::format("#define MASKS {}", inMasks), vertexText, fragmentText),
          toClip(program.Place("toClip")), maskPlaces(program.Place("maskPlaces")) {
        // glUniform1i sets a value of the program in use, so this comes first. The texture units
        // set below are the ones Finish binds to: 0 for the picture, 1 and 2 for the masks.
        program.Use();
        glUniform1i(program.Place("picture"), 0);
        glUniform1i(program.Place("mask0"), 1);
        glUniform1i(program.Place("mask1"), 2);
    }

    // Has to stay the first member: the other two are initialised by asking it.
    Program program;
    int toClip;
    int maskPlaces;
};

// The order of the attributes matches the locations 0, 1 and 2 in the vertex shader. Compiling the
// programs needs a current GL context.
BatchPainter::BatchPainter()
    : mBuffer(sizeof(PaintVertex), {{offsetof(PaintVertex, position), VertexBuffer::Kind::TwoFloats},
                                    {offsetof(PaintVertex, uv), VertexBuffer::Kind::TwoFloats},
                                    {offsetof(PaintVertex, colour), VertexBuffer::Kind::Colour}}) {
    for (size_t masks = 0; masks < mPasses.size(); masks++)
        mPasses[masks] = std::make_unique<Pass>(masks);
}

// Defined here because Pass is incomplete in the header, and unique_ptr needs the whole type to
// delete it.
BatchPainter::~BatchPainter() = default;

void BatchPainter::Begin(const glm::mat4& inToClip, Depth inDepth) {
    mToClip = inToClip;
    mDepth = inDepth;
    constexpr float endless = std::numeric_limits<float>::max();
    mLayers.assign(1, Layer{.low = glm::vec2(-endless), .high = glm::vec2(endless)});
    mBatches.clear();
    mVertices.clear();
    mIndices.clear();
}

void BatchPainter::Begin(int inWidth, int inHeight) {
    auto width = static_cast<float>(inWidth), height = static_cast<float>(inHeight);
    Begin(glm::ortho(0.0f, width, 0.0f, height, -1.0f, 1.0f));
    // Replaces the endless bottom layer, so that elements outside the target are dropped before
    // they cost anything. The other Begin has to run first, as it resets the layers.
    mLayers[0] = {.low = {0, 0}, .high = {width, height}};
}

BatchPainter::Layer BatchPainter::Narrowed(glm::vec4 inRectangle) const {
    Layer layer = mLayers.back();
    glm::vec2 corner(inRectangle.x, inRectangle.y);
    // The new layer is the overlap with the one below and inherits its masks, so an inner clip
    // can't reveal what an outer one hides. Without an overlap, low ends up beyond high and Cut
    // leaves no corner of a triangle.
    layer.low = glm::max(layer.low, corner);
    layer.high = glm::min(layer.high, corner + glm::vec2(inRectangle.z, inRectangle.w));
    return layer;
}

void BatchPainter::PushClip(glm::vec4 inRectangle) { mLayers.push_back(Narrowed(inRectangle)); }

void BatchPainter::PushMask(const std::shared_ptr<Texture>& inTexture, glm::vec4 inRectangle,
                            glm::vec4 inUv) {
    Layer layer = Narrowed(inRectangle);
    if (layer.maskCount == mostMasks) throw std::logic_error("Too many masks inside each other");
    glm::vec2 corner(inRectangle.x, inRectangle.y);
    glm::vec2 uvCorner(inUv.x, inUv.y);
    // With a left edge of 100, a width of 50 and a uv from 0 to 0.5, the factor is 0.01 and the
    // offset -1: position 125 then reads the mask at 0.25.
    glm::vec2 factor = (glm::vec2(inUv.z, inUv.w) - uvCorner) / glm::vec2(inRectangle.z, inRectangle.w);
    layer.masks[layer.maskCount++] = {inTexture, glm::vec4(factor, uvCorner - corner * factor)};
    mLayers.push_back(std::move(layer));
}

void BatchPainter::Pop() {
    // The bottom layer from Begin has to stay, since the other methods read mLayers.back() without
    // a check.
    if (mLayers.size() < 2) throw std::logic_error("There is no clip or mask to end");
    mLayers.pop_back();
}

void BatchPainter::Continue(const std::shared_ptr<Texture>& inTexture) {
    const Layer& layer = mLayers.back();
    if (!mBatches.empty()) {
        const Batch& last = mBatches.back();
        // Only the last batch is compared, because joining an earlier one would change what is
        // painted over what. The clip needn't match: it has already been applied to the vertices.
        if (last.texture == inTexture && last.maskCount == layer.maskCount && last.masks == layer.masks)
            return;
    }
    mBatches.push_back({inTexture, layer.masks, layer.maskCount, mIndices.size()});
}

void BatchPainter::Triangles(const std::shared_ptr<Texture>& inTexture,
                             std::span<const PaintVertex> inVertices, std::span<const uint16_t> inIndices) {
    if (inVertices.empty()) return;
    const Layer& layer = mLayers.back();
    glm::vec2 low = inVertices[0].position, high = low;
    for (const PaintVertex& vertex : inVertices) {
        low = glm::min(low, vertex.position);
        high = glm::max(high, vertex.position);
    }
    auto isBeyond = [](glm::vec2 inFirst, glm::vec2 inSecond) {
        // An element that merely touches the clip's edge counts as outside.
        return inFirst.x >= inSecond.x || inFirst.y >= inSecond.y;
    };
    if (isBeyond(low, layer.high) || isBeyond(layer.low, high)) return;

    Continue(inTexture);
    bool isWhole = glm::min(low, layer.low) == layer.low && glm::max(high, layer.high) == layer.high;
    if (isWhole) {
        // The caller's indices count from its own first vertex. If 40 vertices are already stored,
        // its index 2 becomes 42.
        auto first = static_cast<uint32_t>(mVertices.size());
        mVertices.insert(mVertices.end(), inVertices.begin(), inVertices.end());
        for (uint16_t index : inIndices)
            mIndices.push_back(first + index);
        return;
    }
    // Clipped here: the graphics card's scissors would end the batch, and can't clip elements in the world.
    for (size_t i = 0; i + 2 < inIndices.size(); i += 3)
        Cut({inVertices[inIndices[i]], inVertices[inIndices[i + 1]], inVertices[inIndices[i + 2]]});
}

void BatchPainter::Fill(const std::shared_ptr<Texture>& inTexture, glm::vec4 inRectangle) {
    glm::vec2 low(inRectangle), high = low + glm::vec2(inRectangle.z, inRectangle.w);
    PaintVertex corners[] = {{low, {0, 0}, 0xFFFFFFFF},
                             {{low.x, high.y}, {0, 1}, 0xFFFFFFFF},
                             {high, {1, 1}, 0xFFFFFFFF},
                             {{high.x, low.y}, {1, 0}, 0xFFFFFFFF}};
    // Two triangles that share the diagonal from the bottom left to the top right.
    constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
    Triangles(inTexture, corners, indices);
}

void BatchPainter::Cut(const PaintVertex (&inTriangle)[3]) {
    const Layer& layer = mLayers.back();
    // Each side of the rectangle can add a corner.
    std::array<PaintVertex, 7> corners, kept;
    std::copy(std::begin(inTriangle), std::end(inTriangle), corners.begin());
    size_t count = 3;
    for (int side = 0; side < 4 && count > 0; side++) {
        // Sides 0 and 1 are the left and right edges, 2 and 3 the bottom and top ones. `inside`
        // gives the distance to the edge, negative for a corner outside.
        int axis = side / 2;
        auto inside = [&](const PaintVertex& inVertex) {
            return side % 2 ? layer.high[axis] - inVertex.position[axis]
                            : inVertex.position[axis] - layer.low[axis];
        };
        size_t keptCount = 0;
        for (size_t i = 0; i < count; i++) {
            const PaintVertex& from = corners[i];
            const PaintVertex& to = corners[(i + 1) % count];
            float fromInside = inside(from), toInside = inside(to);
            if (fromInside >= 0) kept[keptCount++] = from;
            // A corner exactly on the edge was kept above and makes the product 0, so it isn't
            // added a second time. Past this line the signs differ, so the division is never by
            // zero.
            if (fromInside * toInside >= 0) continue;
            // With 3 inside and 1 outside, the edge is crossed at 3 / (3 + 1) = 0.75 of the way.
            float part = fromInside / (fromInside - toInside);
            kept[keptCount++] = {from.position + (to.position - from.position) * part,
                                 from.uv + (to.uv - from.uv) * part, Blend(from.colour, to.colour, part)};
        }
        std::swap(corners, kept);
        count = keptCount;
    }
    auto first = static_cast<uint32_t>(mVertices.size());
    mVertices.insert(mVertices.end(), corners.begin(), corners.begin() + static_cast<std::ptrdiff_t>(count));
    // What remains is convex, so a fan from its first corner covers it: five corners give 0 1 2, 0
    // 2 3 and 0 3 4. Fewer than three corners add no indices.
    for (uint32_t i = 2; i < count; i++)
        mIndices.insert(mIndices.end(), {first, first + i - 1, first + i});
}

bool BatchPainter::CanFinish(std::chrono::steady_clock::time_point inBy) const {
    return std::all_of(mBatches.begin(), mBatches.end(), [&](const Batch& inBatch) {
        return inBatch.texture->TakeAwaited(inBy) &&
               std::all_of(inBatch.masks.begin(), inBatch.masks.begin() + inBatch.maskCount,
                           [&](const Mask& inMask) { return inMask.texture->TakeAwaited(inBy); });
    });
}

void BatchPainter::Finish() {
    // These settings aren't put back afterwards. Depth isn't written, so that elements in the same
    // plane are painted over each other in the order they came.
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_CULL_FACE);
    glDisable(GL_STENCIL_TEST);
    glDepthMask(GL_FALSE);
    if (mDepth == Depth::Tested)
        glEnable(GL_DEPTH_TEST);
    else
        glDisable(GL_DEPTH_TEST);

    mBuffer.Fill(std::as_bytes(std::span(mVertices)), mIndices);
    const Pass* current = nullptr;
    for (size_t i = 0; i < mBatches.size(); i++) {
        const Batch& batch = mBatches[i];
        const Pass* pass = mPasses[batch.maskCount].get();
        if (pass != current) {
            pass->program.Use();
            // Uniforms belong to a program, so the matrix is set again whenever the program
            // changes, and at the first batch of each Finish.
            glUniformMatrix4fv(pass->toClip, 1, GL_FALSE, glm::value_ptr(mToClip));
            current = pass;
        }
        glm::vec4 maskPlaces[mostMasks];
        for (size_t mask = 0; mask < batch.maskCount; mask++) {
            maskPlaces[mask] = batch.masks[mask].place;
            glActiveTexture(GL_TEXTURE1 + static_cast<uint32_t>(mask));
            glBindTexture(GL_TEXTURE_2D, batch.masks[mask].texture->Handle());
        }
        if (batch.maskCount)
            glUniform4fv(pass->maskPlaces, static_cast<GLsizei>(batch.maskCount),
                         glm::value_ptr(maskPlaces[0]));
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, batch.texture->Handle());
        // A batch ends where the next one begins. With 60 indices and batches that start at 0 and
        // 36, the calls draw 36 and 24.
        size_t end = i + 1 < mBatches.size() ? mBatches[i + 1].firstIndex : mIndices.size();
        mBuffer.Draw(batch.firstIndex, end - batch.firstIndex);
    }
}
