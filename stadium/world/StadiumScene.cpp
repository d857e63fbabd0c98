/*
 * Shows stadiums in 3D: the user's own, other clubs' and the special one, at rest and during a
 * match. The various setups choose a record and end in SetupStadium, which sets colours, stands,
 * land and conditions in that order. FillStands turns the scene into a match and LeaveMatch turns
 * it back; in between, mIsInMatch steers shadows, staff and weather, and mToday keeps the
 * conditions to return to. SetCamera and SetStadiumDevelopmentCamera choose the view, and
 * FitCamera fits it between the panels in each frame. The resting view can be a still picture, so
 * changes end in Redraw or in the camera's Refresh.
 */
#include "stadium/world/StadiumScene.h"

#include "app/MatchSimulationState.h"
#include "backend/AddressableManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/PlayerVAV.h"
#include "club/Shown.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/FreeRewardDesignData.h"
#include "data/StadiumDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "match/base/MatchClub.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchRecord.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Particles.h"
#include "platform/draw/Screen.h"
#include "platform/draw/SunShadow.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Rectangle.h"
#include "stadium/LowPoly.h"
#include "stadium/PitchGround.h"
#include "stadium/world/CrowdController.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchBadges.h"
#include "stadium/world/MatchCamera.h"
#include "stadium/world/PitchsideStaff.h"
#include "stadium/world/PremadeStadium.h"
#include "stadium/world/SponsorController.h"
#include "stadium/world/StadiumParticleController.h"
#include "stadium/world/StandRows.h"
#include "stadium/world/Surroundings.h"
#include "stadium/world/WeatherController.h"
#include "stadium/world/light/BrackwellEnvironmentProbe.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "stadium/world/scenery/SceneryVehiclesController.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UILayout.h"
#include "ui/match/HighlightsController3D.h"
#include "ui/match/LineUpView3D.h"
#include "ui/match/PenaltyView3D.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(StadiumScene)

StadiumScene* StadiumScene::Find() {
    // Null as long as there is no scene manager, so callers have to check.
    return ArtSceneManager::instance ? ArtSceneManager::instance->GetScene<StadiumScene>() : nullptr;
}

SHOWS(NewColours, inColours) {
    auto* stadium = StadiumScene::Find();
    // Another club's stadium on show keeps its colours. The user's own is set up again, but stands
    // that look alike aren't rebuilt.
    if (stadium && stadium->IsPlayerStadium()) stadium->SetupOwnStadium(nullptr);
}

