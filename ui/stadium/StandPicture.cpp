#include "ui/stadium/StandPicture.h"

#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "platform/draw/CommandBuffer.h"
#include "platform/draw/ModelFile.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/ui/Image.h"
#include "stadium/LowPoly.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <array>
#include <fmt/format.h>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <map>

COMPONENT_TYPE(UIStandPicture)

namespace {

constexpr glm::ivec2 largeSize{360, 280};
constexpr glm::ivec2 smallSize{270, 210}; // for long lists
constexpr Colour sky{0.663f, 0.765f, 0.706f, 1};
constexpr glm::vec3 aside{4000, 0, 4000}; // where no shadow of the scene falls

using Pieces = std::array<int32_t, 3>; // seats, walls, roof; -1 for none

struct View {
    bool isFromOutside = false;
    bool isPainted = true; // else walls and roof are as they were built, so that they can be told apart
    glm::ivec2 size = largeSize;
};

std::string NameOf(const Pieces& inPieces, const View& inView) {
    std::string name = fmt::format("stand {} {}", inView.size.x, inView.isFromOutside ? "outside" : "inside");
    for (int32_t id : inPieces)
        name += " " + std::to_string(id);
    std::vector<const char*> colours{"_Primary", "_SeatColor"};
    if (inView.isPainted) colours.insert(colours.end(), {"_CladdingColor", "_RoofColor"});
    for (const char* value : colours)
        if (const auto* colour = Screen::Get().values.Find(value))
            if (const auto* rgb = std::get_if<glm::vec4>(colour))
                name += fmt::format(" {:.2f} {:.2f} {:.2f} {:.0f}", rgb->x, rgb->y, rgb->z, rgb->w);
    return name;
}

// The models of seats, walls and roof; an empty name if there is no such piece.
using Models = std::vector<std::string>;

Models ModelsOf(const Pieces& inPieces, const View& inView) {
    Models models;
    for (int32_t id : inPieces) {
        const auto& part = Databases::Get().stadiumDatabase->GetStadiumEntry(id);
        // From inside, the walls of a corner would be a row of loose poles beside its seats.
        bool isHidden = part.category == StadiumCategory::Cladding &&
                        part.pieceType == StadiumPiece::Corner && !inView.isFromOutside;
        models.push_back(id != -1 && !isHidden && ModelFile::Has(part.model) ? part.model : std::string());
    }
    return models;
}

Sprite Draw(const Models& inModels, const std::string& inName, const View& inView = {}) {
    CommandBuffer buffer;
    auto target = std::make_shared<RenderTarget>(inView.size.x, inView.size.y,
                                                 RenderTarget::Options{.hasDepth = true, .samples = 4});
    buffer.SetTarget(target);
    buffer.ClearColour(sky);
    buffer.ClearDepth();

    auto material = Material::Get("World");
    Mesh::Bounds bounds{glm::vec3(1e6f), glm::vec3(-1e6f)};
    std::vector<std::pair<float, std::shared_ptr<Mesh>>> meshes;
    for (size_t i = 0; i < inModels.size(); i++) {
        if (inModels[i].empty()) continue;
        const auto& mesh = meshes.emplace_back(static_cast<float>(i), Mesh::Get(inModels[i])).second;
        bounds.low = glm::min(bounds.low, mesh->GetBounds().low);
        bounds.high = glm::max(bounds.high, mesh->GetBounds().high);
    }
    if (meshes.empty()) return Sprite();
    // Long stands would be thin lines: they are drawn shorter than they are.
    constexpr float longest = 40;
    float shorter = inView.isFromOutside ? 1.0f : std::min(1.0f, longest / (bounds.high.x - bounds.low.x));
    bounds.low.x *= shorter;
    bounds.high.x *= shorter;
    glm::vec3 middle = aside + (bounds.low + bounds.high) / 2.0f;
    float reach = glm::length(bounds.high - bounds.low) / 2;
    glm::vec3 towards(-0.9f, 0.62f, -1);
    if (inView.isFromOutside) {
        // The ends of a stand are open, as its neighbours close them. So a corner is seen from its round
        // side, and of a long wall only as much as fills the picture.
        glm::vec3 size = bounds.high - bounds.low;
        bool isLong = size.x > 1.5f * size.z;
        towards = isLong ? glm::vec3(-0.5f, 0.5f, 1) : glm::vec3(1, 0.45f, 1);
        if (isLong) reach = std::max(size.y, 0.8f * size.z) * 0.85f;
    }
    glm::vec3 eye = middle + glm::normalize(towards) * reach * 4.0f;
    buffer.SetCamera(glm::lookAt(eye, middle, glm::vec3(0, 1, 0)),
                     glm::perspective(glm::radians(24.0f), 360.0f / 280.0f, reach, reach * 20));
    // Whatever the weather, and however far away
    ShaderValues values;
    for (const char* name : {"_SnowAmount", "_WeatherValue", "_SelectionFadeAmount"})
        values.Set(name, 0.0f);
    values.Set("_FadeColor", glm::vec4(0));
    if (!inView.isPainted)
        for (const char* paint : {"_CladdingColor", "_RoofColor"})
            values.Set(paint, glm::vec4(0));
    for (const auto& [piece, mesh] : meshes) {
        values.Set("_Piece", piece);
        buffer.Draw(mesh, 0, glm::scale(LowPoly::Place(aside), glm::vec3(shorter, 1, 1)), material, values);
    }
    buffer.Execute();
    return Sprite(inName, target->GetTexture());
}

// The pictures drawn so far; all are dropped when there are too many.
std::map<std::string, Sprite>& Pictures() {
    constexpr size_t most = 40;
    static std::map<std::string, Sprite> pictures;
    if (pictures.size() > most) pictures.clear();
    return pictures;
}

}

std::optional<Sprite> StandPicture::Find(const StadiumDatabaseGroupEntry& inLook, bool inFromOutside) {
    static int64_t lastFrame = -1;
    Pieces pieces{inLook.seatingID, inLook.claddingID, inLook.roofID};
    View view{.isFromOutside = inFromOutside, .isPainted = false, .size = smallSize};
    std::string name = NameOf(pieces, view);
    auto& pictures = Pictures();
    if (auto known = pictures.find(name); known != pictures.end()) return known->second;
    if (std::exchange(lastFrame, Clock::FrameCount()) == Clock::FrameCount()) return std::nullopt;
    return pictures[name] = ::Draw(ModelsOf(pieces, view), name, view);
}

Sprite StandPicture::Draw(const StadiumStandUserData& inStand, bool inFromOutside) {
    Pieces pieces{inStand.seatingId, inStand.claddingId, inStand.roofId};
    View view{.isFromOutside = inFromOutside};
    std::string name = NameOf(pieces, view);
    Sprite& picture = Pictures()[name];
    if (picture == Sprite()) picture = ::Draw(ModelsOf(pieces, view), name, view);
    return picture;
}

Sprite StandPicture::Draw(const std::string& inModel) {
    Sprite& picture = Pictures()[inModel];
    if (picture == Sprite()) picture = ::Draw({inModel}, inModel);
    return picture;
}

void UIStandPicture::Show(const StadiumDatabaseGroupEntry& inLook) {
    mAwaited = &inLook;
    Step();
}

void UIStandPicture::Step() {
    if (!mAwaited) return;
    std::optional<Sprite> picture = StandPicture::Find(*mAwaited, isFromOutside);
    GetObject().Get<Image>().SetPicture(picture.value_or(Sprite()));
    if (picture) mAwaited = nullptr;
}
