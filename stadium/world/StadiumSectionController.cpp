/*
 * Builds a stand as child objects that carry one model each, and throws them all away when the
 * stand is set up anew. Setup reads the stand's record and notes its level, its curve and whether
 * work is going on; flags, depth and barriers go by these. SetupBarriers compares levels with the
 * neighbours, so they must have gone through Setup as well. Selection and layer outlast Setup:
 * they are kept in fields, and Add hands them to every new piece.
 */
#include "stadium/world/StadiumSectionController.h"

#include "data/Databases.h"
#include "platform/base/Log.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/ModelFile.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "stadium/world/StandFlags.h"
#include "stadium/world/StandRows.h"
#include "ui/framework/UILayout.h"

COMPONENT_TYPE(StadiumSectionController)

namespace {

constexpr const char* selectedMaterial = "World: Selected";
constexpr float walls = 1, roof = 2; // as the shader numbers them

// Gives a piece the colour that the owner has chosen for its kind.
void Paint(Object* inPiece, float inKind) {
    // Place returns null for a model that isn't there, and such a piece is passed over.
    if (inPiece) inPiece->Find<MeshRenderer>()->values.Set("_Piece", inKind);
}

}

// The barriers and flags go too, so both have to be made again afterwards.
void StadiumSectionController::Setup(const StadiumStandUserData& inStand) {
    Clear();
    const StadiumDatabase& database = *Databases::Get().stadiumDatabase;
    const StadiumDatabaseEntry& seating = database.GetStadiumEntry(inStand.seatingId);
    mLevel = seating.level;
    mIsCurved = seating.stadiumType == "Curved";
    // A job that is complete but still in the record counts as built.
    mIsBeingBuilt = inStand.buildJob && !inStand.buildJob->IsComplete();
    if (mIsBeingBuilt)
        return SetupBuildingSite(GetModelString(seating, true, handed), inStand.buildJob->GetProgress01());
    Place(GetModelString(seating, false, handed));
    Paint(Place(GetModelString(database.GetStadiumEntry(inStand.claddingId), false, handed)), walls);
    Paint(Place(GetModelString(database.GetStadiumEntry(inStand.roofId), false, handed)), roof);
    if (mLevel < 1 && Stadium::DirectionToPiece(direction) == StadiumPiece::End) Add("Terrace");
    if (!hasEntrance || mLevel < 1) return;
    Object& entrance = Add("MainEntrance");
    entrance.GetTransform().position.z = GetDepth();
    // The emblem is the second material. ToggleSelectionEffect replaces only the first, so the
    // emblem stays when the stand is chosen.
    entrance.Find<MeshRenderer>()->materials.emplace_back("Emblem");
}

// The entrance variant comes first and has no sides, so `inHanded` counts only without it. A
// mirrored model without a side given yields an empty name, for which Place adds nothing.
std::string StadiumSectionController::GetModelString(const StadiumDatabaseEntry& inEntry, bool inBuildState,
                                                     Handed inHanded) const {
    if (inEntry.hasEntranceVarient && hasEntrance) return inEntry.GetEntranceVarientModelString(inBuildState);
    if (!inEntry.hasHandedModel) return inEntry.GetModelString(inBuildState);
    if (inHanded == Handed::Left) return inEntry.GetLeftHandedModelString(inBuildState);
    if (inHanded == Handed::Right) return inEntry.GetRightHandedModelString(inBuildState);
    Log::Error("Error Occured: Stand that doesn't have handedness has been given a handed model.");
    return {};
}

void StadiumSectionController::SetBannersAndFlags(bool inEnabled, float inPercentage,
                                                  SeededRandom& ioRandom) {
    mFlags = nullptr;
    if (inEnabled && mLevel > 0 && !mIsBeingBuilt)
        mFlags =
            MakeStandFlags(Stadium::DirectionToPiece(direction), mLevel, mIsCurved, inPercentage, ioRandom);
}

float StadiumSectionController::GetDepth() const {
    bool isSide = Stadium::DirectionToPiece(direction) == StadiumPiece::Side;
    // The bow is full in the middle of a curved stand, which is where the depth is measured.
    return StandRows::GetDepth(mLevel) + (mIsCurved ? StandRows::GetBow(isSide) : 0);
}

