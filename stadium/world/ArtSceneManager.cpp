/*
 * Loads the listed scenes one after another in a routine and keeps the first ArtScene found at a
 * root of each. IsReady turns true only after the last; a load that stops early leaves it false.
 * ChangeScene and HideScene both go through Show, which leaves the current scene before it enters
 * the next.
 */
#include "stadium/world/ArtSceneManager.h"

#include "platform/scene/World.h"

COMPONENT_TYPE(ArtScene)
COMPONENT_TYPE(ArtSceneManager)

namespace {

constexpr const char* scenesSet[] = {"Stadium_Scene", "Match_Scene"};

}

void ArtScene::Created() { GetObject().SetActive(false); }
void ArtScene::OnEnter() { GetObject().SetActive(true); }
void ArtScene::OnExit() { GetObject().SetActive(false); }

void ArtSceneManager::LoadBootScenes() { StartRoutine(Load()); }

Routine ArtSceneManager::Load() {
    mIsReady = false;
    scenes.clear();
    for (const char* name : scenesSet) {
        // When the game restarts within the program, the scene is still loaded.
        Scene* scene = World::Get().FindScene(name);
        Ref<Scene> loaded = scene ? Ref<Scene>(*scene) : World::Get().Load(name);
        while (loaded && loaded->GetState() == Scene::State::Loading)
            co_await NextFrame();
        // The user has quit in the meantime.
        if (!loaded || loaded->GetState() == Scene::State::Unloading) co_return;
        for (size_t i = 0; i < loaded->RootCount(); i++)
            if (auto* root = loaded->Root(i).Find<ArtScene>()) {
                // Started before it is added, so GetScene can't return a scene whose OnStart
                // hasn't run.
                root->OnStart();
                scenes.emplace_back(*root);
                break;
            }
    }
    mIsReady = true;
}

void ArtSceneManager::Show(ArtScene* inScene) {
    // Without this, showing the same scene again would exit and re-enter it.
    if (mCurrentScene == inScene) return;
    if (mCurrentScene) mCurrentScene->OnExit();
    mCurrentScene = inScene;
    if (inScene) inScene->OnEnter();
}

void ArtSceneManager::Step() {
    if (mCurrentScene) mCurrentScene->OnUpdate();
}
