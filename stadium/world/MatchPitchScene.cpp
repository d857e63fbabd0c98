/*
 * Shows the pitch straight from above and fits it to an area of the screen or to a render target.
 * ShowIn and DrawOn first set the camera's part, from which Fit then derives the camera's height,
 * the pitch's size in pixels and one flatness that squeezes the pitch, the markers and the objects
 * on it alike. Grass and lines are drawn once into a texture, which is kept until the size in
 * pixels changes and is painted as a single quad.
 */
#include "stadium/world/MatchPitchScene.h"

#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"
#include "stadium/PitchDrawing.h"
#include "stadium/world/DiagramCrowdController.h"
#include "ui/match/HighlightsController.h"
#include "ui/match/MatchActionManager.h"
#include "ui/match/MatchEventPing.h"
#include "ui/match/PitchPlayer3DController.h"
#include "ui/match/PitchTactics.h"

#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(MatchPitch)
COMPONENT_TYPE(MatchPitchScene)

namespace {

constexpr float margin = 3.75f; // metres from the lines to the edge of the picture
constexpr float width = pitchSize.x + 2 * margin;
// The first stripe comes to 1/12 - 6/12 - 10/12 = -15/12 of the width, nine whole stripes left of
// the edge at -width / 2.
constexpr PitchLook look{.grass = {0xFF4D9E59, 0xFF47924F},
                         .line = 0xFFBDDACD,
                         .lineWidth = 0.42f,
                         .ground = {300, 130},
                         .stripe = width / 12,
                         .firstStripe = width / 12 - width / 2 - width / 12 * 10,
                         .hasGoals = true};

// Metres from left to right in an area of this shape. A pitch may be drawn a little flat; beyond that, wide
// screens show more grass behind the goals.
float GetSeenWidth(glm::vec2 inSize) {
    constexpr float leastFlatness = 0.8f;
    // An area up to 1.25 times as wide as the natural shape still gets `width`, and the pitch is
    // flattened instead. At 1.5 times, the second value wins with 0.8 * 1.5 = 1.2 times `width`,
    // and the flatness stays at 0.8.
    return std::max(width, leastFlatness * (pitchSize.y + 2 * margin) * inSize.x / inSize.y);
}

}

void MatchPitch::SetSize(glm::ivec2 inSize) {
    if (std::exchange(mSize, inSize) != inSize) mPicture = nullptr;
}

float MatchPitch::GetFlatness() const {
    glm::vec2 size = mSize;
    return std::min(1.0f, GetSeenWidth(size) * size.y / size.x / (pitchSize.y + 2 * margin));
}

void MatchPitch::Draw(View& ioView) {
    if (!mPicture && mSize.x > 0 && mSize.y > 0) Mow();
    if (mPicture) FlatRenderer::Draw(ioView);
}

// Draws the picture once, with smooth edges, so that the camera needn't smooth any.
void MatchPitch::Mow() {
    RenderTarget target(mSize.x, mSize.y, {.samples = 4});
    target.Begin();
    BatchPainter painter;
    glm::vec2 half = GetSeen() / 2.0f;
    painter.Begin(glm::scale(glm::mat4(1), glm::vec3(1.0f / half, 1)));
    DrawPitch(painter, look);
    painter.Finish();
    target.Finish();
    mPicture = target.GetTexture();
}

glm::vec2 MatchPitch::GetSeen() const {
    glm::vec2 size = mSize;
    float seen = GetSeenWidth(size);
    // Dividing by the flatness undoes the scale that Fit gives the pitch, so the flattened picture
    // is just as high as the camera's view.
    return {seen, seen * size.y / size.x / GetFlatness()};
}

void MatchPitch::Paint(Painter& outPainter) {
    float seen = std::clamp(fadeLine, 0.0f, 1.0f);
    glm::vec2 half = GetSeen() / 2.0f;
    // At 0.25 the left edge lies at half of half.x and its texture coordinate is 0.75: the eastern
    // quarter appears in its place, without being stretched. At 0 the quad has no width.
    float left = half.x * (1 - 2 * seen);
    constexpr Colour32 white = 0xFFFFFFFF;
    const PaintVertex corners[] = {{{left, -half.y}, {1 - seen, 0}, white},
                                   {{left, half.y}, {1 - seen, 1}, white},
                                   {half, {1, 1}, white},
                                   {{half.x, -half.y}, {1, 0}, white}};
    constexpr uint16_t triangles[] = {0, 1, 2, 0, 2, 3};
    outPainter.Triangles(mPicture, corners, triangles);
}

// What is seen here next may be another match.
void MatchPitchScene::OnExit() {
    ArtScene::OnExit();
    eventPings->SetMode(MatchEventPingMode::None);
    eventPings->SetPingsVisibility(false);
    possessionMap->GetObject().SetActive(false);
}

void MatchPitchScene::SetupMatchStadium(Team& inHome, Team& inAway) {
    highlightsController->player3DController->GenerateTeamIcons(inHome, inAway);
}

void MatchPitchScene::SetCamera(CameraType inType) {
    bool isMatchCamera = inType == CameraType::MatchCamera;
    highlightsController->tactics->SetMentalityActive(isMatchCamera);
    highlightsController->player3DController->HideText(isMatchCamera);
}

float MatchPitchScene::GetNaturalHeight(float inWidth) {
    return inWidth * (pitchSize.y + 2 * margin) / width;
}

void MatchPitchScene::ShowIn(const Rectangle& inArea) {
    auto corners = inArea.Corners();
    glm::vec2 screen = Canvas::ScreenSize(), low = corners[0], size = corners[2] - corners[0];
    // Fit divides by both sides, so an empty area leaves the camera as it was.
    if (size.x <= 0 || size.y <= 0) return;
    activeCamera->part = glm::vec4(low / screen, size / screen);
    Fit(size);
}

void MatchPitchScene::DrawOn(const std::shared_ptr<RenderTarget>& inTarget) {
    activeCamera->target = inTarget;
    activeCamera->part = {0, 0, 1, 1};
    // Fit reads the part in pixels, so the target and the part must be set before it. Both the
    // part and the fit outlast this call; only the target is taken back.
    Fit({inTarget->Width(), inTarget->Height()});
    activeCamera->Render();
    activeCamera->target = nullptr;
}

void MatchPitchScene::Fit(glm::vec2 inSize) {
    activeCamera->height = GetSeenWidth(inSize) * inSize.y / inSize.x;
    glm::ivec4 pixels = activeCamera->PartInPixels();
    pitch->SetSize({pixels.z, pixels.w});
    // The flatness depends on the size that was just set, so this order matters.
    float flatness = pitch->GetFlatness();
    pitch->GetObject().GetTransform().scale = {1, flatness, 1};
    // The goals are at the bottom and at the top.
    constexpr float unitsToMetre = 10;
    markers->SetPreferredWidth(pitchSize.y * flatness * unitsToMetre);
    onPitch->GetTransform().scale = {1, 1, flatness};
}
