/*
 * Bakes a small picture into a kit texture and reads the pixels back to see where it landed.
 * KitProperties first turns badge and text properties into anchors, and KitBaker then draws these
 * onto the meshes through their texture coordinates. The sheet is built so that one metre equals
 * the whole texture, which lets the expected pixels be worked out from the anchor's position and
 * scale.
 */
#include "ui/club/kitscene/KitBaker.h"

#include "platform/device/Host.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace {

// A horizontal sheet of one metre that fills its texture, with a picture on a quarter of it: a red square
// with a blue corner.
TEST(KitBakerTest, APictureLiesWhereItsAnchorIs) {
    World world;
    Host device(world, {.size = {64, 64}, .isOffscreen = true});
    Object& root = world.LoadNow("world").AddRoot("Kit");

    auto sheet = std::make_shared<Mesh>();
    sheet->AddFace({{0, 0, 0}, {0, 0, 1}, {1, 0, 1}, {1, 0, 0}}, 0xFFFFFFFF);
    for (auto& vertex : sheet->vertices)
        vertex.uv = {vertex.position.x, vertex.position.z};
    auto& renderer = root.AddChild("Shirt").Add<MeshRenderer>();
    renderer.SetMesh(sheet);

    Object& anchor = root.AddChild("Badge");
    // Centred on 0.75 and 0.25 with a size of 0.5, the badge covers 0.5 to 1 across and 0 to 0.5
    // up: pixels 32 to 63 and 0 to 31 of 64.
    anchor.GetTransform().position = {0.75f, 0.5f, 0.25f};
    anchor.GetTransform().scale = glm::vec3(0.5f, 1, 0.5f);
    constexpr uint32_t red = 0xFF0000FF, blue = 0xFFFF0000;
    // Without smoothing the colours don't mix, so the pixels can be compared exactly.
    auto picture =
        std::make_shared<Texture>(Picture{2, 2, {red, blue, red, red}}, Texture::Options{.isSmooth = false});
    KitProperties& part = root.Add<KitProperties>();
    EXPECT_TRUE(part.GetAnchors({}, {}, {}, {}).empty()) << "no place for anything";
    part.badgeAnchors = {anchor};
    KitTextureProperty badge{picture, 0};
    KitTextProperty name{"Elong", 40, 0, {0, 0, 1}};
    std::vector<KitAnchor> anchors = part.GetAnchors({&name, 1}, {&badge, 1}, {}, {});
    ASSERT_EQ(anchors.size(), 2u);
    // The name keeps its entry though it has no place, and GetTextColor below still finds its
    // colour there.
    EXPECT_FALSE(anchors[1].transform) << "no place for a name";
    EXPECT_EQ(KitBaker::GetTextColor(anchors), (Colour{0, 0, 1}));

    std::shared_ptr<RenderTarget> kit;
    Ref<MeshRenderer> meshes[] = {renderer};
    root.Add<KitBaker>().BakeKitBadges(kit, 64, 64, meshes, anchors);
    Picture baked = kit->Read();
    // Rows are stored from the top, so y is turned round to count from the bottom, as the texture
    // coordinates do.
    auto at = [&](int x, int y) { return baked.pixels[static_cast<size_t>((63 - y) * 64 + x)]; };
    EXPECT_EQ(at(40, 8), red);
    EXPECT_EQ(at(56, 24), blue) << "upright, and not as in a mirror";
    EXPECT_EQ(at(40, 24), red);
    // These two points lie outside the badge's quarter, and their alpha, the highest byte, must
    // have stayed 0.
    EXPECT_EQ(at(16, 16) >> 24, 0u);
    EXPECT_EQ(at(48, 48) >> 24, 0u);
}

}