namespace {

using Pose = OrbitCamera::Pose;

constexpr int32_t townLayer = 2; // as the scene has it
constexpr float topBar = 128, bottomBar = 156;
// How far shadows reach, in metres. A shorter reach makes them finer, which is seen in close views.
constexpr float landShadows = 300, standShadows = 150, matchShadows = 100;
constexpr float homePanels = 1230, followSeconds = 0.15f;
constexpr float fullPanels = 1760; // of screens that leave only the extra height of tall phones free
// By the stadium's camera level
constexpr Pose homePoses[] = {{{49, 0, 52}, 40, 19.5f, 335},
                              {{49, 0, 52}, 40, 19.5f, 335},
                              {{42, 0, 42}, 40, 31, 450},
                              {{40, 0, 40}, 40, 34, 500}};

// The gap between the home screen's panels: 0 on a phone, 1 if the whole stadium fits in.
float GetHomeGap() {
    constexpr float enough = 1440;
    float width = Canvas::ScreenSize().x / Canvas::PixelsPerUnit();
    // Sizes in pixels are divided by the pixels per unit first, so a dense screen doesn't count as
    // a wide one.
    return std::clamp((width - Canvas::width) / (enough - Canvas::width), 0.0f, 1.0f);
}

// A low screen leaves only a narrow strip above the panels, so the stadium is shown from farther away.
Pose GetHomePose(int32_t inLevel) {
    constexpr float enoughRoom = 1200, farthest = 1.45f;
    // The level is an index here and has to be from 0 to 3, as GetStadiumCameraLevel returns it.
    Pose pose = homePoses[inLevel];
    float room = Canvas::ScreenSize().y / Canvas::PixelsPerUnit() - homePanels - topBar;
    // With 1000 units of room the distance grows by 1.2; 600 would ask for 2 and are held at 1.45.
    // The inner limit of 1 keeps a room of zero or less from dividing by zero or turning the
    // factor negative.
    pose.distance *= std::clamp(enoughRoom / std::max(room, 1.0f), 1.0f, farthest);
    // With the full gap 30 percent of the shift remains, so a target of {40, 0, 40} becomes {12,
    // 0, 12}.
    pose.target *= 1 - 0.7f * GetHomeGap(); // it is seen below the panels, or between them
    return pose;
}

constexpr Pose snapshotPoses[] = {
    {{0, 0, 0}, 24, 34, 210}, {{0, 0, 0}, 24, 34, 235}, {{0, 0, 0}, 24, 39, 310}, {{0, 0, 0}, 24, 42, 380}};
constexpr float builderDistances[] = {1, 1, 1.1f, 1.28f}; // factors for the distances below
constexpr Pose builderPose{{20, 0, -8}, 24, 46, 365};     // clear of the buttons on the right
constexpr Pose sequencePose{{0, 6, 0}, 24, 26, 250};      // the hills come into sight
constexpr Pose clubPose{{0, 8, 0}, 215, 12, 330};         // over the far side, from low down
constexpr Pose marketPose{{0, 4, -70}, 0, 14, 150};       // where people come in
constexpr Pose pitchPose{{0, 0, 0}, 20, 52, 240};
constexpr Pose showpiecePose{{0, 4, 0}, 30, 22, 41}; // in front of all stands: their roofs would hide it
// The match's camera stands higher in a large stadium, and highest in the special one.
struct MatchView {
    float pitch, distance;
};
constexpr MatchView matchViews[] = {{17, 72}, {19, 74}, {21, 78}};
constexpr float sequenceSpeed = 9;       // degrees a second
constexpr float homeSpeed = 1.5f;        // for users who have chosen that it turns
constexpr float drivenBetweenPhotos = 2; // seconds

struct StandPlace {
    glm::vec3 pivot;
    float outwards; // degrees from north
};
// By Direction
constexpr StandPlace standPlaces[] = {{{0, 8, 52}, 0},     {{0, 8, -52}, 180},   {{72, 8, 0}, 90},
                                      {{-72, 8, 0}, 270},  {{80, 8, 60}, 52},    {{-80, 8, 60}, 308},
                                      {{80, 8, -60}, 128}, {{-80, 8, -60}, 232}, {{0, 0, 0}, 0}};

const StandPlace& PlaceOf(Direction inStand) { return standPlaces[Number(inStand)]; }

// Degrees from bottom to top for a camera that shows `inWidth` degrees from left to right; at least
// `inLeast`.
float AngleOfHeight(float inWidth, float inLeast, glm::vec2 inSize) {
    // The tangent of half the angle scales with the shape of the area: 90 degrees across an area
    // twice as wide as high become about 53 from bottom to top. The width must not be zero, which
    // callers check.
    float half = std::tan(glm::radians(inWidth / 2)) * inSize.y / inSize.x;
    return std::max(inLeast, glm::degrees(2 * std::atan(half)));
}

// Conditions that have been chosen stay with the match, since after it the career is a day further on.
MatchConditions GetConditions(const MatchManager& inMatch) {
    // FillStands stores the stage, so from then on each call returns what the match began with.
    if (const MatchStage* then = inMatch.GetStage()) return {.weather = then->weather, .time = then->time};
    const Game& game = *Game::instance;
    if (game.gameStateManager->GetState() == GameStateKind::NewGameState)
        return {}; // the first match is played in the sun
    MatchConditions::Occasion occasion;
    occasion.competition = App::instance->networkManager->GetCompetition();
    if (const CareerLeagueData* season = game.leagueManager->GetCareerLeagueData();
        season && season->leagueData)
        occasion.leagueMatch = occasion.leagueMatches = season->leagueData->GetMatchCountPerTeam();
    if (const MatchData* next = game.leagueManager->GetNextCareerMatchData())
        occasion.leagueMatch = next->r + 1;
    if (occasion.competition == CompetitionsDatabase::Competition::TournamentEvent)
        if (const auto* event = game.eventsManager->GetCurrentEvent())
            occasion.event = &EventsManager::GetEntry(*event);
    const auto& home = inMatch.GetHomeTeam().data->stadiumUserData;
    if (home) occasion.biome = home->biome;
    // Conditions that the home club has set are passed on as part of the occasion; Choose makes
    // the decision.
    if (home && home->conditionData) {
        occasion.stadiumWeather = home->conditionData->weather;
        occasion.stadiumTime = home->conditionData->time;
    }
    // The seed is the match's own, from its current frame or, before there is one, from the state
    // that is about to simulate it. In other cases the occasion keeps its default.
    if (FramePtr frame = inMatch.GetCurrentFrame())
        occasion.seed = frame->GetInputs().randomSeed;
    else if (game.gameStateManager->GetState() == GameStateKind::MatchSimulationState) // about to begin
        occasion.seed = game.gameStateManager->GetState<MatchSimulationState>()->GetSeed();
    return MatchConditions::Choose(occasion);
}

// Today's conditions at a stadium, the same whenever somebody looks.
MatchConditions GetTodaysConditions(const StadiumUserData& inRecord) {
    MatchConditions::Occasion today{.competition = CompetitionsDatabase::Competition::FriendlyMatch};
    today.biome = inRecord.biome;
    today.stadiumWeather = inRecord.conditionData ? inRecord.conditionData->weather : WeatherSetting::Sunny;
    // Whole days are added to the stadium's seed, so the choice changes at midnight UTC and
    // differs between stadiums with different seeds.
    today.seed = inRecord.seed + static_cast<int32_t>(Clock::DeviceUtcNow().ticks / TimeSpan::ticksPerDay);
    MatchConditions conditions = MatchConditions::Choose(today);
    // Set after the choice, and so in place of the time that was chosen.
    conditions.time = TimeSetting::Midday;
    return conditions;
}

// Building sites never count as alike, because they keep changing.
bool LookAlike(const StadiumStandUserData& inOne, const StadiumStandUserData& inOther) {
    return !inOne.buildJob && !inOther.buildJob && inOne.seatingId == inOther.seatingId &&
           inOne.claddingId == inOther.claddingId && inOne.roofId == inOther.roofId;
}

// The pitch wears with each match that earns a cash bonus.
float GetPitchWear() {
    // Each step may be absent while the career loads, and then the pitch is as new. A counter of 2
    // out of 5 gives a wear of 0.4.
    const Team* team = Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
    if (!team || !team->data || !team->data->freeRewardUserData) return 0;
    return static_cast<float>(team->data->freeRewardUserData->matchCashBonusCounter) /
           static_cast<float>(
               PlayFabInterfaces::FreeRewardDesignData::Instance().maxMatchCashBonusPerSession);
}

// Lets the camera draw in this area of the screen, and returns its size in device pixels.
glm::vec2 ShowIn(Camera& ioCamera, const Rectangle& inArea) {
    // Opposite corners give position and size. An area from (0, 480) that is 1080 by 960 on a
    // screen of 1080 by 1920 becomes the part {0, 0.25, 1, 0.5}. An empty area leaves the part
    // alone, but its size is still returned, so that callers can stop.
    auto corners = inArea.Corners();
    glm::vec2 screen = Canvas::ScreenSize(), low = corners[0], size = corners[2] - corners[0];
    if (size.x > 0 && size.y > 0) ioCamera.part = glm::vec4(low / screen, size / screen);
    return size;
}

bool IsComplete(const StadiumUserData* inRecord) {
    // A record with fewer than eight stands counts as none. Code further on reads stands with `at`
    // and relies on this.
    return inRecord && inRecord->sectionData.size() >= Stadium::standCount;
}

Surroundings::StandLevels GetLevels(const StadiumUserData& inRecord) {
    Surroundings::StandLevels levels{};
    for (size_t i = 0; i < levels.size(); i++)
        levels[i] = inRecord.sectionData.at(i).level;
    return levels;
}

}

void StadiumScene::Created() {
    ArtScene::Created();
    // New land changes what is reflected and what the still picture shows, so both are renewed.
    surroundings->onShown.ListenAlways([this] {
        weatherController->environment->Refresh();
        Redraw();
    });
    // Each change of state can alter the reach of the shadows, since it depends on whether the
    // light is baked. Reflections are captured after a bake has completed with a result, so that
    // they contain its light.
    surroundings->light->OnBakeStateChange.ListenAlways([this](RuntimeLightmapper::BakeState state) {
        FitShadows();
        if (state == RuntimeLightmapper::BakeState::Complete && surroundings->light->IsBaked())
            weatherController->environment->CaptureCubemap();
    });
}

void StadiumScene::OnEnter() {
    // The record may have changed while the scene was left. This comes before SetCamera, which
    // reads the height of the stands to choose its distance.
    if (mIsPlayerStadium) SetupOwnStadium(nullptr);
    SetCamera(CameraType::HomeScreenCamera);
    if (App::instance) UpdateQualityFeatures(*App::instance->qualityManager);
    // Done here as well as in OnUpdate, so that the first picture already has the right frame.
    FitCamera();
    ArtScene::OnEnter();
}

void StadiumScene::OnExit() {
    // Can be called without a match: what is off stays off, and the costly part is skipped.
    LeaveMatch();
    ArtScene::OnExit();
}

void StadiumScene::OnUpdate() {
    FitCamera();
    // During a match the methods that show an area do this for their own cameras.
    if (mIsFlying && !mIsInMatch) weatherController->ShowTo(*camera);
    // Cars drive wherever the land is seen, on devices that can draw it all the time; on others while it is
    // drawn anyway. In a grey picture they rest.
    const GraphicsQualityManager* quality = App::instance ? App::instance->qualityManager.get() : nullptr;
    // A match or a turning camera needs new pictures in any case, so cars cost little extra.
    bool isDrawnAnyway = mIsInMatch || orbitCamera->turnSpeed != 0;
    bool isDriving =
        quality && !camera->isGrey && (quality->ShowTraffic() || (isDrawnAnyway && quality->IsTownVisible()));
    if (isDriving) Drive();
}

