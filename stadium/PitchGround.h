#pragma once
// The pitch as it lies in the stadium: mown stripes and white lines. Metres; the centre spot is the object's
// place, the goals stand to the east and west.

#include "platform/draw/MeshRenderer.h"
#include "platform/ui/Sprite.h"

struct StadiumPitchDatabaseEntry;

class PitchGround : public MeshRenderer {
public:
    COMPONENT(PitchGround, MeshRenderer)

    // With the grass around the touchlines.
    static constexpr glm::vec2 groundSize{120, 80};

    // How the grass is mown: by the ids of StadiumPitchDatabase.
    void SetPattern(int32_t inId);
    // A whole pitch mown so, from above.
    static Sprite Draw(const StadiumPitchDatabaseEntry& inEntry);

    void Draw(View& ioView) override;

private:
    int32_t mPattern = 0;
};