// The scaffolding grows with the work.
void StadiumSectionController::SetupBuildingSite(const std::string& inScaffolding, float inProgress01) {
    StadiumPiece piece = Stadium::DirectionToPiece(direction);
    bool isCorner = piece == StadiumPiece::Corner;
    // Parts are 20 apart around the middle: the six of a side are at x = -50, -30, -10, 10, 30 and
    // 50, the four of an end from -30 to 30.
    int parts = piece == StadiumPiece::Side ? 6 : isCorner ? 1 : 4;
    auto put = [&](const std::string& model, glm::vec3 place, float turn = 0) -> Transform* {
        Object* object = Place(model);
        if (!object) return nullptr;
        object->GetTransform().position = place;
        object->GetTransform().SetAngles({0, turn, 0});
        return &object->GetTransform();
    };
    glm::vec3 middle = isCorner ? glm::vec3(10, 0, 10) : glm::vec3(0, 0, 8);
    float turn = isCorner ? 45.0f : 0.0f;
    for (int i = 0; i < parts; i++) {
        float x = 20 * (static_cast<float>(i) - static_cast<float>(parts - 1) / 2);
        // From 0.3 of its height at the start, through 0.65 at half the work, to its full height.
        if (Transform* part = put(inScaffolding, middle + glm::vec3(x, 0, 0), turn))
            part->scale.y = 0.3f + 0.7f * inProgress01;
        // One for every two parts, set between them: along a side at x = -40, 0 and 40.
        if (i % 2 == 0) put("building_site", middle + glm::vec3(x + (isCorner ? 0 : 10), 0.05f, 4), turn);
    }
    put("crane", middle + glm::vec3(4, 0, 14), 120);
}

// Call it once after each Setup, since it doesn't remove walls that it placed before.
void StadiumSectionController::SetupBarriers() {
    StadiumPiece piece = Stadium::DirectionToPiece(direction);
    if (mIsBeingBuilt || mLevel < 1 || piece == StadiumPiece::Corner) return;
    float half = piece == StadiumPiece::Side ? 60 : 40;
    for (auto& [neighbour, side, x] :
         {std::tuple(leftNeighbour, Handed::Left, -half), std::tuple(rightNeighbour, Handed::Right, half)}) {
        auto* other = neighbour.Find();
        // The higher stand places the wall, so a gap never gets two, and equal neighbours get
        // none.
        if (!other || other->mLevel >= mLevel) continue;
        const auto& wall = Databases::Get().stadiumDatabase->GetBarrier(piece, mLevel, other->mLevel);
        // Which end of the stand it is decides between the mirrored models, not the stand's own
        // `handed`.
        if (Object* barrier = Place(GetModelString(wall, false, side))) {
            barrier->GetTransform().position.x = x;
            Paint(barrier, walls);
        }
    }
}

void StadiumSectionController::ToggleSelectionEffect(bool inValue) {
    if (std::exchange(mIsSelected, inValue) == inValue) return;
    // The fade starts from zero whenever a stand becomes selected.
    if (inValue && Screen::Find()) Material::Get(selectedMaterial)->values.Set("_SelectionFadeAmount", 0.0f);
    for (size_t i = 0; i < GetObject().ChildCount(); i++)
        if (auto* renderer = GetObject().Child(i).Find<MeshRenderer>()) {
            renderer->materials.at(0) = GetMaterial();
            renderer->SetMaterials({});
        }
}

const char* StadiumSectionController::GetMaterial() const { return mIsSelected ? selectedMaterial : "World"; }

void StadiumSectionController::SetLayer(int32_t inLayer) {
    // The layer is kept even while there are no pieces, for those that Add makes later.
    if (std::exchange(mLayer, inLayer) == inLayer) return;
    for (size_t i = 0; i < GetObject().ChildCount(); i++)
        if (auto* renderer = GetObject().Child(i).Find<MeshRenderer>()) renderer->layer = inLayer;
}

Object* StadiumSectionController::Place(const std::string& inModel) {
    if (inModel.empty()) return nullptr;
    if (!ModelFile::Has(inModel)) {
        Log::Warning("No model of a stand: " + inModel);
        return nullptr;
    }
    return &Add(inModel);
}

// Unlike Place, it doesn't look whether the model exists, so callers get an object in any case.
Object& StadiumSectionController::Add(const std::string& inModel) {
    Object& object = GetObject().AddChild(inModel);
    auto& renderer = object.Add<MeshRenderer>();
    renderer.model = inModel;
    renderer.materials = {GetMaterial()};
    renderer.layer = mLayer;
    return object;
}

// Old pieces must be gone before new ones come, because changes of selection and layer go over all
// children.
void StadiumSectionController::Clear() {
    mFlags = nullptr;
    GameUtility::DestroyImmediateAllChildren(GetObject());
}