// A still view is redrawn for the cars, but not in each frame: that would drain the battery of users who only
// look at their home screen.
void StadiumScene::Drive() {
    constexpr float secondsBetween = 1 / 15.0f;
    bool isStill = !mIsInMatch && camera->isStill;
    // Time is added up before the early return, and the whole sum goes to the cars. At 60 frames a
    // second they move about every fourth frame, by the time of all four, and so keep their speed.
    mSecondsWaited += Clock::FrameSeconds();
    if (isStill && (mSecondsWaited < secondsBetween || camera->IsUnderWay())) return;
    surroundings->vehicles->Drive(std::exchange(mSecondsWaited, 0.0f));
    if (isStill) camera->Refresh();
}

bool StadiumScene::IsReady() const { return surroundings->IsReady(); }
// True also if no light has been baked; it only says that there is nothing left to wait for.
bool StadiumScene::IsLit() const { return IsReady() && !surroundings->light->IsBakeRunning(); }

void StadiumScene::SetupOwnStadium(const Action& inOnComplete) {
    // Set even if there is nothing to show yet, so that entering the scene later tries again.
    mIsPlayerStadium = true;
    mPremadeStadiumID = noPremadeStadium;
    if (Game::instance && Game::instance->player)
        if (Team* team = Game::instance->player->GetTeam(); team && team->data)
            if (IsComplete(team->data->stadiumUserData.get()))
                return SetupStadium(*team, *team->data->stadiumUserData, inOnComplete);
    // Without a complete record the caller is told at once. SceneryManager, for one, would
    // otherwise count as resetting for good.
    if (inOnComplete) inOnComplete();
}

void StadiumScene::SetupOwnStadiumWithCustomSeed(int32_t inSeed, Biome inBiome, float inUrbanValue,
                                                 const Action& inOnComplete) {
    // A copy, so that trying out another landscape leaves the user's record as it is.
    StadiumUserData changed = *BaseGameManager::GetTeam().data->stadiumUserData;
    changed.seed = inSeed;
    changed.biome = inBiome;
    changed.urbanValue = inUrbanValue;
    SetupStadium(BaseGameManager::GetTeam(), changed, inOnComplete);
}

void StadiumScene::SetupStadiumForViewing(Team& inTeam, const Action& inOnComplete) {
    SetupMatch(inTeam, inOnComplete);
}

void StadiumScene::SetupCareerMatch(const MatchManager& inMatch) {
    if (Game::instance->leagueManager->IsNextOnNeutralGround(App::instance->networkManager->GetCompetition()))
        SetupSpecialStadium(inMatch.GetHomeTeam());
    else
        SetupMatch(inMatch.GetHomeTeam());
    // Has to follow the setup, which puts the ordinary conditions of the day into mToday. In a
    // match they are only remembered, and LeaveMatch applies them.
    mToday = GetConditions(inMatch);
    if (!mIsInMatch) SetConditions(mToday);
}

void StadiumScene::SetupReplay(const MatchManager& inMatch) {
    const MatchStage* then = inMatch.GetStage();
    // A record without a stage doesn't say where the match was played, so it is shown at the home
    // club's.
    if (!then || !then->isSpecialStadium) return SetupMatch(inMatch.GetTeamByID(0));
    SetupSpecialStadium(inMatch.GetTeamByID(0));
}

void StadiumScene::SetupSpecialStadium(Team& inHomeTeam) {
    int32_t id = PlayFabInterfaces::StadiumDesignData::Instance().specialStadiumID;
    const PremadeStadiumEntry* entry = PremadeStadiumDatabase::Get().GetEntry(id);
    if (!entry) {
        Log::Warning(fmt::format("Premade stadium with ID {} does not exist in the database", id));
        // SetupMatch sets both members for itself, so they are changed below only once the entry
        // is known to exist.
        return SetupMatch(inHomeTeam);
    }
    mIsPlayerStadium = false;
    mPremadeStadiumID = id;
    // The record is the special one's, but the home team still gives its colours and its
    // showpiece.
    SetupStadium(inHomeTeam, PremadeStadium::Read(*entry), nullptr);
}

void StadiumScene::UsePremadeStadium() {
    const auto* entry = PremadeStadiumDatabase::Get().GetEntry(
        PlayFabInterfaces::StadiumDesignData::Instance().specialStadiumID);
    // Goes through Preview, so the stands and colours change while the land and mPremadeStadiumID
    // stay.
    if (entry) Preview(PremadeStadium::Read(*entry));
}

void StadiumScene::SetupMatch(Team& inHomeTeam, const Action& inOnComplete) {
    // Both members are set even if the record is incomplete; the stands shown before then remain,
    // and the caller is told at once.
    mPremadeStadiumID = noPremadeStadium;
    mIsPlayerStadium = inHomeTeam.isPlayerTeam;
    if (inHomeTeam.data && IsComplete(inHomeTeam.data->stadiumUserData.get()))
        SetupStadium(inHomeTeam, *inHomeTeam.data->stadiumUserData, inOnComplete);
    else if (inOnComplete)
        inOnComplete();
}

// Takes the first part that the database finds for each category, piece and level, or ID 0 if
// there is none. The seed is fixed, so the same level gives the same stadium each time.
StadiumUserData StadiumScene::MakePlainStadium(int32_t inLevel) {
    StadiumUserData record;
    record.seed = 1;
    record.pitchData = std::make_shared<StadiumPitchUserData>();
    for (size_t i = 0; i < Stadium::standCount; i++) {
        auto find = [&](StadiumCategory category) {
            // The index is a valid direction because the count of eight leaves out None, for which
            // DirectionToPiece throws.
            auto parts = Databases::Get().stadiumDatabase->SearchStadiumEntries(
                category, Stadium::DirectionToPiece(static_cast<Direction>(i)), inLevel);
            return parts.empty() ? 0 : parts.front()->ID;
        };
        StadiumStandUserData& stand = record.sectionData.emplace_back();
        stand.level = inLevel;
        stand.seatingId = find(StadiumCategory::Seating);
        stand.claddingId = find(StadiumCategory::Cladding);
        stand.roofId = find(StadiumCategory::Roof);
    }
    return record;
}

void StadiumScene::SetupBenchmarkStadium() {
    GetObject().SetActive(true);
    camera->GetObject().SetActive(false);
    // Stadium, crowd and camera are fixed, so that each run draws the same view and times can be
    // compared.
    StadiumUserData stadium = MakePlainStadium(3);
    SetupStands(stadium);
    SetupLand(stadium, Biome::Temperate, nullptr);
    // Reads mStands, so SetupStands has to come first.
    Direction away = crowdController->SetupMatch(mStands, 1, 1, false);
    stadiumController->SetupBanners(true, away, 1, stadium.seed);
    crowdController->GetObject().SetActive(true);
    Transform& view = highlightsController3D->matchCamera->camera->GetObject().GetTransform();
    view.SetAngles({17, 0, 0});
    view.position = {25, 21, -69};
    // Follows the camera's position, on which it depends.
    stadiumController->ClearSight(view.position);
    surroundings->light->SetEnabled(false); // baked later, for the land that is seen
}

