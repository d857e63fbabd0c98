#pragma once
// The spectators of a match. They sit in all stands, most of them in the home club's colours; one stand also
// has the away fans. They jump up when their team scores.

#include "platform/base/Fields.h"
#include "platform/draw/Renderer.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/AnimatedFloat.h"

#include <optional>

class StadiumController;
class StadiumSectionController;
class Team;

class CrowdController : public Renderer {
public:
    COMPONENT(CrowdController, Renderer, stadiumController, celebrationFalloff, material)

    Required<StadiumController> stadiumController;
    float celebrationFalloff = 0.4f; // how much of their excitement fades in a second
    std::string material;

    // Fills the stands as they are built. `inHomeCrowd` and `inAwayCrowd` are the shares of taken seats, 0 to
    // 1. Returns the away fans' stand; with `inUseHalfCrowd` they have the whole eastern half.
    Direction SetupMatch(const StadiumUserData::Stands& inStands, float inHomeCrowd, float inAwayCrowd,
                         bool inUseHalfCrowd);
    void UpdateTeamColors(const Team& inHome, const Team& inAway);
    void FadeInCrowd();
    void TriggerCrowdReaction(bool inIsHomeTeam);

    // Share of the spectators that are drawn; lower on slow devices.
    void SetDensity(float inShare) { mDensity = inShare; }
    void SetDetailed(bool inValue) { mIsDetailed = inValue; }

    // The seat of a supporter of this club near a point; empty if there is none.
    std::optional<glm::vec3> FindSeat(bool inIsHome, glm::vec3 inNear) const;

    // The stand for the away fans: the first that is built and isn't being worked on.
    static Direction ChooseAwayStand(const StadiumUserData::Stands& inStands);

    void Draw(View& ioView) override;

protected:
    void Step() override;
    void Disabled() override { mSeats = nullptr; }

private:
    // The seats of one stand, within the texture of all seats.
    struct Block {
        const StadiumSectionController* stand;
        size_t first, count;
        Mesh::Bounds bounds;
        bool isAtHome; // away fans have no flags
    };

    void FillStand(const StadiumSectionController& inStand, std::vector<glm::vec4>& outSeats);

    std::vector<Block> mBlocks;
    // Two values for each seat: its place and a random number; then where it faces and whose fan sits there.
    std::vector<glm::vec4> mPlaces;
    std::shared_ptr<Texture> mSeats; // the same, for shaders
    ShaderValues mColours;
    Direction mAwayDirection = Direction::North;
    bool mUseHalfCrowd = false;
    float mDensity = 1;
    bool mIsDetailed = true;
    float mHomeCrowd = 0, mAwayCrowd = 0;
    AnimatedFloat mCrowdBeginAnimation{1}; // the share of them that has come in
    float mHomeExcitement = 0, mAwayExcitement = 0;
};
