#pragma once

#include "stadium/management/StadiumUserData.h"
#include "stadium/world/ArtSceneManager.h"
#include "stadium/world/MatchConditions.h"
#include "stadium/world/OrbitCamera.h"
#include "stadium/world/StadiumController.h"

#include <functional>
#include <optional>

class Camera;
class CrowdController;
class GraphicsQualityManager;
class HighlightsController3D;
class LineUpView3D;
class MatchBadges;
class MatchManager;
class Particles;
class PenaltyView3D;
class PitchGround;
class PitchsideStaff;
class Rectangle;
class RenderTarget;
class SponsorController;
class StadiumParticleController;
class Surroundings;
class Texture;
class WeatherController;
struct Picture;

// The one stadium that is seen at a time, in the land around it: the user's own, the one of a match, or one
// that they visit. It can also preview a change; SetupOwnStadium then brings the stored one back.
class StadiumScene : public ArtScene {
public:
    // From where it is seen. The builder has further views, see CameraState.
    CLASS_ENUM(CameraType, HomeScreenCamera, TutorialStadiumCamera, SequenceCamera, ClubScreenCamera,
               MarketPlaceScreenCamera, StadiumSnapshotCamera)
    CLASS_ENUM(CameraState, RightFocus, CenterFocus, PieceFocus, PieceWithOffsetFocus, CenterCosmeticFocus,
               PitchFocus, PieceFromPitchFocus)
    using Action = std::function<void()>;
    static StadiumScene* Find(); // the game's own; null before it is there

    COMPONENT(StadiumScene, ArtScene, stadiumController, pitch, surroundings, sun, camera, orbitCamera,
              pitchCentreTransform, highlightsController3D, penaltyView, lineUpView, badges, crowdController,
              weatherController, sponsorController, particles, staff, particlesContainer, scraps, roomBelow,
              viewAngle)

    Required<StadiumController> stadiumController;
    Required<PitchGround> pitch;
    Required<Surroundings> surroundings;
    Required<Object> sun;
    Required<Camera> camera;
    Required<OrbitCamera> orbitCamera;
    Required<Object> pitchCentreTransform;                   // holds the showpiece
    Required<HighlightsController3D> highlightsController3D; // the match that is played here
    Required<PenaltyView3D> penaltyView;                     // the match's shoot-out
    Required<LineUpView3D> lineUpView;                       // both elevens before the match
    Required<MatchBadges> badges;                            // of both clubs
    Required<CrowdController> crowdController;               // the spectators
    Required<WeatherController> weatherController;
    Required<SponsorController> sponsorController;
    Required<StadiumParticleController> particles;
    Required<PitchsideStaff> staff;
    Required<Object> particlesContainer; // before a match, unless it rains or snows
    std::vector<Ref<Particles>> scraps;  // in particlesContainer, in the home club's two colours
    float roomBelow = 840;               // layout units at the bottom; the view gets the rest
    float viewAngle = 43;                // from left to right, in degrees

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

    bool IsPlayerStadium() const { return mIsPlayerStadium; }
    bool IsReady() const; // with its land
    bool IsLit() const;   // and none of its light is still being baked
    void SetupOwnStadium(const Action& inOnComplete);
    void SetupOwnStadiumWithCustomSeed(int32_t inSeed, Biome inBiome, float inUrbanValue,
                                       const Action& inOnComplete);
    void SetupStadiumForViewing(Team& inTeam, const Action& inOnComplete);
    void SetupMatch(Team& inHomeTeam, const Action& inOnComplete = nullptr); // shows this team's stadium
    // The same for the match that is about to begin, in its weather. Deciding matches may be played in the
    // special stadium.
    void SetupCareerMatch(const MatchManager& inMatch);
    void SetupReplay(const MatchManager& inMatch); // where it was played
    bool IsSpecialStadium() const { return mPremadeStadiumID != noPremadeStadium; }
    // Shows the match in it, through the match's own camera, until the scene is left.
    void EnterMatch(MatchManager& inMatch);
    void LeaveMatch();
    // Both elevens in front of their crowd, in this area of the screen, until the scene or the match is left.
    void PlayPreMatchIntro(MatchManager& inMatch);
    void ShowLineUpIn(const Rectangle* inArea, bool inLooksUp = false);
    void OnPreMatchIntroEnd() { LeaveMatch(); }
    void ShowAfterMatch(MatchManager& inMatch);       // the user's team, in the same place
    void OnKickOff(const MatchManager& inMatch);      // hides the badges
    void OnFinalWhistle(const MatchManager& inMatch); // a win is celebrated
    // After the final whistle: the user's team with its trophy, under fireworks.
    void CelebrateTitle(const MatchManager& inMatch, CompetitionsDatabase::Competition inCompetition,
                        int32_t inLeagueID = 0);
    // False, and a warning in the log, if the footballers' file is missing or damaged: then the match is
    // shown from above.
    bool CanShowMatch() const;
    void TriggerGoalAnimations(bool inIsHomeGoal);
    void SetConditions(const MatchConditions& inConditions);
    // For the builder, where the light is even whatever the weather. Rain and snow only fall in a view that
    // is drawn all the time, as on a flight.
    void ShowUpgradeStadiumView(bool inValue, bool inIsFlying = false);
    void FocusSection(Direction inStand); // hides all others; None is the pitch
    void ResetFocus();
    void ToggleGreyscale(bool inValue); // behind screens that ask for it
    void UpdateQualityFeatures(const GraphicsQualityManager& inQuality);
    void ShowMatchIn(const Rectangle* inArea); // of the screen; null while something else is shown there
    const std::shared_ptr<Texture>& GetMatchPicture() const; // as it was last seen; null while it is off
    void ShowPenaltiesIn(const Rectangle* inArea);           // in place of the match
    // Shows the user's own stadium with other stands or another pitch. Everything is pale except the stand
    // that is being chosen.
    void Preview(const StadiumUserData& inChanged, Direction inChosen = Direction::None);
    static bool IsDownloadableBiome(Biome inBiome);
    // Puts a showpiece on the centre spot; -1 removes it.
    void SetCosmetics(int32_t inId);

