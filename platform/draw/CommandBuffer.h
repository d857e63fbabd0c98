#pragma once
// Drawing in the world, as a list of steps: recorded, then carried out at once, as often as wanted. Values
// are copied when a step is recorded.

#include "platform/draw/Material.h"
#include "platform/draw/Mesh.h"
#include "platform/draw/RenderTarget.h"

#include <functional>

class CommandBuffer {
public:
    // A part of the target is left, bottom, width, height in pixels.
    void SetTarget(std::shared_ptr<RenderTarget> inTarget);
    void SetTarget(std::shared_ptr<RenderTarget> inTarget, glm::ivec4 inPart);
    void SetCamera(const glm::mat4& inView, const glm::mat4& inProjection);
    void ClearColour(const Colour& inColour);
    void ClearDepth();

    static constexpr size_t allPasses = SIZE_MAX;
    void Draw(std::shared_ptr<Mesh> inMesh, size_t inPart, const glm::mat4& inPlace,
              std::shared_ptr<Material> inMaterial, ShaderValues inValues = {}, size_t inPass = allPasses);
    // Draws several copies at once; the shader places them.
    void DrawMany(std::shared_ptr<Mesh> inMesh, size_t inCopies, std::shared_ptr<Material> inMaterial,
                  ShaderValues inValues);
    // A picture over the whole target, through a material that knows it as _MainTex.
    void Blit(std::shared_ptr<Texture> inPicture, std::shared_ptr<Material> inMaterial,
              size_t inPass = allPasses);
    // Anything else that draws on the target.
    void Call(std::function<void()> inStep);

    void Execute();
    void Clear() { mSteps.clear(); }

private:
    struct State {
        std::shared_ptr<RenderTarget> target;
        ShaderValues camera;
    };
    std::vector<std::function<void(State&)>> mSteps;
};
