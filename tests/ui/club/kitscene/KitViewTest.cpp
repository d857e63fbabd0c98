/*
 * Checks that the room in which a kit is drawn is switched off when the canvas showing the kit is,
 * even in the middle of printing. The graphics manager loads the room first; after that a view
 * asks for kits, and the test steps the world and looks at whether the room is active.
 */
#include "ui/club/kitscene/KitView.h"

#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "platform/device/Host.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "ui/club/kitscene/KitScene.h"

#include <gtest/gtest.h>

namespace {

// The kit's room is drawn as long as it is active, even if nobody sees it.
TEST(KitViewTest, TheRoomGoesWithTheScreen) {
    World world;
    Host device(world, {.size = {108, 192}, .isOffscreen = true});
    Object& root = world.LoadNow("world").AddRoot("Kits");
    Interface ui(world);
    auto& graphics = root.Add<GraphicsManager>();
    graphics.renderScenes = {"Kit_Scene"};
    graphics.Setup();
    auto step = [&](int frames) {
        for (int i = 0; i < frames; i++)
            world.Step();
    };
    // The scene takes some frames to load and is only asked for once the manager is ready.
    while (!graphics.IsReady())
        step(1);
    Object& room = graphics.GetGraphicsScene<KitScene>()->GetObject();

    auto& canvas = root.Add<Canvas>();
    Object& place = root.AddChild("Kit");
    Rectangle::Of(place).SetSize({500, 500});
    auto& view = place.Add<KitView>();
    const auto& kits = Databases::Get().teamKitDatabase->data;
    const auto& emblem = Databases::Get().teamEmblemDatabase->data[0];
    constexpr int printed = 10; // frames
    view.Show(kits[0], emblem);
    step(printed);
    EXPECT_TRUE(room.IsActive());
    view.Show(kits[1], emblem);
    // Two frames are fewer than the ten allowed for printing, so the canvas goes off while the
    // second kit is still under way.
    step(2);
    // Only the canvas is switched off. The view's own object stays active, so the view has to
    // notice the canvas.
    canvas.SetEnabled(false);
    step(printed);
    EXPECT_FALSE(room.IsActive()) << "it was just being printed";
    canvas.SetEnabled(true);
    step(printed);
    EXPECT_TRUE(room.IsActive());
}

}