bool StadiumScene::PrepareMatch() { return highlightsController3D->matchCamera->camera->PrepareInTime(); }

void StadiumScene::DrawMatchOn(const std::shared_ptr<RenderTarget>& inTarget) {
    Camera& view = *highlightsController3D->matchCamera->camera;
    view.target = inTarget;
    view.Render();
    // Null gives the camera back to the screen; otherwise the match would go on being drawn into
    // the target.
    view.target = nullptr;
}

// Undoes the switches of SetupBenchmarkStadium. The plain stands remain in mStands, so the next
// setup finds a difference and builds the real ones.
void StadiumScene::LeaveBenchmark() {
    surroundings->light->CancelBake();
    surroundings->light->SetEnabled(true);
    crowdController->GetObject().SetActive(false);
    camera->GetObject().SetActive(true);
    GetObject().SetActive(false);
}

void StadiumScene::Preview(const StadiumUserData& inChanged, Direction inChosen) {
    // Shorter records are ignored, because the levels are read for all eight stands below.
    if (!IsComplete(&inChanged)) return;
    StadiumController::SetCustomColors(inChanged);
    // The preview replaces mStands, so the real stadium has to be set up again afterwards.
    // Conditions, showpiece and land stay as they were.
    SetupStands(inChanged);
    // The land is made for a larger stand once that is built, not for a preview.
    surroundings->MakeRoom(GetLevels(inChanged));
    ShowChosen(inChosen);
    Redraw();
}

void StadiumScene::ShowChosen(Direction inStand) {
    constexpr float fade = 0.5f;
    // No section has the direction None, so None takes the effect off all of them.
    for (auto& section : stadiumController->stadiumSections)
        section->ToggleSelectionEffect(section->direction == inStand);
    if (Screen* screen = Screen::Find())
        screen->values.Set("_SelectionFadeAmount", inStand == Direction::None ? 0 : fade);
}

// Every device has the temperate one; the others come with the extra content.
bool StadiumScene::IsDownloadableBiome(Biome inBiome) {
    return inBiome == Biome::Mediterranean || inBiome == Biome::Desert;
}

// Until its landscape has been downloaded, a stadium stands in the temperate one.
Biome StadiumScene::GetAvailableBiome(const Team& inTeam, const StadiumUserData& inRecord) {
    // Each setup gets a number of its own. A download that ends after a later setup finds another
    // number and does nothing, so it can't bring back a stadium that the user has left.
    int32_t setup = ++mSetups;
    if (inRecord.biome == Biome::None) return Biome::Temperate;
    AddressableManager& content = *App::instance->addressableManager;
    if (!IsDownloadableBiome(inRecord.biome) || content.AreAddressablesDownloaded()) return inRecord.biome;
    // The record is captured as a copy, because the caller's may be a temporary one, as that of
    // the special stadium is. Scene and team are held as references that can become null, and are
    // checked when the download ends.
    content.DownloadAddressables([self = Ref(*this), team = Ref(inTeam), record = inRecord, setup] {
        bool isThere = App::instance->addressableManager->AreAddressablesDownloaded();
        // Leads back here with the content in place, so this time the real biome is returned. No
        // action is passed on, because the caller's has gone with the temperate setup.
        if (isThere && self && team && self->mSetups == setup) self->SetupStadium(*team, record, nullptr);
    });
    return Biome::Temperate;
}

void StadiumScene::SetupStadium(const Team& inTeam, const StadiumUserData& inRecord,
                                const Action& inOnComplete) {
    // Still tells the caller that it is done, so that nobody waits for land that isn't made.
    if (DebugUtility::disableStadiumGeneration) {
        if (inOnComplete) inOnComplete();
        return;
    }
    StadiumController::SetStadiumColors(inTeam);
    // After the club's colours, since these replace some of them.
    StadiumController::SetCustomColors(inRecord);
    SetupStands(inRecord);
    ShowChosen(Direction::None);
    // Comes before the conditions, because it sets mBiome, which SetConditions passes on.
    SetupLand(inRecord, GetAvailableBiome(inTeam, inRecord), inOnComplete);
    mToday = GetTodaysConditions(inRecord);
    // The day's conditions are remembered in any case, but a running match keeps its own, and the
    // builder shows the default ones.
    if (!mIsInMatch) SetConditions(mIsStadiumViewEnabled ? MatchConditions() : mToday);
    const auto& looks = inTeam.data->teamCustomisationUserData;
    bool hasShowpiece = looks && looks->selectedCosmeticsIDs && !looks->selectedCosmeticsIDs->empty();
    // Of several chosen cosmetics the first is shown; -1 clears the pitch.
    SetCosmetics(hasShowpiece ? looks->selectedCosmeticsIDs->front() : -1);
    Redraw();
}

// The exchange hands out the former stands while mStands already has the new ones, so the two
// lists are compared and Setup gets the new. A stand with a building job never counts as alike, so
// such a stadium is built anew each time.
void StadiumScene::SetupStands(const StadiumUserData& inRecord) {
    // Unchanged stands stay, with the light that was baked on them.
    if (!std::ranges::equal(std::exchange(mStands, inRecord.sectionData), mStands, LookAlike))
        stadiumController->Setup(mStands);
    // A record without a pitch leaves the current one as it is.
    if (inRecord.pitchData) pitch->Setup(*inRecord.pitchData, GetPitchWear());
}

void StadiumScene::SetupLand(const StadiumUserData& inRecord, Biome inBiome, const Action& inOnComplete) {
    // This is the biome on show, which is the temperate one while the record's own is being
    // downloaded.
    mBiome = inBiome;
    surroundings->Show({.seed = inRecord.seed,
                        .urbanValue = inRecord.urbanValue,
                        .biome = inBiome,
                        .standLevels = GetLevels(inRecord)},
                       inOnComplete);
}

void StadiumScene::SetCosmetics(int32_t inId) {
    // An unchanged choice returns here, which saves a new bake.
    if (std::exchange(mCosmetics, inId) == inId) return;
    GameUtility::DestroyImmediateAllChildren(*pitchCentreTransform);
    if (inId < 0) return Redraw();
    const auto& entry = Databases::Get().cosmeticsDatabase->GetEntry(inId);
    auto& showpiece = pitchCentreTransform->AddChild(entry.name).Add<MeshRenderer>();
    showpiece.model = entry.GetPrefab();
    showpiece.materials = {"World:Inflatable"};
    showpiece.values.Set("_Shine", 1.0f);
    Redraw();
}

