/*
 * Loads the scenes in renderScenes one after another, in a routine that waits from frame to frame,
 * and collects the GraphicsScene at the root of each. GetGraphicsScene searches that list, which
 * may be incomplete until IsReady returns true.
 */
#include "stadium/world/GraphicsManager.h"

#include "platform/scene/World.h"

#include <stdexcept>

COMPONENT_TYPE(GraphicsScene)
COMPONENT_TYPE(GraphicsManager)

Routine GraphicsManager::Load() {
    mIsReady = false;
    graphicsScenes.clear();
    for (const std::string& name : renderScenes) {
        // When the game restarts within the program, the scene is still loaded.
        Scene* scene = World::Get().FindScene(name);
        Ref<Scene> loaded = scene ? Ref<Scene>(*scene) : World::Get().Load(name);
        while (loaded && loaded->GetState() == Scene::State::Loading)
            co_await NextFrame();
        // The user has quit in the meantime.
        if (!loaded || loaded->GetState() == Scene::State::Unloading) co_return;
        if (loaded->RootCount() != 1) throw std::runtime_error("Too many objects in roots of graphics scene");
        auto& root = loaded->Root(0).Get<GraphicsScene>();
        root.Setup();
        graphicsScenes.emplace_back(root);
    }
    // Not reached if a scene is missing or being unloaded, so IsReady stays false then.
    mIsReady = true;
}

bool GraphicsManager::HasName(const Component& inScene, std::string_view inName) {
    return inName.empty() || inScene.GetObject().Name() == inName;
}
