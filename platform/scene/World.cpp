/*
 * Runs the frame and the lives of scenes and components within it. Loads, unloads, first starts
 * and destruction are queued, and Step works the queues off at fixed points, so that hooks can ask
 * for them at any time. A queue is swapped for an empty one before it is walked; what is added
 * meanwhile waits for the next walk. CatchUp compares what a component should be with what it was
 * last told, calls the hooks that are due and enters it in the step lists. Work from outside
 * mostly runs through Guarded, so that one exception does not end the frame.
 */
#include "platform/scene/World.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/MainThread.h"

#include <algorithm>
#include <stdexcept>

Scene::Scene(std::string inName) : mName(std::move(inName)), mRoot(new Object(*this, mName)) {}

World::World()
    : mSteps{&Component::Step, &Component::mPlaceInSteps, {}}, mLateSteps{&Component::LateStep,
                                                                          &Component::mPlaceInLateSteps,
                                                                          {}} {
    if (sCurrent) throw std::logic_error("There is a world already");
    sCurrent = this;
}

World::~World() {
    // By index, because a scene that is added during the loop would invalidate iterators.
    for (size_t i = 0; i < mScenes.size(); i++)
        mScenes[i]->mRoot->DestroyNow();
    ClearGraves();
    for (auto& scene : mScenes)
        scene->mRoot.release();
    mScenes.clear();
    // Last, so that Get still answers while the objects are being destroyed.
    sCurrent = nullptr;
}

World& World::Get() {
    if (!sCurrent) throw std::logic_error("There is no world");
    return *sCurrent;
}

// Catches what derives from std::exception; anything else that is thrown goes on to the caller.
void World::Guarded(const std::function<void()>& inWork) {
    try {
        inWork();
    } catch (const std::exception& exception) {
        Log::Exception(exception);
    }
}

// The scene is in mScenes from here on, so FindScene returns it while it is still unbuilt.
Ref<Scene> World::Load(std::string inName, WhenDone inWhenDone) {
    mScenes.push_back(std::unique_ptr<Scene>(new Scene(std::move(inName))));
    mLoading.emplace_back(*mScenes.back(), std::move(inWhenDone));
    return *mScenes.back();
}

Scene& World::LoadNow(std::string inName) {
    mScenes.push_back(std::unique_ptr<Scene>(new Scene(std::move(inName))));
    Scene& scene = *mScenes.back();
    Build(scene);
    return scene;
}

void World::Build(Scene& inScene) {
    try {
        if (mBuilder) mBuilder(inScene);
    } catch (...) {
        // The scene is given up before the exception goes on: LoadNow hands it to its caller,
        // while FinishLoading logs it and reads the failure from the scene's state.
        Unload(inScene);
        throw;
    }
    inScene.mState = Scene::State::Loaded;
    // Only now, so that nothing in it runs before it is whole.
    inScene.mRoot->mIsActiveWithParents = true;
    for (size_t i = 0; i < inScene.RootCount(); i++)
        inScene.Root(i).SpreadActivity();
}

void World::FinishLoading() {
    for (auto& [scene, whenDone] : std::exchange(mLoading, {})) {
        // A scene that was unloaded before its turn is neither built nor reported to its callback.
        if (!scene || scene->mState != Scene::State::Loading) continue;
        Guarded([&, &scene = scene] { Build(*scene); });
        bool failed = scene->mState != Scene::State::Loaded;
        if (whenDone)
            Guarded([&, &scene = scene, &whenDone = whenDone] { whenDone(failed ? nullptr : scene); });
    }
}

void World::Unload(Scene& inScene, std::function<void()> inWhenDone) {
    // A second call for the same scene destroys nothing again and just queues its callback.
    if (inScene.mState != Scene::State::Unloading) {
        inScene.mState = Scene::State::Unloading;
        // Relies on DestroyNow taking the object out of the scene's children; otherwise the loop
        // would not end.
        while (inScene.RootCount() > 0)
            inScene.Root(0).DestroyNow();
    }
    mUnloading.emplace_back(inScene, std::move(inWhenDone));
}

void World::FinishUnloading() {
    auto unloading = std::exchange(mUnloading, {});
    for (auto& [scene, whenDone] : unloading) {
        auto gone =
            std::find_if(mScenes.begin(), mScenes.end(), [&](auto& each) { return scene == each.get(); });
        if (gone != mScenes.end()) mScenes.erase(gone);
    }
    // A second pass, so that a callback finds all scenes of this batch gone, not just its own.
    for (auto& [scene, whenDone] : unloading)
        if (whenDone) Guarded(whenDone);
}

