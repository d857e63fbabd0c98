/*
 * Checks the life of objects, components, routines and scenes by having a test component write
 * each event into one shared string. The fixture stops the real clock, builds a world with one
 * scene and one root object, and moves time forward a frame at a time. A test changes the tree or
 * starts routines, calls Frame, and compares the string, so the order of events is tested along
 * with the events themselves. References, copies, searches and transforms are checked directly on
 * the objects.
 */
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace {

// Shared by all tellers, so that the order between different objects shows. Frame and the
// fixture's constructor clear it.
std::string story;

// Writes down what happens to it.
class Teller : public Component {
public:
    // The fields named here are the ones that CopyPointsIntoItself expects to find in a copy.
    COMPONENT(Teller, Component, word, friends, home)
    std::string word = "?";
    std::vector<Ref<Teller>> friends;
    Ref<Object> home;
    std::function<void()> onStep;

    // Writes before it waits, so the first number appears as soon as the routine starts and each
    // further one a frame later.
    Routine CountTo(int inEnd) {
        for (int i = 1; i <= inEnd; i++) {
            story += word + std::to_string(i) + " ";
            co_await NextFrame();
        }
    }
    // Waits for other routines and for time in turn; RoutinesRunUpToTheirWaits follows it frame by
    // frame.
    Routine Nested() {
        co_await CountTo(2);
        story += "between ";
        co_await Seconds(0.4f);
        co_await CountTo(1);
        story += "end ";
    }
    Routine HideMyself() {
        GetObject().SetActive(false);
        // Switching off the object ends its routines, but this one is running and gets as far as
        // its next wait. It is never resumed from there.
        story += "still here ";
        co_await NextFrame();
        story += "never ";
    }
    Routine DestroyMyself() {
        GetObject().DestroyNow();
        // Reads a member after the object was destroyed, so the component's memory has to outlast
        // the destruction until the routine gives up control.
        story += "still " + word + " ";
        co_await NextFrame();
        story += "never ";
    }

protected:
    void Created() override { story += word + ".created "; }
    void Enabled() override { story += word + ".enabled "; }
    void Started() override { story += word + ".started "; }
    void Step() override {
        story += word + ".step ";
        if (onStep) onStep();
    }
    void Disabled() override { story += word + ".disabled "; }
    void Destroyed() override { story += word + ".destroyed "; }
};
COMPONENT_TYPE(Teller)

class SceneTest : public testing::Test {
protected:
    SceneTest() {
        // Without this the waits in seconds would depend on how fast the test runs.
        Clock::StepByHand(DateTime(2026, 1, 1));
        story.clear();
    }
    // The clock is shared by the whole program, so it is given back for the tests that follow.
    ~SceneTest() override { Clock::Reset(); }

    Teller& AddTeller(Object& inParent, const std::string& inWord) {
        Object& object = inParent.AddChild(inWord);
        // The object is off while the component is added, so that the word is set before Created
        // runs; otherwise the story would begin with "?.created". Under an inactive parent nothing
        // is written until the parent is switched on.
        object.SetActive(false);
        Teller& teller = object.Add<Teller>();
        teller.word = inWord;
        object.SetActive(true);
        return teller;
    }
    // Forgets the earlier story, lets time pass and then steps the world, so the result holds just
    // what this frame did. The default quarter of a second matters to the tests with timed waits.
    std::string Frame(double inSeconds = 0.25) {
        story.clear();
        Clock::Pass(inSeconds);
        world.Step();
        return story;
    }

    // Built from the top down, as the scene comes from the world and the ground from the scene.
    World world;
    Scene& scene = world.LoadNow("Test");
    Object& ground = scene.AddRoot("ground");
};

}

TEST_F(SceneTest, LifeCycleFollowsTheActiveFlags) {
    ground.SetActive(false);
    Teller& a = AddTeller(ground, "a");
    AddTeller(a.GetObject(), "b");
    EXPECT_EQ(story, "");
    ground.SetActive(true);
    // Both tellers are created, parent first, before either is enabled. Started waits for the
    // first step.
    EXPECT_EQ(story, "a.created b.created a.enabled b.enabled ");
    EXPECT_EQ(Frame(), "a.started b.started a.step b.step ");

    story.clear();
    // Turns off the component and not its object, so the child b goes on.
    a.SetEnabled(false);
    EXPECT_EQ(story, "a.disabled ");
    ground.SetActive(false);
    // a was disabled already and must not be told twice.
    EXPECT_EQ(story, "a.disabled b.disabled ");
    EXPECT_EQ(Frame(), "");
    ground.SetActive(true);
    // Only b steps, as a is still disabled by its own flag. Started isn't repeated after a pause.
    EXPECT_EQ(Frame(), "b.step ");
}

