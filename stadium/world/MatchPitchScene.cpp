#include "stadium/world/MatchPitchScene.h"

#include "platform/draw/Camera.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"
#include "stadium/PitchDrawing.h"
#include "ui/match/HighlightsController.h"
#include "ui/match/PitchPlayer3DController.h"

COMPONENT_TYPE(MatchPitch)
COMPONENT_TYPE(MatchPitchScene)

namespace {

constexpr float margin = 3.75f; // metres from the lines to the edge of the picture
constexpr float width = pitchSize.x + 2 * margin;
constexpr PitchLook look{.grass = {0xFF4D9E59, 0xFF47924F},
                         .line = 0xFFBDDACD,
                         .lineWidth = 0.42f,
                         .ground = {width, 130},
                         .stripe = width / 12,
                         .firstStripe = width / 12 - width / 2,
                         .hasGoals = true};

}

void MatchPitch::Paint(Painter& outPainter) {
    if (fadeLine <= 0) return;
    float seen = look.ground.x * std::min(fadeLine, 1.0f);
    outPainter.PushClip({look.ground.x / 2 - seen, -look.ground.y / 2, seen, look.ground.y});
    DrawPitch(outPainter, look);
    outPainter.Pop();
}

void MatchPitchScene::SetupMatchStadium(Team& inHome, Team& inAway) {
    highlightsController->player3DController->GenerateTeamIcons(inHome, inAway);
}

void MatchPitchScene::SetCamera(CameraType inType) {
    bool isMatchCamera = inType == CameraType::MatchCamera;
    highlightsController->SetMentalityActive(isMatchCamera);
    highlightsController->player3DController->HideText(isMatchCamera);
}

float MatchPitchScene::GetNaturalHeight(float inWidth) {
    return inWidth * (pitchSize.y + 2 * margin) / width;
}

void MatchPitchScene::ShowIn(const Rectangle& inArea) {
    auto corners = inArea.Corners();
    glm::vec2 screen = Canvas::ScreenSize(), low = corners[0], size = corners[2] - corners[0];
    if (size.x <= 0 || size.y <= 0) return;
    activeCamera->part = glm::vec4(low / screen, size / screen);
    activeCamera->height = width * size.y / size.x;
    float flatness = std::min(1.0f, size.y / GetNaturalHeight(size.x));
    pitch->GetObject().GetTransform().scale = {1, flatness, 1};
    // It lies with the goals below and above.
    constexpr float unitsToMetre = 10;
    markers->SetSize(glm::vec2(pitchSize.y * flatness, pitchSize.x) * unitsToMetre);
}
