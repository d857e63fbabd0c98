/*
 * Opens the scenes one after the other and lays each out for every pairing of phone and language,
 * twelve in all, looking for texts that are cut off and for faults of the screen. Screen size,
 * text source and font language are global state: the loop sets them before each step of the
 * world, and the test puts them back at the end. Faults are added as failures without stopping, so
 * one run reports them for all scenes.
 */
#include "platform/base/ContentFile.h"
#include "platform/scene/World.h"
#include "platform/text/Fonts.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/SceneTexts.h"
#include "tools/drive/ScreenFaults.h"
#include "ui/framework/UINavigationScreenOptions.h"
#include "ui/framework/UIScreen.h"

#include <filesystem>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

struct Phone {
    const char* name;
    glm::vec2 size;
    float notch = 0, ownBar = 0; // pixels at the upper and the lower edge
};
constexpr Phone phones[] = {{"720 x 1280", {720, 1280}},
                            {"1080 x 2400 with a notch", {1080, 2400}, 120, 70},
                            {"1536 x 2048", {1536, 2048}},
                            {"2176 x 1812", {2176, 1812}}};

struct Language {
    const char* name;
    const char* code;
    // Read when the entry is made, as the lists below give just a name and a code. The name also
    // picks the table, so it can't be reworded freely.
    SceneTexts::Source texts = SceneTexts::ReadTable(name);
};

void SetScreen(const Phone& inPhone) {
    // Left, bottom, width and height in pixels, counted from the lower edge. The phone with a
    // notch gets 0, 70, 1080 and 2400 - 120 - 70 = 2210.
    glm::vec4 safe(0, inPhone.ownBar, inPhone.size.x, inPhone.size.y - inPhone.notch - inPhone.ownBar);
    Canvas::SetScreen(inPhone.size, safe);
    UIManager::safeArea = safe;
}

// The areas that the navigation will cover, or else the notch.
std::vector<Area> GetBars(const UIScreen* inScreen, const Phone& inPhone) {
    using Mode = UINavigation::Mode;
    Mode mode = inScreen ? inScreen->navigationOptions.mode : Mode::Hidden;
    // The bars are given in layout units and the rest in pixels. The factor belongs to the current
    // screen, so SetScreen has to be called for the same phone first.
    float above = inPhone.notch, below = inPhone.ownBar, pixels = Canvas::PixelsPerUnit();
    if (mode == Mode::ShowBoth || mode == Mode::ShowTopBar) above += LayoutGroup::topBar * pixels;
    if (mode == Mode::ShowBoth || mode == Mode::ShowBottomBar) below += LayoutGroup::bottomBar * pixels;
    return {{{0, inPhone.size.y - above}, inPhone.size}, {{0, 0}, {inPhone.size.x, below}}};
}

}

// All shipped scenes, on phones and tablets, in a language with long words, one that is read from right to
// left, and one without spaces.
TEST(ContentTest, EverySceneOpensAndFits) {
    Language languages[] = {{"German", "de"}, {"Arabic", "ar"}, {"Japanese", "ja"}};
    ScreenFaults::NotePlaces();
    // Holds for the first scene that is loaded. Later ones load with the size and language that
    // the loops left behind.
    SetScreen(phones[0]);
    World world;
    Interface ui(world);
    for (const std::string& path : ContentFile::List("scenes")) {
        // Parts need values from the scenes that use them, and are tested there. Two scenes start the game.
        if (path.starts_with("scenes/parts/") || path == "scenes/Game.xml" || path == "scenes/Splash.xml")
            continue;
        try {
            Scene& scene = world.LoadNow(std::filesystem::path(path).stem());
            Object& root = scene.Root(0);
            auto* screen = root.Find<UIScreen>();
            if (screen) {
                screen->SetCanvasActive(true);
                screen->OnLateUpdate();
            }
            for (const Phone& phone : phones)
                for (const Language& language : languages) {
                    SetScreen(phone);
                    SceneTexts::SetSource(language.texts);
                    Fonts::SetLanguage(language.code);
                    // Comes after the new source and font and before the step, so that the step
                    // lays out the texts of this language and not the previous ones.
                    Label::FindTextsAnew();
                    world.Step();
                    std::string where = fmt::format("{}, {}", phone.name, language.name);
                    for (auto& label : scene.Ground().FindAllBelow<Label>())
                        EXPECT_FALSE(label->Layout().IsCut())
                            << path << ": no room for '" << label->Text() << "' on " << where;
                    // Looks below the first root, whereas the labels above are gathered from the
                    // whole scene.
                    for (const std::string& fault : ScreenFaults::Find(root, GetBars(screen, phone)))
                        ADD_FAILURE() << fault << " (" << where << ")";
                }
            // Done once for each scene, in the layout of the last phone and language.
            for (const std::string& fault : ScreenFaults::FindCoveredButtons(root))
                ADD_FAILURE() << fault;
            world.Unload(scene);
        } catch (const ContentError& error) {
            // A scene that can't be read counts as one failure, and the loop goes on with the
            // next.
            ADD_FAILURE() << error.what();
        }
    }
    SetScreen({"", {1080, 1920}});
    SceneTexts::SetSource(nullptr);
    Fonts::SetLanguage("en");
}
