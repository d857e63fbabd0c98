#pragma once
// One of the eight stands: the models of its seating, cladding and roof, or its building site, and the walls
// beside lower neighbours. It stands at its object, which faces outwards from the pitch.

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"
#include "stadium/world/Stadium.h"

class Mesh;
class SeededRandom;

class StadiumSectionController : public Component {
public:
    // Which of two mirrored models fits here
    CLASS_ENUM(Handed, None, Left, Right)
    COMPONENT(StadiumSectionController, Component, direction, leftNeighbour, rightNeighbour, hasEntrance,
              handed)

    Direction direction = Direction::North;
    Ref<StadiumSectionController> leftNeighbour, rightNeighbour; // as seen from the pitch; corners need none

    bool hasEntrance = false; // the main one
    Handed handed = Handed::None;

    void Setup(const StadiumStandUserData& inStand);
    void SetupBarriers(); // once all stands are there
    // Shows this share of the banners and flags that home fans may bring, until the next Setup.
    void SetBannersAndFlags(bool inEnabled, float inPercentage, SeededRandom& ioRandom);
    const std::shared_ptr<Mesh>& GetFlags() const { return mFlags; } // null without any
    void ToggleSelectionEffect(bool inValue); // keeps its colours while all others are pale
    void SetLayer(int32_t inLayer);           // for cameras that don't see all
    int32_t GetLayer() const { return mLayer; }
    bool IsBeingBuilt() const { return mIsBeingBuilt; }
    int32_t GetLevel() const { return mLevel; }
    float GetDepth() const;                     // from the pitch to the outer wall, in its middle
    bool IsCurved() const { return mIsCurved; } // its middle lies further from the pitch

private:
    std::string GetModelString(const StadiumDatabaseEntry& inEntry, bool inBuildState, Handed inHanded) const;
    void SetupBuildingSite(const std::string& inScaffolding, float inProgress01);
    Object* Place(const std::string& inModel); // null if there is none
    Object& Add(const std::string& inModel);
    const char* GetMaterial() const;
    void Clear();

    std::shared_ptr<Mesh> mFlags;
    int32_t mLevel = 0;
    int32_t mLayer = 0;
    bool mIsSelected = false;
    bool mIsBeingBuilt = false;
    bool mIsCurved = false;
};
