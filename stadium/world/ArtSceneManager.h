#pragma once
// The 3D scenes behind the interface. They are loaded at boot and stay; at most one is shown.

#include "platform/scene/Component.h"

#include <vector>

// At the root of such a scene. It is hidden until it is entered.
class ArtScene : public Component {
public:
    COMPONENT(ArtScene, Component)

    virtual void OnStart() {}
    virtual void OnEnter();
    virtual void OnExit();
    virtual void OnUpdate() {}

protected:
    void Created() override;
};

class ArtSceneManager : public Component {
public:
    COMPONENT(ArtSceneManager, Component)

    static inline Ref<ArtSceneManager> instance;

    void LoadBootScenes();
    bool IsReady() const { return mIsReady; }

    // Null if there is none of that class.
    template <class T> T* GetScene() const {
        for (auto& scene : scenes)
            if (T* found = dynamic_cast<T*>(scene.Find())) return found;
        return nullptr;
    }
    template <class T> T* ChangeScene() {
        T* scene = GetScene<T>();
        Show(scene);
        return scene;
    }
    void HideScene() { Show(nullptr); }

protected:
    void Created() override { instance = *this; }
    void Step() override;

private:
    Routine Load();
    void Show(ArtScene* inScene);

    std::vector<Ref<ArtScene>> scenes;
    Ref<ArtScene> mCurrentScene;
    bool mIsReady = false;
};
