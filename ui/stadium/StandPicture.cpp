#include "ui/stadium/StandPicture.h"

#include "data/Databases.h"
#include "platform/draw/CommandBuffer.h"
#include "platform/draw/ModelFile.h"
#include "platform/draw/Screen.h"
#include "stadium/LowPoly.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <fmt/format.h>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>

namespace {

constexpr glm::ivec2 pictureSize{360, 280};
constexpr Colour sky{0.663f, 0.765f, 0.706f, 1};
constexpr glm::vec3 aside{4000, 0, 4000}; // where no shadow of the scene falls

Sprite Draw(std::initializer_list<int32_t> inPieces) {
    CommandBuffer buffer;
    auto target = std::make_shared<RenderTarget>(pictureSize.x, pictureSize.y,
                                                 RenderTarget::Options{.hasDepth = true, .samples = 4});
    buffer.SetTarget(target);
    buffer.ClearColour(sky);
    buffer.ClearDepth();

    auto material = Material::Get("World");
    Mesh::Bounds bounds{glm::vec3(1e6f), glm::vec3(-1e6f)};
    std::vector<std::shared_ptr<Mesh>> meshes;
    std::string name = "stand";
    for (int32_t id : inPieces) {
        name += " " + std::to_string(id);
        std::string model = id == -1 ? "" : Databases::Get().stadiumDatabase->GetStadiumEntry(id).model;
        if (model.empty() || !ModelFile::Has(model)) continue;
        const auto& mesh = meshes.emplace_back(Mesh::Get(model));
        bounds.low = glm::min(bounds.low, mesh->GetBounds().low);
        bounds.high = glm::max(bounds.high, mesh->GetBounds().high);
    }
    if (meshes.empty()) return Sprite();
    // From outside, half from above: the walls are what differs most
    glm::vec3 middle = aside + (bounds.low + bounds.high) / 2.0f;
    float reach = glm::length(bounds.high - bounds.low) / 2;
    glm::vec3 eye = middle + glm::normalize(glm::vec3(-0.62f, 0.6f, 1)) * reach * 4.2f;
    buffer.SetCamera(glm::lookAt(eye, middle, glm::vec3(0, 1, 0)),
                     glm::perspective(glm::radians(24.0f), 360.0f / 280.0f, reach, reach * 8));
    for (const auto& mesh : meshes)
        buffer.Draw(mesh, 0, LowPoly::Place(aside), material);
    buffer.Execute();

    if (const auto* colour = Screen::Get().values.Find("_Primary"))
        if (const auto* rgb = std::get_if<glm::vec4>(colour))
            name += fmt::format(" {:.2f} {:.2f} {:.2f}", rgb->x, rgb->y, rgb->z);
    return Sprite(name, target->GetTexture());
}

}

Sprite StandPicture::Draw(const StadiumDatabaseGroupEntry& inLook) {
    return ::Draw({inLook.seatingID, inLook.claddingID, inLook.roofID});
}

Sprite StandPicture::Draw(const StadiumStandUserData& inStand) {
    return ::Draw({inStand.seatingId, inStand.claddingId, inStand.roofId});
}
