/*
 * Gives one kit part its colours, mask and overlay, and pairs whatever is to be printed with the
 * objects that mark its places. The setters write into the material that Setup finds, so they do
 * nothing before it has run or when it found none. GetAnchors needs no material: it reads only the
 * anchor lists and its arguments.
 */
#include "ui/club/kitscene/KitProperties.h"

#include "club/TeamLooksDatabases.h"
#include "platform/base/GameMaths.h"
#include "platform/draw/Material.h"
#include "platform/draw/MeshRenderer.h"

COMPONENT_TYPE(KitProperties)

void KitProperties::Setup() {
    auto* renderer = GetObject().Find<MeshRenderer>();
    kitMaterial = renderer && !renderer->GetMaterials().empty() ? renderer->GetMaterials()[0] : nullptr;
}

const std::vector<Ref<MeshRenderer>>& KitProperties::GetFilters() {
    // Searched for at the first call and then kept, so renderers added later are not noticed. An
    // empty result isn't remembered: the search is repeated next time.
    if (mFilters.empty()) mFilters = GetObject().FindAllBelow<MeshRenderer>(Hidden::Include);
    return mFilters;
}

void KitProperties::SetOverlay(std::shared_ptr<Texture> inTexture) {
    if (kitMaterial) kitMaterial->values.Set("_OverlayTex", std::move(inTexture));
}

void KitProperties::SetMask(std::shared_ptr<Texture> inTexture) {
    if (kitMaterial) kitMaterial->values.Set("_MaskTex", std::move(inTexture));
}

void KitProperties::SetColors(const TeamKitDatabaseEntry& inEntry) {
    using GameUtility::ColorFromHEX;
    if (kitMaterial)
        ApplyMaterialColors(*kitMaterial, ColorFromHEX(inEntry.primaryColour),
                            ColorFromHEX(inEntry.secondaryColour), ColorFromHEX(inEntry.tertiaryColour));
}

void KitProperties::ApplyMaterialColors(Material& outMaterial, const Colour& inPrimary,
                                        const Colour& inSecondary, const Colour& inTertiary) {
    outMaterial.values.Set("_Primary", inPrimary);
    outMaterial.values.Set("_Secondary", inSecondary);
    outMaterial.values.Set("_Tertiary", inTertiary);
}

std::vector<KitAnchor> KitProperties::GetAnchors(Texts inTexts, Textures inBadges, Textures inKitSupplier,
                                                 Textures inKitSponsor) const {
    std::vector<KitAnchor> result;
    // One filled list is enough to go on. The kinds without anchors then still give entries, but
    // with a null transform.
    if (badgeAnchors.empty() && textAnchors.empty() && kitSupplierAnchors.empty() &&
        kitSponsorAnchors.empty())
        return result;
    auto placeIn = [](const Anchors& inAnchors, int32_t inIndex) {
        // An index must be below the number of anchors: with two of them, 0 and 1 are valid, while
        // 2 or -1 makes at() throw.
        return inAnchors.empty() ? Ref<Object>() : inAnchors.at(static_cast<size_t>(inIndex));
    };
    auto addTextures = [&](Textures inTextures, const Anchors& inAnchors, KitAnchor::DecalType inType) {
        for (const KitTextureProperty& property : inTextures)
            result.push_back({placeIn(inAnchors, property.anchorIndex), inType, property.texture});
    };
    addTextures(inBadges, badgeAnchors, KitAnchor::DecalType::Image);
    for (const KitTextProperty& property : inTexts)
        result.push_back({placeIn(textAnchors, property.anchorIndex), KitAnchor::DecalType::Text, nullptr,
                          property.text, property.fontSize, property.color, property.edge});
    // No colours are passed for logos, so they keep KitAnchor's defaults: white, with a clear
    // edge.
    addTextures(inKitSupplier, kitSupplierAnchors, KitAnchor::DecalType::ImageUseTextColor);
    addTextures(inKitSponsor, kitSponsorAnchors, KitAnchor::DecalType::ImageUseTextColor);
    return result;
}
