#include "stadium/world/StadiumScene.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/ui/Canvas.h"
#include "stadium/PlainStadium.h"

#include <glm/trigonometric.hpp>

COMPONENT_TYPE(StadiumScene)

namespace {

constexpr float lift = 92; // by which bars and panels leave more of the upper part in sight

}

void StadiumScene::OnEnter() {
    if (mIsPlayerStadium) SetupOwnStadium(nullptr);
    FitCamera();
    ArtScene::OnEnter();
}

void StadiumScene::OnUpdate() { FitCamera(); }

void StadiumScene::SetupOwnStadium(const std::function<void()>& inOnComplete) {
    mIsPlayerStadium = true;
    const Team* team = Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
    if (team) WearClubColours(*team);
    if (inOnComplete) inOnComplete();
}

void StadiumScene::SetupMatch(const Team& inHomeTeam) {
    mIsPlayerStadium = inHomeTeam.isPlayerTeam;
    WearClubColours(inHomeTeam);
}

void StadiumScene::WearClubColours(const Team& inTeam) {
    if (!inTeam.data || !inTeam.data->teamCustomisationUserData) return;
    // Those of its kit at home, wherever it plays next.
    auto getColour = [&](bool isSecondary) {
        return Team::GetTeamColor(*inTeam.data->teamCustomisationUserData, true, isSecondary).Packed();
    };
    std::pair colours{getColour(false), getColour(true)};
    if (std::exchange(mColours, colours) != colours)
        stands->SetMesh(MakePlainStadium(colours.first, colours.second));
}

void StadiumScene::FitCamera() {
    const Screen* screen = Screen::Find();
    if (!screen) return;
    float height = static_cast<float>(screen->Height()) / Canvas::PixelsPerUnit();
    float view = std::max(height - roomBelow, height / 2);
    camera->part = {0, 1 - view / height, 1, view / height};
    camera->lensShift = {0, lift / view};
    float half = std::tan(glm::radians(viewAngle / 2)) * view / Canvas::width;
    camera->fieldOfView = glm::degrees(2 * std::atan(half));
}
