#pragma once
// The painter that really draws: it collects triangles and hands them to the graphics card in a few calls.

#include "platform/draw/Painter.h"
#include "platform/draw/Program.h"
#include "platform/draw/VertexBuffer.h"

#include <array>
#include <chrono>
#include <glm/mat4x4.hpp>
#include <vector>

class BatchPainter final : public Painter {
public:
    BatchPainter();
    ~BatchPainter() override;

    // Elements lie in the plane z = 0 of a space that the matrix converts to the target's clip space: in
    // pixels of the target, or on a surface in the world. Only with Depth::Tested do nearer things hide them.
    enum class Depth { Ignored, Tested };
    void Begin(const glm::mat4& inToClip, Depth inDepth = Depth::Ignored);
    // For a target of this size, in its pixels.
    void Begin(int inWidth, int inHeight);
    // False if a picture among them won't be finished by then: Finish would wait for it.
    bool CanFinish(std::chrono::steady_clock::time_point inBy) const;
    // Draws all since Begin on the current target.
    void Finish();

    void Triangles(const std::shared_ptr<Texture>& inTexture, std::span<const PaintVertex> inVertices,
                   std::span<const uint16_t> inIndices) override;
    // A whole texture over a rectangle (left, bottom, width, height).
    void Fill(const std::shared_ptr<Texture>& inTexture, glm::vec4 inRectangle);
    void PushClip(glm::vec4 inRectangle) override;
    void PushMask(const std::shared_ptr<Texture>& inTexture, glm::vec4 inRectangle, glm::vec4 inUv) override;
    void Pop() override;

    size_t DrawCalls() const { return mBatches.size(); } // since Begin

private:
    static constexpr size_t mostMasks = 2;

    struct Mask {
        std::shared_ptr<Texture> texture;
        glm::vec4 place{0}; // from a position to the mask's texture: factors, then offsets
        bool operator==(const Mask&) const = default;
    };
    // The clip and masks in force; one for each Push.
    struct Layer {
        glm::vec2 low;
        glm::vec2 high;
        std::array<Mask, mostMasks> masks;
        size_t maskCount = 0;
    };
    struct Batch {
        std::shared_ptr<Texture> texture;
        std::array<Mask, mostMasks> masks;
        size_t maskCount;
        size_t firstIndex;
    };
    struct Pass; // the program for a number of masks

    Layer Narrowed(glm::vec4 inRectangle) const;
    void Continue(const std::shared_ptr<Texture>& inTexture);
    void Cut(const PaintVertex (&inTriangle)[3]);

    std::array<std::unique_ptr<Pass>, mostMasks + 1> mPasses;
    VertexBuffer mBuffer;

    glm::mat4 mToClip{1};
    Depth mDepth = Depth::Ignored;
    std::vector<Layer> mLayers;
    std::vector<Batch> mBatches;
    std::vector<PaintVertex> mVertices;
    std::vector<uint32_t> mIndices;
};
