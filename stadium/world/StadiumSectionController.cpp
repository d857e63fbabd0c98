#include "stadium/world/StadiumSectionController.h"

#include "data/Databases.h"
#include "platform/base/Log.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/ModelFile.h"
#include "platform/scene/World.h"
#include "platform/scene/Transform.h"

COMPONENT_TYPE(StadiumSectionController)

void StadiumSectionController::Setup(const StadiumStandUserData& inStand) {
    Clear();
    const StadiumDatabase& database = *Databases::Get().stadiumDatabase;
    const StadiumDatabaseEntry& seating = database.GetStadiumEntry(inStand.seatingId);
    mLevel = seating.level;
    mIsBeingBuilt = inStand.buildJob != nullptr;
    if (mIsBeingBuilt) {
        // The scaffolding grows with the work.
        if (Object* site = Place(seating.GetModelString(true)))
            site->GetTransform().scale.y = 0.4f + 0.6f * inStand.buildJob->GetProgress01();
        return;
    }
    Place(seating.GetModelString(false));
    Place(database.GetStadiumEntry(inStand.claddingId).GetModelString(false));
    Place(database.GetStadiumEntry(inStand.roofId).GetModelString(false));
}

void StadiumSectionController::SetupBarriers() {
    StadiumPiece piece = Stadium::DirectionToPiece(direction);
    if (mIsBeingBuilt || mLevel < 1 || piece == StadiumPiece::Corner) return;
    float half = piece == StadiumPiece::Side ? 60 : 40;
    for (auto& [neighbour, x] : {std::pair(leftNeighbour, -half), std::pair(rightNeighbour, half)}) {
        auto* other = neighbour.Find();
        if (!other || other->mLevel >= mLevel) continue;
        const auto& wall = Databases::Get().stadiumDatabase->GetBarrier(piece, mLevel, other->mLevel);
        if (Object* barrier = Place(wall.GetModelString(false))) barrier->GetTransform().position.x = x;
    }
}

Object* StadiumSectionController::Place(const std::string& inModel) {
    if (inModel.empty()) return nullptr;
    if (!ModelFile::Has(inModel)) {
        Log::Warning("No model of a stand: " + inModel);
        return nullptr;
    }
    Object& object = GetObject().AddChild(inModel);
    auto& renderer = object.Add<MeshRenderer>();
    renderer.model = inModel;
    renderer.materials = {"World"};
    return &object;
}

void StadiumSectionController::Clear() {
    for (size_t i = GetObject().ChildCount(); i > 0; i--)
        GetObject().Child(i - 1).DestroyNow();
}