Scene* World::FindScene(std::string_view inName) const {
    for (auto& scene : mScenes)
        if (scene->Name() == inName && scene->mState != Scene::State::Unloading) return scene.get();
    return nullptr;
}

void World::StepList::Add(Component& inComponent) {
    if (inComponent.*place >= 0) return;
    inComponent.*place = static_cast<int>(components.size());
    components.push_back(&inComponent);
}

void World::StepList::Remove(Component& inComponent) {
    int& index = inComponent.*place;
    // The place is emptied, not erased: Step may be walking the list, and the others' indices have
    // to stay right.
    if (index >= 0) components[static_cast<size_t>(index)] = nullptr;
    index = -1;
}

void World::StepList::Step() {
    // Components that are switched on meanwhile are stepped from the next frame on.
    for (size_t i = 0, count = components.size(); i < count; i++) {
        // Read afresh in each turn, since an earlier component's step may have switched this one
        // off and left null here.
        Component* component = components[i];
        if (component) Guarded([&] { (component->*step)(); });
    }
    // Closes the gaps once the walk is over. With A, null, C the list becomes A, C, and the loop
    // below changes C's place from 2 to 1.
    std::erase(components, nullptr);
    for (size_t i = 0; i < components.size(); i++)
        components[i]->*place = static_cast<int>(i);
}

void World::CatchUp(const std::vector<Ref<Component>>& inComponents) {
    // All are created before the first is enabled: a parent's hook finds its children ready.
    for (auto& ref : inComponents) {
        Component* component = ref.Find();
        if (!component || component->mWasCreated || !component->mObject->IsActiveWithParents()) continue;
        component->mWasCreated = true;
        Guarded([&] { component->Created(); });
    }
    for (auto& ref : inComponents) {
        Component* component = ref.Find();
        if (!component) continue;
        if (component->IsOn() != component->mRuns) {
            // Changed before the hook is called: if the hook switches components itself, a nested
            // CatchUp compares with the new state and does not call the same hook twice.
            component->mRuns = !component->mRuns;
            if (component->mRuns) {
                if (component->HasStep()) mSteps.Add(*component);
                if (component->HasLateStep()) mLateSteps.Add(*component);
                if (!component->mWasStarted) mNewcomers.push_back(ref);
                Guarded([&] { component->Enabled(); });
            } else {
                mSteps.Remove(*component);
                mLateSteps.Remove(*component);
                Guarded([&] { component->Disabled(); });
            }
        }
        // Asks about the object, not the component: routines go on when just the component is
        // switched off.
        if (!component->mObject->IsActiveWithParents()) component->StopRoutines();
    }
}

void World::StartNewcomers() {
    for (auto& ref : std::exchange(mNewcomers, {})) {
        Component* component = ref.Find();
        // One that was switched off before its start is dropped here, and CatchUp queues it again
        // when it is next enabled. If it was switched off and on in between it is queued twice,
        // and mWasStarted stops the second entry.
        if (!component || !component->mRuns || component->mWasStarted) continue;
        component->mWasStarted = true;
        Guarded([&] { component->Started(); });
    }
}

void World::AddToFrame(Phase inPhase, std::function<void()> inStep) {
    mPhases[static_cast<size_t>(inPhase)].push_back(std::move(inStep));
}

void World::RunPhase(Phase inPhase) {
    for (auto& step : mPhases[static_cast<size_t>(inPhase)])
        Guarded(step);
}

void World::Step() {
    mFrameStart = std::chrono::steady_clock::now();
    Clock::BeginFrame();
    MainThread::Run();
    FinishUnloading();
    FinishLoading();
    RunPhase(Phase::Input);
    StartNewcomers();
    mSteps.Step();
    mRoutines.Step(false);
    RunPhase(Phase::Animation);
    // Once more, for what the steps, routines and animations have switched on, so that it is
    // started before the late steps.
    StartNewcomers();
    mLateSteps.Step();
    RunPhase(Phase::Layout);
    RunPhase(Phase::Draw);
    mRoutines.Step(true);
    RunPhase(Phase::End);
    // The references are empty for objects that were destroyed in some other way since they were
    // queued.
    for (auto& object : std::exchange(mToDestroy, {}))
        if (object) object->DestroyNow();
    ClearGraves();
}

void World::Bury(std::unique_ptr<Object> inObject) { mGraves.push_back(std::move(inObject)); }

void World::ClearGraves() {
    while (!mGraves.empty()) {
        // Their destructors may destroy more objects.
        auto graves = std::exchange(mGraves, {});
    }
}
