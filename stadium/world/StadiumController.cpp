/*
 * Gives the eight sections their stands, and places what surrounds the pitch: goals, flags,
 * boards, dugouts, floodlights and the banner. Setup is the entry for a whole stadium; the goals
 * and the rest are made anew only when its highest level changes. Colours don't go through the
 * sections but through values of the screen that all shaders share. SetStadiumColors has to come
 * before SetCustomColors, because it writes the seats' colour, which the latter replaces, and the
 * primary one, to which the latter falls back.
 */
#include "stadium/world/StadiumController.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "platform/base/SeededRandom.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "stadium/LowPoly.h"
#include "stadium/PitchDrawing.h"
#include "ui/club/EmblemRender.h"
#include "ui/framework/AudioBehaviour.h"
#include "ui/framework/UIColors.h"

#include <algorithm>
#include <glm/geometric.hpp>

COMPONENT_TYPE(StadiumController)

namespace {

constexpr float boardWidth = 7.5f;

// The crowd is heard from where it sits, so a large stadium is louder.
void SetupAudio(const StadiumUserData::Stands& inStands) {
    using Crowd = MultiSourceAudioBehaviour;
    // The cast gives null if the sound is of another kind, and then the loop doesn't run either.
    auto* crowd = dynamic_cast<Crowd*>(AudioManager::Get().GetSound(AudioManager::Sound::AmbientCrowd));
    if (crowd) crowd->ResetSources();
    for (size_t i = 0; crowd && i < inStands.size(); i++)
        crowd->SetSourceState(i, inStands[i].level > 0);
}

}

// Needs a record for each section's direction, since `at` throws for a shorter list.
void StadiumController::Setup(const StadiumUserData::Stands& inStands) {
    for (auto& section : stadiumSections)
        section->Setup(inStands.at(static_cast<size_t>(Number(section->direction))));
    // A pass of its own: by now all sections have their new stands, so none finds a neighbour that
    // is out of date.
    for (auto& section : stadiumSections)
        section->SetupBarriers();
    // West is towards negative x, so the banner moves outwards as the stand gets deeper. A section
    // at x = -60 with a depth of 20 puts it at -93.5.
    constexpr float fromWall = 13.5f;
    const StadiumSectionController& west = GetSection(Direction::West);
    emblemBanner->GetTransform().position.x =
        west.GetObject().GetTransform().position.x - west.GetDepth() - fromWall;
    SetupPeripherals(Stadium::GetHighestLevel(inStands));
    SetupAudio(inStands);
}

// Changes this one section and nothing around it: barriers, banner, floodlights and the sound of
// the crowd stay as Setup has left them.
void StadiumController::SetupCustomBuilding(Direction inStand, int32_t inStyle, std::string_view inType,
                                            int32_t inLevel) {
    GetSection(inStand).Setup(
        StadiumUserData::MakeStand(*Databases::Get().stadiumDatabase, inStand, inStyle, inType, inLevel));
}

void StadiumController::SetupBanners(bool inEnabled, Direction inExcluded, float inPercentage,
                                     int32_t inSeed) {
    // One generator goes through the sections in the order of their list, so the same seed leads
    // to the same choice again; another order would change it.
    SeededRandom random(inSeed);
    for (auto& section : stadiumSections)
        section->SetBannersAndFlags(inEnabled && section->direction != inExcluded, inPercentage, random);
}

void StadiumController::ClearSight(glm::vec3 inCamera) {
    for (auto& section : stadiumSections) {
        glm::vec3 place = section->GetObject().GetTransform().WorldPosition();
        // Sides and ends lie on an axis, corners on neither. For a corner the direction away from
        // the middle is used in place of its own forward one.
        bool isCorner = place.x != 0 && place.z != 0;
        glm::vec3 outwards = isCorner ? glm::normalize(place) : section->GetObject().GetTransform().Forward();
        // Positive if the camera is beyond the stand's place. For a stand at z = 40 that looks
        // along positive z, a camera at z = 60 hides it and one at z = 30 brings it back.
        bool isBefore = glm::dot(inCamera - place, outwards) > 0;
        section->SetLayer(isBefore ? hiddenLayer : 0);
        auto side = static_cast<size_t>(Number(section->direction));
        // Only the first four directions have boards of their own, so corners are skipped.
        if (side < pitchsides.size()) pitchsides[side]->layer = isBefore ? hiddenLayer : 0;
    }
}

void StadiumController::SetThrowsBannerShadow(bool inValue) {
    emblemBanner->Find<MeshRenderer>()->moves = !inValue;
}

