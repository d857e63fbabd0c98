#pragma once
// The pitch of a match, seen straight from above: the view for matches that aren't shown in the stadium.

#include "platform/draw/FlatRenderer.h"
#include "stadium/world/ArtSceneManager.h"

class Camera;
class DiagramCrowdController;
class HighlightsController;
class MatchActionManager;
class MatchEventPingManager;
class Rectangle;
class RenderTarget;
class Team;

// Its grass and lines, as one picture that appears from the east.
class MatchPitch : public FlatRenderer {
public:
    COMPONENT(MatchPitch, FlatRenderer)

    float fadeLine = 1; // the part that is seen
    // In device pixels. The pitch fills the width, and is drawn flatter if there isn't enough height.
    void SetSize(glm::ivec2 inSize);
    float GetFlatness() const; // 1 if it isn't flattened

    void Draw(View& ioView) override;
    void Paint(Painter& outPainter) override;

private:
    void Mow();
    glm::vec2 GetSeen() const; // metres

    glm::ivec2 mSize{0};
    std::shared_ptr<Texture> mPicture;
};

class MatchPitchScene : public ArtScene {
public:
    // The cameras that a match asks for. So far they are all the same one.
    CLASS_ENUM(CameraType, None = -1, MatchCamera = 0, HighlightCamera = 1, PreMatchCamera = 2,
               PostMatchCamera = 3, ReplayCamera = 5, PenaltyCamera = 6)

    COMPONENT(MatchPitchScene, ArtScene, highlightsController, activeCamera, pitch, markers, onPitch,
              eventPings, possessionMap, crowd)

    Required<HighlightsController> highlightsController;
    Required<Camera> activeCamera;
    Required<MatchPitch> pitch;
    Required<Rectangle> markers; // the pitch without the grass around it
    Required<Object> onPitch;    // holds the members below, in metres around the centre spot
    Required<MatchEventPingManager> eventPings;
    Required<MatchActionManager> possessionMap;
    Required<DiagramCrowdController> crowd;

    void OnExit() override;

    void SetupMatchStadium(Team& inHome, Team& inAway);
    void SetCamera(CameraType inType);
    // Shows the pitch in this area of the screen.
    void ShowIn(const Rectangle& inArea);
    void DrawOn(const std::shared_ptr<RenderTarget>& inTarget); // once, as a picture
    static float GetNaturalHeight(float inWidth);

private:
    void Fit(glm::vec2 inSize); // pixels
};
