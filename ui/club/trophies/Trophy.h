#pragma once

#include "platform/base/Colour.h"
#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

class Label;
struct Material;

// On each trophy: its parts that differ from club to club.
class Trophy : public Component {
public:
    COMPONENT(Trophy, Component, teamColourMaterials, Text, CenterPieces)

    std::vector<std::string> teamColourMaterials;
    Ref<Label> Text;                       // the engraving
    std::vector<Ref<Object>> CenterPieces; // of a shield, by league

    void ApplyTeamColour(const Colour& inPrimary, const Colour& inSecondary);
    static void SetMaterialTeamColours(Material& inMaterial, const Colour& inPrimary,
                                       const Colour& inSecondary);
    void SetText(const std::string& inText);
    void SetCenterPeice(int32_t inLeaqueID);

protected:
    void Created() override;
};
