#include "platform/ui/SceneFile.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/ContentFile.h"
#include "platform/ui/Interface.h"

#include <gtest/gtest.h>

TEST(SceneFileTest, EverySceneOpens) {
    World world;
    Interface ui(world);
    for (const std::string& path : ContentFile::List("scenes")) {
        // Parts want values from who uses them, and are tried there.
        if (path.starts_with("scenes/parts/")) continue;
        std::string name = path.substr(path.rfind('/') + 1);
        name.resize(name.size() - std::string_view(".xml").size());
        try {
            world.Unload(world.LoadNow(name));
        } catch (const ContentError& error) {
            ADD_FAILURE() << error.what();
        }
    }
}
