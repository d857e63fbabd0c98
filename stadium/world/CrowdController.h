#pragma once
// Who watches a match: in seats of all stands, most of them in the home club's colours, and in one stand also
// those who came with the other club. They sit, and jump up when their team scores.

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
    float celebrationFalloff = 0.4f; // of their excitement, a second
    std::string material;

    // Fills the stands as they are built. The shares of the seats that are taken are 0 to 1. Returns the
    // stand of the away fans; with half a crowd they have the whole east.
    Direction SetupMatch(const StadiumUserData::Stands& inStands, float inHomeCrowd, float inAwayCrowd,
                         bool inUseHalfCrowd);
    void UpdateTeamColors(const Team& inHome, const Team& inAway);
    void FadeInCrowd();
    void TriggerCrowdReaction(bool inIsHomeTeam);

    // Of all seats, so many are drawn; less where the device is slow.
    void SetDensity(float inShare) { mDensity = inShare; }
    void SetDetailed(bool inValue) { mIsDetailed = inValue; }

    // Of somebody who supports this club, near a point; none if nobody does.
    std::optional<glm::vec3> FindSeat(bool inIsHome, glm::vec3 inNear) const;

    // The first of these that is built and not being worked on.
    static Direction ChooseAwayStand(const StadiumUserData::Stands& inStands);

    void Draw(View& ioView) override;

protected:
    void Step() override;
    void Disabled() override { mSeats = nullptr; }

private:
    // Those of one stand, in the texture of all.
    struct Block {
        const StadiumSectionController* stand;
        size_t first, count;
        Mesh::Bounds bounds;
        bool isAtHome; // who has come from far away has no flags
    };

    void FillStand(const StadiumSectionController& inStand, std::vector<glm::vec4>& outSeats);

    std::vector<Block> mBlocks;
    // Two for each seat: where it is and a number by chance; where it looks, whose it is.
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