// For changes to the shapes or the light: the baked light, the sun's shadow and the camera's
// picture are all renewed. Where only the visibility changes, refreshing the camera is enough.
void StadiumScene::Redraw() {
    surroundings->light->StartBake();
    sun->Find<SunShadow>()->Refresh();
    camera->Refresh();
}

// Matches

void StadiumScene::EnterMatch(MatchManager& inMatch) {
    FillStands(inMatch);
    // Camera levels end at 3, so half of them is 0 or 1: levels 0 and 1 use 17 degrees and 72
    // metres, levels 2 and 3 use 19 and 74. The third view is left for the special stadium.
    const MatchView& view = matchViews[IsSpecialStadium() ? 2 : GetStadiumCameraLevel() / 2];
    highlightsController3D->matchCamera->startingPitch = view.pitch;
    highlightsController3D->matchCamera->startingDistance = view.distance;
    highlightsController3D->SetupManager(inMatch.matchHighlightManager, false);
    highlightsController3D->OnEnter(false);
}

void StadiumScene::FillStands(MatchManager& inMatch) {
    camera->GetObject().SetActive(false);
    // Set early, because FitShadows, SetConditions and UpdateQualityFeatures below read it.
    mIsInMatch = true;
    pitchCentreTransform->SetActive(false); // its showpiece would be in the way
    stadiumController->SetThrowsBannerShadow(false);
    pitch->GoOnBelowStands(true);
    FitShadows();
    if (!mStands.empty()) {
        // The crowd decides where the away fans sit, and that stand is then left out of the home
        // club's banners.
        Direction away = crowdController->SetupMatch(mStands, 1, 1, IsSpecialStadium());
        const auto& home = inMatch.GetHomeTeam().data->stadiumUserData;
        // Half of the special one belongs to each club.
        stadiumController->SetupBanners(true, IsSpecialStadium() ? Direction::None : away, 1,
                                        home ? home->seed : 0);
    }
    crowdController->UpdateTeamColors(inMatch.GetHomeTeam(), inMatch.GetAwayTeam());
    crowdController->GetObject().SetActive(true);
    // The spectators come in before the kick-off, and stay to the end.
    if (!inMatch.GetStage() && inMatch.GetCurrentTime() < 1) crowdController->FadeInCrowd();
    sponsorController->GetObject().SetActive(true);
    // Storing them in the match makes later calls, such as the one after the final whistle, return
    // the same weather and time. mToday isn't touched, and LeaveMatch goes back to it.
    MatchConditions conditions = GetConditions(inMatch);
    inMatch.SetStage(
        {.isSpecialStadium = IsSpecialStadium(), .weather = conditions.weather, .time = conditions.time});
    SetConditions(conditions);
    particles->Setup(mStands, 1);
    staff->Setup(inMatch.GetHomeTeam(), inMatch.GetAwayTeam());
    // Comes last: camera flashes depend on whether the new conditions are dark, and the staff on
    // mIsInMatch and on having been set up.
    UpdateQualityFeatures(*App::instance->qualityManager);
}

// Decides before which stand the teams line up. North is taken if both are equal or no stands are
// known.
bool StadiumScene::IsSouthHigher() const {
    auto getLevel = [&](Direction inStand) {
        return mStands.empty() ? 0 : mStands.at(static_cast<size_t>(Number(inStand))).level;
    };
    return getLevel(Direction::South) > getLevel(Direction::North);
}

void StadiumScene::ShowAfterMatch(MatchManager& inMatch) {
    // Needed even straight after a match, since leaving it may have emptied the stands.
    FillStands(inMatch);
    const Team& team = inMatch.GetPlayerTeam();
    lineUpView->SetupAfterMatch(team, inMatch.GetTeamResult(team), IsSouthHigher());
    lineUpView->GetObject().SetActive(true);
}

void StadiumScene::PlayPreMatchIntro(MatchManager& inMatch) {
    // Must come first, because the scraps further down ask for the weather that it sets.
    FillStands(inMatch);
    bool isSouth = IsSouthHigher();
    lineUpView->Setup(inMatch.GetHomeTeam(), inMatch.GetAwayTeam(), isSouth);
    lineUpView->GetObject().SetActive(true);
    ThrowScraps(inMatch.GetHomeTeam(), isSouth);
    // So far apart that neither hides the banner in the middle of the stand, which shows a badge, too.
    badges->Show(inMatch, {.middle = {0, 4.6f, isSouth ? -33.0f : 33.0f},
                           .yaw = isSouth ? 180.0f : 0.0f,
                           .apart = 22,
                           .size = 2.5f});
}

void StadiumScene::ThrowScraps(const Team& inHome, bool inIsSouth) {
    particlesContainer->GetTransform().position = {0, 8, inIsSouth ? -34 : 34};
    // The second of them takes the club's second colour, all others the first.
    for (size_t i = 0; i < scraps.size(); i++)
        scraps[i]->newest = scraps[i]->oldest = inHome.GetTeamColor(i == 1);
    // In other weather the container is switched off, so one left on from an earlier call doesn't
    // stay.
    particlesContainer->SetActive(weatherController->GetWeatherState() ==
                                  WeatherController::WeatherState::Clear);
}

void StadiumScene::OnKickOff(const MatchManager& inMatch) {
    // Above both teams, who run out of the tunnel.
    badges->Show(inMatch, {.middle = {0, 4.6f, -33}, .yaw = 180, .apart = 8, .size = 2.5f});
    badges->PlayOutro();
}

void StadiumScene::OnFinalWhistle(const MatchManager& inMatch) {
    constexpr glm::vec3 tunnel{0, 0, -35};
    constexpr float seconds = 12;
    const Team& team = inMatch.GetPlayerTeam();
    // A draw or a defeat of the user's team ends without any effects.
    if (inMatch.GetTeamResult(team) != MatchServices::Result::Win) return;
    particles->FireConfetti(tunnel, team.GetTeamColor(false), team.GetTeamColor(true));
    // The user's team may be the guest, so the flares go to whichever fans are its own.
    particles->LightFlares(team.IsHomeTeam(), tunnel, seconds);
}

// The fireworks are above the stand behind the team.
void StadiumScene::CelebrateTitle(const MatchManager& inMatch,
                                  CompetitionsDatabase::Competition inCompetition, int32_t inLeagueID) {
    constexpr float height = 12, fromCentre = 50; // metres
    // The same question as in ShowAfterMatch, so the champions stand where the team stood and the
    // fireworks rise behind them.
    bool isSouth = IsSouthHigher();
    lineUpView->SetupChampions(inMatch.GetPlayerTeam(), inCompetition, inLeagueID, isSouth);
    particles->FireFireworks({0, height, isSouth ? -fromCentre : fromCentre});
}

bool StadiumScene::CanShowMatch() const {
    try {
        // Asked for because it throws if the figures can't be had. The exception ends here as
        // false, so that the caller can do without the 3D match.
        highlightsController3D->figures->GetSkeleton();
        return true;
    } catch (const std::exception& problem) {
        Log::Warning(std::string("No match in the stadium: ") + problem.what());
        return false;
    }
}

