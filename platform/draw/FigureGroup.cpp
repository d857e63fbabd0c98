/*
 * Draws many figures with one call per mesh, by way of a texture that holds a row of bones and
 * colours for each figure. The opaque round fills this texture and draws the meshes that the
 * figures wear; the transparent round draws only shadows and reads the same texture, so it has to
 * come second.
 */
#include "platform/draw/FigureGroup.h"

COMPONENT_TYPE(FigureGroup)

namespace {

// The rows of the figures to draw, four to a vector as the shaders expect them.
std::vector<glm::vec4> PackRows(std::span<const size_t> inRows) {
    // Rounded up: 5 rows take 2 vectors. The places left over aren't drawn, as DrawMany gets the
    // true number of rows.
    std::vector<glm::vec4> packed((inRows.size() + 3) / 4);
    for (size_t i = 0; i < inRows.size(); i++)
        packed[i / 4][static_cast<int>(i % 4)] = static_cast<float>(inRows[i]);
    return packed;
}

}

void FigureGroup::Draw(View& ioView) {
    if (figures.empty()) return;
    if (!ioView.isTransparentRound) CopyPoses();
    ShaderValues values;
    values.Set("_Figures", mPoses);
    // The colours follow the bones: with 20 bones they start at texel 60.
    values.Set("_FirstColour", static_cast<float>(GetSkeleton().BoneCount() * 3));
    auto draw = [&](const std::shared_ptr<Mesh>& mesh, const std::string& look, auto isSeen) {
        std::vector<size_t> rows;
        for (size_t i = 0; i < figures.size(); i++)
            if (figures[i].isShown && isSeen(figures[i]) &&
                glm::distance(figures[i].place[3], ioView.camera[3]) >= nearest)
                rows.push_back(i);
        if (rows.empty()) return;
        // `values` is reused for each mesh; DrawMany takes it by value, so steps recorded earlier
        // keep their own rows.
        values.Set("_Rows", PackRows(rows));
        ioView.buffer.DrawMany(mesh, rows.size(), Material::Get(look), values);
    };
    auto& meshes = GetSkeleton().GetMeshes();
    if (ioView.isTransparentRound) {
        if (!shadowMaterial.empty())
            draw(meshes[GetSkeleton().FindMesh(shadowMesh)], shadowMaterial, [](auto&) { return true; });
        return;
    }
    // Bit i stands for mesh i: a figure with `wears` = 5 appears in meshes 0 and 2.
    for (size_t i = 0; i < meshes.size(); i++)
        draw(meshes[i], material, [&](const Figure& figure) { return figure.wears >> i & 1; });
}

void FigureGroup::CopyPoses() {
    const Skeleton& bones = GetSkeleton();
    size_t width = bones.BoneCount() * 3 + colourSlots;
    std::vector<glm::vec4> texels(width * figures.size());
    for (size_t i = 0; i < figures.size(); i++) {
        const Figure& figure = figures[i];
        // A hidden figure still keeps its row, because Draw uses the index in `figures` as the row
        // number.
        if (!figure.isShown) continue;
        std::span row = std::span(texels).subspan(i * width, width);
        bones.Place(figure.pose, figure.place, row);
        std::ranges::copy(figure.colours, row.end() - colourSlots);
    }
    auto height = static_cast<int>(figures.size());
    // The texture is written again in place until the number of figures changes.
    if (!mPoses || mPoses->Height() != height)
        mPoses = std::make_shared<Texture>(static_cast<int>(width), height,
                                           Texture::Options{.holdsNumbers = true});
    mPoses->WriteNumbers(texels);
}
