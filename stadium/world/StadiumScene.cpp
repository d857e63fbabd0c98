#include "stadium/world/StadiumScene.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "stadium/LowPoly.h"

#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(StadiumScene)

namespace {

constexpr float lift = 92; // by which bars and panels leave more of the upper part in sight

}

void StadiumScene::OnStart() {
    // The stands are seen as parts of the merged mesh.
    stadiumController->GetObject().SetActive(false);
}

void StadiumScene::OnEnter() {
    if (mIsPlayerStadium) SetupOwnStadium(nullptr);
    FitCamera();
    ArtScene::OnEnter();
}

void StadiumScene::OnUpdate() { FitCamera(); }

void StadiumScene::SetupOwnStadium(const std::function<void()>& inOnComplete) {
    mIsPlayerStadium = true;
    if (Game::instance && Game::instance->player)
        if (Team* team = Game::instance->player->GetTeam()) SetupStadium(*team);
    if (inOnComplete) inOnComplete();
}

void StadiumScene::SetupMatch(Team& inHomeTeam) {
    mIsPlayerStadium = inHomeTeam.isPlayerTeam;
    SetupStadium(inHomeTeam);
}

void StadiumScene::SetupStadium(Team& inTeam) {
    if (!inTeam.data || !inTeam.data->stadiumUserData || inTeam.data->stadiumUserData->sectionData.size() < 8)
        return;
    const StadiumUserData& record = *inTeam.data->stadiumUserData;
    StadiumController::SetStadiumColors(inTeam);
    Look look{record.seed, record.urbanValue, record.biome, {}};
    for (const StadiumStandUserData& stand : record.sectionData)
        for (int32_t id : {stand.seatingId, stand.claddingId, stand.roofId, stand.buildJob ? 1 : 0})
            look.pieces.push_back(id);
    if (std::exchange(mLook, look) == look) return;

    stadiumController->Setup(Stadium(inTeam));
    if (!mScenery) mScenery = std::make_unique<SceneryPipeline>(*Databases::Get().sceneryTileDatabase);
    SceneryPipeline::Request request{
        .seed = record.seed,
        .urbanValue = record.urbanValue,
        .biome = record.biome == Biome::None ? Biome::Temperate : record.biome,
    };
    for (size_t i = 0; i < request.standLevels.size(); i++)
        request.standLevels[i] = record.sectionData[i].level;
    MergeSurroundings(mScenery->Generate(request));
    Redraw();
}

void StadiumScene::MergeSurroundings(const SceneryPipeline::Landscape& inLandscape) {
    std::vector<std::shared_ptr<Mesh>> meshes;
    std::vector<Mesh::Piece> pieces;
    auto add = [&](std::shared_ptr<Mesh> inMesh, const glm::mat4& inPlace) {
        for (size_t part = 0; part < inMesh->parts.size(); part++)
            pieces.push_back({inMesh.get(), part, inPlace});
        meshes.push_back(std::move(inMesh));
    };
    glm::mat4 toHere = glm::inverse(Transform::WorldMatrix(surroundings->GetObject()));
    for (auto& renderer : stadiumController->GetObject().FindAllBelow<MeshRenderer>(Hidden::Include))
        add(renderer->GetMesh(), toHere * Transform::WorldMatrix(renderer->GetObject()));
    for (const auto& [model, x, z, yaw] : SceneryPipeline::GetPlacements(inLandscape))
        add(Mesh::Get(*model), toHere * LowPoly::Place({x, 0, z}, yaw));
    surroundings->SetMesh(Mesh::Combine(pieces));
}

void StadiumScene::Redraw() {
    for (Object* object : {&*sun, &camera->GetObject()}) {
        object->SetActive(false);
        object->SetActive(true);
    }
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
