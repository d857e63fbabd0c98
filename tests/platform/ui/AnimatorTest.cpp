/*
 * Drives an animated box through its states and checks what it shows, which state it is in and
 * which calls it makes. The fixture stops the clock at a fixed moment, writes an animation and a
 * scene as content and loads them. The tests then alternate changes with Pass, which moves the
 * clock and steps the world, so the results don't hang on real time. The last test loads a scene
 * of its own, with an entrance instead of an animator.
 */
#include "platform/ui/Animator.h"

#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Entrance.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Methods.h"
#include "platform/ui/Rectangle.h"
#include "tests/platform/ui/WrittenContent.h"

#include <gtest/gtest.h>

namespace {

// Sits on the root while the animator sits on the box below it, so a call noted here has found its
// way up the tree. The joined words show both the number and the order of the calls.
class Hearer : public Component {
public:
    COMPONENT(Hearer, Component)
    void Note(const std::string& inText) { heard += inText + " "; }
    std::string heard;
};
COMPONENT_TYPE(Hearer)
COMPONENT_METHOD(Hearer, Note)

class AnimatorTest : public testing::Test {
protected:
    ~AnimatorTest() override { Clock::Reset(); }

    // Runs as the initialiser of the member screen, so content and world must be declared before
    // that member, and hearer and object after it.
    Object& LoadScreen() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        content.Write("animations/Card", R"(
            <animation>
                <state name="Intro" seconds="1" next="Idle">
                    <part x="0 -100, 0.5 0" opacity="0 0, 1 1"/>
                    <call at="0" method="Note" text="begin"/>
                    <call at="0.5" method="Note" text="half"/>
                    <call at="1" method="Note" text="end"/>
                </state>
                <state name="Idle" seconds="2" loops="true"> <call at="0.5" method="Note" text="tick"/> </state>
                <state name="Swap" seconds="1" trigger="swap"/>
                <state name="Lit" when="Active"/>
            </animation>)");
        content.Write("scenes/Test",
                      "<screen class='Hearer'> <box> <Animator animation='Card'/> </box> </screen>");
        return world.LoadNow("Test").Root(0);
    }
    void Pass(double inSeconds) {
        // A frame counts as no more than a third of a second.
        for (; inSeconds > 0; inSeconds -= 0.25) {
            Clock::Pass(std::min(inSeconds, 0.25));
            world.Step();
        }
    }

    WrittenContent content;
    World world;
    Interface ui{world};
    Object& screen = LoadScreen();
    Hearer& hearer = screen.Get<Hearer>();
    Object& object = screen.Child(0);
};

}

TEST_F(AnimatorTest, StatesMoveCallAndFollowEachOther) {
    auto& animator = object.Get<Animator>();
    EXPECT_EQ(animator.State(), "Intro");
    EXPECT_EQ(Rectangle::Of(object).Shift().x, -100);
    Pass(0.25);
    // Times in a state are shares of its length. The shift goes from -100 at 0 to 0 at 0.5, so a
    // quarter is half of the way, while the opacity takes the whole second and has reached 0.25.
    EXPECT_EQ(Rectangle::Of(object).Shift().x, -50);
    EXPECT_EQ(object.Get<OpacityGroup>().Opacity(), 0.25f);
    Pass(0.3);
    EXPECT_EQ(hearer.heard, "begin half ");
    Pass(0.5);
    EXPECT_EQ(hearer.heard, "begin half end ");
    EXPECT_TRUE(animator.IsIn("Idle"));
    // The time of a loop goes on past 1, and each round calls again.
    Pass(4.5);
    // Intro was left after 1.05 seconds, and the odd 0.05 isn't carried over. Idle lasts 2
    // seconds, so 4.5 seconds are 2.25 rounds, with a tick at 1 and at 3 seconds.
    EXPECT_EQ(animator.Time(), 2.25f);
    EXPECT_EQ(hearer.heard, "begin half end tick tick ");
}

TEST_F(AnimatorTest, CodeChoosesTheState) {
    auto& animator = object.Get<Animator>();
    // A jump to the end leaves out what lies before it.
    animator.PlayAgain(1);
    Pass(0.1);
    EXPECT_EQ(hearer.heard, "end ");

    animator.SetTrigger("swap");
    EXPECT_TRUE(animator.IsIn("Swap"));
    Pass(0.25);
    // The trigger of the state that is already playing doesn't start it again.
    animator.SetTrigger("swap");
    EXPECT_EQ(animator.Time(), 0.25f);
    // An ended state stays and its time runs on.
    Pass(2);
    EXPECT_EQ(animator.Time(), 2.25f);

    animator.SetBool("Active", true);
    EXPECT_TRUE(animator.IsIn("Lit"));
    animator.SetBool("Active", false);
    animator.Play("Swap", 0.5f);
    // Disabled, it stands still; hidden and shown again, it starts from the beginning.
    animator.SetEnabled(false);
    Pass(1);
    EXPECT_EQ(animator.Time(), 0.5f);
    animator.SetEnabled(true);
    EXPECT_TRUE(animator.IsIn("Swap"));
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_TRUE(animator.IsIn("Intro"));
    EXPECT_EQ(animator.Time(), 0);
}

TEST_F(AnimatorTest, AnElementThatIsShownAfterTheEntranceIsSeen) {
    content.Write("scenes/Late",
                  "<screen> <column> <Entrance/> <box/> <box active='false'/> </column> </screen>");
    Object& column = world.LoadNow("Late").Root(0).Child(0);
    Object& late = column.Child(1);
    late.SetActive(true);
    // The entrance starts over while the element is shown, but the element is hidden before the
    // next step and misses the whole second. It must come back opaque and in place, not held at
    // the start of the movement.
    column.Get<Entrance>().Reset();
    late.SetActive(false);
    Pass(1);
    late.SetActive(true);
    EXPECT_EQ(late.Get<OpacityGroup>().Opacity(), 1);
    EXPECT_EQ(Rectangle::Of(late).Shift(), glm::vec2(0));
}
