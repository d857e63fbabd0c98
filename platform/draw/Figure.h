#pragma once
// A mesh that follows bones, which are objects below it. As the bones stand when the figure first comes on,
// the mesh has its own shape.
//
// The second texture coordinates of a vertex name its bones: x is the number of one; y the number of a second
// and, behind the point, that one's share.

#include "platform/draw/MeshRenderer.h"
#include "platform/scene/Object.h"

class Figure : public MeshRenderer {
public:
    COMPONENT(Figure, MeshRenderer, bones)

    static constexpr size_t mostBones = 32;
    std::vector<Ref<Object>> bones;

    void Draw(View& ioView) override;

protected:
    void Created() override;

private:
    std::vector<glm::mat4> mToBones; // from the mesh, in its own shape
};
