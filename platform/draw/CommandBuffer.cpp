/*
 * Turns drawing calls into closures in one list and runs them in order in Execute. A State that
 * lives for one run passes the target and the camera values from step to step, so a target has to
 * be recorded before the clears and draws meant for it, and a camera before the meshes it shows.
 * The steps share ownership of their meshes, materials and targets until Clear. Values of a
 * material and of the screen are looked up only when a step runs, so later changes to them do
 * show.
 */
#include "platform/draw/CommandBuffer.h"

#include "platform/draw/Screen.h"

#include <GLES3/gl3.h>

void CommandBuffer::SetTarget(std::shared_ptr<RenderTarget> inTarget) {
    glm::ivec4 whole(0, 0, inTarget->Width(), inTarget->Height());
    SetTarget(std::move(inTarget), whole);
}

void CommandBuffer::SetTarget(std::shared_ptr<RenderTarget> inTarget, glm::ivec4 inPart) {
    mSteps.push_back([=](State& ioState) {
        // The old target is finished only when a different one follows; another part of the same
        // target just moves the viewport.
        if (ioState.target && ioState.target != inTarget) ioState.target->Finish();
        ioState.target = inTarget;
        inTarget->Begin();
        glViewport(inPart.x, inPart.y, inPart.z, inPart.w);
        // glClear ignores the viewport, so without the scissor a clear would wipe the whole target
        // instead of the part.
        glScissor(inPart.x, inPart.y, inPart.z, inPart.w);
        glEnable(GL_SCISSOR_TEST);
    });
}

void CommandBuffer::SetCamera(const glm::mat4& inView, const glm::mat4& inProjection) {
    // The last column of the inverse view matrix is the camera's place in the world.
    mSteps.push_back([toClip = inProjection * inView, position = glm::inverse(inView)[3]](State& ioState) {
        ioState.camera.Set("toClip", toClip);
        ioState.camera.Set("cameraPosition", position);
    });
}

void CommandBuffer::ClearColour(const Colour& inColour) {
    mSteps.push_back([=](State& ioState) {
        // Needs a target set by an earlier step of the same run.
        glm::vec4 colour = ioState.target->Stored(inColour);
        glClearColor(colour.r, colour.g, colour.b, colour.a);
        glClear(GL_COLOR_BUFFER_BIT);
    });
}

void CommandBuffer::ClearDepth() {
    mSteps.push_back([](State&) {
        // glClear leaves depth alone while the depth mask is off, and a pass drawn before may have
        // turned it off.
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    });
}

void CommandBuffer::Draw(std::shared_ptr<Mesh> inMesh, size_t inPart, const glm::mat4& inPlace,
                         std::shared_ptr<Material> inMaterial, ShaderValues inValues, size_t inPass) {
    mSteps.push_back([=, values = std::move(inValues)](State& ioState) {
        ioState.camera.Set("toWorld", inPlace);
        const ShaderValues* lists[] = {&ioState.camera, &values, &inMaterial->values, &Screen::Get().values};
        const Shader& shader = *inMaterial->shader;
        // Pass 2 gives the range from 2 to 3, so one pass; allPasses gives the range from 0 to
        // PassCount.
        size_t first = inPass == allPasses ? 0 : inPass;
        size_t end = inPass == allPasses ? shader.PassCount() : inPass + 1;
        for (size_t pass = first; pass < end; pass++) {
            shader.Use(pass, lists);
            inMesh->Draw(inPart);
        }
    });
}

void CommandBuffer::DrawMany(std::shared_ptr<Mesh> inMesh, size_t inCopies,
                             std::shared_ptr<Material> inMaterial, ShaderValues inValues) {
    if (inCopies == 0) return;
    mSteps.push_back([=, values = std::move(inValues)](State& ioState) {
        // Replaces the place that an earlier Draw left in the shared camera values.
        ioState.camera.Set("toWorld", glm::mat4(1));
        const ShaderValues* lists[] = {&ioState.camera, &values, &inMaterial->values, &Screen::Get().values};
        for (size_t pass = 0; pass < inMaterial->shader->PassCount(); pass++) {
            inMaterial->shader->Use(pass, lists);
            inMesh->Draw(0, inCopies);
        }
    });
}

void CommandBuffer::Blit(std::shared_ptr<Texture> inPicture, std::shared_ptr<Material> inMaterial,
                         size_t inPass) {
    auto quad = std::make_shared<Mesh>();
    quad->AddFace({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, 0xFFFFFFFF);
    // Moves -1..1 to 0..1: the corner (-1, 1) gets the coordinates (0, 1).
    for (Mesh::Vertex& corner : quad->vertices)
        corner.uv = (glm::vec2(corner.position) + 1.0f) / 2.0f;
    ShaderValues values;
    values.Set("_MainTex", std::move(inPicture));
    // The corners are already in clip space. The identity stays in the State, so meshes recorded
    // after a Blit need a new SetCamera.
    mSteps.push_back([](State& ioState) { ioState.camera.Set("toClip", glm::mat4(1)); });
    Draw(std::move(quad), 0, glm::mat4(1), std::move(inMaterial), std::move(values), inPass);
}

void CommandBuffer::Call(std::function<void()> inStep) {
    mSteps.push_back([step = std::move(inStep)](State&) { step(); });
}

void CommandBuffer::Execute() {
    State state;
    for (auto& step : mSteps)
        step(state);
    // SetTarget finishes only the target it replaces; the last one is left for here.
    if (state.target) state.target->Finish();
}
