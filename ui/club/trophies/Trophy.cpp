#include "ui/club/trophies/Trophy.h"

#include "platform/draw/Material.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(Trophy)

void Trophy::ApplyTeamColour(const Colour& inPrimary, const Colour& inSecondary) {
    for (const std::string& name : teamColourMaterials)
        SetMaterialTeamColours(*Material::Get(name), inPrimary, inSecondary);
}

void Trophy::SetMaterialTeamColours(Material& inMaterial, const Colour& inPrimary,
                                    const Colour& inSecondary) {
    auto set = [&](const char* inName, const Colour& inColour) {
        inMaterial.values.Set(inName, glm::vec4(inColour.r, inColour.g, inColour.b, inColour.a));
    };
    set("_TrophyPrimaryColor", inPrimary);
    set("_TrophySecondaryColor", inSecondary);
}

void Trophy::SetText(const std::string& inText) { GameUtility::SetName(Text, inText); }

void Trophy::SetCenterPeice(int32_t inLeaqueID) { GameUtility::SetActive(CenterPieces, true, inLeaqueID); }
