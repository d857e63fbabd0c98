#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ContentFile.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneTexts.h"

#include <filesystem>
#include <gtest/gtest.h>

// What the game ships, on the smallest and the tallest phones, in a language with long words.
TEST(ContentTest, EverySceneOpensAndItsTextsFit) {
    SceneTexts::SetSource(SceneTexts::ReadTable("German"));
    for (glm::vec2 size : {glm::vec2(720, 1280), glm::vec2(1080, 2400)}) {
        Canvas::SetScreen(size);
        World world;
        Interface ui(world);
        for (const std::string& path : ContentFile::List("scenes")) {
            // Parts want values from who uses them, and are tried there. One scene starts the game.
            if (path.starts_with("scenes/parts/") || path == "scenes/Game.xml") continue;
            try {
                Scene& scene = world.LoadNow(std::filesystem::path(path).stem());
                world.Step();
                for (auto& label : scene.Ground().FindAllBelow<Label>())
                    EXPECT_FALSE(label->Layout().IsCut())
                        << path << ": no room for '" << label->Text() << "'";
                world.Unload(scene);
            } catch (const ContentError& error) {
                ADD_FAILURE() << error.what();
            }
        }
    }
    Canvas::SetScreen({1080, 1920});
    SceneTexts::SetSource(nullptr);
}
