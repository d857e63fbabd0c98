#pragma once
// The pitch as it lies in the stadium: mown stripes and white lines. Metres; the centre spot is the object's
// place, the goals stand to the east and west.

#include "platform/draw/MeshRenderer.h"
#include "platform/ui/Sprite.h"

struct PitchLook;
struct StadiumPitchDatabaseEntry;
struct StadiumPitchUserData;

class PitchGround : public MeshRenderer {
public:
    COMPONENT(PitchGround, MeshRenderer)

    // With the grass around the touchlines.
    static constexpr glm::vec2 groundSize{120, 80};

    // The record says how it is mown and what lies around it; `inWear` is from 0 to 1.
    void Setup(const StadiumPitchUserData& inRecord, float inWear);
    void SetDetailed(bool inValue);     // otherwise its picture is half as wide
    void GoOnBelowStands(bool inValue); // for matches, where stands in front of the camera are hidden
    // A picture of a whole pitch with this pattern, seen from above.
    static Sprite Draw(const StadiumPitchDatabaseEntry& inEntry);

    class Mowing; // draws its picture, over several frames
    bool Prepare() override;
    void Draw(View& ioView) override;

protected:
    void Disabled() override { mMowing = nullptr; }

private:
    struct Look {
        int32_t pattern = 0; // an id of StadiumPitchDatabase
        int wear = 0;        // in steps, so that few pitches are drawn
        int paving = -1;     // a colour of UIColors::kitColors; -1 for grass
        bool operator==(const Look&) const = default;
    };
    static constexpr int wearSteps = 4;

    void Forget();
    PitchLook GetPitchLook() const;

    Look mLook;
    bool mIsDetailed = true, mGoesOnBelowStands = false;
    std::shared_ptr<Mowing> mMowing;
};
