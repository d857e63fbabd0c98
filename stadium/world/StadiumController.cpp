#include "stadium/world/StadiumController.h"

#include "app/SaveData.h"
#include "club/Team.h"
#include "platform/draw/Screen.h"
#include "ui/club/EmblemRender.h"

COMPONENT_TYPE(StadiumController)

void StadiumController::Setup(const Stadium& inStadium) {
    for (auto& section : stadiumSections)
        section->Setup(inStadium.GetStandData(section->direction));
    for (auto& section : stadiumSections)
        section->SetupBarriers();
    SetStadiumColors(inStadium.GetTeam());
}

void StadiumController::SetStadiumColors(const Team& inTeam) {
    if (!inTeam.data || !inTeam.data->teamCustomisationUserData) return;
    if (EmblemRender::instance) EmblemRender::instance->Render(inTeam);
    const TeamCustomisationUserData& looks = *inTeam.data->teamCustomisationUserData;
    SetStadiumColors(Team::GetTeamColor(looks, true, false), Team::GetTeamColor(looks, true, true));
}

void StadiumController::SetStadiumColors(Colour inPrimary, Colour inSecondary) {
    auto set = [](std::string_view inName, const Colour& inColour) {
        Screen::Get().values.Set(inName, glm::vec4(inColour.r, inColour.g, inColour.b, 1));
    };
    set("_Primary", inPrimary);
    set("_Secondary", inSecondary);
    set("_SeatColor", inPrimary);
}