void StadiumScene::SetConditions(const MatchConditions& inConditions) {
    // The last argument is true for a match and for the flight around the stadium, the two cases
    // in which the weather also follows a camera.
    weatherController->SetConditions(inConditions, mBiome, mIsInMatch || mIsFlying);
    // Read after the conditions are set, since the sky's colour depends on them.
    camera->background = weatherController->GetSkyColour();
    Redraw();
}

void StadiumScene::ShowUpgradeStadiumView(bool inValue, bool inIsFlying) {
    // Compared before the members are overwritten. Equal values skip SetConditions, whose Redraw
    // would start a new bake each time a screen opens.
    bool isSame = mIsStadiumViewEnabled == inValue && mIsFlying == inIsFlying;
    mIsStadiumViewEnabled = inValue;
    mIsFlying = inIsFlying;
    if (!isSame && !mIsInMatch) SetConditions(inValue ? MatchConditions() : mToday);
}

void StadiumScene::FocusSection(Direction inStand) {
    // None matches no section, so it leaves the pitch alone in sight.
    for (auto& section : stadiumController->stadiumSections)
        section->GetObject().SetActive(section->direction == inStand);
    pitch->GetObject().SetActive(inStand == Direction::None);
    // Only the picture is renewed: hiding stands doesn't change the baked light.
    camera->Refresh();
}

void StadiumScene::ResetFocus() {
    for (auto& section : stadiumController->stadiumSections)
        section->GetObject().SetActive(true);
    pitch->GetObject().SetActive(true);
    camera->Refresh();
}

void StadiumScene::ToggleGreyscale(bool inValue) { camera->isGrey = inValue; }

void StadiumScene::UpdateQualityFeatures(const GraphicsQualityManager& inQuality) {
    constexpr uint32_t town = 1u << townLayer;
    Camera& view = *highlightsController3D->matchCamera->camera;
    // Layers are bits: with the town the mask is 1 | 4 = 5, without it 1. The bit of
    // StadiumController::hiddenLayer, 2, is in neither, and that is how ClearSight takes stands
    // out of this view.
    view.layers = 1 | (inQuality.IsTownVisible() ? town : 0);
    view.samples = inQuality.UseSmoothEdges() ? 4 : 0;
    orbitCamera->isSmoothInMotion = inQuality.UseSmoothEdges();
    pitch->SetDetailed(inQuality.UseFullTextures());
    sun->Get<SunShadow>().SetEnabled(inQuality.UseShadows());
    weatherController->ShowClouds(inQuality.UseClouds());
    stadiumController->goalNets->SetEnabled(inQuality.UseGoalNets());
    crowdController->SetDensity(inQuality.GetCrowdDensity());
    crowdController->SetDetailed(inQuality.UseDetailedFigures());
    highlightsController3D->SetDetailed(inQuality.UseDetailedFigures());
    // Camera flashes are for dark conditions, so this has to be called again once the weather or
    // the time has changed.
    particles->ApplyQualitySettings(inQuality.UseAmbientParticles() && weatherController->IsDark());
    staff->GetObject().SetActive(mIsInMatch && inQuality.ShowPitchsideStaff());
}

// The smaller their area, the finer the shadows are. Those on the land are part of its baked light.
void StadiumScene::FitShadows() {
    float reach = mIsInMatch ? matchShadows : surroundings->light->IsBaked() ? standShadows : landShadows;
    // Refreshes the shadow only if the reach has changed, since this is called at every state of a
    // bake.
    if (std::exchange(sun->Find<SunShadow>()->reach, reach) != reach) sun->Find<SunShadow>()->Refresh();
}

// Users who have chosen the calm view only learn that there was a goal.
void StadiumScene::TriggerGoalAnimations(bool inIsHomeGoal) {
    if (Preferences::GetInt("Graphics_2DMode") == 1) return;
    highlightsController3D->matchCamera->Shake();
    crowdController->TriggerCrowdReaction(inIsHomeGoal);
    staff->OnGoal(inIsHomeGoal);
    constexpr float flareSeconds = 10;
    // The ball's place picks the fans near the goal that was scored.
    particles->LightFlares(inIsHomeGoal, highlightsController3D->ball->GetTransform().position, flareSeconds);
}

void StadiumScene::LeaveMatch() {
    highlightsController3D->OnExit();
    penaltyView->GetObject().SetActive(false);
    lineUpView->GetObject().SetActive(false);
    badges->GetObject().SetActive(false);
    particlesContainer->SetActive(false);
    particles->StopMatchParticles();
    staff->GetObject().SetActive(false);
    sponsorController->GetObject().SetActive(false);
    crowdController->GetObject().SetActive(false);
    camera->GetObject().SetActive(true);
    // What is above can be repeated at no cost. What follows ends in a new bake, so it is done
    // only if a match was really on.
    if (!std::exchange(mIsInMatch, false)) return;
    stadiumController->SetupBanners(false, Direction::None, 0, 0);
    pitchCentreTransform->SetActive(true);
    stadiumController->SetThrowsBannerShadow(true);
    pitch->GoOnBelowStands(false);
    // This and the next call read mIsInMatch, which is false by now, and so return to the wider
    // shadows and the day's conditions.
    FitShadows();
    SetConditions(mToday);
}

void StadiumScene::ShowMatchIn(const Rectangle* inArea) {
    MatchCamera& view = *highlightsController3D->matchCamera;
    // No area means that the match isn't seen, so its camera stops drawing.
    view.camera->SetEnabled(inArea);
    if (!inArea) return;
    view.SetShape(ShowIn(*view.camera, *inArea));
    weatherController->ShowTo(*view.camera);
    // The match's camera moves, so the stands that block it are found anew with each call.
    stadiumController->ClearSight(view.GetObject().GetTransform().WorldPosition());
}

const std::shared_ptr<Texture>& StadiumScene::GetMatchPicture() const {
    return highlightsController3D->matchCamera->camera->ScreenPicture();
}

void StadiumScene::ShowPenaltiesIn(const Rectangle* inArea) {
    // Degrees. The taker stands nearer than the goal.
    constexpr float goalInSight = 19.5f, leastHeight = 17.5f;
    penaltyView->GetObject().SetActive(inArea);
    // Always with the net, which is what they aim at.
    stadiumController->goalNets->SetEnabled(inArea || App::instance->qualityManager->UseGoalNets());
    if (!inArea) return;
    highlightsController3D->Hide();
    Camera& view = *penaltyView->camera;
    const Camera& match = *highlightsController3D->matchCamera->camera;
    // Taken over from the match's camera, which is the one that UpdateQualityFeatures sets.
    view.layers = match.layers;
    view.samples = match.samples;
    glm::vec2 size = ShowIn(view, *inArea);
    // An area that hasn't been laid out yet has no width, by which AngleOfHeight would divide.
    if (size.x <= 0) return;
    // In a square area the height is 19.5 degrees, too. In one twice as wide as high it would be
    // about 9.8, so the least height of 17.5 is used.
    view.fieldOfView = AngleOfHeight(goalInSight, leastHeight, size);
    weatherController->ShowTo(view);
    stadiumController->ClearSight(view.GetObject().GetTransform().WorldPosition());
}

