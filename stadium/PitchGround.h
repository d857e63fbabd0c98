#pragma once
// The pitch as it lies in the stadium: mown stripes and white lines. Metres; the centre spot is the object's
// place, the goals stand to the east and west.

#include "platform/draw/MeshRenderer.h"

class PitchGround : public MeshRenderer {
public:
    COMPONENT(PitchGround, MeshRenderer)

    // With the grass around the touchlines.
    static constexpr glm::vec2 groundSize{120, 80};

    void Draw(View& ioView) override;
};
