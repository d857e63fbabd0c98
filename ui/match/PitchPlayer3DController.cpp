/*
 * Draws the footballers of both teams as textured quads in a single mesh and keeps their icons in
 * an atlas. UpdateMesh sorts the markers of the highlights, fills in the vertices and notes in
 * mWanted what the cells should show. Draw compares that with mRendered, has renderPlayer pictured
 * into the cells that differ, and then draws the mesh. GenerateTeamIcons has to come first, as it
 * sets the teams that UpdateMesh reads and empties both lists.
 */
#include "ui/match/PitchPlayer3DController.h"

#include "career/Game.h"
#include "club/Team.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Image.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "ui/match/HighlightsController.h"
#include "ui/match/PitchPlayer.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(PitchPlayer3DController)

namespace {

// The atlas has 8 x 8 cells: 0 to 15 for the home team, 16 to 31 for the away team, 32 to 35 for
// arrows, 36 and 37 for shadows.
constexpr int cellsOfTeam = 16;
constexpr int iconsOfTeam = 15;
constexpr int arrowCells = 2 * cellsOfTeam; // of both teams, each with one for its goalkeeper
constexpr int shadowCells = arrowCells + 4; // of both teams
constexpr float opponentSize = 0.8f;

}

void PitchPlayer3DController::Created() {
    constexpr uint32_t quads = Number(Layer::Count) * PITCH_PLAYER_COUNT;
    auto mesh = std::make_shared<Mesh>();
    mesh->vertices.resize(quads * 4);
    mesh->parts.resize(1);
    // The triangles are set once here; later updates write just the vertices. Quads are listed
    // from below to above, so a higher index lies on top.
    for (uint32_t quad = 0; quad < quads; quad++)
        for (uint32_t corner : {0, 1, 2, 0, 2, 3})
            mesh->parts[0].push_back(quad * 4 + corner);
    SetMesh(mesh);
    renderCamera->SetEnabled(false); // it draws when it is told to
}

void PitchPlayer3DController::GenerateTeamIcons(Team& inHome, Team& inAway) {
    mTeams = {inHome, inAway};
    mSubs = {};
    mWanted = {};
    // With nothing rendered, each wanted cell is drawn anew for the new teams.
    mRendered = {};
    SetEnabled(!GraphicsQualityManager::use3DPlayers);
}

glm::vec4 PitchPlayer3DController::CellRect(int inCell) {
    constexpr float size = 1.0f / cells;
    // Cells fill a column from the bottom up, then go right: cell 10 is in column 1 and row 2, so
    // left is 0.125 and bottom 0.25.
    return {static_cast<float>(inCell / cells) * size, static_cast<float>(inCell % cells) * size, size, size};
}

std::optional<glm::vec4> PitchPlayer3DController::GetPlayerIconUVRect(int inKey, bool inIsHomeTeam) {
    if (inKey < 1 || inKey > iconsOfTeam) return std::nullopt;
    return CellRect(inKey - 1 + (inIsHomeTeam ? 0 : cellsOfTeam));
}

int PitchPlayer3DController::GetKey(const PitchPlayer& inPlayer, int inSlot, int inTeam) const {
    auto& subs = mSubs[inTeam];
    // The third one brought on gets 11 + 1 + 2 = 14, in whichever slot he plays. This key is also
    // the number on his disc.
    auto found = std::ranges::find(subs, inPlayer.GetFootballerID());
    return found == subs.end() ? inSlot + 1
                               : MAX_TEAM_PLAYER_COUNT + 1 + static_cast<int>(found - subs.begin());
}

void PitchPlayer3DController::UpdateMesh() {
    SetEnabled(true);
    if (const StrategyOrderController* orders = Game::instance->matchManager->GetStrategyOrderController())
        for (auto& order : orders->GetAllOrders<SubstitutionOrder>()) {
            // The orders are read again in each call, so known substitutes are skipped. New ones
            // go to the end, and a key once given stays.
            auto& subs = mSubs.at(order->teamID);
            if (std::ranges::find(subs, order->newDatabaseID) == subs.end())
                subs.push_back(order->newDatabaseID);
        }

    glm::mat4 toMesh = glm::inverse(Transform::WorldMatrix(GetObject()));
    float facing = highlightController->GetCameraYaw();
    std::vector<Footballer> footballers;
    for (int team : {0, 1}) {
        auto& markers = team == 0 ? highlightController->teamAPlayers : highlightController->teamBPlayers;
        for (int slot = 0; slot < MAX_TEAM_PLAYER_COUNT; slot++)
            footballers.push_back({&*markers.at(slot), team, GetKey(*markers.at(slot), slot, team)});
    }
    // Later ones lie on top: the user's footballers over their opponents, and the one with the ball over all.
    std::ranges::stable_sort(footballers, {}, [this](const Footballer& inFootballer) {
        // Ranks are 0 for an opponent, 1 for the user's, 2 for an opponent with the ball and 3 for
        // the user's with it. The sort is stable, so equals keep their order and don't flicker
        // over each other.
        return 2 * inFootballer.marker->HasPossession() + mTeams.at(inFootballer.team)->isPlayerTeam;
    });
    for (int i = 0; i < PITCH_PLAYER_COUNT; i++)
        SetPlayer(i, footballers.at(i), toMesh, facing);
    GetMesh()->Changed();
}