void StadiumScene::ShowLineUpIn(const Rectangle* inArea, bool inLooksUp) {
    constexpr float rowInSight = 38; // degrees
    Camera& view = *lineUpView->camera;
    view.SetEnabled(inArea);
    // Set even without an area, so it is right when the camera is switched on again.
    lineUpView->looksUp = inLooksUp;
    if (!inArea) return;
    const Camera& match = *highlightsController3D->matchCamera->camera;
    view.layers = match.layers;
    view.samples = match.samples;
    glm::vec2 size = ShowIn(view, *inArea);
    // As for the penalties, an area without width is left out before the division.
    if (size.x <= 0) return;
    view.fieldOfView = AngleOfHeight(rowInSight, lineUpView->GetLeastHeight(), size);
    weatherController->ShowTo(view);
    stadiumController->ClearSight(view.GetObject().GetTransform().WorldPosition());
}

// Cameras

int32_t StadiumScene::GetStadiumCameraLevel() const {
    // The special stadium's level comes from its entry; for others, or if the entry is gone, the
    // highest stand counts. The limit of 3 keeps the result inside the tables of four poses that
    // it indexes.
    const auto* premade =
        IsSpecialStadium() ? PremadeStadiumDatabase::Get().GetEntry(mPremadeStadiumID) : nullptr;
    return std::min(premade ? premade->level : Stadium::GetHighestLevel(mStands),
                    static_cast<int32_t>(std::size(homePoses)) - 1);
}

void StadiumScene::SetCamera(CameraType inType, bool inResetPosition) {
    bool isHome = inType == CameraType::HomeScreenCamera;
    bool isBackground =
        inType == CameraType::ClubScreenCamera || inType == CameraType::MarketPlaceScreenCamera;
    if (isHome)
        SetRoom(840, homePanels + 140 * GetHomeGap());
    else
        SetRoom(0, isBackground ? fullPanels : 280);
    orbitCamera->allowsTouch = !isHome && !isBackground;
    bool turnsAtHome = isHome && Preferences::GetInt("Settings_AutoRotation", 0) == 1;
    bool isFlying = inType == CameraType::SequenceCamera;
    // At 9 degrees a second the flight takes 40 seconds for a full turn, and the home screen's
    // slow one takes 240.
    orbitCamera->turnSpeed = isFlying ? sequenceSpeed : turnsAtHome ? homeSpeed : 0;
    // Leaves the builder's view, which brings back the day's conditions. These screens don't have
    // to do it themselves.
    ShowUpgradeStadiumView(false, isFlying);
    // The home view jumps to its pose, so the panels' height jumps with it; FitCamera would
    // otherwise slide the picture after the jump.
    if (isHome) mPanelsSeen = mPanels;
    if (isHome)
        orbitCamera->JumpTo(GetHomePose(GetStadiumCameraLevel()));
    else if (inType == CameraType::StadiumSnapshotCamera)
        orbitCamera->JumpTo(snapshotPoses[GetStadiumCameraLevel()]);
    else if (isBackground)
        orbitCamera->JumpTo(FitToStadium(inType == CameraType::ClubScreenCamera ? clubPose : marketPose));
    else if (inResetPosition)
        orbitCamera->GlideTo(FitToStadium(isFlying ? sequencePose : builderPose));
}

OrbitCamera::Pose StadiumScene::FitToStadium(Pose inPose) const {
    // At level 3 the builder's distance of 365 becomes 467.2.
    inPose.distance *= builderDistances[GetStadiumCameraLevel()];
    return inPose;
}

// So close that the stand fills the view, with a part of its neighbours. There is room for its next level.
OrbitCamera::Pose StadiumScene::GetStandPose(Direction inStand, float inYaw, float inPitch) const {
    constexpr float heights[] = {0, 6, 20, 38};
    auto place = static_cast<size_t>(Number(inStand));
    // Framed for the next level, so a stand of level 1 is seen with the space of level 2, and one
    // of level 3 with its own. An index without a stand counts as level 1.
    int32_t level = place < mStands.size() ? std::clamp(mStands[place].level + 1, 1, 3) : 1;
    float depth = StandRows::GetDepth(level), height = heights[level];
    StadiumPiece piece = Stadium::DirectionToPiece(inStand);
    const Transform& edge = stadiumController->GetSection(inStand).GetObject().GetTransform();
    // For a corner the signs of its position give the diagonal, whatever its exact place is; sides
    // and ends use the direction they face.
    glm::vec3 outwards =
        piece == StadiumPiece::Corner ? glm::normalize(glm::sign(edge.position)) : edge.Forward();
    float width = piece == StadiumPiece::Side ? 118 : piece == StadiumPiece::End ? 90 : 18 + 1.4f * depth;
    // The target is the middle of the stand's depth and height. The distance at which the width
    // fills the angle of view is lengthened by half the depth and half the height, so that the
    // parts nearest to the camera fit in as well.
    return {edge.position + outwards * (depth / 2) + glm::vec3(0, height / 2, 0), inYaw, inPitch,
            width / 2 / std::tan(glm::radians(viewAngle / 2)) + depth / 2 + height / 2};
}

void StadiumScene::SetStadiumDevelopmentCamera(CameraState inState, Direction inStand) {
    using enum CameraState;
    ShowUpgradeStadiumView(true);
    orbitCamera->allowsTouch = true;
    orbitCamera->turnSpeed = 0;
    const StandPlace& stand = PlaceOf(inStand);
    // One value for each of the seven states, in the order of the enum; a new state needs its
    // value here.
    constexpr float panels[] = {740, 740, 740, 830, 560, 560, 830}; // by CameraState
    SetRoom(bottomBar, panels[Number(inState)]);
    switch (inState) {
    case RightFocus:
    case CenterFocus:
        return orbitCamera->GlideTo(FitToStadium(builderPose));
    case PieceFocus: {
        // The stand comes nearer to the middle, and the whole stadium stays in sight.
        Pose pose = FitToStadium(builderPose);
        // A small step of 8 percent: for the northern stand the target moves by {0, 0.64, 4.16}.
        pose.target += stand.pivot * 0.08f;
        return orbitCamera->GlideTo(pose);
    }
    // A yaw equal to the stand's outward direction looks at it from the pitch. 180 degrees more
    // look back from outside, and the other 25 make the view slanting.
    case PieceWithOffsetFocus:
        // From outside, where its walls are seen
        return orbitCamera->GlideTo(GetStandPose(inStand, stand.outwards + 205, 28));
    case PieceFromPitchFocus:
        // From the pitch, where its seats are seen below the roof
        return orbitCamera->GlideTo(GetStandPose(inStand, stand.outwards - 28, 30));
    case CenterCosmeticFocus:
        return orbitCamera->GlideTo(showpiecePose);
    case PitchFocus:
        return orbitCamera->GlideTo(pitchPose);
    }
}

glm::vec2 StadiumScene::GetScreenPoint(Direction inStand) const {
    return camera->ToScreen(PlaceOf(inStand).pivot);
}