void StadiumController::SetupPeripherals(int32_t inLevel) {
    // The new level is stored and compared with the old one in one step. The initial -1 matches no
    // level, so the first call builds everything.
    if (std::exchange(mPeripheralsLevel, inLevel) == inLevel) return;
    // The pieces hold plain pointers, so this list has to keep the meshes alive until they are
    // combined at the end.
    std::vector<std::shared_ptr<Mesh>> meshes;
    std::map<Direction, std::vector<Mesh::Piece>> pieces; // None is what belongs to no side
    std::vector<Mesh::Piece> nets;
    using enum Direction;
    auto add = [&](const std::string& model, glm::vec3 place, float turn, Direction side = None) {
        const auto& mesh = meshes.emplace_back(Mesh::Get(model));
        pieces[side].push_back({mesh.get(), 0, LowPoly::Place(place, turn)});
    };
    const auto& database = *Databases::Get().stadiumPeripheralsDatabase;
    using enum StadiumPeripheral::Category;
    // The results are used without a check: the database needs a board and a goal for each level,
    // 0 included.
    std::string board = database.SearchPeripheralForLevel(SponsorBoard, inLevel)->model;
    std::string goal = database.SearchPeripheralForLevel(GoalPost, inLevel)->model;
    glm::vec2 half = pitchSize / 2.0f;
    for (float side : {-1.0f, 1.0f}) {
        float outwards = side > 0 ? 90.0f : 270.0f;
        add(goal, {side * half.x, 0, 0}, outwards);
        const auto& net = meshes.emplace_back(Mesh::Get("goal_net"));
        nets.push_back({net.get(), 0, LowPoly::Place({side * half.x, 0, 0}, outwards)});
        for (float end : {-1.0f, 1.0f})
            add("corner_flag", {side * half.x, 0, end * half.y}, 0);
        // Fourteen boards on each long side, from -48.75 to 48.75 in steps of 7.5.
        for (float x = -48.75f; x < 50; x += boardWidth)
            add(board, {x, 0, side * (half.y + 3.5f)}, side > 0 ? 0.0f : 180.0f, side > 0 ? North : South);
        // Of the nine places from -30 to 30 only the one at 0 is left out, behind the goal.
        for (float z = -30; z < 31; z += boardWidth)
            if (std::abs(z) > 5)
                add(board, {side * (half.x + 4.5f), 0, z}, side > 0 ? 90.0f : 270.0f, side > 0 ? East : West);
        add("dugout", {side * 14, 0, -half.y - 4.6f}, 180, South); // where the teams come from
        // Masts move outwards with the level, to leave room for the stands: at level 2 they are 26
        // further out, at x = 98 and z = 78. There are three models, so level 0 uses the first.
        float out = static_cast<float>(inLevel) * 13;
        std::string mast = "floodlight_" + std::to_string(std::clamp(inLevel, 1, 3));
        for (float end : {-1.0f, 1.0f})
            add(mast, {side * (72 + out), 0, end * (52 + out)},
                (side > 0 ? 0.0f : 90.0f) + (end > 0 ? 45.0f : 135.0f));
    }
    peripherals->SetMesh(Mesh::Combine(pieces[None]));
    goalNets->SetMesh(Mesh::Combine(nets));
    for (size_t side = 0; side < pitchsides.size(); side++)
        pitchsides[side]->SetMesh(Mesh::Combine(pieces[static_cast<Direction>(side)]));
}

void StadiumController::SetStadiumColors(const Team& inTeam) {
    // A club without its looks keeps the colours that were set before.
    if (!inTeam.data || !inTeam.data->teamCustomisationUserData) return;
    if (EmblemRender::instance) EmblemRender::instance->Render(inTeam);
    const TeamCustomisationUserData& looks = *inTeam.data->teamCustomisationUserData;
    SetStadiumColors(Team::GetTeamColor(looks, true, false), Team::GetTeamColor(looks, true, true));
}

void StadiumController::SetStadiumColors(Colour inPrimary, Colour inSecondary) {
    ShaderValues& values = Screen::Get().values;
    values.Set("_Primary", inPrimary);
    values.Set("_Secondary", inSecondary);
    values.Set("_SeatColor", inPrimary);
}

void StadiumController::SetCustomColors(const StadiumUserData& inStadium) {
    Screen* screen = Screen::Find();
    if (!screen) return;
    constexpr const char* names[] = {"_SeatColor", "_CladdingColor", "_RoofColor"};
    // What isn't chosen has to be written too, since the values still hold the last stadium's
    // colours. Seats go back to the club's first colour, walls and roof to zero.
    const auto* primary = screen->values.Find("_Primary");
    const ShaderValues::Value unpainted = glm::vec4(0);
    const auto& colours = UIColors::Instance().kitColors;
    for (size_t i = 0; i < std::size(names); i++) {
        auto chosen = static_cast<size_t>(inStadium.GetColours()[i]); // -1 becomes larger than any index
        if (chosen < colours.size())
            screen->values.Set(names[i], colours[chosen]);
        else
            screen->values.Set(names[i], i == 0 && primary ? *primary : unpainted);
    }
}