    // A stadium that belongs to no club, with stands of this level all around.
    static StadiumUserData MakePlainStadium(int32_t inLevel);
    void UsePremadeStadium(); // shows the arena of finals, until the own stadium is set up again
    // Sets up a large stadium with a match's spectators, to measure how fast it is drawn. It isn't shown, and
    // stays until LeaveBenchmark.
    void SetupBenchmarkStadium();
    bool PrepareMatch(); // as far as the frame has time; false while there is more to do
    void DrawMatchOn(const std::shared_ptr<RenderTarget>& inTarget);
    void LeaveBenchmark();

    int32_t GetStadiumCameraLevel() const; // a larger one is looked at from farther away: 0 to 3
    void SetCamera(CameraType inType, bool inResetPosition = true);
    // The views of a piece look at `inStand`; None is the pitch.
    void SetStadiumDevelopmentCamera(CameraState inState, Direction inStand = Direction::None);
    // In device pixels from the bottom left.
    glm::vec2 GetScreenPoint(Direction inStand) const;
    Direction FindStand(glm::vec2 inScreenPoint) const;
    // What the camera sees, drawn at another size.
    Picture RenderStadiumFrame(int inWidth, int inHeight);
    Picture RenderPortrait(int inWidth, int inHeight); // the whole stadium, wherever the camera looks
    Picture TakePhoto(const Rectangle& inArea);        // as it is seen in this part of the screen

protected:
    void Created() override;

private:
    void DrawPhoto(const std::shared_ptr<RenderTarget>& outPhoto);
    void SetupStadium(const Team& inTeam, const StadiumUserData& inRecord, const Action& inOnComplete);
    Biome GetAvailableBiome(const Team& inTeam, const StadiumUserData& inRecord);
    void SetupStands(const StadiumUserData& inRecord);
    void ShowChosen(Direction inStand);
    void SetupLand(const StadiumUserData& inRecord, Biome inBiome, const Action& inOnComplete);
    void FitShadows();
    void SetupSpecialStadium(Team& inHomeTeam);
    void FillStands(MatchManager& inMatch);
    void ThrowScraps(const Team& inHome, bool inIsSouth);
    bool IsSouthHigher() const; // than the northern stand
    void Redraw();              // after a change: what stands still is drawn only once
    void Drive();
    // In layout units from the bottom: the view begins at `inBelow`, and what it looks at is seen above
    // `inPanels`, where the panels end.
    void SetRoom(float inBelow, float inPanels);
    void FitCamera();
    OrbitCamera::Pose FitToStadium(OrbitCamera::Pose inPose) const; // a larger one is seen from farther away
    OrbitCamera::Pose GetStandPose(Direction inStand, float inYaw, float inPitch) const;

    StadiumUserData::Stands mStands; // as they are seen
    MatchConditions mToday;          // of this stadium, while no match is played in it
    Biome mBiome = Biome::Temperate; // around it
    int32_t mCosmetics = -1;
    int32_t mSetups = 0;                // so far
    float mPanels = 0, mPanelsSeen = 0; // the latter follows smoothly
    float mSecondsWaited = 0;           // since the cars last moved
    bool mIsPlayerStadium = true;
    static constexpr int32_t noPremadeStadium = -1;
    int32_t mPremadeStadiumID = noPremadeStadium;
    bool mIsInMatch = false;
    bool mIsStadiumViewEnabled = false;
    bool mIsFlying = false;
};
