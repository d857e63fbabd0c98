/*
 * Bends a mesh with its bones: Created keeps the way from the mesh to each bone, and Draw joins it
 * with where the bones are now. The two lists are matched by index, so the order of the bones must
 * not change in between.
 */
#include "platform/draw/Figure.h"

#include "platform/scene/Transform.h"

COMPONENT_TYPE(Figure)

void Figure::Created() {
    if (bones.size() > mostBones) throw std::logic_error("Too many bones: " + GetObject().Name());
    glm::mat4 place = Transform::WorldMatrix(GetObject());
    for (auto& bone : bones)
        mToBones.push_back(glm::inverse(Transform::WorldMatrix(*bone)) * place);
}

void Figure::Draw(View& ioView) {
    std::vector<glm::vec4> rows;
    glm::mat4 fromWorld = glm::inverse(Transform::WorldMatrix(GetObject()));
    for (size_t i = 0; i < mToBones.size(); i++) {
        // Transposing turns rows into columns. The fourth row is 0, 0, 0, 1 for such placements,
        // so three vectors per bone suffice.
        glm::mat4 columns = glm::transpose(fromWorld * Transform::WorldMatrix(*bones[i]) * mToBones[i]);
        rows.insert(rows.end(), {columns[0], columns[1], columns[2]});
    }
    values.Set("_Bones", std::move(rows));
    MeshRenderer::Draw(ioView);
}