TEST_F(SceneTest, DestroyedObjectsReadAsNone) {
    Teller& a = AddTeller(ground, "a");
    Ref<Teller> ref = a;
    Ref<Object> object = a.GetObject();
    size_t count = world.ObjectCount();

    a.onStep = [&a] { a.GetObject().Destroy(); };
    Frame();
    EXPECT_EQ(story, "a.started a.step a.disabled a.destroyed ");
    // References to the component and to its object both turn to none, though nobody cleared them.
    EXPECT_FALSE(ref || object);
    EXPECT_THROW(ref->StopRoutines(), MissingTarget);
    EXPECT_EQ(world.ObjectCount(), count - 1);

    // Destroyed at once, in the middle of its own step.
    Teller& b = AddTeller(ground, "b");
    ref = b;
    // This function is itself a member of b and goes on running after b is destroyed. The
    // reference must read as none at once, while the memory stays usable until the step is over.
    b.onStep = [&] {
        b.GetObject().DestroyNow();
        EXPECT_FALSE(ref);
        b.word = "the memory is still there";
    };
    Frame();
    EXPECT_EQ(world.ObjectCount(), count - 1);
}

TEST_F(SceneTest, CopyPointsIntoItself) {
    Teller& a = AddTeller(ground, "a");
    Teller& b = AddTeller(a.GetObject(), "b");
    Teller& outsider = AddTeller(ground, "c");
    a.friends = {b, outsider};
    b.home = a.GetObject();
    // The copy is expected to be inactive like its original.
    a.GetObject().SetActive(false);

    Object& copy = a.GetObject().CopyTo(ground);
    EXPECT_FALSE(copy.IsActive());
    Teller& aCopy = copy.Get<Teller>();
    Teller& bCopy = copy.Child(0).Get<Teller>();
    EXPECT_EQ(aCopy.word, "a");
    // A reference to something inside the copied tree moves to the matching copy, while one to an
    // object outside it stays as it was.
    EXPECT_EQ(aCopy.friends.at(0), &bCopy);
    EXPECT_EQ(aCopy.friends.at(1), &outsider);
    EXPECT_EQ(bCopy.home, &copy);
}

TEST_F(SceneTest, TreeOrderAndSearch) {
    for (const char* name : {"a", "b", "c", "d"})
        AddTeller(ground, name);
    // Moves a behind c, giving b c a d. The last child d then goes below b, e goes below d, and c
    // is switched off.
    ground.Child(0).SetSiblingIndex(2);
    ground.Child(3).SetParent(ground.Child(0));
    AddTeller(ground.Child(0).Child(0), "e");
    ground.Child(1).SetActive(false);

    auto words = [&](Hidden hidden) {
        std::string all;
        for (auto& teller : ground.FindAllBelow<Teller>(hidden))
            all += teller->word;
        return all;
    };
    // Parents come before their children, and the children in sibling order: b, d, e, then c and
    // a.
    EXPECT_EQ(words(Hidden::Include), "bdeca");
    EXPECT_EQ(words(Hidden::Skip), "bdea");
    EXPECT_EQ(ground.FindChild("b/d/e"), &ground.Child(0).Child(0).Child(0));
    EXPECT_EQ(ground.FindChild("b/x"), nullptr);
    EXPECT_EQ(&ground.Child(0).Child(0).Top(), &ground);
    EXPECT_EQ(ground.Parent(), nullptr);
    // An object can't be put below its own descendant, as that would close a circle.
    EXPECT_THROW(ground.SetParent(ground.Child(0)), std::logic_error);
}

TEST_F(SceneTest, RoutinesRunUpToTheirWaits) {
    Teller& a = AddTeller(ground, "a");
    // Gets a.started out of the way, so that it doesn't appear in the frames below.
    Frame();
    story.clear();
    RoutineHandle handle = a.StartRoutine(a.Nested());
    EXPECT_EQ(story, "a1 ");
    EXPECT_EQ(Frame(), "a.step a2 ");
    // The count ends and the rest of Nested goes on in the same frame, up to the wait of 0.4
    // seconds. After one more frame 0.25 seconds have passed, which is too few; after two it is
    // 0.5 and the routine resumes.
    EXPECT_EQ(Frame(), "a.step between ");
    EXPECT_EQ(Frame(), "a.step ");
    EXPECT_EQ(Frame(), "a.step a1 ");
    EXPECT_TRUE(handle.IsRunning());
    EXPECT_EQ(Frame(), "a.step end ");
    EXPECT_FALSE(handle.IsRunning());

    handle = a.StartRoutine(a.CountTo(9));
    handle.Stop();
    // The first "a1 " was written when the routine started and is cleared by Frame; after Stop no
    // further number may follow.
    EXPECT_EQ(Frame(), "a.step ");
}

