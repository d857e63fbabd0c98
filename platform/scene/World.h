#pragma once
// All scenes and what runs in them. There is one world at a time; a frame of it is one call of Step.

#include "platform/base/Event.h"
#include "platform/scene/Object.h"
#include "platform/scene/Routine.h"

#include <chrono>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A tree of objects that is loaded and unloaded as a whole.
class Scene final : public Referable {
public:
    enum class State { Loading, Loaded, Unloading };

    const std::string& Name() const { return mName; }
    State GetState() const { return mState; }

    size_t RootCount() const { return mRoot->ChildCount(); }
    Object& Root(size_t inIndex) const { return mRoot->Child(inIndex); }
    Object& AddRoot(std::string inName) { return mRoot->AddChild(std::move(inName)); }
    // The parent of the root objects: to search the whole scene, or to move an object to its top.
    Object& Ground() const { return *mRoot; }

private:
    friend class World;
    friend class Object;

    Scene(std::string inName);

    std::string mName;
    State mState = State::Loading;
    std::unique_ptr<Object> mRoot;
};

class World {
public:
    World();
    ~World();
    World(const World&) = delete;
    World& operator=(const World&) = delete;

    static World& Get(); // throws if there is none
    static World* Find() { return sCurrent; }

    // Fills a scene that is being loaded; by default it stays empty. Throws if there is no such scene.
    using Builder = std::function<void(Scene&)>;
    void SetBuilder(Builder inBuilder) { mBuilder = std::move(inBuilder); }

    // Loads a scene in the next frame, in addition to the others. `inWhenDone` is called then, with null if
    // it failed.
    using WhenDone = std::function<void(Ref<Scene>)>;
    Ref<Scene> Load(std::string inName, WhenDone inWhenDone = nullptr);
    Scene& LoadNow(std::string inName);
    // Its objects are destroyed at once, the scene is gone in the next frame.
    void Unload(Scene& inScene, std::function<void()> inWhenDone = nullptr);
    // The first scene of this name that is not being unloaded; null if there is none.
    Scene* FindScene(std::string_view inName) const;
    const std::vector<std::unique_ptr<Scene>>& Scenes() const { return mScenes; }

    // One frame: Clock::BeginFrame, MainThread::Run, waiting loads, pointer events, steps, routines,
    // animation, late steps, layout, drawing, the end-of-frame routines, and freeing what was destroyed.
    void Step();
    // False once the frame has taken so long that the user may notice: leave what can wait to the next one.
    bool HasTime() const { return std::chrono::steady_clock::now() < FrameEnd(); }
    std::chrono::steady_clock::time_point FrameEnd() const {
        return mFrameStart + std::chrono::milliseconds(16);
    }

    // What the layers above platform/scene add to a frame.
    enum class Phase { Input, Animation, Layout, Draw, End, Count };
    void AddToFrame(Phase inPhase, std::function<void()> inStep);

    Routines& GetRoutines() { return mRoutines; }
    size_t ObjectCount() const { return mObjectCount; }

private:
    friend class Object;
    friend class Component;

    // The components that are stepped in each frame, in the order in which they were switched on; null in
    // place of one that was switched off.
    struct StepList {
        void (Component::*step)();
        int Component::*place;
        std::vector<Component*> components;

        void Add(Component& inComponent);
        void Remove(Component& inComponent);
        void Step();
    };

    void RunPhase(Phase inPhase);
    void StartNewcomers();
    void Build(Scene& inScene);
    void FinishLoading();
    void FinishUnloading();
    // Calls the hooks that are due after components, or their objects, were switched on or off.
    void CatchUp(const std::vector<Ref<Component>>& inComponents);
    void Bury(std::unique_ptr<Object> inObject);
    void ClearGraves();
    // One part's failure is logged and does not stop the others.
    static void Guarded(const std::function<void()>& inWork);

    static inline World* sCurrent = nullptr;

    std::chrono::steady_clock::time_point mFrameStart;
    Builder mBuilder;
    std::vector<std::unique_ptr<Scene>> mScenes;
    std::vector<std::pair<Ref<Scene>, WhenDone>> mLoading;
    std::vector<std::pair<Ref<Scene>, std::function<void()>>> mUnloading;
    StepList mSteps;
    StepList mLateSteps;
    std::vector<Ref<Component>> mNewcomers; // not started yet
    std::vector<std::function<void()>> mPhases[static_cast<size_t>(Phase::Count)];
    std::vector<Ref<Object>> mToDestroy;
    std::vector<std::unique_ptr<Object>> mGraves;
    size_t mObjectCount = 0;
    Routines mRoutines;
};
