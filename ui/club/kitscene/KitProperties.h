#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

#include <span>

class MeshRenderer;
class Texture;
struct Material;
struct TeamKitDatabaseEntry;

// Something flat that is put on a kit: an emblem, a logo, a name or a number.
struct KitAnchor {
    CLASS_ENUM(DecalType, Image, Text, ImageUseTextColor)

    Ref<Object> transform; // gives place, rotation and size; null: nothing is printed
    DecalType type = DecalType::Image;
    std::shared_ptr<Texture> texture;
    std::string text;
    int32_t fontSize = 0;
    Colour color{1, 1, 1}, edge{0, 0, 0, 0};
};

struct KitTextProperty {
    std::string text;
    int32_t fontSize = 0;
    int32_t anchorIndex = 0;
    Colour color{1, 1, 1}, edge{0, 0, 0, 0}; // no edge
};

struct KitTextureProperty {
    std::shared_ptr<Texture> texture;
    int32_t anchorIndex = 0;
};

// A part of a kit: shirt, shorts or socks.
class KitProperties : public Component {
public:
    using Anchors = std::vector<Ref<Object>>;
    using Texts = std::span<const KitTextProperty>;
    using Textures = std::span<const KitTextureProperty>;

    COMPONENT(KitProperties, Component, badgeAnchors, textAnchors, kitSupplierAnchors, kitSponsorAnchors)
    Anchors badgeAnchors, textAnchors, kitSupplierAnchors, kitSponsorAnchors;

    void Setup();
    const std::vector<Ref<MeshRenderer>>& GetFilters(); // on this object and those below
    void SetOverlay(std::shared_ptr<Texture> inTexture);
    void SetMask(std::shared_ptr<Texture> inTexture);
    void SetColors(const TeamKitDatabaseEntry& inEntry);
    static void ApplyMaterialColors(Material& outMaterial, const Colour& inPrimary, const Colour& inSecondary,
                                    const Colour& inTertiary);
    // What is to be baked on it: badges, texts, suppliers, sponsors. Empty where it has no place for any.
    std::vector<KitAnchor> GetAnchors(Texts inTexts, Textures inBadges, Textures inKitSupplier,
                                      Textures inKitSponsor) const;

    std::shared_ptr<Material> kitMaterial;

private:
    std::vector<Ref<MeshRenderer>> mFilters;
};