TEST_F(SceneTest, RoutinesThatEndTheirOwnObjectRunToTheNextWait) {
    Teller& a = AddTeller(ground, "a");
    Teller& b = AddTeller(ground, "b");
    story.clear();
    RoutineHandle other = a.StartRoutine(a.CountTo(5));
    a.StartRoutine(a.HideMyself());
    EXPECT_EQ(story, "a1 a.disabled still here ");
    // Hiding the object ended this other routine too. On a hidden object a new one doesn't keep
    // running either, as the next line checks.
    EXPECT_FALSE(other.IsRunning());
    EXPECT_FALSE(a.StartRoutine(a.CountTo(5)).IsRunning());

    b.onStep = [&] {
        b.onStep = nullptr;
        b.StartRoutine(b.DestroyMyself());
    };
    // a is hidden and adds nothing. The routine of b carries on after b.destroyed, up to its wait.
    EXPECT_EQ(Frame(), "b.started b.step b.disabled b.destroyed still b ");
    EXPECT_EQ(Frame(), "");
}

TEST_F(SceneTest, ScenesAreKnownBeforeTheyAreLoaded) {
    // The builder fills a scene when it is loaded, and its exception stands for a scene that can't
    // be loaded.
    world.SetBuilder([&](Scene& loading) {
        if (loading.Name() == "Missing") throw std::runtime_error("no such scene");
        AddTeller(loading.AddRoot("root"), "x");
    });
    std::vector<std::string> loaded;
    // Called for failures as well, with a reference that reads as none.
    auto whenDone = [&](Ref<Scene> done) { loaded.push_back(done ? done->Name() : "none"); };
    Ref<Scene> shop = world.Load("Shop", whenDone);
    world.Load("Missing", whenDone);
    EXPECT_EQ(world.FindScene("Shop"), &*shop);
    // Load just registers the scene; it is built in the next step of the world, so the story is
    // still without an x here.
    EXPECT_EQ(shop->GetState(), Scene::State::Loading);

    Log::SetOutput(nullptr);
    // The new scene is built early enough in the frame for its objects to start and step in that
    // same frame.
    EXPECT_EQ(Frame(), "x.created x.enabled x.started x.step ");
    EXPECT_EQ(loaded, (std::vector<std::string>{"Shop", "none"}));

    world.Unload(*shop);
    // An unloaded scene can't be found by name any more, even before the next frame. The reference
    // is checked after that frame.
    EXPECT_EQ(world.FindScene("Shop"), nullptr);
    Frame();
    EXPECT_FALSE(shop);
    // The fixture's own scene is left; the one that failed to load isn't kept.
    EXPECT_EQ(world.Scenes().size(), 1u);
}

TEST_F(SceneTest, PlacesInTheWorldFollowTheParents) {
    Object& middle = ground.AddChild("without a transform");
    Transform& inner = middle.AddChild("inner").GetTransform();
    inner.position = {0, 0, 1};
    // The parents have no transform so far, so the place in the world equals the local one.
    EXPECT_EQ(inner.WorldPosition(), glm::vec3(0, 0, 1));

    Transform& outer = ground.GetTransform();
    outer.position = {10, 0, 0};
    outer.scale = {2, 2, 2};
    outer.SetAngles({0, 90, 0});
    auto expectNear = [](glm::vec3 inActual, glm::vec3 inExpected, const char* inWhat) {
        EXPECT_LT(glm::distance(inActual, inExpected), 1e-5f) << inWhat;
    };
    // (0, 0, 1) is doubled to (0, 0, 2), turned by 90 degrees about y to (2, 0, 0), and moved by
    // 10 to (12, 0, 0).
    expectNear(inner.WorldPosition(), {12, 0, 0}, "turned to the east, twice as far");
    expectNear(inner.Forward(), {1, 0, 0}, "and looks there");
    inner.SetWorldPosition({10, 0, 4});
    expectNear(inner.WorldPosition(), {10, 0, 4}, "set from outside");
    // The same way back: (10, 0, 4) less the parent's place is (0, 0, 4), turned back it is (-4,
    // 0, 0), and half of that is (-2, 0, 0).
    expectNear(inner.position, {-2, 0, 0}, "seen from the parent");
    inner.LookAt({10, 0, 0});
    expectNear(inner.Forward(), {0, 0, -1}, "south");

    // The copy gets the same parent and keeps its local values, so it lands in the same place.
    Object& copy = middle.CopyTo(ground);
    expectNear(copy.Child(0).GetTransform().WorldPosition(), {10, 0, 4},
               "a copy stands where the original does");
}
