/*
 * Writes small scenes as XML, loads them through the World and compares the objects, or the
 * message of the ContentError, with what was written. The components declared here register their
 * fields and methods by macro, so that a scene can name them in class, field and click. A template
 * has to be written before the scene that uses it is loaded. The content folder, the clock and the
 * source of texts are shared state, which the fixture sets up and puts back.
 */
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/Methods.h"
#include "platform/ui/SceneTexts.h"
#include "tests/platform/ui/WrittenContent.h"

#include <gtest/gtest.h>

namespace {

// A prize element in a scene fills one of these, and the screen's list keeps them in the order
// written.
struct Prize {
    int32_t amount = 0;
    std::string name;
    RECORD(Prize, amount, name)
};
RECORD_TYPE(Prize)

class PrizeScreen : public Component {
public:
    // The members listed here can be set from a scene, mLevel by the attribute level, without its
    // prefix. A scene that leaves the Required title unbound fails to load. The counter presses is
    // not listed.
    COMPONENT(PrizeScreen, Component, title, buttons, fee, prizes, corner, mLevel)
    Required<Label> title;
    std::vector<Ref<Button>> buttons;
    Colour fee;
    std::vector<Prize> prizes;
    glm::vec2 corner{0};
    int presses = 0;

    void Claim() { presses++; }
    int32_t Level() const { return mLevel; }

private:
    int32_t mLevel = 1;
};
COMPONENT_TYPE(PrizeScreen)

class PrizeButton : public Button {
public:
    // A button element names this class, and price is bound to a label inside that button.
    COMPONENT(PrizeButton, Button, price)
    Ref<Label> price;
};
COMPONENT_TYPE(PrizeButton)
COMPONENT_METHOD(PrizeScreen, Claim)

// Scenes written by the test, with the game's theme.
class SceneFileTest : public testing::Test {
protected:
    SceneFileTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        // Knows a single text. Other ids give nullopt, which the row about a missing text relies
        // on.
        SceneTexts::SetSource([](std::string_view id) {
            return id == "10001478" ? std::optional<std::string>("Play") : std::nullopt;
        });
    }
    ~SceneFileTest() override {
        SceneTexts::SetSource(nullptr);
        Clock::Reset();
    }

    // Gives the message of the error, or an empty string if the scene loads. In that case no
    // expected fragment is found and the row fails.
    std::string ProblemsOf(std::string_view inXml) {
        // Another name each time, since two writes can fall into one tick of the file's clock.
        std::string name = fmt::format("Case{}", ++mCount);
        content.Write("scenes/" + name, inXml);
        try {
            world.LoadNow(name);
            return "";
        } catch (const ContentError& error) {
            return error.what();
        }
    }

    // Declared before the world, so the folder is in place when the world is built and goes away
    // after it.
    WrittenContent content;
    int mCount = 0;
    World world;
    Interface ui{world};
};

}

TEST_F(SceneFileTest, FieldsTakeElementsAndValues) {
    // The braces are holes with defaults, here 1 and none, which the attributes of the use element
    // fill with 0.5 and 12. A question mark lets a field be missing: PrizeScreen has no field
    // unknown, and the scene still loads.
    content.Write(
        "scenes/Footer",
        R"(<row> <OpacityGroup opacity="{share=1}"/> <label id="sum" text="{text=none}"/> <button field="buttons? unknown?" text="Last"/> </row>)");
    content.Write("scenes/PrizeScreen", R"(
        <screen class="PrizeScreen" fee="ink/50" corner="0.5 1" level="7">
            <prize amount="5" name="Money"/>
            <prize amount="1" name="Cup"/>
            <column>
                <label field="title" text="10001478"/>
                <button class="PrizeButton" field="buttons" text="First" click="Claim"> <label field="price" text="5"/> </button>
                <use template="Footer" text="12" share="0.5"/>
            </column>
        </screen>)");
    Object& root = world.LoadNow("PrizeScreen").Root(0);
    auto& screen = root.Get<PrizeScreen>();
    EXPECT_EQ(root.Name(), "PrizeScreen");
    EXPECT_EQ(screen.title->Text(), "Play");
    ASSERT_EQ(screen.buttons.size(), 2u);
    // The template's button joins the same list as the one written in the screen itself, in
    // document order.
    EXPECT_EQ(screen.buttons[1]->GetObject().FindBelow<Label>()->Text(), "Last");
    // The theme's ink, with the 50 after the slash turned into an alpha of 0.5.
    EXPECT_EQ(screen.fee, (Colour{0x14 / 255.0f, 0x23 / 255.0f, 0x1C / 255.0f, 0.5f}));
    EXPECT_EQ(screen.corner, glm::vec2(0.5f, 1));
    EXPECT_EQ(screen.Level(), 7);
    ASSERT_EQ(screen.prizes.size(), 2u);
    EXPECT_EQ(screen.prizes[1].name, "Cup");
    // The use element leaves no object of its own, so the template's row stands right under the
    // column.
    EXPECT_EQ(root.FindChild("column/row/sum")->Get<Label>().Text(), "12");
    EXPECT_EQ(root.FindChild("column/row")->Get<OpacityGroup>().Opacity(), 0.5f);

    auto& button = screen.buttons[0]->GetObject().Get<PrizeButton>();
    // The list refers to buttons of the base class, and the PrizeButton is that button itself, not
    // a second component beside it.
    EXPECT_EQ(&button, screen.buttons[0]);
    EXPECT_EQ(button.price->Text(), "5");
    // The method Claim is found on the screen, above the button that names it.
    button.Click();
    EXPECT_EQ(screen.presses, 1);
}

