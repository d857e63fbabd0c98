/*
 * Gives a trophy its reflections, club colours, engraving and centre piece. Created prepares the
 * reflections, while TrophyController calls the other methods whenever it shows or refreshes a
 * trophy. Materials are looked up by name, so what is set here belongs to the material and not to
 * one trophy.
 */
#include "ui/club/trophies/Trophy.h"

#include "platform/draw/Material.h"
#include "platform/draw/Screen.h"
#include "stadium/world/light/EnvironmentalLightSettings.h"
#include "ui/framework/UISetters.h"

#include <cmath>
#include <glm/common.hpp>

COMPONENT_TYPE(Trophy)

// The metal always reflects a dark room with lamps all around, whatever is really there. The reflections move
// as it turns.
void Trophy::Created() {
    if (!Screen::Find()) return;
    Material& metal = *Material::Get("Trophy:Metal");
    // The first trophy leaves its cubemap in the material, and later ones stop here.
    if (metal.values.Find("_Local_RadianceTex")) return;
    constexpr int size = 64, lamps = 5;
    auto look = [](glm::vec3 way) {
        // Half of 5 times the angle gives five peaks of the absolute sine, 72 degrees apart; the
        // sixth power makes them narrow. The smoothstep removes them below -0.4.
        float lamp = std::pow(std::abs(std::sin(lamps / 2.0f * std::atan2(way.x, way.z))), 6.0f);
        return glm::vec3(glm::mix(0.25f + 0.15f * way.y, 1.0f, lamp * glm::smoothstep(-0.4f, 0.4f, way.y)));
    };
    EnvironmentalLightSettings room;
    room.SetRadiance(EnvironmentalLightSettings::ProcessCubemap(Cubemap::Make(size, look)));
    room.ApplyToMaterial(metal);
}

void Trophy::ApplyTeamColour(const Colour& inPrimary, const Colour& inSecondary) {
    for (const std::string& name : teamColourMaterials)
        SetMaterialTeamColours(*Material::Get(name), inPrimary, inSecondary);
}

void Trophy::SetMaterialTeamColours(Material& inMaterial, const Colour& inPrimary,
                                    const Colour& inSecondary) {
    inMaterial.values.Set("_TrophyPrimaryColor", inPrimary);
    inMaterial.values.Set("_TrophySecondaryColor", inSecondary);
}

void Trophy::SetText(const std::string& inText) { GameUtility::SetName(Text, inText); }

void Trophy::SetCenterPeice(int32_t inLeaqueID) { GameUtility::SetActive(CenterPieces, true, inLeaqueID); }