// The stand where the line of sight comes down to the height of the lower rows.
Direction StadiumScene::FindStand(glm::vec2 inScreenPoint) const {
    glm::vec4 pixels = camera->PartInPixels();
    // From pixels to the range of -1 to 1 that the projection uses, within the camera's part of
    // the screen: the middle of that part becomes 0.
    glm::vec2 share = (inScreenPoint - glm::vec2(pixels)) / glm::vec2(pixels.z, pixels.w) * 2.0f - 1.0f;
    glm::mat4 toWorld = glm::inverse(camera->ProjectionMatrix() * camera->ViewMatrix());
    // The same point at both ends of the depth range gives the line of sight. Dividing by w undoes
    // the perspective.
    glm::vec4 nearest = toWorld * glm::vec4(share, -1, 1), farthest = toWorld * glm::vec4(share, 1, 1);
    glm::vec3 from = glm::vec3(nearest) / nearest.w, to = glm::vec3(farthest) / farthest.w;
    constexpr float height = 6;
    // The share of the way down to 6 metres: from a height of 100 to one of -100 it is 0.47.
    glm::vec3 hit = from + (to - from) * ((height - from.y) / (to.y - from.y));

    // Stands are looked for in a ring 50 metres wide around the ground.
    constexpr glm::vec2 inner = PitchGround::groundSize / 2.0f, outer = inner + 50.0f;
    using enum Direction;
    // A line that is level or rises doesn't come down to the stands. This is tested after the
    // division, whose result is then not used.
    if (to.y >= from.y || std::abs(hit.x) > outer.x || std::abs(hit.z) > outer.y) return None;
    bool isBeside = std::abs(hit.x) > inner.x, isBehind = std::abs(hit.z) > inner.y;
    if (isBeside && isBehind)
        return hit.z > 0 ? (hit.x > 0 ? NorthEast : NorthWest) : (hit.x > 0 ? SouthEast : SouthWest);
    if (isBehind) return hit.z > 0 ? North : South;
    if (isBeside) return hit.x > 0 ? East : West;
    // Neither beside nor behind, so the point is on the ground inside the stands.
    return None;
}

// Photos have shadows even on devices that are too slow to draw them all the time.
void StadiumScene::DrawPhoto(const std::shared_ptr<RenderTarget>& outPhoto) {
    SunShadow& shadow = *sun->Find<SunShadow>();
    // Remembered and put back below, so a slow device pays for the shadow in this one picture
    // only.
    bool isShown = shadow.IsEnabled();
    shadow.SetEnabled(true);
    camera->target = outPhoto;
    camera->Render();
    camera->target = nullptr;
    shadow.SetEnabled(isShown);
    // Finishes the target before the callers read their pixels from it.
    outPhoto->Finish();
}

Picture StadiumScene::RenderStadiumFrame(int inWidth, int inHeight) {
    // Moves the traffic on by two seconds, so that pictures taken in a row don't all show the same
    // cars.
    surroundings->vehicles->Drive(drivenBetweenPhotos);
    auto target = std::make_shared<RenderTarget>(inWidth, inHeight,
                                                 RenderTarget::Options{.hasDepth = true, .samples = 4});
    // FitCamera has fitted these three values to the screen and its panels. A photo fills its
    // whole target, so they are exchanged for plain ones and put back after drawing.
    glm::vec4 part = std::exchange(camera->part, {0, 0, 1, 1});
    glm::vec2 shift = std::exchange(camera->lensShift, {0, 0});
    // The angle of view is that of the width; the height follows from the shape of the picture.
    float half =
        std::tan(glm::radians(viewAngle / 2)) * static_cast<float>(inHeight) / static_cast<float>(inWidth);
    float angle = std::exchange(camera->fieldOfView, glm::degrees(2 * std::atan(half)));
    DrawPhoto(target);
    camera->part = part;
    camera->lensShift = shift;
    camera->fieldOfView = angle;
    return target->Read();
}

Picture StadiumScene::RenderPortrait(int inWidth, int inHeight) {
    Transform& place = camera->GetObject().GetTransform();
    // A copy of the whole placement, since the pose below writes into the camera's own. The user's
    // view is back before the next frame.
    const Transform before = place;
    snapshotPoses[GetStadiumCameraLevel()].Place(place);
    Picture picture = RenderStadiumFrame(inWidth, inHeight);
    place.SetLocal(before);
    return picture;
}

Picture StadiumScene::TakePhoto(const Rectangle& inArea) {
    surroundings->vehicles->Drive(drivenBetweenPhotos);
    const Screen& screen = Screen::Get();
    // Drawn as large as the screen with the current frame, so that the area on the screen matches
    // the same pixels in the target.
    auto target = std::make_shared<RenderTarget>(screen.Width(), screen.Height(),
                                                 RenderTarget::Options{.hasDepth = true, .samples = 4});
    DrawPhoto(target);
    auto corners = inArea.Corners();
    // Both corners are rounded and the size follows from them: edges at 10.4 and 110.6 become 10
    // and 111, a width of 101.
    glm::ivec2 low = glm::round(corners[0]), size = glm::ivec2(glm::round(corners[2])) - low;
    return target->Read(low.x, low.y, size.x, size.y);
}

void StadiumScene::SetRoom(float inBelow, float inPanels) {
    // If the room below changes, the picture changes its size at once, and the panels' height
    // jumps along. If only the panels change, FitCamera lets the picture glide after them.
    if (std::exchange(roomBelow, inBelow) != inBelow) mPanelsSeen = inPanels;
    mPanels = inPanels;
}

void StadiumScene::FitCamera() {
    const Screen* screen = Screen::Find();
    if (!screen) return;
    float height = static_cast<float>(screen->Height()) / Canvas::PixelsPerUnit();
    // At least half of the screen is kept for the picture. With 2400 units and 840 below, it has
    // 1560 and its part is {0, 0.35, 1, 0.65}.
    float view = std::max(height - roomBelow, height / 2);
    camera->part = {0, 1 - view / height, 1, view / height};
    // Covers a part of the remaining way that grows with the frame's time, about 11 percent at 60
    // frames a second. The limit of 1 keeps a long frame from overshooting, and the last unit is
    // skipped so that the movement ends.
    mPanelsSeen += (mPanels - mPanelsSeen) * std::min(1.0f, Clock::FrameSeconds() / followSeconds);
    if (std::abs(mPanels - mPanelsSeen) < 1) mPanelsSeen = mPanels;
    // Moves the stadium to the middle between the panels and the top bar. With panels of 1230 and
    // 840 below, that is (1230 - 128 - 840) / 2 = 131 units up, or 0.084 of a picture of 1560.
    camera->lensShift = {0, (mPanelsSeen - topBar - roomBelow) / 2 / view};
    // The angle of view belongs to the canvas's width, so a taller picture shows more above and
    // below at the same scale.
    float half = std::tan(glm::radians(viewAngle / 2)) * view / Canvas::width;
    camera->fieldOfView = glm::degrees(2 * std::atan(half));
}