TEST_F(SceneFileTest, ObjectsStandInTheWorld) {
    content.Write("scenes/Hill", R"(
        <object position="1 2 3" scale="2 2 2">
            <object angles="0 90 0"><Camera fieldOfView="30" part="0 0.5 1 0.5" background="#FF0000"/></object>
        </object>)");
    Object& camera = world.LoadNow("Hill").Root(0).Child(0);
    // The child gives no position, so it stands where its parent does. Turned 90 degrees about the
    // y axis, it looks along x.
    EXPECT_EQ(camera.GetTransform().WorldPosition(), glm::vec3(1, 2, 3));
    EXPECT_NEAR(camera.GetTransform().Forward().x, 1, 1e-5f);
    EXPECT_EQ(camera.Get<Camera>().part, glm::vec4(0, 0.5f, 1, 0.5f));
    EXPECT_EQ(camera.Get<Camera>().background, (Colour{1, 0, 0, 1}));
}

TEST_F(SceneFileTest, ErrorsSayWhereAndWhatWouldHaveFitted) {
    struct Case {
        const char* name;
        const char* xml;
        // Each fragment has to occur in the one message. Rows with two of them show that loading
        // goes on after a first problem and collects the others.
        std::vector<const char*> expected;
    };
    // In the first row the wrong element is on the second line of its XML, hence the :2: in the
    // message.
    const Case cases[] = {
        {"an unknown element",
         "<screen>\n<colum/>\n</screen>",
         {":2: <colum> is unknown here; did you mean 'column'?"}},
        {"an unknown attribute",
         "<screen><row gaap='3'/></screen>",
         {"has no attribute 'gaap'; did you mean 'gap'?"}},
        {"a wrong value",
         "<screen><row gap='wide' direction='Up'/></screen>",
         {"gap: 'wide' is not a number", "'Up' is no Direction; it could be Column, Grid, Row"}},
        {"a style that the theme lacks",
         "<screen><label style='headin'/></screen>",
         {"there is no text style 'headin'; did you mean 'heading'?"}},
        {"a missing text", "<screen><label text='10009999'/></screen>", {"there is no text 10009999"}},
        {"a missing picture",
         "<screen><icon picture='goall'/></screen>",
         {"'goall' is not a picture of the content"}},
        {"a missing template", "<screen><use template='Footr'/></screen>", {"there is no scene 'Footr'"}},
        {"an unknown class",
         "<screen class='PriceScreen'/>",
         {"there is no component class 'PriceScreen'; did you mean 'PrizeScreen'?"}},
        {"a required field that nobody binds",
         "<screen class='PrizeScreen'/>",
         {"PrizeScreen needs its field 'title': no element has field=\"title\""}},
        {"a field of another class",
         "<screen class='PrizeScreen'><icon field='title'/><label field='titel'/></screen>",
         {"does not fit the field 'title' of PrizeScreen",
          "no class above has a field 'titel'; did you mean 'title'?"}},
        {"a method that nobody has",
         "<screen><button click='Clame'/></screen>",
         {"no class above has a method 'Clame'"}},
        {"a reference to nothing",
         "<screen class='PrizeScreen' title='#top'><label id='tip'/></screen>",
         {"title: there is no element with the id 'top'; did you mean 'tip'?"}},
        {"two elements of one id", "<screen><box id='a'/><box id='a'/></screen>", {"the id 'a' is taken"}},
        {"no XML", "<screen><box></screen>", {".xml:1: "}},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(row.name);
        std::string problems = ProblemsOf(row.xml);
        for (const char* expected : row.expected)
            EXPECT_NE(problems.find(expected), std::string::npos) << problems;
    }
}