void PitchPlayer3DController::SetPlayer(int inIndex, const Footballer& inFootballer,
                                        const glm::mat4& inToMesh, float inFacing) {
    auto [marker, teamIndex, key] = inFootballer;
    const PitchPlayer& player = *marker;
    Team& team = *mTeams.at(teamIndex);
    Icon icon{.colour = player.IsGoalkeeper() ? team.GetGKTeamColor() : team.GetTeamColor(false),
              .number = key,
              .isPlayerTeam = team.isPlayerTeam,
              .isCaptain = player.IsCaptain(),
              .hasPossession = player.HasPossession()};
    std::optional<glm::vec4> cell = GetPlayerIconUVRect(key, teamIndex == 0);
    // Without this check a key beyond 15 could land among the cells of others.
    if (cell) mWanted[static_cast<size_t>(key - 1 + teamIndex * cellsOfTeam)] = icon;
    int arrowCell = arrowCells + 2 * teamIndex + player.IsGoalkeeper();
    // The field players of a team write the same icon here, so one cell serves them together.
    mWanted[static_cast<size_t>(arrowCell)] =
        Icon{.layer = Layer::Arrow, .colour = icon.colour, .isPlayerTeam = icon.isPlayerTeam};
    int shadowCell = shadowCells + teamIndex;
    mWanted[static_cast<size_t>(shadowCell)] =
        Icon{.layer = Layer::Shadow, .isPlayerTeam = icon.isPlayerTeam};

    glm::vec3 position = highlightController->GetWorldPosition(player) + glm::vec3(0, heightOffset, 0);
    position = inToMesh * glm::vec4(position, 1);
    bool isSeen = player.IsVisible() && player.IsInSight();
    // Size 0 folds the quads into a point, so a hidden footballer keeps his place in the mesh. An
    // opponent with the larger icons gets 6 * 0.8 = 4.8.
    float size = !isSeen ? 0 : (mHideText ? 6.0f : 4.0f) * (team.isPlayerTeam ? 1 : opponentSize);
    SetPlayerQuad(inIndex, Layer::Shadow, position, inFacing, size, CellRect(shadowCell));
    // Just the arrow follows his run; disc and shadow turn with the camera, so the number stays
    // upright.
    SetPlayerQuad(inIndex, Layer::Arrow, position, highlightController->GetWorldYaw(player), size,
                  CellRect(arrowCell));
    SetPlayerQuad(inIndex, Layer::Disc, position, inFacing, size, cell);
}

void PitchPlayer3DController::SetPlayerQuad(int inIndex, Layer inLayer, glm::vec3 inPosition, float inYaw,
                                            float inSize, std::optional<glm::vec4> inCell) {
    constexpr glm::vec2 corners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
    // Without a cell the corners share one point of the texture, so nobody else's number appears.
    glm::vec4 cell = inCell.value_or(glm::vec4(0));
    // At yaw 0 ahead is +z and right is +x; a quarter turn makes them +x and -z.
    glm::vec2 ahead(std::sin(inYaw), std::cos(inYaw)), right(ahead.y, -ahead.x);
    // All quads of one footballer come together, so that he covers the one before him completely.
    int quad = inIndex * Number(Layer::Count) + Number(inLayer);
    for (int i = 0; i < 4; i++) {
        glm::vec2 place = ((corners[i].x - 0.5f) * right + (corners[i].y - 0.5f) * ahead) * inSize;
        GetMesh()->vertices[static_cast<size_t>(quad * 4 + i)] = {
            .position = inPosition + glm::vec3(place.x, 0, place.y),
            .normal = {0, 1, 0},
            .uv = glm::vec2(cell) + corners[i] * glm::vec2(cell.z, cell.w)};
    }
}

void PitchPlayer3DController::Draw(View& ioView) {
    if (!ioView.isTransparentRound) return;
    RenderChangedIcons();
    MeshRenderer::Draw(ioView);
}

void PitchPlayer3DController::RenderChangedIcons() {
    if (!mAtlasRenderTarget) {
        mAtlasRenderTarget =
            std::make_shared<RenderTarget>(PLAYER_SPRITE_ATLAS_SIZE, PLAYER_SPRITE_ATLAS_SIZE);
        GetMaterials().at(0)->values.Set("_BaseMap", mAtlasRenderTarget->GetTexture());
        renderCamera->target = mAtlasRenderTarget;
    }
    if (mWanted == mRendered) return;
    renderPlayer->GetObject().SetActive(true);
    // A pass changes two discs, so two cells are drawn and the others keep their picture.
    for (size_t cell = 0; cell < mWanted.size(); cell++)
        if (mWanted[cell] && mWanted[cell] != mRendered[cell])
            RenderPlayerIcon(static_cast<int>(cell), *mWanted[cell]);
    mRendered = mWanted;
    renderPlayer->GetObject().SetActive(false);
}

void PitchPlayer3DController::RenderPlayerIcon(int inCell, const Icon& inIcon) {
    // Opponents have smaller quads, but their discs should be hardly smaller.
    constexpr float opponentScale = 1.13f;
    // The same object poses for each icon, so whatever the last one changed is set again.
    renderPlayer->SetColours(inIcon.colour, inIcon.isPlayerTeam);
    renderPlayer->SetShirtNumber(inIcon.number);
    renderPlayer->captainContainer->SetActive(inIcon.isCaptain);
    for (auto& container : renderPlayer->possessionContainer)
        container->SetActive(inIcon.hasPossession);
    renderPlayer->shadowContainer->SetActive(inIcon.layer == Layer::Shadow);
    renderPlayer->directionIndicator->GetObject().SetActive(inIcon.layer == Layer::Arrow);
    renderPlayer->faceContainer->SetActive(inIcon.layer == Layer::Disc);
    Rectangle& rectangle = Rectangle::Of(renderPlayer->GetObject());
    // 1.13 * 0.8 gives an opponent's disc about 0.9 of the size of the user's.
    rectangle.SetScale(glm::vec2(inIcon.isPlayerTeam ? 1 : opponentScale));
    rectangle.LayOut();

    renderCamera->part = CellRect(inCell);
    renderCamera->Render();
}
